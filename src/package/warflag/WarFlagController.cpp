/*
 * Asks the server for a saved formation if the player's VIP level covers its number, and otherwise
 * offers the VIP screen. Replies go into the model and are then announced.
 */
#include "package/warflag/WarFlagController.h"

#include "config/ConfigManager.h"
#include "config/Lang.h"
#include "config/VipRows.h"
#include "core/GameMode.h"
#include "core/events/WarEvents.h"
#include "core/mvc/TipsMessage.h"
#include "package/vip/VipController.h"

namespace corvanth {
namespace {

int formationsAt(int vipLevel) { return Game->Config.getConfig<VipRow>(vipLevel).formation_limit; }

}  // namespace

int WarFlagController::getTeamNum() const { return formationsAt(model<VipModel>().getVipLv()); }

void WarFlagController::reqGetFormation(int number) const {
    const int usable = getTeamNum();
    if (number <= usable) return sendMsg(CS_GET_FORMATION{number});
    const auto& vip = model<VipModel>();
    // Stops at the first level that gives more than now, even if that is still less than the
    // number asked for. With 2 usable at level 3, and limits of 2 and 4 at levels 4 and 5, it
    // offers level 5 and 2 more. If no higher level gives more, nothing happens.
    for (int level = vip.getVipLv() + 1; level <= vip.getMaxLv(); ++level) {
        if (const int more = formationsAt(level) - usable; more > 0)
            return openTipsMessage(
                {.msg = replaceRegTag("主公，升级到贵族%d即可免费获得%d个新编队。是否前往？", {level, more}),
                 .okCallBack = [] { ctrl<VipController>().openVipView(); }});
    }
}

void WarFlagController::openSetTeamerView(int) const { notBuiltYet("WarFlagSetTeamerView"); }

void WarFlagController::updateFormation(const SC_GET_FORMATION& msg) {
    // Stored before the event, which carries only the id, so listeners find the new data in the
    // model.
    getModel().updateTeamSetting(msg);
    fireGlobalEvent(Event::WarFlagTeamSetting, msg.id);
}

}  // namespace corvanth
