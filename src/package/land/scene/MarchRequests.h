// The player's marches, what comes at him, and allies' soldiers: the checks before a march and every order. They are
// SceneController's: ctrl<SceneController>().reqMarchRetreat(march).
#pragma once

#include <functional>

#include "config/rules/TilePos.h"
#include "core/SceneDefine.h"
#include "core/mvc/Owner.h"
#include "protocol/Protocol.h"

namespace corvanth {

struct CS_TROOP_ATTR;
struct CS_WORLD_MARCH;
class MarchVo;
class SceneBaseVo;

class MarchRequests {
public:
    using BuyFlag = SceneDefine::BuyFlag;

    // Before a march: each of these tells the player what stands in the way.
    bool hasFreeMarch() const;                                                // but this one
    bool isMarchNumLimit() const;                                             // true when one more may start
    void marchTroopCheckState(SceneBaseVo& target, int rallyTime = 0) const;  // then its setup
    void checkSpyBreakSefe(SceneBaseVo& target) const;                        // then the scout's screen
    bool hasShield() const;
    void askToEndShield(std::function<void()> goOn, Owner owner = {}) const;
    void reqGetSpyInfoById(int objectId) const;
    void reqTroopAttrDetail(const CS_TROOP_ATTR& troop) const;
    // After a lost connection, a march whose order got no answer may be among those that are told anew.
    bool areMarchesKnown() const;
    void checkMarchesKnown() const;  // throws HeldBack unless

    // Before troops come home: what they hold would be lost.
    void askToRetreat(Id64 march) const;                                     // then orders it
    void askToMoveCity(std::function<void()> goOn, Owner owner = {}) const;  // which calls all of them back

    // Orders
    void reqPlayerMarchInfo() const;
    void reqMarchArmy(const CS_WORLD_MARCH& order) const;  // once his marches are known
    void reqRecallMarch(Id64 march, int shopId, BuyFlag buy) const;
    void reqMarchAddSpeed(Id64 march, int shopId, BuyFlag buy) const;
    void reqMarchRetreat(Id64 march) const;
    void reqMoveBuild(TilePos tile, int itemId, BuyFlag buy) const;
    void reqCallBoss(int summonItemId, TilePos tile) const;
    void showSelfMarchChangeTips(const MarchVo& march, bool arrived = false) const;

    // The watchtower, and allies' soldiers
    void reqIgnoreMilitary(Id64 march) const;
    void reqPlayerHelpInfo(Id64 player) const;
    void reqRepatiate(Id64 march) const;
    void reqCacpcityInfo(int objectId) const;
    void reqGetGuildMemberHelpInfo(Id64 player) const;
    void reqHelpRecord() const;
};

}  // namespace corvanth
