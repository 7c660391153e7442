/*
 * Fills the controls of an order with its costs, time and coin price, and checks the player's
 * resources against it.
 */
#include "package/land/army/view/OrderControls.h"

#include "config/Lang.h"
#include "config/Texts.h"
#include "core/mvc/TipsMessage.h"
#include "core/utils/TimeUtil.h"
#include "package/land/army/widgets/SoldierWidgets.h"
#include "package/land/building/model/WorkPrice.h"

namespace corvanth {

void showOrderCost(Cell controls, const WorkCost& cost, std::string_view coinCaption) {
    showResourceCosts(controls.cell("wt_costs"), cost);
    controls.setText("btn_train/lab_detail", TimeUtil::getHMSByTime(static_cast<std::int64_t>(cost.seconds)));
    controls.setPrice("btn_coin", coinCaption, getCoinPrice(cost));
}

bool checkResources(const WorkCost& cost) {
    const std::optional<MoneyType> lacking = findLacking(cost);
    // Relies on the texts following MoneyType's order from Wood on: the type after Wood takes the
    // text NO_WOOD + 1.
    if (lacking) showTips(lang(Texts::NO_WOOD + static_cast<int>(*lacking) - static_cast<int>(MoneyType::Wood)));
    return !lacking;
}

}  // namespace corvanth
