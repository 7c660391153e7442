/*
 * Maps attribute names to calls on a widget or entries in its Arrangement. One table holds, for
 * each name, a test for the widget type, a function that reads the text and applies it, and a mark
 * for those that must wait until the children exist. applyAttribute searches it from the top, so
 * order matters where a name appears more than once. Texts that cannot be read leave through
 * layout::wrong as std::invalid_argument, and the caller learns from the result whether an
 * attribute was applied, put off or not found.
 */
#include "platform/widget/LayoutValues.h"

#include <algorithm>
#include <stdexcept>

#include "platform/widget/Arrangement.h"
#include "platform/widget/Caption.h"
#include "platform/widget/LayoutFile.h"
#include "platform/widget/ListView.h"
#include "platform/widget/SpriteWidget.h"
#include "platform/widget/Widgets.h"

namespace nx {
namespace {

using Text = std::string_view;

using layout::color;
using layout::number;
using layout::whole;
using layout::words;
using layout::wrong;
using layout::yes;

Vec2 pair(Text text) {
    const auto parts = words(text);
    // "4" gives {4, 4}, as front and back are then the same word, and "4 8" gives {4, 8}.
    if (parts.empty() || parts.size() > 2) wrong("one number or two");
    return {number(parts.front()), number(parts.back())};
}

// Like the edges of a page: all; up and down, then sides; or up, right, down, left.
Insets edges(Text text) {
    const auto parts = words(text);
    if (parts.size() != 1 && parts.size() != 2 && parts.size() != 4) wrong("1, 2 or 4 numbers");
    // With a single number, index 0 stands in for the sides as well. Three numbers have been
    // refused above.
    const float top = number(parts[0]), right = number(parts[parts.size() > 1 ? 1 : 0]);
    // The result is in the order left, top, right, bottom, unlike the text: "5 10" becomes {10, 5,
    // 10, 5} and "1 2 3 4" becomes {4, 1, 2, 3}.
    if (parts.size() < 4) return {right, top, right, top};
    return {number(parts[3]), top, right, number(parts[2])};
}

// A word of the layout files and the value it stands for.
template <class Value>
struct Choice {
    Text name;
    Value value;
};

template <class Value, std::size_t N>
Value choose(Text text, const Choice<Value> (&choices)[N]) {
    // Collected along the way for the message; a flow that is not in the list reports "expected
    // one of stack row column grid". The comparison is exact, so case counts.
    std::string expected = "one of";
    for (const Choice<Value>& choice : choices) {
        if (choice.name == text) return choice.value;
        expected += ' ';
        expected += choice.name;
    }
    // wrong copies the text into the exception before expected is destroyed, and as it does not
    // return, no value is needed after it.
    wrong(expected.c_str());
}

constexpr Choice<Flow> FLOWS[] = {
    {"stack", Flow::STACK}, {"row", Flow::ROW}, {"column", Flow::COLUMN}, {"grid", Flow::GRID}};
constexpr Choice<Spread> SPREADS[] = {{"start", Spread::START},
                                      {"center", Spread::CENTER},
                                      {"end", Spread::END},
                                      {"between", Spread::BETWEEN},
                                      {"fill", Spread::FILL}};
constexpr Choice<Align> TEXT_ALIGNS[] = {{"left", Align::LEFT}, {"center", Align::CENTER}, {"right", Align::RIGHT}};
constexpr Choice<VAlign> TEXT_VALIGNS[] = {
    {"top", VAlign::TOP}, {"center", VAlign::CENTER}, {"bottom", VAlign::BOTTOM}};

// "top right", "left", "center": what is not named lies in the middle.
std::pair<HAlign, VAlign> place(Text text) {
    // Both directions start in the middle, so "left" gives {LEFT, CENTER} and an empty text is the
    // same as "center". Of two words for one direction the later wins: "left right" is RIGHT.
    std::pair at{HAlign::CENTER, VAlign::CENTER};
    for (Text word : words(text)) {
        if (word == "left")
            at.first = HAlign::LEFT;
        else if (word == "right")
            at.first = HAlign::RIGHT;
        else if (word == "top")
            at.second = VAlign::TOP;
        else if (word == "bottom")
            at.second = VAlign::BOTTOM;
        else if (word != "center")
            wrong("edges: left, right, top, bottom, center");
    }
    return at;
}

void extent(Text text, Extent& kind, float& size) {
    // Anything but the two words is taken for a number, so a misspelt "fil" is reported as
    // "expected a number".
    kind = text == "fill" ? Extent::FILL : text == "content" ? Extent::CONTENT : Extent::FIXED;
    // For "fill" and "content" the size is left untouched, so callers must pass in the present
    // one.
    if (kind == Extent::FIXED) size = number(text);
}

void sizeTo(Widget& w, Arrangement& r, Text width, Text height) {
    // Begins with the present size because extent may leave either side alone: "fill 40" keeps the
    // width and makes the height 40.
    Size size = w.getSize();
    extent(width, r.width, size.width);
    extent(height, r.height, size.height);
    w.setSize(size);
}

// One row of the table. The functions are plain pointers, so the lambdas below cannot capture
// anything and get all they need as arguments.
struct Attribute {
    Text name;
    // Must test for the same type that apply casts to with to<>.
    bool (*fits)(const Widget&);
    void (*apply)(Widget&, Arrangement&, Text);
    // Set for what depends on children or on other attributes. The "value" of a bar or slider is
    // late, so "max" is in place before it even when written after it.
    bool late = false;
};

template <class W>
bool is(const Widget& widget) {
    const Widget* one = &widget;
    return dynamic_cast<const W*>(one) != nullptr;
}
template <class W>
W& to(Widget& widget) {
    // Unchecked: relies on the row's fits having confirmed the type beforehand.
    return static_cast<W&>(widget);
}

using W = Widget;
using R = Arrangement;

// The first row that fits wins. "columns" and "gap" for ListView therefore stand before the rows
// of the same name for Widget; the other way round, a list would match the general row and its own
// setter would never be called.
constexpr Attribute ATTRIBUTES[] = {
    {"name", is<Widget>, [](W& w, R&, Text v) { w.setName(std::string(v)); }},
    // Size and place
    {"width", is<Widget>,
     [](W& w, R& r, Text v) {
         // The present width is the starting value, so "fill" and "content" write it back
         // unchanged and alter only the rule.
         float width = w.getWidth();
         extent(v, r.width, width);
         w.setWidth(width);
     }},
    {"height", is<Widget>,
     [](W& w, R& r, Text v) {
         float height = w.getHeight();
         extent(v, r.height, height);
         w.setHeight(height);
     }},
    {"size", is<Widget>,
     [](W& w, R& r, Text v) {
         const auto parts = words(v);
         if (parts.empty() || parts.size() > 2) wrong("one size or two");
         // One size counts for both sides: "40" is 40 by 40, and "fill" fills both ways.
         sizeTo(w, r, parts.front(), parts.back());
     }},
    {"minWidth", is<Widget>, [](W&, R& r, Text v) { r.minWidth = number(v); }},
    {"maxWidth", is<Widget>, [](W&, R& r, Text v) { r.maxWidth = number(v); }},
    {"minHeight", is<Widget>, [](W&, R& r, Text v) { r.minHeight = number(v); }},
    {"grow", is<Widget>, [](W&, R& r, Text v) { r.grow = number(v); }},
    {"margin", is<Widget>, [](W&, R& r, Text v) { r.margin = edges(v); }},
    {"at", is<Widget>,
     [](W& w, R& r, Text v) {
         const auto at = place(v);
         w.setAlignment(at.first, at.second);
         // Naming a place is what makes a widget float; "x" and "y" only set the shift and leave
         // this flag alone.
         r.floats = true;
     }},
    {"x", is<Widget>, [](W&, R& r, Text v) { r.shift.x = number(v); }},
    {"y", is<Widget>, [](W&, R& r, Text v) { r.shift.y = number(v); }},
    {"anchor", is<Widget>,
     [](W& w, R&, Text v) {
         const auto at = place(v);
         // Uses the numbers behind the enumerators: 0, 1 and 2 give 0, 0.5 and 1. Reordering
         // HAlign or VAlign would move the anchors.
         w.setAnchorPoint({static_cast<float>(at.first) / 2, static_cast<float>(at.second) / 2});
     }},
    // How lists take their cells
    {"columns", is<ListView>, [](W& w, R&, Text v) { to<ListView>(w).setColumns(whole(v)); }},
    {"gap", is<ListView>,
     [](W& w, R&, Text v) {
         // For a list the first number is the spacing in x and the second that in y.
         const Vec2 gap = pair(v);
         to<ListView>(w).setSpacing(gap.x, gap.y);
     }},
    {"horizontal", is<ListView>, [](W& w, R&, Text v) { to<ListView>(w).setHorizontal(yes(v)); }},
    {"scroll", is<ListView>, [](W& w, R&, Text v) { to<ListView>(w).setScrollEnabled(yes(v)); }},
    {"stretch", is<ListView>, [](W& w, R&, Text v) { to<ListView>(w).setStretch(yes(v)); }},
    {"snap", is<ListView>, [](W& w, R&, Text v) { to<ListView>(w).setSnap(yes(v)); }},
    // How the children are arranged
    {"flow", is<Widget>, [](W&, R& r, Text v) { r.flow = choose(v, FLOWS); }},
    {"padding", is<Widget>, [](W&, R& r, Text v) { r.padding = edges(v); }},
    {"gap", is<Widget>,
     [](W&, R& r, Text v) {
         const Vec2 gap = pair(v);
         // For other widgets the first number goes between rows and the second is the general gap:
         // "4 8" sets rowGap 4 and gap 8, while "6" sets both to 6.
         r.rowGap = gap.x;
         r.gap = gap.y;
     }},
    {"columns", is<Widget>, [](W&, R& r, Text v) { r.columns = whole(v); }},
    {"justify", is<Widget>, [](W&, R& r, Text v) { r.justify = choose(v, SPREADS); }},
    {"align", is<Widget>, [](W&, R& r, Text v) { r.align = choose(v, SPREADS); }},
    // Look and switches
    {"visible", is<Widget>, [](W& w, R&, Text v) { w.setVisible(yes(v)); }},
    {"enabled", is<Widget>, [](W& w, R&, Text v) { w.setEnabled(yes(v)); }},
    {"touch", is<Widget>, [](W& w, R&, Text v) { w.setTouchEnabled(yes(v)); }},
    {"through", is<Widget>, [](W& w, R&, Text v) { w.setTouchThrough(yes(v)); }},
    {"holdDelay", is<Widget>, [](W& w, R&, Text v) { w.setHoldDelay(number(v)); }},
    {"holdInterval", is<Widget>, [](W& w, R&, Text v) { w.setHoldInterval(number(v)); }},
    {"gray", is<Widget>, [](W& w, R&, Text v) { w.setGray(yes(v)); }},
    {"alpha", is<Widget>, [](W& w, R&, Text v) { w.setAlpha(number(v)); }},
    {"scale", is<Widget>, [](W& w, R&, Text v) { w.setScale(number(v)); }},
    {"rotation", is<Widget>, [](W& w, R&, Text v) { w.setRotation(number(v)); }},
    {"order", is<Widget>, [](W& w, R&, Text v) { w.setOrder(whole(v)); }},
    {"mask", is<UI>,
     [](W& w, R&, Text v) {
         to<UI>(w).setMaskColor(color(v));
         // Giving a colour also switches the mask on; there is no separate attribute for that.
         to<UI>(w).setMaskEnabled(true);
     }},
    // Pictures
    {"images", is<StatePicture>,
     [](W& w, R&, Text v) {
         // words splits at blanks and commas alike, so the name of a picture can contain neither.
         const auto names = words(v);
         to<StatePicture>(w).setImages({names.begin(), names.end()});
     }},
    {"state", is<StatePicture>, [](W& w, R&, Text v) { to<StatePicture>(w).setState(whole(v)); }},
    {"image", is<Picturebox>, [](W& w, R&, Text v) { to<Picturebox>(w).setImage(v); }},
    {"crop", is<Picturebox>, [](W& w, R&, Text v) { to<Picturebox>(w).setCropped(yes(v)); }},
    {"flipX", is<Picturebox>, [](W& w, R&, Text v) { w.setFlipX(yes(v)); }},
    {"flipY", is<Picturebox>, [](W& w, R&, Text v) { w.setFlipY(yes(v)); }},
    {"tint", is<Picturebox>, [](W& w, R&, Text v) { w.setColor(color(v).color()); }},
    // Texts
    {"text", is<Label>, [](W& w, R&, Text v) { to<Label>(w).setText(v); }},
    {"font", is<Label>, [](W& w, R&, Text v) { to<Label>(w).setFontSize(number(v)); }},
    {"color", is<Label>, [](W& w, R&, Text v) { to<Label>(w).setTextColor(color(v)); }},
    {"textAlign", is<Label>, [](W& w, R&, Text v) { to<Label>(w).setTextAlign(choose(v, TEXT_ALIGNS)); }},
    {"textVAlign", is<Label>, [](W& w, R&, Text v) { to<Label>(w).setTextVAlign(choose(v, TEXT_VALIGNS)); }},
    {"letterSpacing", is<Label>, [](W& w, R&, Text v) { to<Label>(w).setLetterSpacing(number(v)); }},
    {"lineSpacing", is<Label>, [](W& w, R&, Text v) { to<Label>(w).setLineSpacing(number(v)); }},
    {"wrap", is<Label>, [](W& w, R&, Text v) { to<Label>(w).setWrap(yes(v)); }},
    {"shrink", is<Label>, [](W& w, R&, Text v) { to<Label>(w).setShrink(yes(v)); }},
    {"outline", is<Label>,
     [](W& w, R&, Text v) {
         const auto parts = words(v);
         if (parts.size() != 2) wrong("a width and a colour");
         // Written as width, then colour, as in "2 #000000", but the setter takes them the other
         // way round.
         to<Label>(w).setOutline(color(parts[1]), number(parts[0]));
     }},
    {"text", is<Button>, [](W& w, R&, Text v) { to<Button>(w).setCaption(v); }, true},
    {"text", is<StateContainer>, 
     [](W& w, R&, Text v) {
         // Late because the looks that show the words are children. When none of them can, the
         // message reads "expected nothing, since its looks show no words".
         if (!showCaption(w, v)) wrong("nothing, since its looks show no words");
     },
     true},
    {"text", is<EditBox>, [](W& w, R&, Text v) { to<EditBox>(w).setText(v); }},
    {"font", is<EditBox>, [](W& w, R&, Text v) { to<EditBox>(w).setFontSize(number(v)); }},
    {"color", is<EditBox>, [](W& w, R&, Text v) { to<EditBox>(w).setTextColor(color(v)); }},
    {"placeholder", is<EditBox>, [](W& w, R&, Text v) { to<EditBox>(w).setPlaceHolder(v); }},
    {"maxLength", is<EditBox>, [](W& w, R&, Text v) { to<EditBox>(w).setMaxLength(whole(v)); }},
    {"digits", is<EditBox>, [](W& w, R&, Text v) { to<EditBox>(w).setDigitsOnly(yes(v)); }},
    {"number", is<EditBox>, [](W& w, R&, Text v) { to<EditBox>(w).setNumberOnly(yes(v)); }},
    {"textAlign", is<EditBox>, [](W& w, R&, Text v) { to<EditBox>(w).setTextAlign(choose(v, TEXT_ALIGNS)); }},
    {"multiline", is<EditBox>, [](W& w, R&, Text v) { to<EditBox>(w).setMultiline(yes(v)); }},
    // States and numbers
    {"state", is<StateContainer>, [](W& w, R&, Text v) { to<StateContainer>(w).setState(whole(v)); }, true},
    {"max", is<ProgressBar>, [](W& w, R&, Text v) { to<ProgressBar>(w).setMaximum(number(v)); }},
    {"value", is<ProgressBar>, [](W& w, R&, Text v) { to<ProgressBar>(w).setValue(number(v)); }, true},
    {"images", is<ProgressBar>,
     [](W& w, R&, Text v) {
         const auto names = words(v);
         // The order counts: the first picture is the back, the second the fill.
         if (names.size() != 2) wrong("two pictures: the back and the fill");
         to<ProgressBar>(w).setImages(names[0], names[1]);
     }},
    {"max", is<Slider>, [](W& w, R&, Text v) { to<Slider>(w).setMaximum(whole(v)); }},
    {"value", is<Slider>, [](W& w, R&, Text v) { to<Slider>(w).setValue(whole(v)); }, true},
    {"selected", is<Checkbox>, [](W& w, R&, Text v) { to<Checkbox>(w).setSelected(yes(v)); }},
    {"sprite", is<SpriteWidget>, [](W& w, R&, Text v) { to<SpriteWidget>(w).setSprite(v); }},
    {"delay", is<SpriteWidget>, [](W& w, R&, Text v) { to<SpriteWidget>(w).setFrameDelay(number(v)); }},
    {"playing", is<SpriteWidget>,
     [](W& w, R&, Text v) {
         // "false" is checked and then does nothing; it does not stop a sprite that a definition
         // has already set playing.
         if (yes(v)) to<SpriteWidget>(w).play();
     }},
    {"stars", is<StarBar>, [](W& w, R&, Text v) { to<StarBar>(w).setStars(number(v)); }},
    {"max", is<StarBar>, [](W& w, R&, Text v) { to<StarBar>(w).setMaximum(whole(v)); }},
};

constexpr Text PARAM = "param-";

}  // namespace

Applied applyAttribute(Widget& widget, Arrangement& rules, std::string_view name, std::string_view value, bool late) {
    if (name.starts_with(PARAM)) {
        // Accepted on every widget and not checked, so a misspelt parameter is not reported.
        // "param-grows" is stored as "grows".
        widget.setParam(name.substr(PARAM.size()), std::string(value));
        return Applied::YES;
    }
    for (const Attribute& attribute : ATTRIBUTES) {
        // A row with the right name but another type is passed over, which lets one name such as
        // "text" or "max" have a row for several kinds.
        if (attribute.name != name || !attribute.fits(widget)) continue;
        // Returns before the text is read, so a bad value of a late attribute is reported only in
        // the second call, when late is true.
        if (attribute.late && !late) return Applied::LATER;
        attribute.apply(widget, rules, value);
        return Applied::YES;
    }
    return Applied::UNKNOWN;
}

// Serves the suggestions for misspelt names. A name can occur twice, as "gap" does for a ListView,
// which does no harm when the nearest is sought; names with the parameter prefix are not among
// them.
std::vector<std::string_view> attributesOf(Widget& widget) {
    std::vector<std::string_view> names;
    for (const Attribute& attribute : ATTRIBUTES)
        if (attribute.fits(widget)) names.push_back(attribute.name);
    return names;
}

}  // namespace nx
