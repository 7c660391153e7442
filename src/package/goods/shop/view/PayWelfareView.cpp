/*
 * Lists the amounts of gold for sale and starts a payment on a tap. Nothing is drawn on opening:
 * catchUp asks the server, and the answer arrives as an event that carries the tiers to showTiers.
 * A change of gold asks again.
 */
#include "package/goods/shop/view/PayWelfareView.h"

#include "config/Texts.h"
#include "core/events/PlayerEvents.h"
#include "core/events/ShopEvents.h"
#include "core/utils/PathUtil.h"
#include "package/common/tips/TipsController.h"
#include "package/goods/shop/ShopController.h"
#include "protocol/ItemProtocol.h"

namespace corvanth {
namespace {

constexpr int TEXT_BONUS = 70076;

}  // namespace

void PayWelfareView::addAllGlobalEventHandler() {
    addGlobalEventHandler(Event::UpdatePayWelfareData, &PayWelfareView::showTiers);
    addGlobalEventHandler(Event::UPDATE_GOLD, &PayWelfareView::catchUp);  // a first purchase ends its bonus
}

void PayWelfareView::catchUp() { ctrl<ShopController>().reqPayData(); }

void PayWelfareView::showTiers(const SC_PAY_DATA& tiers) {
    showList("pgv1", tiers.list, [](Cell c, const pt_pay_info& tier, int index) {
        // Rows count from 0 and the pictures from 1, so the first row takes payItemBg_1.
        c.setImage("img_bg", PathUtil::getJpgPath("payItemBg_" + std::to_string(index + 1)));
        c.setText("rlab_gold", priceText(MoneyType::Gold, tier.gold));
        // A tier that gives nothing extra hides its bonus box, so the text set next is not seen.
        c.setVisible("wt_give", tier.give_gold > 0);
        c.setText("lab_give", lang(TEXT_BONUS) + " " + std::to_string(tier.give_gold));
        c.setText("lab_rmb", lang(Texts::YUAN, yuanText(tier.rmb)));
        c.setVisible("img_first", tier.is_first == 1);
        c.bindClick([id = tier.item_id] { ctrl<ShopController>().sendPay(id); });
    });
}

}  // namespace corvanth
