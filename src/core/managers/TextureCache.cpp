#include "core/managers/TextureCache.h"

#include "platform/gfx/Picture.h"

namespace corvanth {

void TextureCache::removeTexture(std::string_view path) {
    _pictures.remove(path);
    if (const auto grouped = _groups.find(path); grouped != _groups.end()) _groups.erase(grouped);
}

void TextureCache::removeAllTempTexture(const std::vector<std::string>& keep) { _pictures.removeUnused(keep); }

void TextureCache::setTextureGroup(std::string_view path, std::string_view group) {
    _groups.insert_or_assign(std::string(path), std::string(group));
}

void TextureCache::removeTextureByGroup(std::string_view group) {
    std::erase_if(_groups, [&](const auto& grouped) {
        if (grouped.second != group) return false;
        _pictures.remove(grouped.first);
        return true;
    });
}

void TextureCache::setGTextureMark(std::string_view path) {
    _marked.insert_or_assign(std::string(path), _pictures.get(path));
}

void TextureCache::delGTextureMark(std::string_view path) {
    if (const auto marked = _marked.find(path); marked != _marked.end()) _marked.erase(marked);
}

}  // namespace corvanth
