// What an appointment has changed.
#pragma once

#include <vector>

#include "core/mvc/BaseView.h"

namespace corvanth {

struct pt_attr_change;

class AppointedHeroResultView : public BaseView {
public:
    static constexpr std::string_view UI_FILENAME = "ui/appointedHeroResult.ui";

    // Takes one entry for each building; one whose values all stayed the same still gets its
    // heading.
    void active(const std::vector<pt_attr_change>& changes);

protected:
    void bindAllEvents() override;
};

}  // namespace corvanth
