// Formations and the war flag.
#include "core/FeatureRegistry.h"
#include "package/warflag/WarFlagController.h"
#include "package/warflag/view/WarFlagSetTeamerView.h"
#include "package/warflag/view/WarFlagView.h"

namespace corvanth {

// Gives neither a controller id nor a screen kind, so both are left to what the registry does by
// default.
void warflagFeature(FeatureRegistry& game) {
    game.controller<WarFlagController>();
    game.screens<WarFlagSetTeamerView, WarFlagView>();
}

}  // namespace corvanth
