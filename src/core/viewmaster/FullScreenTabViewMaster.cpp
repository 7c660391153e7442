/*
 * Shows a row of tabs and keeps at most one of them chosen, whose page is open inside this panel.
 * Opening the panel fetches the tabs, fills the list and chooses the first page; after that,
 * clicks choose. Choosing closes the old page, marks the new tab and opens its screen, with the
 * selected index as the state that all these steps share. Badges are asked for anew when a cell is
 * shown or an event names its tab.
 */
#include "core/viewmaster/FullScreenTabViewMaster.h"

#include "config/Sounds.h"
#include "config/defines/GameDefine.h"
#include "core/GameMode.h"
#include "core/events/SessionEvents.h"
#include "core/managers/Audio.h"
#include "core/managers/UIManager.h"
#include "core/utils/ScreenAdapter.h"
#include "core/utils/UIUtil.h"
#include "platform/widget/ListView.h"
#include "platform/widget/Widgets.h"

namespace corvanth {
namespace {

// The values are state numbers of the cell's sc1, so their order has to fit the layout.
enum TabState { CHOSEN, UNCHOSEN };

}  // namespace

void FullScreenTabViewMaster::addAllGlobalEventHandler() {
    FullScreenViewMaster::addAllGlobalEventHandler();
    addGlobalEventHandler(Event::UpdateFullScreenTabViewRed, &FullScreenTabViewMaster::onRed);
}

void FullScreenTabViewMaster::initUI() {
    FullScreenViewMaster::initUI();
    Game->ScreenAdapter.scaleToWith(get("fullScreen_wt_tabConcent"));
    for (const char* cell : {"wt_tabCell_1", "wt_tabCell_2"})
        get(cell).setParam(UIDefine::UI_PARAM::ScaleDisable, "true");
    nx::Widget* cell = getTabItemType() == 1   ? find("wt_tabCell_1")
                       : getTabItemType() == 2 ? find("wt_tabCell_2")
                                               : nullptr;
    get<nx::ListView>("pgv_tab").setItemTemplate(cell);
}

void FullScreenTabViewMaster::active(const TabOpening& opening) {
    _params = opening.data;
    // choosePage() ignores the tab that is already chosen, so a leftover index could keep the page
    // from opening.
    _selectPageIndex = NONE;
    setTitle(getTitle());
    if (const std::string banner = getTitleDesJPG(); !banner.empty()) setTitleDes(banner);
    nx::Widget& tabs = get("fullScreen_wt_tabConcent");
    const ScreenAdapter& screen = Game->ScreenAdapter;
    // Only the panel's own offset grows with the screen's width: 100 at a scale of 1.2, below bars
    // of 60 and 80, gives -20. The page's height below is reckoned from this y, so it has to be
    // set first.
    tabs.setY(getTabPositionY() * screen.widthScale - screen.moneyBarHeight - screen.fullScreenTopHeight);
    get("fullScreen_wt_page")
        .setHeight(root().getHeight() + tabs.getPosition().y - tabs.getHeight() * tabs.getScaleY());
    _tabData = getTabList();
    for (TabData& tab : _tabData)
        if (tab.tabIndex.empty()) tab.tabIndex = tab.page.name;
    showCells("pgv_tab", static_cast<int>(_tabData.size()), [this](Cell c, int position) { showTab(c, position); });

    // Holds only during this first choice. It is emptied afterwards because an unknown tabIndex
    // chooses nothing, and the page would then open at a later click instead.
    _firstPage = opening.page;
    opening.tabIndex.empty() ? choosePage(0) : choosePageByTabIndex(opening.tabIndex);
    _firstPage = {};
    // Tab 3 scrolls to 2; tab 0 and no choice at all both scroll to 0.
    get<nx::ListView>("pgv_tab").jumpToItem(std::max(_selectPageIndex - 1, 0));  // with its neighbour in sight
}

void FullScreenTabViewMaster::deactive() {
    FullScreenViewMaster::deactive();
    clearChoosePage();
}

void FullScreenTabViewMaster::showTab(Cell c, int position) {
    const TabData& row = _tabData[static_cast<std::size_t>(position)];
    c.setText("sc1", row.tabName);
    for (const char* look : {"btn_up", "btn_down"}) c.get(look).setParam(UIDefine::UI_PARAM::ScaleDisable, "true");
    if (auto* icon = c.find<nx::Picturebox>("img_tabIcon")) {
        icon->setVisible(!row.tabIcon.empty());
        icon->setImage(row.tabIcon);
    }
    Audio::setBtnAudioId(&c.get("btn_up"), 0);  // choosing a page has a sound of its own
    c.bindClick("btn_up", [this, position] { choosePage(position); });
    setChosen(position, position == _selectPageIndex);
    showRed(position);
}

void FullScreenTabViewMaster::choosePage(int position) {
    const TabData* row = getTabData(position);
    if (!row || position == _selectPageIndex) return;
    Game->Audio.play(Sounds::TAB);
    // Has to come before the new index is stored, since it finds the page to close by the old one.
    clearChoosePage();
    _selectPageIndex = position;
    setChosen(position, true);
    // A tab without a banner passes an empty name, which hides the last tab's banner.
    if (getTitleDesJPG().empty()) setTitleDes(row->titleDesIcon);
    // The exchange empties _firstPage, so the tab's own page opens the next time.
    const TabPage page = _firstPage.open ? std::exchange(_firstPage, {}) : row->page;
    if (page.open) return page.open(*this);
    if (!page.name.empty()) Game->UI.openUI(page.name, this, _params);
}

void FullScreenTabViewMaster::choosePageByTabIndex(std::string_view tabIndex) {
    for (std::size_t i = 0; i < _tabData.size(); ++i)
        if (_tabData[i].tabIndex == tabIndex) choosePage(static_cast<int>(i));
}

void FullScreenTabViewMaster::clearChoosePage() {
    const TabData* row = getTabData(_selectPageIndex);
    if (!row) return;
    setChosen(_selectPageIndex, false);
    _selectPageIndex = NONE;
    // The page is closed by the name in its tab's row, whichever function opened it, so that name
    // has to be the opened screen's.
    Game->UI.closeUI(row->page.name);
}

BaseView* FullScreenTabViewMaster::getPage() const {
    const TabData* row = getTabData(_selectPageIndex);
    return row ? Game->UI.getOpenUI(row->page.name) : nullptr;
}

const TabData* FullScreenTabViewMaster::getTabData(int position) const {
    return position >= 0 && position < static_cast<int>(_tabData.size()) ? &_tabData[static_cast<std::size_t>(position)]
                                                                         : nullptr;
}

void FullScreenTabViewMaster::setChosen(int position, bool chosen) {
    nx::Widget* item = get<nx::ListView>("pgv_tab").getItem(position);
    if (item) Cell(*item).setState("sc1", chosen ? CHOSEN : UNCHOSEN);
}

void FullScreenTabViewMaster::onRed(const TabRed& change) {
    for (std::size_t i = 0; i < _tabData.size(); ++i)
        if (!change.tabIndex || *change.tabIndex == _tabData[i].tabIndex) showRed(static_cast<int>(i));
}

void FullScreenTabViewMaster::showRed() { onRed({}); }

void FullScreenTabViewMaster::showRed(int position) {
    const TabData* row = getTabData(position);
    nx::Widget* item = get<nx::ListView>("pgv_tab").getItem(position);
    // A tab without a badge function keeps its cell's badge as it is.
    if (!item || !row || !row->showRed) return;
    const auto red = row->showRed();
    // The type decides, not the value: a function that returns 3 gives a number, one that returns
    // count > 0 an exclamation mark.
    if (const int* count = std::get_if<int>(&red)) {
        Game->UIUtil.setRedDocVisible(item, *count);
    } else {
        Game->UIUtil.setExclamatoryVisible(item, std::get<bool>(red));
    }
}

}  // namespace corvanth
