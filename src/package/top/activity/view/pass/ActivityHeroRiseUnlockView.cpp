/*
 * Shows the unlock awards and the price of one activity's pass, and hands its goods id to the shop
 * when the buy button is clicked.
 */
#include "package/top/activity/view/pass/ActivityHeroRiseUnlockView.h"

#include "package/common/items/widgets/Rewards.h"
#include "package/goods/hero/widgets/HeroWidgets.h"
#include "package/goods/shop/ShopController.h"
#include "package/top/activity/model/ActivityModel.h"

namespace corvanth {
namespace {

constexpr int TEXT_YUAN = 60265;

}  // namespace

void ActivityHeroRiseUnlockView::active(int activity) {
    const ActivityHeroRiseVo* pass = model<ActivityModel>().getHeroRiseVo(activity);
    showRewards(*this, "wt_awards", pass ? pass->getUnlockAwardList() : std::vector<pt_item>{});
    setText("lab_price", std::to_string(pass ? pass->getBuyCosts() : 0) + lang(TEXT_YUAN));
    bindClick("btn_close", [this] { closeUI(); });
    bindClick("btn_buy", [this, activity] {
        // The pass is looked up again at the click instead of keeping the pointer from opening
        // time. If the model has none by then, nothing is paid and the window stays open.
        const ActivityHeroRiseVo* now = model<ActivityModel>().getHeroRiseVo(activity);
        if (!now) return;
        ctrl<ShopController>().sendPay(now->getGoodsID());
        closeUI();
    });
}

}  // namespace corvanth
