// The map's menus and dialogs.
#include "core/FeatureRegistry.h"
#include "package/popup/PopupController.h"
#include "package/popup/view/defence/BeaconDetailView.h"
#include "package/popup/view/defence/BeaconLogView.h"
#include "package/popup/view/defence/BeaconSpyDetailView.h"
#include "package/popup/view/defence/BeaconTroopView.h"
#include "package/popup/view/defence/HeroDefenseView.h"
#include "package/popup/view/defence/SoldierAidView.h"
#include "package/popup/view/defence/WallDefenseView.h"
#include "package/popup/view/defence/WarningView.h"
#include "package/popup/view/marches/FastSpeedUpView.h"
#include "package/popup/view/marches/MilitaryAidInfoView.h"
#include "package/popup/view/marches/TroopAttrDetailView.h"
#include "package/popup/view/marches/TroopInfoView.h"
#include "package/popup/view/marches/TroopSelectSoldierView.h"
#include "package/popup/view/marches/TroopSelectTypeView.h"
#include "package/popup/view/marches/TroopSpeedUpView.h"
#include "package/popup/view/marches/UseBuffItemView.h"
#include "package/popup/view/marches/UseMarchItemView.h"
#include "package/popup/view/menus/AreaMenuView.h"
#include "package/popup/view/menus/CityMenuView.h"
#include "package/popup/view/menus/GuildBuildMenuView.h"
#include "package/popup/view/menus/MarchPathMenuView.h"
#include "package/popup/view/menus/ResMenuView.h"
#include "package/popup/view/menus/StrongHoldMenuView.h"
#include "package/popup/view/places/CollectInfoView.h"
#include "package/popup/view/places/FamousCityTipView.h"
#include "package/popup/view/places/ImperialPalaceTipsView.h"
#include "package/popup/view/places/InputCoordsView.h"
#include "package/popup/view/places/ModifySignView.h"
#include "package/popup/view/places/MonsterInfoView.h"
#include "package/popup/view/places/MoveBuildView.h"
#include "package/popup/view/places/ResCollectTips.h"
#include "package/popup/view/places/SearchView.h"
#include "package/popup/view/places/StrongAwardInfoView.h"
#include "package/popup/view/places/StrongTroopInfoView.h"

namespace corvanth {

// Registers the map's popups with the game: first the PopupController that opens them, then the
// screens, grouped by what they deal with. The controller reaches them in two ways: its map menus
// by a name given as text, the hero and wall defence panels by their type. A new menu needs both
// an entry here and a case in PopupController::openMenu that names it.
void popupFeature(FeatureRegistry& game) {
    game.controller<PopupController>();
    game.screens<ModifySignView>();
    // PopupController::showMenu asks the registry for these by name before it opens one. A menu
    // that is not found there ends in the notBuiltYet message, so the names in openMenu and these
    // classes must change together.
    game.screens<AreaMenuView, CityMenuView, ResMenuView, GuildBuildMenuView, MarchPathMenuView, StrongHoldMenuView>();
    game.screens<TroopSelectSoldierView, TroopSelectTypeView, TroopSpeedUpView, FastSpeedUpView, UseMarchItemView,
                 UseBuffItemView, TroopInfoView, TroopAttrDetailView>();
    // PopupController::isMoveBuild asks the UI for MoveBuildView by name, so renaming that class
    // means changing the text there as well.
    game.screens<CollectInfoView, ResCollectTips, MonsterInfoView, StrongAwardInfoView, StrongTroopInfoView,
                 FamousCityTipView, ImperialPalaceTipsView, MoveBuildView, SearchView, InputCoordsView>();
    game.screens<BeaconTroopView, BeaconDetailView, BeaconSpyDetailView, SoldierAidView, BeaconLogView,
                 MilitaryAidInfoView>();
    // The first two are opened by type from openHeroDefense and openWallDefense, so a renamed
    // class shows up when compiling and not when a player taps.
    game.screens<HeroDefenseView, WallDefenseView, WarningView>();
}

}  // namespace corvanth
