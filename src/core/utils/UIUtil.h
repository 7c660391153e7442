// What screens share for showing things on their widgets.
#pragma once

#include <cstdint>
#include <functional>
#include <optional>
#include <string>
#include <string_view>

#include "config/Lang.h"
#include "core/utils/WidgetEffects.h"
#include "platform/Types.h"

namespace nx {
class Label;
class Node;
class Picturebox;
}  // namespace nx

namespace corvanth {

// Where a widget moves, grows and fades to; what is not given stays.
struct NodePSO {
    std::optional<nx::Vec2> position;
    std::optional<float> scale, alpha;  // alpha from 0 to 1
};

// Nothing happens for a widget that the layout lacks.
class UIUtil : public WidgetEffects {
public:
    // Numbers; empty where there is no numeral
    std::string_view chineseToNumber(int number) const;     // 0 to 20: "十二"
    std::string_view chineseToNumber2(int number) const;    // 1 to 10: "贰"
    std::string toChangeNumber(std::int64_t number) const;  // 12345 gives "1.2万"; above a million whole ones only
    std::string toChangeNumberFloat(double number) const;
    std::string splitNumByKilo(std::int64_t number) const;  // "1,234,567"
    std::string wrapStrByLen(std::string_view digits, int length, std::string_view separator = ",") const;

    // A widget has at most one badge, in its upper right corner. The call that first shows it decides what is on it;
    // the others then only show and hide it.
    void setRedDocVisible(nx::Widget* widget, int count, float offsetX = 0, float offsetY = 0) const;
    void setExclamatoryVisible(nx::Widget* widget, bool visible, float offsetX = 0, float offsetY = 0) const;
    // The picture's name without ".png".
    void setCustomTagVisible(nx::Widget* widget, bool visible, std::string_view picture, float offsetX = 0,
                             float offsetY = 0) const;

    // A PriceButton of the kit: its caption, and below it the price in coins, if there is one.
    void setPriceButton(nx::Widget* button, std::string_view caption, std::int64_t coins) const;
    void setAvatar(nx::Picturebox* picture, int avatar) const;
    void bagItemNameToMinFontSize(nx::Label* label, std::string_view itemName) const;  // long names are written small
    Markup getCenterText(const TextArg& text) const;

    // Movement
    void playBreathScaleAction(nx::Widget* widget, float scale = 1) const;  // for ever, instead of what it did
    //     playNodePSOAction(panel, 0.3f, {.position = shown, .alpha = 1}, {.alpha = 0}, [] { ... });
    // The start values count only for what has a target. Without a target `ended` does not come.
    void playNodePSOAction(nx::Widget* widget, float duration, const NodePSO& target, const NodePSO& start = {},
                           std::function<void()> ended = {}) const;
    // The progress goes from 0 to 1. The result stops it: Game->Timer.killTimer(id).
    unsigned tweenSpriteHeight(nx::Widget* widget, float height, float duration, std::function<void()> ended = {},
                               std::function<void(float)> progress = {}) const;
};

Markup setRichTextCenter(const TextArg& text);
Markup setRichTextRight(const TextArg& text);
// Turns the node, which looks up by itself, to look from one point to the other; gives the angle without the extra.
double point2PointNode(nx::Node* node, nx::Vec2 from, nx::Vec2 to, double extraAngle = 0);

}  // namespace corvanth
