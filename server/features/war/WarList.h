// An alliance's wars are read from the marches whenever somebody asks, so one that is over is never among them: its
// rallies, the attacks by and on its members, and the troops that tear down a building. Members hear their number.
#pragma once

namespace corvanth {

class GameServer;

void answerWarLists(GameServer& server);

}  // namespace corvanth
