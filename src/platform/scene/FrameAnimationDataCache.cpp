/*
 * Hands out sets of animation frames and follows their loading until it succeeds or fails. A
 * request goes through start, which builds the set and calls load; that asks the picture cache for
 * the frames and hands the set to watch. From then on checkLoading polls it from the scheduler
 * until check settles its state and runs the waiting callbacks. Sets asked for by key are held
 * here until removed, those asked for by file only as long as somebody else holds them. A set
 * keeps a reference to its cache, which must therefore outlive any load or reload.
 */
#include "platform/scene/FrameAnimationDataCache.h"

#include <algorithm>
#include <set>

#include "platform/Log.h"
#include "platform/ProtectedCall.h"
#include "platform/scene/Scheduler.h"

namespace nx {

std::string frameName(std::string_view file, int frame) {
    return std::string(file).append("#").append(std::to_string(frame));
}

void FrameAnimationData::setDurationTime(float seconds) {
    // Missing frames count too, as they do in getDurationTime: 2 seconds over 10 frames give 0.2
    // each. Without frames there is nothing to divide by, and the old delay stays.
    if (!_frames.empty()) _delay = seconds / static_cast<float>(_frames.size());
}

// Width and height are found apart, so the box may match no single frame: 40 x 90 and 60 x 50 give
// 60 x 90.
Rect FrameAnimationData::getBoundingBox() const {
    Rect box;
    for (const PictureRef& frame : _frames) {
        if (!frame) continue;
        box.width = std::max(box.width, frame->size.width);
        box.height = std::max(box.height, frame->size.height);
    }
    return box;
}

FrameAnimationSet::FrameAnimationSet(FrameAnimationDataCache& cache, std::string file, int priority,
                                     std::vector<Range> ranges, float delay)
    : _cache(cache),
      _file(std::move(file)),
      _priority(priority),
      _ranges(std::move(ranges)),
      _animations(_ranges.size()) {
    for (FrameAnimationData& animation : _animations) animation._delay = delay;
}

void FrameAnimationSet::load() {
    PictureCache& pictures = _cache._pictures;
    _state = LoadState::LOADING;
    bool any = false;
    for (std::size_t i = 0; i < _ranges.size(); ++i) {
        auto& frames = _animations[i]._frames;
        frames.clear();
        for (int frame = _ranges[i].first; frame <= _ranges[i].second; ++frame) {
            const std::string name = frameName(_file, frame);
            // A missing picture keeps its place as null, so the frames after it keep their index
            // and their time.
            frames.push_back(pictures.exists(name) ? pictures.get(name, _priority) : nullptr);
            any |= frames.back() != nullptr;
        }
    }
    // shared_from_this needs a shared_ptr that already owns the set, so load must not be called
    // from the constructor; start calls it after make_shared.
    if (any) return _cache.watch(shared_from_this());
    logEvent(LogLevel::LL_WARN, "no animation " + _file);
    _state = LoadState::LOAD_FAILED;
}

void FrameAnimationSet::reloadForFailed() {
    if (_state != LoadState::LOAD_FAILED) return;
    // Failed pictures leave the cache first, or load could be handed the same failed ones again.
    // Callbacks still waiting stay in _loaded for this new try.
    for (FrameAnimationData& animation : _animations)
        for (const PictureRef& frame : animation._frames)
            if (frame && frame->state == LoadState::LOAD_FAILED) _cache._pictures.remove(frame->name);
    load();
}

void FrameAnimationSet::addLoadedCallback(std::function<void()> loaded) {
    if (_state == LoadState::LOADED)
        protectedCall(loaded);
    else
        _loaded.push_back(std::move(loaded));
}

FrameAnimationData* FrameAnimationSet::getAnimationData(int index) {
    return index >= 0 && index < getAnimationCount() ? &_animations[index] : nullptr;
}

bool FrameAnimationSet::check() {
    if (_state != LoadState::LOADING) return false;
    bool failed = false;
    for (const FrameAnimationData& animation : _animations) {
        for (const PictureRef& frame : animation._frames) {
            if (!frame) continue;
            // One frame still under way keeps the whole set loading, even if another has already
            // failed.
            if (frame->state == LoadState::LOADING) return true;
            failed |= frame->state == LoadState::LOAD_FAILED;
        }
    }
    _state = failed ? LoadState::LOAD_FAILED : LoadState::LOADED;
    // The state is settled and the list emptied before the first call, so a callback that adds
    // another has it run at once and does not change the list being walked.
    if (!failed)
        for (const auto& loaded : std::exchange(_loaded, {})) protectedCall(loaded);
    return false;
}

FrameAnimationDataCache::FrameAnimationDataCache(PictureCache& pictures, Scheduler& scheduler)
    : _pictures(pictures), _scheduler(scheduler) {}

// The scheduled entry calls back into this object and must not outlive it.
FrameAnimationDataCache::~FrameAnimationDataCache() { _scheduler.unschedule(_check); }

FrameAnimationSetRef FrameAnimationDataCache::getAnimationSet(int key, std::string_view file, int priority,
                                                              std::vector<FrameAnimationSet::Range> ranges,
                                                              float delay) {
    FrameAnimationSetRef& set = _sets[key];
    if (!set) return set = start(file, priority, std::move(ranges), delay);
    // For a known key the file, priority and ranges passed in are ignored. The delay does apply,
    // and changes the pace for all who play this set without one of their own.
    for (FrameAnimationData& animation : set->_animations) animation.setDelayPerUnit(delay);
    return set;
}

FrameAnimationSetRef FrameAnimationDataCache::getAnimationFile(std::string_view file, int priority) {
    std::weak_ptr<FrameAnimationSet>& known = _files[std::string(file)];
    if (FrameAnimationSetRef set = known.lock()) return set;
    // Frame 1 is taken for granted and the search stops at the first gap: with #1, #2 and #4
    // present, last is 2.
    int last = 1;
    while (_pictures.exists(frameName(file, last + 1))) ++last;
    FrameAnimationSetRef set = start(file, priority, {{1, last}}, 0.1f);
    known = set;
    return set;
}

void FrameAnimationDataCache::removeAnimationSet(int key) {
    auto at = _sets.find(key);
    if (at == _sets.end() || at->second->_reserved) return;
    // A std::set, so that a picture used by several frames is held here once; a second reference
    // of ours would push its count over the limit below.
    std::set<PictureRef> frames;
    for (const FrameAnimationData& animation : at->second->_animations)
        frames.insert(animation.getFrames().begin(), animation.getFrames().end());
    // Erased before the counting: if nobody else holds the set, its own references to the frames
    // go with it.
    _sets.erase(at);
    // One that somebody else holds stays known, or the next to ask would get a second copy of it.
    constexpr long OURS_AND_THE_CACHES = 2;
    for (const PictureRef& frame : frames)
        if (frame && frame.use_count() <= OURS_AND_THE_CACHES) _pictures.remove(frame->name);
}

FrameAnimationSetRef FrameAnimationDataCache::start(std::string_view file, int priority,
                                                    std::vector<FrameAnimationSet::Range> ranges, float delay) {
    auto set = std::make_shared<FrameAnimationSet>(*this, std::string(file), priority, std::move(ranges), delay);
    set->load();
    return set;
}

void FrameAnimationDataCache::watch(const FrameAnimationSetRef& set) {
    _loading.push_back(set);
    if (!_check) _check = _scheduler.schedule(0, [this](float) { checkLoading(); });
}

void FrameAnimationDataCache::checkLoading() {
    // Callbacks may ask for further sets.
    for (std::size_t i = 0; i < _loading.size(); ++i) {
        // Held during the check, since a callback may drop the last other reference to the set.
        FrameAnimationSetRef set = _loading[i].lock();
        if (!set || !set->check()) _loading[i].reset();
    }
    // Settled entries were only emptied above, so that the indexes held. With the last one gone
    // the polling ends, and the next watch schedules it anew.
    std::erase_if(_loading, [](const auto& set) { return set.expired(); });
    if (!_loading.empty()) return;
    _scheduler.unschedule(_check);
    _check = 0;
}

}  // namespace nx
