/*
 * Shows a page for each VIP level with its privileges and two gifts, a strip of level buttons, and
 * an adviser who points to a gift not yet bought. _curSelectIndex is the page in view, counted
 * from 0, so it is one less than the level. Once the view is open, arrows, strip and swipes all
 * change it through turnTo. Whenever the gift marks or the VIP data change, refresh redraws the
 * progress, pages and strip without changing the page.
 */
#include "package/goods/vip/view/VipView.h"

#include <algorithm>

#include "config/Effects.h"
#include "config/Numbers.h"
#include "config/Texts.h"
#include "core/GameMode.h"
#include "core/events/ShopEvents.h"
#include "core/utils/ColorUtil.h"
#include "core/utils/PathUtil.h"
#include "core/utils/UIUtil.h"
#include "package/common/items/widgets/PropItem.h"
#include "package/common/tips/TipsController.h"
#include "package/goods/vip/VipController.h"
#include "package/goods/vip/view/VipProgress.h"
#include "platform/scene/Actions.h"
#include "platform/widget/ListView.h"

namespace corvanth {
namespace {

constexpr int TEXT_TAKE = 19006, TEXT_BOUGHT = 19007, TEXT_DAILY = 19008;
constexpr float TURN_TIME = 0.2f, ADVISER_TIME = 5, STRIP_PITCH = 76;

std::string levelName(int level) { return lang(Texts::VIP) + std::to_string(level); }

void showPrivileges(Cell page, const VipVo& level) {
    // The highest level has nothing to compare with, so its page leaves the next level's name and
    // values empty and hides the arrows.
    const bool isHighest = level.getId() == model<VipModel>().getMaxLv();
    page.setText("lab_this", levelName(level.getId()));
    page.setText("lab_next", isHighest ? "" : levelName(level.getId() + 1));
    page.showList("lv_privileges", level.getPrivilegeList(), [isHighest](Cell c, const VipPrivilegeVo& privilege) {
        c.setVisible("img_new", privilege.isNew);
        c.setText("lab_name", lang(privilege.name));
        c.setText("rlab_value", privilege.getValue());
        c.setText("rlab_nextValue", isHighest ? Markup() : privilege.getNextValue());
        c.setVisible("img_up", !isHighest && !privilege.getIsSameValue());
    });
}

void showGift(Cell c, int tid, int worth) {
    const ItemVo gift = createBaseItemVo(tid);
    // The click keeps its own copy of the gift, as the local one is gone by the time the player
    // clicks.
    PropItem::create(c.get("img_icon"), gift,
                     {.onClick = [gift] { ctrl<TipsController>().openTipsGiftpackView(gift.getName(), gift.tid); }});
    c.setText("lab_name", gift.getName());
    c.setText("rlab_worth", lang(Texts::WORTH, Markup(priceText(MoneyType::Gold, worth, "#aaaaaa"))));
}

void buyOwnGift(const VipVo& level) {
    // The server is not asked for a gift above the player's level; a tip names the level needed
    // instead.
    if (level.getId() > model<VipModel>().getVipLv()) return showTips(lang(Texts::SOLD_FROM_VIP, level.getId()));
    // Trying to buy counts as having looked at the gift, so its mark goes out even if the purchase
    // is then cancelled.
    model<VipModel>().setWarmBuyLv(level.getId());
    ctrl<VipController>().buyGift(VipDefine::OWN_GIFT, level);
}

void showOwnGift(Cell c, const VipVo& level) {
    const VipModel& vip = model<VipModel>();
    const bool isBought = vip.getOwnGiftIsBuyByLv(level.getId());
    showGift(c, level.getCfg().own_gift, level.getCfg().price);
    c.setText("rlab_note", priceText(MoneyType::Gold, level.getCfg().discount_price));
    c.setText("btn_buy", lang(isBought ? TEXT_BOUGHT : Texts::BUY_GOODS));
    c.setWidgetEnabled("btn_buy", !isBought);
    // Grey is not the same as disabled. A gift above the player's level looks grey but still takes
    // the click, so that buyOwnGift can explain why; one already bought is disabled as well.
    c.setGray("btn_buy", !vip.getIsOwnGiftCanBuyByLv(level.getId()));
    c.bindClick("btn_buy", [level] { buyOwnGift(level); });
    Game->UIUtil.setExclamatoryVisible(&c.get("btn_buy"), vip.getOwnGiftWarmState(level.getId()));
}

void showDayGift(Cell c, const VipVo& level) {
    const VipModel& vip = model<VipModel>();
    const bool waits = vip.getIsDayGiftWaiting(level.getId());
    showGift(c, level.getCfg().day_gift, level.getCfg().day_price);
    // The button belongs to the player's present level while the gift waits, and afterwards to the
    // level at which it was taken. Taken at 3 and then risen to 4, page 3 shows it as claimed and
    // page 4 shows no button.
    c.setVisible("wt_buy", waits || vip.getDayBuyLv() == level.getId());
    c.setText("rlab_note", lang(TEXT_DAILY));
    c.setText("btn_buy", lang(waits ? TEXT_TAKE : Texts::CLAIMED));
    c.setWidgetEnabled("btn_buy", waits);
    c.bindClick("btn_buy", [level] { ctrl<VipController>().buyGift(VipDefine::DAY_GIFT, level); });
    Game->UIUtil.setExclamatoryVisible(&c.get("btn_buy"), waits);
}

// Leaves the strip alone if the button is fully visible, and otherwise moves it near the middle.
// In a strip 380 wide at offset 0, index 10 ends at 836, so the strip jumps to item 10 - 5 / 2 =
// 8.
void keepInView(nx::ListView& strip, int index) {
    const float left = STRIP_PITCH * static_cast<float>(index);
    if (left < strip.getOffset() || left + STRIP_PITCH > strip.getOffset() + strip.getWidth())
        strip.jumpToItem(std::max(index - static_cast<int>(strip.getWidth() / STRIP_PITCH) / 2, 0));
}

}  // namespace

void VipView::bindAllEvents() {
    FullScreenViewMaster::bindAllEvents();
    bindClick("btn_shop", [] { ctrl<VipController>().openVipShopView(); });
    bindClick("btn_previous", [this] { turnTo(_curSelectIndex - 1); });
    bindClick("btn_next", [this] { turnTo(_curSelectIndex + 1); });
    // Catches swipes. After a scroll made by turnTo the index already matches, so nothing more
    // happens.
    bindEvent("pgv_page", &nx::ListView::AutoScrollEnded,
              [this] { turnTo(get<nx::PageView>("pgv_page").getCurrentPage()); });
}

void VipView::addAllGlobalEventHandler() {
    FullScreenViewMaster::addAllGlobalEventHandler();
    addGlobalEventHandler(Event::UpdateWarmBuyState, &VipView::refresh);  // follows every change of the VIP's data
}

void VipView::active() {
    setTitle("vip_title_pictxt.png");
    setPanelBg(PathUtil::getJpgPath("vip_bg"));
    Game->UIUtil.addEffectRo(&get("img_shop"), Effects::VIP_SHOP, {.scale = 0.5f});
    Game->UIUtil.addEffectRo(&get("btn_recharge"), Effects::VIP_RECHARGE, {.scale = 0.6f});
    // Opens at the player's own level: VIP 4 gives page 3. VIP 0 has no page and gets the first.
    _curSelectIndex = std::max(model<VipModel>().getVipLv() - 1, 0);
    refresh();
    // Both jumps need the pages and the strip that refresh has just filled.
    get<nx::PageView>("pgv_page").jumpToPage(_curSelectIndex);
    keepInView(get<nx::ListView>("lv_levels"), _curSelectIndex);
    showAdviser();
}

void VipView::refresh() {
    showVipProgress(*this);
    showList("pgv_page", model<VipModel>().getAllVipList(), &VipView::showPage);
    showStrip();
}

void VipView::showPage(Cell page, const VipVo& level) {
    showPrivileges(page, level);
    showOwnGift(page.cell("wt_ownGift"), level);
    showDayGift(page.cell("wt_dayGift"), level);
}

void VipView::showAdviser() {
    const VipModel& vip = model<VipModel>();
    nx::Widget& bubble = get("wt_npc");
    bubble.stopAllActions();
    // The adviser speaks from level 2 on, and just while the gift of the player's own level is not
    // bought.
    bubble.setVisible(vip.getVipLv() > 1 && !vip.getOwnGiftIsBuyByLv(vip.getVipLv()));
    if (!bubble.isVisible()) return;
    setText("lab_npc", lang(VipVo(vip.getVipLv()).getCfg().show));
    // A pulse that was stopped halfway may have left the bubble faded or enlarged.
    bubble.setAlpha(1);
    bubble.setScale(1);
    const auto pulse = nx::Sequence(nx::ScaleTo(0.5f, 1.1f), nx::ScaleTo(0.5f, 1));
    // One pulse lasts a second, so the bubble beats for 5 seconds and then fades for one.
    bubble.runAction(nx::Sequence(nx::Repeat(pulse, static_cast<int>(ADVISER_TIME)), nx::AlphaTo(1, 0)));
}

void VipView::showStrip() {
    const int levels = model<VipModel>().getMaxLv();
    showCells("lv_levels", levels, [this](Cell c, int page) {
        const VipModel& vip = model<VipModel>();
        const int level = page + 1;
        const bool isShown = page == _curSelectIndex;
        c.setImage("img_level", isShown ? "vip_btn_circular_on.png" : "vip_btn_circular.png");
        c.setText("lab_number", std::to_string(level), isShown ? ColorUtil::WHITE : ColorUtil::GRAY);
        // The red dot stands for either gift: today's, or the level's own if it can be bought and
        // has not been looked at.
        c.setVisible("img_red", vip.getIsDayGiftWaiting(level) || vip.getOwnGiftWarmState(level));
        c.bindClick([this, page] { turnTo(page); });
    });
    setVisible("btn_previous", _curSelectIndex > 0);
    setVisible("btn_next", _curSelectIndex < levels - 1);
}

void VipView::turnTo(int page) {
    // Limits the target to the existing pages, so a step before the first or past the last one
    // goes nowhere.
    page = within(page, 0, model<VipModel>().getMaxLv() - 1);
    if (page == _curSelectIndex) return;
    auto& pages = get<nx::PageView>("pgv_page");
    // The new index is set before any scrolling, because the end of the scroll and showStrip both
    // compare with it.
    const int from = std::exchange(_curSelectIndex, page);
    // Far targets are reached in one short turn: from page 1 to 7 it jumps to 6 and scrolls on to
    // 7, and from 7 to 1 it jumps to 2 first.
    if (std::abs(page - from) > 1) pages.jumpToPage(page > from ? page - 1 : page + 1);
    pages.scrollToPage(page, TURN_TIME);
    // The adviser talks about the player's own level, so the bubble goes once another page is
    // opened, and refresh does not bring it back.
    setVisible("wt_npc", false);
    showStrip();
    keepInView(get<nx::ListView>("lv_levels"), page);
}

}  // namespace corvanth
