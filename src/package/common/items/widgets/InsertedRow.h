// A detail that opens under the last row in sight would be missed.
#pragma once

#include "core/GameMode.h"
#include "core/utils/ScreenAdapter.h"
#include "platform/Engine.h"
#include "platform/widget/ListView.h"
#include "platform/widget/WidgetManager.h"

namespace corvanth {

inline void scrollInsertedRowIntoView(nx::ListView& list, const nx::Widget& row, float seconds) {
    const float pixelsPerUnit = Game->ScreenAdapter.UIScale;
    const float hidden = (list.getScreenPosition().y - row.getScreenPosition().y) / pixelsPerUnit;
    if (hidden <= 0) return;
    list.scrollTo(list.getOffset() + hidden, seconds);
    nx::Engine::get().widgets().noteSlide();  // its buttons come to lie under the finger
}

}  // namespace corvanth
