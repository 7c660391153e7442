// A full-screen panel with a row of tabs. Each tab opens its page, a screen of its own, inside this one. Its layout is
// ui/fullScreenTabViewMaster.ui, or names it as master.
//
//     std::vector<TabData> getTabList() override {
//         return {{.tabName = lang(TEXT_PAY), .page = page<PayView>()},
//                 {.tabName = lang(TEXT_DEALS), .page = page<DealView>(FIRST_DEAL), .showRed = [] { return 3; }}};
//     }
//     Game->UI.openUI<ShopView>(nullptr, tabOf<DealView>(dealId));
#pragma once

#include <functional>
#include <string>
#include <variant>
#include <vector>

#include "core/GameMode.h"
#include "core/base/ScreenArgs.h"
#include "core/events/SessionEvents.h"
#include "core/managers/UIManager.h"
#include "core/viewmaster/FullScreenViewMaster.h"

namespace corvanth {

struct TabRed;

// The screen that a tab opens. One that is named in data, and not by page<View>(), gets the opening's `data`.
struct TabPage {
    std::string name = {};
    std::function<void(BaseView& frame)> open = {};
};

template <class View, class... Args>
TabPage page(Args... args) {  // those of the view's own active()
    return {std::string(screenName<View>()), [args...](BaseView& frame) { Game->UI.openUI<View>(&frame, args...); }};
}

struct TabData {
    std::string tabIndex = {};      // by which an opener chooses the tab; empty: its page's name
    std::string tabName;            // what the player reads
    std::string tabIcon = {};       // a picture, or none
    TabPage page = {};              // or none
    std::string titleDesIcon = {};  // the banner while it is chosen, for a panel without one of its own
    // The tab's badge: a number, or whether to show an exclamation mark.
    std::function<std::variant<bool, int>()> showRed = {};
};

struct TabOpening {
    std::string tabIndex = {};  // empty: the first
    ScreenArgs data = {};       // for the pages that are named in data
    TabPage page = {};          // opens the tab this once
};

// Opens the panel at the tab of this page. Arguments take the place of those that the tab gives it.
template <class View, class... Args>
TabOpening tabOf(Args... args) {
    TabOpening opening{std::string(screenName<View>())};
    if constexpr (sizeof...(Args) > 0) opening.page = page<View>(std::move(args)...);
    return opening;
}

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

    void addAllGlobalEventHandler() override;
    void initUI() override;
    nx::Widget& getChildArea() const override { return get("fullScreen_wt_page"); }

    void showRed();  // of every tab
    const ScreenArgs& getParams() const { return _params; }
    const TabData* getTabData(int position) const;

private:
    static constexpr int NONE = -1;

    void showTab(Cell c, int position);
    void onRed(const TabRed& change);
    void showRed(int position);
    void setChosen(int position, bool chosen);

    std::vector<TabData> _tabData;
    TabPage _firstPage;
    ScreenArgs _params;
    int _selectPageIndex = NONE;
};

}  // namespace corvanth
