// Lets the game thread do what other threads hand to it.
#pragma once

#include <functional>

#include "platform/GameThread.h"
#include "tests/support/Patience.h"

inline void pumpUntil(nx::GameThread& game, std::string_view awaited, const std::function<bool()>& done) {
    for (Patience patience; !done(); game.pump()) patience.wait(awaited);
}
