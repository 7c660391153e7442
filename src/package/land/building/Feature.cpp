// The city's buildings.
#include "core/FeatureRegistry.h"
#include "package/land/building/BuildController.h"
#include "package/land/building/BuildLinks.h"
#include "package/land/building/view/BuildDetailView.h"
#include "package/land/building/view/BuildMoveView.h"
#include "package/land/building/view/BuildSpeedupView.h"
#include "package/land/building/view/BuildView.h"
#include "package/land/building/view/MainCityDressView.h"
#include "package/land/building/view/TreatView.h"
#include "package/land/building/view/levup/BuildCreateView.h"
#include "package/land/building/view/levup/BuildDesTipView.h"
#include "package/land/building/view/levup/BuildLevUpView.h"
#include "package/land/building/view/posts/AppointedHeroResultView.h"
#include "package/land/building/view/posts/AppointedHeroView.h"
#include "package/land/building/view/production/ProductionDetailInfoView.h"
#include "package/land/building/view/production/ProductionDetailsView.h"

namespace corvanth {

void buildingFeature(FeatureRegistry& game) {
    addBuildLinks(game);
    game.controller<BuildController>();
    game.screens<AppointedHeroResultView, AppointedHeroView>();
    game.screens<BuildCreateView, BuildDesTipView, BuildDetailView, BuildLevUpView, BuildMoveView, BuildSpeedupView,
                 BuildView, MainCityDressView, ProductionDetailInfoView, ProductionDetailsView, TreatView>();
}

}  // namespace corvanth
