/*
 * Shows the current chapter with its tasks, and lets the player claim the award of each task or of
 * the chapter. StoryTaskChange rebuilds the list and the chapter's part from the model. A task's
 * go button closes the screen first and then starts a guide or follows the task's link. For the
 * guidance, the screen also names the button to press next.
 */
#include "package/top/task/view/TaskStroyView.h"

#include "package/common/global/Guidance.h"
#include "package/common/items/PropsController.h"
#include "package/common/items/widgets/Rewards.h"
#include "package/top/guide/GuideController.h"
#include "package/top/task/TaskController.h"
#include "package/top/task/view/TaskWidgets.h"
#include "platform/widget/ListView.h"

namespace corvanth {
namespace {

constexpr int TEXT_CHAPTER_OF = 57070;
constexpr int TEXT_CHAPTER_OPENS_AT = 517004;
constexpr float ROW_PITCH = 92;
constexpr std::size_t ROWS_IN_SIGHT = 5;

}  // namespace

void TaskStroyView::bindAllEvents() {
    bindClick("btn_close", &BaseView::closeUI);
    bindClick("btn_chapter", &TaskStroyView::onClaimChapter);
}

void TaskStroyView::addAllGlobalEventHandler() {
    addGlobalEventHandler(Event::StoryTaskChange, &TaskStroyView::refresh);
}

void TaskStroyView::active() {
    refresh();
    showLock();
    if (offerToGuide(*this, {.find = [this] { return guidedButton(); }})) get<nx::ListView>("lv_tasks").jumpToTop();
}

void TaskStroyView::refresh() {
    // The frame below is as tall as its rows, but at least one and at most five: 3 tasks give 276,
    // 8 give 460, and none gives 92.
    const std::vector<StoryTaskVo> tasks = model<TaskModel>().getStoryTaskList();
    get("wt_tasks").setHeight(ROW_PITCH * static_cast<float>(std::clamp<std::size_t>(tasks.size(), 1, ROWS_IN_SIGHT)));
    showList("lv_tasks", tasks, &TaskStroyView::showTask);
    showChapter();
}

void TaskStroyView::showTask(Cell row, const StoryTaskVo& task) {
    const auto [count, target] = task.getCurNum();
    ProgressEntry entry =
        progressOf(task, task.getDesStr() + " (" + std::to_string(count) + "/" + std::to_string(target) + ")");
    // Replaces the handler from progressOf and is set even when the link id is 0, because
    // firstLinkGuide tries a guide by task id first. It holds a copy of the task, as the vector in
    // refresh is gone by the time of the tap.
    entry.onGo = [this, task] { firstLinkGuide(task); };
    entry.onClaim = [id = task.getId()] { ctrl<TaskController>().reqSubmitStoryTask(id); };
    showProgressRow(row, entry);
    row.setVisible("img_tick", task.getIsSubmited());

    const std::vector<ItemGain> awards = toItemGains(task.getAwardList());
    row.setVisible("wt_award", !awards.empty());
    // The row has room for one award, so only the first is shown. The check matters, since front
    // on an empty vector is undefined.
    if (!awards.empty()) showRewardBriefly(row.cell("wt_award"), awards.front());
}

void TaskStroyView::showChapter() {
    const TaskModel& tasks = model<TaskModel>();
    // After the last chapter this is still that chapter, so the screen keeps its text and
    // pictures.
    const StoryTaskVo& chapter = tasks.getCurChapterTaskVo();
    const std::string suffix = std::to_string(chapter.getChapterNum()) + "_pictxt";
    setText("lab_chapter", lang(TEXT_CHAPTER_OF, chapter.getChapterNum(), tasks.getMaxChapterNum()));
    setImage("img_chapterName", PathUtil::getPngPath("task/story_chapter_txt_" + suffix));
    setImage("img_chapter", PathUtil::getStoryTaskPath("story_chapter_pic_" + suffix));
    setText("rlab_des", chapter.getDesStr());
    showRewards(*this, "lv_awards", chapter.getAwardList());
    setWidgetEnabled("btn_chapter", chapter.getCanGet());
}

void TaskStroyView::showLock() {
    const TaskModel& tasks = model<TaskModel>();
    // Exactly one of the two parts is visible. With no current chapter getPlotTaskLocked is false,
    // so the open part shows.
    setVisible("wt_lock", tasks.getPlotTaskLocked());
    setVisible("wt_open", !tasks.getPlotTaskLocked());
    setText("lab_lock", lang(TEXT_CHAPTER_OPENS_AT, tasks.getCurChapterTaskVo().getUnlockLv()));
}

void TaskStroyView::firstLinkGuide(const StoryTaskVo& task) {
    const int link = task.getLinkId();
    const LinkParam param = task.getLinkParam();
    const int id = task.getId();  // the task goes with the screen
    closeUI();
    // The link is the fallback, opened only when no guide starts for this task.
    if (!guide().startLinkGuide(id)) ctrl<PropsController>().openSkipLink(link, param);
}

void TaskStroyView::onClaimChapter() {
    // A chapter is claimed through the same request as its tasks, with its own id.
    ctrl<TaskController>().reqSubmitStoryTask(model<TaskModel>().getCurChapterTaskId());
    closeUI();
}

// The first award that waits, then the chapter's, else the way out.
nx::Widget* TaskStroyView::guidedButton() const {
    const TaskModel& story = model<TaskModel>();
    const std::vector<StoryTaskVo> tasks = story.getStoryTaskList();
    // The position found here serves as the row's index, which holds because refresh fills the
    // list from getStoryTaskList too, in the same order.
    const auto ripe = std::ranges::find_if(tasks, &StoryTaskVo::getCanGet);
    const nx::Widget* row =
        ripe == tasks.end() ? nullptr : cellOf(find("lv_tasks"), static_cast<int>(ripe - tasks.begin()));
    // There is no row if nothing is claimable or the list has no cell at that index; the choice
    // then falls to the chapter's button or the closing one.
    if (row) return row->find("btn_receive");
    return find(story.getCurChapterTaskVo().getCanGet() ? "btn_chapter" : "btn_close");
}

}  // namespace corvanth
