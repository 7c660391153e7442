/*
 * Keeps three signs in step with the models: the skill state, the troop warning and the burning
 * wall. Activation refreshes all three, and after that one event serves each of them. The subclass
 * chooses the widget for the warning through the constructor, because the city and world views use
 * different names for it. The fire effect is put on by refreshFireState and taken off there or on
 * deactivation.
 */
#include "package/top/mainUI/view/MainUIBottomRightView.h"

#include <algorithm>

#include "config/Effects.h"
#include "core/GameMode.h"
#include "core/events/BagEvents.h"
#include "core/events/KingEvents.h"
#include "core/utils/UIUtil.h"
#include "package/goods/buff/model/BuffModel.h"
#include "package/goods/kingskill/KingSkillController.h"
#include "package/goods/kingskill/model/KingSkillModel.h"
#include "package/land/world/model/SceneModel.h"
#include "package/wars/mapmenus/PopupController.h"

namespace corvanth {
void MainUIBottomRightView::bindAllEvents() {
    bindClick("scon_talentState", [] { ctrl<KingSkillController>().openKingSkillUseTipsView(); });
    bindClick(_warningButton, [] { ctrl<PopupController>().openBeaconTroopView(); });
    bindClick("btn_onFire", [] { ctrl<PopupController>().openWallDefense(); });
}

void MainUIBottomRightView::addAllGlobalEventHandler() {
    addGlobalEventHandler(Event::UpdateKingSkillData, &MainUIBottomRightView::refreshTalentPropState);
    addGlobalEventHandler(Event::Beacon_Troop_Num_Change, &MainUIBottomRightView::onBeaconTroopChange);
    addGlobalEventHandler(Event::BUFF_DATA_UPDATE, &MainUIBottomRightView::onWallStateChange);
}

void MainUIBottomRightView::active() {
    refreshTalentPropState();
    onBeaconTroopChange();
    refreshFireState();
}

void MainUIBottomRightView::deactive() { Game->UIUtil.removeEffect(&get("btn_onFire"), Effects::CITY_BURNS); }

void MainUIBottomRightView::refreshTalentPropState() {
    // Shifts by one: skill state 1 picks container state 0, and 2 picks 1.
    setState("scon_talentState", model<KingSkillModel>().getKingSkillState() - 1);
}

void MainUIBottomRightView::onBeaconTroopChange() {
    const auto& world = model<SceneModel>();
    setVisible(_warningButton, world.hasAttackTroop() || world.hasHelpTroop());
    // An attack outranks help: with both on the way the attack picture is shown.
    setImage(_warningButton, world.hasAttackTroop() ? "mainui_beattacked.png" : "mainui_accepthelp.png");
}

void MainUIBottomRightView::onWallStateChange(const BuffChange& change) {
    // Other buffs change too, so the fire is looked at again only if its type is among the changed
    // ones.
    if (std::ranges::count(change.changeFidDic, BuffDefine::OnFireBuffType) > 0) refreshFireState();
}

void MainUIBottomRightView::refreshFireState() {
    nx::Widget& button = get("btn_onFire");
    button.setVisible(model<BuffModel>().isOnFire());
    if (!button.isVisible()) return Game->UIUtil.removeEffect(&button, Effects::CITY_BURNS);
    Game->UIUtil.addEffectRo(&button, Effects::CITY_BURNS, {.offsetX = 12, .offsetY = 6, .scale = 0.5f});
}

}  // namespace corvanth
