/*
 * Keeps the bookmarks by their id, as the server reports them. Lists and results both pass through
 * keep(), which adds or overwrites, and each ends with one COLLECTION_UPDATE after all its
 * changes.
 */
#include "package/common/preferences/model/MiniProgramModel.h"

#include <algorithm>

#include "core/events/ChatEvents.h"
#include "protocol/MiniProgramProtocol.h"

namespace corvanth {

// The pointer leads into the model itself and is good only until that bookmark is removed or the
// list is cleared.
const CollectionVo* MiniProgramModel::getIsContainPos(int x, int y) const {
    for (const auto& [id, bookmark] : _collectionDic)
        if (bookmark.x == x && bookmark.y == y) return &bookmark;
    return nullptr;
}

std::vector<CollectionVo> MiniProgramModel::getCollectionListByType(int type) const {
    std::vector<CollectionVo> list;
    for (const auto& [id, bookmark] : _collectionDic)
        if (type == CollectionDefine::NONE || bookmark.type == type) list.push_back(bookmark);
    // Newest first, and the higher id first at equal times: (100, 3), (90, 9), (100, 5) become
    // (100, 5), (100, 3), (90, 9).
    std::ranges::sort(list, std::greater{},
                      [](const CollectionVo& bookmark) { return std::pair(bookmark.time, bookmark.id); });
    return list;
}

void MiniProgramModel::keep(const pt_favorite_info& entry) {
    _collectionDic[entry.id] = {entry.id, entry.type, entry.x, entry.y, entry.favorite_name, entry.time};
}

void MiniProgramModel::parseCollectionServerData(const std::vector<pt_favorite_info>& list) {
    // Reads and resets the flag in one step, so only the first list after a doubt clears the old
    // entries and later ones add to it.
    if (std::exchange(_isInDoubt, false)) _collectionDic.clear();
    for (const pt_favorite_info& entry : list) keep(entry);
    fireGlobalEvent(Event::COLLECTION_UPDATE);
}

void MiniProgramModel::updateCollectionData(const SC_FAVORITE_RESULT& result) {
    for (const pt_favorite_info& entry : result.add_list) keep(entry);
    // An update for an unknown id is dropped, so it cannot bring back a removed bookmark.
    for (const pt_favorite_info& entry : result.update_list)
        if (_collectionDic.contains(entry.id)) keep(entry);
    // The entry is taken out before the event, so listeners no longer find it in the model but
    // still receive its data. An unknown id fires nothing.
    for (const int id : result.delete_list)
        if (const auto removed = _collectionDic.extract(id))
            fireGlobalEvent(Event::COLLECTION_DELETE, removed.mapped());
    fireGlobalEvent(Event::COLLECTION_UPDATE);
}

}  // namespace corvanth
