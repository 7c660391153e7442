// Those who listen to the world's deeds and write mail about them.
#pragma once

#include <cstdint>

namespace corvanth {

class Player;
class World;
struct pt_guild_msg_player_data;

void sendFightReports(World& world);  // with those of the hospital
void sendBossMails(World& world);
void sendSpyReports(World& world);
void sendGatheringReports(World& world);
void sendGuildMails(World& world);  // invitations, exits, offices, calls for help
void sendGuildRanks(World& world);  // at midnight

pt_guild_msg_player_data describeForMail(Player& player, std::int64_t figure);

}  // namespace corvanth
