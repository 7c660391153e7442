/*
 * Carries a changed setting to the places that need it: first the model, then the audio manager,
 * then MiniProgramController. initGameSetting instead takes the values the model holds and applies
 * them to the audio alone.
 */
#include "package/gamesetting/GameSettingController.h"

#include "core/GameMode.h"
#include "core/managers/Audio.h"
#include "core/managers/UIManager.h"
#include "package/gamesetting/view/GameSettingView.h"
#include "package/miniprogram/MiniProgramController.h"

namespace corvanth {

void GameSettingController::openSetting() const { Game->UI.openUI<GameSettingView>(); }

void GameSettingController::reqGameSetting(int id, int value) const {
    getModel().setGameSetting(id, value);
    applyToAudio(id, value);
    ctrl<MiniProgramController>().reqGameSetting(id, value);
}

void GameSettingController::initGameSetting() const {
    // Counts on the audio ids being consecutive from the music switch to the effect volume, and on
    // the model having a value for each of them.
    for (int id = SET::AUDIO_MUSIC_SWITCH; id <= SET::AUDIO_EFFECT_VOLUME; ++id)
        applyToAudio(id, *getModel().getGameSetting(id));
}

void GameSettingController::applyToAudio(int id, int value) const {
    // A volume is a share of FULL_VOLUME, so half of it gives 0.5; the cast keeps the fraction.
    // The two switches do not use it.
    const float volume = static_cast<float>(value) / SET::FULL_VOLUME;
    // An id without a case here is no audio setting and changes nothing.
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
