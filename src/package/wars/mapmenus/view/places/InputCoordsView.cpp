/*
 * Takes two typed coordinates and sends the camera there. Both pass through the same reading, on
 * leaving a box and on confirming.
 */
#include "package/wars/mapmenus/view/places/InputCoordsView.h"

#include <algorithm>
#include <cstdlib>

#include "package/land/scene/SceneController.h"
#include "platform/widget/Widgets.h"

namespace corvanth {

void InputCoordsView::bindAllEvents() {
    bindClick("btn_close", &InputCoordsView::closeUI);
    bindClick("btn_ok", [this] {
        ctrl<SceneController>().gotoTilePoint({read("lab_xTxt"), read("lab_yTxt")});
        closeUI();
    });
    for (const Name box : {"lab_xTxt", "lab_yTxt"}) {
        // A box empties when typing starts; on leaving, the number as understood is written back.
        bindEvent(box, &nx::EditBox::AttachWithIme, [this, box] { setText(box, ""); });
        bindEvent(box, &nx::EditBox::DetachWithIme, [this, box] { setText(box, read(box)); });
    }
}

void InputCoordsView::active() {
    const TilePos tile =
        ctrl<SceneController>().getCurrentCenterDisplayerPos().value_or(model<SceneModel>().getSelfPos());
    setText("lab_xTxt", tile.x);
    setText("lab_yTxt", tile.y);
}

int InputCoordsView::read(Name box) const {
    // Text that is no number counts as 0, and so does "-5".
    return std::clamp(std::atoi(getText(box).c_str()), 0, SceneDefine::TILE_COUNT_X - 1);
}

}  // namespace corvanth
