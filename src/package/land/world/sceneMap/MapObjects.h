// What is drawn of the records in the store: makes render objects for those around the picture, a few a frame and the
// nearest first, and drops the records that the camera has left far behind. It listens to the store while it lives.
#pragma once

#include <memory>
#include <unordered_map>
#include <vector>

#include "config/rules/WorldGeometry.h"
#include "core/base/EventDispatcher.h"
#include "package/land/world/model/SceneEvents.h"
#include "protocol/Protocol.h"

namespace corvanth {

class AreaLineSo;
class MapLayers;
class MarchPathSo;
class MarchSo;
class MonsterFightSo;
class SceneBaseSo;
class SceneBaseVo;
class TerrainLayer;

class MapObjects : public EventListener {
public:
    using Marches = std::unordered_map<Id64, std::unique_ptr<MarchSo>>;
    using Paths = std::unordered_map<Id64, std::unique_ptr<MarchPathSo>>;

    MapObjects(MapLayers& layers, TerrainLayer& terrain);
    ~MapObjects();

    void setCenter(TilePos tile) { _center = tile; }
    void update();                                       // once a frame
    bool checkIsInScreen(const Footprint& tiles) const;  // near enough to the camera to be kept
    void checkObjInView();
    void checkMarchInView();
    void checkAreaLineInView();

    SceneBaseSo* getSoById(int id) const;
    AreaLineSo* getAreaLineSo(int id) const;
    std::size_t getObjectCount() const { return _allObjList.size(); }
    const Marches& getMarches() const { return _marchList; }
    const Paths& getPaths() const { return _marchPathList; }

private:
    void listen();
    void followCamera();
    void add(SceneBaseVo& object, bool isNew);
    void create(SceneBaseVo& object, bool isNew);
    void createWaiting(std::vector<int>& queue, int type);
    void onAddPlayerCity(const CityArrival& arrival);
    template <class Vo>
    void onAddObject(Vo* object);
    void removeSoFromMap(int id);
    void onAddAreaLine(AreaLineVo* line);
    void removeOneAreaLineSo(int id);

    void addMarch(MarchVo* march);
    void createWaitingMarches();
    void addMarchPathSo(MarchVo* march);
    void removeMarchPath(Id64 id);
    void onMarchTurned(Id64 id);
    void onRemoveMarch(Id64 id);
    void onPlayerAttack(Id64 id);
    void onMonsterAttackEnd(int id);

    void onGuildChange();
    void upateGuildMemberCity(Id64 member);
    void onWantedChange();

    MapLayers& _layers;
    TerrainLayer& _terrain;
    const float _reach;  // tiles around the camera
    TilePos _center;
    nx::Rect _seen;  // of the map, when it was last chosen what to draw
    std::unordered_map<int, std::unique_ptr<SceneBaseSo>> _allObjList;
    std::unordered_map<int, std::unique_ptr<AreaLineSo>> _areaLineList;
    std::unordered_map<int, std::unique_ptr<MonsterFightSo>> _fights;  // by monster
    Marches _marchList;
    Paths _marchPathList;
    std::vector<int> _waitingFields, _waitingMonsters;
    std::vector<Id64> _waitingMarches;
};

}  // namespace corvanth
