/*
 * Draws one card of goods for either currency, with points and alliance funds told apart by a
 * single argument. The same icon choice serves the card and the inline text, so both show the same
 * picture for a currency.
 */
#include "package/people/guildshop/view/GuildShopWidgets.h"

#include "core/utils/ColorUtil.h"
#include "package/common/items/widgets/PropItem.h"
#include "package/people/guild/model/GuildModel.h"

namespace corvanth {
namespace {

std::string iconOf(GUILD_MONEY_TYPE money) {
    return money == GUILD_MONEY_TYPE::SCORE ? "guildScience_score_icon.png" : "guild_money_icon.png";
}

}  // namespace

bool mayRestock() { return model<GuildModel>().getSelfIsAccess(GuildDefine::ACCESS_GUILD_SHOP_SUPPLY); }

std::string guildMoneyText(GUILD_MONEY_TYPE money, const std::string& text) {
    return "<image valign=center width=30 height=30 src=" + iconOf(money) + "></image> " + text;
}

void showGuildGoods(Cell card, const GuildShopVo& goods, GUILD_MONEY_TYPE money) {
    // Empty stock greys the picture only when points are spent, since with funds the card is there
    // to be restocked. The stock line turns red in both cases.
    const bool sells = money == GUILD_MONEY_TYPE::SCORE, isSoldOut = !goods.getIsStockNumEnough();
    PropItem::create(card.get("img_icon"), goods.item).setGray(sells && isSoldOut);
    card.setText("lab_name", goods.item.getUseEffectAndName());
    card.setImage("img_money", iconOf(money));
    card.setText("lab_price", goods.getPrice(money));
    const Markup stock =
        lang(TEXT_GUILD_STOCK,
             sells && !isSoldOut ? TextArg(ColorUtil::getColorTxt(goods.num, "#f8f993")) : TextArg(goods.num));
    card.setText("rlab_stockNum", stock, isSoldOut ? ColorUtil::RED : ColorUtil::GRAY);
}

}  // namespace corvanth
