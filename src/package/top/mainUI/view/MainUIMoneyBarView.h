// The player's money along the top edge. Amounts count to their new value, and what arrives makes its icon flash.
#pragma once

#include <array>

#include "config/defines/GameDefine.h"
#include "core/events/PlayerEvents.h"
#include "core/mvc/BaseView.h"

namespace nx {
class Label;
}

namespace corvanth {

struct ResourceChange;

class MainUIMoneyBarView : public BaseView {
public:
    static constexpr std::string_view UI_FILENAME = "ui/mainui_moneybar.ui";
    void active();
    nx::Vec2 getSlotPosition(MoneyType type) const;  // lower left corner, on the bar

protected:
    void bindAllEvents() override;
    void addAllGlobalEventHandler() override;
    void initUI() override;
    void onUpdate(float seconds) override;

private:
    struct Slot {
        nx::Widget* widget = nullptr;
        nx::Label* number = nullptr;
        double shown = 0, from = 0;
        float left = 0;  // seconds to count
    };
    Slot& slot(MoneyType type) { return _slots.at(static_cast<std::size_t>(type) - 1); }

    template <MoneyType TYPE>
    void onMoneyChange() {
        countTo(TYPE);
    }
    template <MoneyType TYPE>
    void onResourceChange(const ResourceChange& change) {
        countTo(TYPE);
        showRise(TYPE, change);
    }
    void countTo(MoneyType type);
    void showRise(MoneyType type, const ResourceChange& change);
    void pulse(int moneyType);
    void onIronClicked();

    std::array<Slot, MONEY_TYPES.size()> _slots;
    int _clickedNum = 0;
};

}  // namespace corvanth
