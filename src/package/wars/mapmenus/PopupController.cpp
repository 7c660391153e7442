/*
 * Opens and closes the screens of the world map and the city's defence, and remembers which map
 * menu is up. openMenu picks a screen by the object's type, and showMenu records a menu in _menu;
 * updatePos, refreshView, getMenuReach and closeMenu reach it again through findShownMenu. Dialogs
 * go straight to Game->UI and are not recorded. Requests that need the world map go through
 * inWorld, which puts them off until the scene changes if the player is in the city. Global events
 * and server answers come in by the handlers that addAllGlobalEventHandler and
 * registerSocketHandler add.
 */
#include "package/wars/mapmenus/PopupController.h"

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
#include "package/common/global/model/KingData.h"
#include "package/goods/bag/BagController.h"
#include "package/land/building/BuildController.h"
#include "package/land/scene/SceneController.h"
#include "package/land/world/model/vo/KingBuildBaseVo.h"
#include "package/land/world/model/vo/MonsterVo.h"
#include "package/people/guild/GuildController.h"
#include "package/wars/mapmenus/view/defence/BeaconLogView.h"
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
#include "protocol/WorldProtocol.h"

namespace corvanth {
namespace {

using namespace SceneDefine;

constexpr int TEXT_JOIN_GUILD = 28062, TEXT_LATER = 28061;
// The city level from which a lord may gather it.
int levelToGather(int resourceType) {
    if (resourceType == RESOURCE_TYPE::STONE) return Game->Config.getSystemParam(Params::STONE_OPENS_AT);
    if (resourceType == RESOURCE_TYPE::IRON) return Game->Config.getSystemParam(Params::IRON_OPENS_AT);
    // No limit: openMenu refuses only when the city's level is below this, so other resources are
    // open from the start.
    return 0;
}

}  // namespace

void PopupController::addAllGlobalEventHandler() {
    addGlobalEventHandler(Event::UI_OPEN, &PopupController::onScreenOpen);
    addGlobalEventHandler(Event::PLACE_ON_MAP, &PopupController::onPlaceOnMap);
    addGlobalEventHandler(Event::SEARCH_MAP, &PopupController::onSearchMap);
    addGlobalEventHandler(Event::SET_UP_MARCH, &PopupController::onSetUpMarch);
    addGlobalEventHandler(Event::Beacon_Troop_Num_Change, &PopupController::onBeaconTroopChange);
}

void PopupController::registerSocketHandler() {
    listen(&PopupController::onSCTroopAttr);
    listen(&PopupController::onSCGetMapHelpInfo);
    listen(&PopupController::onSCGetHelpInfo);
}

// Only forgets the menu; its closing effect is not started here.
void PopupController::backLogin() { _menu.reset(); }

// --- the menu -------------------------------------------------------------------------------------------------------

void PopupController::openMenu(SceneBaseVo& object, nx::Vec2 pos, std::optional<TilePos> tile) {
    // The target shares ownership of the object, so its data stays valid for as long as the menu
    // holds it.
    const MenuTarget target{shareOf(object), pos, tile};
    switch (object.getType()) {
        case World_SCENE_OBJ_TYPE::PLAYER_CITY:
            return showMenu(screenName<CityMenuView>(), target);
        case World_SCENE_OBJ_TYPE::RES_TYPE:
            // If the required level is 10, a city of level 9 gets the tip and no menu, and one of
            // level 10 gets the menu.
            if (const int level = levelToGather(object.getSubType()); kingData().mainCityLevel < level)
                return showTips(lang(Texts::OPENS_AT_CITY_LEVEL, level));
            return showMenu(screenName<ResMenuView>(), target);
        case World_SCENE_OBJ_TYPE::ALLIANCE_BUILD_TYPE:
            return showMenu(screenName<GuildBuildMenuView>(), target);
        case World_SCENE_OBJ_TYPE::KING_BUILD_TPYE:
            // Neither goes through showMenu, so they are not recorded in _menu, do not move with
            // the map and are not closed by closeMenu.
            return static_cast<KingBuildBaseVo&>(object).isImperial() ? openImperalTipsView() : openFamousTipView();
        case World_SCENE_OBJ_TYPE::MARCH_TYPE:
            return showMenu(screenName<MarchPathMenuView>(), target);
        case World_SCENE_OBJ_TYPE::MONSTER_TYPE:
            // Other monsters open nothing here; MapSelection sends them to openMonsterInfo.
            if (object.isStrongHold()) showMenu(screenName<StrongHoldMenuView>(), target);
    }
}

void PopupController::openAreaMenu(nx::Vec2 pos, TilePos tile) {
    // Ground has no object, so the target's vo is null and showMenu records the type NONE.
    showMenu(screenName<AreaMenuView>(), {nullptr, pos, tile});
}

// Remembered only afterwards, so that its own opening does not close it.
void PopupController::showMenu(std::string_view screen, const MenuTarget& target) {
    const bool shown = Game->UI.openUI(screen, nullptr, ScreenArgs(target)) != nullptr;
    // Cleared in either case, so a screen that failed to open leaves no record of the menu before
    // it.
    _menu.reset();
    if (shown) _menu = Menu{screen, target.vo ? target.vo->getType() : World_SCENE_OBJ_TYPE::NONE};
}

MapMenu* PopupController::findShownMenu() const {
    // Null if no menu is recorded, if the recorded screen is no longer open, or if it is not a
    // MapMenu. Callers treat all three as no menu, so a record left behind by a closed screen is
    // simply ignored.
    return _menu ? dynamic_cast<MapMenu*>(Game->UI.getOpenUI(_menu->screen)) : nullptr;
}

void PopupController::refreshView(SceneBaseVo& object, nx::Vec2 pos, std::optional<TilePos> tile) {
    if (MapMenu* menu = findShownMenu()) menu->refreshNewSo({shareOf(object), pos, tile});
}

void PopupController::updatePos(nx::Vec2 pos) const {
    if (MapMenu* menu = findShownMenu()) menu->setLayerPosition(pos);
}

float PopupController::getMenuReach() const {
    const MapMenu* menu = findShownMenu();
    return menu ? menu->getReach() : 0;
}

bool PopupController::closeMenu() {
    // Found before the reset, since findShownMenu reads _menu. The record is gone before the
    // closing effect starts, so updatePos no longer moves a menu that is on its way out. The
    // result tells whether there was one to close.
    MapMenu* menu = findShownMenu();
    _menu.reset();
    if (menu) menu->closeWithEffect();
    return menu != nullptr;
}

// MapSelection::touchMap ignores taps while this is true, so placing a building does not select
// what lies beneath.
bool PopupController::isMoveBuild() const { return Game->UI.getIsOpenUI<MoveBuildView>(); }

void PopupController::inWorld(std::function<void()> step) const {
    SceneController& scene = ctrl<SceneController>();
    if (!scene.isInCity()) return step();
    // Queued before the change is requested, so the step is already waiting when the scene
    // changes. It may run after the caller has returned and must own what it uses.
    scene.addMissionToChangeQueue(std::move(step));
    fireGlobalEvent(Event::REQ_CHANGE_SCENE, {WORLD_SCENE_TYPE});
}

// --- marches --------------------------------------------------------------------------------------------------------

void PopupController::openSelectSoldierView(SceneBaseVo& target, int rallyTime) const {
    Game->UI.openUI<TroopSelectSoldierView>(nullptr, &target, rallyTime);
}

void PopupController::openSpeedUpView(MarchVo& march) const { Game->UI.openUI<TroopSpeedUpView>(nullptr, &march); }

void PopupController::openFastSpeedUpView(MarchVo& march, nx::Vec2 pos) const {
    Game->UI.openUI<FastSpeedUpView>(nullptr, &march, pos);
}

void PopupController::closeFastSpeedUpView() const { Game->UI.closeUI<FastSpeedUpView>(); }

void PopupController::openUseItemForMarch(Id64 march, int itemSubtype) const {
    Game->UI.openUI<UseMarchItemView>(nullptr, march, itemSubtype);
}

void PopupController::showUseBuff(int family) const { Game->UI.openUI<UseBuffItemView>(nullptr, family); }

void PopupController::openTroopInfoView(std::span<const TroopVo> troops) const {
    // The span only points at the caller's troops, which have to live at least until openUI
    // returns.
    Game->UI.openUI<TroopInfoView>(nullptr, troops);
}

void PopupController::openTroopAttrDetail(const SC_TROOP_ATTR& bonuses) const {
    Game->UI.openUI<TroopAttrDetailView>(nullptr, bonuses);
}

// --- what stands on the map -----------------------------------------------------------------------------------------

void PopupController::openMonsterInfo(MonsterVo& monster) const {
    const bool elite = monster.isEliteMonseter();
    // A lord without a guild is offered the way to one and does not get to see the elite's
    // details.
    if (elite && !kingData().getHasGuild())
        return openTipsMessage({.msg = lang(Texts::ELITES_NEED_A_GUILD),
                                .okCallBack = [] { ctrl<GuildController>().clickedMainGuildBtn(); },
                                .okLabel = lang(TEXT_JOIN_GUILD),
                                .cancelLabel = lang(TEXT_LATER),
                                .useSecond = true});
    // A monster that is neither elite nor normal is passed over without a message.
    if (!elite && !monster.isNormalMonster()) return;
    Game->UI.openUI<MonsterInfoView>(nullptr, &monster);
    // Sent once the view is open, and for elites alone.
    if (elite) ctrl<SceneController>().reqGetGridInfoById(monster.getId());
}

void PopupController::openCollectInfoView(ResourceVo& field) const {
    Game->UI.openUI<CollectInfoView>(nullptr, &field);
}

void PopupController::openResCollectTips(int resourceType) const {
    Game->UI.openUI<ResCollectTips>(nullptr, resourceType);
}

void PopupController::openStrongHoldTroopInfoView(StrongHoldVo& stronghold) const {
    Game->UI.openUI<StrongTroopInfoView>(nullptr, &stronghold);
}

void PopupController::openStrongAwardInfoView(StrongHoldVo& stronghold) const {
    Game->UI.openUI<StrongAwardInfoView>(nullptr, &stronghold);
}

void PopupController::openFamousTipView() const { Game->UI.openUI<FamousCityTipView>(); }

void PopupController::openImperalTipsView() const { Game->UI.openUI<ImperialPalaceTipsView>(); }

void PopupController::openMoveBuild(const Placement& placement) const {
    Game->UI.openUI<MoveBuildView>(nullptr, placement);
}

void PopupController::openSearchView(int kind) const { Game->UI.openUI<SearchView>(nullptr, kind); }

void PopupController::onPlaceOnMap(const Placement& placement) {
    // Captured by value, because the event's placement may be gone by the time the scene has
    // changed. The bag is closed inside the step, so a player in the city keeps it until then.
    inWorld([this, placement] {
        ctrl<BagController>().closeBagView();
        openMoveBuild(placement);
    });
}

void PopupController::onSearchMap(int kind) {
    inWorld([this, kind] { openSearchView(kind); });
}

void PopupController::openInputCoordsView() const { Game->UI.openUI<InputCoordsView>(); }

// --- the player's city ----------------------------------------------------------------------------------------------

void PopupController::showWarning(bool foesAreComing) const {
    // May be called with the same answer over and over: a warning that is already up is not opened
    // a second time.
    if (!foesAreComing)
        Game->UI.closeUI<WarningView>();
    else if (!Game->UI.getOpenUI<WarningView>())
        Game->UI.openUI<WarningView>();
}

// Asks SceneModel for the present state instead of counting events, so a repeated event changes
// nothing.
void PopupController::onBeaconTroopChange() { showWarning(model<SceneModel>().isShowWronning()); }

void PopupController::openBeaconTroopView() const {
    Game->UI.openUI<BeaconTroopView>(nullptr, model<SceneModel>().getUrgentBeaconTab());
}

void PopupController::openSoldierAidView() const { Game->UI.openUI<SoldierAidView>(); }

void PopupController::openBeaconLogView(const SC_GET_HELP_INFO& log) const {
    Game->UI.openUI<BeaconLogView>(nullptr, log.help_list);
}

void PopupController::openMilitaryAidInfoView(int objectId, int stationed, int most, Id64 helpedPlayer) const {
    Game->UI.openUI<MilitaryAidInfoView>(nullptr, objectId, stationed, most, helpedPlayer);
}

void PopupController::onSCGetMapHelpInfo(const SC_GET_MAP_HELP_INFO& msg) {
    // The message brings the object and the numbers, but the helped player comes from
    // SceneModel::helpPlayerID, which has to be set by the time the answer arrives and still name
    // the player who was asked about.
    openMilitaryAidInfoView(msg.id, msg.num, msg.max_num, model<SceneModel>().helpPlayerID);
}

// Does not move the view; chooseDefender jumps to the wall before calling this.
void PopupController::openHeroDefense() const { Game->UI.openUI<HeroDefenseView>(); }

void PopupController::openWallDefense() const {
    // Without a wall there is no jump, but the panel still opens.
    if (const CityBuildBaseVo* wall = model<BuildModel>().getBuildVoByBuildType(BUILD_TYPE::Wall))
        ctrl<SceneController>().mainCityJumpToBuild(wall->getLandId(), ABOVE_THE_WALL_PANELS);
    Game->UI.openUI<WallDefenseView>();
    // Asked for at each opening, after the panel is up, so opening does not wait for the server.
    ctrl<BuildController>().reqWallInfo();
}

}  // namespace corvanth
