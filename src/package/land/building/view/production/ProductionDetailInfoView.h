// Where the output of one resource comes from: by the source of its increase, and building by building.
#pragma once

#include "core/viewmaster/DialogViewMaster.h"

namespace corvanth {

struct ProductionBonuses;

class ProductionDetailInfoView : public DialogViewMaster {
public:
    static constexpr std::string_view UI_FILENAME = "ui/productionDetailInfo.ui";
    void active(int buildType);
    void catchUp() override;

protected:
    void addAllGlobalEventHandler() override;

private:
    void showOutput();
    void refreshSoon();
    void showSources(const ProductionBonuses& bonuses);
    void showBuildings();
    void onBonuses(const ProductionBonuses& bonuses);
    void goTo(int landId);

    int _buildType = 0;
    unsigned _refreshing = 0;  // the call that shows what a message has changed
};

}  // namespace corvanth
