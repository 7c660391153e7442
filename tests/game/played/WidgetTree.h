// What a player can see of widgets.
#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "platform/widget/Widget.h"

namespace corvanth {

std::vector<nx::Widget*> shownChildren(const nx::Widget& widget);
bool isShown(const nx::Widget& widget);  // with all that it lies in
// "name" or "outer/inner". Of several with one name the one that shows.
nx::Widget* findWidget(const nx::Widget& in, std::string_view path);
std::string pathOf(const nx::Widget& widget);

std::string withoutMarkup(std::string_view markup);
std::vector<std::string> shownTexts(const nx::Widget& widget);  // its own and those in it, without markup

nx::Rect onScreen(const nx::Widget& widget, nx::Rect local);  // window pixels
nx::Rect onScreen(const nx::Widget& widget);
nx::Vec2 middleOf(const nx::Widget& widget);

}  // namespace corvanth
