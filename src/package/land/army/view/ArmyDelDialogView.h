// Sends soldiers or wounded away, or takes traps down.
#pragma once

#include "core/viewmaster/DialogViewMaster.h"

namespace corvanth {

class ArmyDelDialogView : public DialogViewMaster {
public:
    static constexpr std::string_view UI_FILENAME = "ui/army_del.ui";
    void active(int soldier, int kind);  // DELTYPE

protected:
    void addAllGlobalEventHandler() override;

private:
    void onTroops();
    void offer(int chosen);
    void setCount(int count);
    void dismiss();

    int _soldier = 0, _kind = 0, _limit = 0, _count = 0;
    bool _hasAsked = false;
};

}  // namespace corvanth
