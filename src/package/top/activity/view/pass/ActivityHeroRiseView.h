// The level pass: its two tracks of awards, the day's tasks and the lottery.
#pragma once

#include "package/top/activity/view/ActivityTopMasterView.h"

namespace corvanth {

class ActivityHeroRiseVo;

std::string extraAwardNote(const ActivityHeroRiseVo& pass);  // which levels beyond the top one bring something

class ActivityHeroRiseView : public ActivityTopMasterView {
public:
    static constexpr std::string_view UI_FILENAME = "ui/activityHeroRise.ui";

    enum Tab { AWARDS = 1, TASKS, LOTTERY };

    void active(const ActivityPage& page);
    void catchUp() override;

protected:
    void bindAllEvents() override;
    void addAllGlobalEventHandler() override;
    void refreshOpenTime() override { setVisible("topMaster_rlab_openTime", false); }

private:
    const ActivityHeroRiseVo* getPass() const;

    void onPassChange(const ActivityHeroRiseVo& pass);
    void chooseTab(int tab);
    void refresh();
    void showInfo(const ActivityHeroRiseVo* pass);
    void showAwards(const ActivityHeroRiseVo* pass);
    void showTasks(const ActivityHeroRiseVo* pass);
    void showLottery();
    void unlock();
    void draw();

    int _tab = AWARDS;
    bool _isDrawing = false;
};

}  // namespace corvanth
