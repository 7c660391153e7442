// The rules of rallies: who may launch, join and see one. Marches.h gathers them and leads them out.
#pragma once

#include "server/features/march/March.h"

namespace corvanth {

class GameServer;

int checkLaunch(const March& leader, Id64 choice);  // refuses, or gives the seconds that it gathers
March& rallyToJoin(const Troop& troop, Id64 leader);

std::int64_t rallyCapacity(const March& leader);
std::int64_t rallyRoom(March& leader);  // for further soldiers

void tellRallyTime(const March& march);  // to both alliances, after a speed-up

void answerRallies(GameServer& server);

}  // namespace corvanth
