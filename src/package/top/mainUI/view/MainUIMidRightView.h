// The button at the city's edge that opens the overview of the realm.
#pragma once

#include "core/events/WorldEvents.h"
#include "core/mvc/BaseView.h"

namespace corvanth {

class MainUIMidRightView : public BaseView {
public:
    static constexpr std::string_view UI_FILENAME = "ui/mainui_midright.ui";

protected:
    void bindAllEvents() override {
        bindClick("btn_overview", [] { fireGlobalEvent(Event::OpenOverviewView); });
    }
};

}  // namespace corvanth
