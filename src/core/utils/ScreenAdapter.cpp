#include "core/utils/ScreenAdapter.h"

#include <algorithm>

#include "platform/widget/Widget.h"

namespace corvanth {
namespace {

constexpr nx::Size DESIGN{720, 1280};

}  // namespace

ScreenAdapter::ScreenAdapter(nx::Size frame) {
    const float sx = frame.width / DESIGN.width, sy = frame.height / DESIGN.height;
    UIScale = std::min(sx, sy);
    adjustDesignSize = {frame.width / UIScale, frame.height / UIScale};
    widthScale = sx / UIScale;
    heightScale = sy / UIScale;
    noborderScale = std::max(sx / sy, sy / sx);
    for (float* height : {&moneyBarHeight, &mainuiTopHeight, &mainuiBottomHeight}) *height *= widthScale;
}

void ScreenAdapter::scaleToWith(nx::Widget& widget) const { widget.setScale(widthScale); }
void ScreenAdapter::scaleToHeight(nx::Widget& widget) const { widget.setScale(heightScale); }
void ScreenAdapter::scaleToNoBorder(nx::Widget& widget) const { widget.setScale(noborderScale); }
void ScreenAdapter::sizeToFull(nx::Widget& widget) const { widget.setSize(adjustDesignSize); }

}  // namespace corvanth
