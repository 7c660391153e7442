// The screen of a barracks or the trap workshop: choose a soldier, order some, or watch the order that runs.
#pragma once

#include <vector>

#include "core/mvc/Carousel.h"
#include "core/viewmaster/FullScreenViewMaster.h"
#include "package/land/army/model/vo/ArmySoldierBaseVo.h"

namespace corvanth {

struct BagUpdate;
struct CityBuildBaseVo;

class ArmyView : public FullScreenViewMaster {
public:
    static constexpr std::string_view UI_FILENAME = "ui/army.ui";
    void active(int landId);
    void deactive() override;

protected:
    void bindAllEvents() override;
    void addAllGlobalEventHandler() override;

private:
    CityBuildBaseVo& building() const;
    int soldierId() const { return _soldiers.at(_carousel.getChosen()); }
    ArmySoldierBaseVo soldier() const;
    int firstChoice() const;

    void showLook();
    void fillCard(Cell cell, int index) const;
    void showPicture(int index);
    void offerSoldier();
    void refresh();
    void showOwned();
    void showTrap();
    void showSoldier();
    void showSkill(Cell slot, int index);

    void refreshBottom();
    void showControls();
    void showCost();
    void showRunningOrder();
    void tick();
    int count() const;

    bool checkRoom() const;
    void onTrain();
    void onCoinTrain();
    void onPromote();
    void onCancel();
    void onItemSpeedup();

    void onArmyUpdate(const std::vector<int>& soldiers);
    void onBuildState();
    void onBagUpdate(const BagUpdate& update);

    Carousel _carousel;
    int _landId = 0, _shownState = 0;
    std::vector<int> _soldiers;
    int _limit = 0, _chosen = 0;  // of soldiers; 0 until he sets a number, which then stays
    unsigned _countdown = 0;
    std::int64_t _pricedAt = 0;  // the seconds that were left then
};

}  // namespace corvanth
