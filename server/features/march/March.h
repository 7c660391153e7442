// A troop that has left its city: on its way, staying somewhere, or coming home. Marches.h moves it.
#pragma once

#include <memory>
#include <optional>

#include "server/WorldClock.h"
#include "server/features/bag/Awards.h"
#include "server/features/march/Troop.h"
#include "server/features/realm/Site.h"

namespace corvanth {

class MapObject;

// A stay at a field or stronghold, and what it has brought.
struct Stay {
    int begin = 0, end = 0;
    Money gathered;  // it arrives with the troop
    Awards items;    // those are his already
};

struct March {
    Id64 id;
    int type = 0, state = 0;  // MARCH_TYPE and MARCH_STATE
    Troop troop;
    TilePos origin;  // his city
    Site site;
    std::shared_ptr<MapObject> target;  // while it goes there or stays there
    bool isHostile = false;             // it was sent against another player or alliance
    Id64 team;                          // in a rally: the leader's march
    std::vector<pt_attr> extra;         // of the order

    int created = 0, start = 0, end = 0;  // the last two of the present state
    double speed = 0;
    std::vector<MarchLeg> legs;  // in the order of walking
    double walked = 0;           // the share of the way behind it at `walkedAt`
    int walkedAt = 0;
    WorldClock::Entry next;

    int energy = 0;  // paid for a fight that is still to come
    std::optional<Stay> stay;
    Money plunder, freight;

    Player& owner() const { return *troop.player; }
    bool isOutbound() const { return state == SceneDefine::MARCH_STATE::START; }
    bool isGoingHome() const {
        return state == SceneDefine::MARCH_STATE::BACK || state == SceneDefine::MARCH_STATE::RECALL;
    }
    bool isMoving() const { return isOutbound() || isGoingHome(); }
    bool isWaiting() const { return state == SceneDefine::MARCH_STATE::WAIT_TEAM; }
    bool isFollowing() const { return state == SceneDefine::MARCH_STATE::FOLLOW_LEADER; }
    bool isStaying() const { return !isMoving() && !isWaiting() && !isFollowing(); }  // at its target
    bool leadsRally() const { return team && team == id; }
    bool isInRally() const { return team && team != id; }  // under somebody else
};

std::int64_t savedName(const March& march);
March* findSaved(SaveReader& in, std::int64_t name, const March*);

}  // namespace corvanth
