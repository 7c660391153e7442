// Buys levels or points of the pass for gold.
#pragma once

#include "core/mvc/BaseView.h"
#include "package/top/activity/model/vo/ActivityHeroRiseVo.h"

namespace corvanth {

class ActivityHeroRisePointView : public BaseView {
public:
    static constexpr std::string_view UI_FILENAME = "ui/activityHeroRisePoint.ui";

    void active(int activity);

protected:
    void bindAllEvents() override;

private:
    int getValue(ActivityDefine::PASS_PURCHASE kind) const;  // levels or points
    void choose(ActivityDefine::PASS_PURCHASE kind);

    ActivityHeroRiseVo _pass;  // as it was at the opening
    ActivityDefine::PASS_PURCHASE _kind = ActivityDefine::BUY_LEVELS;
};

}  // namespace corvanth
