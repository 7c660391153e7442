/*
 * Draws the sell shop as a row of tabs over a page view, with one page of goods for each tab. The
 * chosen page is held in _page, and both a tab click and the end of a swipe go through choosePage,
 * which redraws the tabs and scrolls the pages. Shop and bag events refill the pages but leave the
 * tabs and the chosen page as they are. A click on a buy button hands the goods to
 * ShopController::buyGoods, together with a callback that sends the request for the count it is
 * given.
 */
#include "package/goods/shop/view/ShowSellGoodsVeiw.h"

#include <algorithm>

#include "config/Sounds.h"
#include "config/Texts.h"
#include "config/defines/GameDefine.h"
#include "core/GameMode.h"
#include "core/events/BagEvents.h"
#include "core/events/ShopEvents.h"
#include "core/managers/Audio.h"
#include "core/utils/ColorUtil.h"
#include "package/common/items/widgets/PropItem.h"
#include "package/common/tips/TipsController.h"
#include "package/goods/bag/model/InBag.h"
#include "package/goods/shop/ShopController.h"
#include "platform/text/Utf8.h"
#include "platform/widget/ListView.h"
#include "platform/widget/Widgets.h"

namespace corvanth {
namespace {

constexpr int TEXT_HOT = 12022;
constexpr int TAB_NAMES[] = {TEXT_HOT, Texts::RESOURCES, Texts::BOOSTS, Texts::SPEED_UPS, Texts::OTHERS};
// Follows TAB_NAMES, whose order matters: position plus one is the goods type that showPages asks
// the model for, and position also picks the icon.
constexpr int PAGES = std::ssize(TAB_NAMES);
constexpr int TEXT_LEFT_TODAY = 12004;
constexpr float TURN_TIME = 0.05f;
constexpr std::size_t LONG_DESCRIPTION = 28;  // characters, above which it is written smaller

// With maxBuyNum 3 and dayBuy 5 this ends in a grey "3 / 5"; with maxBuyNum 0 it ends in a red "0
// / 5".
std::string limitText(const SellGoodsVo& goods) {
    const std::string numbers = std::to_string(goods.maxBuyNum) + " / " + std::to_string(goods.dayBuy);
    return lang(TEXT_LEFT_TODAY) + " " + ColorUtil::getColorTxt(numbers, goods.maxBuyNum > 0 ? "#aaaaaa" : "#d52621");
}

}  // namespace

void ShowSellGoodsVeiw::bindAllEvents() {
    // A scroll started by choosePage ends here too, but _page already holds its target by then, so
    // the call returns at once.
    bindEvent("pgv_page", &nx::ListView::AutoScrollEnded,
              [this] { choosePage(get<nx::PageView>("pgv_page").getCurrentPage()); });
}

void ShowSellGoodsVeiw::addAllGlobalEventHandler() {
    addGlobalEventHandler(Event::UpdateShopGoods, &ShowSellGoodsVeiw::showPages);
    addGlobalEventHandler(Event::bagUpdate, &ShowSellGoodsVeiw::showPages);
}

void ShowSellGoodsVeiw::active(int label) {
    // Labels count from 1 and pages from 0: label 3 opens page 2, while labels 0 and 9 are clamped
    // to pages 0 and 4.
    _page = std::clamp(label - 1, 0, PAGES - 1);
    showTabBar();
    showPages();
    // Comes after showPages so that the page exists. choosePage would not do here, as it returns
    // when the page equals _page.
    get<nx::PageView>("pgv_page").jumpToPage(_page);
}

void ShowSellGoodsVeiw::showTabBar() {
    showList("pgv_tab", TAB_NAMES, [this](Cell c, int name, int page) {
        const bool isChosen = page == _page;
        c.setState("img_back", isChosen);
        // Each tab has two icons in a row: page 2 takes number 5 when idle and 6 when chosen,
        // since isChosen adds 0 or 1.
        c.setImage("img_icon", "shop_tabIcon_" + std::to_string(2 * page + 1 + isChosen) + ".png");
        c.setText("lab_name", lang(name), isChosen ? ColorUtil::YELLOW : ColorUtil::GRAY);
        Audio::setBtnAudioId(&c.root(), 0);
        c.bindClick([this, page] { choosePage(page); });
    });
}

void ShowSellGoodsVeiw::choosePage(int page) {
    if (page == _page) return;
    _page = page;
    Game->Audio.play(Sounds::TAB);
    showTabBar();
    get<nx::PageView>("pgv_page").scrollToPage(page, TURN_TIME);
}

void ShowSellGoodsVeiw::showPages() {
    showCells("pgv_page", PAGES, [this](Cell page, int index) {
        page.showList("lv_goods", model<ShopModel>().getShopGoodsListByType(ShopDefine::SELL_SHOP, index + 1),
                      [this](Cell c, const SellGoodsVo& goods) { showGoods(c, goods); });
    });
}

void ShowSellGoodsVeiw::showGoods(Cell c, const SellGoodsVo& goods) {
    const ItemVo item = createBaseItemVo(goods.tid, inBag(goods.tid));
    PropItem::create(c.get("img_icon"), item);
    c.setVisible("img_tag", goods.state != 0);
    c.setText("lab_tag", goods.getStateStr());
    c.setText("rlab_name", item.getUseEffectAndName());
    const Markup description = item.getDes();
    // Goods with a daily limit show the limit in place of the description, so length matters just
    // for the rest: 28 characters keep size 24, 29 get size 22.
    const bool isLong = !goods.dayBuy && nx::countCharacters(description) > LONG_DESCRIPTION;
    c.get<nx::Label>("rlab_des").setFontSize(isLong ? 22 : 24);
    c.setText("rlab_des", goods.dayBuy ? limitText(goods) : std::string(description));
    c.setText("rlab_price", priceText(goods.payType, goods.price, "#ffffff"));
    c.setWidgetEnabled("btn_buy", goods.maxBuyNum > 0);
    // Copies the goods, so that the click does not depend on a list that may have been replaced
    // since the cell was drawn.
    c.bindClick("btn_buy", [this, goods] {
        const auto buy = [id = goods.id](int count) {
            ctrl<ShopController>().reqShopBuy(ShopDefine::SELL_SHOP, id, count);
        };
        ctrl<ShopController>().buyGoods("ShowSellGoodsVeiw_1", goods, buy, opening());
    });
}

}  // namespace corvanth
