/*
 * Answers a tap on an empty tile's menu: MOVE goes to the tile and then starts placing the city,
 * and any other operation opens the guild manor view.
 */
#include "package/wars/mapmenus/view/menus/AreaMenuView.h"

#include "package/land/scene/SceneController.h"
#include "package/people/guild/GuildController.h"
#include "package/wars/mapmenus/PopupController.h"

namespace corvanth {

void AreaMenuView::onClickMenu(MenuOperation operation) {
    using namespace SceneDefine;
    if (operation == MenuOperation::MOVE) {
        // The callback captures nothing, so it does not depend on this menu still being open.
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
