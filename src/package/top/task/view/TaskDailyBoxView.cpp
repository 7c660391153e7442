/*
 * Shows one box with its awards and either the claim button or the one that merely closes. The
 * view keeps just the box id and looks the box up again on each refresh, so a DailyTaskChange
 * redraws it from the model's current state.
 */
#include "package/top/task/view/TaskDailyBoxView.h"

#include "package/common/items/widgets/Rewards.h"
#include "package/top/task/TaskController.h"
#include "package/top/task/view/TaskWidgets.h"

namespace corvanth {
namespace {

constexpr int TEXT_TITLE = 58059;

}

void TaskDailyBoxView::bindAllEvents() {
    bindClick("btn_close", &BaseView::closeUI);
    bindClick("btn_iknow", &BaseView::closeUI);
    bindClick("btn_get", &TaskDailyBoxView::onClaim);
}

void TaskDailyBoxView::addAllGlobalEventHandler() {
    addGlobalEventHandler(Event::DailyTaskChange, &TaskDailyBoxView::refresh);
}

void TaskDailyBoxView::active(int boxId) {
    _boxId = boxId;
    refresh();
}

void TaskDailyBoxView::refresh() {
    // The model must hold this box, since at throws for an unknown id. TaskDailyView makes a box
    // clickable only after finding it there.
    const DailyTaskBoxVo& box = model<TaskModel>().getDailyBoxList().at(_boxId);
    setText("lab_title", lang(TEXT_TITLE, _boxId));
    setImage("img_box", box.getPicture());
    showBoxGlow(get("img_box"), box, 1);
    showRewards(*this, "lv_awards", box.getAwardList(), showRewardBriefly);
    setVisible("btn_get", box.isCanGet());
    setVisible("btn_iknow", !box.isCanGet());
}

void TaskDailyBoxView::onClaim() {
    ctrl<TaskController>().reqDailyTaskAward(_boxId);
    closeUI();
}

}  // namespace corvanth
