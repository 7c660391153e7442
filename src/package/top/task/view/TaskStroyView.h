// The chapter that the player is in: its tale, its tasks and its reward, or the city level that it waits for.
#pragma once

#include "core/mvc/BaseView.h"

namespace corvanth {

class StoryTaskVo;

class TaskStroyView : public BaseView {
public:
    static constexpr std::string_view UI_FILENAME = "ui/task_stroy.ui";

    void active();

protected:
    void bindAllEvents() override;
    void addAllGlobalEventHandler() override;

private:
    nx::Widget* guidedButton() const;
    void refresh();
    void showTask(Cell row, const StoryTaskVo& task);
    void showChapter();
    void showLock();
    void firstLinkGuide(const StoryTaskVo& task);
    void onClaimChapter();
};

}  // namespace corvanth
