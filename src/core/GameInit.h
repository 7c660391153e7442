// Starts the game, and again each time it asks for a restart.
#pragma once

#include <string>

#include "config/Config.h"
#include "platform/Engine.h"

namespace corvanth {

inline constexpr float HIT_BORDER = 50;  // design units by which a finger may miss a button

struct PlayOptions {
    std::string script;  // plays it without a display, see core/play/ScreenScript.h
    std::string preset;  // the window; that of the settings when empty
};

// The window that the settings ask for.
nx::Engine::Options initGLView(const Config& settings);

void keepPicturesOffTheHeap();  // for the whole process

int runGame(const PlayOptions& play = {});

}  // namespace corvanth
