/*
 * Lists the goods that alliance points can buy and starts each purchase from its card. Opening the
 * screen fills it in three steps (rights, points, goods), and each step is also the handler of its
 * own global event, so one change redraws one part. A click on a card goes through buy(), which
 * ends either in a request to GuildController or on the restocking screen.
 */
#include "package/people/guildshop/view/GuildShopView.h"

#include "core/events/GuildEvents.h"
#include "package/common/global/model/KingData.h"
#include "package/goods/bag/ItemBenefit.h"
#include "package/people/guild/GuildController.h"
#include "package/people/guildshop/GuildShopController.h"
#include "package/people/guildshop/view/GuildShopWidgets.h"

namespace corvanth {
namespace {

using enum GUILD_MONEY_TYPE;

constexpr int TEXT_TOO_FEW_POINTS = 29010;

GuildShopController& shop() { return ctrl<GuildShopController>(); }

// The two checks return before the box opens, but they apply only while there is stock. The box
// reports the chosen amount: 3 sends a request for three pieces, while 0 or less leads to the
// restocking screen.
void buy(const GuildShopVo& goods) {
    if (goods.getIsStockNumEnough()) {  // else the box speaks of restocking, which helps others too
        if (!checkSale(goods.item.tid)) return;
        if (!goods.getMoneyIsEnough(SCORE)) return showTips(lang(TEXT_TOO_FEW_POINTS));
    }
    shop().openGuildShopBuyView(goods, SCORE, [id = goods.id](int amount) {
        amount > 0 ? ctrl<GuildController>().reqGuildShopBuy(id, amount) : shop().openGuildShopStockView();
    });
}

}  // namespace

void GuildShopView::bindAllEvents() {
    FullScreenViewMaster::bindAllEvents();
    bindClick("btn_help", [] { shop().openGuildShopHelpView(); });
    bindClick("btn_record", [] { shop().openGuildShopRecordView(RECORD_TAB_INDEX::BUY); });
    bindClick("btn_stock", [] { shop().openGuildShopStockView(); });
}

void GuildShopView::addAllGlobalEventHandler() {
    addGlobalEventHandler(Event::GuildScienceIntegralUpdate, &GuildShopView::showScore);
    addGlobalEventHandler(Event::UpdateGuildShopData, &GuildShopView::showGoods);
    addGlobalEventHandler(Event::UpdateGuildMember, &GuildShopView::showRights);
    addGlobalEventHandler(Event::GuildQuitSuccess, &GuildShopView::onQuit);
}

void GuildShopView::initUI() {
    FullScreenViewMaster::initUI();
    setTitle("com_titleName_guildShop_pictxt.png");
}

void GuildShopView::active() {
    showRights();
    showScore();
    showGoods();
}

// The button and the label rlab_3 exclude each other, so exactly one of them is visible after each
// call.
void GuildShopView::showRights() {
    setVisible("btn_stock", mayRestock());
    setVisible("rlab_3", !mayRestock());
}

void GuildShopView::showScore() { setText("lab_score", kingData().guild.guildIntegral); }

void GuildShopView::showGoods() {
    showList("pgv1", shop().getModel().getGuildDShopDataList(), [](Cell card, const GuildShopVo& goods) {
        showGuildGoods(card, goods, SCORE);
        // The goods are captured by copy, because the click comes long after the reference handed
        // to this function has ended.
        card.bindClick("btn_change", [goods] { buy(goods); });
    });
}

void GuildShopView::onQuit() {
    shop().closeGuildShopHelpView();
    closeUI();
}

}  // namespace corvanth
