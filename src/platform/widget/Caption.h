// The words on a widget, whatever kind it is.
#pragma once

#include <string_view>

namespace nx {

class Widget;

// On a label, a button or a box, or on each look of a tab. False for a widget that shows no words.
bool showCaption(Widget& widget, std::string_view text);

}  // namespace nx
