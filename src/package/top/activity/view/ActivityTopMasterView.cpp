/*
 * Draws the banner that event pages share and requests the data of the page's event. active stores
 * the id, and the rest follows from it: the event is looked up in the model at each step, and when
 * it is gone the name is emptied and the dates are hidden. A newly arrived list redraws the banner
 * only, while an update that names this event also calls onActivityUpdate, which a derived page
 * can override.
 */
#include "package/top/activity/view/ActivityTopMasterView.h"

#include "config/Texts.h"
#include "core/events/ActivityEvents.h"
#include "core/utils/ColorUtil.h"
#include "core/utils/PathUtil.h"
#include "core/utils/TimeUtil.h"
#include "package/top/activity/ActivityController.h"
#include "package/top/activity/view/ActivityWidgets.h"

namespace corvanth {
namespace {

// Compared with the place that the server sends, so the start at 1 and the order have to stay.
enum TimePlace { BOTTOM_LEFT = 1, BOTTOM_RIGHT, TOP_LEFT, TOP_RIGHT };

}  // namespace

void ActivityTopMasterView::bindAllEvents() {
    bindClick("topMaster_btn_help", [this] { openActivityHelp(_activityId); });
}

void ActivityTopMasterView::addAllGlobalEventHandler() {
    addGlobalEventHandler(Event::InitActivity, &ActivityTopMasterView::refreshBanner);
    addGlobalEventHandler(Event::ActivityUpdate, &ActivityTopMasterView::onActivitiesUpdate);
}

void ActivityTopMasterView::active(const ActivityPage& page) {
    _activityId = page.id;
    ctrl<ActivityController>().reqActivityInfo(_activityId);
    // Does not wait for the answer to the request: the banner needs only the event's entry in the
    // list, which the model may already hold.
    refreshBanner();
}

void ActivityTopMasterView::onActivitiesUpdate(const std::vector<int>& ids) {
    if (std::ranges::count(ids, _activityId) == 0) return;
    refreshBanner();  // a new run has new dates
    onActivityUpdate();
}

void ActivityTopMasterView::onActivityUpdate() { ctrl<ActivityController>().reqActivityInfo(_activityId); }

const ActivityVo* ActivityTopMasterView::getActivity() const {
    // Looked up at each call, because a kept pointer would dangle once the event leaves the model.
    return model<ActivityModel>().getActivityVoByID(_activityId);
}

std::string ActivityTopMasterView::getTopImg() const {
    return PathUtil::getJpgPath("activity_" + std::to_string(_activityId));
}

void ActivityTopMasterView::refreshBanner() {
    refreshTopImg();
    refreshOpenTime();
    refreshEndTime();
    // Has to come last, since it reads the visibility that the two steps before it have set on the
    // labels.
    refreshTimePlace();
}

void ActivityTopMasterView::refreshTopImg() {
    setImage("topMaster_imgBg", getTopImg());
    for (const Name side : {"topMaster_wt_above", "topMaster_wt_below"})
        cell(side).setText("lab_name", getActivity() ? getActivity()->getName() : Markup());
}

void ActivityTopMasterView::refreshOpenTime() {
    const ActivityVo* activity = getActivity();
    // A start of 0 means that there is no date to show. The end is judged by itself, so a
    // countdown can stand without the dates.
    const bool shows = showsTimes() && activity && activity->getStartTime() > 0;
    setVisible("topMaster_rlab_openTime", shows);
    if (!shows) return;
    setText(
        "topMaster_rlab_openTime",
        TimeUtil::getRemainTime5(activity->getStartTime()) + " - " + TimeUtil::getRemainTime5(activity->getEndTime()),
        ColorUtil::parseStr(activity->getTimeColor()));
}

void ActivityTopMasterView::refreshEndTime() {
    const ActivityVo* activity = getActivity();
    const bool shows = showsTimes() && activity && activity->getEndTime() > 0;
    setVisible("topMaster_rlab_endTime", shows);
    if (!shows) return setText("topMaster_rlab_endTime", "");
    setTextColor("topMaster_rlab_endTime", ColorUtil::parseStr(activity->getTimeColor()));
    countdown("topMaster_rlab_endTime", activity->getEndTime(), {.text = [](std::int64_t left) {
                  return lang(Texts::TIME_LEFT) + "：" + TimeUtil::getRemainTime6(left);
              }});
}

void ActivityTopMasterView::refreshTimePlace() {
    setVisible("topMaster_wt_times",
               get("topMaster_rlab_openTime").isVisible() || get("topMaster_rlab_endTime").isVisible());
    // A missing event is treated as BOTTOM_LEFT, and an unknown place ends up the same way, since
    // it matches none of the tests below.
    const int place = getActivity() ? getActivity()->getTimePlace() : BOTTOM_LEFT;
    // Just one of the two name cells shows, the lower one when the times are on top. For TOP_RIGHT
    // that is topMaster_wt_below, together with topMaster_wt_before and topMaster_wt_helpRoom.
    const bool isOnTop = place == TOP_LEFT || place == TOP_RIGHT;
    setVisible("topMaster_wt_above", !isOnTop);
    setVisible("topMaster_wt_below", isOnTop);
    setVisible("topMaster_wt_before", place == BOTTOM_RIGHT || place == TOP_RIGHT);
    setVisible("topMaster_wt_helpRoom", place == TOP_RIGHT);
}

}  // namespace corvanth
