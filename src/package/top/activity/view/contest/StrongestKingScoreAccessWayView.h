// What gives points in a stage of the contest.
#pragma once

#include "core/mvc/BaseView.h"

namespace corvanth {

class StrongestKingScoreAccessWayView : public BaseView {
public:
    static constexpr std::string_view UI_FILENAME = "ui/strongestKingScoreAccessWay.ui";

    void active(int stage);
};

}  // namespace corvanth
