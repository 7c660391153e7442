// An event that is a list of targets.
#pragma once

#include "package/top/activity/model/vo/ActivityDataList.h"
#include "package/top/activity/view/ActivityTopMasterView.h"

namespace corvanth {

// Data for an activity other than the open one is dropped, so the list never mixes entries of two
// events.
class ActivitylimitGiftView : public ActivityTopMasterView {
public:
    static constexpr std::string_view UI_FILENAME = "ui/limitGift.ui";

    void active(const ActivityPage& page);

protected:
    void addAllGlobalEventHandler() override;

private:
    void onList(const ActivityDataList& data);
    void onChanges(const ActivityDataList& data);
    void showEntries();

    // Empty from active() until onList() runs; onChanges() then updates it entry by entry.
    ProgressList _activityList;
};

}  // namespace corvanth
