// The save file of a world with its lords, in which one player has played two hours a day, a request every four
// seconds.
#pragma once

#include <string>

#include "server/GameServer.h"

namespace corvanth {

struct SavedWorld {
    static constexpr const char* ACCOUNT = "veteran";
    static const SavedWorld& after(int days);  // played once for all benchmarks

    ServerSettings copy() const;  // for a server that goes on from there; it replaces the copy before

    std::string file;
    double end = 0;  // the world's time
    int requests = 0, refused = 0;
};

}  // namespace corvanth
