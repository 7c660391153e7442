// Week and month cards.
#pragma once

#include "package/top/activity/model/vo/ActivityDataList.h"
#include "package/top/activity/view/ActivityTopMasterView.h"

namespace corvanth {

// The cards come from the two data events, and each change to them must be followed by
// showCards().
class ActivityWeekView : public ActivityTopMasterView {
public:
    static constexpr std::string_view UI_FILENAME = "ui/activityWeek.ui";

    void active(const ActivityPage& page);

protected:
    void addAllGlobalEventHandler() override;

private:
    void onList(const ActivityDataList& data);
    void onChanges(const ActivityDataList& data);
    void showCards();

    // Sorted in place by showCards(), so find a card by its id, not by its index.
    std::vector<ActivityWeekVo> _cards;
};

}  // namespace corvanth
