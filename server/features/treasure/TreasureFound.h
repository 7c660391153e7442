// The deed of a finished treasure map.
#pragma once

namespace corvanth {

class Player;

namespace Deed {
struct TreasureFound {
    Player& player;
    int floor;
};
}  // namespace Deed

}  // namespace corvanth
