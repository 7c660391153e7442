// The VIP shop: goods with a weekly limit, by the level that they need.
#pragma once

#include "core/viewmaster/FullScreenViewMaster.h"
#include "package/goods/vip/model/vo/VipShopVo.h"

namespace corvanth {

class VipShopView : public FullScreenViewMaster {
public:
    static constexpr std::string_view UI_FILENAME = "ui/vipShop.ui";
    void active();

protected:
    void addAllGlobalEventHandler() override;

private:
    void refresh();
    void showGoods(Cell c, const VipShopVo& goods);
};

}  // namespace corvanth
