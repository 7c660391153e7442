// The buy box: how many, and what they cost together. Whether the player can pay is not its matter.
#pragma once

#include "core/mvc/BaseView.h"
#include "package/goods/shop/ShopController.h"

namespace corvanth {

class ShopBuyTipsView : public BaseView {
public:
    static constexpr std::string_view UI_FILENAME = "ui/buyItemTips.ui";
    void active(const GoodsVo& goods, ShopController::Buy callBack, BuyButton button);

protected:
    void bindAllEvents() override;

private:
    int getCount() const;
    void showTotal();
    void buy();

    GoodsVo _goodsVo;
    ShopController::Buy _callBack;
};

}  // namespace corvanth
