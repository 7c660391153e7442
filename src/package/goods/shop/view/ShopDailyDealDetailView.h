// What a daily deal holds.
#pragma once

#include "core/mvc/BaseView.h"
#include "package/goods/shop/model/vo/ShopVos.h"

namespace corvanth {

class ShopDailyDealDetailView : public BaseView {
public:
    static constexpr std::string_view UI_FILENAME = "ui/shopDailyDealDetail.ui";
    static std::string pictureOf(int position) { return "shop_dailyDeal_icon_" + std::to_string(position) + ".png"; }

    void active(const DailyDealVo& deal, int position);  // in the list of deals, from 1
};

}  // namespace corvanth
