/*
 * Shows who gathers on a resource field and how much is left, counting down between answers of the
 * server. Opening it clears the field's speed, draws what is already known and asks for the grid's
 * details; the answer updates the shared field object, redraws the lines and restarts the counter.
 * The counter only estimates from time and speed, and the next answer sets it right.
 */
#include "package/wars/mapmenus/view/menus/ResMenuView.h"

#include <algorithm>

#include "core/events/PlayerEvents.h"
#include "core/utils/ColorUtil.h"
#include "package/common/global/Guidance.h"
#include "package/common/global/model/GameData.h"
#include "package/land/scene/SceneController.h"
#include "package/land/world/model/GridInfo.h"
#include "package/land/world/model/vo/ResourceVo.h"
#include "package/wars/mapmenus/PopupController.h"
#include "package/wars/mapmenus/model/Gathering.h"

namespace corvanth {

void ResMenuView::addAllGlobalEventHandler() {
    BaseSceneMenuView::addAllGlobalEventHandler();
    addGlobalEventHandler(Event::UpdateGridInfo, &ResMenuView::onGridInfo);
}

void ResMenuView::refreshView() {
    auto& field = object<ResourceVo>();
    field.setSpeed(0);  // its page waits for the answer
    showLines();
    ctrl<SceneController>().reqGetGridInfoById(field.getId());
}

// Draws from the field alone, so it works before and after the answer. A taken field shows the
// gatherer's name, green if it is the player, with the amount in its own row; a free one shows the
// amount in place of the name. While the weight is 0, the amount and its icon stay away.
void ResMenuView::showLines() {
    const auto& field = object<ResourceVo>();
    const bool taken = field.isCollecting(), isTold = field.getCurResWeight() > 0;
    for (const Name icon : {"img_resIcon1", "img_resIcon2"}) setImage(icon, Gathering::getIcon(field.getSubType()));
    setVisible("nameGroup", true);
    setVisible("img_resIcon2", !taken && isTold);
    setVisible("refreshNode", taken && isTold);
    setText("lab_refrshNum", field.getCurResWeight());
    setText("lab_name",
            taken    ? field.getPlayerName()
            : isTold ? std::to_string(field.getCurResWeight())
                     : "",
            taken && field.isSelf() ? ColorUtil::GREEN : ColorUtil::WHITE);
}

void ResMenuView::onGridInfo(const GridInfo& info) {
    auto& field = object<ResourceVo>();
    // The event is global and may tell of another grid than the one asked for.
    if (info.id != field.getId()) return;
    field.updateGridInfo(info);
    showLines();

    // The old counter goes first, or a second answer would leave two of them adding to the same
    // time. Without a speed there is nothing to count.
    killTimer(_counter);
    if (info.speed <= 0) return;
    _useTime = static_cast<double>(gameData().getServerTime() - info.start_time);
    _counter = setTimer(0, [this](float seconds) { countDown(seconds); });
    countDown(0);
}

void ResMenuView::countDown(float seconds) {
    const auto& field = object<ResourceVo>();
    _useTime += seconds;
    // With 500 on the field and 120 gathered so far, 380 are left. At 0 the counter stops, but the
    // last figure is still written; if the gathering has ended, the plain lines return instead.
    const std::int64_t left = field.getCurResWeight() - Gathering::getGathered(_useTime, field.getSpeed());
    if (left <= 0 || !field.isCollecting()) killTimer(_counter);
    if (!field.isCollecting()) return showLines();
    setText("lab_refrshNum", std::max<std::int64_t>(left, 0));
}

void ResMenuView::openEffectEnd() {
    offerToGuide(*this, {.find = [this] { return getButton(SceneMenuOpera::SCENE_OPER_TYPE::OCCUPY); }});
}

void ResMenuView::onClickMenu(MenuOperation operation) {
    using namespace SceneMenuOpera::SCENE_OPER_TYPE;
    auto& field = object<ResourceVo>();
    closeWithEffect();
    switch (operation) {
        case DESCRIPTION:
            if (field.isSelf()) return ctrl<PopupController>().openCollectInfoView(field);
            return ctrl<PopupController>().openResCollectTips(field.getSubType());
        case OCCUPY:
        case ATK:
            return ctrl<SceneController>().marchTroopCheckState(field);
        case PLAYER_INFO:
            return fireGlobalEvent(Event::OPEN_OTHER_INFO, field.getPlayerId());
        case RETREAT:
            return retreat();
        case INVESTIGAT:
            return ctrl<SceneController>().checkSpyBreakSefe(field);
        default:
            return;
    }
}

}  // namespace corvanth
