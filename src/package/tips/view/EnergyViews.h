// The two ways to new energy: items from the bag, or coins.
#pragma once

#include "core/viewmaster/DialogViewMaster.h"

namespace corvanth {

// Declared only, which is enough for the reference that onBagUpdate() takes.
struct BagUpdate;

class TipsGetPowrByItemView : public DialogViewMaster {
public:
    static constexpr std::string_view UI_FILENAME = "ui/getpowerbyitem.ui";
    void active();

protected:
    void addAllGlobalEventHandler() override;
    void initUI() override;

private:
    // Serves both as the event's handler and as the first fill from active(), so it reads the
    // energy afresh instead of taking it as an argument.
    void onEnergy();
    void onBagUpdate(const BagUpdate& update);
    void refresh();
};

class TipsGetPowrByCoinView : public DialogViewMaster {
public:
    static constexpr std::string_view UI_FILENAME = "ui/getpowerbycoin.ui";
    void active();

protected:
    void bindAllEvents() override;
    void addAllGlobalEventHandler() override;
    void initUI() override;

private:
    // Called with or without a known price, and switches btn_ok accordingly.
    void onPrice();
};

}  // namespace corvanth
