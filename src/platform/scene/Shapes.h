// Nodes without a picture: lines, circles and rectangles, and a clip around other nodes.
#pragma once

#include <vector>

#include "platform/scene/Node.h"

namespace nx {

// Keeps what it was told to draw until clear().
class Shapes : public Node {
public:
    void segment(Vec2 from, Vec2 to, float width, Color color);
    void circle(Vec2 center, float radius, Color color);  // filled
    void rectangle(Rect rect, float width, Color color);  // its outline
    void fill(Rect rect, Color color);
    void clear() { _shapes.clear(); }

protected:
    void draw(const DrawContext& context) override;

private:
    struct Shape {
        Vec2 from, to;
        float size;  // line width or radius
        Color color;
        enum Kind : std::uint8_t { SEGMENT, CIRCLE, FILL } kind;
    };
    std::vector<Shape> _shapes;
};

// Its children are drawn only inside its rectangle, or only outside: a dark screen with a hole.
class ClipNode : public Node {
public:
    explicit ClipNode(bool inverted = false) : _inverted(inverted) {}
    void setClip(Rect clip) { _clip = clip; }
    void setInverted(bool inverted) { _inverted = inverted; }

protected:
    void visitChildren(const DrawContext& context) override;

private:
    Rect _clip;
    bool _inverted;
};

}  // namespace nx
