// A full-screen panel with a row of tabs. Each tab opens its page, a screen of its own, inside this one. Its layout is
// ui/fullScreenTabViewMaster.ui, or names it as master.
#pragma once

#include <functional>
#include <string>
#include <variant>
#include <vector>

#include "core/events/SessionEvents.h"
#include "core/mvc/ScreenArgs.h"
#include "core/viewmaster/FullScreenViewMaster.h"

namespace corvanth {

struct TabRed;

struct TabData {
    std::string tabIndex;           // by which an opener chooses the tab
    std::string tabName;            // what the player reads
    std::string tabIcon = {};       // a picture, or none
    std::string pageName = {};      // the screen it opens, or none
    std::string titleDesIcon = {};  // the banner while it is chosen, for a panel without one of its own
    // The tab's badge: a number, or whether to show an exclamation mark.
    std::function<std::variant<bool, int>()> showRed = {};
};

struct TabOpening {
    std::string tabIndex = {};  // empty: the first
    ScreenArgs data = {};       // for the pages
};

class FullScreenTabViewMaster : public FullScreenViewMaster {
public:
    static constexpr std::string_view UI_FILENAME = "ui/fullScreenTabViewMaster.ui";

    void active(const TabOpening& opening = {});
    void deactive() override;

    void choosePage(int position);  // from 0
    void choosePageByTabIndex(std::string_view tabIndex);
    void clearChoosePage();
    BaseView* getPage() const;  // of the chosen tab

protected:
    virtual std::vector<TabData> getTabList() { return {}; }
    virtual int getTabItemType() { return 1; }  // template wt_tabCell_1 or wt_tabCell_2
    virtual std::string getTitle() { return {}; }
    virtual std::string getTitleDesJPG() { return {}; }  // a banner for all tabs
    virtual float getTabPositionY() { return 0; }        // from the title band, upwards, for a banner between them

    void bindAllEvents() override;
    void addAllGlobalEventHandler() override;
    void initUI() override;
    nx::Widget& getChildArea() const override { return widget("fullScreen_wt_page"); }

    void showRed();  // of every tab
    const ScreenArgs& getParams() const { return _params; }
    const TabData* getTabData(int position) const;

private:
    static constexpr int NONE = -1;

    void onItemAdd(nx::Widget& item, int position);
    void onRed(const TabRed& change);
    void showRed(int position);
    void setChosen(int position, bool chosen);

    std::vector<TabData> _tabData;
    std::string _defaultIndex;
    ScreenArgs _params;
    int _selectPageIndex = NONE;
};

}  // namespace corvanth
