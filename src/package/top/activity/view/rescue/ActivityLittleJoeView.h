// The second rescue event: the same page with another story.
#pragma once

#include "package/top/activity/view/rescue/ActivityJoeView.h"

namespace corvanth {

class ActivityLittleJoeView : public ActivityJoeView {
public:
    static constexpr std::string_view UI_FILENAME = "ui/activityLittleJoeView.ui";
};

}  // namespace corvanth
