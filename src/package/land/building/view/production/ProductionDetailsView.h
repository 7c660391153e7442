// The city's output of each resource, and boosting all its buildings at once.
#pragma once

#include "config/defines/BuildDefine.h"
#include "core/viewmaster/FullScreenViewMaster.h"

namespace corvanth {

struct PlayerDataChange;

class ProductionDetailsView : public FullScreenViewMaster {
public:
    static constexpr std::string_view UI_FILENAME = "ui/productionDetails.ui";
    void active();

protected:
    void addAllGlobalEventHandler() override;
    void initUI() override;

private:
    void onPlayerData(const PlayerDataChange& news);
    void refreshView();
    void fillRow(Cell row, const BuildDefine::ProductionDetail& resource, int index);
    void showBoost(Cell row, int type, int unboosted);
    void boostAll(int type, int unboosted);
};

}  // namespace corvanth
