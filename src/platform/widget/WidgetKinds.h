// Every kind of widget by the name that layout files and game code use for it.
#pragma once

#include <string_view>
#include <vector>

#include "platform/widget/Widget.h"

namespace nx {

WidgetRef makeWidget(std::string_view typeName);  // throws for a name that no kind has
std::vector<std::string_view> widgetKinds();

}  // namespace nx
