/*
 * Lists the contents of one box of an activity, taken from the model. When the model has none, a
 * request goes out and the list is drawn again on the event for the reward data.
 */
#include "package/top/activity/view/rescue/ActivityJoeAwardPreView.h"

#include "core/events/ActivityEvents.h"
#include "package/common/items/widgets/Rewards.h"
#include "package/top/activity/ActivityController.h"

namespace corvanth {

void ActivityJoeAwardPreView::addAllGlobalEventHandler() {
    addGlobalEventHandler(Event::JoeRewardDataInit, &ActivityJoeAwardPreView::showAwards);
}

void ActivityJoeAwardPreView::active(int activity, int box) {
    // Both ids must be set before showAwards() and catchUp(), which look up the box by them.
    _activityId = activity;
    _box = box;
    for (const Name button : {"btn_ok", "btn_close"}) bindClick(button, [this] { closeUI(); });
    showAwards();
    catchUp();
}

void ActivityJoeAwardPreView::catchUp() {
    if (!model<ActivityModel>().getJoeRewardByIndex(_activityId, _box))
        ctrl<ActivityController>().reqRescueGainRewardList(_activityId);
}

void ActivityJoeAwardPreView::showAwards() {
    const ActivityJoeRewardVo* awards = model<ActivityModel>().getJoeRewardByIndex(_activityId, _box);
    showRewards(*this, "lv_awards", awards ? awards->item_list : std::vector<pt_item_num>{});
}

}  // namespace corvanth
