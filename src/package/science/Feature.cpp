// Research.
#include "core/FeatureRegistry.h"
#include "package/science/ScienceController.h"
#include "package/science/view/ScienceInfoView.h"
#include "package/science/view/ScienceLevInfo.h"
#include "package/science/view/ScienceSpeedup.h"
#include "package/science/view/ScienceUplevel.h"
#include "package/science/view/ScienceView.h"

namespace corvanth {

// Hands over the controller and the five screens as types. ScienceController opens each of them by
// a string equal to its class name, so rename both together.
void scienceFeature(FeatureRegistry& game) {
    game.controller<ScienceController>();
    game.screens<ScienceInfoView, ScienceLevInfo, ScienceSpeedup, ScienceUplevel, ScienceView>();
}

}  // namespace corvanth
