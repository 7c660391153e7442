// The city's buildings.
#include "core/FeatureRegistry.h"
#include "package/goods/bag/ItemBenefit.h"
#include "package/land/building/BuildController.h"
#include "package/land/building/BuildLinks.h"
#include "package/land/building/view/BuildDetailView.h"
#include "package/land/building/view/BuildMoveView.h"
#include "package/land/building/view/BuildSpeedupView.h"
#include "package/land/building/view/BuildView.h"
#include "package/land/building/view/MainCityDressView.h"
#include "package/land/building/view/TipsDockAwardView.h"
#include "package/land/building/view/TreatView.h"
#include "package/land/building/view/levup/BuildCreateView.h"
#include "package/land/building/view/levup/BuildDesTipView.h"
#include "package/land/building/view/levup/BuildLevUpView.h"
#include "package/land/building/view/posts/AppointedHeroResultView.h"
#include "package/land/building/view/posts/AppointedHeroView.h"
#include "package/land/building/view/production/ProductionDetailInfoView.h"
#include "package/land/building/view/production/ProductionDetailsView.h"

namespace corvanth {
namespace {

// The city stays in use, and the main screen makes room.
constexpr ScreenKind SCENE_MODE{.style = UIStyle::NONE, .order = UI_ORDER_DIALOG, .hideMainUI = true};

}  // namespace

// Puts the buildings into the game: the links and ring buttons, the controller with its protocol,
// an answer for other features, and the screens, grouped by the ScreenKind they are shown with. A
// screen's kind is chosen here and nowhere else in this file.
void buildingFeature(FeatureRegistry& game) {
    addBuildLinks(game);
    addBuildOptions(game);
    game.controller<BuildController>({.id = 15, .protocol = {"MainCityProtocol"}});
    // The model is looked up at each question and not held, so the answer follows the city as it
    // stands at that moment. It comes from the model's type index, where empty plots have an entry
    // too, under BUILD_TYPE::Empty.
    game.answers(OwnBuildings{.has = [](int type) { return model<BuildModel>().getHasBuildType(type); }});
    game.screens<AppointedHeroResultView, BuildDesTipView, ProductionDetailInfoView, TipsDockAwardView>(DIALOG);
    game.screens<AppointedHeroView, MainCityDressView, ProductionDetailsView, TreatView>(PANEL);
    game.screens<BuildCreateView, BuildDetailView, BuildLevUpView>(CITY_PANEL);
    // SCENE_MODE serves this screen alone. Which plot is being moved is not kept by the screen's
    // registration but in BuildModel, through setMoveBuildOpt.
    game.screens<BuildMoveView>(SCENE_MODE);
    game.screens<BuildSpeedupView>(DIALOG.leftInPeace());
    game.screens<BuildView>(FORM);
}

}  // namespace corvanth
