/*
 * Holds the amounts picked per resource for one errand, storing or taking out, and cuts each to
 * what the panel data, the player's stock and the daily limit allow. New panel data sends the
 * earlier choices through updateSelectNum again, and toOrder turns the result into pairs for a
 * request.
 */
#include "package/wars/guildbuildlook/model/WarehouseSelection.h"

#include <algorithm>

#include "config/Numbers.h"
#include "core/GameMode.h"
#include "package/common/global/model/KingData.h"

namespace corvanth {
namespace {

std::int64_t weightOf(int resource) { return Warehouse::weightOf(Game->Config, resource); }

}  // namespace

void WarehouseSelection::update(SC_REQUEST_STORE_PANEL panel) {
    _panel = std::move(panel);
    // This writes only to keys that the map already has, so the loop over it stays valid.
    for (const auto& [resource, amount] : _selection) updateSelectNum(resource, amount);
}

int WarehouseSelection::getStoredResValue(int resource) const {
    for (const pt_attr& stored : _panel.res_list)
        if (stored.type == resource) return stored.value;
    return 0;
}

std::int64_t WarehouseSelection::getTotalStoreResNum() const {
    std::int64_t sum = 0;
    for (int resource = 1; resource <= Warehouse::RESOURCES; ++resource)
        sum += getStoredResValue(resource) * weightOf(resource);
    return sum;
}

int WarehouseSelection::getMaximumValue(int resource) const {
    const std::int64_t unguarded = kingData().getUnSafeMoneyNum(static_cast<MoneyType>(resource));
    const std::int64_t most =
        isStoring() ? std::min(unguarded, getTodayLimit() - getTodayStore()) : getStoredResValue(resource);
    return static_cast<int>(std::max<std::int64_t>(most, 0));
}

int WarehouseSelection::getSelectNum(int resource) const {
    return _selection.contains(resource) ? _selection.at(resource) : 0;
}

std::int64_t WarehouseSelection::getSelectTotalNum(int leftOut) const {
    std::int64_t sum = 0;
    // No resource has the number 0, so the default leftOut skips nothing.
    for (const auto& [resource, amount] : _selection) sum += resource == leftOut ? 0 : amount * weightOf(resource);
    return sum;
}

int WarehouseSelection::updateSelectNum(int resource, int amount) {
    std::int64_t most = getMaximumValue(resource);
    // The room left for today is weighted and shared with the other resources. With a limit of
    // 1000, 200 stored today, 500 chosen of others and a weight of 4, 300 / 4 leaves at most 75.
    if (isStoring())
        most = std::min(most,
                        quotient(getTodayLimit() - getTodayStore() - getSelectTotalNum(resource), weightOf(resource)));
    return _selection[resource] = static_cast<int>(std::max<std::int64_t>(std::min<std::int64_t>(amount, most), 0));
}

std::vector<pt_attr> WarehouseSelection::toOrder() const {
    std::vector<pt_attr> order;
    for (const auto& [resource, amount] : _selection) order.push_back({resource, amount});
    // The errand travels as one more pair, last, with ERRAND_PARAM in the place of a resource.
    if (!order.empty()) order.push_back({Warehouse::ERRAND_PARAM, int{_errand}});
    return order;
}

}  // namespace corvanth
