/*
 * Shows the bag as one list of items per entry of BAG_TAB_LIST, with the details of one chosen
 * item inserted under its row. Bag events refill the lists through showPages(), while tabs,
 * finished scrolls and the opening of the view go through choosePage(). A tap on an item leads to
 * chooseItem(), which builds the details. The current page, the chosen id and the detail widget
 * belong together, so these paths call releaseItem() before they change what is shown.
 */
#include "package/goods/bag/view/BagView.h"

#include <algorithm>

#include "config/Sounds.h"
#include "config/Texts.h"
#include "config/defines/GameDefine.h"
#include "core/GameMode.h"
#include "core/events/BagEvents.h"
#include "core/managers/Audio.h"
#include "core/utils/TimeUtil.h"
#include "package/common/global/Guidance.h"
#include "package/common/global/model/GameData.h"
#include "package/common/global/model/KingData.h"
#include "package/common/items/model/PropsDefine.h"
#include "package/common/items/widgets/InsertedRow.h"
#include "package/common/items/widgets/PropItem.h"
#include "package/common/tips/TipsController.h"
#include "package/goods/bag/BagController.h"
#include "package/goods/kingequip/KingEquipController.h"

namespace corvanth {
namespace {

using BagDefine::BAG_TAB_LIST;

constexpr int TEXT_NO_PACKS = 8025, TEXT_PACKS = 8026, TEXT_NEEDS_LEVEL = 8313, TEXT_EXPIRES = 17500;
constexpr int TEXT_COMPOSE = 502007, TEXT_LOOK = 502008;
constexpr int PAGES = std::ssize(BAG_TAB_LIST);
constexpr float TURN_TIME = 0.05f, SCROLL_TIME = 0.1f, DETAIL_MARGIN = 8;

// Gives null when the page view has no widget for the page, so callers must test the result.
// choosePage() also asks with NONE, before a first page is chosen.
nx::ListView* itemsOnPage(const Cell& view, int page) {
    const nx::Widget* shown = view.get<nx::PageView>("pgv_page").getItem(page);
    return shown ? &shown->get<nx::ListView>("lv_items") : nullptr;
}

std::string description(const ItemVo& item) {
    const int level = item.itemCfgData->lv_limit;
    // The limit itself is enough: a resource with limit 10 gets the red line at city level 9, but
    // not at 10.
    const bool isLocked = item.getType() == ITEM_TYPE::RESOURCE && level > kingData().mainCityLevel;
    return item.getDes() + (isLocked ? "<br/>" + ColorUtil::getRedTxt(lang(TEXT_NEEDS_LEVEL, level)) : "");
}

int useCaption(const ItemVo& item) {
    // Tested first, so an item to compose keeps that caption even if it can also be looked at.
    if (item.itemCfgData->is_direct_use == BagDefine::COMPOSE) return TEXT_COMPOSE;
    return item.isCanLookType() ? TEXT_LOOK : Texts::USE;
}

void showDetail(Cell c, const ItemRef& item) {
    const std::string name = item->getName();
    c.setText("rlab_itemName", name, qualityLook(item->getColor()).text);
    // The countdown rewrites the whole label, so it keeps a copy of the name to put before the
    // time left.
    if (item->getIsExpiredTime())
        c.countdown("rlab_itemName", item->expiredTime, {.text = [name](std::int64_t left) {
                        return name + lang(TEXT_EXPIRES, TimeUtil::getHMSByTime(left));
                    }});
    c.setText("rlab_itemDes", description(*item));
    c.setVisible("btn_getPath", !item->itemCfgData->getSource.empty());
    c.bindClick("btn_getPath", [tid = item->tid] { ctrl<TipsController>().openItemSourceTips(tid); });
    c.setVisible("btn_use", item->itemCfgData->is_direct_use != BagDefine::NO_BUTTON);
    c.setText("btn_use", lang(useCaption(*item)));
    Audio::setBtnAudioId(&c.get("btn_use"), Sounds::USE_ITEM);
    c.bindClick("btn_use", [item] { ctrl<BagController>().useBagItem(item); });
}

void pointAt(nx::Widget& arrow, const nx::Widget& cell) {
    // Half the difference of the widths centres the arrow on the cell. UIScale turns it into
    // screen units: widths of 120 and 20 at scale 2 move the arrow 100 to the right of the cell's
    // edge.
    const float middle =
        cell.getScreenPosition().x + (cell.getWidth() - arrow.getWidth()) / 2 * Game->ScreenAdapter.UIScale;
    arrow.setScreenPosition({middle, arrow.getScreenPosition().y});
}

}  // namespace

void BagView::bindAllEvents() {
    FullScreenViewMaster::bindAllEvents();
    bindClick("btn_useAll", &BagView::useAll);
    bindClick("btn_change", [this] {
        closeUI();
        ctrl<KingEquipController>().openKingEquipBagView();
    });
    // After a swipe the page view already stands on the new page, so choosePage() updates the rest
    // without scrolling again.
    bindEvent("pgv_page", &nx::ListView::AutoScrollEnded,
              [this] { choosePage(get<nx::PageView>("pgv_page").getCurrentPage()); });
}

void BagView::addAllGlobalEventHandler() {
    FullScreenViewMaster::addAllGlobalEventHandler();
    addGlobalEventHandler(Event::bagUpdate, &BagView::showPages);
    addGlobalEventHandler(Event::initPackage, &BagView::showPages);
}

void BagView::initUI() {
    FullScreenViewMaster::initUI();
    setTitle("com_titlename_item_pictxt.png");
    Audio::setBtnAudioId(&get("btn_change"), 0);
    for (int page = 0; page < PAGES; ++page)
        setText("wt_tab" + std::to_string(page + 1), lang(BAG_TAB_LIST[page].name));
}

void BagView::active(int tabIndex) {
    showPages();
    // Tabs count from 1 and pages from 0: tab 3 gives page 2, tab 0 gives page 0, and a number
    // past the end gives the last page.
    const int page = std::clamp(tabIndex - 1, 0, PAGES - 1);
    get<nx::PageView>("pgv_page").jumpToPage(page);
    showPagedTabs("pgv_page", {"wt_tab1", "wt_tab2", "wt_tab3", "wt_tab4", "wt_tab5"},
                  {.onTap = [this](int tab) { choosePage(tab); }});
    choosePage(page);
    offerItems();
}

void BagView::deactive() {
    FullScreenViewMaster::deactive();
    // Closes the details and forgets the page. Otherwise the next active() on the same page would
    // return early from choosePage().
    choosePage(NONE);
}

void BagView::choosePage(int page) {
    if (page == _page) return;
    // Must come before _page changes, because releaseItem() looks for the inserted row on the page
    // that _page names.
    releaseItem();
    if (nx::ListView* left = itemsOnPage(*this, _page)) left->jumpToTop();
    _page = page;
    setVisible("btn_useAll", page + 1 == BagDefine::RESOURCE);
    auto& pages = get<nx::PageView>("pgv_page");
    // A tapped tab still has to scroll there; after a swipe or a jump the page is already current.
    if (page != NONE && page != pages.getCurrentPage()) pages.scrollToPage(page, TURN_TIME);
}

void BagView::showPages() {
    releaseItem();
    showCells("pgv_page", PAGES, [this](Cell page, int index) {
        page.get<nx::ListView>("lv_items").hideInsertedRow();
        page.showList("lv_items", model<BagModel>().getBagItemListByTab(BAG_TAB_LIST[index].itemType),
                      [this](Cell c, const ItemRef& item, int place) { showItem(c, item, place); });
    });
}

void BagView::showItem(Cell c, const ItemRef& item, int index) {
    PropItem icon = PropItem::create(c.get("img_icon"), *item, {.isShowTips = false});
    icon.setSelected(item->id == _chosenId);
    icon.setExpiredTime(item->expiredTime - gameData().getServerTime());
    if (item->getIsExpiredTime())
        c.countdown("lab_time", item->expiredTime,
                    {.text = TimeUtil::getHMSByTime, .onEnd = [icon]() mutable { icon.setExpiredTime(0); }});
    c.setText("lab_name", item->getName());
    c.setVisible("img_newTag_pictxt", item->isNew);
    c.bindClick([this, item, index] { chooseItem(item, index); });
}

void BagView::chooseItem(const ItemRef& item, int index) {
    // Read before releaseItem() sets _chosenId to 0. Without this, a second tap on the item would
    // open its details again instead of closing them.
    const bool wasChosen = item->id == _chosenId;
    releaseItem();
    nx::ListView* list = itemsOnPage(*this, _page);
    if (wasChosen || !list || !list->getItem(index)) return;
    // The flag and the chosen id are set before the refresh, so the redrawn cell loses its new tag
    // and shows as selected.
    item->isNew = false;
    _chosenId = item->id;
    list->refreshVisible();
    _detail = get("wt_itemDesCell").clone("wt_detail");
    _detail->setVisible(true);
    list->setInsertedRow(index, _detail, DETAIL_MARGIN);
    showDetail(*_detail, item);
    // Comes after the texts are set, since they can change the height of the row, and before the
    // arrow and the scrolling, which need the final places.
    list->relayoutItems();
    if (const nx::Widget* cell = list->getItem(index)) pointAt(_detail->get("img_upIcon"), *cell);
    scrollInsertedRowIntoView(*list, *_detail, SCROLL_TIME);
}

// Offers the page's items in list order until the guide takes one, then jumps to it. The guide
// gets a lookup instead of a cell, so the cell is found at the moment it is asked for.
void BagView::offerItems() {
    const auto items = model<BagModel>().getBagItemListByTab(BAG_TAB_LIST[_page].itemType);
    for (int index = 0; index < std::ssize(items); ++index) {
        const auto cell = [this, index] { return cellOf(itemsOnPage(*this, _page), index); };
        if (!offerToGuide(*this, {.find = cell, .about = items[index]->tid})) continue;
        if (nx::ListView* list = itemsOnPage(*this, _page)) list->jumpToItem(index);  // from under the footer
        return;
    }
}

void BagView::releaseItem() {
    // With nothing chosen this returns before _detail is touched, which may still be empty.
    // Clearing the id first also lets the refresh below draw the cell as not selected.
    if (std::exchange(_chosenId, 0) == 0) return;
    Cell(*_detail).stopCountdowns();
    if (nx::ListView* list = itemsOnPage(*this, _page)) {
        list->hideInsertedRow();
        list->refreshVisible();
    }
}

void BagView::useAll() {
    const BagModel& bag = model<BagModel>();
    // Without a usable pack there is just a tip. Otherwise the request waits in the callback of
    // the dialog that lists the gains.
    if (!bag.checkIsCanUseAllItem()) return showTips(lang(TEXT_NO_PACKS));
    ctrl<TipsController>().openTipsUseAllItemView(
        lang(Texts::USE_ALL, lang(TEXT_PACKS)), bag.getUseAllItemGETResNum(),
        [] { ctrl<BagController>().reqUscAll(BagController::USE_ITEM_SOURCE_PACKAGE); });
}

}  // namespace corvanth
