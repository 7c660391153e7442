// Promotes soldiers to the next of their type, at the price that the server has named.
#pragma once

#include <vector>

#include "config/rules/ArmyTables.h"
#include "core/viewmaster/DialogViewMaster.h"

namespace corvanth {

struct PlayerDataChange;

class ArmyUpgradeView : public DialogViewMaster {
public:
    static constexpr std::string_view UI_FILENAME = "ui/army_upgrade.ui";
    void active(int soldier, int target, const FullOrder& order);
    int getSoldier() const { return _soldier; }
    void setOrder(const FullOrder& order);  // as it costs by now
    void catchUp() override { askPrice(); }

protected:
    void bindAllEvents() override;
    void addAllGlobalEventHandler() override;

private:
    int count() const;
    WorkCost cost() const { return _order.share(count()); }
    int owned() const;
    void offer(int count, int most);
    void askPrice() const;
    void showCost();

    void onPromote();
    void onCoinPromote();
    void onArmyUpdate(const std::vector<int>& soldiers);
    void onPlayerData(const PlayerDataChange& news);

    int _soldier = 0, _limit = 0;
    FullOrder _order;
};

}  // namespace corvanth
