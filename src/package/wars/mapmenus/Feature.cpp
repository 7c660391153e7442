// The map's menus and dialogs.
#include "config/defines/BuildDefine.h"
#include "core/FeatureRegistry.h"
#include "package/land/building/model/vo/CityBuildBaseVo.h"
#include "package/land/scene/SceneController.h"
#include "package/wars/mapmenus/MapSelection.h"
#include "package/wars/mapmenus/PopupController.h"
#include "package/wars/mapmenus/view/defence/BeaconDetailView.h"
#include "package/wars/mapmenus/view/defence/BeaconLogView.h"
#include "package/wars/mapmenus/view/defence/BeaconSpyDetailView.h"
#include "package/wars/mapmenus/view/defence/BeaconTroopView.h"
#include "package/wars/mapmenus/view/defence/HeroDefenseView.h"
#include "package/wars/mapmenus/view/defence/SoldierAidView.h"
#include "package/wars/mapmenus/view/defence/WallDefenseView.h"
#include "package/wars/mapmenus/view/defence/WarningView.h"
#include "package/wars/mapmenus/view/marches/FastSpeedUpView.h"
#include "package/wars/mapmenus/view/marches/MilitaryAidInfoView.h"
#include "package/wars/mapmenus/view/marches/TroopAttrDetailView.h"
#include "package/wars/mapmenus/view/marches/TroopInfoView.h"
#include "package/wars/mapmenus/view/marches/TroopSelectSoldierView.h"
#include "package/wars/mapmenus/view/marches/TroopSelectTypeView.h"
#include "package/wars/mapmenus/view/marches/TroopSpeedUpView.h"
#include "package/wars/mapmenus/view/marches/UseBuffItemView.h"
#include "package/wars/mapmenus/view/marches/UseMarchItemView.h"
#include "package/wars/mapmenus/view/menus/AreaMenuView.h"
#include "package/wars/mapmenus/view/menus/CityMenuView.h"
#include "package/wars/mapmenus/view/menus/GuildBuildMenuView.h"
#include "package/wars/mapmenus/view/menus/MarchPathMenuView.h"
#include "package/wars/mapmenus/view/menus/ResMenuView.h"
#include "package/wars/mapmenus/view/menus/StrongHoldMenuView.h"
#include "package/wars/mapmenus/view/places/CollectInfoView.h"
#include "package/wars/mapmenus/view/places/FamousCityTipView.h"
#include "package/wars/mapmenus/view/places/ImperialPalaceTipsView.h"
#include "package/wars/mapmenus/view/places/InputCoordsView.h"
#include "package/wars/mapmenus/view/places/MonsterInfoView.h"
#include "package/wars/mapmenus/view/places/MoveBuildView.h"
#include "package/wars/mapmenus/view/places/ResCollectTips.h"
#include "package/wars/mapmenus/view/places/SearchView.h"
#include "package/wars/mapmenus/view/places/StrongAwardInfoView.h"
#include "package/wars/mapmenus/view/places/StrongTroopInfoView.h"

namespace corvanth {
namespace {

// Buttons around an object of the world map, where the marker that points home must not cover one.
constexpr ScreenKind MAP_MENU{.style = UIStyle::NONE, .order = UI_ORDER_MAIN_1 + 100, .disableCache = true, .audio = 0};
// Is as the player left it when it opens again.
constexpr ScreenKind KEPT_DIALOG{.style = UIStyle::MODAL_2, .order = UI_ORDER_DIALOG, .disableCache = true};

// Leaves the wall in sight.
constexpr ScreenKind WALL_PANEL{.style = UIStyle::FULLSCREEN, .order = UI_ORDER_DIALOG, .hidesSigns = true};

// Looked up at each call, so the handlers below need no captured controller.
PopupController& popups() { return ctrl<PopupController>(); }

// Moves the city view to the tapped building before the panel opens, so the wall is already the
// place in view when the defender is chosen.
void chooseDefender(CityBuildBaseVo& wall) {
    ctrl<SceneController>().mainCityJumpToBuild(wall.getLandId(), PopupController::ABOVE_THE_WALL_PANELS);
    popups().openHeroDefense();
}

// The selection keeps a reference to the map, so the map has to outlive it.
std::unique_ptr<MapTaps> makeSelection(SceneMapView& map) { return std::make_unique<MapSelection>(map); }

}  // namespace

// Ties the screens to the way they are shown, and the buildings' options to PopupController. No
// screen opens here; the handlers run later, when an option is chosen.
void mapmenusFeature(FeatureRegistry& game) {
    game.controller<PopupController>({.id = 16});
    game.screens<InputCoordsView>(FORM);
    // PopupController opens these six by name and finds them again with a cast to MapMenu. A new
    // menu has to derive from MapMenu as well, or it would neither follow its spot on the map nor
    // close with closeMenu.
    game.screens<AreaMenuView, CityMenuView, ResMenuView, GuildBuildMenuView, MarchPathMenuView, StrongHoldMenuView>(
        MAP_MENU);
    game.screens<TroopSelectSoldierView, ImperialPalaceTipsView, BeaconTroopView, SoldierAidView>(PANEL);
    game.screens<TroopSelectTypeView, TroopSpeedUpView, UseMarchItemView, UseBuffItemView, TroopInfoView,
                 TroopAttrDetailView, CollectInfoView, ResCollectTips, MonsterInfoView, StrongAwardInfoView,
                 StrongTroopInfoView, FamousCityTipView, BeaconDetailView, BeaconSpyDetailView, BeaconLogView,
                 MilitaryAidInfoView>(DIALOG);
    game.screens<FastSpeedUpView, MoveBuildView>(OVERLAY);
    game.screens<SearchView>(KEPT_DIALOG);
    game.screens<WallDefenseView>(CITY_PANEL);
    // Of the kinds defined above, this screen's is the one that sets hidesSigns; WallDefenseView
    // goes with CITY_PANEL instead.
    game.screens<HeroDefenseView>(WALL_PANEL);
    game.screens<WarningView>(HINT);
    // Passes the function, not a selection: a MapSelection comes into being only when
    // makeSelection is called with a map.
    game.answers(MapTapsMaker{makeSelection});
    // The tapped building is ignored, since openWallDefense looks the wall up itself by its
    // building type.
    game.buildOption(BUILD_OPT_TYPE::WallDefend, [](CityBuildBaseVo&) { popups().openWallDefense(); });
    game.buildOption(BUILD_OPT_TYPE::SetCityDefender, chooseDefender);
    // The tab is not chosen here; openBeaconTroopView asks SceneModel for the urgent one.
    game.buildOption(BUILD_OPT_TYPE::WarDetailInfo, [](CityBuildBaseVo&) { popups().openBeaconTroopView(); });
    game.buildOption(BUILD_OPT_TYPE::SoldierHelp, [](CityBuildBaseVo&) { popups().openSoldierAidView(); });
}

}  // namespace corvanth
