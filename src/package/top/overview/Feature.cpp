// The overview of the realm.
#include "core/FeatureRegistry.h"
#include "package/top/overview/OverviewController.h"
#include "package/top/overview/view/OverviewView.h"

namespace corvanth {

void overviewFeature(FeatureRegistry& game) {
    game.controller<OverviewController>({.id = 43});
    game.screens<OverviewView>(DIALOG.masked(0));
}

}  // namespace corvanth
