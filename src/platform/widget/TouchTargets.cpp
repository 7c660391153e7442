#include "platform/widget/TouchTargets.h"

#include <algorithm>
#include <cmath>
#include <ranges>

#include "platform/widget/Widgets.h"

namespace nx {
namespace {

bool saysAt(const Node& node, Vec2 point) {
    const auto* label = dynamic_cast<const Label*>(&node);
    return label && label->containsScreenPoint(point) && label->getTextBox().contains(label->toLocal(point));
}

bool flat(const Affine& at) { return at.a * at.d == at.b * at.c; }

Affine above(const Widget& widget) {
    const Node* parent = widget.getParent();
    return parent ? parent->worldTransform() : Affine{};
}

}  // namespace

Widget* WidgetManager::Targets::search(Widget& widget, const Affine& above, Vec2 point, bool countsWords,
                                       std::vector<Widget*>& through) {
    if (!widget.isVisible()) return nullptr;
    const Affine world = above * widget.localTransform();
    if (flat(world)) return nullptr;
    const Vec2 at = world.inverse().apply(point);
    if (widget.clipsChildren() && !Rect{0, 0, widget.getWidth(), widget.getHeight()}.contains(at)) return nullptr;
    const auto& children = widget.getChildren();
    for (std::size_t i = children.size(); i-- > 0;)
        if (auto* child = dynamic_cast<Widget*>(children[i].get()))
            if (Widget* found = search(*child, world, point, countsWords, through)) return found;
    if (!widget.isTouchEnabled()) return nullptr;
    if (!widget.takesPoint(at) && !(countsWords && widget.answersTaps() && hasWordsAt(widget, point))) return nullptr;
    if (!widget.isTouchThrough()) return &widget;
    through.push_back(&widget);
    return nullptr;
}

// Words from beside a button yield to another one that they lie over, but not to the row that they lie in.
Widget* WidgetManager::Targets::searchAll(Vec2 point, std::vector<Widget*>& through) const {
    Widget* found = search(_root, {}, point, true, through);
    if (!found || found->containsScreenPoint(point)) return found;
    std::vector<Widget*> throughBelow;
    Widget* below = search(_root, {}, point, false, throughBelow);
    if (!below || !below->answersTaps()) return found;
    for (const Node* node = found; node; node = node->getParent())
        if (node == below) return found;
    through = std::move(throughBelow);
    return below;
}

// Among the widgets that answer taps, the one nearest to a finger that missed them all.
void WidgetManager::Targets::searchNear(Widget& widget, const Affine& above, Vec2 point, Near& best) const {
    if (!widget.isVisible()) return;
    const Affine world = above * widget.localTransform();
    if (flat(world)) return;
    const Vec2 at = world.inverse().apply(point);
    const Size size = widget.getSize();
    if (widget.clipsChildren() && !Rect{0, 0, size.width, size.height}.contains(at)) return;
    for (const NodeRef& child : widget.getChildren())
        if (auto* inner = dynamic_cast<Widget*>(child.get())) searchNear(*inner, world, point, best);
    if (widget.isTouchThrough() || !widget.isTouchEnabled() || !widget.answersTaps()) return;
    const Vec2 closest{std::clamp(at.x, 0.f, size.width), std::clamp(at.y, 0.f, size.height)};
    const Vec2 gap = world.apply(closest) - point;
    const float distance = std::hypot(gap.x, gap.y);
    if (distance <= _border * _root.getScaleX() && (!best.widget || distance < best.distance))
        best = {&widget, distance};
}

// What lies under the finger wins, and where no widget does, that is the scene. Only in a widget that answers no taps
// itself may a button close by take them.
Widget* WidgetManager::Targets::hit(Vec2 point, std::vector<Widget*>& through) const {
    Widget* exact = searchAll(point, through);
    if (_border <= 0 || !exact || exact->answersTaps() || !exact->getEnabled()) return exact;
    Near best;
    searchNear(*exact, above(*exact), point, best);
    if (!best.widget) return exact;
    // An item's tile lets touches through, and yet it is the tile that is meant, and no button beside it.
    const Vec2 button = best.widget->toWorld({best.widget->getWidth() / 2, best.widget->getHeight() / 2});
    if (!std::ranges::all_of(through, [&](Widget* tile) { return tile->containsScreenPoint(button); })) return exact;
    return best.widget;
}

Widget* WidgetManager::Targets::hit(Vec2 point) const {
    std::vector<Widget*> through;
    return hit(point, through);
}

Widget* WidgetManager::Targets::hitExactly(Widget& in, Vec2 point, bool countsWords) {
    std::vector<Widget*> through;
    return search(in, above(in), point, countsWords, through);
}

bool WidgetManager::Targets::isOn(const Widget& button, Vec2 point, float border) {
    return button.containsScreenPoint(point, border) || hasWordsAt(button, point);
}

// Those of a picture may hang below it, and those of a box stand behind it.
bool WidgetManager::Targets::hasWordsAt(const Widget& button, Vec2 point) {
    const auto isWordsIn = [point](const NodeRef& node) {
        const auto* part = dynamic_cast<const Widget*>(node.get());
        return part && part->isVisible() &&
               (saysAt(*part, point) || (!part->clipsChildren() && hasWordsAt(*part, point)));
    };
    if (std::ranges::any_of(button.getChildren(), isWordsIn)) return true;
    if (!dynamic_cast<const Checkbox*>(&button) || !button.getParent()) return false;
    const auto& row = button.getParent()->getChildren();
    const auto next = std::ranges::find(row, &button, &NodeRef::get) + 1;
    return next != row.end() && (*next)->isVisible() && saysAt(**next, point);
}

}  // namespace nx
