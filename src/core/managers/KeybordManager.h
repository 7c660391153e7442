// Keys for developers, on a desktop with the setting Debug on.
#pragma once

#include <functional>
#include <map>
#include <memory>

#include "platform/scene/Touch.h"

namespace corvanth {

// F4 switches the sound, and the arrows move what a layout editor has selected. Features add the others: F1 the command
// panel, F2 the clouds, F3 ends the guide, F5 the test screen, F6 and F7 zoom, F8 a private message, F9 the war flag,
// F11 a test effect.
class KeybordManager {
public:
    KeybordManager();

    void addKey(nx::Key key, std::function<void()> action) { _actions[key] = std::move(action); }
    void openKeyboard();

private:
    std::map<nx::Key, std::function<void()>> _actions;
    std::shared_ptr<void> _keys;
};

}  // namespace corvanth
