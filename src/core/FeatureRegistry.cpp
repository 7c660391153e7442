/*
 * Collects what the features offer and looks it up by id, name or class. Registering depends on
 * order: enter opens a folder and clears the owner, a controller then becomes the owner, and the
 * screens after it belong to it. A module id, screen, link or building option that is named twice
 * throws.
 */
#include "core/FeatureRegistry.h"

#include <algorithm>
#include <stdexcept>

namespace corvanth {
namespace {

constexpr ModuleID FIRST_WITHOUT_NUMBER = 100;  // those below are named by the features

}  // namespace

void FeatureRegistry::enter(std::string_view folder) {
    _folder = folder;
    _owner = nullptr;
}

void FeatureRegistry::addModule(ModuleData row) {
    // The map is sorted, so rbegin has the highest id. After 42 the next free number is 100, after
    // 100 it is 101.
    if (!row.id)
        row.id = _modules.empty() ? FIRST_WITHOUT_NUMBER : std::max(FIRST_WITHOUT_NUMBER, _modules.rbegin()->first + 1);
    row.dic = _folder;
    _owner = row.ctrl;
    // The row is copied, since the message below still needs it when the id is taken.
    const auto [place, isNew] = _modules.try_emplace(row.id, row);
    if (!isNew)
        throw std::logic_error(row.getControllerPath() + " and " + place->second.getControllerPath() +
                               " have the same id: the newer needs none");
}

void FeatureRegistry::addScreen(ScreenRow row) {
    // Before the first enter the folder is empty, and screens may go without an owner.
    if (!_folder.empty() && !_owner)
        throw std::logic_error("package." + _folder + " names " + std::string(row.name) + " before its controller");
    // Places are kept as indexes because _screens moves its rows when it grows. A pointer from
    // findScreen therefore holds only until another screen is added.
    if (!_screenPlaces.emplace(row.name, _screens.size()).second)
        throw std::logic_error("two screens are named " + std::string(row.name));
    _screens.push_back(row);
}

void FeatureRegistry::link(int id, Link open) {
    if (!_links.emplace(id, open).second) throw std::logic_error("link " + std::to_string(id) + " is named twice");
}

const ModuleData& FeatureRegistry::getModuleData(ModuleID id) const {
    const auto found = _modules.find(id);
    if (found == _modules.end()) throw std::logic_error("控制器路径不存在" + std::to_string(id));
    return found->second;
}

// Compares addresses, so the argument has to be the very object that nameItInFeatureCpp returns
// for the class, not a copy.
ModuleID FeatureRegistry::getModuleID(const OfferedClass& controller) const {
    const auto found = std::ranges::find(_modules, &controller, [](const auto& module) { return module.second.ctrl; });
    if (found == _modules.end()) throw std::logic_error("no feature offers " + std::string(controller.name));
    return found->first;
}

const ScreenRow* FeatureRegistry::findScreen(std::string_view name) const {
    const auto found = _screenPlaces.find(name);
    return found == _screenPlaces.end() ? nullptr : &_screens[found->second];
}

// Gives null for an unknown id, so callers have to check before they call the result.
FeatureRegistry::Link FeatureRegistry::findLink(int id) const {
    const auto found = _links.find(id);
    return found == _links.end() ? nullptr : found->second;
}

void FeatureRegistry::buildOption(int option, BuildOption run) {
    if (!_buildOptions.emplace(option, run).second)
        throw std::logic_error("option " + std::to_string(option) + " of buildings is named twice");
}

FeatureRegistry::BuildOption FeatureRegistry::findBuildOption(int option) const {
    const auto found = _buildOptions.find(option);
    return found == _buildOptions.end() ? nullptr : found->second;
}

std::size_t detail::nextClassNumber() {
    static std::size_t next = 0;  // outlives the games of one program, like the classes
    return next++;
}

}  // namespace corvanth
