// Every piece that the monarch owns.
#pragma once

#include "core/viewmaster/FullScreenViewMaster.h"
#include "package/goods/kingequip/model/EquipFilter.h"

namespace corvanth {

class KingEquipBagView : public FullScreenViewMaster {
public:
    static constexpr std::string_view UI_FILENAME = "ui/kingEquip_bag.ui";
    void active();

protected:
    void bindAllEvents() override;
    void addAllGlobalEventHandler() override;

private:
    void refresh();
    void onEquipChange();

    // Also handed to the filter and decompose views as their starting point.
    EquipFilter _setting;
    // Id of the piece tapped last, or 0 for none; an equipment update sets it back to 0.
    int _chosen = 0;
};

}  // namespace corvanth
