// One piece, with the suit that wearing it would give.
#pragma once

#include "core/mvc/BaseView.h"

namespace corvanth {

struct KingEquipChange;

class KingEquipPutInView : public BaseView {
public:
    static constexpr std::string_view UI_FILENAME = "ui/kingEquip_putin.ui";
    void active(int id, std::function<void()> putInCallBack);

protected:
    void bindAllEvents() override;
    void addAllGlobalEventHandler() override;

private:
    void refresh();
    void onPutIn();
    void onEquipChange(const KingEquipChange& change);

    int _id = 0;
    std::function<void()> _putInCallBack;
    bool _isLockPending = false;  // its answer keeps the dialog open
};

}  // namespace corvanth
