/*
 * Works out once, from the frame's size, how the design size maps onto the screen, and then scales
 * or sizes widgets by the stored results.
 */
#include "core/utils/ScreenAdapter.h"

#include <algorithm>

#include "platform/DesignSize.h"
#include "platform/widget/Widget.h"

namespace corvanth {

ScreenAdapter::ScreenAdapter(nx::Size frame) {
    const float sx = frame.width / nx::DESIGN_SIZE.width, sy = frame.height / nx::DESIGN_SIZE.height;
    UIScale = nx::uiScaleOf(frame);
    adjustDesignSize = {frame.width / UIScale, frame.height / UIScale};
    widthScale = sx / UIScale;
    heightScale = sy / UIScale;
    // The larger of both ratios, so at least 1: 1.5 and 1.2 give 1.25.
    noborderScale = std::max(sx / sy, sy / sx);
    // These heights are multiplied in place, so widthScale must be set before.
    for (float* height : {&moneyBarHeight, &mainuiTopHeight, &mainuiBottomHeight, &buildersHeight})
        *height *= widthScale;
}

void ScreenAdapter::scaleToWith(nx::Widget& widget) const { widget.setScale(widthScale); }
void ScreenAdapter::scaleToHeight(nx::Widget& widget) const { widget.setScale(heightScale); }
void ScreenAdapter::scaleToNoBorder(nx::Widget& widget) const { widget.setScale(noborderScale); }
void ScreenAdapter::sizeToFull(nx::Widget& widget) const { widget.setSize(adjustDesignSize); }

}  // namespace corvanth
