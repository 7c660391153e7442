/*
 * Turns down a tile that is already bookmarked and tells the player so, and opens the dialog for a
 * new bookmark on any other.
 */
#include "package/wars/mapmenus/view/Bookmark.h"

#include "config/Lang.h"
#include "config/Texts.h"
#include "core/mvc/TipsMessage.h"
#include "package/common/preferences/model/MiniProgramModel.h"
#include "package/wars/collection/CollectionController.h"

namespace corvanth {

bool bookmark(TilePos tile, const std::string& name) {
    if (model<MiniProgramModel>().getIsContainPos(tile.x, tile.y)) {
        showTips(lang(Texts::PLACE_IS_COLLECTED));
        return false;
    }
    // True means that the dialog was asked for; nothing is saved here yet.
    ctrl<CollectionController>().openAddCollectionView(tile.x, tile.y, name);
    return true;
}

}  // namespace corvanth
