// The settings.
#include "core/FeatureRegistry.h"
#include "package/common/gamesetting/GameSettingController.h"
#include "package/common/gamesetting/view/GameSettingView.h"
#include "package/common/gamesetting/view/SettingPages.h"

namespace corvanth {

void gamesettingFeature(FeatureRegistry& game) {
    game.controller<GameSettingController>();
    game.screens<GameSettingView, GameSettingAudioView, GameSettingSystemView>();
}

}  // namespace corvanth
