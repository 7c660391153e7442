/*
 * Shows one of two task panels, story chapter or recommended task, and a notice while a chapter is
 * locked. The three task events and activation run refreshTaskTip, which refreshes the notice,
 * picks the panel, lets showChapter or showRecommendedTask fill it and uses the count they return
 * for the badge and the effect. Folding the notice is separate: it depends on _noticeShow alone,
 * and a refresh does not touch it.
 */
#include "package/top/mainUI/view/MainUIBottomleftView.h"

#include "config/Config.h"
#include "config/Effects.h"
#include "core/GameMode.h"
#include "core/events/TaskEvents.h"
#include "core/utils/ScreenAdapter.h"
#include "core/utils/UIUtil.h"
#include "package/top/gm/GMController.h"
#include "package/top/guide/GuideController.h"
#include "package/top/task/model/TaskModel.h"
#include "platform/scene/Actions.h"

namespace corvanth {
namespace {

constexpr int TEXT_CHAPTER = 57065, TEXT_OPENS_AT = 58062;
constexpr float SUNK_INTO_MENU = 3, FOLD_TIME = 0.2f, BADGE_SHIFT = 20;
constexpr nx::Vec2 NOTICE_FOLDED{-120, 11}, NOTICE_UNFOLDED{125, 11};
// The states of sc_task, so their numbers must follow the order in the layout.
enum Entry { MAIN_TASK, STORY };

}  // namespace

void MainUIBottomleftView::bindAllEvents() {
    for (const Name name : {"wt_task/btn_task", "wt_task/btn_taskbg"})
        bindClick(name, [] { fireGlobalEvent(Event::OpenTaskView, {}); });
    for (const Name name : {"wt_plot/btn_task", "wt_plot/btn_taskbg", "btn_notice"})
        bindClick(name, [] { fireGlobalEvent(Event::OpenStoryTaskView); });
    bindClick("btn_narrow", &MainUIBottomleftView::onNarrowBtnClickHandler);
    bindClick("btn_GM", [] { ctrl<GMController>().openGMView(); });
    bindClick("btn_test", [] { guide().showOpenAnimation(); });
}

void MainUIBottomleftView::addAllGlobalEventHandler() {
    addGlobalEventHandler(Event::MainTaskChange, &MainUIBottomleftView::refreshTaskTip);
    addGlobalEventHandler(Event::DailyTaskChange, &MainUIBottomleftView::refreshTaskTip);
    addGlobalEventHandler(Event::StoryTaskChange, &MainUIBottomleftView::refreshTaskTip);
}

// The notice starts unfolded to agree with _noticeShow, which starts true; otherwise the first
// click would not match what the player sees.
void MainUIBottomleftView::initUI() {
    get("wt1").setY(Game->ScreenAdapter.mainuiBottomHeight - SUNK_INTO_MENU);
    get("btn_notice").setPosition(NOTICE_UNFOLDED);
}

void MainUIBottomleftView::active() {
    setVisible("btn_GM", Game->Settings.Debug);
    setVisible("btn_test", Game->Settings.Debug);
    refreshTaskTip();
}

void MainUIBottomleftView::refreshTaskTip() {
    refreshNextStroyTip();
    const bool isStory = model<TaskModel>().getHasPlotTask();
    setState("sc_task", isStory ? STORY : MAIN_TASK);
    const int claimable = isStory ? showChapter() : showRecommendedTask();
    Game->UIUtil.setRedDocVisible(&get(isStory ? "wt_plot/lbl_tasktype" : "wt_task/lbl_tasktype"), claimable,
                                  BADGE_SHIFT, BADGE_SHIFT);
    refreshCanGetEff(claimable > 0);
}

void MainUIBottomleftView::refreshNextStroyTip() {
    const TaskModel& tasks = model<TaskModel>();
    setVisible("wt_notice", tasks.getPlotTaskLocked());
    if (!tasks.getPlotTaskLocked()) return;
    const StoryTaskVo& chapter = tasks.getCurChapterTaskVo();
    setText("rlblNoticeContent", chapter.getName() + "(" + lang(TEXT_OPENS_AT, chapter.getUnlockLv()) + ")");
}

int MainUIBottomleftView::showChapter() {
    const TaskModel& tasks = model<TaskModel>();
    // With 3 of 8 tasks finished this is "3/8", put in brackets after the chapter's name.
    const std::string done =
        std::to_string(tasks.getCurChapterFinishNum()) + "/" + std::to_string(tasks.getCurChapterMaxNum());
    setText("wt_plot/lab_title", lang(TEXT_CHAPTER, tasks.getCurChapterNum()));
    setText("wt_plot/rlbl_taskContent", tasks.getCurChapterTaskVo().getName() + "(" + done + ")");
    return tasks.getStoryTaskCanGetNum();
}

int MainUIBottomleftView::showRecommendedTask() {
    const TaskModel& tasks = model<TaskModel>();
    const TaskVo* task = tasks.getRecommendTaskVo();
    // No recommended task gives an empty line. The count below can still be above 0, since it
    // covers main and daily tasks alike.
    setText("wt_task/rlbl_taskContent", task ? task->getName() : Markup());
    return tasks.getMainTaskCanGetNum() + tasks.getDailyTaskCanGetNum();
}

void MainUIBottomleftView::refreshCanGetEff(bool canGet) {
    nx::Widget* holder = &get("wt_taskStateEffect");
    if (!canGet) return Game->UIUtil.removeEffect(holder, Effects::TASK_DONE);
    Game->UIUtil.addEffectRo(holder, Effects::TASK_DONE, {.offsetX = 178, .offsetY = 35});
}

void MainUIBottomleftView::onNarrowBtnClickHandler() {
    // The first click turns true to false: the notice moves to x -120 and the button's rotation
    // goes to 0.
    _noticeShow = !_noticeShow;
    nx::Widget& notice = get("btn_notice");
    // A second click within the 0.2 seconds would leave two moves pulling at the notice; stopping
    // first lets the newest one win, from wherever the notice stands.
    notice.stopAllActions();
    notice.runAction(nx::MoveTo(FOLD_TIME, _noticeShow ? NOTICE_UNFOLDED : NOTICE_FOLDED));
    get("btn_narrow").setRotation(_noticeShow ? 180 : 0);
}

}  // namespace corvanth
