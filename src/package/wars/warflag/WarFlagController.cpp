/*
 * Keeps the model's formations in step with the server and opens the two war flag screens. On
 * entering the game it asks for formations 1 up to the number the VIP level allows; an answer is
 * stored in the model first and then announced by WarFlagTeamSetting, so that listeners can read
 * it there. A save goes into the model before it is sent, and a good result only brings a tip.
 */
#include "package/wars/warflag/WarFlagController.h"

#include "config/ConfigManager.h"
#include "config/Lang.h"
#include "config/rows/VipRows.h"
#include "core/GameMode.h"
#include "core/events/SessionEvents.h"
#include "core/events/ShopEvents.h"
#include "core/events/WarEvents.h"
#include "core/managers/KeybordManager.h"
#include "core/managers/UIManager.h"
#include "core/mvc/TipsMessage.h"
#include "package/common/preferences/MiniProgramController.h"
#include "package/goods/vip/VipController.h"
#include "package/wars/warflag/view/WarFlagSetTeamerView.h"
#include "package/wars/warflag/view/WarFlagView.h"

namespace corvanth {
namespace {

constexpr int TEXT_SAVED = 56512;
constexpr int TEXT_VIP_HAS_MORE = 507009;
constexpr int SAVED = 1;

int formationsAt(int vipLevel) { return Game->Config.getConfig<VipRow>(vipLevel).formation_limit; }

}  // namespace

void WarFlagController::init() {
    BaseController::init();
    Game->KeybordManager.addKey(nx::Key::F9, [this] { openArmyDetail(); });
}

int WarFlagController::getTeamNum() const { return formationsAt(model<VipModel>().getVipLv()); }

// Beyond the limit, the nearest higher level that raises it is offered. With 3 usable and the next
// levels giving 3, 3 and 5, the tip names the third of them and 2 more. If no level gives more,
// nothing is sent or shown.
void WarFlagController::reqGetFormation(int number) const {
    const int usable = getTeamNum();
    if (number <= usable) return ctrl<MiniProgramController>().reqGetFormation(number);
    const auto& vip = model<VipModel>();
    for (int level = vip.getVipLv() + 1; level <= vip.getMaxLv(); ++level) {
        if (const int more = formationsAt(level) - usable; more > 0)
            return openTipsMessage({.msg = lang(TEXT_VIP_HAS_MORE, level, more),
                                    .okCallBack = [] { ctrl<VipController>().openVipView(); }});
    }
}

void WarFlagController::reqSaveFormation(const CS_SAVE_FORMATION& formation) {
    getModel().updateTeamSetting({formation.id, formation.is_select, formation.hero_list, formation.army_list});
    ctrl<MiniProgramController>().reqSaveFormation(formation);
}

void WarFlagController::onSCGetFormation(const SC_GET_FORMATION& msg) {
    getModel().updateTeamSetting(msg);
    fireGlobalEvent(Event::WarFlagTeamSetting, msg.id);
}

void WarFlagController::onSCSaveFormation(const SC_SAVE_FORMATION& msg) {
    if (msg.result == SAVED) showTips(lang(TEXT_SAVED));
}

void WarFlagController::openArmyDetail() const { Game->UI.openUI<WarFlagView>(nullptr); }

void WarFlagController::openSetTeamerView(int number) const { Game->UI.openUI<WarFlagSetTeamerView>(nullptr, number); }

void WarFlagController::registerSocketHandler() {
    listen(&WarFlagController::onSCGetFormation);
    listen(&WarFlagController::onSCSaveFormation);
}

void WarFlagController::addAllGlobalEventHandler() {
    addGlobalEventHandler(Event::EnterGameScene, &WarFlagController::onEnterGameScene);
    addGlobalEventHandler(Event::VIP_DATA_UPDATE, &WarFlagController::onVipUpdate);
}

void WarFlagController::onEnterGameScene() {
    // Starting again from 0 has all usable formations asked for anew, also after a reconnect.
    getModel().fetched = 0;
    fetchUsable();
}

// The march setup would take a formation that has not been fetched for an empty one.
void WarFlagController::onVipUpdate() {
    // While nothing has been asked for, the first request is left to onEnterGameScene.
    if (getModel().fetched > 0) fetchUsable();
}

void WarFlagController::fetchUsable() {
    // The reference counts each request in the model as it goes out. With 3 fetched and a new
    // limit of 5, only 4 and 5 are asked for; a lower limit asks for nothing.
    int& fetched = getModel().fetched;
    while (fetched < getTeamNum()) reqGetFormation(++fetched);
}

}  // namespace corvanth
