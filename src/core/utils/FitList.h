// Makes a list as high as its rows, so that a dialog with few of them does not stand half empty.
#pragma once

#include <algorithm>

#include "config/Numbers.h"
#include "core/mvc/Cell.h"
#include "core/mvc/EmptyList.h"
#include "platform/widget/ListView.h"

namespace corvanth {

// After its rows are there. Gives the new height; what is more than `most` scrolls.
inline float fitListHeight(Cell in, Cell::Name name, float least, float most) {
    auto& list = in.get<nx::ListView>(name);
    list.setHeight(most);  // rows are measured only while they are in sight
    in.root().relayout();
    if (list.getItemCount() == 0 && !list.getParam(EMPTY_PARAM).empty())
        least = within(ROOM_FOR_EMPTY_PICTURE, least, most);
    const float height = within(list.getInnerSize().height, least, most);
    list.setHeight(height);
    return height;
}

}  // namespace corvanth
