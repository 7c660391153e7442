// The page of the daily tasks: the day's points with their boxes, and the tasks that earn them.
#pragma once

#include "core/mvc/BaseView.h"

namespace corvanth {

class TaskDailyView : public BaseView {
public:
    static constexpr std::string_view UI_FILENAME = "ui/task_daily.ui";

    void active();

protected:
    void addAllGlobalEventHandler() override;

private:
    void refresh();
    void refreshActivity();
    void onSecond();

    std::int64_t _midnight = 0;
};

}  // namespace corvanth
