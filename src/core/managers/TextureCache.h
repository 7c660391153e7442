// How scenes let go of their pictures: by group, or all at once that nobody shows any more. The engine's PictureCache
// loads and shares them.
#pragma once

#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

namespace nx {
class PictureCache;
struct Picture;
}  // namespace nx

namespace corvanth {

class TextureCache {
public:
    explicit TextureCache(nx::PictureCache& pictures) : _pictures(pictures) {}

    // Whoever still shows it keeps it. One that is still waiting to be loaded then is not.
    void removeTexture(std::string_view path);
    void removeAllTempTexture(const std::vector<std::string>& keep = {});  // all that nobody shows or has marked

    void setTextureGroup(std::string_view path, std::string_view group);  // it leaves the one that it was in
    void removeTextureByGroup(std::string_view group);

    // Loads it and keeps it until the mark goes.
    void setGTextureMark(std::string_view path);
    void delGTextureMark(std::string_view path);

private:
    nx::PictureCache& _pictures;
    std::map<std::string, std::string, std::less<>> _groups;  // by path
    std::map<std::string, std::shared_ptr<const nx::Picture>, std::less<>> _marked;
};

}  // namespace corvanth
