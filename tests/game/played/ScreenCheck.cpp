/*
 * Judges a screen by walking through its shown widgets. moves is meant to be called again and
 * again: each call compares boxes and alphas with those of the call before and keeps the new ones.
 * faults relies on these places, because a widget is tested for leaving the window only once it is
 * known to rest; without a call of moves that test is left out. Labels are checked in any case,
 * and restless names what has moved too often.
 */
#include "tests/game/played/ScreenCheck.h"

#include <algorithm>
#include <cmath>

#include "config/Lang.h"
#include "platform/widget/ListView.h"
#include "platform/widget/Widgets.h"
#include "tests/game/played/WidgetTree.h"

namespace corvanth {
namespace {

constexpr float WINDOW_SLACK = 8;        // pixels
constexpr float TEXT_SLACK = 4;          // design units
constexpr float SMALLEST_SHRUNK = 0.5f;  // of its font size

template <class W>
bool is(const nx::Widget* widget) {
    // A null pointer gives false, so a label without a parent needs no test of its own.
    return dynamic_cast<const W*>(widget) != nullptr;
}

bool showsMarkup(const nx::Label& label) {
    // Tags are proper in a rich label, so they are taken out first. What still looks like a tag
    // afterwards would be read by the player.
    if (is<nx::RichLabel>(&label)) {  // our own markup, escaped as if a player had typed it
        const std::string shown = withoutMarkup(label.getText());
        return shown.find("<font color=") != shown.npos || shown.find("<image src=") != shown.npos;
    }
    return std::ranges::any_of(std::array{"<font ", "<br/>", "<image ", "<text"},
                               [&](const char* tag) { return label.getText().find(tag) != std::string::npos; });
}

std::string textFault(const nx::Label& label) {
    if (valuesNeeded(label.getText()) > 0) return "shows a placeholder";
    if (showsMarkup(label)) return "shows markup";
    const nx::Rect text = label.getTextBox();
    const nx::Size room = label.getSize();
    const auto tooLarge = [](const char* what, float needed, float there) {
        return std::string(what) + " (" + std::to_string(std::lround(needed)) + " in " +
               std::to_string(std::lround(there)) + ")";
    };
    // A width or height of 0 sets no limit. In a room of 100, text of 104 passes and 105 does not.
    if (room.width > 0 && text.width > room.width + TEXT_SLACK) return tooLarge("is too wide", text.width, room.width);
    // Three quarters of a font size may stick out, but not a whole further line: at size 20, a
    // room of 30 takes text up to 45 high.
    if (room.height > 0 && text.height > room.height + label.getFontSize() * 0.75f)
        return tooLarge("is too high", text.height, room.height);
    // Compares the text as drawn with its unshrunk width: 200 drawn as 90 is too small to read,
    // 100 still passes.
    if (text.width < label.getTextSize().width * SMALLEST_SHRUNK) return "is shrunk to less than half";
    const nx::Widget* parent = label.getParentWidget();
    if (is<nx::Button>(parent) && label.getName() == "lab_caption" && text.width > parent->getWidth())
        return tooLarge("is wider than its button", text.width, parent->getWidth());
    return "";
}

}  // namespace

// The new places replace the old ones as a whole, so a widget that was away for a call counts as
// new when it returns.
bool ScreenCheck::moves(const nx::Widget& screen) {
    Places now;
    note(screen, now);
    _places = std::move(now);
    return std::ranges::any_of(_places, [](const auto& entry) { return entry.second.moved; });
}

void ScreenCheck::note(const nx::Widget& widget, Places& places) const {
    // A widget not met in the last call counts as moved, so the first call for a screen returns
    // true.
    Place place{onScreen(widget), widget.getAlpha(), true};
    if (const auto found = _places.find(&widget); found != _places.end()) {
        const Place& was = found->second;
        place.moved = was.alpha != place.alpha || was.box.x != place.box.x || was.box.y != place.box.y ||
                      was.box.width != place.box.width || was.box.height != place.box.height;
        // A running total that rest does not reset, so something that moves on and off still adds
        // up.
        place.moves = was.moves + place.moved;
    }
    places[&widget] = place;
    for (const nx::Widget* child : shownChildren(widget)) note(*child, places);
}

std::vector<std::string> ScreenCheck::restless(const nx::Widget& screen, int moves) const {
    // Stops at the outermost widget that qualifies, since its children move along with it and
    // would only repeat the finding.
    if (const auto place = _places.find(&screen); place != _places.end() && place->second.moves >= moves)
        return {pathOf(screen)};
    std::vector<std::string> found;
    for (const nx::Widget* child : shownChildren(screen))
        std::ranges::move(restless(*child, moves), std::back_inserter(found));
    return found;
}

std::vector<std::string> ScreenCheck::faults(const nx::Widget& screen, bool mayLeaveWindow) const {
    std::vector<std::string> found;
    check(screen, mayLeaveWindow, found);
    return found;
}

void ScreenCheck::check(const nx::Widget& widget, bool mayLeaveWindow, std::vector<std::string>& found) const {
    // What is fully transparent is skipped with all its children.
    if (widget.getAlpha() == 0) return;
    if (auto* label = dynamic_cast<const nx::Label*>(&widget); label && !label->getText().empty())
        if (const std::string fault = textFault(*label); !fault.empty())
            found.push_back(pathOf(widget) + " " + fault + ": " + label->getText());

    const auto place = _places.find(&widget);
    // The permission is handed down: whatever lies inside such a widget may leave the window too.
    mayLeaveWindow |= widget.hasActions() || widget.getName().starts_with("bleed") || widget.getIntParam("slid_out");
    const bool rests = place != _places.end() && !place->second.moved;
    if (rests && !mayLeaveWindow && leavesWindow(widget)) {
        found.push_back(pathOf(widget) + " leaves the window");
        mayLeaveWindow = true;  // once is enough
    }
    // Set only after the widget's own test. A list must itself lie in the window, but its rows may
    // reach beyond, where they are cut off.
    mayLeaveWindow |= is<nx::ListView>(&widget) || is<nx::ClipArea>(&widget);
    for (const nx::Widget* child : shownChildren(widget)) check(*child, mayLeaveWindow, found);
}

bool ScreenCheck::leavesWindow(const nx::Widget& widget) const {
    const std::string_view kind = widget.getTypeName();
    // Only the widget itself is excused; check still goes on to its children.
    if (kind == "Widget" || kind == "UI" || kind == "SpriteWidget" || widget.getName().starts_with("fullScreen"))
        return false;
    auto* label = dynamic_cast<const nx::Label*>(&widget);
    // A label is measured by its text, as its own box may be larger than what shows.
    const nx::Rect box = label ? onScreen(widget, label->getTextBox()) : onScreen(widget);
    if (box.width == 0 || box.height == 0) return false;
    // A childless picture that spans the window in one direction, give or take a pixel, may stick
    // out. In a window of 1000 by 500, one of 1200 by 400 passes wherever it lies.
    const bool isBackground = kind == "Picturebox" && shownChildren(widget).empty() &&
                              (box.width >= _frame.width - 1 || box.height >= _frame.height - 1);
    // With a window 1000 wide, a right edge at 1008 is still accepted and one at 1009 is not.
    return !isBackground &&
           (box.x < -WINDOW_SLACK || box.y < -WINDOW_SLACK || box.x + box.width > _frame.width + WINDOW_SLACK ||
            box.y + box.height > _frame.height + WINDOW_SLACK);
}

}  // namespace corvanth
