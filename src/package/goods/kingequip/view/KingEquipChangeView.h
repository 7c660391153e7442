// A worn piece beside another of its slot, to wear that one or to inherit from it.
#pragma once

#include "core/viewmaster/FullScreenViewMaster.h"
#include "package/goods/kingequip/model/EquipFilter.h"

namespace corvanth {

class KingEquipChangeView : public FullScreenViewMaster {
public:
    static constexpr std::string_view UI_FILENAME = "ui/kingEquip_change.ui";
    enum Mode { CHANGE = 1, INHERIT };
    void active(Mode mode, int wornId);

protected:
    void bindAllEvents() override;
    void addAllGlobalEventHandler() override;

private:
    void refresh();
    void onEquipChange();
    void onChange();
    void onDecompose();
    void onFilter();
    void toggleLock(int id);

    Mode _mode = CHANGE;
    int _wornId = 0, _chosenId = 0, _type = 0;
    EquipFilter _setting;
    bool _isLockPending = false;  // its answer keeps the choice
};

}  // namespace corvanth
