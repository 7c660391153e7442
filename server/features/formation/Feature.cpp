// The formations that the server keeps for a player. They may name more soldiers than he has.
#include "config/rows/VipRows.h"
#include "protocol/MiniProgramProtocol.h"
#include "server/GameServer.h"
#include "server/Saving.h"
#include "server/features/march/Orders.h"
#include "server/features/vip/Vip.h"

namespace corvanth {
namespace {

enum SaveResult { NOT_SAVED, SAVED };
constexpr std::size_t HERO_SLOTS = 2;

struct Formations {
    std::map<int, SC_GET_FORMATION> byNumber;
    SAVED(byNumber)
};

// Numbers run from 1 to the limit in the player's VIP row. Both handlers ask this first, so
// nothing is saved under a number beyond the limit of the moment.
void checkNumber(Player& player, int number) {
    refuseUnless(number >= 1 && number <= player.state<Vip>().row().formation_limit, REFUSED::NOT_OPEN);
}

void onCSGetFormation(Player& player, const CS_GET_FORMATION& msg) {
    checkNumber(player, msg.id);
    const auto& saved = player.state<Formations>().byNumber;
    // A number never saved is no error: the answer is a formation with both hero slots at 0.
    player.send(saved.contains(msg.id) ? saved.at(msg.id) : SC_GET_FORMATION{.id = msg.id, .hero_list = {0, 0}});
}

void onCSSaveFormation(Player& player, const CS_SAVE_FORMATION& msg) {
    checkNumber(player, msg.id);
    refuseUnless(msg.hero_list.size() <= HERO_SLOTS && (msg.is_select == 0 || msg.is_select == 1));
    std::vector<int32> heroes = msg.hero_list;
    // Fills missing slots with 0, so that both can be read below. The size is checked before, or a
    // longer list would be cut short without a word.
    heroes.resize(HERO_SLOTS);
    // 0 is an empty slot and may stand twice; the same hero may not.
    refuseUnless(heroes[0] == 0 || heroes[0] != heroes[1]);
    troopAsked(player, heroes[0], heroes[1], msg.army_list);
    player.state<Formations>().byNumber[msg.id] = {msg.id, msg.is_select, heroes, msg.army_list};
    player.send(SC_SAVE_FORMATION{SAVED});
}

}  // namespace

void formationFeature(GameServer& server) {
    server.on(onCSGetFormation);
    server.on(onCSSaveFormation, SC_SAVE_FORMATION{NOT_SAVED});
}

KEPT(Player, Formations)

}  // namespace corvanth
