#include "package/goods/shop/view/ShopDailyDealDetailView.h"

#include "package/common/items/widgets/Rewards.h"

namespace corvanth {
namespace {

constexpr int TEXT_TITLE = 75116, TEXT_CONTENTS = 75117, TEXT_OK = 60300;

}  // namespace

void ShopDailyDealDetailView::active(const DailyDealVo& deal, int position) {
    for (const Name button : {"btn_ok", "btn_close"}) bindClick(button, &ShopDailyDealDetailView::closeUI);
    setText("lab_title", lang(TEXT_TITLE));
    setText("lab_contents", lang(TEXT_CONTENTS));
    setText("btn_ok", lang(TEXT_OK));
    setImage("img_deal", pictureOf(position));
    showRewards(*this, "lv_awards", deal.awardList);
}

}  // namespace corvanth
