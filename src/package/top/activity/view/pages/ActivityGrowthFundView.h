// The growth fund: bought once for gold, it pays as the city grows.
#pragma once

#include <optional>

#include "package/top/activity/view/pages/ActivitylimitGiftView.h"
#include "protocol/ActivityProtocol.h"

namespace corvanth {

class ActivityGrowthFundView : public ActivitylimitGiftView {
public:
    static constexpr std::string_view UI_FILENAME = "ui/growthfund.ui";

    void active(const ActivityPage& page);

protected:
    void bindAllEvents() override;
    void addAllGlobalEventHandler() override;

private:
    void onFund(const SC_GROWTH_FUND_BUY_STATE& fund);
    void showFund();
    void buy();

    std::optional<SC_GROWTH_FUND_BUY_STATE> _fund;
};

}  // namespace corvanth
