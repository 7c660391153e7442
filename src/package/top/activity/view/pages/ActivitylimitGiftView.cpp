/*
 * Shows the targets of one activity, each with its progress and a way to claim its award. active()
 * empties the list, onList() fills it and onChanges() replaces single entries by id. All three
 * finish with showEntries(), which sorts and draws the rows.
 */
#include "package/top/activity/view/pages/ActivitylimitGiftView.h"

#include "core/events/ActivityEvents.h"
#include "package/top/activity/ActivityController.h"
#include "package/top/activity/view/ActivityWidgets.h"
#include "platform/widget/ListView.h"

namespace corvanth {

void ActivitylimitGiftView::addAllGlobalEventHandler() {
    ActivityTopMasterView::addAllGlobalEventHandler();
    addGlobalEventHandler(Event::InitActivityDataList, &ActivitylimitGiftView::onList);
    addGlobalEventHandler(Event::UpdateActivityDataList, &ActivitylimitGiftView::onChanges);
}

void ActivitylimitGiftView::active(const ActivityPage& page) {
    ActivityTopMasterView::active(page);
    _activityList.clear();
    showEntries();
    // Only an opening goes back to the top; updates do not call this, so they do not pull the
    // player away from a row.
    get<nx::ListView>("pgv1").jumpToTop();
}

void ActivitylimitGiftView::onList(const ActivityDataList& data) {
    if (data.id != _activityId) return;
    _activityList = data.voList;
    showEntries();
}

void ActivitylimitGiftView::onChanges(const ActivityDataList& data) {
    if (data.id != _activityId) return;
    for (const ActivityProgressVo& changed : data.voList) replaceById(_activityList, changed);
    showEntries();
}

void ActivitylimitGiftView::showEntries() {
    // Both ids are captured by value, so a claim names the right entry even after _activityList
    // has been replaced.
    showList("pgv1", sortedForShow(_activityList), [id = _activityId](Cell row, const ActivityProgressVo& entry) {
        showActivityProgress(row, entry,
                             [id, entry = entry.id] { ctrl<ActivityController>().reqActivityAward(id, entry); });
    });
}

}  // namespace corvanth
