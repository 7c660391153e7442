/*
 * Shapes records what it is told to draw and replays it in the order of adding, in the node's own
 * space, with each colour faded by the node's opacity. ClipNode puts a rectangle around the
 * drawing of its children.
 */
#include "platform/scene/Shapes.h"

namespace nx {

void Shapes::segment(Vec2 from, Vec2 to, float width, Color color) {
    _shapes.push_back({from, to, width, color, Shape::SEGMENT});
}

void Shapes::circle(Vec2 center, float radius, Color color) {
    _shapes.push_back({center, center, radius, color, Shape::CIRCLE});
}

// For a rectangle from 0, 0 to 10, 6 and a width of 2, the level lines run from x = -1 to 11 and
// the upright ones from y = 1 to 5. They meet at the corners without covering each other.
void Shapes::rectangle(Rect rect, float width, Color color) {
    const float left = rect.x, right = rect.x + rect.width, low = rect.y, high = rect.y + rect.height;
    const float half = width / 2;  // closes the corners
    segment({left - half, low}, {right + half, low}, width, color);
    segment({left - half, high}, {right + half, high}, width, color);
    segment({left, low + half}, {left, high - half}, width, color);
    segment({right, low + half}, {right, high - half}, width, color);
}

void Shapes::fill(Rect rect, Color color) {
    _shapes.push_back({{rect.x, rect.y}, {rect.x + rect.width, rect.y + rect.height}, 0, color, Shape::FILL});
}

void Shapes::draw(const DrawContext& context) {
    const float opacity = static_cast<float>(brush(context).color.a) / 255;
    for (const Shape& shape : _shapes) {
        Color color = shape.color;
        // The cast cuts off fractions, so the half rounds to the nearest: alpha 101 at 128/255
        // gives 50.7 and becomes 51, not 50.
        color.a = static_cast<std::uint8_t>(static_cast<float>(color.a) * opacity + 0.5f);
        switch (shape.kind) {
            case Shape::SEGMENT:
                context.renderer.line(shape.from, shape.to, shape.size, context.world, color);
                break;
            case Shape::CIRCLE:
                context.renderer.circle(shape.from, shape.size, context.world, color);
                break;
            case Shape::FILL: {
                // The corners go round the edge; in another order the sides would cross.
                const Vec2 corners[] = {shape.from, {shape.to.x, shape.from.y}, shape.to, {shape.from.x, shape.to.y}};
                context.renderer.polygon(corners, 4, context.world, color);
                break;
            }
        }
    }
}

void ClipNode::visitChildren(const DrawContext& context) {
    // Each push needs its pop after the last child, or the clip would also hold for what is drawn
    // next.
    context.renderer.pushClip(context.world, _clip, _inverted);
    Node::visitChildren(context);
    context.renderer.popClip();
}

}  // namespace nx
