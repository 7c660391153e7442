// What PlayedGame keeps for itself.
#pragma once

#include <list>
#include <map>
#include <set>
#include <string>

#include "tests/game/PlayedGame.h"
#include "tests/game/played/Painting.h"
#include "tests/game/played/ScreenCheck.h"
#include "tests/game/played/ScreenTimes.h"
#include "tests/game/played/SlowLine.h"

namespace corvanth {

struct PlayedGame::Parts {
    // A screen that is checked once it has come to rest.
    struct Watched {
        ScreenCheck check;
        bool save = false;
        int frames = 0, stillFrames = 0;
    };
    std::map<std::string, Watched> watched;
    std::set<std::string> unsaved;  // at rest, but something may still come into them or lie over them
    bool isEntering = false;
    ScreenTimes times;

    SlowLine line;
    bool hasAsked = false;  // something was sent that the server may not have answered yet
    int echoesOwed = 0;

    int entriesAwaited = 0;
    Id64 playerId;

    static constexpr float TAPS_APART = 0.4f;  // for a player who knows his way
    float sinceGesture = TAPS_APART;           // seconds of frames
    nx::Vec2 tapped{0, 0};
    std::weak_ptr<const nx::Node> page;  // on which that was
    std::string button;
    bool mayTap() const { return sinceGesture >= TAPS_APART; }
    std::string toast;
    std::list<OtherPlayer> others;
};

}  // namespace corvanth
