// New energy for coins.
#pragma once

#include "core/viewmaster/DialogViewMaster.h"

namespace corvanth {

// A dialog whose active and catchUp both request the energy terms, while onPrice redraws it
// whenever the price event is told.
class TipsGetPowrByCoinView : public DialogViewMaster {
public:
    static constexpr std::string_view UI_FILENAME = "ui/getpowerbycoin.ui";
    void active();
    void catchUp() override;

protected:
    void bindAllEvents() override;
    void addAllGlobalEventHandler() override;
    void initUI() override;

private:
    void onPrice();
};

}  // namespace corvanth
