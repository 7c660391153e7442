// What stands at a place of the map and whose it is, at one moment: marches and reports keep it when the thing is gone.
#pragma once

#include <string>

#include "config/rules/WorldGeometry.h"
#include "protocol/Protocol.h"

namespace corvanth {

class Player;

struct Site {
    TilePos tile;
    int type = 0;     // World_SCENE_OBJ_TYPE; a stronghold is a MONSTER_TYPE
    int subType = 0;  // RESOURCE_TYPE, MONSTER_TYPE, GUILD_BUILD_SUB_TYPE or PALACE_BUILD_SUB_TYPE
    int tid = 0;      // the row of a monster or building
    int level = 0;
    Player* owner = nullptr;  // who lives, gathers or rules here
    Id64 guild;               // his, or the one that has built this
    std::string guildTag, name;

    int id() const { return WorldGeometry::getTileIndexByPos(tile); }
    bool isCity() const { return type == SceneDefine::World_SCENE_OBJ_TYPE::PLAYER_CITY; }
    bool isField() const { return type == SceneDefine::World_SCENE_OBJ_TYPE::RES_TYPE; }
    bool isMonster(int kind) const {
        return type == SceneDefine::World_SCENE_OBJ_TYPE::MONSTER_TYPE && subType == kind;
    }

    Id64 ownerId() const;
    void setOwner(Player* player);          // with his name and alliance
    bool isFriendOf(Player& player) const;  // his own or his alliance's
    bool isFoeOf(Player& player) const { return (owner || guild) && !isFriendOf(player); }
};

int mapTypeOf(const Site& site);  // the MAP_TYPE by which reports and news name the place

}  // namespace corvanth
