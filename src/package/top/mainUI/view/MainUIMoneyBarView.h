// The player's money along the top edge. What arrives makes its icon flash.
#pragma once

#include "config/defines/GameDefine.h"
#include "core/events/PlayerEvents.h"
#include "core/mvc/BaseView.h"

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

private:
    nx::Widget& slot(MoneyType type) const;

    template <MoneyType TYPE>
    void onMoneyChange() {
        showAmount(TYPE);
    }
    template <MoneyType TYPE>
    void onResourceChange(const ResourceChange& change) {
        showAmount(TYPE);
        showRise(TYPE, change);
    }
    void showAmount(MoneyType type);
    void showRise(MoneyType type, const ResourceChange& change);
    void pulse(int moneyType);
    void onIronClicked();

    int _clickedNum = 0;
};

}  // namespace corvanth
