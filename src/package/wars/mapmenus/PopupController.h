// Opens the world map's menus and dialogs, and remembers the one menu that is open.
//
//     ctrl<PopupController>().openMenu(record, offset);
#pragma once

#include <functional>
#include <optional>
#include <span>
#include <string_view>

#include "config/defines/WorldDefine.h"
#include "core/events/WorldEvents.h"
#include "core/mvc/BaseController.h"
#include "package/wars/mapmenus/view/menus/MapMenu.h"
#include "protocol/Protocol.h"

namespace corvanth {

class MarchVo;
class MonsterVo;
class ResourceVo;
class StrongHoldVo;
class TroopVo;
struct SC_GET_HELP_INFO;
struct SC_GET_MAP_HELP_INFO;
struct SC_TROOP_ATTR;

class PopupController : public BaseController {
public:
    void backLogin() override;
    bool onBackKey() override { return closeMenu(); }

    // The menu. Any screen that opens closes it.
    void openMenu(SceneBaseVo& object, nx::Vec2 pos, std::optional<TilePos> tile = {});
    void openAreaMenu(nx::Vec2 pos, TilePos tile);
    void refreshView(SceneBaseVo& object, nx::Vec2 pos, std::optional<TilePos> tile = {});
    void updatePos(nx::Vec2 pos) const;
    float getMenuReach() const;                            // how far its buttons stand to either side, in design units
    bool closeMenu();                                      // whether it was still showing
    bool isOpenMenu() const { return _menu.has_value(); }  // also one that has closed by itself since
    bool isShowingMenu() const { return findShownMenu() != nullptr; }
    bool isSameMenu(int objectType) const { return _menu && _menu->objectType == objectType; }
    bool isShowAreaInfo() const { return isSameMenu(SceneDefine::World_SCENE_OBJ_TYPE::NONE); }
    bool isMoveBuild() const;

    void inWorld(std::function<void()> step) const;  // from the city once that has changed to it

    // Marches
    void openSelectSoldierView(SceneBaseVo& target, int rallyTime = 0) const;
    void openSpeedUpView(MarchVo& march) const;
    void openFastSpeedUpView(MarchVo& march, nx::Vec2 pos) const;
    void closeFastSpeedUpView() const;
    void openUseItemForMarch(Id64 march, int itemSubtype) const;
    void showUseBuff(int family) const;
    void openTroopInfoView(std::span<const TroopVo> troops) const;
    void openTroopAttrDetail(const SC_TROOP_ATTR& bonuses) const;

    // What stands on the map
    void openCollectInfoView(ResourceVo& field) const;
    void openResCollectTips(int resourceType) const;
    void openMonsterInfo(MonsterVo& monster) const;
    void openStrongHoldTroopInfoView(StrongHoldVo& stronghold) const;
    void openStrongAwardInfoView(StrongHoldVo& stronghold) const;
    void openFamousTipView() const;
    void openImperalTipsView() const;
    void openMoveBuild(const Placement& placement) const;
    void openSearchView(int kind = 0) const;
    void openInputCoordsView() const;

    // The player's city
    void showWarning(bool foesAreComing) const;
    void openBeaconTroopView() const;
    void openSoldierAidView() const;
    void openBeaconLogView(const SC_GET_HELP_INFO& log) const;
    void openMilitaryAidInfoView(int objectId, int stationed, int most, Id64 helpedPlayer) const;
    static constexpr float ABOVE_THE_WALL_PANELS = -300;  // the camera, from the building
    void openHeroDefense() const;
    void openWallDefense() const;

protected:
    void addAllGlobalEventHandler() override;
    void registerSocketHandler() override;

private:
    void showMenu(std::string_view screen, const MenuTarget& target);
    MapMenu* findShownMenu() const;
    void onScreenOpen() { closeMenu(); }
    void onPlaceOnMap(const Placement& placement);
    void onSearchMap(int kind);
    void onSetUpMarch(const MarchSetup& march) { openSelectSoldierView(march.target, march.rallyTime); }
    void onBeaconTroopChange();

    void onSCTroopAttr(const SC_TROOP_ATTR& msg) { openTroopAttrDetail(msg); }
    void onSCGetMapHelpInfo(const SC_GET_MAP_HELP_INFO& msg);
    void onSCGetHelpInfo(const SC_GET_HELP_INFO& msg) { openBeaconLogView(msg); }

    struct Menu {
        std::string_view screen;
        int objectType;
    };
    std::optional<Menu> _menu;
};

}  // namespace corvanth
