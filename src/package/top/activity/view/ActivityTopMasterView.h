// Base of most event pages: the banner with the event's dates, its countdown and its help, and the request for the
// page's data. Their layouts name ui/activityPage.ui as master.
#pragma once

#include <vector>

#include "core/mvc/BaseView.h"
#include "package/top/activity/view/ActivityOpening.h"

namespace corvanth {

class ActivityVo;

class ActivityTopMasterView : public BaseView {
public:
    void active(const ActivityPage& page);

protected:
    void bindAllEvents() override;
    void addAllGlobalEventHandler() override;

    virtual std::string getTopImg() const;
    virtual bool showsTimes() const { return true; }
    virtual void onActivityUpdate();  // its own event's: asks for the data again

    const ActivityVo* getActivity() const;  // nothing once it is deleted
    void refreshBanner();
    void refreshTopImg();
    virtual void refreshOpenTime();
    virtual void refreshEndTime();

    int _activityId = 0;

private:
    void refreshTimePlace();
    void onActivitiesUpdate(const std::vector<int>& ids);
};

}  // namespace corvanth
