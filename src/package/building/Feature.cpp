// The city's buildings.
#include "core/FeatureRegistry.h"
#include "package/building/BuildController.h"
#include "package/building/BuildLinks.h"
#include "package/building/view/BuildDetailView.h"
#include "package/building/view/BuildMoveView.h"
#include "package/building/view/BuildSpeedupView.h"
#include "package/building/view/BuildView.h"
#include "package/building/view/MainCityDressView.h"
#include "package/building/view/TreatView.h"
#include "package/building/view/levup/BuildCreateView.h"
#include "package/building/view/levup/BuildDesTipView.h"
#include "package/building/view/levup/BuildLevUpView.h"
#include "package/building/view/posts/AppointedHeroResultView.h"
#include "package/building/view/posts/AppointedHeroView.h"
#include "package/building/view/production/ProductionDetailInfoView.h"
#include "package/building/view/production/ProductionDetailsView.h"

namespace corvanth {

// Makes the buildings known to the registry: first the links, then the controller, then the
// screens. Both calls of screens pass no options, so the hero result and hero selection screens
// are registered on the same terms as the larger group below them. BuildLevUpView opens
// BuildDesTipView itself and works through BuildController, which is why they are registered
// together here.
void buildingFeature(FeatureRegistry& game) {
    addBuildLinks(game);
    game.controller<BuildController>();
    game.screens<AppointedHeroResultView, AppointedHeroView>();
    game.screens<BuildCreateView, BuildDesTipView, BuildDetailView, BuildLevUpView, BuildMoveView, BuildSpeedupView,
                 BuildView, MainCityDressView, ProductionDetailInfoView, ProductionDetailsView, TreatView>();
}

}  // namespace corvanth
