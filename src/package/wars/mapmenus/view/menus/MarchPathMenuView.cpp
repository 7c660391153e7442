/*
 * Shows a march's name and one line of text on its state, and turns the ring's buttons into
 * actions on it. The text is either a link to a tile, written once, or the time left, rewritten by
 * a timer. When the march it stands for is removed, the menu closes itself.
 */
#include "package/wars/mapmenus/view/menus/MarchPathMenuView.h"

#include "config/Texts.h"
#include "config/defines/ItemDefine.h"
#include "core/utils/ColorUtil.h"
#include "core/utils/TimeUtil.h"
#include "package/land/scene/SceneController.h"
#include "package/land/world/model/vo/MarchVo.h"
#include "package/wars/mapmenus/PopupController.h"
#include "package/wars/mapmenus/widgets/MapTexts.h"

namespace corvanth {
namespace {

// Homeward is tested first, so a returning march never reads as setting out. A march that is
// neither homeward nor started gets an empty word.
Markup stateWord(const MarchVo& march) {
    if (march.isHomeward()) return lang(MapTexts::RETURNING);
    if (!march.isStart()) return {};
    return lang(march.isShowSPY() ? Texts::SCOUT : MapTexts::SET_OUT);
}

}  // namespace

void MarchPathMenuView::addAllGlobalEventHandler() {
    BaseSceneMenuView::addAllGlobalEventHandler();
    addGlobalEventHandler(Event::RemoveMarch, &MarchPathMenuView::onRemoveMarch);
}

void MarchPathMenuView::onRemoveMarch(const Id64& id) {
    if (id == object<MarchVo>().getId()) closeWithEffect();
}

void MarchPathMenuView::refreshView() {
    const auto& march = object<MarchVo>();
    setVisible("nameGroup", true);
    setText("lab_name", march.getName(), ColorUtil::WHITE);

    const std::string state = lang(Texts::CAPTION, stateWord(march)) + " ";
    // The player's own march, unless aimed at the player, names a tile in place of a time: where
    // it began if it is homeward, else where it ends. No timer is set on this path.
    if (march.isSelfOwner() && !march.isTargetToSelf()) {
        const TilePos goal = march.isHomeward() ? march.getBeginTilePos() : march.getEndTilePos();
        return setText("rlab_coordText", state + MapTexts::tileLink(goal));
    }
    // Its end is read afresh: somebody may speed it up meanwhile.
    const auto showTime = [this, &march, state] {
        setText("rlab_coordText", state + TimeUtil::getHMSByTime(std::max<std::int64_t>(march.getResidueTime(), 0)));
    };
    // Called once by hand so that the line isn't blank until the first tick.
    showTime();
    setTimer(1, showTime);
}

void MarchPathMenuView::onClickMenu(MenuOperation operation) {
    using namespace SceneMenuOpera::SCENE_OPER_TYPE;
    // The march and both controllers are fetched before the menu closes, because the cases below
    // still work with them.
    auto& march = object<MarchVo>();
    auto& scene = ctrl<SceneController>();
    const auto& popups = ctrl<PopupController>();
    closeWithEffect();
    switch (operation) {
        case ARMY_DETAILED:
            return popups.openTroopInfoView(march.getTroopList());
        case RECAll:
            return popups.openUseItemForMarch(march.getId(), ITEM_SUB_TYPE::WITHDRAW_TROOPS);
        case DISSOLVE_TEAM:
            return popups.openUseItemForMarch(march.getId(), ITEM_SUB_TYPE::DISS_TEAM);
        case ADD_SPEED:
            return popups.openSpeedUpView(march);
        case GO_START:
            return scene.gotoSceneViewPos(march.getStartPos());
        case GO_TROOP:
            march.setSelctType(SceneDefine::World_SCENE_OBJ_TYPE::MARCH_TYPE);
            return scene.selectTroopById(march.getId());
        case GO_END:
            return scene.gotoSceneViewPos(march.getEndPos());
        default:
            return;
    }
}

}  // namespace corvanth
