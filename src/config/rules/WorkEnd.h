// What game and server agree on about work that ends while a request travels.
#pragma once

namespace corvanth {

// CS_QUEUE_SPEED_COIN finishes the work on a plot, and buys the next level where there is none. So the game does not
// send it in the last seconds of work, and the server takes it for no purchase in the first seconds after.
inline constexpr int TRAVEL_SECONDS = 2;

}  // namespace corvanth
