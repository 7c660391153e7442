// Room for what follows the scene, between the main screen's panels. All in pixels of the screen.
#pragma once

#include <optional>
#include <vector>

#include "platform/Types.h"

namespace nx {
class Widget;
}

namespace corvanth {

struct ScreenBox {
    nx::Vec2 low, high;

    bool operator==(const ScreenBox&) const = default;
    ScreenBox operator+(nx::Vec2 way) const { return {low + way, high + way}; }
    ScreenBox with(const ScreenBox& other) const;    // around both
    ScreenBox within(const ScreenBox& other) const;  // what they share
    bool overlaps(const ScreenBox& other) const;
    bool holds(const ScreenBox& other) const;
};

ScreenBox wholeScreen();
// Where the panels keep fingers from the scene, all but one part of them.
std::vector<ScreenBox> takenByPanels(const nx::Widget* except = nullptr);
// The shortest way that takes a box into the room and clear of what is taken, if there is one.
std::optional<nx::Vec2> wayToRoom(const ScreenBox& box, const ScreenBox& room, const std::vector<ScreenBox>& taken);

}  // namespace corvanth
