// Frame animations, loaded once however many figures play them.
//
// Frame n of an animation file is the picture "FILE#n", counted from 1: effect/1216/1216.csprite#3. Whoever answers
// picture names (PictureSource) can thereby draw animations too.
#pragma once

#include <functional>
#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "platform/gfx/Picture.h"

namespace nx {

class FrameAnimationDataCache;
class Scheduler;

std::string frameName(std::string_view file, int frame);

// One run of frames and how fast it goes, for everybody who plays it.
class FrameAnimationData {
public:
    static constexpr float STILL = 99999;  // as seconds per frame: a single picture that stays

    void setDelayPerUnit(float seconds) { _delay = seconds; }
    float getDelayPerUnit() const { return _delay; }
    float getDurationTime() const { return _delay * static_cast<float>(_frames.size()); }
    void setDurationTime(float seconds);
    Rect getBoundingBox() const;                                          // of all frames, in the space of the node
    const std::vector<PictureRef>& getFrames() const { return _frames; }  // without a picture where one is missing

private:
    friend class FrameAnimationSet;
    std::vector<PictureRef> _frames;
    float _delay = 0;
};

class FrameAnimationSet : public std::enable_shared_from_this<FrameAnimationSet> {
public:
    using Range = std::pair<int, int>;  // first and last frame

    FrameAnimationSet(FrameAnimationDataCache& cache, std::string file, int priority, std::vector<Range> ranges,
                      float delay);

    LoadState getLoadStatus() const { return _state; }
    void reloadForFailed();
    // Runs once the set has loaded, at once when it has; never after a failure, until a reload succeeds.
    void addLoadedCallback(std::function<void()> loaded);
    FrameAnimationData* getAnimationData(int index);  // from 0; nothing beyond the last
    int getAnimationCount() const { return static_cast<int>(_animations.size()); }
    void setReservedForRemove(bool reserved) { _reserved = reserved; }  // removal from the cache spares it

private:
    friend class FrameAnimationDataCache;
    void load();   // asks for every frame
    bool check();  // whether it is still loading

    FrameAnimationDataCache& _cache;
    std::string _file;
    int _priority;
    std::vector<Range> _ranges;
    std::vector<FrameAnimationData> _animations;
    std::vector<std::function<void()>> _loaded;
    LoadState _state = LoadState::NOT_LOAD;
    bool _reserved = false;
};
using FrameAnimationSetRef = std::shared_ptr<FrameAnimationSet>;

class FrameAnimationDataCache {
public:
    FrameAnimationDataCache(PictureCache& pictures, Scheduler& scheduler);
    ~FrameAnimationDataCache();

    // The same set for the same key until it is removed. A new one starts to load in the background.
    FrameAnimationSetRef getAnimationSet(int key, std::string_view file, int priority,
                                         std::vector<FrameAnimationSet::Range> ranges, float delay);
    // A whole file as one animation, for players that know no more than its name.
    FrameAnimationSetRef getAnimationFile(std::string_view file, int priority = 2);
    // Who still shows it keeps it.
    void removeAnimationSet(int key);

private:
    friend class FrameAnimationSet;
    FrameAnimationSetRef start(std::string_view file, int priority, std::vector<FrameAnimationSet::Range> ranges,
                               float delay);
    void watch(const FrameAnimationSetRef& set);
    void checkLoading();

    PictureCache& _pictures;
    Scheduler& _scheduler;
    std::map<int, FrameAnimationSetRef> _sets;
    std::map<std::string, std::weak_ptr<FrameAnimationSet>, std::less<>> _files;
    std::vector<std::weak_ptr<FrameAnimationSet>> _loading;
    unsigned _check = 0;  // scheduler entry, while something loads
};

}  // namespace nx
