/*
 * Fills a description bubble and places it near a given point, held inside the screen.
 */
#include "package/common/tips/view/TipsItemDesView.h"

#include <algorithm>

#include "core/GameMode.h"
#include "core/utils/ScreenAdapter.h"

namespace corvanth {

void TipsItemDesView::active(const std::string& title, const std::string& msg, nx::Vec2 pos, nx::Vec2 offset) {
    setText("lab_name", title);
    setText("rlab_message", msg);
    // The bubble's size depends on its text, so the layout must run before the size is read below.
    root().relayout();
    nx::Widget& bubble = get("img_bg");
    const ScreenAdapter& screen = Game->ScreenAdapter;
    // Works in design units and turns back to pixels at the end. With a UIScale of 2, a point at
    // 600, an offset of 20, a size of 200 and a room of 400, 320 is held to 200 and gives 400
    // pixels. A bubble larger than the room starts at 0.
    const auto within = [&](float pixels, float moved, float size, float room) {
        return std::max(0.f, std::min(pixels / screen.UIScale + moved, room - size)) * screen.UIScale;
    };
    bubble.setScreenPosition({within(pos.x, offset.x, bubble.getWidth(), screen.adjustDesignSize.width),
                              within(pos.y, offset.y, bubble.getHeight(), screen.adjustDesignSize.height)});
}

}  // namespace corvanth
