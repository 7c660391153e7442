/*
 * Answers from SDL and the system where there is a real window, and with fixed or remembered
 * values where there is none.
 */
#include "platform/device/Device.h"

#include <SDL.h>
#include <unistd.h>

#include <fstream>
#include <string_view>

#include "platform/Log.h"

namespace nx {
namespace {

constexpr float USUAL_DENSITY = 160;

System thisSystem() {
    const std::string_view name = SDL_GetPlatform();
    return name == "Android"   ? System::Android
           : name == "iOS"     ? System::Ios
           : name == "Windows" ? System::Windows
                               : System::Other;
}

bool hasRealWindow() {
    // The driver is null before SDL's video has started, which counts as no window.
    const char* driver = SDL_GetCurrentVideoDriver();
    return driver && std::string_view(driver) != "offscreen" && std::string_view(driver) != "dummy";
}

}  // namespace

Device::Device() : system(thisSystem()) {}

void Device::setClipboard(const std::string& text) {
    // Kept in either case, as clipboard() falls back on it.
    _clipboard = text;
    if (hasRealWindow()) SDL_SetClipboardText(text.c_str());
}

std::string Device::clipboard() const {
    if (!hasRealWindow()) return _clipboard;
    char* given = SDL_GetClipboardText();
    const std::string text = given ? given : "";
    // SDL hands over a copy that the caller must free, so the text is taken out first.
    SDL_free(given);
    return text;
}

bool Device::openUrl(const std::string& address) const {
    if (hasRealWindow() && SDL_OpenURL(address.c_str()) == 0) return true;
    logEvent(LogLevel::LL_INFO, "no browser for " + address);
    return false;
}

float Device::screenDensity() const {
    float density = 0;
    return hasRealWindow() && SDL_GetDisplayDPI(0, &density, nullptr, nullptr) == 0 ? density : USUAL_DENSITY;
}

Edges Device::safeArea() const { return {}; }

std::size_t Device::usedMemory() const {
    std::size_t all = 0, resident = 0;
    // The second number is the memory really in use, counted in pages. Where the file can't be
    // read it stays 0, and so does the result.
    std::ifstream("/proc/self/statm") >> all >> resident;
    return resident * static_cast<std::size_t>(sysconf(_SC_PAGESIZE));
}

}  // namespace nx
