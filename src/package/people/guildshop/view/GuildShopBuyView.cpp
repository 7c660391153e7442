/*
 * Lets the player choose an amount and hands it to the callback given to active(), without making
 * the purchase itself. active() takes what it needs from the goods once, so price, stock and
 * limits stay as they were at opening. A change of the picker redraws the total, and answer()
 * leaves the callback to the controller to run later. Only the call to other members is sent from
 * here.
 */
#include "package/people/guildshop/view/GuildShopBuyView.h"

#include "config/Texts.h"
#include "core/events/GuildEvents.h"
#include "core/net/Sight.h"
#include "core/utils/ColorUtil.h"
#include "package/common/items/widgets/PropItem.h"
#include "package/goods/bag/ItemBenefit.h"
#include "package/people/guild/GuildController.h"
#include "package/people/guildshop/view/GuildShopWidgets.h"
#include "platform/widget/CountPicker.h"

namespace corvanth {
namespace {

using enum GUILD_MONEY_TYPE;

constexpr int TEXT_EXCHANGE = 29005, TEXT_YOU_MAY_RESTOCK = 29012, TEXT_GO_RESTOCK = 29018, TEXT_RESTOCK = 29019;
enum Content { AMOUNT, RESTOCK, TELL };

}  // namespace

void GuildShopBuyView::bindAllEvents() {
    bindClick("btn_close", &GuildShopBuyView::closeUI);
    bindClick("btn_change", [this] { answer(getCount()); });
    bindClick("btn_stock", [this] { mayRestock() ? answer(0) : showTips(lang(Texts::NO_RIGHT)); });
    bindClick("btn_tell", &GuildShopBuyView::tell);
    bindEvent("wt_count", &nx::CountPicker::CountChanged, [this] { showTotal(); });
}

void GuildShopBuyView::addAllGlobalEventHandler() {
    addGlobalEventHandler(Event::GuildQuitSuccess, &GuildShopBuyView::closeUI);
}

void GuildShopBuyView::initUI() { setText("btn_stock/rlab_price", guildMoneyText(FUND, lang(TEXT_GO_RESTOCK))); }

void GuildShopBuyView::active(const GuildShopVo& goods, GUILD_MONEY_TYPE money, GuildShopController::Chosen callBack) {
    _goodsId = goods.id;
    _price = goods.getPrice(money);
    _moneyType = money;
    _callBack = std::move(callBack);
    const bool isInStock = goods.getIsStockNumEnough();
    PropItem::create(get("img_itemIcon"), goods.item, {.isShowTips = false});
    setText("lab_itemName", lang(Texts::GOODS_NAME, goods.item.getName()));
    setText("lab_itemDes", goods.item.getDes());
    setText("lab_stockNum", lang(TEXT_GUILD_STOCK, goods.num), isInStock ? ColorUtil::WHITE : ColorUtil::RED);
    setText("wt_stockContent/rlab1", lang(TEXT_YOU_MAY_RESTOCK, model<GuildModel>().getSelfMemberClassStr()));
    // Stock matters only to a buyer: with FUND the amount is asked even at 0, since restocking is
    // what fills it. A buyer who finds it sold out gets RESTOCK if he has the right, otherwise
    // TELL.
    setState("sc1", isInStock || money == FUND ? AMOUNT : mayRestock() ? RESTOCK : TELL);
    int most = goods.getMaxBuyNum(money);
    if (money == SCORE) most = std::min(most, mostOfBenefit(goods.item.tid));
    // The range is never empty: if nothing is affordable, most is 0 and the picker still stands at
    // 1 of 1.
    get<nx::CountPicker>("wt_count").show(1, 1, std::max(most, 1));
    showTotal();
}

int GuildShopBuyView::getCount() const { return get<nx::CountPicker>("wt_count").getCount(); }

void GuildShopBuyView::showTotal() {
    const Markup verb = lang(_moneyType == SCORE ? TEXT_EXCHANGE : TEXT_RESTOCK);
    // Multiplied in 64 bits, as 50000 times 50000 would already overflow an int.
    setText("btn_change/rlab_price",
            guildMoneyText(_moneyType, std::to_string(std::int64_t{_price} * getCount()) + " " + verb));
}

void GuildShopBuyView::answer(int amount) {
    // The controller gets a copy of the callback, so it can run it without this dialog.
    answerWith(*this, [this, amount] { ctrl<GuildShopController>().answerWhenClosed(_callBack, amount); });
}

void GuildShopBuyView::tell() {
    ctrl<GuildController>().reqTellGuildMemberReplenish(_goodsId);
    closeUI();
}

}  // namespace corvanth
