// Formations and the war flag.
#include "config/defines/BuildDefine.h"
#include "core/FeatureRegistry.h"
#include "package/wars/warflag/WarFlagController.h"
#include "package/wars/warflag/view/WarFlagSetTeamerView.h"
#include "package/wars/warflag/view/WarFlagView.h"

namespace corvanth {

// The ArmyDetail option ignores which building it was tapped on, as the overview covers the whole
// army. It opens the same screen as the F9 key.
void warflagFeature(FeatureRegistry& game) {
    game.controller<WarFlagController>({.id = 32});
    game.screens<WarFlagSetTeamerView, WarFlagView>(PANEL);
    game.buildOption(BUILD_OPT_TYPE::ArmyDetail, [](CityBuildBaseVo&) { ctrl<WarFlagController>().openArmyDetail(); });
}

}  // namespace corvanth
