// The settings.
#include "core/FeatureRegistry.h"
#include "package/gamesetting/GameSettingController.h"
#include "package/gamesetting/view/GameSettingView.h"
#include "package/gamesetting/view/SettingPages.h"

namespace corvanth {

// Enters the controller of the settings, their main screen and the screens for audio and system.
void gamesettingFeature(FeatureRegistry& game) {
    game.controller<GameSettingController>();
    game.screens<GameSettingView, GameSettingAudioView, GameSettingSystemView>();
}

}  // namespace corvanth
