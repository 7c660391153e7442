// The settings.
#include "core/FeatureRegistry.h"
#include "package/common/gamesetting/GameSettingController.h"
#include "package/common/gamesetting/view/GameSettingView.h"
#include "package/common/gamesetting/view/SettingPages.h"

namespace corvanth {

// Registers the settings controller under its id, the main settings screen as a dialog, and the
// audio and system pages as panels.
void gamesettingFeature(FeatureRegistry& game) {
    game.controller<GameSettingController>({.id = 45});
    game.screens<GameSettingView>(DIALOG);
    game.screens<GameSettingAudioView, GameSettingSystemView>(PANEL);
}

}  // namespace corvanth
