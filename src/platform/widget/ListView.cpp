/*
 * Shows a scrolling list of cells, either finished widgets or cells made from templates for just
 * the records in view. arrangeItems turns cell sizes into row positions, fillCells makes and drops
 * cells against the current offset, and moveTo changes the offset, refills and tells listeners. A
 * filled cell may turn out longer than expected, which moves the rows after it, so several methods
 * repeat their aim until it settles. Listeners may change the list from inside any signal; the
 * counters `turn`, `depth` and `run` in the shared State let the outer call notice this and stop.
 * PageView builds on the same State and turns one page per drag.
 */
#include "platform/widget/ListView.h"

#include <algorithm>
#include <cmath>
#include <optional>
#include <stdexcept>

#include "platform/widget/Arrangement.h"

namespace nx {
namespace {

constexpr float BOTTOM_REACH = 10;  // units from the end that still count as the end
constexpr float PULL_REACH = 15;    // units past the start that ask for what comes before it
constexpr float SLOWING = 3.2f;     // of a fling, per second
constexpr float REST_SPEED = 25;    // units a second at which it stops
// Let go more slowly than this and the list rests where it is.
constexpr float FLING_SPEED = 80;
constexpr float SPRING_TIME = 0.25f;
constexpr float PAGE_TURN = 100;  // units of pulling that turn a page
constexpr float NOTCH = 120;      // units that one of a mouse's wheel scrolls
// Fillings may nest when a listener changes the list; beyond this depth fillCells throws instead
// of recursing without end.
constexpr int DEEPEST_FILLING = 16;
constexpr int SETTLING_ROUNDS = 16;  // rows show their length only when they are filled, which moves the aim

}  // namespace

// Holds the cells and moves against the offset.
class ListInner : public Widget {
public:
    // Anchored at its upper left corner, so that placeItem can count positions from there, with y
    // growing negative downwards.
    explicit ListInner(ListView& list) : _list(list) {
        _arrangement = std::make_shared<Arrangement>();
        setAlignment(HAlign::LEFT, VAlign::TOP);
        setAnchorPoint({0, 1});
    }

private:
    void childChanged(Widget& child) override;
    // Empty because ListView::arrangeItems places the cells; a second layout here would move them
    // again.
    void arrangeChildren(bool) override {}
    ListView& _list;
};

// All that the list knows, shared with ListInner and PageView. `cells` stays sorted by index,
// which find relies on, while `rows` covers the whole list, also the parts that have no widgets.
struct ListView::State {
    struct Cell {
        int index;
        int slot;  // place on the show, hidden ones left out; -1 while hidden
        WidgetRef widget;
        bool filled;
        const Widget* item = nullptr;  // the template it was made from
    };
    struct Spare {
        const Widget* item;
        int index;  // of the record that it shows
        WidgetRef widget;
    };
    // Along the scrolling direction, counted from the start of the content with its padding. The
    // gap after a row is not part of its length.
    struct Row {
        float start, length;
    };
    enum Motion : std::uint8_t { STILL, HELD, FLING, TIMED };

    std::shared_ptr<ListInner> inner;
    WidgetRef item;
    float itemLength = 0;     // of the template as it was set
    int count = 0;            // cells made from the template; 0 with finished widgets
    std::vector<Cell> cells;  // by index: those on the screen, or all finished widgets
    std::function<std::string(int)> kindOf;
    std::vector<Spare> spare;
    const Widget* filling = nullptr;  // measured once, when all its texts are set
    std::vector<Row> rows;
    int columns = 1;
    float rowGap = 0, columnGap = 0;
    // `arranging` is set while the list itself resizes, shows or hides a child, so that
    // childChanged does not answer the list's own doing.
    bool horizontal = false, scroll = true, snap = false, stretch = false, arranging = false;

    static constexpr int NOWHERE = -2;
    WidgetRef inserted;           // also while it is hidden
    int insertedUnder = NOWHERE;  // the cell above it
    float insertedMargin = 0;

    struct Place {
        int row;
        float into;  // from its start
    };
    std::optional<Place> left;  // while there are no rows: where it was with those before
    // Set by forgetPlace: the next updateItemCount then starts at the top instead of keeping the
    // place.
    bool opensAnew = false;

    bool atEnd = false, pulledPast = false;  // told already
    float offset = 0, length = 0;
    unsigned turn = 0;  // a filling inside a filling has done the outer one's work
    // Above 0 while cells are being filled or unfilled; refill does nothing then.
    int depth = 0;

    Motion motion = STILL;
    // Raised when a drag, a fling or a timed scroll begins, so that tick can tell whether a
    // listener has replaced the motion it was working on.
    unsigned run = 0;
    // `pulled` is where the finger would have the list, not halved beyond the ends; `last` is the
    // offset at the previous tick, `heldAt` the one where the drag began, and `rolled` collects
    // parts of wheel notches.
    float velocity = 0, pulled = 0, last = 0, from = 0, to = 0, time = 0, duration = 0, heldAt = 0, rolled = 0;

    bool fromTemplate() const { return count > 0; }
    float along(Size size) const { return horizontal ? size.width : size.height; }
    float across(Size size) const { return horizontal ? size.height : size.width; }
    // Places that need a row. Hidden finished widgets have slot -1 and add nothing here.
    int slots() const {
        if (fromTemplate()) return count;
        int most = 0;
        for (const Cell& cell : cells) most = std::max(most, cell.slot + 1);
        return most;
    }
    void retire(const Cell& cell) {
        cell.widget->removeFromParent(false);  // what moves on it goes on when it comes back
        spare.push_back({cell.item, cell.index, cell.widget});
    }
    // The row at the upper edge of the view and how far it is scrolled in. With rows of 100 and no
    // gaps, offset 250 gives row 2 and 50 into it. In the gap before a row `into` is negative. At
    // the very start there is no place worth keeping.
    std::optional<Place> topRow() const {
        const auto top = std::ranges::find_if(rows, [this](const Row& row) { return row.start + row.length > offset; });
        if (offset <= 0 || top == rows.end()) return std::nullopt;
        return Place{static_cast<int>(top - rows.begin()), offset - top->start};
    }
    bool showsInserted() const { return insertedUnder != NOWHERE; }
    // Of a row's cells that exist.
    float measure(int row) const {
        // Starts at 1 like the shortest row in arrangeItems; otherwise fillCell would see a
        // difference in an empty row and arrange for nothing.
        float longest = 1;
        for (const Cell& cell : cells)
            if (cell.slot / columns == row) longest = std::max(longest, along(cell.widget->getSize()));
        return longest;
    }
    // Binary search by index. The pointer holds only until `cells` changes, which any listener can
    // cause.
    Cell* find(int index) {
        auto at = std::lower_bound(cells.begin(), cells.end(), index, [](const Cell& c, int i) { return c.index < i; });
        return at != cells.end() && at->index == index ? &*at : nullptr;
    }
};

ListView::ListView(std::string name) : Widget(std::move(name)), _state(std::make_unique<State>()) {
    _takesTouches = Takes::YES;
    _state->inner = std::make_shared<ListInner>(*this);
    Node::addChild(_state->inner);
}

ListView::~ListView() = default;

// A cell has changed by itself. It is fitted again, and the rows are arranged anew unless it is
// visible, kept its size and still lies within its row. The cell that is just being filled is left
// to fillCell, which measures it once after its listeners are done.
void ListInner::childChanged(Widget& child) {
    ListView::State& s = *_list._state;
    if (s.arranging) return;
    const Size before = child.getSize();
    _list.fitCell(child);
    if (&child == s.filling) return;
    auto cell = std::find_if(s.cells.begin(), s.cells.end(), [&](auto& c) { return c.widget.get() == &child; });
    const bool shown = cell != s.cells.end() && cell->slot >= 0 && cell->slot / s.columns < std::ssize(s.rows);
    if (shown && child.isVisible() && before == child.getSize() &&
        s.along(before) <= s.rows[cell->slot / s.columns].length)
        return;
    _list.arrangeItems();
    _list.refill();
}

// ---- Filling

void ListView::setItemTemplate(Widget* item) {
    State& s = *_state;
    WidgetRef next = item ? std::static_pointer_cast<Widget>(item->shared_from_this()) : nullptr;
    if (next) {
        // Hidden since only its copies are shown, and marked so that templateFor can find it by
        // name among the children.
        next->setVisible(false);
        next->_isTemplate = true;
    }
    if (next == s.item) return;
    const int count = s.count;
    // clear() puts the old cells among the spares, so the spares can be emptied only after it; the
    // count is kept beforehand because clear() sets it to 0.
    if (count > 0) clear();
    s.spare.clear();
    s.item = std::move(next);
    if (s.item) s.itemLength = s.along(s.item->getSize());
    if (count > 0) setItemCount(count);
}

Widget* ListView::getItemTemplate() const { return _state->item.get(); }

// Begins the list anew at the top with this many records; updateItemCount is the one that keeps
// the place. Less than 0 counts as 0. Existing template cells stay and are only filled again.
void ListView::setItemCount(int count) {
    State& s = *_state;
    count = std::max(0, count);
    if (count > 0 && !s.item) throw std::logic_error("list " + getName() + " has no template to make its items from");
    if (count == 0 || (!s.fromTemplate() && !s.cells.empty())) clear();
    if (count == 0) return;
    // A listener of ItemRemove has already set the list up another way, and its count must win.
    if (!unfillCells()) return;
    s.count = count;
    s.opensAnew = false;
    s.atEnd = false;
    s.rows.clear();
    if (s.item) fitCell(*s.item);
    s.motion = s.motion == State::HELD ? State::HELD : State::STILL;
    s.pulled = 0;
    arrangeItems();
    // The offset goes to 0 before the filling, so that the top rows are made rather than those of
    // the old place. ContainerMoved is told only if it really was elsewhere and no listener has
    // moved the list since.
    const float before = std::exchange(s.offset, 0.f);
    placeInner();
    fillCells();
    if (before != 0 && s.offset == 0) ContainerMoved(0.f);
}

// They keep their place, so that a finger on one still lies on the same record.
bool ListView::unfillCells() {
    State& s = *_state;
    const unsigned turn = ++s.turn;
    // A copy, because listeners may change `cells` during the loop, and because the flags that say
    // whom to tell are cleared in the next line. The result is false if a listener has started
    // another filling.
    const std::vector<State::Cell> former = s.cells;
    for (State::Cell& cell : s.cells) cell.filled = false;
    ++s.depth;  // a cell that a listener changes must not have them filled with records that are gone
    for (const State::Cell& cell : former)
        if (cell.filled && s.turn == turn) ItemRemove(*cell.widget, cell.index);
    --s.depth;
    return s.turn == turn;
}

// Changes the number of records and keeps the place. If the list becomes empty, the row at the top
// is remembered in `left`, and the next call that brings records back returns to it.
void ListView::updateItemCount(int count) {
    State& s = *_state;
    if (count <= 0 || !s.fromTemplate()) {
        const auto place = s.fromTemplate() && !s.opensAnew ? s.topRow() : s.left;
        setItemCount(count);
        // Only now, since clear() inside setItemCount resets `left` by way of setOffset.
        s.left = place;
        return comeBack();
    }
    if (s.opensAnew) return setItemCount(count);
    if (!unfillCells()) return;
    if (count > s.count) s.atEnd = false;
    s.count = count;
    arrangeItems();
    restInside();
}

void ListView::forgetPlace() {
    _state->left.reset();
    _state->opensAnew = true;
    // No record has this index, so takeCell treats these cells as strangers and makes the lists
    // inside them begin anew too.
    for (State::Spare& cell : _state->spare) cell.index = State::NOWHERE;
    for (const NodeRef& child : getChildren()) forgetPlaces(*child);
}

void forgetPlaces(Node& in) {
    // A list goes on into its own children, so the search need not go past it.
    if (auto* list = dynamic_cast<ListView*>(&in)) return list->forgetPlace();
    for (const NodeRef& child : in.getChildren()) forgetPlaces(*child);
}

// How long the top row is shows only when it is filled, so that the first round brings it in.
void ListView::comeBack() {
    State& s = *_state;
    if (!s.fromTemplate() || !s.left) return;
    const State::Place place = *std::exchange(s.left, std::nullopt);
    // The first round aims at the start of the row, the later ones add the distance into it. If
    // row 3 starts at 150 and 20 of it were scrolled away, the aims are 150 and then 170. It ends
    // once the aim is reached or the end of the list no longer moves. With fewer rows than before
    // the last one is taken.
    for (int round = 0; round < SETTLING_ROUNDS; ++round) {
        const int row = std::min(place.row, static_cast<int>(s.rows.size()) - 1);
        const float aim = row < 0 ? 0 : s.rows[row].start + (round > 0 ? place.into : 0);
        const float end = maxOffset();
        goTo(aim);
        if (round > 0 && (s.offset == aim || end == maxOffset())) break;
    }
}

// Puts `count` new records before `index` without moving what is on the screen: the first existing
// cell is the anchor, and the offset follows it.
void ListView::itemsInserted(int index, int count) {
    if (count <= 0) return;
    State& s = *_state;
    index = std::clamp(index, 0, s.count);
    if (s.cells.empty() || !s.fromTemplate()) return updateItemCount(s.count + count);
    if (!unfillCells()) return;
    // With 2 records inserted at 3, record 2 stays 2 and record 3 becomes 5. The values -1 and
    // NOWHERE of insertedUnder lie below any index and stay as they are.
    const auto renumbered = [&](int i) { return i < index ? i : i + count; };
    const auto startOf = [&](int i) { return s.rows[std::min(i, s.count - 1) / s.columns].start - s.offset; };
    const int first = s.cells.front().index;  // the record that must not move
    const int anchor = renumbered(first);
    // Must be taken before the rows and the count change below.
    const float seenAt = startOf(first);

    for (State::Cell& cell : s.cells) cell.slot = cell.index = renumbered(cell.index);
    for (State::Spare& cell : s.spare) cell.index = renumbered(cell.index);
    s.insertedUnder = renumbered(s.insertedUnder);
    // With one column the known lengths just move along. With several, the cells change rows, so
    // the lengths no longer belong to them and are measured again.
    if (s.columns > 1)
        s.rows.clear();
    else
        s.rows.insert(s.rows.begin() + index, count, {0, s.along(s.item->getSize())});
    if (index == s.count) s.atEnd = false;
    const int total = s.count += count;
    arrangeItems();
    // Every filling may reveal new lengths and push the anchor away again, so the offset is
    // corrected until it is off by less than 0.01. The first round fills in any case, as
    // unfillCells has emptied the cells. Another count means that a listener has taken over.
    for (int round = 0; round < SETTLING_ROUNDS && s.count == total; ++round) {
        const float off = startOf(anchor) - seenAt;
        if (round > 0 && std::abs(off) < 0.01f) break;
        shift(off);
        fillCells();
    }
    restInside();
}

// Fills the list after its length has changed. One that is held or on its way finds its ends by itself.
void ListView::restInside() {
    State& s = *_state;
    const float before = s.offset;
    for (int round = 0; round < SETTLING_ROUNDS; ++round) {
        // The aim of a timed scroll must also lie within the new length, or it would run past the
        // end.
        s.to = std::clamp(s.to, 0.f, maxOffset());
        if (s.motion == State::STILL) s.offset = std::clamp(s.offset, 0.f, maxOffset());
        placeInner();
        fillCells();
        if (s.motion != State::STILL || s.offset <= maxOffset()) break;
    }
    if (s.offset != before) ContainerMoved(s.offset);
}

void ListView::setItemKinds(std::function<std::string(int)> kindOf) { _state->kindOf = std::move(kindOf); }

// Without kindOf it is the one template; otherwise the direct child of the list that is marked as
// a template and bears the name of the kind. Throws if there is none.
Widget& ListView::templateFor(int index) const {
    if (!_state->kindOf) return *_state->item;
    const std::string kind = _state->kindOf(index);
    for (const NodeRef& child : _children)
        if (auto* item = dynamic_cast<Widget*>(child.get()); item && item->_isTemplate && item->getName() == kind)
            return *item;
    throw std::logic_error("list " + getName() + " has no template " + kind);
}

int ListView::getItemCount() const {
    return _state->fromTemplate() ? _state->count : static_cast<int>(_state->cells.size());
}

void ListView::refreshVisible() {
    if (_state->fromTemplate() && unfillCells()) fillCells();
}

// Null for a record that has no cell at the moment, which with templates is the case for those out
// of view.
Widget* ListView::getItem(int index) const {
    State::Cell* cell = _state->find(index);
    return cell ? cell->widget.get() : nullptr;
}

void ListView::addItem(WidgetRef item) {
    insertItem(_state->fromTemplate() ? 0 : static_cast<int>(_state->cells.size()), std::move(item));
}

void ListView::insertItem(int index, WidgetRef item) {
    State& s = *_state;
    if (!item) throw std::invalid_argument("list " + getName() + ": no widget to add");
    // Finished widgets and template cells do not mix: the first finished widget drops all records.
    if (s.fromTemplate()) clear();
    index = std::clamp(index, 0, static_cast<int>(s.cells.size()));
    if (index == std::ssize(s.cells)) s.atEnd = false;
    s.inner->addChild(item);
    fitCell(*item);
    // Marked as filled, so that clear() tells ItemRemove about it as well. The indexes after it
    // are renumbered next, which keeps the order that find needs.
    s.cells.insert(s.cells.begin() + index, {index, 0, std::move(item), true});
    for (std::size_t i = index; i < s.cells.size(); ++i) s.cells[i].index = static_cast<int>(i);
    arrangeItems();
}

// Empties the list first and tells ItemRemove last, from a list of its own, so that listeners find
// no old cells in it. Raising `turn` stops a filling that is under way. Template cells become
// spares, finished widgets leave the list.
void ListView::clear() {
    State& s = *_state;
    ++s.turn;
    const bool reuse = s.fromTemplate();
    std::vector<State::Cell> gone;
    gone.swap(s.cells);
    s.count = 0;
    s.atEnd = false;
    for (State::Cell& cell : gone) reuse ? s.retire(cell) : cell.widget->removeFromParent();
    hideInsertedRow();
    arrangeItems();
    setOffset(0);
    for (State::Cell& cell : gone)
        if (cell.filled) ItemRemove(*cell.widget, cell.index);
}

// Makes what has come into view and lets go of what has left it. Listeners may do anything to the list meanwhile.
void ListView::fillCells() {
    State& s = *_state;
    if (!s.fromTemplate()) return;
    if (s.depth > DEEPEST_FILLING) throw std::logic_error("list " + getName() + " is filled again by its own filling");
    // Keeps the list alive should a listener remove it from the screen during the filling.
    const NodeRef alive = weak_from_this().lock();
    struct Depth {
        int& depth;
        explicit Depth(int& d) : depth(d) { ++depth; }
        ~Depth() { --depth; }
    } depth(s.depth);

    const unsigned turn = ++s.turn;
    // Each pass makes or drops one cell at most and then looks at the view again, since the
    // listener it called may have changed rows, offset or count. If `turn` has moved on, a newer
    // filling has finished the work.
    for (;;) {
        const float top = s.offset, bottom = s.offset + viewLength();
        // Rows that touch the view only with their edge are outside. With rows of 100, no gaps,
        // offset 250 and a view of 300, rows 2 to 5 are in; with two columns these are the cells 4
        // to 11.
        auto first =
            std::partition_point(s.rows.begin(), s.rows.end(), [&](auto& r) { return r.start + r.length <= top; });
        auto last = std::partition_point(first, s.rows.end(), [&](auto& r) { return r.start < bottom; });
        const int begin = static_cast<int>(first - s.rows.begin()) * s.columns;
        const int end = std::min(s.count, static_cast<int>(last - s.rows.begin()) * s.columns);

        auto outside = std::find_if(s.cells.begin(), s.cells.end(),
                                    [&](const State::Cell& c) { return c.index < begin || c.index >= end; });
        if (outside != s.cells.end()) {
            // Out of `cells` before ItemRemove is told, as the listener may change the vector; the
            // local copy keeps the widget alive.
            const State::Cell gone = std::move(*outside);
            s.cells.erase(outside);
            s.retire(gone);
            if (gone.filled) ItemRemove(*gone.widget, gone.index);
            if (s.turn != turn) return;
            continue;
        }
        // The cells left are sorted and within the view, so the first one missing or unfilled is
        // the next to fill.
        int next = begin;
        for (const State::Cell& cell : s.cells) {
            if (cell.index != next || !cell.filled) break;
            ++next;
        }
        if (next >= end) return;
        fillCell(next);
        if (s.turn != turn) return;
    }
}

// A filling that runs looks again by itself after every cell.
void ListView::refill() {
    if (_state->depth == 0) fillCells();
}

// Rather the one that has shown this record: the lists in it are where he left them. In another one they begin anew.
WidgetRef ListView::takeCell(Widget& item, int index) {
    auto& spare = _state->spare;
    auto found = std::ranges::find_if(spare, [&](auto& cell) { return cell.item == &item && cell.index == index; });
    const bool hasShownIt = found != spare.end();
    if (!hasShownIt) found = std::ranges::find(spare, &item, &State::Spare::item);
    if (found == spare.end()) {
        // The main template is fitted by setItemCount and arrangeChildren; the ones for other
        // kinds get their size here, before they are copied.
        if (&item != _state->item.get()) fitCell(item);
        return item.clone({});
    }
    WidgetRef widget = std::move(found->widget);
    spare.erase(found);
    if (!hasShownIt) forgetPlaces(*widget);
    widget->forgetHandlers();
    return widget;
}

// Gives one record its cell and has it filled by the listeners of ItemAdd. A cell of the right
// template keeps its widget; one of another kind swaps it for a spare or a new copy.
void ListView::fillCell(int index) {
    State& s = *_state;
    Widget& item = templateFor(index);
    State::Cell* cell = s.find(index);
    if (!cell) {
        auto at = std::find_if(s.cells.begin(), s.cells.end(), [&](auto& c) { return c.index > index; });
        cell = &*s.cells.insert(at, {index, index, nullptr, false});
    }
    // Before ItemAdd, so that a filling started by its listener goes on to the next record instead
    // of this one again.
    cell->filled = true;
    if (cell->item == &item) {
        cell->widget->forgetHandlers();
    } else {
        if (cell->widget) s.retire(*cell);
        cell->item = &item;
        cell->widget = takeCell(item, index);
        cell->widget->setVisible(true);
        s.inner->addChild(cell->widget);
        placeCell(*cell->widget, index, true);
    }
    // Holds the widget through ItemAdd; `cell` may point to nothing valid afterwards and is not
    // used again.
    const WidgetRef widget = cell->widget;
    const int row = index / s.columns;
    // Compared after the filling: if a row above the view was expected at 100 and turns out to be
    // 140 long, the offset moves on by 40 and the view stands still.
    const State::Row before = s.rows[row];
    const Size size = widget->getSize();
    const Widget* outer = std::exchange(s.filling, widget.get());
    ItemAdd(*widget, index);
    s.filling = outer;
    // A listener may have cleared or shortened the list, and then there is no row to measure.
    if (!s.fromTemplate() || row >= std::ssize(s.rows)) return;
    if (pitch() <= 0 && s.measure(row) != s.rows[row].length)
        arrangeItems();
    else if (widget->getSize() != size && getItem(index) == widget.get())
        placeCell(*widget, index, false);
    // A row above the view that turns out longer than expected must not push what the player looks at.
    if (before.start < s.offset && s.rows[row].start == before.start) shift(s.rows[row].length - before.length);
}

// Moves everything that is counted in content positions by the same distance, so that a drag or a
// timed scroll goes on undisturbed. With a pull of -40 and an offset of -20, a shift of 100 leaves
// both at 80. It neither fills nor tells ContainerMoved; that is up to the caller.
void ListView::shift(float distance) {
    State& s = *_state;
    if (distance == 0) return;
    if (s.pulled < 0) s.pulled /= 2;  // the half of a pull that the list did not follow is not owed afterwards
    for (float* place : {&s.offset, &s.pulled, &s.last, &s.from, &s.to}) *place += distance;
    placeInner();
}

// ---- Arranging

void ListView::fitCell(Widget& cell) {
    // Gives a cell its size from its arrangement, the width of a column and, in a stretched list,
    // the fixed length of a row. A widget without an arrangement keeps its size.
    State& s = *_state;
    if (!cell._arrangement) return;
    const Insets padding = _arrangement ? _arrangement->padding : Insets{};
    const Size room{getWidth() - padding.across(), getHeight() - padding.down()};
    const int columns = &cell == s.inserted.get() ? 1 : s.columns;
    // In a list 320 wide with padding of 10 on both sides, three columns and gaps of 15 leave (300
    // - 30) / 3 = 90 for each. The inserted row counts as a single column and may take the whole
    // room.
    const float column = std::max(1.f, (s.across(room) - s.columnGap * (columns - 1)) / columns);
    const float fixed = pitch();
    const bool wide = (cell._arrangement->width == Extent::FILL && !cell._ownWidth) || (s.stretch && s.horizontal);
    const bool high = (cell._arrangement->height == Extent::FILL && !cell._ownHeight) || (s.stretch && !s.horizontal);
    Size size = arrange::wanted(cell, s.horizontal ? fixed : column);
    if (wide && (!s.horizontal || fixed > 0)) size.width = s.horizontal ? fixed : column;
    if (high && (s.horizontal || fixed > 0)) size.height = s.horizontal ? column : fixed;
    // setContentSize could otherwise come back through childChanged. The old value is restored
    // rather than set to false, as the caller may be arranging too.
    const bool arranging = std::exchange(s.arranging, true);
    cell.setContentSize(size);
    if (cell._unarranged) cell.arrangeChildren(false);
    s.arranging = arranging;
}

void ListView::relayoutItems() {
    for (State::Cell& cell : _state->cells) fitCell(*cell.widget);
    arrangeItems();
    refill();
}

// Computes slots, row lengths and row starts for the whole list, then the size of the inner
// container, and places the cells that exist. It makes no cells, so callers fill afterwards.
void ListView::arrangeItems() {
    State& s = *_state;
    if (!s.fromTemplate()) {
        int slot = 0;
        for (State::Cell& cell : s.cells) cell.slot = cell.widget->isVisible() ? slot++ : -1;
    }
    const int count = s.slots();
    // After the count has shrunk, cells beyond it still exist until fillCells drops them; they
    // have no row any more.
    const auto placed = [count](const State::Cell& cell) { return cell.slot >= 0 && cell.slot < count; };
    const float fixed = pitch();
    // Rounded up: 7 cells in 3 columns need 3 rows. New rows get the fixed length or that of the
    // template as a first guess.
    s.rows.resize((count + s.columns - 1) / s.columns, {0, fixed > 0 ? fixed
                                                           : s.item  ? s.along(s.item->getSize())
                                                                     : 0});
    if (fixed > 0) {
        for (State::Row& row : s.rows) row.length = fixed;  // the list may have grown with the screen
    } else {
        // Only rows that have cells are measured again; the others keep the length they last had,
        // which keeps the offset meaningful for rows out of view.
        for (const State::Cell& cell : s.cells)
            if (placed(cell)) s.rows[cell.slot / s.columns].length = 0;
        for (const State::Cell& cell : s.cells) {
            if (!placed(cell)) continue;
            float& length = s.rows[cell.slot / s.columns].length;
            length = std::max(length, s.along(cell.widget->getSize()));
        }
    }
    const Insets padding = _arrangement ? _arrangement->padding : Insets{};
    float at = s.horizontal ? padding.left : padding.top;
    const int rowOfInserted = s.showsInserted() ? rowAbove(s.insertedUnder) : State::NOWHERE;
    auto putInserted = [&](int row) {
        if (row != rowOfInserted) return;
        const Size size = s.inserted->getSize();
        // The margin takes the place of the gap above. If row 0 ends at 100 with a gap of 10 and a
        // margin of 4, `at` goes from 110 to 104; a widget of 50 then ends at 154 and row 1 starts
        // at 164.
        at += s.insertedMargin - (row >= 0 ? s.rowGap : 0);
        placeItem(*s.inserted, at, (s.across(getSize()) - s.across(size)) / 2, false);
        at += s.along(size) + s.rowGap;
    };
    // Above the first row, and also the place of the inserted row while there are no rows, as
    // rowAbove then gives -1.
    putInserted(-1);
    for (std::size_t row = 0; row < s.rows.size(); ++row) {
        State::Row& here = s.rows[row];
        here.length = std::max(here.length, 1.f);  // or a list of nothing would show endless rows
        here.start = at;
        at += here.length + s.rowGap;
        putInserted(static_cast<int>(row));
    }
    if (!s.rows.empty() || s.showsInserted()) at -= s.rowGap;
    s.length = at + (s.horizontal ? padding.right : padding.bottom);
    s.inner->setContentSize(s.horizontal ? Size{s.length, getHeight()} : Size{getWidth(), s.length});
    for (const State::Cell& cell : s.cells)
        if (placed(cell)) placeCell(*cell.widget, cell.slot, false);
    placeInner();
    if (s.offset > maxOffset()) setTicking(true);  // to rest inside, unless it grows again at once
}

// For finished widgets the cell is an index and has to be turned into its slot, since hidden ones
// before it take no place. A cell beyond the end counts as the last row.
int ListView::rowAbove(int insertedCell) const {
    const State& s = *_state;
    if (insertedCell < 0) return -1;
    State::Cell* cell = s.fromTemplate() ? nullptr : _state->find(insertedCell);
    const int slot = cell ? cell->slot : insertedCell;
    return std::min(slot / s.columns, static_cast<int>(s.rows.size()) - 1);
}

void ListView::placeCell(Widget& cell, int slot, bool anew) {
    State& s = *_state;
    const State::Row& row = s.rows[slot / s.columns];
    const Insets padding = _arrangement ? _arrangement->padding : Insets{};
    const float near = s.horizontal ? padding.top : padding.left, far = s.horizontal ? padding.bottom : padding.right;
    const float room = s.across(getSize()) - near - far;
    const Size size = cell.getSize();
    const float width = s.fromTemplate() ? s.across(s.item->getSize()) : s.columns == 1 ? s.across(size) : widestItem();
    const float block = width * s.columns + s.columnGap * (s.columns - 1);
    // The columns are centred as a block. Three of 90 with gaps of 10 make 290, which leaves 15 on
    // each side of 320; slot 4 is in column 1 and starts at 15 + 100 = 115. A block wider than the
    // room starts at the near edge.
    const float across = near + std::max(0.f, (room - block) / 2) + (slot % s.columns) * (width + s.columnGap);
    // Only rows of a fixed length centre their cells; elsewhere cells begin at the start of the
    // row.
    const float spare = pitch() > 0 ? (row.length - s.along(size)) / 2 : 0;
    placeItem(cell, row.start + spare, across + (width - s.across(size)) / 2, anew);
}

float ListView::widestItem() const {
    float widest = 0;
    for (const State::Cell& cell : _state->cells) widest = std::max(widest, _state->across(cell.widget->getSize()));
    return widest;
}

// Positions count from the upper left of the inner container. What a screen has moved itself stays there until the
// list has another place for it.
void ListView::placeItem(Widget& item, float along, float across, bool anew) {
    const State& s = *_state;
    const Vec2 corner = s.horizontal ? Vec2{along, across} : Vec2{across, along};
    const Vec2 anchor = item.getAnchorPoint();
    // From the corner to the anchor point, with y upwards: a widget of 100 by 40 with its anchor
    // in the middle and its corner at (10, 200) gets the position (60, -220).
    const Vec2 at{corner.x + anchor.x * item.getWidth(), -corner.y - (1 - anchor.y) * item.getHeight()};
    if (!anew && at == item._arrangedAt && item.getVAlign() == VAlign::TOP) return;
    item.setAlignment(HAlign::LEFT, VAlign::TOP);
    item._arrangedAt = at;
    item.setPosition(at);
}

// Scrolling moves only the container, upwards or to the left by the offset; the cells keep their
// positions in it.
void ListView::placeInner() {
    const State& s = *_state;
    s.inner->setPosition(s.horizontal ? Vec2{-s.offset, 0} : Vec2{0, s.offset});
}

void ListView::setInsertedRow(int cell, WidgetRef widget, float margin) {
    State& s = *_state;
    if (!widget) return hideInsertedRow();
    if (s.inserted && s.inserted != widget) s.inserted->removeFromParent();
    // Set before fitCell, which recognises the inserted widget by it and gives it the full width.
    s.inserted = widget;
    s.insertedUnder = std::max(-1, cell);
    s.insertedMargin = margin;
    // Adding and showing the widget would make childChanged arrange the list before the widget has
    // been fitted.
    const bool arranging = std::exchange(s.arranging, true);
    widget->_isTemplate = false;
    if (widget->getParent() != s.inner.get()) s.inner->addChild(widget);
    widget->setVisible(true);
    s.arranging = arranging;
    fitCell(*widget);
    arrangeItems();
    refill();
}

// The widget stays in the container, hidden, for the next time. The content becomes shorter, so
// goTo brings the offset back within its end.
void ListView::hideInsertedRow() {
    State& s = *_state;
    if (!s.showsInserted()) return;
    s.insertedUnder = State::NOWHERE;
    const bool arranging = std::exchange(s.arranging, true);
    s.inserted->setVisible(false);
    s.arranging = arranging;
    arrangeItems();
    goTo(s.offset);
    refill();
}

// -1 stands for a place above the first row, NOWHERE for no inserted row.
int ListView::getInsertedCell() const { return _state->insertedUnder; }

void ListView::setColumns(int columns) {
    if (columns == _state->columns) return;
    _state->columns = std::max(1, columns);
    // The lengths belong to rows of other cells and would be wrong guesses for the new ones.
    _state->rows.clear();
    arrangeChildren(false);
}

void ListView::setSpacing(float rows, float columns) {
    if (rows == _state->rowGap && columns == _state->columnGap) return;
    _state->rowGap = rows;
    _state->columnGap = columns;
    arrangeChildren(false);
}

void ListView::setHorizontal(bool horizontal) {
    if (horizontal == _state->horizontal) return;
    _state->horizontal = horizontal;
    _state->rows.clear();
    arrangeChildren(false);
}

// The list itself was resized or set up another way.
void ListView::arrangeChildren(bool) {
    State& s = *_state;
    _unarranged = false;
    arrange::children(*this, false);  // templates that lie in the list
    // Before the cells, because arrangeItems takes the length of new rows from the template and
    // placeCell the width of the columns.
    if (s.item && s.fromTemplate()) fitCell(*s.item);
    if (s.showsInserted()) fitCell(*s.inserted);
    // takeCell gives out spares without fitting them, so they have to follow a new size of the
    // list here.
    for (const State::Spare& cell : s.spare) fitCell(*cell.widget);
    relayoutItems();
    if (s.motion == State::STILL) goTo(s.offset);
}

// ---- Scrolling

bool ListView::isHorizontal() const { return _state->horizontal; }
bool ListView::isScrollEnabled() const { return _state->scroll; }
void ListView::setSnap(bool snap) { _state->snap = snap; }

void ListView::setStretch(bool stretch) {
    if (std::exchange(_state->stretch, stretch) != stretch) arrangeChildren(false);
}

// The length that all rows share in a stretched list, or 0 if each row has its own. A view of 330
// with 4 rows and gaps of 10 gives (330 - 30) / 4 = 75; with 10 rows that would be 24, so a
// template of 60 keeps its 60 and the list scrolls. It uses itemLength, as fitCell stretches the
// template itself.
float ListView::pitch() const {
    const State& s = *_state;
    if (!s.stretch || !s.fromTemplate()) return 0;
    const int rows = (s.count + s.columns - 1) / s.columns;
    return std::max(s.itemLength, (viewLength() - s.rowGap * (rows - 1)) / rows);
}

float ListView::getOffset() const { return _state->offset; }
Size ListView::getInnerSize() const { return _state->inner->getSize(); }
float ListView::viewLength() const { return _state->along(getSize()); }
float ListView::maxOffset() const { return std::max(0.f, _state->length - viewLength()); }
float ListView::speed() const { return _state->velocity; }
bool ListView::isAtBottom() const { return _state->offset >= maxOffset() - BOTTOM_REACH; }

void ListView::setScrollEnabled(bool enabled) {
    _state->scroll = enabled;
    if (!enabled) letGo();
}

void ListView::letGo() {
    // Without speed endDrag cannot start a fling, nor look for a row further on.
    _state->velocity = 0;
    endDrag();
}

// Takes the offset as it is, also beyond the ends, since pulls and flings need that; goTo is the
// one that keeps it inside. Listeners hear of s.offset, because the filling may have shifted it
// meanwhile.
void ListView::moveTo(float offset) {
    State& s = *_state;
    if (offset == s.offset) return;
    const NodeRef alive = weak_from_this().lock();
    const bool onwards = offset > s.offset;
    s.offset = offset;
    placeInner();
    refill();
    ContainerMoved(s.offset);
    tellEnds(onwards);
}

// Tells of each end once per arrival. With a largest offset of 500, ReachedEnd comes at 490 and
// again only after the list was further up or has grown. A list that fits its view never gets
// there. As the list follows a pull at half the way, PulledPastStart needs more than 30 units of
// finger from the start.
void ListView::tellEnds(bool onwards) {
    State& s = *_state;
    if (!isAtBottom()) s.atEnd = false;
    if (s.offset >= 0) s.pulledPast = false;
    if (onwards && s.offset > 0 && isAtBottom() && !std::exchange(s.atEnd, true)) ReachedEnd();
    if (s.offset < -PULL_REACH && s.motion == State::HELD && !std::exchange(s.pulledPast, true)) PulledPastStart();
}

void ListView::setOffset(float offset) {
    // A place asked for outright replaces the remembered one; the list's own corrections use goTo
    // and leave it.
    _state->left.reset();
    goTo(offset);
}

void ListView::goTo(float offset) {
    State& s = *_state;
    offset = std::clamp(offset, 0.f, maxOffset());
    s.pulled += offset - s.offset;  // a finger that holds the list goes on from here
    if (s.motion != State::HELD) s.motion = State::STILL;
    moveTo(offset);
}

void ListView::scrollTo(float offset, float seconds) {
    State& s = *_state;
    offset = std::clamp(offset, 0.f, maxOffset());
    if (seconds <= 0) {
        setOffset(offset);
        AutoScrollEnded();
        return;
    }
    // Only sets the course; tick does the moving.
    s.motion = State::TIMED;
    ++s.run;
    s.from = s.offset;
    s.to = offset;
    s.time = 0;
    s.duration = seconds;
    setTicking(true);
}

void ListView::jumpToTop() { setOffset(0); }

void ListView::jumpToBottom() {
    // Filling the last rows may change their lengths and with them the end, so it jumps again
    // until the end stays put.
    for (int round = 0; round < SETTLING_ROUNDS; ++round) {
        const float end = maxOffset();
        setOffset(end);
        if (maxOffset() == end && _state->offset == end) break;
    }
}

void ListView::jumpToItem(int index) {
    State& s = *_state;
    State::Cell* cell = s.fromTemplate() ? nullptr : s.find(index);
    // For finished widgets the row follows from the slot. A hidden one has slot -1 and is not
    // jumped to.
    const int slot = cell ? cell->slot : index;
    const int row = slot / s.columns;
    if (slot >= 0 && row < static_cast<int>(s.rows.size())) setOffset(s.rows[row].start);
}

bool ListView::stopMoving() {
    State& s = *_state;
    const bool moving = s.motion == State::FLING || s.motion == State::TIMED;
    if (!moving) return false;
    s.motion = State::STILL;
    AutoScrollEnded();
    return true;
}

void ListView::beginDrag() {
    State& s = *_state;
    // Then heldAt stays, so that PageView still counts from the page where the first drag began.
    const bool goesOn = s.motion == State::HELD || s.motion == State::TIMED;  // what another finger has begun
    if (!goesOn) s.heldAt = s.offset;
    s.motion = State::HELD;
    ++s.run;
    s.velocity = 0;
    s.pulled = s.last = s.offset;
    setTicking(true);
}

void ListView::drag(float distance) {
    State& s = *_state;
    if (s.motion != State::HELD) beginDrag();
    s.left.reset();
    // Sums up the finger's way, from which the offset is worked out anew each time. With an end of
    // 500, a pull to 540 shows 520, and pulling back follows the same line.
    s.pulled += distance;
    const float end = maxOffset();
    // Beyond its ends the list follows at half the way.
    moveTo(s.pulled < 0 ? s.pulled / 2 : s.pulled > end ? end + (s.pulled - end) / 2 : s.pulled);
}

// In this order: back inside if pulled past an end, to a row if the list snaps, rest if slow, and
// otherwise a fling.
void ListView::endDrag() {
    State& s = *_state;
    if (s.motion != State::HELD) return;
    s.motion = State::STILL;
    const float inside = std::clamp(s.offset, 0.f, maxOffset());
    if (inside != s.offset) return scrollTo(inside, SPRING_TIME);
    if (s.snap && !s.rows.empty()) {
        // Where a fling would come to rest: a speed that decays at 3.2 per second covers speed /
        // 3.2, so 320 units a second lead 100 further.
        const float aim = s.offset + s.velocity / SLOWING;
        auto nearer = [&](auto& a, auto& b) { return std::abs(a.start - aim) < std::abs(b.start - aim); };
        return scrollTo(std::min_element(s.rows.begin(), s.rows.end(), nearer)->start, SPRING_TIME);
    }
    if (std::abs(s.velocity) < FLING_SPEED) return;
    s.motion = State::FLING;
    ++s.run;
    setTicking(true);
}

// A short pull by a finger; what rests at the start of rows or pages goes on by one of them.
void ListView::roll(float notches) {
    State& s = *_state;
    if (!s.snap) {
        // beginDrag sets the speed to 0 and no tick comes between, so endDrag does not fling; it
        // only springs back from beyond an end.
        stopMoving();
        beginDrag();
        drag(notches * NOTCH);
        return endDrag();
    }
    if (s.motion == State::TIMED || s.rolled * notches < 0) s.rolled = 0;
    if (s.motion == State::TIMED) return;
    // Fine wheels send parts of a notch: 0.3 does nothing yet, another 0.3 makes 0.6 and moves one
    // row. Turning back starts the sum anew, and so does a movement that is still running.
    s.rolled += notches;
    if (std::abs(s.rolled) < 0.5f) return;
    const bool onwards = std::exchange(s.rolled, 0) > 0;
    float aim = s.offset;
    // Backwards it takes the last row that starts before the offset, onwards the first one after
    // it. The tolerance of 1 keeps the row at which the list already rests from being chosen.
    for (const State::Row& row : s.rows) {
        if (!onwards && row.start < s.offset - 1) aim = row.start;
        if (!onwards || row.start <= s.offset + 1) continue;
        aim = row.start;
        break;
    }
    scrollTo(aim, SPRING_TIME);
}

void ListView::tick(float seconds) {
    State& s = *_state;
    const unsigned run = s.run;
    auto finish = [&] {
        if (s.run != run) return;  // a listener has sent it elsewhere
        s.motion = State::STILL;
        AutoScrollEnded();
    };
    switch (s.motion) {
        case State::STILL:
            // Off first, since restInside may lead to arrangeItems, which asks for another tick
            // when the list is still too far down.
            setTicking(false);
            restInside();
            break;
        case State::HELD:
            // Goes halfway to the speed just measured, so that one uneven tick counts less: 10
            // units in 0.02 seconds are 500 a second and raise a speed of 0 to 250.
            if (seconds > 0) s.velocity += ((s.offset - s.last) / seconds - s.velocity) * 0.5f;
            s.last = s.offset;
            break;
        case State::FLING: {
            const bool outside = s.offset < 0 || s.offset > maxOffset();
            moveTo(s.offset + s.velocity * seconds);
            // Exponential, so that the slowing does not depend on how long the ticks are. Beyond
            // an end it is 8 times as strong, and below 250 units a second the list springs back.
            s.velocity *= std::exp(-(outside ? 8 : 1) * SLOWING * seconds);
            if (std::abs(s.velocity) > (outside ? 10 * REST_SPEED : REST_SPEED) || s.run != run) break;
            if (outside)
                scrollTo(s.offset, SPRING_TIME);
            else
                finish();
            break;
        }
        case State::TIMED: {
            s.time += seconds;
            // Fast at first and gentle at the end: at half the time a quarter of the way is left,
            // so from 0 to 100 it stands at 75. The last step sets the exact aim.
            const float left = 1 - std::min(1.f, s.time / s.duration);
            moveTo(left <= 0 ? s.to : s.to + (s.from - s.to) * left * left);
            if (left <= 0) finish();
            break;
        }
    }
}

// ---- Widget

// Marks that stick out of a list which has no need to scroll stay whole.
bool ListView::clipsChildren() const { return _state->offset != 0 || _state->length > viewLength() + 0.5f; }

void ListView::visitChildren(const DrawContext& context) {
    const Rect view{0, 0, getWidth(), getHeight()};
    if (!clipsChildren()) return Widget::visitChildren(context);
    context.renderer.pushClip(context.world, view);
    Widget::visitChildren(context);
    context.renderer.popClip();
}

void ListView::removeAllEvents() {
    Widget::removeAllEvents();
    ItemAdd.disconnectAll();
    ItemRemove.disconnectAll();
    ContainerMoved.disconnectAll();
    for (auto* signal : {&AutoScrollEnded, &ReachedEnd, &PulledPastStart}) signal->disconnectAll();
    // A function from outside as well, and let go of with the listeners.
    _state->kindOf = nullptr;
}

// Takes over the settings only; offset, records and kindOf stay out of the copy.
void ListView::copyFrom(const Widget& other) {
    Widget::copyFrom(other);
    const State& from = *static_cast<const ListView&>(other)._state;
    State& s = *_state;
    s.columns = from.columns;
    s.rowGap = from.rowGap;
    s.columnGap = from.columnGap;
    s.horizontal = from.horizontal;
    s.scroll = from.scroll;
    s.snap = from.snap;
    s.stretch = from.stretch;
}

void ListView::copyChildren(const Widget& from, const Copier& copy) {
    const State& other = *static_cast<const ListView&>(from)._state;
    // Cells made from a template are not copied, since they come from filling. The inner container
    // is left out below because the copy has made its own.
    if (!other.fromTemplate())
        for (const State::Cell& cell : other.cells) addItem(copy(*cell.widget));
    for (const NodeRef& child : from.getChildren())
        if (auto* widget = dynamic_cast<const Widget*>(child.get()); widget && child != other.inner)
            Node::addChild(copy(*widget), widget->getOrder());
}

// ---- Pages

PageView::PageView(std::string name) : ListView(std::move(name)) {
    setHorizontal(true);
    setSnap(true);
}

// The page nearest to the offset: at a pitch of 320, offset 470 is page 1. Without a fixed pitch
// it is 0.
int PageView::getCurrentPage() const {
    const float width = pitch();
    return width > 0 ? std::max(0, static_cast<int>(std::lround(getOffset() / width))) : 0;
}

void PageView::jumpToPage(int page) { setOffset(page * pitch()); }
void PageView::scrollToPage(int page, float seconds) { scrollTo(page * pitch(), seconds); }

// Decides by distance alone, not by speed, and turns one page at most. With a pitch of 320 and a
// drag begun at 320, letting go at 425 has moved 105 and goes on to page 2; at 400 it is 80 and
// page 1 comes back.
void PageView::endDrag() {
    State& s = *_state;
    if (s.motion != State::HELD || pitch() <= 0) return;
    const int page = static_cast<int>(std::lround(s.heldAt / pitch()));
    const float moved = s.offset - page * pitch();
    const bool turned = std::round(std::abs(moved)) >= PAGE_TURN;
    const int target = turned ? page + (moved > 0 ? 1 : -1) : page;
    s.motion = State::STILL;
    // Clamped, so that a pull past the first or last page returns to it.
    if (moved != 0) scrollToPage(std::clamp(target, 0, std::max(0, getItemCount() - 1)));
}

}  // namespace nx
