// How large a window opens: as the player left it, and never larger than the screen has room for.
#pragma once

#include <SDL_rect.h>

#include "platform/Types.h"

struct SDL_Window;

namespace nx {

struct WindowPlace {
    SDL_Rect box;
    bool isMaximized = false;
};

// For a window that shows such a picture; the wish is its first size, in the window's own units.
WindowPlace placeWindow(Size picture, Size wish);
void keepWindowSize(SDL_Window* window, Size picture);

}  // namespace nx
