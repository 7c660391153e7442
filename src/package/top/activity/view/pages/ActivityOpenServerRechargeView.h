// The gift for the first recharge, and the two that follow it.
#pragma once

#include "core/mvc/BaseView.h"
#include "package/top/activity/view/ActivityOpening.h"
#include "protocol/ActivityProtocol.h"

namespace corvanth {

class ActivityOpenServerRechargeView : public BaseView {
public:
    static constexpr std::string_view UI_FILENAME = "ui/openServerRecharge.ui";

    void active(const ActivityPage& page);

protected:
    void bindAllEvents() override;
    void addAllGlobalEventHandler() override;

private:
    void showGift(const SC_OPEN_SERVER_RECHARGE& gift);
    void showTerms(const SC_OPEN_SERVER_RECHARGE& gift);

    int _activityId = 0;
};

}  // namespace corvanth
