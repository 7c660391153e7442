// How a widget arranges its children and takes its own size: rows, columns, grids and stacks of layout files.
#pragma once

#include <cstdint>
#include <functional>

#include "platform/Types.h"

namespace nx {

class Widget;

struct Insets {
    float left = 0, top = 0, right = 0, bottom = 0;
    float across() const { return left + right; }
    float down() const { return top + bottom; }
};

enum class Flow : std::uint8_t {
    STACK,  // children lie over each other, each at its own edge
    ROW,
    COLUMN,
    GRID
};
enum class Extent : std::uint8_t { FIXED, CONTENT, FILL };
enum class Spread : std::uint8_t { START, CENTER, END, BETWEEN, FILL };

// Comes from a layout file and is shared by all clones.
struct Arrangement {
    Flow flow = Flow::STACK;
    Insets padding;
    float gap = 0, rowGap = 0;
    int columns = 1;
    Spread justify = Spread::START;  // along the flow
    Spread align = Spread::CENTER;   // across it

    // What the widget asks of its parent.
    Extent width = Extent::FIXED, height = Extent::FIXED;
    float grow = 1;  // share of the free room when it fills
    Insets margin;
    float minWidth = 0, maxWidth = 0, minHeight = 0;
    Vec2 shift{0, 0};     // from the place that a stack gives it
    bool floats = false;  // at the edges that it names, over the row or column it is in

    bool waits = false;  // many children are changing, and get their places afterwards
};

namespace arrange {

// The size a widget wants; a width of 0 sets no limit.
Size wanted(const Widget& widget, float widthLimit);
// Places the children within the parent's present size. Children that kept theirs are looked into only when `deep`
// or when something in them has changed.
void children(Widget& parent, bool deep);
// The same for one child of a stack.
void stacked(Widget& parent, Widget& child);
// The same, once, for all that `change` does to the children of a row, column or grid. Each takes its size at once.
void after(Widget& parent, const std::function<void()>& change);
void size(Widget& parent, Widget& child);  // while the others wait

}  // namespace arrange

}  // namespace nx
