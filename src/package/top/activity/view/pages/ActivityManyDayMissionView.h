// The many-day mission: a tab for each day, pages of tasks, and the box that they fill.
#pragma once

#include "package/top/activity/view/ActivityTopMasterView.h"

namespace corvanth {

class ActivityMissionVo;
struct ActivityDataList;

class ActivityManyDayMissionView : public ActivityTopMasterView {
public:
    static constexpr std::string_view UI_FILENAME = "ui/manyDayMissionActivity.ui";

    void active(const ActivityPage& page);

protected:
    void bindAllEvents() override;
    void addAllGlobalEventHandler() override;
    void onActivityUpdate() override {}
    void refreshEndTime() override;

private:
    const ActivityMissionVo* getMission() const;
    int getOpenDay() const;

    void onList(const ActivityDataList& data);
    void onRedNumChange(const std::vector<int>& ids);
    void begin();
    void chooseDay(int day);
    void choosePage(int page);
    void refresh();
    void showDayTabs(const ActivityMissionVo& mission);
    void showPageTabs(const ActivityMissionVo& mission);
    void showTasks(const ActivityMissionVo& mission);

    void showBox();
    void showBoxTime();
    void tellAboutBox();
    void openBox();

    int _day = 0, _page = 0;
    bool _hasSeveralPages = true;  // until a day with only one has been shown
};

}  // namespace corvanth
