/*
 * Opens the monarch's screens and turns events and server replies into the right one. A request to
 * see a player either opens the own screen at once or asks the server, whose reply fills the model
 * before the other player's screen opens. A rise in level leads to the upgrade screen.
 */
#include "package/people/kingInfo/KingInfoController.h"

#include "core/GameMode.h"
#include "core/events/PlayerEvents.h"
#include "core/managers/UIManager.h"
#include "core/mvc/TipsMessage.h"
#include "package/common/global/GlobalController.h"
#include "package/common/global/Guidance.h"
#include "package/goods/shop/ShopController.h"
#include "package/people/kingInfo/view/KingDetailView.h"
#include "package/people/kingInfo/view/KingInfoView.h"
#include "package/people/kingInfo/view/KingRenameView.h"
#include "package/people/kingInfo/view/KingUpgradeView.h"
#include "package/people/kingInfo/view/ModifySignView.h"
#include "package/people/kingInfo/view/OtherKingInfoView.h"

namespace corvanth {
namespace {

constexpr int TEXT_SIGN_NEEDS_VIP = 10314, TEXT_RECHARGE = 10315;

}  // namespace

void KingInfoController::addAllGlobalEventHandler() {
    addGlobalEventHandler(Event::UPDATE_LEVEL, &KingInfoController::onKingLevelChangeHandler);
    addGlobalEventHandler(Event::OPEN_OTHER_INFO, &KingInfoController::onOpenOtherInfoHandler);
}

void KingInfoController::registerSocketHandler() { listen(&KingInfoController::onSCGetPlayerKingInfo); }

void KingInfoController::openUI() const { Game->UI.openUI<KingInfoView>(nullptr); }
void KingInfoController::openKingDetailView() const { Game->UI.openUI<KingDetailView>(nullptr); }
void KingInfoController::openKingRenameView() const { Game->UI.openUI<KingRenameView>(nullptr); }

void KingInfoController::openModifySignView() const {
    // Below VIP 1 the player gets a box instead, whose confirm button leads to the recharge
    // screen.
    if (kingData().getVip() >= 1) return void(Game->UI.openUI<ModifySignView>(nullptr));
    openTipsMessage({.msg = lang(TEXT_SIGN_NEEDS_VIP),
                     .okCallBack = [] { ctrl<ShopController>().openRechargeView(); },
                     .okLabel = lang(TEXT_RECHARGE)});
}

void KingInfoController::onSCGetPlayerKingInfo(const SC_GET_PLAYER_KING_INFO& profile) {
    getModel().parseOtherKingData(profile);
    Game->UI.openUI<OtherKingInfoView>(nullptr);
}

void KingInfoController::onKingLevelChangeHandler(const LevelChange& change) {
    // Only a real rise passes: from 4 to 5 goes on, while 5 to 5, a fall or a missing previous
    // level stops here.
    if (!change.preVal || *change.preVal >= kingData().level) return;
    // The opening may be put off until the guidance is free, so the old level is copied rather
    // than the event kept by reference. The view reads the current level itself.
    guidance().whenFree([before = *change.preVal] { Game->UI.openUI<KingUpgradeView>(nullptr, before); });
}

void KingInfoController::onOpenOtherInfoHandler(const Id64& player) {
    if (player == kingData().kingId) return openUI();
    ctrl<GlobalController>().reqOtherKingInfo(player);
}

}  // namespace corvanth
