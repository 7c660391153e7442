// Finds what is wrong with a screen at a glance: things outside the window, texts that do not fit their label, and
// placeholders or markup that show. A picture may leave the window when it is a background, as wide or as high as the
// window, and anything may whose name begins with "fullScreen" or "bleed".
#pragma once

#include <map>
#include <string>
#include <vector>

#include "platform/widget/Widget.h"

namespace nx {
class Label;
}

namespace corvanth {

class ScreenCheck {
public:
    explicit ScreenCheck(nx::Size frame) : _frame(frame) {}

    // Once a frame: whether anything has moved or faded since the last call.
    bool moves(const nx::Widget& screen);
    std::vector<std::string> restless(const nx::Widget& screen, int moves) const;  // the outermost that moved so often
    // What still moves may be anywhere.
    std::vector<std::string> faults(const nx::Widget& screen, bool mayLeaveWindow) const;

private:
    struct Place {
        nx::Rect box;
        float alpha;
        bool moved;
        int moves = 0;
    };
    using Places = std::map<const nx::Widget*, Place>;

    void note(const nx::Widget& widget, Places& places) const;
    void check(const nx::Widget& widget, bool mayLeaveWindow, std::vector<std::string>& found) const;
    bool leavesWindow(const nx::Widget& widget) const;

    nx::Size _frame;
    Places _places;
};

}  // namespace corvanth
