// Where lists are scrolled to.
#pragma once

#include "platform/widget/ListView.h"

namespace nx {

// What the lists in there show next is something else.
inline void forgetPlaces(Node& in) {
    if (auto* list = dynamic_cast<ListView*>(&in)) return list->forgetPlace();
    for (const NodeRef& child : in.getChildren()) forgetPlaces(*child);
}

}  // namespace nx
