// The local game server, run as a program of its own beside the game. It ends with the game; its world
// lives on as server/world in the game's data folder.
#pragma once

#include <cstdio>
#include <memory>
#include <string>

namespace corvanth {

struct Config;

class LocalServer {
public:
    // Starts it when the settings list a server on this machine. While one runs already, that serves, and this one
    // takes over at its end. A new world of the game's own is not saved, and never waits.
    LocalServer(const Config& settings, bool newWorld);

    // Waits until it listens, and puts its addresses into the settings. A second call does nothing.
    void enterInto(Config& settings);

private:
    std::unique_ptr<std::FILE, int (*)(std::FILE*)> _output{nullptr, std::fclose};
};

// The addresses of web services that were left at their local defaults lead there instead.
void useWebServicesAt(Config& settings, const std::string& address);

}  // namespace corvanth
