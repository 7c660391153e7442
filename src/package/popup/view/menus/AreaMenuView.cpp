/*
 * Carries out the choice made in an empty tile's menu: moving the city there, or else opening the
 * guild manor. Either way the menu closes itself at the end.
 */
#include "package/popup/view/menus/AreaMenuView.h"

#include "package/guild/GuildController.h"
#include "package/popup/PopupController.h"
#include "package/scene/SceneController.h"

namespace corvanth {

void AreaMenuView::onClickMenu(MenuOperation operation) {
    using namespace SceneDefine;
    if (operation == MenuOperation::MOVE) {
        // The placing starts in the callback, once the map has got to the tile, and with the size
        // of a player's city.
        ctrl<SceneController>().moveToTilePos(getDisplayPos(), [] {
            ctrl<PopupController>().openMoveBuild(
                {Placement::PLAYER_CITY, BUILD_SIZE(World_SCENE_OBJ_TYPE::PLAYER_CITY)});
        });
    } else {
        ctrl<GuildController>().openGuildManorView();
    }
    closeWithEffect();
}

}  // namespace corvanth
