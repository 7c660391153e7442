// The events window: a tab for each event, and the chosen one's page below them.
#pragma once

#include <vector>

#include "config/defines/ActivityDefine.h"
#include "core/events/ActivityEvents.h"
#include "core/viewmaster/FullScreenViewMaster.h"
#include "package/top/activity/view/ActivityOpening.h"

namespace corvanth {

// The layout file is shared by the subclasses too, and what they vary are getType and getTitle:
// WelfareView overrides just these two and inherits the tabs, the choosing and the page handling.
class ActivityViewMaster : public FullScreenViewMaster {
public:
    static constexpr std::string_view UI_FILENAME = "ui/activityViewMaster.ui";

    void active(const ActivityOpening& opening);
    // The page goes with the window: leaving the window also closes the page it holds.
    void deactive() override { closePage(); }
    void catchUp() override;

protected:
    virtual ActivityDefine::ACTIVITY_TYPE getType() const { return ActivityDefine::EVENT; }
    virtual std::string_view getTitle() const { return "activity_title_pictxt.png"; }

    void addAllGlobalEventHandler() override;
    void setFramSize() override;
    // The page has its own area, wt_page, so that replacing it does not touch the tabs.
    nx::Widget& getChildArea() const override { return get("wt_page"); }

private:
    void listTabs();
    void showTabCells();
    void showTab(Cell tab, int id);
    void scrollToChosen();
    void chooseIfListed(std::optional<int> id, float pageDelay);
    void openPageAfter(float seconds);
    void openPage();
    void closePage();

    void onInitActivity();
    void onNewOpen();
    void onDelete(const std::vector<int>& ids);
    void onPanelChange(const std::vector<ActivityPanelChange>& changes);

    std::vector<int> _tabData;  // their order stays while red counts change
    // Empty while nothing is chosen, so no number has to stand for that.
    std::optional<int> _selectPageIndex;
    int _tabIndex = 1;
    std::string_view _page;
    unsigned _pageTimer = 0;
};

}  // namespace corvanth
