/*
 * Lists the goods with their price in alliance funds and starts a restock. Each event redraws only
 * its own part: the rank line, the funds or the list. A click goes through restock() to the buy
 * dialog, whose amount becomes the request, and the list is drawn again when the next goods event
 * comes.
 */
#include "package/people/guildshop/view/GuildShopStockView.h"

#include "config/Texts.h"
#include "core/events/GuildEvents.h"
#include "package/common/global/model/KingData.h"
#include "package/people/guild/GuildController.h"
#include "package/people/guildshop/GuildShopController.h"
#include "package/people/guildshop/view/GuildShopWidgets.h"

namespace corvanth {
namespace {

using enum GUILD_MONEY_TYPE;

constexpr int TEXT_TOO_FEW_FUNDS = 29009, TEXT_WHO_MAY = 29021;

// The right is tested before the funds, and the funds for one piece only; the dialog then limits
// the amount. With 500 in funds and a price of 600 the player gets the tip and no dialog. The
// callback keeps just the id, because it runs after this call has ended and the reference may be
// dead.
void restock(const GuildShopVo& goods) {
    if (!mayRestock()) return showTips(lang(Texts::NO_RIGHT));
    if (!goods.getMoneyIsEnough(FUND)) return showTips(lang(TEXT_TOO_FEW_FUNDS));
    ctrl<GuildShopController>().openGuildShopBuyView(
        goods, FUND, [id = goods.id](int amount) { ctrl<GuildController>().reqShopReplenish(id, amount); });
}

}  // namespace

void GuildShopStockView::bindAllEvents() {
    bindClick("btn_close", &GuildShopStockView::closeUI);
    bindClick("btn_record", [] { ctrl<GuildShopController>().openGuildShopRecordView(RECORD_TAB_INDEX::STOCK); });
}

void GuildShopStockView::addAllGlobalEventHandler() {
    addGlobalEventHandler(Event::UpdateGuildMoney, &GuildShopStockView::showFunds);
    addGlobalEventHandler(Event::UpdateGuildShopData, &GuildShopStockView::showGoods);
    addGlobalEventHandler(Event::UpdateGuildMember, &GuildShopStockView::showRank);
    addGlobalEventHandler(Event::GuildQuitSuccess, &GuildShopStockView::closeUI);
}

void GuildShopStockView::active() {
    showRank();
    showFunds();
    showGoods();
}

void GuildShopStockView::showRank() {
    setText("rlab_3", lang(TEXT_WHO_MAY, model<GuildModel>().getSelfMemberClassStr()));
}

void GuildShopStockView::showFunds() { setText("lab_score", kingData().guild.guildMoney); }

void GuildShopStockView::showGoods() {
    showList("pgv1", model<GuildShopModel>().getGuildDShopDataList(), [](Cell card, const GuildShopVo& goods) {
        showGuildGoods(card, goods, FUND);
        card.bindClick("btn_stock", [goods] { restock(goods); });
    });
}

}  // namespace corvanth
