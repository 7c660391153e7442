// Research.
#include "config/defines/BuildDefine.h"
#include "core/FeatureRegistry.h"
#include "package/land/science/ScienceController.h"
#include "package/land/science/view/ScienceInfoView.h"
#include "package/land/science/view/ScienceLevInfo.h"
#include "package/land/science/view/ScienceSpeedup.h"
#include "package/land/science/view/ScienceUplevel.h"
#include "package/land/science/view/ScienceView.h"

namespace corvanth {

// Hangs research onto the game with one controller, two screens registered as panels and three as
// dialogs.
void scienceFeature(FeatureRegistry& game) {
    game.controller<ScienceController>({.id = 31});
    game.screens<ScienceInfoView, ScienceView>(PANEL);
    game.screens<ScienceLevInfo, ScienceSpeedup, ScienceUplevel>(DIALOG);
    // openScienceView takes no argument, so the building that the option hands over stays unnamed
    // and unused.
    game.buildOption(BUILD_OPT_TYPE::Search, [](CityBuildBaseVo&) { ctrl<ScienceController>().openScienceView(); });
}

}  // namespace corvanth
