// How the labels over all buildings show just now. The city's view works it out once for all of them.
#pragma once

namespace corvanth {

struct LabelStyle {
    float nameScale = 1;  // keeps one size on the screen, whatever the zoom
    float signScale = 1;  // grows with the city once it is nearer than at rest, and is a little smaller where it is far
    bool onlySelected = false;  // the camera is far, or one building has the player's attention
    bool isCovered = false;     // by a building's screen

    bool hides(bool isSelected) const { return isCovered || (onlySelected && !isSelected); }
};

}  // namespace corvanth
