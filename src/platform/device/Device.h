// What the game asks of the device it runs on. On a desktop most of it has fixed answers.
#pragma once

#include <cstddef>
#include <string>

namespace nx {

enum class System { Android, Ios, Windows, Other };

struct Edges {
    float left = 0, top = 0, right = 0, bottom = 0;
};

class Device {
public:
    Device();

    const System system;
    bool isPhone() const { return system == System::Android || system == System::Ios; }

    // Works without a window too, but then only within the game.
    void setClipboard(const std::string& text);
    std::string clipboard() const;

    // In the system's browser. False, and nothing happens, where there is none: a game without a real window.
    bool openUrl(const std::string& address) const;

    float screenDensity() const;     // dots per inch
    Edges safeArea() const;          // pixels that a notch or a round corner may hide
    std::size_t usedMemory() const;  // bytes, 0 when unknown

private:
    std::string _clipboard;
};

}  // namespace nx
