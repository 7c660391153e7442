// Formations and the war flag.
#include "core/FeatureRegistry.h"
#include "package/wars/warflag/WarFlagController.h"
#include "package/wars/warflag/view/WarFlagSetTeamerView.h"
#include "package/wars/warflag/view/WarFlagView.h"

namespace corvanth {

void warflagFeature(FeatureRegistry& game) {
    game.controller<WarFlagController>({.id = 32});
    game.screens<WarFlagSetTeamerView, WarFlagView>(PANEL);
}

}  // namespace corvanth
