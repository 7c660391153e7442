// The local game server, run as a program of its own beside the game. It ends with the game; its world
// lives on as server/world in the game's data folder.
#pragma once

#include <string>

namespace corvanth {

struct Config;

// Starts it when the settings list a server on this machine, and puts the port where it listens there. One that runs
// already serves as well, unless the game wants a new world of its own, which is not saved.
void startLocalServer(Config& settings, bool newWorld);

// The addresses of web services that were left at their local defaults lead there instead.
void useWebServicesAt(Config& settings, const std::string& address);

}  // namespace corvanth
