/*
 * Writes numbers for display, puts badges on widgets, fills shared kit parts and runs small
 * animations. The three badge methods go through showBadge, which finds a widget's badge by one
 * shared name and returns it only when just made, so that content is added once. playNodePSOAction
 * hands its movement to the widget's actions, while tweenSpriteHeight steps the height itself on a
 * game timer that ends with the widget.
 */
#include "core/utils/UIUtil.h"

#include <cmath>
#include <cstdio>
#include <numbers>

#include "config/Texts.h"
#include "core/GameMode.h"
#include "core/managers/Timer.h"
#include "core/utils/Common.h"
#include "core/utils/PathUtil.h"
#include "core/utils/Utility.h"
#include "platform/scene/Ornament.h"
#include "platform/widget/Widgets.h"

namespace corvanth {
namespace {

// Kept the same for all kinds of badge, as it is how a later call finds the one already there.
constexpr std::string_view BADGE = "redDocNotice";
constexpr int BADGE_ORDER = 999;

template <std::size_t COUNT>
std::string_view numeral(const std::string_view (&numerals)[COUNT], int index) {
    // An index outside the list gives an empty view instead of reading past its end.
    return index >= 0 && index < static_cast<int>(COUNT) ? numerals[index] : std::string_view();
}

nx::Widget* badgeOf(nx::Widget& widget) { return findChild(widget, BADGE); }

// Shows or hides the badge; the new one when there was none to show yet.
nx::Picturebox* showBadge(nx::Widget* widget, bool visible, std::string_view picture, nx::Vec2 offset) {
    if (!widget) return nullptr;
    // Picture and offset are ignored for a badge that exists. The null result tells the caller not
    // to add content a second time.
    if (nx::Widget* badge = badgeOf(*widget)) {
        badge->setVisible(visible);
        return nullptr;
    }
    // Nothing is built for a badge that was never shown.
    if (!visible) return nullptr;
    auto badge = std::make_shared<nx::Picturebox>(std::string(BADGE));
    badge->setOrder(BADGE_ORDER);
    badge->setImage(picture);
    // Needs the image to be set first, as the size comes from it.
    badge->sizeToImage();
    badge->setAnchorPoint({1, 1});
    badge->setAlignment(nx::HAlign::RIGHT, nx::VAlign::TOP);
    badge->setPosition(offset);
    widget->addChild(badge);
    return badge.get();
}

template <class W>
std::shared_ptr<W> addCentred(nx::Widget& badge, std::string name, int order) {
    auto content = std::make_shared<W>(std::move(name));
    content->setOrder(order);
    content->setAlignment(nx::HAlign::CENTER, nx::VAlign::CENTER);
    badge.addChild(content);
    return content;
}

}  // namespace

std::string_view UIUtil::chineseToNumber(int number) const {
    static constexpr std::string_view NUMERALS[] = {"零",   "一",   "二",   "三",   "四",   "五",   "六",
                                                    "七",   "八",   "九",   "十",   "十一", "十二", "十三",
                                                    "十四", "十五", "十六", "十七", "十八", "十九", "二十"};
    return numeral(NUMERALS, number);
}

std::string_view UIUtil::chineseToNumber2(int number) const {
    static constexpr std::string_view NUMERALS[] = {"壹", "贰", "叁", "肆", "伍", "陆", "柒", "捌", "玖", "拾"};
    // This list starts at one, so 1 stands at index 0, and 0 gives an empty text.
    return numeral(NUMERALS, number - 1);
}

std::string UIUtil::toChangeNumber(std::int64_t number) const {
    constexpr std::int64_t TEN_THOUSAND = 10000, MILLION = 1000000;
    // 10000 itself and anything below, negative numbers included, stay as plain digits.
    if (number <= TEN_THOUSAND) return std::to_string(number);
    // One decimal, cut and not rounded: 19999 leaves 9 thousands and reads 1.9万. A zero decimal is
    // left out, so 20500 reads 2万.
    const std::int64_t thousands = number % TEN_THOUSAND / 1000;
    std::string text = std::to_string(number / TEN_THOUSAND);
    if (thousands > 0 && number <= MILLION) text += "." + std::to_string(thousands);
    return text + "万";
}

std::string UIUtil::toChangeNumberFloat(double number) const {
    if (number <= 10000) return Common::toText(number);
    // Room for the largest double, which has more than 300 digits. Unlike toChangeNumber this
    // rounds: 19999 gives 2.0.
    char text[400];
    std::snprintf(text, sizeof text, "%.1f", number / 10000);
    return text + lang(Texts::TEN_THOUSAND);
}

std::string UIUtil::splitNumByKilo(std::int64_t number) const { return Common::getMoneyUnit2(number); }

std::string UIUtil::wrapStrByLen(std::string_view digits, int length, std::string_view separator) const {
    std::string text(digits);
    if (length <= 0) return text;
    const auto step = static_cast<std::size_t>(length);
    // Goes from the end to the front, so that insertions don't shift the places still to come. For
    // 1234567 in threes it inserts at 4, then at 1, and gives 1,234,567. It stops at `step` or
    // fewer digits, so no separator comes first.
    for (std::size_t at = text.size(); at > step;) text.insert(at -= step, separator);
    return text;
}

void UIUtil::setRedDocVisible(nx::Widget* widget, int count, float offsetX, float offsetY) const {
    if (nx::Picturebox* badge = showBadge(widget, count > 0, "com_icon_red.png", {offsetX, offsetY})) {
        auto label = addCentred<nx::Label>(*badge, "lab_count", 500);
        label->setSize({badge->getWidth(), 24});
        label->setFontSize(24);
        label->setLetterSpacing(-3);
        label->setShrink(true);
    }
    // Looked up again, because showBadge returns null for a badge that already existed, and its
    // count must change too.
    nx::Widget* badge = widget ? badgeOf(*widget) : nullptr;
    // The badge may have been made by another method and have no count label; then only its
    // visibility changes. At a count of 0 the hidden label keeps its old number.
    if (count > 0 && badge)
        if (auto* label = badge->find<nx::Label>("lab_count")) label->setText(count);
}

void UIUtil::setExclamatoryVisible(nx::Widget* widget, bool visible, float offsetX, float offsetY) const {
    if (nx::Picturebox* badge = showBadge(widget, visible, "com_icon_red.png", {offsetX, offsetY})) {
        auto mark = addCentred<nx::Picturebox>(*badge, "redDocExclamatory", BADGE_ORDER);
        mark->setImage("com_icon_tip2.png");
        mark->sizeToImage();
    }
}

void UIUtil::setCustomTagVisible(nx::Widget* widget, bool visible, std::string_view picture, float offsetX,
                                 float offsetY) const {
    showBadge(widget, visible, std::string(picture) + ".png", {offsetX, offsetY});
}

// The button must contain lab_caption, img_coin, lab_price and wt_price; only the button itself
// may be null.
void UIUtil::setPriceButton(nx::Widget* button, std::string_view caption, std::int64_t coins) const {
    if (!button) return;
    button->get<nx::Label>("lab_caption").setText(caption);
    button->get<nx::Picturebox>("img_coin").setImage(PathUtil::getMoneyIcon(MoneyType::Coin));
    button->get<nx::Label>("lab_price").setText(splitNumByKilo(coins));
    button->get("wt_price").setVisible(coins > 0);
}

void UIUtil::setAvatar(nx::Picturebox* picture, int avatar) const {
    if (!picture) return;
    picture->setImage("icons/avatar/" + std::to_string(avatar) + ".png");
    picture->sizeToImage();
}

void UIUtil::bagItemNameToMinFontSize(nx::Label* label, std::string_view itemName) const {
    // Counts characters, not bytes, so seven Chinese characters are the first to be written small.
    // The normal size is set as well, for labels used again with a shorter name.
    if (label) label->setFontSize(utility::GetStringWordNum(itemName).characters > 6 ? 20 : 24);
}

Markup UIUtil::getCenterText(const TextArg& text) const { return setRichTextCenter(text); }

void UIUtil::playBreathScaleAction(nx::Widget* widget, float scale) const {
    if (!widget) return;
    widget->setScale(scale);
    // Keeps repeated calls from piling up breaths, but also ends whatever other action runs on the
    // widget.
    widget->stopAllActions();
    // Grows by one percent in 1.2 seconds, rests for 0.1 and shrinks back in 1. Each round ends at
    // `scale` itself, so nothing adds up.
    widget->runAction(
        nx::Ornament(nx::Sequence(nx::ScaleTo(1.2f, scale * 1.01f), nx::DelayTime(0.1f), nx::ScaleTo(1, scale))));
}

void UIUtil::playNodePSOAction(nx::Widget* widget, float duration, const NodePSO& target, const NodePSO& start,
                               std::function<void()> ended) const {
    if (!widget) return;
    std::vector<nx::ActionRef> together;
    if (target.position) {
        // Start values take effect at once, before the action's first step.
        if (start.position) widget->setPosition(*start.position);
        together.push_back(nx::MoveTo(duration, *target.position));
    }
    if (target.scale) {
        if (start.scale) widget->setScale(*start.scale);
        together.push_back(nx::ScaleTo(duration, *target.scale));
    }
    if (target.alpha) {
        if (start.alpha) widget->setAlpha(*start.alpha);
        together.push_back(nx::AlphaTo(duration, *target.alpha));
    }
    if (together.empty()) return;
    // All parts have the same duration and run side by side, so `ended` in the sequence below
    // comes after all of them.
    nx::ActionRef action = nx::SpawnOf(std::move(together));
    if (ended) action = nx::Sequence(std::move(action), nx::CallFunc(std::move(ended)));
    widget->runAction(std::move(action));
}

unsigned UIUtil::tweenSpriteHeight(nx::Widget* widget, float height, float duration, std::function<void()> ended,
                                   std::function<void(float)> progress) const {
    if (!widget) return 0;
    // The callback needs its own timer's id, which exists only after setTimer returns. Both share
    // this box, filled by the assignment below.
    auto timer = std::make_shared<unsigned>();
    *timer = Game->Timer.setTimer(
        0, [=, node = widget->weak_from_this(), start = widget->getHeight(), passed = 0.f](float seconds) mutable {
            // The raw pointer may be used only while this lock holds. If the widget is gone, the
            // timer stops and `ended` does not come.
            const auto live = node.lock();
            if (!live) return Game->Timer.killTimer(*timer);
            passed = std::min(passed + seconds, duration);
            // A duration of zero finishes in the first step instead of dividing by it.
            const float part = duration > 0 ? passed / duration : 1;
            widget->setHeight(std::ceil(start + (height - start) * part));
            // Rounding up can reach the target a step early: from 0 to 100, a part of 0.995
            // already gives 100.
            const bool over = part >= 1 || widget->getHeight() == height;
            // Stopped before the callbacks run, so that no further step follows them. The last
            // progress comes before `ended`.
            if (over) Game->Timer.killTimer(*timer);
            if (progress) progress(part);
            if (over && ended) ended();
        });
    return *timer;
}

Markup setRichTextCenter(const TextArg& text) { return Markup("<font align='center'>" + text.text() + "</font>"); }
Markup setRichTextRight(const TextArg& text) { return Markup("<font align='right'>" + text.text() + "</font>"); }

double point2PointNode(nx::Node* node, nx::Vec2 from, nx::Vec2 to, double extraAngle) {
    const double dx = to.x - from.x, dy = to.y - from.y;
    double angle = 0;
    // Keeps dx out of the division below. Two equal points give 0.
    if (dx == 0) {
        angle = dy < 0 ? 180 : 0;
    } else if (dy == 0) {
        angle = dx > 0 ? 90 : -90;
    } else {
        // Clockwise from up, with y growing upwards: a way of (1, 1) gives 90 - 45 = 45, and (-1,
        // 1) gives 270 + 45 = 315. Straight left gives -90 above, the same direction as 270, so
        // compare angles with care.
        angle = (dx > 0 ? 90 : 270) - std::atan(dy / dx) * 180 / std::numbers::pi;
    }
    if (node) node->setRotation(static_cast<float>(angle + extraAngle));
    return angle;
}

}  // namespace corvanth
