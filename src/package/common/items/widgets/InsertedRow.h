// A detail that opens under the last row in sight would be missed.
#pragma once

#include "core/GameMode.h"
#include "core/utils/ScreenAdapter.h"
#include "platform/widget/ListView.h"

namespace corvanth {

inline void scrollInsertedRowIntoView(nx::ListView& list, const nx::Widget& row, float seconds) {
    const float pixelsPerUnit = Game->ScreenAdapter.UIScale;
    const float hidden = (list.getScreenPosition().y - row.getScreenPosition().y) / pixelsPerUnit;
    if (hidden <= 0) return;
    list.scrollTo(list.getOffset() + hidden, seconds);
}

}  // namespace corvanth
