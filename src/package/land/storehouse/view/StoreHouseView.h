// The storehouse: a tab for each resource.
#pragma once

#include "config/defines/GameDefine.h"
#include "core/viewmaster/FullScreenTabViewMaster.h"

namespace corvanth {

// Supplies the base class with tabs, title and layout.
class StoreHouseView : public FullScreenTabViewMaster {
public:
    // Used both to build the tabs and to open one of them; with two different keys, opening at a
    // resource would miss its tab.
    static std::string tabIndexOf(MoneyType resource) { return std::to_string(static_cast<int>(resource)); }

protected:
    std::vector<TabData> getTabList() override;
    std::string getTitle() override { return "com_titleName_storehouse_pictxt.png"; }
    float getTabPositionY() override { return -BANNER_HEIGHT; }

private:
    static constexpr float BANNER_HEIGHT = 220;
};

}  // namespace corvanth
