/*
 * Looks at a widget tree the way a player does: which widgets show, what they say and where they
 * are in the window. shownChildren() is the base of the searches and texts here, so a hidden
 * widget takes all below it out of them. Only findWidget() falls back to hidden ones.
 */
#include "tests/game/played/WidgetTree.h"

#include <algorithm>
#include <cmath>

#include "platform/gfx/Markup.h"
#include "platform/widget/Widgets.h"

namespace corvanth {
namespace {

// Searches level by level, so of several with one name the one nearest to `in` is found. The queue
// grows while it is walked, hence the index instead of iterators.
nx::Widget* findShown(const nx::Widget& in, std::string_view name) {
    std::vector<nx::Widget*> queue = shownChildren(in);
    for (std::size_t i = 0; i < queue.size(); ++i) {
        if (queue[i]->getName() == name) return queue[i];
        for (nx::Widget* child : shownChildren(*queue[i])) queue.push_back(child);
    }
    return nullptr;
}

std::string ownText(const nx::Widget& widget) {
    if (auto* rich = dynamic_cast<const nx::RichLabel*>(&widget)) return withoutMarkup(rich->getText());
    if (auto* label = dynamic_cast<const nx::Label*>(&widget)) return label->getText();
    if (auto* box = dynamic_cast<const nx::EditBox*>(&widget)) return box->getText();
    return "";
}

}  // namespace

// A node that is no widget is passed over together with what lies in it.
std::vector<nx::Widget*> shownChildren(const nx::Widget& widget) {
    std::vector<nx::Widget*> children;
    for (const nx::NodeRef& node : widget.getChildren())
        if (auto* child = node->isVisible() ? dynamic_cast<nx::Widget*>(node.get()) : nullptr)
            children.push_back(child);
    return children;
}

bool isShown(const nx::Widget& widget) {
    for (const nx::Node* node = &widget; node; node = node->getParent())
        if (!node->isVisible()) return false;
    return widget.isRunning();
}

// Follows the path a part at a time: for "a/b/c" it finds a, then looks for "b/c" inside it. A
// name that does not show is looked up with find(), so a test can reach hidden widgets too. A
// missing part gives null.
nx::Widget* findWidget(const nx::Widget& in, std::string_view path) {
    const std::size_t slash = path.find('/');
    const std::string_view name = path.substr(0, slash);
    nx::Widget* found = findShown(in, name);
    if (!found) found = in.find(name);
    return found && slash != path.npos ? findWidget(*found, path.substr(slash + 1)) : found;
}

// Leaves out ancestors without a name, and the topmost widget as well.
std::string pathOf(const nx::Widget& widget) {
    std::string path = widget.getName().empty() ? std::string(widget.getTypeName()) : widget.getName();
    for (auto* above = widget.getParentWidget(); above && above->getParentWidget(); above = above->getParentWidget())
        if (!above->getName().empty()) path = above->getName() + "/" + path;
    return path;
}

std::string withoutMarkup(std::string_view markup) {
    std::string text;
    for (const nx::TextRun& run : nx::parseMarkup(markup, {}).runs) text += run.text;
    return text;
}

std::vector<std::string> shownTexts(const nx::Widget& widget) {
    std::vector<std::string> texts;
    if (std::string own = ownText(widget); !own.empty()) texts.push_back(std::move(own));
    for (const nx::Widget* child : shownChildren(widget))
        for (std::string& text : shownTexts(*child)) texts.push_back(std::move(text));
    return texts;
}

nx::Rect onScreen(const nx::Widget& widget, nx::Rect local) {
    const nx::Affine world = widget.worldTransform();
    const nx::Vec2 a = world.apply({local.x, local.y}),
                   b = world.apply({local.x + local.width, local.y + local.height});
    // A transform may flip an axis, so the corners are sorted: y of 100 and 40 give a box at 40,
    // 60 high.
    return {std::min(a.x, b.x), std::min(a.y, b.y), std::abs(a.x - b.x), std::abs(a.y - b.y)};
}

nx::Rect onScreen(const nx::Widget& widget) { return onScreen(widget, {0, 0, widget.getWidth(), widget.getHeight()}); }

nx::Vec2 middleOf(const nx::Widget& widget) { return widget.toWorld({widget.getWidth() / 2, widget.getHeight() / 2}); }

}  // namespace corvanth
