// A tap in a place where another screen, button or row has only just come in sight was not meant for it. It may open
// and close pages, and ask what something costs, but pays for nothing and says yes to no question:
// platform/widget/StrayTaps.h.
#pragma once

#include <string_view>

namespace corvanth {

void checkSight(std::string_view payment);  // throws HeldBack while the click of such a tap runs

// How a box that asks passes the answer on and closes. It stays open for a tap that was not meant for it.
template <class Box, class Pass>
void answerWith(Box& box, const Pass& pass) {
    checkSight("an answer");
    pass();
    box.closeUI();
}

}  // namespace corvanth
