/*
 * Carries the player's settings between the model, the audio player, local storage and the
 * server-side controller. At start init takes the audio values from storage; initGameSetting later
 * applies the model's values and stores them for the next start.
 */
#include "package/common/gamesetting/GameSettingController.h"

#include "core/GameMode.h"
#include "core/managers/Audio.h"
#include "core/managers/UIManager.h"
#include "package/common/gamesetting/view/GameSettingView.h"
#include "package/common/preferences/MiniProgramController.h"
#include "platform/io/StoredValues.h"

namespace corvanth {
namespace {

constexpr int AUDIO_SETTINGS[] = {SET::AUDIO_MUSIC_SWITCH, SET::AUDIO_EFFECT_SWITCH, SET::AUDIO_MUSIC_VOLUME,
                                  SET::AUDIO_EFFECT_VOLUME};

std::string storedKey(int id) { return "audioSetting" + std::to_string(id); }

}  // namespace

// The login screen has music before the server can tell what the player wants to hear.
void GameSettingController::init() {
    BaseController::init();
    // A value never stored falls back to the model's.
    for (const int id : AUDIO_SETTINGS)
        applyToAudio(id,
                     static_cast<int>(Game->StoredValues.number(storedKey(id), getModel().getGameSetting(id).value())));
}

void GameSettingController::openSetting() const { Game->UI.openUI<GameSettingView>(); }

void GameSettingController::reqGameSetting(int id, int value) const {
    // The model comes first, because rememberAudio stores what the model holds and not the
    // argument.
    getModel().setGameSetting(id, value);
    applyToAudio(id, value);
    rememberAudio();
    ctrl<MiniProgramController>().reqGameSetting(id, value);
}

void GameSettingController::initGameSetting() const {
    for (const int id : AUDIO_SETTINGS) applyToAudio(id, *getModel().getGameSetting(id));
    rememberAudio();
}

void GameSettingController::rememberAudio() const {
    for (const int id : AUDIO_SETTINGS) Game->StoredValues.setNumber(storedKey(id), *getModel().getGameSetting(id));
}

void GameSettingController::applyToAudio(int id, int value) const {
    // The cast avoids integer division: half of the full volume gives 0.5 and not 0.
    const float volume = static_cast<float>(value) / SET::FULL_VOLUME;
    // Settings other than these four pass through without touching the audio, so reqGameSetting
    // can hand over any id.
    switch (id) {
        case SET::AUDIO_MUSIC_SWITCH:
            return Game->Audio.setMusicSwitch(value == SET::ON);
        case SET::AUDIO_EFFECT_SWITCH:
            return Game->Audio.setEffectSwitch(value == SET::ON);
        case SET::AUDIO_MUSIC_VOLUME:
            return Game->Audio.setMusicVolume(volume);
        case SET::AUDIO_EFFECT_VOLUME:
            return Game->Audio.setEffectVolume(volume);
    }
}

}  // namespace corvanth
