/*
 * Works out where and how large a window opens, and records its size for a later run. placeWindow
 * takes the stored size for this picture, or else the wish, shrinks it to the screen and centres
 * it; keepWindowSize stores what placeWindow reads. Both go through window.json, which holds one
 * size for each picture size but a single maximized flag for all.
 */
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

bool holdsWindow(Size area) {
    constexpr float LEAST = 100;  // some drivers tell of an empty screen
    return area.width >= LEAST && area.height >= LEAST;
}

}  // namespace

WindowPlace placeWindow(Size picture, Size wish) {
    const StoredValues kept = keptSizes();
    const bool isMaximized = kept.flag(MAXIMIZED);
    SDL_Rect screen, box{SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, 0, 0};
    Size size;
    // An absent entry reads as an empty text, which yields no two numbers, so the wish takes over.
    const bool isKept = std::sscanf(kept.text(nameOf(picture)).c_str(), "%fx%f", &size.width, &size.height) == 2;
    if (!isKept || !holdsWindow(size)) size = wish;
    const bool hasScreen = SDL_GetDisplayUsableBounds(0, &screen) == 0 &&
                           holdsWindow({static_cast<float>(screen.w), static_cast<float>(screen.h)});
    if (hasScreen) screen.h -= screen.h / TITLE_BARS;
    // One factor for both sides keeps the proportions, and the 1 keeps a small window from
    // growing. A usable area of 1920x1080 is first cut by 1080 / 18 = 60 in height; a size of
    // 1600x1200 then gets min(1, 1.2, 0.85) = 0.85 and opens as 1360x1020.
    const float part =
        hasScreen
            ? std::min({1.f, static_cast<float>(screen.w) / size.width, static_cast<float>(screen.h) / size.height})
            : 1;
    box.w = static_cast<int>(std::lround(size.width * part));
    box.h = static_cast<int>(std::lround(size.height * part));
    if (!hasScreen) return {box, isMaximized};
    box.x = screen.x + (screen.w - box.w) / 2;
    box.y = screen.y + (screen.h - box.h) / 2;
    return {box, isMaximized};
}

void keepWindowSize(SDL_Window* window, Size picture) {
    if (SDL_GetWindowFlags(window) & SDL_WINDOW_FULLSCREEN) return;
    StoredValues kept = keptSizes();
    const bool isMaximized = SDL_GetWindowFlags(window) & SDL_WINDOW_MAXIMIZED;
    kept.setFlag(MAXIMIZED, isMaximized);
    // The size stored before stays, so that a window later restored does not open as large as the
    // screen. The flag still reaches the disk, when kept ends.
    if (isMaximized) return;
    int width = 0, height = 0;
    SDL_GetWindowSize(window, &width, &height);
    kept.setText(nameOf(picture), std::to_string(width) + "x" + std::to_string(height));
}

}  // namespace nx
