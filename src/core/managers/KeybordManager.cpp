/*
 * Maps keys to actions and runs them as the engine reports key presses. The constructor fills in
 * the sound switch and the arrows, and openKeyboard starts the listening.
 */
#include "core/managers/KeybordManager.h"

#include "core/GameMode.h"
#include "core/events/CityEvents.h"
#include "core/managers/Audio.h"
#include "platform/Engine.h"
#include "platform/device/Device.h"

namespace corvanth {
namespace {

void switchAudio() {
    // Flips its own setting and leaves the player's switches alone, so resuming brings back only
    // what those allow.
    bool& disabled = Game->Settings.disableAudio;
    disabled = !disabled;
    if (disabled) {
        Game->Audio.pauseMusic();
        Game->Audio.pauseAllEffects();
    } else {
        Game->Audio.resumeMusic();
        Game->Audio.resumeAllEffects();
    }
}

}  // namespace

KeybordManager::KeybordManager() {
    using nx::Key;
    addKey(Key::F4, switchAudio);
    addKey(Key::UP, [] { fireGlobalEvent(Event::KEY_UP); });
    addKey(Key::DOWN, [] { fireGlobalEvent(Event::KEY_DOWN); });
    addKey(Key::LEFT, [] { fireGlobalEvent(Event::KEY_LEFT); });
    addKey(Key::RIGHT, [] { fireGlobalEvent(Event::KEY_RIGHT); });
}

void KeybordManager::openKeyboard() {
    if (!Game->Settings.Debug || Game->Device.isPhone()) return;
    // Actions are looked up at each press, so keys added after this call work too. The callback
    // uses this manager, which must outlive the listening.
    _keys = nx::Engine::get().listenKeys([this](nx::Key key) {
        if (auto found = _actions.find(key); found != _actions.end()) found->second();
    });
}

}  // namespace corvanth
