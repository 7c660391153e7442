// What one of the day's boxes holds, and the button that opens it.
#pragma once

#include "core/mvc/BaseView.h"

namespace corvanth {

class TaskDailyBoxView : public BaseView {
public:
    static constexpr std::string_view UI_FILENAME = "ui/task_daily_box.ui";

    void active(int boxId);

protected:
    void bindAllEvents() override;
    void addAllGlobalEventHandler() override;

private:
    void refresh();
    void onClaim();

    int _boxId = 0;
};

}  // namespace corvanth
