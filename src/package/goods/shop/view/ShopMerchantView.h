// The travelling merchant's stall, or the news that he is away.
#pragma once

#include "core/viewmaster/FullScreenViewMaster.h"
#include "package/goods/shop/model/vo/ShopVos.h"

namespace corvanth {

class ShopMerchantView : public FullScreenViewMaster {
public:
    static constexpr std::string_view UI_FILENAME = "ui/shopMerchantView.ui";
    void active();

protected:
    void addAllGlobalEventHandler() override;

private:
    void refresh();
    void showGoodsRows();
    void showGoods(Cell c, const MerchantGoodsVo& goods);
    void showRefreshButton();
    void askForNewGoods();
    void onRefreshed();
    void onStateChange(bool isAway);

    unsigned _flipTimer = 0;  // runs while the goods turn over
};

}  // namespace corvanth
