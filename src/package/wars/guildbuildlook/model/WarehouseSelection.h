// The amounts that the player chooses to store in the alliance's storehouse, or to take out, and what limits them.
#pragma once

#include <map>
#include <vector>

#include "config/defines/GuildManorDefine.h"
#include "protocol/GuildProtocol.h"

namespace corvanth {

// Resources count from 1, wood, to 4, iron. Totals are weighted.
class WarehouseSelection {
public:
    explicit WarehouseSelection(Warehouse::Errand errand = Warehouse::STORE) : _errand(errand) {}
    void update(SC_REQUEST_STORE_PANEL panel);  // keeps what he has chosen, as far as that allows

    bool isStoring() const { return _errand == Warehouse::STORE; }
    std::int64_t getTodayStore() const { return _panel.today_store; }
    std::int64_t getTodayLimit() const { return _panel.today_limit; }
    int getStoredResValue(int resource) const;
    std::int64_t getTotalStoreResNum() const;

    int getMaximumValue(int resource) const;
    int getSelectNum(int resource) const;
    std::int64_t getSelectTotalNum(int leftOut = 0) const;
    int updateSelectNum(int resource, int amount);  // gives what the limits leave of it

    std::vector<pt_attr> toOrder() const;  // nothing while nothing is chosen

private:
    Warehouse::Errand _errand;
    SC_REQUEST_STORE_PANEL _panel;
    std::map<int, int> _selection;
};

}  // namespace corvanth
