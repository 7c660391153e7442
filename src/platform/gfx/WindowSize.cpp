#include "platform/gfx/WindowSize.h"

#include <SDL_video.h>

#include <algorithm>
#include <cmath>
#include <cstdio>
#include <string>

#include "platform/io/Files.h"
#include "platform/io/StoredValues.h"

namespace nx {
namespace {

constexpr const char* MAXIMIZED = "maximized";
constexpr int TITLE_BARS = 18;  // that a screen's height has room for; how high one is, only an open window knows

StoredValues keptSizes() { return StoredValues(Files::defaultWritableFolder() + "/window.json"); }

std::string nameOf(Size picture) {
    return std::to_string(std::lround(picture.width)) + "x" + std::to_string(std::lround(picture.height));
}

}  // namespace

WindowPlace placeWindow(Size picture, Size wish) {
    const StoredValues kept = keptSizes();
    const bool isMaximized = kept.flag(MAXIMIZED);
    SDL_Rect screen, box{SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, 0, 0};
    const bool hasScreen = SDL_GetDisplayUsableBounds(0, &screen) == 0;
    if (hasScreen) screen.h -= screen.h / TITLE_BARS;
    if (std::sscanf(kept.text(nameOf(picture)).c_str(), "%dx%d", &box.w, &box.h) != 2) {
        const float part =
            hasScreen
                ? std::min({1.f, static_cast<float>(screen.w) / wish.width, static_cast<float>(screen.h) / wish.height})
                : 1;
        box.w = static_cast<int>(wish.width * part);
        box.h = static_cast<int>(wish.height * part);
    }
    if (!hasScreen) return {box, isMaximized};
    box.w = std::min(box.w, screen.w);
    box.h = std::min(box.h, screen.h);
    box.x = screen.x + (screen.w - box.w) / 2;
    box.y = screen.y + (screen.h - box.h) / 2;
    return {box, isMaximized};
}

void keepWindowSize(SDL_Window* window, Size picture) {
    StoredValues kept = keptSizes();
    const bool isMaximized = SDL_GetWindowFlags(window) & SDL_WINDOW_MAXIMIZED;
    kept.setFlag(MAXIMIZED, isMaximized);
    if (isMaximized) return;
    int width = 0, height = 0;
    SDL_GetWindowSize(window, &width, &height);
    kept.setText(nameOf(picture), std::to_string(width) + "x" + std::to_string(height));
}

}  // namespace nx
