// How scenes order their pictures and let go of them: one by one, by group, or all at once that nobody shows any more.
// The engine's PictureCache loads and shares them.
#pragma once

#include <functional>
#include <map>
#include <memory>
#include <set>
#include <string>
#include <string_view>
#include <vector>

#include "core/managers/ResourceLoader.h"

namespace nx {
class FilePictures;
}

namespace corvanth {

class TextureCache {
public:
    explicit TextureCache(nx::PictureCache& pictures) : _pictures(pictures) {}

    // What is added here stays until it is removed or swept, whether somebody shows it or not.
    nx::PictureRef getTexture(std::string_view path) const;  // nothing before it has loaded
    void addGTextureSync(std::string_view path);
    void addGTextureSyncForce(std::string_view path);  // reads it again
    // The waiter is called once it is there, within this call when it is; not after a failure or a removal.
    using Waiter = std::function<void()>;
    void addGTextureAsync(std::string_view path, Waiter waiter, int priority = PRIORITY_ROLE);

    // A sheet is one image and a list (.plist) of the frames in it. Frames are pictures by their own names.
    void addGPlistTextureSync(std::string_view image, std::string_view list);
    void addGPlistTextureAsync(std::string_view image, std::string_view list, Waiter waiter,
                               int priority = PRIORITY_ROLE);
    nx::PictureRef getSpriteFrame(std::string_view image, std::string_view frame);    // nothing without the sheet
    bool isSpriteFrameRelease(std::string_view image, std::string_view frame) const;  // let go of, but for its sheet
    void removeSpriteFramesFromFile(std::string_view image);

    // Whoever still shows it keeps it. One that is still waiting to be loaded then is not.
    void removeTexture(std::string_view path);
    void removeAllTempTexture(const std::vector<std::string>& keep = {});  // all that nobody shows or has marked
    void removeAllTexture();                                               // the marked ones too

    // It leaves the one that it was in. Throws for one that is not here.
    void setTextureGroup(std::string_view path, std::string_view group);
    const std::string& getTextureGroup(std::string_view path) const;  // throws for one without a group
    void removeTextureGroup(std::string_view path);                   // takes it out of its group, and no more
    void removeTextureByGroup(std::string_view group);                // throws for one that nobody has named

    // Loads it and keeps it until the mark goes.
    void setGTextureMark(std::string_view path);
    void delGTextureMark(std::string_view path);
    void delAllGTextureMark() { _marked.clear(); }

    // The loading goes on, but nobody is called.
    void clearAsyncRequestList();
    void clearAsyncRequestListButKeepPriority(int priority);

    bool traces = false;  // writes to the log what comes and goes

private:
    struct Added {
        nx::PictureRef picture;
        int priority = PRIORITY_ROLE;
        std::vector<Waiter> waiting = {};
        bool isLoaded() const { return picture->state == nx::LoadState::LOADED; }
    };
    template <class T>
    using ByPath = std::map<std::string, T, std::less<>>;

    void trace(std::string_view what, std::string_view path) const;
    void readSheet(std::string_view image, std::string_view list);

    nx::PictureCache& _pictures;
    ByPath<std::shared_ptr<Added>> _added;  // late answers find those gone that were removed
    ByPath<std::shared_ptr<nx::FilePictures>> _sheets;
    ByPath<std::set<std::string, std::less<>>> _groups;  // by name; one that was emptied is still known
    ByPath<nx::PictureRef> _marked;
};

}  // namespace corvanth
