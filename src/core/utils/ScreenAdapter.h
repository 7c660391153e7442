// How the 720 by 1280 design fits the real screen. Wide parts grow by widthScale, backgrounds by noborderScale, and top
// rows stand below moneyBarHeight.
#pragma once

#include "platform/Types.h"

namespace nx {
class Widget;
}

namespace corvanth {

struct ScreenAdapter {
    explicit ScreenAdapter(nx::Size frame);  // pixels

    nx::Size adjustDesignSize;              // the screen in design pixels
    float UIScale = 1;                      // from design pixels to screen pixels
    float widthScale = 1, heightScale = 1;  // above 1 on screens wider, or taller, than the design
    float noborderScale = 1;                // a design-sized picture times this covers the screen
    // Of the main screen's parts, in design pixels.
    float moneyBarHeight = 50, mainuiTopHeight = 123, mainuiBottomHeight = 185;
    float buildersHeight = 192;      // below the monarch
    float fullScreenTopHeight = 80;  // the title area of panels, below the money bar

    void scaleToWith(nx::Widget& widget) const;
    void scaleToHeight(nx::Widget& widget) const;
    void scaleToNoBorder(nx::Widget& widget) const;
    void sizeToFull(nx::Widget& widget) const;
};

}  // namespace corvanth
