// The panel that slides in over the city and lists all that runs or waits, each with the way there.
#pragma once

#include "core/mvc/BaseView.h"

namespace corvanth {

struct OverviewRow;

class OverviewView : public BaseView {
public:
    static constexpr std::string_view UI_FILENAME = "ui/overview.ui";

    void active();

protected:
    void bindAllEvents() override;
    void addAllGlobalEventHandler() override;

private:
    void refresh();
    void showRow(Cell row, const OverviewRow& line);
    void slideOut();
};

}  // namespace corvanth
