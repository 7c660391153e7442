// A played game whose test speaks for the server about the world, and records of that talk in few words.
#pragma once

#include "package/common/global/model/GameData.h"
#include "package/common/global/model/KingData.h"
#include "package/land/scene/SceneController.h"
#include "protocol/WorldProtocol.h"
#include "tests/game/scene/PlayedWorldMap.h"

namespace corvanth {

// Plays the server's part for a running game: the constructor enters the game, the static builders
// make ready records of cities, fields, monsters and marches, and hear() sends a message holding
// them to the player and settles before it returns. The map builders go through at(), so id and
// coordinates of a record come from one tile and agree. A test then reads the outcome from store()
// or scene(), and counts with a Heard how often an event was told.
struct WorldNews : PlayedWorldMap {
    static constexpr Id64 RIVAL{9001}, FRIEND{9002};
    static constexpr int MONSTER = 10001, STRONGHOLD = 20001, ELITE = 30005, FORTRESS = 1001, PALACE = 1005;

    WorldNews() { enterGame(); }

    template <class M>
    void hear(const M& message) {
        player().send(message);
        settle();
    }
    static SceneModel& store() { return model<SceneModel>(); }
    static SceneController& scene() { return ctrl<SceneController>(); }
    static Id64 me() { return kingData().kingId; }
    static std::int64_t now() { return gameData().getServerTime(); }
    static int idOf(TilePos tile) { return WorldGeometry::getTileIndexByPos(tile); }

    // Takes the record by value and overwrites id, x and y, so the designated initialisers of the
    // callers leave these three out.
    template <class Info>
    static Info at(TilePos tile, Info info) {
        info.id = idOf(tile);
        info.x = tile.x;
        info.y = tile.y;
        return info;
    }
    static pt_map_player_main_info city(TilePos tile, Id64 owner = RIVAL) {
        return at<pt_map_player_main_info>(tile, {.owner_id = owner, .owner_name = "袁绍", .level = 12});
    }
    static pt_map_resources_info field(TilePos tile, int kind = SceneDefine::RESOURCE_TYPE::FOOD) {
        return at<pt_map_resources_info>(tile, {.sub_type = kind, .level = 3});
    }
    static pt_map_monster_info monster(TilePos tile, int tid = MONSTER) {
        return at<pt_map_monster_info>(tile, {.tid = tid});
    }
    // Against a monster, from now on.
    static pt_march_info march(int id, Id64 owner, TilePos from, TilePos to, int seconds) {
        using namespace SceneDefine;
        // With seconds = 0 the march is due as soon as it starts. The target counts as a monster
        // whatever stands at the tile, so a test with another target changes the field afterwards.
        return {.march_id = {id},
                .owner_id = owner,
                .march_type = MARCH_TYPE::MONSTER,
                .state = MARCH_STATE::START,
                .actor_obj_id = idOf(from),
                .actor_build_type = World_SCENE_OBJ_TYPE::PLAYER_CITY,
                .actor_x = from.x,
                .actor_y = from.y,
                .target_obj_id = idOf(to),
                .target_build_type = World_SCENE_OBJ_TYPE::MONSTER_TYPE,
                .target_x = to.x,
                .target_y = to.y,
                .start_time = now(),
                .end_time = now() + seconds};
    }
};

// Counts how often an event is told.
class Heard : public EventListener {
public:
    template <class Data>
    Heard(EventDispatcher& source, const EventName<Data>& event) {
        // The source gets this pointer, so a Heard must stay where it was built. Events told
        // before this line are not counted.
        source.addEventListener(event, &Heard::count, this);
    }
    int times = 0;

private:
    void count() { ++times; }
};

}  // namespace corvanth
