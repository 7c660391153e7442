/*
 * Draws the treasure hall as three tabs and turns clicks into requests to GuildController. The
 * treasures and counts live in GuildPreciousModel; the view keeps only its tab, the appeals made
 * and two flags, and global events make it redraw the page, the counts, the bottom bar or the red
 * dots. active() resets that state and picks a tab, after which showPage() reads the model afresh
 * and fills each card through showTreasure(), showTime() and showButton(). Tab numbers double as
 * treasure groups, so _selectTabIndex goes straight to the model.
 */
#include "package/people/guildprecious/view/GuildPreciousView.h"

#include <algorithm>

#include "config/Texts.h"
#include "core/GameMode.h"
#include "core/events/GuildEvents.h"
#include "core/events/PlayerEvents.h"
#include "core/utils/ColorUtil.h"
#include "core/utils/PathUtil.h"
#include "core/utils/TimeUtil.h"
#include "package/common/items/widgets/Rewards.h"
#include "package/people/guild/GuildController.h"
#include "package/people/guild/widgets/GuildWidgets.h"
#include "package/people/guildprecious/model/GuildPreciousModel.h"
#include "platform/scene/Actions.h"
#include "platform/widget/ListView.h"

namespace corvanth {
namespace {

using namespace GuildPreciousDefine;

constexpr int TEXT_ALL_DUG = 27147, TEXT_NONE_DUG = 27144, TEXT_NOBODY_NEEDS_HELP = 27158;
constexpr int TEXT_DIGS = 27098, TEXT_DIG_HINT = 27099, TEXT_OWN_HINT = 27100, TEXT_HELPS = 27107,
              TEXT_HELP_HINT = 27108, TEXT_FREE_NOW = 27142, TEXT_FREE_IN = 27148;
constexpr int TEXT_OPENED = 27101, TEXT_VANISHES_IN = 27103, TEXT_TAKES_HOURS = 27109, TEXT_OPENS_IN = 27143,
              TEXT_HELPER = 27157, TEXT_DIG = 27141;
constexpr int TEXT_REFRESH = 27112, TEXT_FREE_REFRESH = 27161;
constexpr int TEXT_ASK_DIG = 27145, TEXT_ASK_SPEED_UP = 27146, TEXT_ASK_REFRESH = 27150;
constexpr int TEXT_NO_DIGS = 27149, TEXT_TOO_NEW_TO_HELP = 27152, TEXT_BARRED = 27153, TEXT_TOO_NEW = 27154,
              TEXT_APPEALED = 27183;
// Indexed by tab number less one, so the order must stay that of the tabs: tab 1 takes the first
// text, tab 3 the last.
constexpr int PRECIOUS_DEFAULT_STR[] = {TEXT_ALL_DUG, TEXT_NONE_DUG, TEXT_NOBODY_NEEDS_HELP};

constexpr const char* COIN_QUESTION = "GuildCreateView";
constexpr int HOUR = 3600, NO_BUTTON = 100, LAST_FLIPPED = 2;
constexpr float FLIP_STEP = 0.2f;

GuildPreciousModel& hall() { return model<GuildPreciousModel>(); }
GuildController& requests() { return ctrl<GuildController>(); }

Countdown withText(int text) {
    return {.text = [text](std::int64_t left) { return lang(text, TimeUtil::getHMSByTime(left)); }};
}

// Squeezes the card flat, holds it and restores it in three steps of 0.2 s, so 0.6 s in all.
// Running actions are stopped first, or two flips would pull at the same scale.
void flip(Cell c) {
    nx::Widget& card = c.get("wt_card");
    card.stopAllActions();
    card.runAction(nx::Sequence(nx::ScaleTo(FLIP_STEP, 1, 0), nx::DelayTime(FLIP_STEP), nx::ScaleTo(FLIP_STEP, 1, 1)));
}

void help(int id) {
    hall().getCanOpenPrecious() ? requests().reqHelpOpenPrecious(id) : showTips(lang(TEXT_TOO_NEW_TO_HELP));
}

}  // namespace

void GuildPreciousView::bindAllEvents() {
    FullScreenViewMaster::bindAllEvents();
    bindClick("btn_refresh", &GuildPreciousView::refresh);
    bindClick("btn_open", [this] { chooseTab(PRECIOUS_LIST); });
}

void GuildPreciousView::addAllGlobalEventHandler() {
    addGlobalEventHandler(Event::UpdateGuildPreciousList, &GuildPreciousView::onListChange);
    addGlobalEventHandler(Event::UpdateGuildPreciousCount, &GuildPreciousView::showCounts);
    addGlobalEventHandler(Event::UpdateAutoRefreshPreciousCount, &GuildPreciousView::showBottom);
    addGlobalEventHandler(Event::UpdateGuildPreciousRed, &GuildPreciousView::showRedDots);
    addGlobalEventHandler(Event::UPDATE_COIN, &GuildPreciousView::onCoins);
    addGlobalEventHandler(Event::GuildQuitSuccess, &GuildPreciousView::closeUI);
}

void GuildPreciousView::initUI() {
    FullScreenViewMaster::initUI();
    setTitle("com_titleName_guildprecious_pictxt.png");
}

// Appeals made during an earlier visit are forgotten here, so their buttons can be used again. A
// tab with an award to collect wins over the one that the caller asked for.
void GuildPreciousView::active(int tabIndex) {
    _appealList.clear();
    _isStartAction = _isDigging = false;
    showRedDots();
    chooseTab(hall().getCanReceiveAwardTabIndex().value_or(tabIndex));
}

// showTabs() counts places from 0 while tabs count from 1, hence the shift both ways. The callback
// sets _selectTabIndex before it draws, because showPage() and its helpers read it.
void GuildPreciousView::chooseTab(int tabIndex) {
    showTabs({"wt_tabCell_1", "wt_tabCell_2", "wt_tabCell_3"}, tabIndex - 1, [this](int place) {
        _selectTabIndex = place + 1;
        showPage();
        get<nx::ListView>("pgv1").jumpToTop();
    });
}

void GuildPreciousView::onListChange(const std::vector<int>& groups) {
    // An empty list of groups stands for all of them; otherwise the page is redrawn only if its
    // own tab is named. With tab 2 on show, {1, 3} does nothing.
    if (groups.empty() || std::ranges::count(groups, _selectTabIndex)) showPage();
}

void GuildPreciousView::onCoins() {
    if (!_isStartAction) showPage();  // the old treasures do not turn before the new ones come
}

// Applies to the list of offers alone, so a barred player still sees his own treasures and those
// of his allies.
bool GuildPreciousView::isBarred() const { return _selectTabIndex == PRECIOUS_LIST && !hall().getCanOpenPrecious(); }

// The page

void GuildPreciousView::showPage() {
    const auto treasures = isBarred() ? std::vector<GuildPreciousVo>{} : hall().getGuildPreciousList(_selectTabIndex);
    setVisible("pgv1", !treasures.empty());
    setVisible("wt_default", treasures.empty());
    setText("lab_defaultText", lang(isBarred() ? TEXT_BARRED : PRECIOUS_DEFAULT_STR[_selectTabIndex - 1]));
    showCounts();
    showBottom();
    showList("pgv1", treasures, &GuildPreciousView::showTreasure);
}

void GuildPreciousView::showCounts() {
    if (_selectTabIndex != PRECIOUS_LIST) {
        const bool helps = _selectTabIndex == HELP_PRECIOUS;
        setText("rlab1",
                helps ? lang(TEXT_HELPS, hall().getHelpCount()) : ColorUtil::getNormalGrayTxt(lang(TEXT_OWN_HINT)));
        return setTextOrHide("rlab2", helps ? lang(TEXT_HELP_HINT) : Markup());
    }
    setTextOrHide("rlab2", lang(TEXT_DIG_HINT));
    const int digs = hall().getOpenCount();
    // Gets the seconds left while a countdown runs, or 0 when there is none. Two digs and 90
    // seconds give the count and the wait; two digs and 0 say that a dig is free now; with no digs
    // left the free part is blank.
    const auto line = [digs](std::int64_t untilFree) {
        const Markup free = untilFree > 0 ? lang(TEXT_FREE_IN, TimeUtil::getHMSByTime(untilFree)) : lang(TEXT_FREE_NOW);
        return lang(TEXT_DIGS, digs, digs > 0 ? free : Markup());
    };
    if (hall().isShowFreeOpenTime())
        countdown("rlab1", hall().getFreeOpenTime(), {.text = line});
    else
        setText("rlab1", line(0));
}

void GuildPreciousView::showBottom() {
    const bool offers = _selectTabIndex == PRECIOUS_LIST;
    // The other two tabs show the bar only when they are empty, and then it holds the button that
    // leads to the offers.
    setVisible("wt_bottm", offers || hall().getGuildPreciousList(_selectTabIndex).empty());
    setVisible("btn_refresh", offers);
    setVisible("rlab_time", offers);
    setVisible("btn_open", !offers);
    // Gray for the same two reasons for which refresh() answers with a tip, so change both
    // together.
    setGray("btn_refresh", !hall().getCanOpenPrecious() || hall().getOpenCount() <= 0);
    if (!hall().getCanOpenPrecious()) {
        setText("btn_refresh/rlab_price", lang(TEXT_REFRESH));
        return setText("rlab_time", lang(TEXT_TOO_NEW));
    }
    if (hall().getIsFreeRefreshCount())
        setText("btn_refresh/rlab_price", lang(TEXT_FREE_REFRESH));
    else
        showPricedCaption(*this, "btn_refresh", hall().getPreciousRefreshNeedMoney(), TEXT_REFRESH);
    countdown("rlab_time", hall().getRefreshEndTime(), withText(Texts::RENEWED_IN));
}

void GuildPreciousView::showRedDots() {
    for (const int group : {PRECIOUS_LIST, SELF_PRECIOUS, HELP_PRECIOUS})
        setBadge("wt_tab" + std::to_string(group), hall().getCanReceiveAwardNum(group));
}

// A treasure

void GuildPreciousView::showTreasure(Cell c, const GuildPreciousVo& treasure, int index) {
    const bool isAllys = treasure.type == HELP_PRECIOUS;
    const bool hasHelper = treasure.type == SELF_PRECIOUS && !treasure.helperName.empty();
    const std::string quality = std::to_string(treasure.quality);
    c.setText("lab_title", treasure.getPreciousName(),
              ColorUtil::parseStr(GuildDefine::getPreciousColor(treasure.quality)));
    c.setImage("img_quality", "guildprecious_quality_" + quality + ".png");
    c.setImage("img_icon",
               isAllys ? PathUtil::getHeadIcon(treasure.openerHead) : "guildprecious_itemIcon_" + quality + ".png");
    c.setTextOrHide("lab_playerName", isAllys ? treasure.openerName : "");
    c.setTextOrHide("lab_helperName", hasHelper ? lang(TEXT_HELPER, treasure.helperName) : Markup());
    showRewards(c, "lv1", treasure.getPreciousAwardList());
    showTime(c, treasure);
    showButton(c, treasure);
    if (_isStartAction) flip(c);
    // Drawn in order, cards 0, 1 and 2 turn and later ones do not, as the third clears the flag
    // after its own flip.
    if (index >= LAST_FLIPPED) _isStartAction = false;
}

void GuildPreciousView::showTime(Cell c, const GuildPreciousVo& treasure) {
    c.setTextColor("lab_endTime", treasure.state == AWAITS_HELP ? ColorUtil::RED : ColorUtil::GRAY);
    // Asked before the switch, because OPENED also covers a treasure whose end time is still
    // ahead, and that one must go on counting down.
    if (treasure.isCanReceiveAward()) return c.setText("lab_endTime", lang(TEXT_OPENED));
    switch (treasure.state) {
        case AWAITS_HELP:
            return c.countdown("lab_endTime", treasure.vanishTime, withText(TEXT_VANISHES_IN));
        case HELPING:
            return c.countdown("lab_endTime", treasure.helpReceiveTime, withText(TEXT_OPENS_IN));
        case OPENING:
        case OPENED:
            return c.countdown("lab_endTime", treasure.selfReceiveTime, withText(TEXT_OPENS_IN));
        default:
            // Rounded up to whole hours: 5400 s gives (5400 + 3599) / 3600 = 2, and 7200 s gives 2
            // as well.
            return c.setText("lab_endTime", lang(TEXT_TAKES_HOURS, (treasure.getPreciousOpenTime() + HOUR - 1) / HOUR));
    }
}

void GuildPreciousView::showButton(Cell c, const GuildPreciousVo& treasure) {
    // Read with the state less one: state 5 shows button 4, state 6 none and state 7 button 5. A
    // state outside FREE_TO_DIG to OPENED does not reach the array and gets NO_BUTTON.
    constexpr int BUTTONS[] = {0, 1, 2, 3, 4, NO_BUTTON, 5};  // by state
    const int id = treasure.id, digPrice = treasure.getPreciousOpenNeedMoney();
    c.setState("sc_btaState",
               treasure.state >= FREE_TO_DIG && treasure.state <= OPENED ? BUTTONS[treasure.state - 1] : NO_BUTTON);
    showPricedCaption(c, "btn_needMoney", digPrice, TEXT_DIG);
    for (const Name button : {"btn_free", "btn_needMoney"}) c.setGray(button, hall().getOpenCount() <= 0);
    c.setGray("btn_help", !hall().getIsCanHelp());
    c.setWidgetEnabled("btn_appeal", !_appealList.contains(id));

    // The handlers run after this call has returned, so they hold copies of the id, the price or
    // the whole treasure, not the reference.
    c.bindClick("btn_free", [this, c, id] { dig(c, id, 0); });
    c.bindClick("btn_needMoney", [this, c, id, digPrice] { dig(c, id, digPrice); });
    c.bindClick("btn_appeal", [this, c, id] { appeal(c, id); });
    c.bindClick("btn_help", [id] { help(id); });
    c.bindClick("btn_helpSpeedUp", [this, treasure] {
        // Priced at the click, since the time left has shrunk since the card was drawn.
        const int price = treasure.getPreciousHelpNeedMoney();
        confirmCoins(COIN_QUESTION, price, lang(TEXT_ASK_SPEED_UP, price),
                     [id = treasure.id] { requests().reqHelpSpeedUp(id); });
    });
    c.bindClick("btn_receiveAward", [treasure] {
        // Tested at the click by the server's clock, so an early click sends nothing, and a
        // treasure that ripened since the card was drawn can be collected.
        if (treasure.isCanReceiveAward()) requests().reqGetPrecious(treasure.id);
    });
}

// What the player does

void GuildPreciousView::refresh() {
    if (!hall().getCanOpenPrecious()) return showTips(lang(TEXT_TOO_NEW));
    if (hall().getOpenCount() <= 0) return showTips(lang(TEXT_NO_DIGS));
    const int price = hall().getIsFreeRefreshCount() ? 0 : hall().getPreciousRefreshNeedMoney();
    confirmCoins(COIN_QUESTION, price, lang(TEXT_ASK_REFRESH, price), [this] {
        requests().reqRefreshPreciouslist();
        _isStartAction = true;
    });
}

// One at a time: a free dig that began before the last one was answered would cost coins unasked.
void GuildPreciousView::dig(Cell c, int id, int price) {
    if (hall().getOpenCount() <= 0) return showTips(lang(TEXT_NO_DIGS));
    if (_isDigging) return;
    // Held weakly, so the open question does not keep the card alive. If the card has gone by the
    // time the player agrees, only the flip is dropped and the dig still goes ahead.
    const auto card = std::weak_ptr(c.root().shared_from_this());
    confirmCoins(COIN_QUESTION, price, lang(TEXT_ASK_DIG, price), [this, card, id] {
        gameNetwork().checkPayment();
        _isDigging = true;
        if (const auto shown = card.lock()) flip(static_cast<nx::Widget&>(*shown));
        // Three steps of 0.2 s match the length of the flip, so the request leaves when the card
        // has turned. Until then _isDigging turns further calls away.
        after(3 * FLIP_STEP, [this, id] {
            _isDigging = false;
            requests().reqOpenPrecious(id);
        });
    });
}

void GuildPreciousView::appeal(Cell c, int id) {
    _appealList.insert(id);
    c.setWidgetEnabled("btn_appeal", false);
    requests().reqPreciousAppeal(id);
    showTips(lang(TEXT_APPEALED));
}

}  // namespace corvanth
