/*
 * Builds the tabs for wood, food, stone and iron, each with its own StoreHouseContentView for that
 * resource. Tabs are known by the key from tabIndexOf, not by their place, so the order here can
 * change without disturbing StoreHouseController.
 */
#include "package/land/storehouse/view/StoreHouseView.h"

#include "config/Lang.h"
#include "core/utils/PathUtil.h"
#include "package/land/storehouse/view/StoreHouseContentView.h"

namespace corvanth {

std::vector<TabData> StoreHouseView::getTabList() {
    const auto tab = [](MoneyType resource, std::string_view banner) {
        return TabData{.tabIndex = tabIndexOf(resource),
                       .tabName = lang(getMoneyType(resource).name),
                       .tabIcon = PathUtil::getMoneyIcon(resource),
                       .page = page<StoreHouseContentView>(resource),
                       .titleDesIcon = PathUtil::getJpgPath(banner)};
    };
    return {tab(MoneyType::Wood, "storehouse_Wood_top_bg"), tab(MoneyType::Food, "storehouse_food_top_bg"),
            tab(MoneyType::Stone, "storehouse_Stone_top_bg"), tab(MoneyType::Iron, "storehouse_iron_top_bg")};
}

}  // namespace corvanth
