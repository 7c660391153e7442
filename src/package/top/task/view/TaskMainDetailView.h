// One main task with all its awards.
#pragma once

#include "core/mvc/BaseView.h"

namespace corvanth {

class TaskMainDetailView : public BaseView {
public:
    static constexpr std::string_view UI_FILENAME = "ui/task_main_detail.ui";

    void active(int taskId);

protected:
    void bindAllEvents() override;
    void addAllGlobalEventHandler() override;

private:
    void refresh();
    void onClaim();

    int _taskId = 0;
};

}  // namespace corvanth
