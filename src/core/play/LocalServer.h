// The local game server, run as a program of its own beside the game. It ends with the game, however that ends; its
// world lives on as server/world in the game's data folder.
#pragma once

#include <sys/types.h>

#include <cstdio>
#include <memory>
#include <string>
#include <vector>

#include "config/LocalAddress.h"

namespace corvanth {

struct Config;
class GameMode;

class LocalServer {
public:
    // Starts it when the settings list the game's own server. While another copy of the game has one in this data
    // folder, that serves both, and this one takes over at its end. A new world of the game's own is not saved, and
    // never waits.
    LocalServer(const Config& settings, bool newWorld);
    ~LocalServer();
    LocalServer(const LocalServer&) = delete;

    // Waits until it is known where to play, and tells the game. Where another copy of the game keeps that to itself,
    // the game opens after some seconds, and is told later.
    void enterInto(GameMode& game);
    // The same without waiting, for every now and then. A server that has ended is started again: at once when it has
    // run for a while, else ever later.
    void tend(GameMode& game);

private:
    void start();
    void keepRunning();
    void hear();                           // its next word, or its end
    bool hasNews(int patience = 0) const;  // milliseconds; -1 waits for it

    const bool _isAlone;                // no other copy of the game can keep its server waiting
    std::vector<std::string> _command;  // empty when there is none to start
    std::unique_ptr<std::FILE, int (*)(std::FILE*)> _output{nullptr, std::fclose};
    pid_t _process = 0;
    double _startedAt = 0, _pause = 0;  // steady seconds: the last new start, and from there to the next at the soonest
    LocalAddress _address;
};

// The addresses of web services that were left at their local defaults, or at another place, lead there instead.
void useWebServicesAt(Config& settings, const std::string& address, std::string before = {});

}  // namespace corvanth
