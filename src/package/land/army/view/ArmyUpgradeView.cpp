/*
 * Compares a soldier with its promotion target and sends the request for the chosen number, paid
 * in resources or coins. active() starts the page, setOrder() replaces the order under it, and
 * both, like an army update, end in offer(), which settles the picker's range before pricing. The
 * cost is not stored: cost() takes the order's share for the picker's current count whenever it is
 * needed, so the picker has to be set up first. A change in a bonus behind the price makes the
 * page ask for it anew.
 */
#include "package/land/army/view/ArmyUpgradeView.h"

#include "config/Texts.h"
#include "core/events/ArmyEvents.h"
#include "core/events/PlayerEvents.h"
#include "core/utils/PathUtil.h"
#include "package/common/global/model/KingData.h"
#include "package/land/army/ArmyController.h"
#include "package/land/army/view/OrderControls.h"
#include "package/land/army/widgets/SoldierWidgets.h"
#include "package/land/building/BuildController.h"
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
    addGlobalEventHandler(Event::PlayerDataUpdateCached, &ArmyUpgradeView::onPlayerData);
    // Stock changes touch neither the limit nor the order, so redrawing the costs is enough to
    // update which of them show as short.
    for (const auto* event : {&Event::UPDATE_WOOD, &Event::UPDATE_FOOD, &Event::UPDATE_STONE, &Event::UPDATE_IRON})
        addGlobalEventHandler(*event, &ArmyUpgradeView::showCost);
}

void ArmyUpgradeView::active(int soldier, int target, const FullOrder& order) {
    _soldier = soldier;
    _order = order;
    // Has to be set before offer(), which only lowers it: an order for 500 with 300 soldiers owned
    // ends at 300.
    _limit = order.count;
    showColumn(cell("wt_now"), soldier);
    showColumn(cell("wt_next"), target);
    offer(_limit, owned());
}

void ArmyUpgradeView::setOrder(const FullOrder& order) {
    _order = order;
    // Keeps the number the player has picked and takes the new order's count as a further cap.
    offer(count(), order.count);
}

int ArmyUpgradeView::count() const { return get<nx::CountPicker>("wt_count").getCount(); }

int ArmyUpgradeView::owned() const { return ctrl<ArmyController>().getArmyNum(_soldier); }

void ArmyUpgradeView::offer(int count, int most) {
    _limit = std::min(_limit, most);
    get<nx::CountPicker>("wt_count").show(count, 1, _limit);
    // With a limit of 0 there is nothing to promote, so neither way to pay is offered.
    for (const char* button : {"btn_train", "btn_coin"}) setWidgetEnabled(button, _limit > 0);
    showCost();
}

void ArmyUpgradeView::showCost() { showOrderCost(cell("wt_order"), cost(), lang(Texts::FINISH_AT_ONCE)); }

void ArmyUpgradeView::onPromote() {
    if (checkResources(cost())) ctrl<ArmyController>().reqArmyPromote(_soldier, count());
}

void ArmyUpgradeView::onCoinPromote() {
    if (getCoinPrice(cost()) > kingData().coin) return showTips(lang(TEXT_NO_COINS));
    // The count is fixed at the press, while the order is read at each call, so the price follows
    // an order that setOrder() brings in meanwhile.
    const auto price = [this, count = count()] { return getCoinPrice(_order.share(count)); };
    confirmCoins(finishNow("coinSpeedup", price, [soldier = _soldier, count = count()] {
        ctrl<ArmyController>().reqArmyCoinPromote(soldier, count);
    }));
}

void ArmyUpgradeView::onArmyUpdate(const std::vector<int>& soldiers) {
    // The event lists the soldiers that changed; others leave the page as it is.
    if (std::ranges::count(soldiers, _soldier)) offer(count(), owned());
}

void ArmyUpgradeView::onPlayerData(const PlayerDataChange& news) {
    constexpr int PRICED_BY[] = {KING_RECRUIT_COST,    KING_RECRUIT_SPEED,  KING_RECRUIT_INFANTRY,
                                 KING_RECRUIT_CAVALRY, KING_RECRUIT_ARCHER, KING_RECRUIT_CHARIOT};
    // One changed bonus is enough, as the order held here was priced with the old value.
    if (std::ranges::any_of(PRICED_BY, [&news](int bonus) { return news.keys.contains(bonus); })) askPrice();
}

// Past the army's controller, which would open this page again if it has been closed by then.
void ArmyUpgradeView::askPrice() const { ctrl<BuildController>().reqArmyPromotePanel(_soldier); }

}  // namespace corvanth
