// The map's menus and dialogs.
#include "core/FeatureRegistry.h"
#include "package/popup/PopupController.h"
#include "package/popup/view/AreaMenuView.h"
#include "package/popup/view/BeaconDetailView.h"
#include "package/popup/view/BeaconLogView.h"
#include "package/popup/view/BeaconSpyDetailView.h"
#include "package/popup/view/BeaconTroopView.h"
#include "package/popup/view/CityMenuView.h"
#include "package/popup/view/CollectInfoView.h"
#include "package/popup/view/FamousCityTipView.h"
#include "package/popup/view/FastSpeedUpView.h"
#include "package/popup/view/GuildBuildMenuView.h"
#include "package/popup/view/HeroDefenseView.h"
#include "package/popup/view/ImperialPalaceTipsView.h"
#include "package/popup/view/InputCoordsView.h"
#include "package/popup/view/MarchPathMenuView.h"
#include "package/popup/view/MilitaryAidInfoView.h"
#include "package/popup/view/ModifySignView.h"
#include "package/popup/view/MonsterInfoView.h"
#include "package/popup/view/MoveBuildView.h"
#include "package/popup/view/ResCollectTips.h"
#include "package/popup/view/ResMenuView.h"
#include "package/popup/view/SearchView.h"
#include "package/popup/view/SoldierAidView.h"
#include "package/popup/view/StrongAwardInfoView.h"
#include "package/popup/view/StrongHoldMenuView.h"
#include "package/popup/view/StrongTroopInfoView.h"
#include "package/popup/view/TroopAttrDetailView.h"
#include "package/popup/view/TroopInfoView.h"
#include "package/popup/view/TroopSelectSoldierView.h"
#include "package/popup/view/TroopSelectTypeView.h"
#include "package/popup/view/TroopSpeedUpView.h"
#include "package/popup/view/UseBuffItemView.h"
#include "package/popup/view/UseMarchItemView.h"
#include "package/popup/view/WallDefenseView.h"
#include "package/popup/view/WarningView.h"

namespace corvanth {

void popupFeature(FeatureRegistry& game) {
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
