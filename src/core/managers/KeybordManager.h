// Keys for developers, on a desktop with the setting Debug on.
#pragma once

#include <functional>
#include <map>
#include <memory>

#include "platform/scene/Touch.h"

namespace corvanth {

// F1 opens the command panel, F4 switches the sound, F5 opens the test screen, F9 the formation; the arrows move what a
// layout editor has selected. Features add the others.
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
