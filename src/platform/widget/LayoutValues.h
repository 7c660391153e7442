// The attributes of layout files: what each means for a widget.
#pragma once

#include <string_view>
#include <vector>

namespace nx {

class Widget;
struct Arrangement;

enum class Applied {
    YES,
    LATER,   // it concerns the children: again with `late` once they are there
    UNKNOWN  // this kind of widget has no such attribute
};

// Throws std::invalid_argument for a value that it cannot read.
Applied applyAttribute(Widget& widget, Arrangement& rules, std::string_view name, std::string_view value, bool late);
std::vector<std::string_view> attributesOf(Widget& widget);

}  // namespace nx
