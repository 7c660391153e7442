/*
 * Shows the picture and the contents of one daily deal, with two buttons that both just close the
 * box.
 */
#include "package/goods/shop/view/ShopDailyDealDetailView.h"

#include "package/common/items/widgets/Rewards.h"

namespace corvanth {
void ShopDailyDealDetailView::active(const DailyDealVo& deal, int position) {
    for (const Name button : {"btn_ok", "btn_close"}) bindClick(button, &ShopDailyDealDetailView::closeUI);
    setImage("img_deal", pictureOf(position));
    showRewards(*this, "lv_awards", deal.awardList);
}

}  // namespace corvanth
