// The parts of the alliance feature; each answers its requests and hears the deeds that concern it.
#pragma once

namespace corvanth {

class GameServer;

void answerJoining(GameServer& server);
void answerRanks(GameServer& server);
void answerSettings(GameServer& server);
void answerHelp(GameServer& server);
void answerSciences(GameServer& server);
void addLordsGuilds(GameServer& server);

}  // namespace corvanth
