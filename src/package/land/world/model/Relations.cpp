/*
 * Answers the map's questions about other players: identity is compared with the ids in the king's
 * own data, while alliance and war questions go through tables of function pointers that ask
 * fetches at each call.
 */
#include "package/land/world/model/Relations.h"

#include "core/base/Answers.h"
#include "package/common/global/model/KingData.h"

namespace corvanth {
namespace {

const AllianceRelations& alliance() { return ask<AllianceRelations>(); }
const WarRelations& wars() { return ask<WarRelations>(); }

}  // namespace

// An empty id is nobody's: without the first test, two empty ids would compare equal.
bool Relations::isSelf(Id64 player) { return player && player == kingData().kingId; }
bool Relations::isSelfGuild(Id64 guild) { return guild && guild == kingData().guildId; }
bool Relations::isAlly(Id64 player) { return alliance().isAlly(player); }
bool Relations::isAllyOrApplicant(Id64 player) { return alliance().isAllyOrApplicant(player); }
bool Relations::isSelfAllianceBuild(int objectId) { return alliance().isSelfAllianceBuild(objectId); }
int Relations::getEnemyState(Id64 player) { return wars().getEnemyState(player); }
int Relations::getAllyState(Id64 player) { return wars().getAllyState(player); }

}  // namespace corvanth
