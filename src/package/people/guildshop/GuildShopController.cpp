/*
 * Opens the shop's windows and carries the buy dialog's answer back: the callback that goes in
 * through openGuildShopBuyView() is run in the end by answerWhenClosed().
 */
#include "package/people/guildshop/GuildShopController.h"

#include "core/GameMode.h"
#include "core/managers/UIManager.h"
#include "package/people/guildshop/view/GuildShopBuyView.h"
#include "package/people/guildshop/view/GuildShopHelpView.h"
#include "package/people/guildshop/view/GuildShopRecordView.h"
#include "package/people/guildshop/view/GuildShopStockView.h"
#include "package/people/guildshop/view/GuildShopView.h"

namespace corvanth {

void GuildShopController::openGuildShopView() const { Game->UI.openUI<GuildShopView>(nullptr); }
void GuildShopController::openGuildShopHelpView() const { Game->UI.openUI<GuildShopHelpView>(nullptr); }
void GuildShopController::closeGuildShopHelpView() const { Game->UI.closeUI<GuildShopHelpView>(); }
void GuildShopController::openGuildShopStockView() const { Game->UI.openUI<GuildShopStockView>(nullptr); }

void GuildShopController::openGuildShopRecordView(RECORD_TAB_INDEX tab) const {
    Game->UI.openUI<GuildShopRecordView>(nullptr, tab);
}

void GuildShopController::openGuildShopBuyView(const GuildShopVo& goods, GUILD_MONEY_TYPE money,
                                               Chosen callBack) const {
    Game->UI.openUI<GuildShopBuyView>(nullptr, goods, money, std::move(callBack));
}

// The callback moves into the timer's closure, so it does not depend on the dialog that handed it
// over. It runs 0.1 s later with the chosen amount; backLogin() stops the timer, which drops an
// answer still waiting at that moment.
void GuildShopController::answerWhenClosed(Chosen callBack, int amount) {
    constexpr float DELAY = 0.1f;
    _answerTimer.after(DELAY, [callBack = std::move(callBack), amount] { callBack(amount); });
}

}  // namespace corvanth
