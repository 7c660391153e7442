/*
 * Turns a tap on the world map into a selection. touchMap sorts taps by what the tile holds: on
 * bare ground and monsters a march or path under the finger goes first, while other objects open
 * their menu directly. PopupController opens the screens; _menuPoint, _selectMarchVo and _mark
 * remember what is selected. update then moves the menu with the map, or the map with a followed
 * march, and drops the selection once the menu is gone. closeMenu has to come before each new
 * selection, since it clears all of that state.
 */
#include "package/wars/mapmenus/MapSelection.h"

#include <algorithm>

#include "config/Lang.h"
#include "config/Numbers.h"
#include "core/GameMode.h"
#include "core/mvc/TipsMessage.h"
#include "core/utils/ScreenAdapter.h"
#include "package/land/world/model/SceneMenuOpera.h"
#include "package/land/world/model/SceneModel.h"
#include "package/land/world/model/WorldPixels.h"
#include "package/land/world/model/vo/MarchVo.h"
#include "package/land/world/model/vo/MonsterVo.h"
#include "package/land/world/objects/march/MarchPathSo.h"
#include "package/land/world/objects/march/MarchSo.h"
#include "package/land/world/sceneMap/SceneMapView.h"
#include "package/wars/mapmenus/PopupController.h"
#include "platform/scene/Actions.h"

namespace corvanth {
namespace {

using namespace SceneDefine;

constexpr int SEVERAL_PATHS = 10040, NOT_OUR_PATH = 10041;
constexpr double MENU_SLIDE_STEP = 10;
constexpr float MARCH_MENU_DELAY = 0.05f, BLINK = 0.5f;

SceneModel& store() { return model<SceneModel>(); }
PopupController& popup() { return ctrl<PopupController>(); }

}  // namespace

MapSelection::MapSelection(SceneMapView& map) : _map(map) {
    store().addEventListener(SCENE_EVENT::LOAD_OVER, &MapSelection::onLoadOver, this);
    addGlobalEventHandler(Event::CloseSceneMenu, &MapSelection::onCloseSceneMenu);
    for (const auto* change : {&Event::OneMarchStateChange, &Event::RemoveMarch, &Event::DeleteMarchPath})
        addGlobalEventHandler(*change, &MapSelection::onOneMarchStateChange);
}

// --- taps -----------------------------------------------------------------------------------------------------------

void MapSelection::touchMap(nx::Vec2 windowPoint) {
    if (popup().isMoveBuild()) return;
    const auto [tile, beside] = WorldPixels::getTileMapPosByViewPos(_map.camera().toMap(windowPoint));
    if (beside) return closeMenu();
    const int id = store().getTouchBuildID(tile);
    // Id 0 stands for a tile with nothing on it. An id whose object is not loaded falls through to
    // showMenuByID, which then does nothing.
    if (id == 0) return touchGround(tile, windowPoint);
    SceneBaseVo* object = store().getWorldObjVoById(id);
    if (object && object->isMonsterType()) return touchMonster(*object, windowPoint);
    showMenuByID(id);
}

void MapSelection::touchGround(TilePos tile, nx::Vec2 windowPoint) {
    // Read before closeMenu, which makes the popup forget its menu. A tap on the ground while a
    // menu is open only closes it and selects nothing new.
    const bool wasOpen = popup().isShowingMenu();
    closeMenu();
    if (wasOpen || clickMarch(windowPoint)) return;
    const Point middle = WorldPixels::getTileCenter(tile);
    popup().openAreaMenu(offsetOf(middle), tile);
    standMenuOn(middle);
    showSelectAreaEffect(tile);
}

void MapSelection::touchMonster(SceneBaseVo& monster, nx::Vec2 windowPoint) {
    const bool onlyCloses = popup().isShowingMenu() && popup().isShowAreaInfo();
    closeMenu();
    if (onlyCloses || clickMarch(windowPoint)) return;
    if (monster.isStrongHold()) return showMenuByID(monster.getId());
    if (auto& band = static_cast<MonsterVo&>(monster); !band.isFighting()) popup().openMonsterInfo(band);
}

void MapSelection::showMenuByID(int id) {
    SceneBaseVo* object = store().getWorldObjVoById(id);
    if (!object) return;
    closeMenu();
    // openMenu may show a dialog, a tip or nothing instead of a menu, and standMenuOn then leaves
    // the map where it is.
    popup().openMenu(*object, offsetOf(object->getViewPos()));
    standMenuOn(object->getViewPos());
}

// For a jump that is to select what it lands on. The tap waits for LOAD_OVER while the area is
// coming or the tile names an object that is not loaded; otherwise it is made at once.
void MapSelection::selectCenter(bool areaIsComing) {
    _awaited = _map.getCurDisplayPos();
    const int id = store().getTouchBuildID(*_awaited);
    const bool stillWaits = id != 0 && !store().getWorldObjVoById(id);
    if (!areaIsComing && !stillWaits) onLoadOver();
}

void MapSelection::onLoadOver() {
    // An empty _awaited equals no position, so ordinary loads tap nothing, and neither does a load
    // after the map has moved elsewhere. The reset comes last because clickMarch needs to see
    // _awaited during the tap: a jump selects the place, not a march passing over it.
    if (_awaited == _map.getCurDisplayPos()) touchMap(_map.camera().getWindowCenter());
    _awaited.reset();
}

// --- marches --------------------------------------------------------------------------------------------------------

bool MapSelection::clickMarch(nx::Vec2 windowPoint) {
    if (_awaited) return false;
    const Point point = _map.camera().toMap(windowPoint);
    const auto distance = [point](const MarchSo* so) { return MathUtil::distance(so->getVo().getViewPos(), point); };
    const MarchSo* nearest = nullptr;
    for (const auto& [id, march] : _map.objects().getMarches())
        if (march->checkTouchMarch(point) && (!nearest || distance(march.get()) < distance(nearest)))
            nearest = march.get();
    if (!nearest) return clickPath(point);
    const auto march = shareOf(nearest->getVo());
    march->setSelctType(World_SCENE_OBJ_TYPE::MARCH_TYPE);
    popup().openMenu(*march, {0, 0});
    follow(*march);
    return true;
}

bool MapSelection::clickPath(Point point) {
    std::vector<std::shared_ptr<MarchVo>> ours;
    bool others = false;
    for (const auto& [id, path] : _map.objects().getPaths()) {
        if (!path->checkTouch(point)) continue;
        MarchVo& march = path->getVo();
        if (march.isSelf() || march.isAlliance() || march.isSelfAllianceBuild())
            ours.push_back(shareOf(march));
        else
            others = true;
    }
    // Just one own or allied path opens the menu, even if a foreign one is touched too. Two of
    // ours, or foreign ones alone, give a tip, and false lets the caller go on to what lies on the
    // tile.
    if (ours.size() != 1) {
        if (!ours.empty() || others) showTips(lang(ours.empty() ? NOT_OUR_PATH : SEVERAL_PATHS));
        return false;
    }
    ours[0]->setSelctType(World_SCENE_OBJ_TYPE::MARCH_PATH_TYPE);
    popup().openMenu(*ours[0], offsetOf(point));
    _selectMarchVo = ours[0];
    _selectMarchVo->setSelectPath(true);
    // Set without standMenuOn, so the map does not slide for a path.
    _menuPoint = point;
    return true;
}

void MapSelection::selectTroopById(Id64 id) {
    if (const MarchVo* own = store().getSelfMarchInfoById(id)) store().addOneMarchSo(*own);
    MarchVo* march = store().getMarchInfoById(id);
    if (!march) return;
    closeMenu();
    march->setSelctType(World_SCENE_OBJ_TYPE::MARCH_TYPE);
    follow(*march);
    // The timer holds a share, so the march data lives until the menu opens. cancelSelect stops
    // the timer, so a later choice gets no stale menu.
    _menuTimer.after(MARCH_MENU_DELAY, [march = shareOf(*march)] { popup().openMenu(*march, {0, 0}); });
}

void MapSelection::follow(MarchVo& march) {
    _selectMarchVo = shareOf(march);
    _following = true;
    _map.stopAutoScroll();
    centerOnMarch();
}

// _following is set only after _selectMarchVo and cleared along with it, so the pointer needs no
// test here.
void MapSelection::centerOnMarch() {
    const Point at = _selectMarchVo->getViewPos(), army = _selectMarchVo->getArmyOffset();
    _map.jumpToPos({at.x - army.x, at.y + army.y});
}

void MapSelection::onOneMarchStateChange(Id64 march) {
    if (_selectMarchVo && _selectMarchVo->getId() == march) closeMenu();
}

// --- the menu -------------------------------------------------------------------------------------------------------

nx::Vec2 MapSelection::offsetOf(Point point) const {
    return _map.camera().toWindow(point) - _map.camera().getWindowCenter();
}

// The map slides until the whole menu shows.
void MapSelection::standMenuOn(Point point) {
    if (!popup().isShowingMenu()) return;
    _menuPoint = point;
    const WorldCamera& camera = _map.camera();
    const ScreenAdapter& screen = Game->ScreenAdapter;
    const float unit = screen.UIScale, half = SceneMenuOpera::SCENE_MENU_SIZE / 2.f * unit;
    const float bottom = screen.mainuiBottomHeight * unit, top = screen.mainuiTopHeight * unit;
    const float side = std::max(half, popup().getMenuReach() * unit);
    const nx::Vec2 at = camera.toWindow(point);
    // With side 200 and at.x 50 the x becomes 200. At a map scale of 1, point lies 150 left of
    // there, so the centre moves 150 left and the point then shows at 200.
    const nx::Vec2 fitting{within(at.x, side, camera.getWindow().width - side),
                           within(at.y, half + bottom, camera.getWindow().height - half - top)};
    if (fitting == at) return;
    const Point there = camera.toMap(fitting), center = camera.getCenter();
    _map.slideTo({center.x + point.x - there.x, center.y + point.y - there.y}, MENU_SLIDE_STEP);
}

void MapSelection::showSelectAreaEffect(TilePos tile) {
    _mark.emplace("com_green_block.png");
    _mark->getNode()->setContentSize({TILE_WIDTH, TILE_HEIGHT});
    _mark->setParent(&_map.layers().tile());
    moveTo(*_mark, WorldPixels::getTileCenter(tile));
    _mark->runAction(nx::RepeatForever(nx::Sequence(nx::FadeOut(BLINK), nx::FadeIn(BLINK))));
}

void MapSelection::update() {
    // Goes first, so that a menu closed by other means ends the following as well.
    onCloseSceneMenu();
    if (_following) return centerOnMarch();
    if (!_menuPoint) return;
    const nx::Vec2 offset = offsetOf(*_menuPoint);
    if (std::exchange(_menuOffset, offset) != offset) popup().updatePos(offset);
}

void MapSelection::closeMenu() {
    cancelSelect();
    popup().closeMenu();
}

// A menu takes a moment to close, and the next one may be open by then.
void MapSelection::onCloseSceneMenu() {
    const bool selected = _menuPoint || _selectMarchVo || _mark;
    // During the timer's delay no menu shows yet, and without the timer test update would drop the
    // march that selectTroopById has just selected.
    if (selected && !_menuTimer.isRunning() && !popup().isShowingMenu()) cancelSelect();
}

void MapSelection::cancelSelect() {
    _mark.reset();
    _menuPoint.reset();
    _menuTimer.stop();
    _following = false;
    if (const auto march = std::exchange(_selectMarchVo, nullptr)) march->setSelectPath(false);
}

}  // namespace corvanth
