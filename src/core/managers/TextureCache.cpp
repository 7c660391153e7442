/*
 * Holds a reference to each picture that was ordered or marked, and calls back those who wait for
 * one. An order makes an Added entry, which carries the picture, its priority and its waiters;
 * when the engine reports the picture, the waiters run and are forgotten. Groups are only sets of
 * paths and keep nothing alive, whereas _added and _marked do. A removal must therefore clear
 * both, and a sweep must give up its own references before the engine looks for unused pictures.
 */
#include "core/managers/TextureCache.h"

#include <algorithm>
#include <stdexcept>
#include <utility>

#include "core/utils/LogUtil.h"
#include "platform/Engine.h"
#include "platform/Log.h"
#include "platform/ProtectedCall.h"
#include "platform/gfx/FilePictures.h"

namespace corvanth {
namespace {

// An absent key is ignored. Lookup goes through std::less<>, so no std::string is built from the
// view.
template <class Map>
void eraseKey(Map& map, std::string_view key) {
    if (const auto found = map.find(key); found != map.end()) map.erase(found);
}

}  // namespace

void TextureCache::trace(std::string_view what, std::string_view path) const {
    if (traces) nx::logEvent(nx::LogLevel::LL_INFO, std::string(what) + " " + std::string(path));
}

nx::PictureRef TextureCache::getTexture(std::string_view path) const {
    const auto found = _added.find(path);
    return found != _added.end() && found->second->isLoaded() ? found->second->picture : nullptr;
}

void TextureCache::addGTextureSync(std::string_view path) {
    if (getTexture(path)) return;
    _added.insert_or_assign(std::string(path), std::make_shared<Added>(Added{_pictures.getNow(path)}));
    trace("同步小图", path);
}

void TextureCache::addGTextureSyncForce(std::string_view path) {
    // One that is on its way is read now, also for those who wait for it.
    const auto found = _added.find(path);
    if (found == _added.end() || found->second->picture->state != nx::LoadState::LOADING) _pictures.remove(path);
    _added.insert_or_assign(std::string(path), std::make_shared<Added>(Added{_pictures.getNow(path)}));
}

void TextureCache::addGTextureAsync(std::string_view path, Waiter waiter, int priority) {
    // Runs outside protectedCall, so what the waiter throws reaches the caller, and an empty
    // waiter throws std::bad_function_call.
    if (getTexture(path)) return waiter();
    if (const auto found = _added.find(path); found != _added.end()) {
        Added& added = *found->second;
        const nx::LoadState state = added.picture->state;
        // Joining keeps one engine callback for all waiters, and the priority of the first order
        // stands. An entry whose waiters were cleared does not count as under way: it is replaced
        // below, with the new priority.
        if (state == nx::LoadState::LOADING && !added.waiting.empty())
            return added.waiting.push_back(std::move(waiter));
        if (state == nx::LoadState::LOAD_FAILED) _pictures.remove(path);  // or it would not be tried again
    }
    const auto added = std::make_shared<Added>(Added{_pictures.get(path, priority), priority, {std::move(waiter)}});
    _added.insert_or_assign(std::string(path), added);
    // The callback holds the entry weakly. Once the entry is removed, swept or replaced, lock()
    // gives null and its waiters are not called.
    _pictures.whenLoaded(added->picture, [this, late = std::weak_ptr(added)] {
        const auto loaded = late.lock();
        if (!loaded || !loaded->isLoaded()) return;
        trace("异步小图", loaded->picture->name);
        // The list is emptied before the first call, since a waiter may order or clear pictures
        // and would change the vector under the loop.
        for (const Waiter& waiting : std::exchange(loaded->waiting, {})) nx::protectedCall(waiting);
    });
}

void TextureCache::readSheet(std::string_view image, std::string_view list) {
    // The first call for an image makes an empty slot and fills it; later calls find it full and
    // do not read the list again. Sheets are not dropped with their image.
    std::shared_ptr<nx::FilePictures>& sheet = _sheets[std::string(image)];
    if (sheet) return;
    sheet = std::make_shared<nx::FilePictures>(nx::Engine::get().files(), list);
    _pictures.addSource(sheet, true);
}

void TextureCache::addGPlistTextureSync(std::string_view image, std::string_view list) {
    readSheet(image, list);
    addGTextureSync(image);
    // A failed load makes no noise in addGTextureSync, so success is asked for here.
    if (!getTexture(image)) throw std::runtime_error(std::string(image) + " is nil");
}

void TextureCache::addGPlistTextureAsync(std::string_view image, std::string_view list, Waiter waiter, int priority) {
    readSheet(image, list);
    addGTextureAsync(image, std::move(waiter), priority);
}

nx::PictureRef TextureCache::getSpriteFrame(std::string_view image, std::string_view frame) {
    const auto sheet = _sheets.find(image);
    // It is enough that the image was ordered: a frame is handed out while its sheet is still
    // loading.
    const bool isThere = sheet != _sheets.end() && _added.contains(image) && sheet->second->isFrame(frame);
    return isThere ? _pictures.get(frame) : nullptr;
}

bool TextureCache::isSpriteFrameRelease(std::string_view image, std::string_view frame) const {
    return _added.contains(image) && !_pictures.holds(frame);
}

void TextureCache::removeSpriteFramesFromFile(std::string_view image) {
    if (const auto sheet = _sheets.find(image); sheet != _sheets.end() && _added.contains(image))
        for (const std::string& frame : sheet->second->frames()) _pictures.remove(frame);
    removeTexture(image);
}

// The path is read again after the keys are erased, so it must not be a view of a key in _added or
// _marked. Groups that become empty stay.
void TextureCache::removeTexture(std::string_view path) {
    _pictures.remove(path);
    eraseKey(_added, path);
    eraseKey(_marked, path);
    for (auto& [group, members] : _groups) members.erase(std::string(path));
    trace("移除纹理", path);
}

void TextureCache::removeAllTempTexture(const std::vector<std::string>& keep) {
    // An entry that is swept while still loading takes its waiters with it. This must come before
    // removeUnused, or the references held here would make the pictures look used.
    std::erase_if(_added, [&](const auto& added) {
        return !_marked.contains(added.first) && std::ranges::find(keep, added.first) == keep.end();
    });
    _pictures.removeUnused(keep);
}

// The marks go first, or the sweep would spare what they hold.
void TextureCache::removeAllTexture() {
    _marked.clear();
    _groups.clear();
    removeAllTempTexture();
}

void TextureCache::setTextureGroup(std::string_view path, std::string_view group) {
    if (!_added.contains(path) && !_pictures.holds(path)) throw std::logic_error(std::string(path) + "没有缓存");
    // Leaving all groups first keeps a path in one group at most, and getTextureGroup relies on
    // that when it returns the first match.
    for (auto& [other, members] : _groups) members.erase(std::string(path));
    _groups[std::string(group)].emplace(path);
}

const std::string& TextureCache::getTextureGroup(std::string_view path) const {
    for (const auto& [group, members] : _groups)
        if (members.contains(path)) return group;
    throw std::logic_error("no group has the picture " + std::string(path));
}

// Unlike removeTexture, this erases a group that it empties, so removeTextureByGroup then throws
// for that name.
void TextureCache::removeTextureGroup(std::string_view path) {
    const auto group = _groups.find(getTextureGroup(path));
    group->second.erase(std::string(path));
    if (group->second.empty()) _groups.erase(group);
}

void TextureCache::removeTextureByGroup(std::string_view group) {
    const auto found = _groups.find(group);
    if (found == _groups.end()) throw std::logic_error("no group is called " + std::string(group));
    // The set is moved out first, because removeTexture erases from the group's own set during the
    // loop.
    for (const std::string& path : std::exchange(found->second, {})) removeTexture(path);
}

// A mark makes no entry in _added, so getTexture finds the picture only if it was also added.
void TextureCache::setGTextureMark(std::string_view path) {
    logInfo("设置常驻缓存 " + std::string(path));
    _marked.insert_or_assign(std::string(path), _pictures.get(path));
}

void TextureCache::delGTextureMark(std::string_view path) {
    if (!_marked.contains(path)) return;
    logInfo("取消常驻缓存 " + std::string(path));
    eraseKey(_marked, path);
}

void TextureCache::clearAsyncRequestList() {
    for (const auto& [path, added] : _added) added->waiting.clear();
}

// Priorities are compared exactly, by the one stored in the entry: keeping -5 still clears waiters
// of an entry with 0.
void TextureCache::clearAsyncRequestListButKeepPriority(int priority) {
    for (const auto& [path, added] : _added)
        if (added->priority != priority) added->waiting.clear();
}

}  // namespace corvanth
