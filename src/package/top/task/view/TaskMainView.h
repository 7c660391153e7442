// The page of the main tasks: the recommended one at its head, the others below.
#pragma once

#include "core/mvc/BaseView.h"

namespace corvanth {

struct MainTaskUpdate;

class TaskMainView : public BaseView {
public:
    static constexpr std::string_view UI_FILENAME = "ui/task_main.ui";

    void active();

protected:
    void addAllGlobalEventHandler() override;

private:
    void onMainTaskChange(const MainTaskUpdate& change);
    void refreshRecommended();
    void refreshList();
};

}  // namespace corvanth
