/*
 * Finds widgets by name under a root and sets what they show, fills lists and rows, and drives
 * tabs. Setters of text and progress first stop the countdown that runs on the widget, which would
 * otherwise write over them a second later. Rows come from showCells, which hands a ListView its
 * fill to keep and makes copies of the first child in other containers. Both kinds of tabs share
 * mark, which sets the states and moves the marker.
 */
#include "core/mvc/Cell.h"

#include <algorithm>
#include <cmath>
#include <stdexcept>
#include <utility>

#include "core/GameMode.h"
#include "core/managers/UIManager.h"
#include "core/mvc/Countdowns.h"
#include "core/mvc/EmptyList.h"
#include "core/utils/ColorUtil.h"
#include "core/utils/UIUtil.h"
#include "platform/widget/Arrangement.h"
#include "platform/widget/Caption.h"
#include "platform/widget/ListView.h"
#include "platform/widget/Widgets.h"

namespace corvanth {
namespace {

constexpr std::string_view EMPTY_LINE = "lab_emptyList", EMPTY_PICTURE = "com_empty_list";
constexpr float EMPTY_FONT = 24;
constexpr nx::Size EMPTY_PICTURE_SIZE{288, 168};
constexpr std::string_view TAB_MARKER = "img_select";
constexpr int MOST_COPIES = 200;  // all of which exist: what may be longer is a ListView
enum TabState { CHOSEN, UNCHOSEN };

using Fill = std::function<void(Cell, int)>;

// A snapshot, so a caller may add or remove children while it walks the result. Child nodes that
// are no widgets are left out.
std::vector<nx::Widget*> childrenOf(const nx::Widget& parent) {
    std::vector<nx::Widget*> children;
    for (const nx::NodeRef& child : parent.getChildren())
        if (auto* widget = dynamic_cast<nx::Widget*>(child.get())) children.push_back(widget);
    return children;
}

using Tabs = std::vector<nx::StateContainer*>;

// Keeps the order of the names: a tab's position here is the index that handlers hear and, over a
// PageView, its page.
Tabs tabsOf(const Cell& view, std::initializer_list<Cell::Name> names) {
    Tabs tabs;
    for (const Cell::Name name : names) tabs.push_back(&view.get<nx::StateContainer>(name));
    return tabs;
}

// Where in its row a tab begins, with what the layout has put around it, and how wide that is.
struct Slot {
    nx::Widget* marker = nullptr;
    float left = 0, width = 0;
};

// Climbs from the tab until an ancestor has the marker among its children. By then slot is that
// ancestor's own child, the tab itself or a wrapper around it, so the result is measured in the
// marker's row. Without a marker all the way up, the result has a null one.
Slot slotOf(nx::Widget& tab) {
    nx::Widget* slot = &tab;
    for (nx::Widget* row = tab.getParentWidget(); row; slot = std::exchange(row, row->getParentWidget()))
        for (nx::Widget* child : childrenOf(*row))
            if (child->getName() == TAB_MARKER) {
                // The alignment's number, halved, says where in the row x counts from. With 1 in a
                // row 400 wide that is 200; a slot 100 wide at x -50 with its anchor at 0.5 then
                // begins at 200 - 50 - 50 = 100.
                const float origin = static_cast<float>(slot->getHAlign()) / 2 * row->getWidth();
                return {child, origin + slot->getX() - slot->getAnchorPoint().x * slot->getWidth(), slot->getWidth()};
            }
    return {};
}

// Between two tabs while their pages turn.
void mark(const Tabs& tabs, float place) {
    // A place of 1.25 leaves tab 1 chosen and puts the marker a quarter of the way from tab 1 to
    // tab 2, in position and in width. A whole number puts it squarely on one tab.
    const int chosen = static_cast<int>(std::lround(place));
    for (int i = 0; i < std::ssize(tabs); ++i) tabs[i]->setState(i == chosen ? CHOSEN : UNCHOSEN);
    const int before = static_cast<int>(place);
    // Throws when there are no tabs or the place lies past the last one.
    const Slot from = slotOf(*tabs.at(before));
    if (!from.marker) return;
    // On the last tab there is no next one, so it stands in for both ends and the marker stays
    // put.
    const Slot to = slotOf(*tabs[std::min<std::size_t>(before + 1, tabs.size() - 1)]);
    from.marker->setWidth(std::lerp(from.width, to.width, place - before));
    from.marker->setX(std::lerp(from.left, to.left, place - before));
}

// The list holds the new label as its child, so the returned reference is good for as long as it
// stays there.
nx::Label& addEmptyLine(nx::ListView& list) {
    const auto line = std::make_shared<nx::Label>(std::string(EMPTY_LINE));
    line->setFontSize(EMPTY_FONT);
    line->setTextColor(ColorUtil::GRAY);
    line->setAlignment(nx::HAlign::CENTER, nx::VAlign::CENTER);
    line->setAnchorPoint({0.5f, 0.5f});
    list.addChild(line);
    // Measured just once, when the line is made: a list that grows later gets no picture.
    if (list.getHeight() < ROOM_FOR_EMPTY_PICTURE) return *line;

    const auto picture = std::make_shared<nx::Picturebox>();
    picture->setImage(EMPTY_PICTURE);
    picture->setSize(EMPTY_PICTURE_SIZE);
    picture->setAlignment(nx::HAlign::CENTER, nx::VAlign::TOP);
    picture->setAnchorPoint({0.5f, 0});
    // Hung on the line and not on the list, so that showEmptyLine has a single widget to show or
    // hide.
    line->addChild(picture);
    return *line;
}

// The line is made the first time it is needed and then used again. The cast relies on nothing but
// a label bearing that name in the list.
void showEmptyLine(nx::ListView& list) {
    const std::string& text = list.getParam(EMPTY_PARAM);
    const bool shows = list.getItemCount() == 0 && !text.empty();
    auto* line = static_cast<nx::Label*>(findChild(list, EMPTY_LINE));
    // Comes before the return, so that a line from an earlier, empty showing goes away once there
    // are rows or the text is empty.
    if (line) line->setVisible(shows);
    if (!shows) return;
    if (!line) line = &addEmptyLine(list);
    line->setText(text);
    line->sizeToText(list.getWidth());
}

void fillList(nx::ListView& list, int count, Fill fill) {
    list.ItemAdd.bind(std::move(fill));
    // A cell that leaves may come back with another row, and the old row's countdown must not go
    // on writing into it.
    list.ItemRemove.bind([](Cell cell, int) { cell.stopCountdowns(); });
    list.updateItemCount(count);
    // Last, since it goes by the item count that was just set.
    showEmptyLine(list);
}

// The copies that stay keep their place, so that a finger on one still lies on it.
void repeatFirstChild(nx::Widget& parent, int count, const Fill& fill) {
    // The first child is the model, hidden and never filled. Nameless children after it count as
    // copies from earlier calls; named ones belong to the layout and are left alone. A clone must
    // therefore stay nameless, or the next call would not find it and would add more.
    std::vector<nx::Widget*> copies = childrenOf(parent);
    if (copies.empty()) throw std::runtime_error(parent.getName() + " has no child to repeat");
    nx::Widget& model = *copies.front();
    model.setVisible(false);
    count = std::clamp(count, 0, MOST_COPIES);
    copies.erase(copies.begin());
    std::erase_if(copies, [](const nx::Widget* child) { return !child->getName().empty(); });
    nx::arrange::after(parent, [&] {
        // Surplus goes from the back: with 5 copies and a count of 3, the last two leave and the
        // first three stay where they are.
        for (; std::ssize(copies) > count; copies.pop_back()) copies.back()->removeSelf();
        while (std::ssize(copies) < count) {
            const nx::WidgetRef copy = model.clone({});
            parent.addChild(copy);
            copies.push_back(copy.get());
        }
        // The model was hidden before it was cloned, so its copies have to be shown.
        for (nx::Widget* copy : copies) copy->setVisible(true);
    });
    nx::arrange::after(parent, [&] {
        for (int index = 0; index < count; ++index) {
            const Cell cell(*copies[static_cast<std::size_t>(index)]);
            // A copy that stayed still has the countdowns and handlers of its former row. A fill
            // that sets none for the new row would leave those at work.
            cell.stopCountdowns();
            cell.root().forgetHandlers();
            fill(cell, index);
        }
    });
}

}  // namespace

// Stops countdowns on labels inside the widget as well, such as a button's caption.
void Cell::setText(Name name, std::string_view text) const {
    nx::Widget& widget = get(name);
    Game->UI.countdowns().stopWithin(widget);
    if (!nx::showCaption(widget, text)) throw std::runtime_error(widget.getName() + " shows no text");
}

void Cell::setText(Name name, std::string_view text, nx::ColourValue color) const {
    setText(name, text);
    setTextColor(name, color);
}

void Cell::setTextOrHide(Name name, std::string_view text) const {
    setText(name, text);
    setVisible(name, !text.empty());
}

// An edit box is tried first with find, which gives null for other widgets; what is neither that
// nor a label ends in get.
const std::string& Cell::getText(Name name) const {
    if (const auto* box = find<nx::EditBox>(name)) return box->getText();
    return get<nx::Label>(name).getText();
}

void Cell::setTextColor(Name name, nx::ColourValue color) const { get<nx::Label>(name).setTextColor(color); }
void Cell::setImage(Name name, std::string_view picture) const { get<nx::Picturebox>(name).setImage(picture); }
void Cell::setVisible(Name name, bool visible) const { get(name).setVisible(visible); }
void Cell::setGray(Name name, bool gray) const { get(name).setGray(gray); }

void Cell::setWidgetEnabled(Name name, bool enabled) const {
    nx::Widget& widget = get(name);
    widget.setEnabled(enabled);
    widget.setGray(!enabled);
}

void Cell::setState(Name name, int state) const {
    if (auto* picture = find<nx::StatePicture>(name)) return picture->setState(state);
    get<nx::StateContainer>(name).setState(state);
}

void Cell::setProgress(Name name, double value, double maximum) const {
    auto& bar = get<nx::ProgressBar>(name);
    Game->UI.countdowns().stopWithin(bar);
    bar.setMaximum(maximum);
    bar.setValue(value);
}

void Cell::setStars(Name name, int stars) const { get<nx::StarBar>(name).setStars(stars); }
void Cell::setChecked(Name name, bool checked) const { get<nx::Checkbox>(name).setSelected(checked); }
bool Cell::isChecked(Name name) const { return get<nx::Checkbox>(name).isSelected(); }
void Cell::setBadge(Name name, int count) const { Game->UIUtil.setRedDocVisible(&get(name), count); }

void Cell::setPrice(Name name, std::string_view caption, std::int64_t coins) const {
    Game->UIUtil.setPriceButton(&get(name), caption, coins);
}

void Cell::bindClick(Name name, std::function<void()> handler) const { cell(name).bindClick(std::move(handler)); }

void Cell::bindClick(std::function<void()> handler) const {
    _root->Clicked.bind([handler = std::move(handler)](nx::Widget&) { handler(); });
}

// The first choice and the taps run the same closure: it marks the tab, then calls onChoose. It
// doesn't compare with the tab chosen before, so a tap on that one calls onChoose again.
void Cell::showTabs(std::initializer_list<Name> tabs, int chosen, std::function<void(int)> onChoose) const {
    const Tabs looks = tabsOf(*this, tabs);
    const auto choose = [looks, onChoose = std::move(onChoose)](int index) {
        mark(looks, index);
        onChoose(index);
    };
    for (int i = 0; i < std::ssize(looks); ++i) Cell(*looks[i]).bindClick("btn_up", [choose, i] { choose(i); });
    choose(chosen);
}

void Cell::showPagedTabs(Name pages, std::initializer_list<Name> tabs, PageTurns turns) const {
    auto& book = get<nx::PageView>(pages);
    const Tabs looks = tabsOf(*this, tabs);
    // A tap only asks the pages to move; the marker follows from their movement. With an onTap of
    // the caller's, the tabs therefore don't change until something turns the pages.
    if (!turns.onTap) turns.onTap = [&book](int page) { book.scrollToPage(page); };
    for (int i = 0; i < std::ssize(looks); ++i)
        Cell(*looks[i]).bindClick("btn_up", [onTap = turns.onTap, i] { onTap(i); });
    const auto follow = [&book, looks, onPage = std::move(turns.onPage)](float offset) {
        // Pages 600 wide at offset 900 give place 1.5: the marker is halfway between tabs 1 and 2,
        // and onPage hears 2. Pages pulled past either end are held to the first or last tab.
        const float place = std::clamp(offset / book.getWidth(), 0.f, static_cast<float>(looks.size() - 1));
        mark(looks, place);
        // Called on each movement, also while the page stays the same, so a handler that does
        // costly work should compare first.
        if (onPage) onPage(static_cast<int>(std::lround(place)));
    };
    book.ContainerMoved.bind(follow);
    follow(book.getOffset());
}

// A ListView keeps fill and may call it later, when cells come into view; other containers are
// filled before this returns and don't keep it.
void Cell::showCells(Name name, int count, Fill fill) const {
    nx::Widget& widget = get(name);
    if (auto* list = dynamic_cast<nx::ListView*>(&widget)) return fillList(*list, count, std::move(fill));
    repeatFirstChild(widget, count, fill);
}

void Cell::setEmptyText(Name list, std::string_view text) const {
    auto& widget = get<nx::ListView>(list);
    widget.setParam(EMPTY_PARAM, std::string(text));
    showEmptyLine(widget);
}

void Cell::countdown(Name name, std::int64_t end, Countdown how) const {
    // With how.bar given, the name is a label and both run together. Without it, the name decides:
    // a progress bar runs alone, anything else must be a label. The view in how.bar is read only
    // here, so its text needn't outlive the call.
    auto* bar = how.bar.empty() ? find<nx::ProgressBar>(name) : &get<nx::ProgressBar>(how.bar);
    nx::Label* label = bar && how.bar.empty() ? nullptr : &get<nx::Label>(name);
    Game->UI.countdowns().start(label, bar, end, std::move(how));
}

void Cell::stopCountdowns() const { Game->UI.countdowns().stopWithin(*_root); }

}  // namespace corvanth
