#include "platform/widget/TouchTargets.h"

#include <algorithm>
#include <cmath>
#include <ranges>

#include "platform/widget/Widgets.h"

namespace nx {
namespace {

// That of a picture button hangs below it.
bool hasCaptionAt(const Widget& button, Vec2 point) {
    return std::ranges::any_of(button.getChildren(), [point](const NodeRef& child) {
        const auto* caption = dynamic_cast<const Label*>(child.get());
        return caption && caption->isVisible() && caption->containsScreenPoint(point);
    });
}

bool flat(const Affine& at) { return at.a * at.d == at.b * at.c; }

Affine above(const Widget& widget) {
    const Node* parent = widget.getParent();
    return parent ? parent->worldTransform() : Affine{};
}

}  // namespace

Widget* WidgetManager::Targets::search(Widget& widget, const Affine& above, Vec2 point, std::vector<Widget*>& through) {
    if (!widget.isVisible()) return nullptr;
    const Affine world = above * widget.localTransform();
    if (flat(world)) return nullptr;
    const Vec2 at = world.inverse().apply(point);
    if (widget.clipsChildren() && !Rect{0, 0, widget.getWidth(), widget.getHeight()}.contains(at)) return nullptr;
    const auto& children = widget.getChildren();
    for (std::size_t i = children.size(); i-- > 0;)
        if (auto* child = dynamic_cast<Widget*>(children[i].get()))
            if (Widget* found = search(*child, world, point, through)) return found;
    if (!widget.isTouchEnabled() || !widget.takesPoint(at)) return nullptr;
    if (!widget.isTouchThrough()) return &widget;
    through.push_back(&widget);
    return nullptr;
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
// itself may a button close by take them, but not from a finger that taps on where it has closed a screen.
Widget* WidgetManager::Targets::hit(Vec2 point, std::vector<Widget*>& through) const {
    Widget* exact = search(_root, {}, point, through);
    if (_border <= 0 || !exact || exact->answersTaps() || !exact->getEnabled()) return exact;
    Near best;
    searchNear(*exact, above(*exact), point, best);
    if (!best.widget || (_goesPast(*best.widget, point) && !hasCaptionAt(*best.widget, point))) return exact;
    return best.widget;
}

Widget* WidgetManager::Targets::hit(Vec2 point) const {
    std::vector<Widget*> through;
    return hit(point, through);
}

bool WidgetManager::Targets::isOn(const Widget& button, Vec2 point) {
    return button.containsScreenPoint(point) || hasCaptionAt(button, point);
}

Widget* WidgetManager::Targets::hitExactly(Widget& in, Vec2 point) const {
    std::vector<Widget*> through;
    return search(in, above(in), point, through);
}

}  // namespace nx
