// The local game server, run as a program of its own beside the game. It ends with the game.
#pragma once

namespace corvanth {

struct Config;

// Starts it when the settings list it, and waits until it listens. One that runs already serves as well.
void startLocalServer(const Config& settings);

}  // namespace corvanth
