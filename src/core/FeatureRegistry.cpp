#include "core/FeatureRegistry.h"

#include <stdexcept>
#include <string>

#include "core/managers/UIDefine.h"

namespace corvanth {

const FeatureRegistry::Screen* FeatureRegistry::findScreen(std::string_view name) const {
    auto found = _screens.find(name);
    return found == _screens.end() ? nullptr : &found->second;
}

void FeatureRegistry::addScreen(std::string_view name, Screen screen) {
    const ScreenRow* row = corvanth::findScreen(name);
    if (!row) throw std::logic_error("ui is not exists UIDefine :" + std::string(name));
    _screens[row->name] = screen;
}

void FeatureRegistry::link(int id, Link open) {
    if (!_links.emplace(id, open).second) throw std::logic_error("link " + std::to_string(id) + " is named twice");
}

FeatureRegistry::Link FeatureRegistry::findLink(int id) const {
    const auto found = _links.find(id);
    return found == _links.end() ? nullptr : found->second;
}

}  // namespace corvanth
