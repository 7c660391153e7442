// What screens share for showing things on their widgets.
#pragma once

#include <string_view>

#include "platform/widget/Widget.h"

namespace corvanth {

// A widget has at most one badge, in its upper right corner. The call that first shows it decides what is on it; the
// others then only show and hide it. Nothing happens for a widget that the layout lacks.
class UIUtil {
public:
    void setRedDocVisible(nx::Widget* widget, int count, float offsetX = 0, float offsetY = 0) const;
    void setExclamatoryVisible(nx::Widget* widget, bool visible, float offsetX = 0, float offsetY = 0) const;
    // The picture's name without ".png".
    void setCustomTagVisible(nx::Widget* widget, bool visible, std::string_view picture, float offsetX = 0,
                             float offsetY = 0) const;
};

}  // namespace corvanth
