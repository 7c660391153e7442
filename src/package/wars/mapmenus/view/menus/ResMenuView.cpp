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
    showLines();
    ctrl<SceneController>().reqGetGridInfoById(object<ResourceVo>().getId());
}

void ResMenuView::showLines() {
    const auto& field = object<ResourceVo>();
    const bool taken = field.isCollecting();
    for (const Name icon : {"img_resIcon1", "img_resIcon2"}) setImage(icon, Gathering::getIcon(field.getSubType()));
    setVisible("nameGroup", true);
    setVisible("img_resIcon2", !taken);
    setVisible("refreshNode", taken);
    setText("lab_refrshNum", field.getCurResWeight());
    setText("lab_name", taken ? field.getPlayerName() : std::to_string(field.getCurResWeight()),
            taken && field.isSelf() ? ColorUtil::GREEN : ColorUtil::WHITE);
}

void ResMenuView::onGridInfo(const GridInfo& info) {
    auto& field = object<ResourceVo>();
    if (info.id != field.getId()) return;
    field.setCurResNum(info.resNum);
    field.setStartTime(info.start_time);
    field.setOwerName(info.owner_name);
    field.setSpeed(info.speed);
    showLines();

    killTimer(_counter);
    if (info.speed <= 0) return;
    _useTime = static_cast<double>(gameData().getServerTime() - info.start_time);
    _counter = setTimer(0, [this](float seconds) { countDown(seconds); });
    countDown(0);
}

void ResMenuView::countDown(float seconds) {
    const auto& field = object<ResourceVo>();
    _useTime += seconds;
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
