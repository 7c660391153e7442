/*
 * Gives the other features one place to call for questions, hints and reward screens. A call hands
 * its arguments to a screen through Game->UI, fires a global event where another feature owns the
 * screen, passes a payment on to payCoins or payGold, or animates widgets itself. The controller
 * holds no state beyond the two callbacks that the main screen sets. The day's answers lie in
 * StoredValues: rememberAnswer writes them and openCustomTipsRemindMessageView reads them, both
 * through remindKey. Lists of gained items go through knownItems before a screen gets them.
 */
#include "package/common/tips/TipsController.h"

#include <algorithm>
#include <utility>

#include "config/defines/ItemDefine.h"
#include "core/GameMode.h"
#include "core/GameScene.h"
#include "core/events/BagEvents.h"
#include "core/events/CityEvents.h"
#include "core/events/HeroEvents.h"
#include "core/events/PlayerEvents.h"
#include "core/managers/UIManager.h"
#include "core/utils/ColorUtil.h"
#include "core/utils/Common.h"
#include "core/utils/PathUtil.h"
#include "core/utils/ScreenAdapter.h"
#include "core/utils/TimeUtil.h"
#include "package/common/global/GlobalController.h"
#include "package/common/tips/view/AwardDisplayView.h"
#include "package/common/tips/view/DisconnectView.h"
#include "package/common/tips/view/TipsAttrUpView.h"
#include "package/common/tips/view/TipsBuildQueueView.h"
#include "package/common/tips/view/TipsFlyBagPopView.h"
#include "package/common/tips/view/TipsGiftpackView.h"
#include "package/common/tips/view/TipsHelpView.h"
#include "package/common/tips/view/TipsItemDesView.h"
#include "package/common/tips/view/TipsMessageView.h"
#include "package/common/tips/view/TipsNotifyMerchantView.h"
#include "package/common/tips/view/TipsRemindMessageView.h"
#include "package/common/tips/view/TipsUseAllItemView.h"
#include "platform/io/StoredValues.h"
#include "platform/scene/Actions.h"
#include "platform/widget/Widgets.h"
#include "protocol/ProtocolType.h"

namespace corvanth {
namespace {

// The player's id comes first, so two players on one device don't share their answers. Reading and
// writing must both build the key here, or a stored answer is not found again.
std::string remindKey(const std::string& key) { return kingData().kingId.text() + key; }

}  // namespace

// The number of the money type picks the picture: type 3 gives com_icon_money_3.png. The result is
// markup, so it needs a label that reads markup.
std::string priceText(MoneyType type, std::int64_t amount, std::string_view color) {
    return "<image valign=center width=30 height=30 src=com_icon_money_" + std::to_string(static_cast<int>(type)) +
           ".png></image> " + ColorUtil::getColorTxt(Common::getMoneyUnit2(amount), color);
}

// Having exactly the price is enough: with 100 held, a price of 100 keeps the given color and 101
// turns red. The color is settled at the call and doesn't follow later changes of the player's
// money.
std::string priceTextRedIfShort(MoneyType type, std::int64_t amount, std::string_view color) {
    return priceText(type, amount, kingData().getMoneyByType(type) < amount ? "#d52621" : color);
}

// Waits are not counted here: one call with false closes the sign, however many calls with true
// came before it.
void TipsController::showWaiting(bool waits) const {
    if (waits)
        Game->UI.openUI<DisconnectView>();
    else
        Game->UI.closeUI<DisconnectView>();
}

bool TipsController::isWaiting() const { return Game->UI.getOpenUI<DisconnectView>(); }

void TipsController::closeTipsMessageView() const { Game->UI.closeUI<TipsMessageView>(); }

void TipsController::openTipsWebUtilView(TipsMessage question) const {
    Game->UI.openUI<TipsWebUtilView>(nullptr, std::move(question));
}

// Goes through the custom variant, so the check for today's answer holds here as well, and
// okCallBack may run before this method returns.
void TipsController::openTipsRemindMessageView(std::string key, std::string msg, std::function<void()> okCallBack,
                                               std::function<void()> cancelCallBack) const {
    openCustomTipsRemindMessageView(
        {.key = std::move(key),
         .message = {
             .msg = std::move(msg), .okCallBack = std::move(okCallBack), .cancelCallBack = std::move(cancelCallBack)}});
}

// If the player has already answered this key today, no box opens: okCallBack runs at once and the
// cancel callback is left out. Otherwise the whole question moves into the view.
void TipsController::openCustomTipsRemindMessageView(RemindMessage question) const {
    const std::int64_t answered = Game->StoredValues.number(remindKey(question.key));
    // Zero stands for no stored answer. The date is compared, not a span of 24 hours, so an answer
    // given at 23:50 no longer counts at 00:10. Both times are the server's, so the device's clock
    // has no say.
    if (answered && TimeUtil::isSameDate(answered, gameData().getServerTime())) {
        if (question.message.okCallBack) question.message.okCallBack();
        return;
    }
    // Stands after the early return, so it concerns only questions that really open a box.
    checkTap();
    Game->UI.openUI<TipsRemindMessageView>(nullptr, std::move(question));
}

// Stores the time of the answer, not a mere flag, so that it lapses by itself when the date
// changes. The key must be the bare one from the question, as remindKey adds the player's id here.
void TipsController::rememberAnswer(const std::string& key) const {
    Game->StoredValues.setNumber(remindKey(key), gameData().getServerTime());
    Game->StoredValues.flush();
}

void TipsController::openCoinExchangeGoldTips(const std::string& key, std::optional<std::int64_t> price,
                                              std::function<void()> callBack) const {
    payCoins(key, price, std::move(callBack));
}

void TipsController::openCheckGoldTips(std::int64_t price, const std::function<void()>& callBack) const {
    payGold(price, callBack);
}

// The screen belongs to another feature, so only an event goes out, and nothing opens unless that
// feature listens.
void TipsController::openGetEnergyView() const { fireGlobalEvent(Event::OPEN_GET_ENERGY); }

void TipsController::openItemSourceTips(int tid) const { fireGlobalEvent(Event::OPEN_ITEM_SOURCE, tid); }

void TipsController::openSkillTips(const HeroVo& hero, int slot, HeroDefine::SkillType type,
                                   std::optional<nx::Vec2> pos) const {
    fireGlobalEvent(Event::OPEN_SKILL_TIPS, {hero, slot, type, pos});
}

void TipsController::closeSkillTips() const { fireGlobalEvent(Event::CLOSE_SKILL_TIPS); }

void TipsController::openTipsHelpView(const std::string& title, const std::string& msg) const {
    Game->UI.openUI<TipsHelpView>(nullptr, title, msg);
}

void TipsController::openTipsBuildQueueView(BuildQueueQuestion question) const {
    checkTap();
    Game->UI.openUI<TipsBuildQueueView>(nullptr, std::move(question));
}

void TipsController::openTipsNotifyMerchantView(const std::string& picture, std::function<void()> clickCallBack) const {
    Game->UI.openUI<TipsNotifyMerchantView>(nullptr, picture, std::move(clickCallBack));
}

void TipsController::openItemDesTips(const std::string& title, const std::string& msg, nx::Vec2 pos,
                                     nx::Vec2 offset) const {
    Game->UI.openUI<TipsItemDesView>(nullptr, title, msg, pos, offset);
}

void TipsController::closeItemDesTips() const { Game->UI.closeUI<TipsItemDesView>(); }

// Shows the bubble from the first touch until the finger lifts or slides off. The handlers stay on
// the widget and hold this controller, which must therefore outlive it.
void TipsController::openTouchHoldTipsHelpView(nx::Widget* widget, std::string title, std::string msg) const {
    if (!widget) return;
    // The texts are moved into the handler because it runs long after this call has returned. The
    // position is read at the touch, so a widget that has moved since still gets its bubble in the
    // right place, shifted by its own height.
    widget->TouchBegan.connect([this, title = std::move(title), msg = std::move(msg)](const nx::TouchEvent& touch) {
        openItemDesTips(title, msg, touch.sender.getScreenPosition(), {0, touch.sender.getHeight()});
    });
    widget->TouchEnded.connect([this](const nx::TouchEvent&) { closeItemDesTips(); });
    // A finger that slides off the widget must close the bubble too, not just one that lifts on
    // it.
    widget->TouchLeaved.connect([this](const nx::TouchEvent&) { closeItemDesTips(); });
}

void TipsController::openGetItemFlyBagPopTips(std::vector<ItemGain> items) const {
    Game->UI.openUI<TipsFlyBagPopView>(nullptr, knownItems(std::move(items)));
}

// Sends eight icons one after another. The first sets off after 0.2 s and the last after 1.6 s,
// all from the same start and with the same flight time. getMoneyIconPos must have been set
// before, as it is called without a check.
void TipsController::openGetResItemFlyMoneyBar(MoneyType type, nx::Vec2 from) const {
    constexpr int COUNT = 8;
    constexpr float PACE = 0.2f, SPEED = 900, SHORTEST = 0.1f, SIZE = 40;
    // The start comes in window pixels, while the layer and the goal use design units.
    const nx::Vec2 start = from / Game->ScreenAdapter.UIScale;
    const nx::Vec2 goal = getMoneyIconPos(type);
    // Only the height difference sets the time: 450 units take 0.5 s. A rise of 45 would give 0.05
    // s and is lengthened to 0.1 s, as is a goal at or below the start, where the quotient is zero
    // or negative.
    const float seconds = std::max((goal.y - start.y) / SPEED, SHORTEST);
    for (int i = 1; i <= COUNT; ++i) {
        const auto icon = std::make_shared<nx::Picturebox>("getResItem");
        icon->setImage(PathUtil::getMoneyIcon(type));
        icon->setSize({SIZE, SIZE});
        icon->setAnchorPoint({0.5f, 0.5f});
        icon->setPosition(start);
        // Hidden until its own delay has passed, or all eight would lie in a heap at the start.
        icon->setVisible(false);
        Game->Scene.getUIEffectLayer().addChild(icon);
        // The callbacks hold plain pointers because the layer owns the icon. A shared one inside
        // an action that the icon itself runs would keep the icon alive through its own action.
        icon->runAction(nx::Sequence(
            nx::DelayTime(PACE * static_cast<float>(i)), nx::CallFunc([icon = icon.get()] { icon->setVisible(true); }),
            nx::Spawn(nx::MoveTo(seconds, goal), nx::RotateBy(seconds, 360)), nx::CallFunc([icon = icon.get(), type] {
                // The icon's own action is still running here, so it is marked for later
                // destruction. The event then goes out once for each icon that lands, eight times
                // per call.
                icon->destroyLater();
                fireGlobalEvent(Event::StartMoneyIconAction, static_cast<int>(type));
            })));
    }
}

void TipsController::openTipsInventedItemView(const std::string& title, std::vector<ItemGain> items) const {
    Game->UI.openUI<TipsInventedItemView>(nullptr, title, knownItems(std::move(items)));
}

void TipsController::openAwardDisplayView(std::vector<ItemGain> rewardList) const {
    Game->UI.openUI<AwardDisplayView>(nullptr, knownItems(std::move(rewardList)));
}

void TipsController::openTipsGiftpackView(const std::string& title, int item) const {
    Game->UI.openUI<TipsGiftpackView>(nullptr, title, item);
}

void TipsController::openTipsUseAllItemView(const std::string& title, std::vector<ResourceSum> sums,
                                            std::function<void()> callBack) const {
    Game->UI.openUI<TipsUseAllItemView>(nullptr, title, std::move(sums), std::move(callBack));
}

void TipsController::openTipsAttrUpView(const std::vector<pt_attr>& gains) const {
    Game->UI.openUI<TipsAttrUpView>(nullptr, gains);
}

void TipsController::showDockGetAwardView(int tid, int num) const {
    fireGlobalEvent(Event::OPEN_DOCK_AWARD, {tid, num});
}

// Needs no controller state, hence static. The tag becomes part of the label's name, by which the
// next call on the same widget finds and removes a label that is still rising. Different tags can
// rise side by side.
void TipsController::openAddNumTextFlyAction(nx::Widget& widget, const std::string& tag, const std::string& text,
                                             nx::Vec2 from) {
    constexpr float FONT = 22, RISE = 50, RISE_TIME = 0.8f;
    const std::string name = "GetResTextFlyMoneyBar" + tag;
    if (nx::Widget* old = widget.find(name)) old->removeSelf();
    const auto label = std::make_shared<nx::Label>(name);
    label->setFontSize(FONT);
    label->setTextColor(ColorUtil::GREEN);
    label->setOutline(ColorUtil::BLACK, 2);
    label->setText(text);
    // Must follow the font size and the text, since the label's size depends on both, and precede
    // the placing, since the anchor works on that size.
    label->sizeToText();
    label->setAnchorPoint({0, 0.5f});  // a long sum keeps clear of the screen's edge
    label->setPosition(from);
    widget.addChild(label);
    label->runAction(
        nx::Sequence(nx::MoveBy(RISE_TIME, {0, RISE}), nx::CallFunc([label = label.get()] { label->removeSelf(); })));
}

}  // namespace corvanth
