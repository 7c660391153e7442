// Upgrading a building, or building on an empty plot: what the next level gives, every condition with a way to meet it,
// the time, and the price of having it at once.
#pragma once

#include <memory>
#include <vector>

#include "package/land/building/view/levup/BuildConditions.h"
#include "package/land/building/widgets/BuildPanelView.h"

namespace corvanth {

class BuildLevUpView : public BuildPanelView {
public:
    static constexpr std::string_view UI_FILENAME = "ui/build_levup.ui";

    // An empty plot's copy, with the chosen type at level 0, is built instead.
    void active(const std::shared_ptr<CityBuildBaseVo>& record);

    bool canLevup() const;  // every condition is met

protected:
    void bindAllEvents() override;
    void addAllGlobalEventHandler() override;

private:
    void refreshView();
    void refreshLevupTargetInfo();
    void refreshConditionList();
    void refreshCoinCost();
    void refreshTime();

    void showText(const std::string& text);
    void showCard(const std::string& icon, const std::string& name, const std::string& des, int unlockLevel);
    void showSoldier(int soldier);
    void showSciences();
    void showEffects();
    void showCondition(Cell c, const BuildCondition& condition);

    void onBuildStateChange();
    void onMoneyChangeHandler();
    void onPlayerData();
    void onBagUpdate();
    void onSpeedupClosed();
    void onLevupClick();
    void onLevupNowClick();
    void onIconClick();

    bool isCreating() const;
    bool asksForBuilder() const;

    std::vector<BuildCondition> _conditions;
    unsigned _moneyChangeTimerId = 0, _refreshTimerId = 0;
};

}  // namespace corvanth
