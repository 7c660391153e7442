// The store's objects, territory and search. Its marches are in SceneModelMarches.cpp.
#include "package/land/world/model/SceneModel.h"

#include <algorithm>

#include "config/ConfigManager.h"
#include "core/GameMode.h"
#include "core/events/CityEvents.h"
#include "core/utils/LogUtil.h"
#include "package/common/global/model/GameData.h"
#include "package/common/global/model/KingData.h"
#include "package/land/world/model/vo/AllianceBaseVo.h"
#include "package/land/world/model/vo/AreaLineVo.h"
#include "package/land/world/model/vo/KingBuildBaseVo.h"
#include "package/land/world/model/vo/MonsterVo.h"
#include "package/land/world/model/vo/PlayerCityVo.h"
#include "package/land/world/model/vo/ResourceVo.h"
#include "package/land/world/model/vo/StrongHoldVo.h"
#include "protocol/WorldProtocol.h"

namespace corvanth {
namespace {

using namespace SceneDefine;
using WorldGeometry::getTileIndexByPos;

// Up to six objects are thus added in every three calls of addOjbFrame.
constexpr int OBJECTS_A_FRAME = 3, BUSY_FRAMES = 2;  // then one frame rests
constexpr int FIRST_RESOURCE_LEVEL = 6;              // that the search offers

// One object that our tables do not know must not lose the rest of its area.
template <class Row>
const Row* findRow(int tid) {
    const Row* row = Game->Config.getConfig<Row>().find(tid);
    if (!row) logWarn("a world object is left out: " + std::string(Row::TABLE) + " has no " + std::to_string(tid));
    return row;
}

// The record, if it can take this news: it is of the same class and, where there is one, of the same row.
template <class Vo, class Info>
Vo* ifSameKind(SceneBaseVo* record, const Info& info) {
    // A null record, for an id the store doesn't hold, comes out as null here too.
    Vo* same = dynamic_cast<Vo*>(record);
    // Compiled only for news that carries a tid. A different tid under the same id counts as
    // another object, so takeObject builds a new record for it.
    if constexpr (requires { info.tid; })
        if (same && same->getCfg().key != info.tid) return nullptr;
    return same;
}

}  // namespace

// A jump target is forgotten too, so setJumpTilePos has to come after this call. The frame timer
// isn't stopped here: if it runs, its next busy frame finds nothing waiting, stops it and sends
// LOAD_OVER.
void SceneModel::clearAllInfo() {
    _allList.clear();
    _waiting.clear();
    _waitingOrder.clear();
    _worldTileInfo.clear();
    _areaLineList.clear();
    _marchInfo.clear();
    _marchPathTimeList.clear();
    _searchPos.reset();
    _jump.reset();
    _dressId = 0;
    _isInit = false;
}

// With the search settings gone, getSearchInfoByType returns nothing until initSearchInfo or one
// of the update methods makes an entry again.
void SceneModel::clearCache() {
    _playerMarchInfo.clear();
    _beaconTroopList.clear();
    _soldierAidList.clear();
    _selectLv.clear();
}

// --- objects coming -------------------------------------------------------------------------------------------------

void SceneModel::updateWorldMapInfo(const SC_WORLD_MAP_INFO& area) {
    // Several areas may come while objects still wait; they share one timer and one queue.
    if (!_frameTimer.isRunning()) _frameTimer.everyFrame([this] { addOjbFrame(); });
    for (const auto& city : area.map_player_main_list) take(city, Arrival::WithArea);
    for (const auto& field : area.map_resources_list) updateOneResInfo(field);
    for (const auto& monster : area.map_monster_list) updateOneMonsterInfo(monster);
    for (const auto& stronghold : area.map_strong_hold_list) take(stronghold, Arrival::WithArea);
    for (const auto& building : area.map_guild_build_list) take(building, Arrival::WithArea);
    for (const auto& palace : area.map_imperial_build_list) take(palace);
    // The first few needn't wait for the timer, unless this call falls on the resting frame. If
    // nothing waits, it also stops the timer and sends LOAD_OVER.
    addOjbFrame();
    // Only the first area after a reset moves the camera, and it uses up the jump target. This
    // comes last, when the area's objects are in the store and the king's coordinates are up to
    // date if his city was among them.
    if (!std::exchange(_isInit, true)) fireGlobalEvent(Event::JumpToTilePos, std::exchange(_jump, std::nullopt));
}

void SceneModel::updateMapPlayerMainInfo(const pt_map_player_main_info& info) {
    take(info, Arrival::Alone);
    // Comes after take, so that whoever moves the view finds the city's new place already stored.
    if (info.owner_id == kingData().kingId) fireGlobalEvent(Event::UPDATE_MAP_VIEW_POS, std::nullopt);
}

void SceneModel::take(const pt_map_player_main_info& info, Arrival arrival) {
    const auto city = takeObject<PlayerCityVo>(info, arrival == Arrival::WithArea);
    // Only the player's own city goes on to refresh his skin and the coordinates in the king's
    // data, from which getSelfPos and the distances are worked out.
    if (!city->isSelf()) return;
    _dressId = city->getDress();
    const pt_attr place[] = {{KING_CITY_COORDSX, info.x}, {KING_CITY_COORDSY, info.y}, {KING_WORLD_OBJID, info.id}};
    kingData().updateDataByKey(place);
}

void SceneModel::updateOneResInfo(const pt_map_resources_info& info) { takeObject<ResourceVo>(info, false); }

void SceneModel::updateOneMonsterInfo(const pt_map_monster_info& info) {
    const auto* row = findRow<MonsterRow>(info.tid);
    if (!row) return;
    // Everybody would take it for a StrongHoldVo.
    if (row->type == MONSTER_TYPE::STRONGHOLD)
        return logWarn("a world object is left out: " + std::to_string(info.tid) + " is no monster");
    takeObject<MonsterVo>(info, false, *row);
}

void SceneModel::take(const pt_map_strong_hold_info& info, Arrival arrival) {
    if (const auto* row = findRow<MonsterRow>(info.tid))
        takeObject<StrongHoldVo>(info, arrival == Arrival::WithArea, *row);
}

void SceneModel::take(const pt_map_guild_build_info& info, Arrival arrival) {
    const bool withArea = arrival == Arrival::WithArea;
    // The flag is passed twice: first to decide whether the object waits, then as an argument of
    // the record's constructor.
    if (const auto* row = findRow<GuildBuildRow>(info.tid)) takeObject<AllianceBaseVo>(info, withArea, *row, withArea);
}

void SceneModel::take(const pt_map_imperial_build_info& info) {
    if (const auto* row = findRow<MapBuildRow>(info.tid)) takeObject<KingBuildBaseVo>(info, false, *row);
}

// Updates the record of that id, shown or waiting; else makes one from the arguments, in place of any other kind.
template <class Vo, class Info, class... Args>
std::shared_ptr<Vo> SceneModel::takeObject(const Info& info, bool waits, Args&&... args) {
    const int id = info.id;
    // A record is updated in place only if it hasn't moved, because its tiles were entered for the
    // old position. One that has moved is removed and made anew, which clears the old tiles.
    if (Vo* known = ifSameKind<Vo>(findShownOrWaiting(id), info); known && known->isSamePos({info.x, info.y})) {
        // This share keeps the record alive until the return, even if the update leads to its
        // removal from the store.
        const auto object = shareOf(*known);
        object->updateVo(info);
        return object;
    }
    // Must come before occupy: vacate goes by id alone, so run afterwards it would also clear
    // those new tiles that overlap the old ones. It also takes the id out of the queue, so that no
    // id stands there twice.
    removeOneInfoById(id);
    const auto object = std::make_shared<Vo>(std::forward<Args>(args)...);
    // The record has to be filled before its footprint is read and before the map hears of it.
    object->updateVo(info);
    occupy(object->getFootprint(), id);
    if (waits) {
        _waiting[id] = object;
        _waitingOrder.push_back(id);
    } else {
        addOneObj(object, true);
    }
    return object;
}

void SceneModel::addOjbFrame() {
    // The count runs 1, 2, 3: the first two calls add objects, the third sets it back to 0 and
    // adds none.
    if (++_frameCount > BUSY_FRAMES) {
        _frameCount = 0;
        return;
    }
    for (int added = 0; added < OBJECTS_A_FRAME && !_waitingOrder.empty(); ++added) {
        // Takes the newest first. Each id in the order must have its record in _waiting, or there
        // would be nothing to unpack here; so whatever changes one has to change the other.
        const auto newest = _waiting.extract(_waitingOrder.back());
        _waitingOrder.pop_back();
        addOneObj(newest.mapped(), false);
    }
    if (!_waiting.empty()) return;
    _frameTimer.stop();
    dispatchEvent(SCENE_EVENT::LOAD_OVER);
}

// The record enters the list before the event, so that listeners can look it up by id. The casts
// below trust getType to match the class, which is why updateOneMonsterInfo turns strongholds
// away.
void SceneModel::addOneObj(const std::shared_ptr<SceneBaseVo>& object, bool isNew) {
    SceneBaseVo* record = object.get();
    _allList[record->getId()] = object;
    switch (record->getType()) {
        case World_SCENE_OBJ_TYPE::PLAYER_CITY:
            dispatchEvent(SCENE_EVENT::ADD_PLAYER_CITY, {static_cast<PlayerCityVo&>(*record), isNew});
            break;
        case World_SCENE_OBJ_TYPE::RES_TYPE:
            dispatchEvent(SCENE_EVENT::ADD_RES, static_cast<ResourceVo*>(record));
            break;
        case World_SCENE_OBJ_TYPE::MONSTER_TYPE:
            dispatchEvent(SCENE_EVENT::ADD_MONSTER, static_cast<MonsterBaseVo*>(record));
            break;
        case World_SCENE_OBJ_TYPE::ALLIANCE_BUILD_TYPE:
            dispatchEvent(SCENE_EVENT::ADD_GUILD_BUILD, static_cast<AllianceBaseVo*>(record));
            break;
        case World_SCENE_OBJ_TYPE::KING_BUILD_TPYE:
            dispatchEvent(SCENE_EVENT::ADD_PALACE_OBJ, static_cast<KingBuildBaseVo*>(record));
            break;
    }
    // Comes after the event, so that whatever draws the record is already there to hear it. The
    // awaited position is then dropped, so that only the first object to appear there is marked.
    if (!isSearchSelf(record->getPosition())) return;
    _searchPos.reset();
    record->setSearch(true);
}

// --- objects changing and going -------------------------------------------------------------------------------------

SceneBaseVo* SceneModel::findShownOrWaiting(int id) const {
    // An id is in one of the two lists at most, since takeObject removes the old record before it
    // adds another.
    const auto waiting = _waiting.find(id);
    return waiting == _waiting.end() ? getWorldObjVoById(id) : waiting->second.get();
}

void SceneModel::removeOneInfoById(int id) {
    // An object that still waits goes without an event, for the map was never told of it. An
    // unknown id does nothing.
    if (const auto waiting = _waiting.extract(id)) {
        std::erase(_waitingOrder, id);
        vacate(waiting.mapped()->getFootprint(), id);
    } else if (const auto shown = _allList.extract(id)) {
        // The tiles are freed before the events, so listeners find the ground empty; the extracted
        // entry keeps the record alive until they are done.
        vacate(shown.mapped()->getFootprint(), id);
        dispatchEvent(SCENE_EVENT::REMOVE_OBJ, id);
        fireGlobalEvent(Event::SCENE_REMOVE_OBJ, id);
    }
}

void SceneModel::updateCityBuff(int objectId, const pt_map_buff_data& buff) {
    // A city that still waits takes the buff as well and shows it when it appears; an unknown id
    // or another kind of object is ignored.
    if (auto* city = dynamic_cast<PlayerCityVo*>(findShownOrWaiting(objectId))) city->addBuff(buff);
}

void SceneModel::removeCityBuff(int objectId, int buffId) {
    if (auto* city = dynamic_cast<PlayerCityVo*>(findShownOrWaiting(objectId))) city->removeBuff(buffId);
}

void SceneModel::updateGuildEnemy() {
    for (const Objects& objects : {_allList, _waiting})  // copies: listeners may remove some
        for (const auto& [id, object] : objects) object->checkWarState();
}

// --- tiles ----------------------------------------------------------------------------------------------------------

void SceneModel::occupy(const Footprint& tiles, int id) {
    // A footprint may reach over the edge of the map; those tiles are left out. Where two objects
    // overlap, the later one gets the tile.
    tiles.forEachTile([&](TilePos tile) {
        if (WorldGeometry::isOnMap(tile)) _worldTileInfo[getTileIndexByPos(tile)] = id;
    });
}

void SceneModel::vacate(const Footprint& tiles, int id) {
    tiles.forEachTile([&](TilePos tile) {
        // Clears only tiles that still carry this id: if 9 has since taken a tile of 7, it keeps
        // it when 7 leaves.
        if (isCurBuildTile(tile, id)) _worldTileInfo.erase(getTileIndexByPos(tile));
    });
}

// The 0 stands for a free tile and for one off the map alike, so isEmptyArea alone doesn't tell
// whether the tile exists.
int SceneModel::getTouchBuildID(TilePos tile) const {
    if (!WorldGeometry::isOnMap(tile)) return 0;
    const auto found = _worldTileInfo.find(getTileIndexByPos(tile));
    return found == _worldTileInfo.end() ? 0 : found->second;
}

int SceneModel::getSelfBuildId() const { return kingData().cityObjId; }
TilePos SceneModel::getSelfPos() const {
    const TilePos tile{kingData().cityCoordsX, kingData().cityCoordsY};
    // Coordinates that lie off the map give a default TilePos instead.
    return WorldGeometry::isOnMap(tile) ? tile : TilePos{};
}

double SceneModel::getDistance(TilePos tile) const { return WorldGeometry::getDistance(getSelfPos(), tile); }

int SceneModel::calcuMarchCostTime(TilePos tile, double speed) const {
    return MarchRules::of(Game->Config).calcuMarchCostTime(getSelfPos(), tile, speed);
}

const PlayerCityOffsetRow* SceneModel::getPlayerCityOffsetById(int figure) const {
    // Goes through the rows because the figure is matched against the dress column; null means
    // that it has no offset of its own.
    for (const PlayerCityOffsetRow& row : Game->Config.getConfig<PlayerCityOffsetRow>())
        if (row.dress == figure) return &row;
    return nullptr;
}

// --- territory ------------------------------------------------------------------------------------------------------

void SceneModel::addOneAreaLineVo(std::span<const pt_map_line_info> lines) {
    for (const pt_map_line_info& info : lines) {
        // A border already known keeps its record and is updated in place; only a new one is
        // announced, and only once its data has been read.
        const auto [entry, isNew] = _areaLineList.try_emplace(info.object_id);
        if (isNew) entry->second = std::make_shared<AreaLineVo>();
        const auto line = entry->second;
        line->parseServerData(info);
        if (isNew) dispatchEvent(SCENE_EVENT::ADD_AREA_LINE, line.get());
    }
}

void SceneModel::removeOneAreaLine(int id) {
    const auto leaving = _areaLineList.extract(id);  // lives until the map has let go of it
    // Sent even if the id wasn't in the list.
    dispatchEvent(SCENE_EVENT::REMOVE_AREA_LINE, id);
}

bool SceneModel::getIsInOtherGuildArea(TilePos first, int size) const {
    return std::ranges::any_of(_areaLineList,
                               [&](const auto& line) { return line.second->checkIsInArea(first, size); });
}

// --- the search -----------------------------------------------------------------------------------------------------

void SceneModel::initSearchInfo() {
    // try_emplace leaves existing entries alone, so these are only first values: a food level of 8
    // chosen earlier stays 8, while its time goes back to 1 below.
    _selectLv.try_emplace(Search_Type::MONSTER, SearchInfo{kingData().monsterlv});
    _selectLv.try_emplace(Search_Type::STRONGHOLD, SearchInfo{getMaxMonsterLv()});
    for (int type : {Search_Type::FOOD, Search_Type::WOOD, Search_Type::STONE, Search_Type::IRON})
        _selectLv.try_emplace(type, SearchInfo{FIRST_RESOURCE_LEVEL});
    for (auto& [type, search] : _selectLv) search.time = 1;
}

std::optional<SceneModel::SearchInfo> SceneModel::getSearchInfoByType(int type) const {
    const auto found = _selectLv.find(type);
    return found == _selectLv.end() ? std::nullopt : std::optional(found->second);
}

// The qualified name is needed: without it the member would hide the free function of the same
// name.
int SceneModel::getMaxMonsterLv() const { return corvanth::getMaxMonsterLv(Game->Config, gameData().getOpenDays()); }

void SceneModel::setSearchPos(std::optional<TilePos> tile) {
    // Goes over a copy, so that a listener may change the list meanwhile. Every old mark is
    // cleared first, so passing no tile simply ends the search.
    for (const auto& [id, object] : Objects(_allList)) object->setSearch(false);
    SceneBaseVo* found = tile ? getWorldObjVoById(getTileIndexByPos(*tile)) : nullptr;
    // If nothing shown is found, the tile is remembered and addOneObj marks the object when it
    // appears.
    _searchPos = found ? std::nullopt : tile;
    if (found) found->setSearch(true);
}

}  // namespace corvanth
