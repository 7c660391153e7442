// The welfare window: the events window with the events of the other type.
#pragma once

#include "package/top/activity/view/ActivityViewMaster.h"

namespace corvanth {

class WelfareView : public ActivityViewMaster {
protected:
    ActivityDefine::ACTIVITY_TYPE getType() const override { return ActivityDefine::WELFARE; }
    std::string_view getTitle() const override { return "welfare_title_pictxt.png"; }
};

}  // namespace corvanth
