// New energy from the items in the bag.
#pragma once

#include "core/viewmaster/DialogViewMaster.h"

namespace corvanth {

struct BagUpdate;

class TipsGetPowrByItemView : public DialogViewMaster {
public:
    static constexpr std::string_view UI_FILENAME = "ui/getpowerbyitem.ui";
    void active();

protected:
    void addAllGlobalEventHandler() override;
    void initUI() override;

private:
    void onEnergy();
    void onBagUpdate(const BagUpdate& update);
    void refresh();
};

}  // namespace corvanth
