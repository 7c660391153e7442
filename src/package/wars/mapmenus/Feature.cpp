// The map's menus and dialogs.
#include "core/FeatureRegistry.h"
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
#include "package/wars/mapmenus/view/places/ModifySignView.h"
#include "package/wars/mapmenus/view/places/MonsterInfoView.h"
#include "package/wars/mapmenus/view/places/MoveBuildView.h"
#include "package/wars/mapmenus/view/places/ResCollectTips.h"
#include "package/wars/mapmenus/view/places/SearchView.h"
#include "package/wars/mapmenus/view/places/StrongAwardInfoView.h"
#include "package/wars/mapmenus/view/places/StrongTroopInfoView.h"

namespace corvanth {

void mapmenusFeature(FeatureRegistry& game) {
    game.controller<PopupController>();
    game.screens<ModifySignView>();
    game.screens<AreaMenuView, CityMenuView, ResMenuView, GuildBuildMenuView, MarchPathMenuView, StrongHoldMenuView>();
    game.screens<TroopSelectSoldierView, TroopSelectTypeView, TroopSpeedUpView, FastSpeedUpView, UseMarchItemView,
                 UseBuffItemView, TroopInfoView, TroopAttrDetailView>();
    game.screens<CollectInfoView, ResCollectTips, MonsterInfoView, StrongAwardInfoView, StrongTroopInfoView,
                 FamousCityTipView, ImperialPalaceTipsView, MoveBuildView, SearchView, InputCoordsView>();
    game.screens<BeaconTroopView, BeaconDetailView, BeaconSpyDetailView, SoldierAidView, BeaconLogView,
                 MilitaryAidInfoView>();
    game.screens<HeroDefenseView, WallDefenseView, WarningView>();
}

}  // namespace corvanth
