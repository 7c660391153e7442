// What a week or month card gives.
#pragma once

#include "core/mvc/BaseView.h"
#include "package/top/activity/model/vo/ActivityWeekVo.h"

namespace corvanth {

class checkWeekMonthPackgeView : public BaseView {
public:
    static constexpr std::string_view UI_FILENAME = "ui/checkWeekMonthPackge.ui";

    void active(const ActivityWeekVo& card);
};

}  // namespace corvanth
