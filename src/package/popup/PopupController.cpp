/*
 * Decides which popup answers a tap on the map or a call from another controller. openMenu picks a
 * menu by the kind of object, and showMenu opens it and keeps its name in _menu. refreshView,
 * updatePos and closeMenu then find the open menu again through findShownMenu, which asks the UI
 * by that name and holds no pointer between calls. The other methods each open one dialog, some
 * after checking the guild, the VIP level or the city level first.
 */
#include "package/popup/PopupController.h"

#include "config/ConfigManager.h"
#include "config/Lang.h"
#include "config/Param.h"
#include "config/Params.h"
#include "config/Texts.h"
#include "core/GameMode.h"
#include "core/events/SessionEvents.h"
#include "core/managers/UIManager.h"
#include "core/mvc/BaseView.h"
#include "core/mvc/TipsMessage.h"
#include "package/building/BuildController.h"
#include "package/global/model/KingData.h"
#include "package/guild/GuildController.h"
#include "package/popup/view/HeroDefenseView.h"
#include "package/popup/view/WallDefenseView.h"
#include "package/scene/SceneController.h"
#include "package/scene/model/sceneVo/KingBuildBaseVo.h"
#include "package/scene/model/sceneVo/MonsterVo.h"
#include "package/shop/ShopController.h"

namespace corvanth {
namespace {

using namespace SceneDefine;

// The city level from which a lord may gather it.
int levelToGather(int resourceType) {
    // Only stone and iron have a level of their own, read from the system parameters. Other
    // resources get 0, which no city level falls below, so they are open from the start.
    if (resourceType == RESOURCE_TYPE::STONE) return Game->Config.getSystemParam(Params::STONE_OPENS_AT);
    if (resourceType == RESOURCE_TYPE::IRON) return Game->Config.getSystemParam(Params::IRON_OPENS_AT);
    return 0;
}

}  // namespace

void PopupController::addAllGlobalEventHandler() {
    addGlobalEventHandler(Event::UI_OPEN, &PopupController::onScreenOpen);
}

// Only the memory of the menu is dropped here; nothing is closed.
void PopupController::backLogin() { _menu.reset(); }

// --- the menu -------------------------------------------------------------------------------------------------------

void PopupController::openMenu(SceneBaseVo& object, nx::Vec2 pos, std::optional<TilePos> tile) {
    // The target takes a share of the object, so the menu can go on using it even if the map drops
    // it meanwhile.
    const MenuTarget target{shareOf(object), pos, tile};
    switch (object.getType()) {
        case World_SCENE_OBJ_TYPE::PLAYER_CITY:
            return showMenu("CityMenuView", target);
        case World_SCENE_OBJ_TYPE::RES_TYPE:
            // A lord below the level gets a tip with that level in place of the menu. If iron
            // opens at 10, a city of level 9 sees the tip and one of level 10 the menu.
            if (const int level = levelToGather(object.getSubType()); kingData().mainCityLevel < level)
                return showTips(lang(Texts::OPENS_AT_CITY_LEVEL, level));
            return showMenu("ResMenuView", target);
        case World_SCENE_OBJ_TYPE::ALLIANCE_BUILD_TYPE:
            return showMenu("GuildBuildMenuView", target);
        case World_SCENE_OBJ_TYPE::KING_BUILD_TPYE:
            // The cast is unchecked and relies on each object of this type being a
            // KingBuildBaseVo. These places have a tip screen and no menu, so nothing is kept in
            // _menu for them.
            return static_cast<KingBuildBaseVo&>(object).isImperial() ? openImperalTipsView() : openFamousTipView();
        case World_SCENE_OBJ_TYPE::MARCH_TYPE:
            return showMenu("MarchPathMenuView", target);
        case World_SCENE_OBJ_TYPE::MONSTER_TYPE:
            // Among the monsters only a stronghold has a menu; a tap on another one does nothing
            // here.
            if (object.isStrongHold()) showMenu("StrongHoldMenuView", target);
    }
}

// An empty tile has no object, so the target holds null and showMenu remembers the type NONE.
void PopupController::openAreaMenu(nx::Vec2 pos, TilePos tile) { showMenu("AreaMenuView", {nullptr, pos, tile}); }

// Remembered only afterwards, so that its own opening does not close it.
void PopupController::showMenu(std::string_view screen, const MenuTarget& target) {
    // An unregistered screen leaves here before _menu is touched, so a menu that is already open
    // stays known.
    if (!Game->features().findScreen(screen)) return notBuiltYet(screen);
    // openUI may give back null. In that case _menu ends up empty, and later calls don't look for
    // a menu that never opened.
    const bool shown = Game->UI.openUI(screen, nullptr, ScreenArgs(target)) != nullptr;
    _menu.reset();
    if (shown) _menu = Menu{screen, target.vo ? target.vo->getType() : World_SCENE_OBJ_TYPE::NONE};
}

// Null has three causes: no menu is remembered, its screen is no longer open, or the open view is
// not a MapMenu. Callers must test for it.
MapMenu* PopupController::findShownMenu() const {
    return _menu ? dynamic_cast<MapMenu*>(Game->UI.getOpenUI(_menu->screen)) : nullptr;
}

// Gives the open menu a new target without closing it. With no menu open the call does nothing, so
// the map may call it freely.
void PopupController::refreshView(SceneBaseVo& object, nx::Vec2 pos, std::optional<TilePos> tile) {
    if (MapMenu* menu = findShownMenu()) menu->refreshNewSo({shareOf(object), pos, tile});
}

void PopupController::updatePos(nx::Vec2 pos) const {
    if (MapMenu* menu = findShownMenu()) menu->setLayerPosition(pos);
}

// The menu is looked up before _menu is cleared, since findShownMenu needs the name. It is
// forgotten before the closing effect starts, so refreshView and updatePos no longer reach a menu
// on its way out. The result tells whether there was one to close.
bool PopupController::closeMenu() {
    MapMenu* menu = findShownMenu();
    _menu.reset();
    if (menu) menu->closeWithEffect();
    return menu != nullptr;
}

bool PopupController::isMoveBuild() const { return Game->UI.getIsOpenUI("MoveBuildView"); }

// --- marches --------------------------------------------------------------------------------------------------------

void PopupController::openSelectSoldierView(SceneBaseVo&, TilePos, int) const { notBuiltYet("TroopSelectSoldierView"); }
void PopupController::openSpeedUpView(MarchVo&) const { notBuiltYet("TroopSpeedUpView"); }
void PopupController::openFastSpeedUpView(MarchVo&, nx::Vec2) const { notBuiltYet("FastSpeedUpView"); }
void PopupController::openUseItemForMarch(Id64, int) const { notBuiltYet("UseMarchItemView"); }
void PopupController::showUseBuff(int) const { notBuiltYet("UseBuffItemView"); }
void PopupController::openTroopInfoView(std::span<const TroopVo>) const { notBuiltYet("TroopInfoView"); }
void PopupController::openTroopAttrDetail(const SC_TROOP_ATTR&) const { notBuiltYet("TroopAttrDetailView"); }

// --- what stands on the map -----------------------------------------------------------------------------------------

void PopupController::openMonsterInfo(MonsterVo& monster) const {
    // Elite monsters are for guild members. A lord without a guild gets a question whose confirm
    // button leads to the guild screen, and nothing is asked of the server.
    const bool elite = monster.isEliteMonseter();
    if (elite && !kingData().getHasGuild())
        return openTipsMessage({.msg = lang(28060),
                                .okCallBack = [] { ctrl<GuildController>().clickedMainGuildBtn(); },
                                .okLabel = lang(28062),
                                .cancelLabel = lang(28061),
                                .useSecond = true});
    // A monster that is neither elite nor normal, a stronghold for instance if it counts as
    // neither, is passed over in silence.
    if (!elite && !monster.isNormalMonster()) return;
    notBuiltYet("MonsterInfoView");
    // Only for an elite monster are the details of its grid requested too, by its id.
    if (elite) ctrl<SceneController>().reqGetGridInfoById(monster.getId());
}

void PopupController::openCollectInfoView(SceneBaseVo&) const { notBuiltYet("CollectInfoView"); }
void PopupController::openResCollectTips(int) const { notBuiltYet("ResCollectTips"); }
void PopupController::openStrongHoldTroopInfoView(StrongHoldVo&) const { notBuiltYet("StrongTroopInfoView"); }
void PopupController::openStrongAwardInfoView(StrongHoldVo&) const { notBuiltYet("StrongAwardInfoView"); }
void PopupController::openFamousTipView() const { notBuiltYet("FamousCityTipView"); }
void PopupController::openImperalTipsView() const { notBuiltYet("ImperialPalaceTipsView"); }
void PopupController::openMoveBuild(const Placement&) const { notBuiltYet("MoveBuildView"); }
void PopupController::openSearchView(int) const { notBuiltYet("SearchView"); }
void PopupController::openInputCoordsView() const { notBuiltYet("InputCoordsView"); }

// --- the player's city ----------------------------------------------------------------------------------------------

void PopupController::openBeaconTroopView() const { notBuiltYet("BeaconTroopView"); }
void PopupController::openSoldierAidView() const { notBuiltYet("SoldierAidView"); }
void PopupController::openMilitaryAidInfoView(int, int, int, Id64) const { notBuiltYet("MilitaryAidInfoView"); }
void PopupController::openHeroDefense() const { Game->UI.openUI<HeroDefenseView>(); }

void PopupController::openWallDefense() const {
    // The camera flies to the wall, shifted so that the wall shows clear of the panels. Without a
    // wall the flight is left out, but the panel still opens.
    if (const CityBuildBaseVo* wall = model<BuildModel>().getBuildVoByBuildType(BUILD_TYPE::Wall))
        ctrl<SceneController>().mainCityJumpToBuild(wall->getLandId(), ABOVE_THE_WALL_PANELS);
    Game->UI.openUI<WallDefenseView>();
    // Asked for after the panel is opened, so the answer finds it there to be filled.
    ctrl<BuildController>().reqWallInfo();
}

void PopupController::openModifySignView() const {
    // Changing the sign takes VIP level 1 or more. At level 0 a message offers the way to the
    // recharge screen instead.
    if (kingData().getVip() >= 1) return notBuiltYet("ModifySignView");
    openTipsMessage(
        {.msg = lang(10314), .okCallBack = [] { ctrl<ShopController>().openRechargeView(); }, .okLabel = lang(10315)});
}

}  // namespace corvanth
