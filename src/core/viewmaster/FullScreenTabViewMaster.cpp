#include "core/viewmaster/FullScreenTabViewMaster.h"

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

constexpr int AUDIO_TAB = 2009;
enum TabState { CHOSEN, UNCHOSEN };

}  // namespace

void FullScreenTabViewMaster::bindAllEvents() {
    FullScreenViewMaster::bindAllEvents();
    bindEvent(find<nx::ListView>("pgv_tab"), &nx::ListView::ItemAdd, &FullScreenTabViewMaster::onItemAdd);
}

void FullScreenTabViewMaster::addAllGlobalEventHandler() {
    FullScreenViewMaster::addAllGlobalEventHandler();
    addGlobalEventHandler(Event::UpdateFullScreenTabViewRed, &FullScreenTabViewMaster::onRed);
}

void FullScreenTabViewMaster::initUI() {
    FullScreenViewMaster::initUI();
    Game->ScreenAdapter.scaleToWith(widget("fullScreen_wt_tabConcent"));
    for (const char* cell : {"wt_tabCell_1", "wt_tabCell_2"})
        widget(cell).setParam(UIDefine::UI_PARAM::ScaleDisable, "true");
    nx::Widget* cell = getTabItemType() == 1   ? find("wt_tabCell_1")
                       : getTabItemType() == 2 ? find("wt_tabCell_2")
                                               : nullptr;
    widget<nx::ListView>("pgv_tab").setItemTemplate(cell);
}

void FullScreenTabViewMaster::active(const TabOpening& opening) {
    _params = opening.data;
    _selectPageIndex = NONE;
    setTitle(getTitle());
    if (const std::string banner = getTitleDesJPG(); !banner.empty()) setTitleDes(banner);
    nx::Widget& tabs = widget("fullScreen_wt_tabConcent");
    const ScreenAdapter& screen = Game->ScreenAdapter;
    tabs.setY(getTabPositionY() * screen.widthScale - screen.moneyBarHeight - screen.fullScreenTopHeight);
    widget("fullScreen_wt_page")
        .setHeight(root().getHeight() + tabs.getPosition().y - tabs.getHeight() * tabs.getScaleY());
    _tabData = getTabList();
    _defaultIndex = opening.tabIndex.empty() && !_tabData.empty() ? _tabData[0].tabIndex : opening.tabIndex;
    widget<nx::ListView>("pgv_tab").setItemCount(static_cast<int>(_tabData.size()));
}

void FullScreenTabViewMaster::deactive() {
    FullScreenViewMaster::deactive();
    clearChoosePage();
}

void FullScreenTabViewMaster::onItemAdd(nx::Widget& item, int position) {
    const TabData& row = _tabData[static_cast<std::size_t>(position)];
    auto& looks = *item.find("sc1");
    for (const char* look : {"btn_up", "btn_down"}) {
        nx::Widget* button = looks.find(look);
        button->find<nx::Label>("lab_btnName")->setText(row.tabName);
        button->setParam(UIDefine::UI_PARAM::ScaleDisable, "true");
    }
    if (auto* icon = item.find<nx::Picturebox>("img_tabIcon")) {
        icon->setVisible(!row.tabIcon.empty());
        icon->setImage(row.tabIcon);
    }
    Audio::setBtnAudioId(looks.find("btn_up"), 0);  // choosing a page has a sound of its own
    bindEvent(looks.find("btn_up"), &nx::Widget::Clicked, [this, position] { choosePage(position); });

    setChosen(position, position == _selectPageIndex);
    if (!_defaultIndex.empty() && row.tabIndex == _defaultIndex) {
        _defaultIndex.clear();
        choosePage(position);
    }
    showRed(position);
}

void FullScreenTabViewMaster::choosePage(int position) {
    const TabData* row = getTabData(position);
    if (!row || position == _selectPageIndex) return;
    Game->Audio.play(AUDIO_TAB);
    clearChoosePage();
    _selectPageIndex = position;
    setChosen(position, true);
    if (getTitleDesJPG().empty()) setTitleDes(row->titleDesIcon);
    if (!row->pageName.empty()) Game->UI.openUI(row->pageName, this, _params);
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
    Game->UI.closeUI(row->pageName);
}

BaseView* FullScreenTabViewMaster::getPage() const {
    const TabData* row = getTabData(_selectPageIndex);
    return row ? Game->UI.getOpenUI(row->pageName) : nullptr;
}

const TabData* FullScreenTabViewMaster::getTabData(int position) const {
    return position >= 0 && position < static_cast<int>(_tabData.size()) ? &_tabData[static_cast<std::size_t>(position)]
                                                                         : nullptr;
}

void FullScreenTabViewMaster::setChosen(int position, bool chosen) {
    nx::Widget* item = widget<nx::ListView>("pgv_tab").getItem(position);
    if (item) item->find<nx::StateContainer>("sc1")->setState(chosen ? CHOSEN : UNCHOSEN);
}

void FullScreenTabViewMaster::onRed(const TabRed& change) {
    for (std::size_t i = 0; i < _tabData.size(); ++i)
        if (!change.tabIndex || *change.tabIndex == _tabData[i].tabIndex) showRed(static_cast<int>(i));
}

void FullScreenTabViewMaster::showRed() { onRed({}); }

void FullScreenTabViewMaster::showRed(int position) {
    const TabData* row = getTabData(position);
    nx::Widget* item = widget<nx::ListView>("pgv_tab").getItem(position);
    if (!item || !row->showRed) return;
    const auto red = row->showRed();
    if (const int* count = std::get_if<int>(&red)) {
        Game->UIUtil.setRedDocVisible(item, *count);
    } else {
        Game->UIUtil.setExclamatoryVisible(item, std::get<bool>(red));
    }
}

}  // namespace corvanth
