/*
 * Turns the store's records into drawings and takes them away again. Cities and buildings are made
 * as soon as they arrive near the picture, while fields, monsters and marches wait in queues of
 * ids, from which update makes a limited number each frame. A queue holds no pointers, so a record
 * that vanished in the meantime is just not found. Two measures of nearness are at work: _center
 * and _reach, in tiles, decide which records are kept, and _seen, in map pixels, decides which
 * objects are drawn. The three check methods clear out far records, and the removal handlers take
 * away the drawings.
 */
#include "package/land/world/sceneMap/MapObjects.h"

#include <algorithm>

#include "core/events/GuildEvents.h"
#include "core/events/WarEvents.h"
#include "package/land/scene/SceneController.h"
#include "package/land/world/model/vo/AllianceBaseVo.h"
#include "package/land/world/model/vo/AreaLineVo.h"
#include "package/land/world/model/vo/KingBuildBaseVo.h"
#include "package/land/world/model/vo/MarchVo.h"
#include "package/land/world/model/vo/MonsterVo.h"
#include "package/land/world/model/vo/PlayerCityVo.h"
#include "package/land/world/model/vo/ResourceVo.h"
#include "package/land/world/model/vo/StrongHoldVo.h"
#include "package/land/world/objects/AllianceBuildBaseSo.h"
#include "package/land/world/objects/AreaLineSo.h"
#include "package/land/world/objects/KingBuildBaseSo.h"
#include "package/land/world/objects/MonsterSo.h"
#include "package/land/world/objects/PlayerCitySo.h"
#include "package/land/world/objects/ResourceSo.h"
#include "package/land/world/objects/StrongHoldSo.h"
#include "package/land/world/objects/march/MarchPathSo.h"
#include "package/land/world/objects/march/MarchSo.h"
#include "package/land/world/sceneMap/WorldCamera.h"
#include "package/land/world/view/worldLand/TerrainLayer.h"

namespace corvanth {
namespace {

using namespace SceneDefine;
namespace Type = World_SCENE_OBJ_TYPE;

// Map pixels. Small steps, so that few objects come and go in any one frame.
constexpr float DRAWN_AHEAD = 640, DRAWN_BEHIND = 900, CAMERA_STEP = 64;

SceneModel& store() { return model<SceneModel>(); }

// Two windows to every side. The tiles run aslant, so the window's longer side counts for both of their axes.
float reachOf(nx::Size window) { return 2 * std::max(window.width / TILE_WIDTH, window.height / TILE_HEIGHT); }

// The margin grows by half the object's width, so a large object counts as near before its middle
// comes within the margin.
bool isAround(const nx::Rect& seen, float margin, const SceneBaseVo& object) {
    const nx::Vec2 at = object.getViewPos();
    const float reach = margin + static_cast<float>(object.getSize() * HALF_TILE_SIZE_X);
    return nx::Rect{seen.x - reach, seen.y - reach, seen.width + 2 * reach, seen.height + 2 * reach}.contains(at);
}

// The casts rely on getType and the is... tests to agree with the record's real class. Null means
// that this kind of object has no drawing. Only cities and alliance buildings are told whether
// they are new.
std::unique_ptr<SceneBaseSo> makeSo(SceneBaseVo& object, MapLayers& layers, bool isNew) {
    switch (object.getType()) {
        case Type::PLAYER_CITY:
            return std::make_unique<PlayerCitySo>(static_cast<PlayerCityVo&>(object), layers, isNew);
        case Type::RES_TYPE:
            return std::make_unique<ResourceSo>(static_cast<ResourceVo&>(object), layers);
        case Type::ALLIANCE_BUILD_TYPE:
            return std::make_unique<AllianceBuildBaseSo>(static_cast<AllianceBaseVo&>(object), layers, isNew);
        case Type::KING_BUILD_TPYE:
            return std::make_unique<KingBuildBaseSo>(static_cast<KingBuildBaseVo&>(object), layers);
    }
    if (object.isStrongHold()) return std::make_unique<StrongHoldSo>(static_cast<StrongHoldVo&>(object), layers);
    if (!object.isNormalMonster() && !object.isEliteMonseter()) return nullptr;
    return std::make_unique<MonsterSo>(static_cast<MonsterVo&>(object), layers);
}

Footprint tilesOf(const SceneBaseVo& object) {
    return WorldGeometry::getFootprint(object.getPosition(), object.getSize());
}

template <class Id>
bool holds(const std::vector<Id>& queue, Id id) {
    return std::ranges::find(queue, id) != queue.end();
}

// Gathers the keys first, because the callers then remove those entries, and erasing from a map
// inside a loop over it would break the loop. The values must be pointers that are not null.
template <class Map, class Test>
auto keysWhere(const Map& map, Test test) {
    std::vector<typename Map::key_type> keys;
    for (const auto& [key, value] : map)
        if (test(*value)) keys.push_back(key);
    return keys;
}

}  // namespace

MapObjects::MapObjects(MapLayers& layers, TerrainLayer& terrain)
    : _layers(layers),
      _terrain(terrain),
      _reach(reachOf(layers.camera().getWindow())),
      _seen(layers.camera().getVisibleRect()) {
    // Comes last, since add compares each arrival with _seen.
    listen();
}

// Defined here because the header only declares the types that the maps own, and destroying them
// needs their full definitions.
MapObjects::~MapObjects() = default;

void MapObjects::listen() {
    SceneModel& records = store();
    records.addEventListener(SCENE_EVENT::ADD_PLAYER_CITY, &MapObjects::onAddPlayerCity, this);
    records.addEventListener(SCENE_EVENT::ADD_RES, &MapObjects::onAddObject<ResourceVo>, this);
    records.addEventListener(SCENE_EVENT::ADD_MONSTER, &MapObjects::onAddObject<MonsterBaseVo>, this);
    records.addEventListener(SCENE_EVENT::ADD_GUILD_BUILD, &MapObjects::onAddObject<AllianceBaseVo>, this);
    records.addEventListener(SCENE_EVENT::ADD_PALACE_OBJ, &MapObjects::onAddObject<KingBuildBaseVo>, this);
    records.addEventListener(SCENE_EVENT::REMOVE_OBJ, &MapObjects::removeSoFromMap, this);
    records.addEventListener(SCENE_EVENT::ADD_AREA_LINE, &MapObjects::onAddAreaLine, this);
    records.addEventListener(SCENE_EVENT::REMOVE_AREA_LINE, &MapObjects::removeOneAreaLineSo, this);
    records.addEventListener(SCENE_EVENT::ADD_MARCH, &MapObjects::addMarch, this);
    records.addEventListener(SCENE_EVENT::ADD_MARCH_PATH, &MapObjects::addMarchPathSo, this);
    // The store's event may mean that the march goes on another way, so it can be queued again;
    // DeleteMarchPath below takes away the path and nothing else.
    records.addEventListener(SCENE_EVENT::REMOVE_MARCH_PATH, &MapObjects::onMarchTurned, this);
    addGlobalEventHandler(Event::DeleteMarchPath, &MapObjects::removeMarchPath);
    addGlobalEventHandler(Event::RemoveMarch, &MapObjects::onRemoveMarch);
    addGlobalEventHandler(Event::Player_Attack, &MapObjects::onPlayerAttack);
    addGlobalEventHandler(Event::Monster_Attack_End, &MapObjects::onMonsterAttackEnd);
    addGlobalEventHandler(Event::GuildQuitAndCleanup, &MapObjects::onGuildChange);
    addGlobalEventHandler(Event::GuildJoinSuccess, &MapObjects::onGuildChange);
    addGlobalEventHandler(Event::UpdateGuildAddOneMember, &MapObjects::upateGuildMemberCity);
    addGlobalEventHandler(Event::UpdateGuildDeteleOneMember, &MapObjects::upateGuildMemberCity);
    addGlobalEventHandler(Event::REFRESH_WANTED_STATE_CHANGD, &MapObjects::onWantedChange);
}

void MapObjects::update() {
    // First, so that what is made below is measured against the current picture.
    followCamera();
    createWaitingMarches();
    createWaiting(_waitingFields, Type::RES_TYPE);
    createWaiting(_waitingMonsters, Type::MONSTER_TYPE);
}

// --- what is near ---------------------------------------------------------------------------------------------------

bool MapObjects::checkIsInScreen(const Footprint& tiles) const {
    // The gap in tiles along one axis, with a tile of margin around the footprint. For first 10
    // and size 3 it is 4 from a center at 5 and 6 from a center at 20; inside the footprint it is
    // negative. Both axes must pass, so the kept area is a square.
    const auto near = [&](int first, int center) {
        return static_cast<float>(std::max(first - 1 - center, center - first - tiles.size - 1)) <= _reach;
    };
    return near(tiles.first.x, _center.x) && near(tiles.first.y, _center.y);
}

void MapObjects::checkObjInView() {
    const auto isFar = [this](const SceneBaseVo& object) { return !checkIsInScreen(tilesOf(object)); };
    for (int id : keysWhere(store().getObjList(), isFar)) store().removeOneInfoById(id);
    followCamera();
}

// Most records lie far outside the picture. Drawn, each would cost time in every frame and with every answer.
void MapObjects::followCamera() {
    const nx::Rect seen = _layers.camera().getVisibleRect();
    // Width and height count too, so a zoom also triggers a new choice. As _seen changes only once
    // the step is reached, slow moves add up: two of 40 pixels the same way pass the 64.
    const float moved = std::max({std::abs(seen.x - _seen.x), std::abs(seen.y - _seen.y),
                                  std::abs(seen.width - _seen.width), std::abs(seen.height - _seen.height)});
    if (moved < CAMERA_STEP) return;
    _seen = seen;
    // Objects are dropped beyond 900 pixels but taken in only within 640. The 260 between keep one
    // at the border from being made and dropped again with each small move.
    std::erase_if(_allObjList, [&](const auto& shown) { return !isAround(seen, DRAWN_BEHIND, shown.second->getVo()); });
    // These records were known before, so none of them counts as new.
    for (const auto& [id, object] : store().getObjList()) add(*object, false);
}

void MapObjects::checkMarchInView() {
    // With a center of (100, 100) and a reach of 20 this is the square from 80 to 120 on both
    // axes.
    const nx::Vec2 first = nx::Vec2(_center.x, _center.y) - _reach;
    const nx::Rect near{first.x, first.y, 2 * _reach, 2 * _reach};
    // A march is judged by the straight line between its ends, so one that only crosses the square
    // stays although both ends lie outside. The player's own marches and those of the team are
    // kept at any distance.
    const auto passesBy = [&](const MarchPathSo& path) {
        const MarchVo& march = path.getVo();
        const TilePos from = march.getBeginTilePos(), to = march.getEndTilePos();
        return !march.isSelf() && !march.isSelfTeam() &&
               !utility::is_segment_rect_intersect(Point(from.x, from.y), Point(to.x, to.y), near);
    };
    // Goes out as an event that onRemoveMarch handles as well; it erases from _marchPathList, the
    // map searched here.
    for (Id64 id : keysWhere(_marchPathList, passesBy)) fireGlobalEvent(Event::RemoveMarch, id);
}

void MapObjects::checkAreaLineInView() {
    const auto isFar = [this](const AreaLineVo& line) { return !checkIsInScreen(tilesOf(line)); };
    for (int id : keysWhere(store().getAreaLineList(), isFar)) store().removeOneAreaLine(id);
}

// --- objects --------------------------------------------------------------------------------------------------------

SceneBaseSo* MapObjects::getSoById(int id) const {
    // Null means not drawn; the store may still have the record.
    const auto found = _allObjList.find(id);
    return found == _allObjList.end() ? nullptr : found->second.get();
}

void MapObjects::onAddPlayerCity(const CityArrival& arrival) { add(arrival.city, arrival.isNew); }

// For arrivals reported by the store, which therefore count as new. Vo must derive from
// SceneBaseVo.
template <class Vo>
void MapObjects::onAddObject(Vo* object) {
    add(*object, true);
}

void MapObjects::add(SceneBaseVo& object, bool isNew) {
    // An object too far off is not remembered here; followCamera offers it again when the camera
    // comes nearer.
    if (!isAround(_seen, DRAWN_AHEAD, object) || _allObjList.contains(object.getId())) return;
    // Fields and monsters wait for their turn in createWaiting; the other kinds are made at once.
    if (!object.isResType() && !object.isMonsterType()) return create(object, isNew);
    std::vector<int>& queue = object.isResType() ? _waitingFields : _waitingMonsters;
    if (!holds(queue, object.getId())) queue.push_back(object.getId());
}

void MapObjects::create(SceneBaseVo& object, bool isNew) {
    if (!isAround(_seen, DRAWN_BEHIND, object)) return;  // the camera has gone on while it waited
    auto so = makeSo(object, _layers, isNew);
    // Leaves before the scenery is cleared, so that an object without a drawing costs no trees.
    if (!so) return;
    const Footprint tiles = tilesOf(object);
    _terrain.clearScenery({tiles.first, tiles.size + 1});  // the trees in front too: it would lie over their tops
    _allObjList.emplace(object.getId(), std::move(so));
}

// An object's id tells its tile, so the queue needs no records.
void MapObjects::createWaiting(std::vector<int>& queue, int type) {
    // The larger of the two axis distances, so 3 across and 7 down count as 7. It is worked out
    // anew on each turn, and so follows the camera while ids wait.
    const auto distance = [this](int id) {
        const TilePos tile = WorldGeometry::getPosByTileIndex(id);
        return std::max(std::abs(tile.x - _center.x), std::abs(tile.y - _center.y));
    };
    // An id whose record is gone, or whose object is now too far away, still uses up one of the
    // frame's turns.
    for (int left = getWorldObjInfo(type).frameNum; left > 0 && !queue.empty(); --left) {
        // Swapping the nearest to the end makes its removal cheap. The rest may lose their order,
        // since the nearest is searched for each time.
        std::iter_swap(std::ranges::min_element(queue, {}, distance), queue.end() - 1);
        SceneBaseVo* object = store().getWorldObjVoById(queue.back());
        queue.pop_back();
        if (object) create(*object, false);
    }
}

void MapObjects::removeSoFromMap(int id) {
    // An id is either drawn or waiting, never both: add does not queue what is drawn, and
    // createWaiting takes an id out before it makes the object. So the queues need no search here.
    if (_allObjList.erase(id)) return;
    std::erase(_waitingFields, id);
    std::erase(_waitingMonsters, id);
}

AreaLineSo* MapObjects::getAreaLineSo(int id) const {
    const auto found = _areaLineList.find(id);
    return found == _areaLineList.end() ? nullptr : found->second.get();
}

void MapObjects::onAddAreaLine(AreaLineVo* line) {
    // A line that comes again under the same id replaces the earlier drawing.
    _areaLineList[line->getId()] = std::make_unique<AreaLineSo>(*line, _layers);
}

void MapObjects::removeOneAreaLineSo(int id) { _areaLineList.erase(id); }

// --- marches --------------------------------------------------------------------------------------------------------

void MapObjects::addMarch(MarchVo* march) {
    if (holds(_waitingMarches, march->getId())) return;
    // Marches that concern the player go to the front: 9 added to 5, 6 gives 9, 5, 6. Here the
    // order matters, as createWaitingMarches takes them from the front.
    _waitingMarches.insert(march->isRelated() ? _waitingMarches.begin() : _waitingMarches.end(), march->getId());
}

void MapObjects::createWaitingMarches() {
    for (int left = getWorldObjInfo(Type::MARCH_TYPE).frameNum; left > 0 && !_waitingMarches.empty(); --left) {
        const Id64 id = _waitingMarches.front();
        _waitingMarches.erase(_waitingMarches.begin());
        MarchVo* march = store().getMarchInfoById(id);
        if (!march || !march->isOnTheRoad()) continue;
        // Figures and paths are each tested against their own count, so a march may get its path
        // although its figure is left out, or the other way round.
        if (!_marchList.contains(id) && checkMarchNeedShow(static_cast<int>(_marchList.size()), march->isRelated()))
            _marchList.emplace(id, std::make_unique<MarchSo>(*march, _layers));
        if (!march->isBattle() && march->getResidueTime() > 0) addMarchPathSo(march);
    }
}

void MapObjects::addMarchPathSo(MarchVo* march) {
    // A path that exists is not renewed; it has to be removed first, as onMarchTurned does.
    if (_marchPathList.contains(march->getId())) return;
    if (checkMarchNeedShow(static_cast<int>(_marchPathList.size()), march->isRelated()))
        _marchPathList.emplace(march->getId(), std::make_unique<MarchPathSo>(*march, _layers));
}

void MapObjects::removeMarchPath(Id64 id) { _marchPathList.erase(id); }

// One that was known while it waited, as a rally is, shows when it sets out.
void MapObjects::onMarchTurned(Id64 id) {
    removeMarchPath(id);
    MarchVo* march = store().getMarchInfoById(id);
    // A march that already has its figure is queued again only if isStart holds;
    // createWaitingMarches then leaves the figure alone and sees to the path.
    if (march && march->isOnTheRoad() && (march->isStart() || !_marchList.contains(id))) addMarch(march);
}

void MapObjects::onRemoveMarch(Id64 id) {
    // The drawings go before the record they were made from. The record itself goes last, because
    // the tips still read it. A second call for the same id finds no record and stops halfway.
    _marchList.erase(id);
    removeMarchPath(id);
    std::erase(_waitingMarches, id);
    const MarchVo* march = store().getMarchInfoById(id);
    if (!march) return;
    ctrl<SceneController>().showSelfMarchChangeTips(*march, march->isStart());
    store().removeOneMarch(id);
}

void MapObjects::onPlayerAttack(Id64 id) {
    // A fight is shown only if both the march and its target are drawn and the target is a normal
    // monster; otherwise nothing changes, not even the monster's state.
    const MarchVo* march = _marchList.contains(id) ? store().getMarchInfoById(id) : nullptr;
    const SceneBaseSo* target = march ? getSoById(march->getTargetObjId()) : nullptr;
    if (!target || !target->getVo().isNormalMonster()) return;
    auto& monster = static_cast<MonsterVo&>(target->getVo());
    monster.doAtk(true);
    // End before start, the march's way reversed, because the direction is meant for the monster
    // and not for the attacker.
    const Direction facing = MathUtil::getDirectionByPoint(march->getEndPos(), march->getStartPos());
    // Keyed by monster, so a further attack on the same one replaces the fight that is running.
    _fights[monster.getId()] = std::make_unique<MonsterFightSo>(monster, _layers, facing);
}

void MapObjects::onMonsterAttackEnd(int id) {
    // The monster may have left the store by now; its fight is ended all the same.
    if (auto* monster = store().getWorldObjVoById<MonsterVo>(id)) monster->doAtk(false);
    _fights.erase(id);
}

// --- friends and foes -----------------------------------------------------------------------------------------------

void MapObjects::onGuildChange() {
    // Goes through everything drawn, as the event does not say whom the change concerns.
    for (const auto& [id, object] : _allObjList) object->updateState();
    for (const auto& [id, path] : _marchPathList) path->updateColor();
    for (const auto& [id, line] : _areaLineList) line->createPicLines();
}

void MapObjects::upateGuildMemberCity(Id64 member) {
    for (const auto& [id, object] : _allObjList)
        if (object->getVo().getPlayerId() == member) object->updateState();
    // A path concerns two players, the owner and the target, so a change to either may alter its
    // color.
    for (const auto& [id, path] : _marchPathList)
        if (path->getVo().getOwnId() == member || path->getVo().getTargetPlayerId() == member) path->updateColor();
}

void MapObjects::onWantedChange() { store().updateGuildEnemy(); }

}  // namespace corvanth
