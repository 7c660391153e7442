// Won money rises in a row at the middle of the screen and flies into the money bar.
#pragma once

#include <vector>

#include "core/mvc/BaseView.h"
#include "package/common/global/GlobalController.h"

namespace corvanth {

class MainUITopTipView : public BaseView {
public:
    static constexpr std::string_view UI_FILENAME = "ui/mainui_toptip.ui";
    void addAwardList(std::vector<MoneyAward::Amount> awards);

protected:
    void initUI() override;

private:
    nx::WidgetRef takeItem();
    void fly(const MoneyAward::Amount& award, float x);

    std::vector<nx::WidgetRef> _awardItemPool;
    int _moneyItemIndex = 0;  // how many there are
};

}  // namespace corvanth
