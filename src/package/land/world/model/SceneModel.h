// The client's copy of the world: the objects, borders and marches around the camera, the player's own marches, and
// those that come at him. It tells the map through SCENE_EVENT.
//
//     if (auto* field = model<SceneModel>().getWorldObjVoById<ResourceVo>(id)) ...
#pragma once

#include <map>
#include <memory>
#include <optional>
#include <span>
#include <unordered_map>
#include <vector>

#include "config/rules/WorldGeometry.h"
#include "core/events/WorldEvents.h"
#include "core/managers/OwnedTimer.h"
#include "core/mvc/BaseModel.h"
#include "package/land/world/model/SceneEvents.h"
#include "protocol/Protocol.h"

namespace corvanth {

class BeaconVo;
struct PlayerCityOffsetRow;
class SceneBaseVo;
struct SC_WORLD_MAP_INFO;
struct pt_map_buff_data;
struct pt_map_guild_build_info;
struct pt_map_imperial_build_info;
struct pt_map_line_info;
struct pt_map_monster_info;
struct pt_map_player_main_info;
struct pt_map_resources_info;
struct pt_map_strong_hold_info;
struct pt_march_info;
struct pt_military_info;

class SceneModel : public BaseModel {
public:
    using Objects = std::unordered_map<int, std::shared_ptr<SceneBaseVo>>;
    using AreaLines = std::unordered_map<int, std::shared_ptr<AreaLineVo>>;
    using Marches = std::unordered_map<Id64, std::shared_ptr<MarchVo>>;
    struct SearchInfo {
        int lv = 0;
        int time = 1;  // which search in a row comes next
    };
    struct HelpTroopNum {
        int marches = 0, soldiers = 0;
    };

    void clearAllInfo();  // forgets what lies around the camera, without a word to the map
    void clearCache();    // and the player's own: marches, what comes at him, his search settings
    // While it is not initialised, the next area that comes moves the camera.
    bool isInitWorld() const { return _isInit; }
    void setInit(bool init) { _isInit = init; }
    void setJumpTilePos(TileJump jump) { _jump = jump; }  // where to, instead of the player's city
    std::optional<TileJump> getJumpTilePos() const { return _jump; }

    // Objects. Those of an area that are costly to draw wait, and come a few a frame; they hold their tiles at once.
    void updateWorldMapInfo(const SC_WORLD_MAP_INFO& area);
    void updateMapPlayerMainInfo(const pt_map_player_main_info& info);
    void updateOneResInfo(const pt_map_resources_info& info);
    void updateOneMonsterInfo(const pt_map_monster_info& info);
    void updateOneStrongHoldInfo(const pt_map_strong_hold_info& info) { take(info, Arrival::Alone); }
    void updateOneGuildBuildInfo(const pt_map_guild_build_info& info) { take(info, Arrival::Alone); }
    void removeOneInfoById(int id);
    void updateCityBuff(int objectId, const pt_map_buff_data& buff);
    void removeCityBuff(int objectId, int buffId);
    void updateGuildEnemy();  // the wanted list has changed

    const Objects& getObjList() const { return _allList; }
    template <class Vo = SceneBaseVo>
    Vo* getWorldObjVoById(int id) const {
        const auto found = _allList.find(id);
        return found == _allList.end() ? nullptr : dynamic_cast<Vo*>(found->second.get());
    }
    SceneBaseVo* findShownOrWaiting(int id) const;
    int getTouchBuildID(TilePos tile) const;  // the object that covers it, or 0
    bool isEmptyArea(TilePos tile) const { return getTouchBuildID(tile) == 0; }
    bool isCurBuildTile(TilePos tile, int id) const { return id != 0 && getTouchBuildID(tile) == id; }

    int getSelfBuildId() const;
    TilePos getSelfPos() const;
    double getDistance(TilePos tile) const;  // from there
    int calcuMarchCostTime(TilePos tile, double speed) const;
    int getSelfDressEffect() const { return _dressId; }  // 0 without a skin, and until his city was seen
    const PlayerCityOffsetRow* getPlayerCityOffsetById(int figure) const;

    // Territory
    void addOneAreaLineVo(std::span<const pt_map_line_info> lines);
    void removeOneAreaLine(int id);
    const AreaLines& getAreaLineList() const { return _areaLineList; }
    bool getIsInOtherGuildArea(TilePos first, int size) const;  // any alliance's, the player's own too

    // The search, by Search_Type
    void initSearchInfo();  // counting begins anew; the levels stay
    std::optional<SearchInfo> getSearchInfoByType(int type) const;
    void updateSearchLvByType(int type, int lv) { _selectLv[type].lv = lv; }
    void updateSearchTimeByType(int type, int time) { _selectLv[type].time = time; }
    int getMaxMonsterLv() const;                     // that the server's age allows
    void setSearchPos(std::optional<TilePos> tile);  // marks what stands there, now or when it comes
    std::optional<TilePos> getSearchPos() const { return _searchPos; }
    bool isSearchSelf(TilePos tile) const { return _searchPos == tile; }

    // Marches around the camera
    void updateMarchInfo(std::span<const pt_march_info> marches);
    void removeMarchInfo(std::span<const Id64> ids);  // the server's word; a fight that shows is let finish
    void removeOneMarch(Id64 id);
    void addOneMarchSo(const MarchVo& own);  // puts a twin of it on the map, unless it is there
    void moveMarches(double seconds);        // one frame; they may be removed meanwhile
    const Marches& getMarchList() const { return _marchInfo; }
    MarchVo* getMarchInfoById(Id64 id) const;
    int getTeamNumAtGid(int objectId) const;

    // The player's own, in the order in which they came
    void updatePlayerMarch(std::span<const pt_march_info> marches);  // an empty list clears them
    void removePlayerMarch(Id64 id);
    const std::vector<std::shared_ptr<MarchVo>>& getSelfMarchInfo() const { return _playerMarchInfo; }
    MarchVo* getSelfMarchInfoById(Id64 id) const;
    MarchVo* getSelfMarchInfoByTargetId(int objectId) const;
    MarchVo* getSelfMarchInfoByTargetId2(int objectId) const;  // that is not on its way back
    bool isInTeam() const;
    bool isAlreadyCreateTeam(int objectId) const;
    bool checkSoldierAiding(int objectId) const;

    // What comes at him, the latest first
    void initBeaconTroopList(std::span<const pt_military_info> troops);
    void updateOneBeaconTroopInfo(const pt_military_info& info);
    void deleteMilitaryInfo(Id64 id) { _beaconTroopList.erase(id); }
    BeaconVo* getBeaconTroop(Id64 id) const;
    std::vector<BeaconVo*> getAttackList() const;
    std::vector<BeaconVo*> getHelpList() const;
    std::vector<BeaconVo*> getPveList() const;
    bool hasAttackTroop() const { return !getAttackList().empty(); }
    bool hasHelpTroop() const { return !getHelpList().empty(); }
    bool isShowWronning() const;
    SceneDefine::Beacon_Troop_Type::Type getUrgentBeaconTab() const;  // aid only while nobody attacks

    // Allies' soldiers in his city, or in that of the one other player last asked about; the first to end first
    void initSoldierAidInfo(Id64 playerId, std::span<const pt_march_info> marches);
    void updateOneSoldierInfo(const pt_march_info& info, bool own);
    void deleteHelpInfo(std::span<const Id64> ids);
    std::vector<MarchVo*> getSoldierAidList(Id64 playerId = {}) const;
    HelpTroopNum getHelpTroopNum(Id64 playerId = {}) const;

    Id64 helpPlayerID;  // whose room for aid was last asked for

    // What open screens have asked anew: an answer that finds its screen closed must not open it.
    int listNewsAwaited = 0, rallyNewsAwaited = 0;

private:
    enum class Arrival { Alone, WithArea };

    void take(const pt_map_player_main_info& info, Arrival arrival);
    void take(const pt_map_strong_hold_info& info, Arrival arrival);
    void take(const pt_map_guild_build_info& info, Arrival arrival);
    void take(const pt_map_imperial_build_info& info);
    template <class Vo, class Info, class... Args>
    std::shared_ptr<Vo> takeObject(const Info& info, bool waits, Args&&... args);
    void addOneObj(const std::shared_ptr<SceneBaseVo>& object, bool isNew);
    void addOjbFrame();
    void occupy(const Footprint& tiles, int id);
    void vacate(const Footprint& tiles, int id);

    void updateOneMarchInfo(const pt_march_info& info);
    std::shared_ptr<MarchVo> addMarch(const pt_march_info& info);
    void onMarchStateChange(MarchVo& march);
    void updateObjByMarchChange(int objectId) const;
    std::vector<BeaconVo*> getBeaconTroops(bool (BeaconVo::*kind)() const) const;

    Objects _allList;
    Objects _waiting;
    std::vector<int> _waitingOrder;               // the newest last
    std::unordered_map<int, int> _worldTileInfo;  // object by tile index
    OwnedTimer _frameTimer;
    int _frameCount = 0;
    AreaLines _areaLineList;
    std::optional<TilePos> _searchPos;
    std::optional<TileJump> _jump;
    int _dressId = 0;
    bool _isInit = false;

    Marches _marchInfo;
    std::vector<std::shared_ptr<MarchVo>> _moving;  // kept between frames for its room only
    std::unordered_map<Id64, OwnedTimer> _marchPathTimeList;

    std::map<int, SearchInfo> _selectLv;
    std::vector<std::shared_ptr<MarchVo>> _playerMarchInfo;
    std::map<Id64, std::shared_ptr<BeaconVo>> _beaconTroopList;
    Marches _soldierAidList, _otherSoldierAidList;
};

}  // namespace corvanth
