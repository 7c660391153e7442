// The shop's window: recharge, daily deals, super gifts and goods.
#pragma once

#include "core/viewmaster/FullScreenTabViewMaster.h"

namespace corvanth {

class ShopView : public FullScreenTabViewMaster {
protected:
    std::vector<TabData> getTabList() override;  // in the order of ShopTab
    std::string getTitle() override { return "com_titleName_shop_pictxt.png"; }
    float getTabPositionY() override { return -BANNER_HEIGHT; }

private:
    static constexpr float BANNER_HEIGHT = 150;
};

}  // namespace corvanth
