/*
 * Works out the size and place of a widget's children in rows, columns, grids and stacks.
 * `children` gathers a box for each child it may place, lets a Pass fill in the areas for the
 * parent's inner size, and hands each to ArrangeAccess::put, which writes size and position into
 * the child and may go on into its children. Measuring uses the same code with an inner size of 0:
 * `wanted` asks `content`, which lays out the widget's own children and so goes down the tree.
 * Areas count y downwards; only `put` turns them into the parent's upward coordinates.
 */
#include "platform/widget/Arrangement.h"

#include <algorithm>
#include <cmath>
#include <exception>
#include <memory>
#include <unordered_map>
#include <vector>

#include "platform/widget/Widget.h"

namespace nx {

// Where a child goes: measured from the parent's upper left corner, y downwards.
struct Box {
    Widget* widget;
    const Arrangement* rules;
    Rect area;
};

struct ArrangeAccess {
    // A widget without rules is read as a default Arrangement, so callers need no null check;
    // `hasRules` tells the two cases apart.
    static const Arrangement& rules(const Widget& w) {
        static const Arrangement plain;
        return w._arrangement ? *w._arrangement : plain;
    }
    static bool hasRules(const Widget& w) { return w._arrangement != nullptr; }
    static Extent width(const Widget& w) { return w._ownWidth ? Extent::FIXED : rules(w).width; }
    static Extent height(const Widget& w) { return w._ownHeight ? Extent::FIXED : rules(w).height; }
    static Size ownContent(const Widget& w, float limit) { return w.measureContent(limit); }
    static bool shrinks(const Widget& w) { return width(w) == Extent::CONTENT && w.shrinksToFit(); }
    static bool takesRoom(const Widget& w) { return w.isVisible() && !w._isTemplate; }

    static void put(Widget& parent, const Box& box, bool deep) {
        Widget& child = *box.widget;
        const Size size{box.area.width, box.area.height};
        const bool resized = size != child.getContentSize();
        const bool arrange = deep || child._unarranged;
        if (resized) child.setContentSize(size);  // arranges its children
        if (arrange) child.arrangeChildren(deep);
        // What code has moved stays until the layout itself changes.
        const Vec2 anchor = child.getAnchorPoint();
        // Turns the upper left corner of the box, y down, into the place of the anchor, y up. In a
        // parent 100 high, a box at y 10 with height 20 and anchor 0.5 gives 100 - 10 - 20 + 10 =
        // 80.
        const Vec2 at = Vec2{box.area.x + anchor.x * size.width,
                             parent.getHeight() - box.area.y - size.height + anchor.y * size.height} -
                        child.positionOrigin();
        // Compared with the place given last time, not with where the child is now.
        if (at == child._arrangedAt) return;
        child._arrangedAt = at;
        child.setPosition(at);
    }
    static void done(Widget& w) { w._unarranged = false; }

    static void setRules(Widget& w, std::shared_ptr<const Arrangement> rules) { w._arrangement = std::move(rules); }
    static std::shared_ptr<const Arrangement> rulesOf(const Widget& w) { return w._arrangement; }
    static void resize(Widget& w, Size size) {
        w.setContentSize(size);
        // The mark is looked at after resizing: if it is still set, the children have not been
        // placed yet, for instance because the size came out the same.
        if (w._unarranged) w.arrangeChildren(false);
    }
    static void allChanged(Widget& w) {
        // A widget sized by its content may need another size before its children get places, so
        // it goes through contentChanged; any other can place them at once.
        w._unarranged = true;
        w.sizedByContent() ? w.contentChanged() : w.arrangeChildren(false);
    }
};

namespace arrange {
namespace {

using Access = ArrangeAccess;

// The maximum is applied last and wins over a larger minimum: with 50 and 40 the width becomes 40.
// A maximum of 0 means none.
float clampWidth(const Arrangement& rules, float width) {
    width = std::max(width, rules.minWidth);
    return rules.maxWidth > 0 ? std::min(width, rules.maxWidth) : width;
}

// Any other spread, BETWEEN and FILL included, starts at 0. `free` may be negative: -10 centred
// gives -5, so the child sticks out equally on both sides.
float startOf(Spread spread, float free) {
    return spread == Spread::CENTER ? free / 2 : spread == Spread::END ? free : 0;
}

// What is made by code without a layout is placed by that code.
bool arranged(const Widget& parent, const Widget& child) {
    // In a row, column or grid a floating child is left out here and placed by `floating`
    // afterwards; in a stack the flag makes no difference.
    return Access::hasRules(child) && (Access::rules(parent).flow == Flow::STACK || !Access::rules(child).floats);
}

// The boxes point to the children and their rules without owning them, so they are good only while
// both stay as they are. `hidden` lets templates in as well as invisible children.
std::vector<Box> boxesOf(const Widget& parent, bool hidden) {
    std::vector<Box> boxes;
    boxes.reserve(parent.getChildren().size());
    for (const NodeRef& child : parent.getChildren()) {
        auto* widget = dynamic_cast<Widget*>(child.get());
        if (widget && arranged(parent, *widget) && (hidden || Access::takesRoom(*widget)))
            boxes.push_back({widget, &Access::rules(*widget), {}});
    }
    return boxes;
}

// Too much for a row: texts that can be drawn smaller give way.
float squeeze(std::vector<Box>& boxes, float taken, float room) {
    // With 300 taken, room for 240 and texts 100 wide together, the share is 1 - 60 / 100 = 0.4:
    // the texts shrink to 40 and 240 is returned. The share stops at 0, so a row may stay too wide
    // even then.
    float texts = 0;
    for (const Box& box : boxes)
        if (Access::shrinks(*box.widget)) texts += box.area.width;
    if (texts <= 0) return taken;
    const float share = std::max(0.f, 1 - (taken - room) / texts);
    for (Box& box : boxes)
        if (Access::shrinks(*box.widget)) box.area.width *= share;
    return taken - texts * (1 - share);
}

// One pass of measuring and placing; remembers what it has measured.
class Pass {
public:
    // FILL is measured like CONTENT here, because there is no room to fill until the parent itself
    // is laid out. A fixed width is passed on as the limit, so that the height fits what wraps
    // inside it.
    Size wanted(const Widget& widget, float widthLimit) {
        const Arrangement& rules = Access::rules(widget);
        const Extent width = Access::width(widget), height = Access::height(widget);
        Size size = widget.getSize();
        if (width == Extent::FIXED && height == Extent::FIXED) return size;
        float limit = widthLimit;
        // The tighter of the two limits counts, and 0 is none: with a maxWidth of 200, limits of 0
        // and 300 become 200, while 100 stays.
        if (rules.maxWidth > 0 && (limit <= 0 || rules.maxWidth < limit)) limit = rules.maxWidth;
        const Size needed = content(widget, width == Extent::FIXED ? size.width : limit);
        if (width != Extent::FIXED) size.width = clampWidth(rules, needed.width);
        // Only texts that can shrink are cut to the limit; other widgets report what they need,
        // even if it is more.
        if (widthLimit > 0 && Access::shrinks(widget)) size.width = std::min(size.width, widthLimit);
        if (height != Extent::FIXED) size.height = std::max(rules.minHeight, needed.height);
        return size;
    }

    // As wide as it likes, within the limit; what is too wide wraps.
    Size content(const Widget& widget, float limit) {
        // Parents ask for the same child several times, for its width and then its height. Without
        // this memory the work would multiply with each level of nesting.
        auto& known = _known[&widget];
        for (const Known& k : known)
            if (k.limit == limit) return k.size;
        const Arrangement& rules = Access::rules(widget);
        const Insets& padding = rules.padding;
        const Size own = Access::ownContent(widget, limit);
        std::vector<Box> boxes = boxesOf(widget, false);
        Size size = boxes.empty() ? Size{} : lay(rules, boxes, {0, 0});
        const float room = limit - padding.across();
        // A second layout, only when the free one came out too wide. With a limit of 200 and 20 of
        // padding, children 250 wide are laid out again in 180. At least 1 is passed, since 0
        // would lift the limit.
        if (!boxes.empty() && limit > 0 && size.width > room) size = lay(rules, boxes, {std::max(1.f, room), 0});
        size = {std::max(own.width, size.width + padding.across()), std::max(own.height, size.height + padding.down())};
        _known[&widget].push_back({limit, size});
        return size;
    }

    // Height of a child whose width is settled.
    float heightFor(const Box& box) {
        const Widget& child = *box.widget;
        if (Access::height(child) == Extent::FIXED) return child.getHeight();
        // A child that fills gets the height of its content here too; the layouts stretch it
        // later, once they know the room.
        return std::max(box.rules->minHeight, content(child, box.area.width).height);
    }

    // Each lays the boxes out inside `inner` (0: as large as need be) and gives the size they take.
    Size layRow(const Arrangement& rules, std::vector<Box>& boxes, Size inner) {
        // First all but the filling children are measured, then these divide what is left by
        // `grow`, and only then come the heights, which depend on the widths. In 300 with gaps of
        // 10, a child of 100 leaves 180 for two that fill; with shares 1 and 2 they get 60 and
        // 120.
        float taken = 0, shares = 0, height = 0;
        for (std::size_t i = 0; i < boxes.size(); ++i) {
            Box& box = boxes[i];
            taken += box.rules->margin.across() + (i ? rules.gap : 0);
            if (inner.width > 0 && Access::width(*box.widget) == Extent::FILL) {
                shares += box.rules->grow;
                continue;
            }
            box.area.width = wanted(*box.widget, inner.width).width;
            taken += box.area.width;
        }
        if (inner.width > 0 && taken > inner.width) taken = squeeze(boxes, taken, inner.width);
        const float free = inner.width > 0 ? std::max(0.f, inner.width - taken) : 0;
        for (Box& box : boxes) {
            if (inner.width > 0 && Access::width(*box.widget) == Extent::FILL)
                box.area.width = clampWidth(*box.rules, shares > 0 ? free * box.rules->grow / shares : 0);
            box.area.height = heightFor(box);
            height = std::max(height, box.area.height + box.rules->margin.down());
        }
        const Size size{inner.width > 0 ? inner.width : taken, inner.height > 0 ? inner.height : height};
        // As soon as one child fills, nothing is left for `justify`, even if its maxWidth keeps it
        // from using all its share.
        const float spare = shares > 0 ? 0 : free;
        const bool between = rules.justify == Spread::BETWEEN && boxes.size() > 1;
        // BETWEEN needs two children; a single one is centred. With three children and 60 to
        // spare, each gap grows by 30.
        float x = between ? 0 : startOf(rules.justify == Spread::BETWEEN ? Spread::CENTER : rules.justify, spare);
        for (Box& box : boxes) {
            const Insets& margin = box.rules->margin;
            const float room = size.height - margin.down();
            // Stretching has to wait until here, as the height of the row may come from its
            // tallest child.
            if (Access::height(*box.widget) == Extent::FILL || rules.align == Spread::FILL) box.area.height = room;
            box.area.x = x + margin.left;
            box.area.y = margin.top + startOf(rules.align, room - box.area.height);
            x += box.area.width + margin.across() + rules.gap + (between ? spare / (boxes.size() - 1) : 0);
        }
        return size;
    }

    // Widths are settled before heights, because a narrower text wraps into more lines. With no
    // width given, the widest child and its margins decide the width of the column.
    Size layColumn(const Arrangement& rules, std::vector<Box>& boxes, Size inner) {
        float width = inner.width;
        for (Box& box : boxes) {
            const float room = inner.width > 0 ? inner.width - box.rules->margin.across() : 0;
            const bool fills = room > 0 && (Access::width(*box.widget) == Extent::FILL || rules.align == Spread::FILL);
            box.area.width = fills ? clampWidth(*box.rules, room) : wanted(*box.widget, room).width;
            if (inner.width <= 0) width = std::max(width, box.area.width + box.rules->margin.across());
        }
        float taken = 0, shares = 0;
        for (std::size_t i = 0; i < boxes.size(); ++i) {
            Box& box = boxes[i];
            const Insets& margin = box.rules->margin;
            // Only now is the widest child known, so children that fill take their width in this
            // second loop, before their height is measured with it.
            if (inner.width <= 0 && (Access::width(*box.widget) == Extent::FILL || rules.align == Spread::FILL))
                box.area.width = clampWidth(*box.rules, width - margin.across());
            taken += margin.down() + (i ? rules.gap : 0);
            if (inner.height > 0 && Access::height(*box.widget) == Extent::FILL) {
                shares += box.rules->grow;
                continue;
            }
            box.area.height = heightFor(box);
            taken += box.area.height;
        }
        const float free = inner.height > 0 ? std::max(0.f, inner.height - taken) : 0;
        // As in a row, filling children leave nothing for `justify`.
        const float spare = shares > 0 ? 0 : free;
        const bool between = rules.justify == Spread::BETWEEN && boxes.size() > 1;
        float y = between ? 0 : startOf(rules.justify == Spread::BETWEEN ? Spread::CENTER : rules.justify, spare);
        for (Box& box : boxes) {
            const Insets& margin = box.rules->margin;
            if (inner.height > 0 && Access::height(*box.widget) == Extent::FILL)
                box.area.height = std::max(box.rules->minHeight, free * box.rules->grow / shares);
            box.area.x = margin.left + startOf(rules.align, width - margin.across() - box.area.width);
            box.area.y = y + margin.top;
            y += box.area.height + margin.down() + rules.gap + (between ? spare / (boxes.size() - 1) : 0);
        }
        return {width, inner.height > 0 ? inner.height : taken};
    }

    // All cells have one width: that of the widest child, or an equal part of the room as soon as
    // one child fills. Three columns with gaps of 10 in 320 give (320 - 20) / 3 = 100. Each row is
    // as high as its tallest child.
    Size layGrid(const Arrangement& rules, std::vector<Box>& boxes, Size inner) {
        const int columns = std::max(1, rules.columns);
        float cell = 0;
        bool fills = rules.align == Spread::FILL;
        for (Box& box : boxes) {
            fills = fills || Access::width(*box.widget) == Extent::FILL;
            cell = std::max(cell, wanted(*box.widget, inner.width).width);
        }
        if (fills && inner.width > 0) cell = std::max(0.f, (inner.width - rules.gap * (columns - 1)) / columns);
        const bool between = rules.justify == Spread::BETWEEN && columns > 1;
        // A single row is placed as what it holds, not as what it could hold.
        const int used = fills || between ? columns : std::clamp(static_cast<int>(boxes.size()), 1, columns);
        // Two children in three columns, with cells of 100 and a gap of 10, take 210. In a width
        // of 320 that leaves 110, so CENTER starts them at 55.
        const float taken = cell * used + rules.gap * (used - 1);
        const float spare = inner.width > 0 ? std::max(0.f, inner.width - taken) : 0;
        const float left = between ? 0 : startOf(rules.justify, spare);
        const float step = cell + rules.gap + (between ? spare / (columns - 1) : 0);
        float y = 0;
        for (std::size_t first = 0; first < boxes.size(); first += columns) {
            const std::size_t end = std::min(boxes.size(), first + columns);
            float height = 0;
            for (std::size_t i = first; i < end; ++i) {
                Box& box = boxes[i];
                const bool wide = Access::width(*box.widget) == Extent::FILL || rules.align == Spread::FILL;
                // Measured anew with the cell as the limit, so that what is too wide wraps within
                // its own column.
                box.area.width = wide ? cell : wanted(*box.widget, cell).width;
                box.area.height = heightFor(box);
                height = std::max(height, box.area.height);
            }
            for (std::size_t i = first; i < end; ++i) {
                Box& box = boxes[i];
                if (Access::height(*box.widget) == Extent::FILL) box.area.height = height;
                // Within its cell a child is centred both ways, whatever `align` says.
                box.area.x = left + (i - first) * step + (cell - box.area.width) / 2;
                box.area.y = y + (height - box.area.height) / 2;
            }
            y += height + (end < boxes.size() ? rules.rowGap : 0);
        }
        return {inner.width > 0 ? inner.width : taken, inner.height > 0 ? inner.height : y};
    }

    // In a stack a child lies at the edges that it names, its margin away from them.
    void placeStacked(Box& box, Size inner) {
        // `inner` must be a real size here, not 0 for no limit, because the edges are measured
        // from it.
        const Insets& margin = box.rules->margin;
        const Widget& child = *box.widget;
        const Size room{inner.width - margin.across(), inner.height - margin.down()};
        box.area.width =
            Access::width(child) == Extent::FILL ? clampWidth(*box.rules, room.width) : wanted(child, room.width).width;
        box.area.height = Access::height(child) == Extent::FILL ? room.height : heightFor(box);
        const float x = (room.width - box.area.width) * static_cast<float>(child.getHAlign()) / 2;
        // An alignment value of 0 is the lower edge and 2 the upper one, while y counts downwards:
        // a child 20 high in 100 gets 80 for 0, 40 for 1 and 0 for 2. For the same reason
        // `shift.y` is subtracted below, so a positive shift moves up.
        const float y = (room.height - box.area.height) * (1 - static_cast<float>(child.getVAlign()) / 2);
        box.area.x = margin.left + x + box.rules->shift.x;
        box.area.y = margin.top + y - box.rules->shift.y;
    }

    // An open direction grows to the largest child with its margins. Placing needs a loop of its
    // own, since the far edges are not known before.
    Size layStack(std::vector<Box>& boxes, Size inner) {
        Size size = inner;
        for (Box& box : boxes) {
            const Insets& margin = box.rules->margin;
            const Size child = wanted(*box.widget, inner.width > 0 ? inner.width - margin.across() : 0);
            if (inner.width <= 0) size.width = std::max(size.width, child.width + margin.across());
            if (inner.height <= 0) size.height = std::max(size.height, child.height + margin.down());
        }
        for (Box& box : boxes) placeStacked(box, size);
        return size;
    }

    // `lay` and `content` call each other down to widgets without children. The boxes are filled
    // in when merely measuring too, but then only the returned size is used.
    Size lay(const Arrangement& rules, std::vector<Box>& boxes, Size inner) {
        switch (rules.flow) {
            case Flow::ROW:
                return layRow(rules, boxes, inner);
            case Flow::COLUMN:
                return layColumn(rules, boxes, inner);
            case Flow::GRID:
                return layGrid(rules, boxes, inner);
            case Flow::STACK:
                break;
        }
        return layStack(boxes, inner);
    }

private:
    struct Known {
        float limit;
        Size size;
    };
    // Never cleared, so a Pass must not outlive a change to the widgets it has measured; callers
    // make a new one for each task.
    std::unordered_map<const Widget*, std::vector<Known>> _known;
};

// Moves the box from the inner area into the parent's own coordinates. It changes the box, so it
// may run only once for each layout.
void putInside(Widget& parent, Box& box, bool deep) {
    const Insets& padding = Access::rules(parent).padding;
    box.area.x += padding.left;
    box.area.y += padding.top;
    Access::put(parent, box, deep);
}

Size innerSize(const Widget& parent) {
    const Insets& padding = Access::rules(parent).padding;
    return {std::max(0.f, parent.getWidth() - padding.across()), std::max(0.f, parent.getHeight() - padding.down())};
}

// Uses the parent's whole size: its padding does not hold a floating child back.
void floating(Widget& parent, Widget& child, bool deep) {
    if (!Access::hasRules(child) || !Access::rules(child).floats) return;
    Box box{&child, &Access::rules(child), {}};
    Pass().placeStacked(box, parent.getSize());
    Access::put(parent, box, deep);
}

}  // namespace

Size wanted(const Widget& widget, float widthLimit) { return Pass().wanted(widget, widthLimit); }

void children(Widget& parent, bool deep) {
    if (!Access::hasRules(parent)) return;
    // Cleared before placing, so that a mark set while the children are being placed is not wiped
    // out.
    Access::done(parent);
    const Arrangement& rules = Access::rules(parent);
    const bool stack = rules.flow == Flow::STACK;
    // Hidden parts of a stack are ready to be shown, and to be measured by those who show them.
    std::vector<Box> boxes = boxesOf(parent, stack);
    // The Pass is gone before the first child is resized, so its remembered sizes cannot go stale.
    Pass().lay(rules, boxes, innerSize(parent));
    for (Box& box : boxes) putInside(parent, box, deep);
    if (stack) return;
    for (std::size_t i = 0; i < parent.getChildren().size(); ++i)
        if (auto* child = dynamic_cast<Widget*>(parent.getChildren()[i].get())) floating(parent, *child, deep);
}

// Does not check the flow: the caller must know that the parent is a stack.
void stacked(Widget& parent, Widget& child) {
    if (!arranged(parent, child)) return;
    Box box{&child, &Access::rules(child), {}};
    Pass().placeStacked(box, innerSize(parent));
    putInside(parent, box, false);
}

// The rules are shared by clones, so the parent gets a copy of its own with `waits` set for the
// time of the change. A nested call finds `waits` set and just runs its change, leaving the
// placing to the outermost one.
void after(Widget& parent, const std::function<void()>& change) {
    const std::shared_ptr<const Arrangement> rules = Access::rulesOf(parent);
    if (!rules || rules->flow == Flow::STACK || rules->waits) return change();
    // The change may drop the last other reference to the parent, which is still needed
    // afterwards.
    const NodeRef alive = parent.shared_from_this();
    auto waiting = std::make_shared<Arrangement>(*rules);
    waiting->waits = true;
    Access::setRules(parent, waiting);
    std::exception_ptr failure;
    try {
        change();
    } catch (...) {
        failure = std::current_exception();  // what has been changed until then gets its place too
    }
    // Reached after a failure too; otherwise the parent would go on waiting for ever.
    Access::setRules(parent, rules);
    Access::allChanged(parent);
    if (failure) std::rethrow_exception(failure);
}

// Sets only the size, not the place. A width that the parent stretches is left alone, and a parent
// as wide as its content sets no limit, since its own width follows from the child. The height
// comes last because it depends on the new width.
void size(Widget& parent, Widget& child) {
    if (!arranged(parent, child)) return;
    const Arrangement& rules = Access::rules(parent);
    const bool isStretched = rules.align == Spread::FILL && rules.flow != Flow::ROW;
    Size size = child.getSize();
    Pass pass;
    if (Access::width(child) == Extent::CONTENT && !isStretched) {
        const bool hasLimit = Access::width(parent) != Extent::CONTENT;
        size.width = pass.wanted(child, hasLimit ? innerSize(parent).width : 0).width;
    }
    if (Access::height(child) == Extent::CONTENT)
        size.height = pass.heightFor({&child, &Access::rules(child), {0, 0, size.width, 0}});
    Access::resize(child, size);
}

}  // namespace arrange

}  // namespace nx
