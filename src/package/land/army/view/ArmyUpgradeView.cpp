#include "package/land/army/view/ArmyUpgradeView.h"

#include "config/Texts.h"
#include "core/events/ArmyEvents.h"
#include "core/events/PlayerEvents.h"
#include "core/utils/PathUtil.h"
#include "package/common/global/model/KingData.h"
#include "package/land/army/ArmyController.h"
#include "package/land/army/view/OrderControls.h"
#include "package/land/army/widgets/SoldierWidgets.h"
#include "package/land/building/model/WorkPrice.h"
#include "platform/widget/CountPicker.h"

namespace corvanth {
namespace {

constexpr int TEXT_NO_COINS = 4276;

void showColumn(Cell column, int id) {
    const ArmySoldierBaseVo soldier(id);
    column.setImage("img_soldier", PathUtil::getArmyFullImg(id));
    column.setText("lab_name", soldier.getFullName());
    column.setText("lab_power", soldierPowerText(soldier.getCfg()));
    showSoldierBars(column, soldier.getCfg());
    showSoldierFigures(column, soldier.getCfg());
}

}  // namespace

void ArmyUpgradeView::bindAllEvents() {
    DialogViewMaster::bindAllEvents();
    bindClick("btn_train", &ArmyUpgradeView::onPromote);
    bindClick("btn_coin", &ArmyUpgradeView::onCoinPromote);
    bindEvent("wt_count", &nx::CountPicker::CountChanged, &ArmyUpgradeView::showCost);
}

void ArmyUpgradeView::addAllGlobalEventHandler() {
    addGlobalEventHandler(Event::UpdateArmyView, &ArmyUpgradeView::onArmyUpdate);
    for (const auto* event : {&Event::UPDATE_WOOD, &Event::UPDATE_FOOD, &Event::UPDATE_STONE, &Event::UPDATE_IRON})
        addGlobalEventHandler(*event, &ArmyUpgradeView::showCost);
}

void ArmyUpgradeView::active(int soldier, int target, const FullOrder& order) {
    _soldier = soldier;
    _order = order;
    _limit = order.count;
    showColumn(cell("wt_now"), soldier);
    showColumn(cell("wt_next"), target);
    chooseAll();
}

int ArmyUpgradeView::count() const { return get<nx::CountPicker>("wt_count").getCount(); }

void ArmyUpgradeView::chooseAll() {
    _limit = std::min(_limit, ctrl<ArmyController>().getArmyNum(_soldier));
    get<nx::CountPicker>("wt_count").show(_limit, 1, _limit);
    for (const char* button : {"btn_train", "btn_coin"}) setWidgetEnabled(button, _limit > 0);
    showCost();
}

void ArmyUpgradeView::showCost() { showOrderCost(cell("wt_order"), cost(), lang(Texts::FINISH_AT_ONCE)); }

void ArmyUpgradeView::onPromote() {
    if (checkResources(cost())) ctrl<ArmyController>().reqArmyPromote(_soldier, count());
}

void ArmyUpgradeView::onCoinPromote() {
    const std::int64_t price = getCoinPrice(cost());
    if (price > kingData().coin) return showTips(lang(TEXT_NO_COINS));
    confirm(lang(Texts::FINISH_NOW_FOR_COINS, price),
            [soldier = _soldier, count = count()] { ctrl<ArmyController>().reqArmyCoinPromote(soldier, count); });
}

void ArmyUpgradeView::onArmyUpdate(const std::vector<int>& soldiers) {
    if (std::ranges::count(soldiers, _soldier)) chooseAll();
}

}  // namespace corvanth
