// One daily task: what it asks for, and the points it has earned.
#pragma once

#include "core/mvc/BaseView.h"

namespace corvanth {

class TaskDailyDetailView : public BaseView {
public:
    static constexpr std::string_view UI_FILENAME = "ui/task_daily_detail.ui";

    void active(int taskId);

protected:
    void bindAllEvents() override;
    void addAllGlobalEventHandler() override;

private:
    void refresh();
    void onGo();

    int _taskId = 0;
};

}  // namespace corvanth
