// Answers the requests of the alliance's treasure hall, and lets the lords dig and help where a player is a member.
#include <algorithm>

#include "server/Deeds.h"
#include "server/GameServer.h"
#include "server/Saving.h"
#include "server/features/guild/GuildDeeds.h"
#include "server/features/guild/Guilds.h"
#include "server/features/guild/Membership.h"
#include "server/features/guildtreasure/Treasures.h"
#include "server/features/lords/Lords.h"

namespace corvanth {
namespace {

using namespace GuildPreciousDefine;

constexpr int MOST_WAITING = 2;  // lords' treasures in a help list
constexpr int HELP_CHANCE = 1000, SECONDS_TO_ANSWER = 8;
// In seconds: a treasure gets four hours before the lords step in unasked, then a new try each
// half hour.
constexpr int PATIENCE = 4 * Calendar::HOUR, HELPERS_ARE_BUSY = Calendar::HOUR / 2;

// Makes a handler from a request type and a method of Treasures, both fixed at compile time. It
// fits any request whose `id` names the treasure.
template <class Request, void (Treasures::*act)(int)>
void onRequest(Player& player, const Request& msg) {
    (player.state<Treasures>().*act)(msg.id);
}

void onCSRefreshPreciousList(Player& player, const CS_REFRESH_PRECIOUS_LIST&) { player.state<Treasures>().refresh(); }

// The one who left is told separately, as he may no longer be among the members. The others are
// told because his treasures leave their help lists.
void onParted(const Deed::PartedFromGuild& deed) {
    deed.player.state<Treasures>().tellChanges();
    for (const auto& [id, member] : deed.guild.members()) member.player.state<Treasures>().tellChanges();
}

// The lords

std::vector<int> idsOf(const Treasures::List& list, int state) {
    // Returns a copy of the ids, so that callers can send requests which erase from the list they
    // came from, as collecting does.
    std::vector<int> ids;
    for (const auto& [id, treasure] : list)
        if (treasure.state == state) ids.push_back(id);
    return ids;
}

// Of the lords, or of the players.
std::vector<int> waitingIn(const Guild& guild, bool ofLords) {
    std::vector<int> ids;
    for (const auto& [id, member] : guild.members())
        if (member.player.isLord() == ofLords)
            for (const int treasure : idsOf(member.player.state<Treasures>().own(), AWAITS_HELP))
                ids.push_back(treasure);
    return ids;
}

void digAndAppeal(Player& lord) {
    const Treasures::List& offers = lord.state<Treasures>().offers();
    if (offers.empty()) return;
    // The id is taken out first, because digging erases the offer. The appeal follows only if the
    // dig succeeded.
    const int id = offers.begin()->first;
    if (lord.ask(CS_OPEN_PRECIOUS{id})) lord.ask(CS_PRECIOUS_APPEAL{id});
}

// A lord acts only while he is present in an alliance that has players. He collects first, since
// an empty list of his own is what lets him dig in the same turn. He digs only for free, and only
// while fewer than MOST_WAITING lords' treasures await help, which keeps them from crowding the
// list. Last he may help the first waiting treasure of a player.
void takeTurn(Player& lord, const Lord&) {
    const Guild* guild = guildOf(lord);
    if (!guild || !guild->hasPlayers() || !isActiveLord(lord)) return;
    const Treasures& treasures = lord.state<Treasures>();
    for (const Treasures::List* list : {&treasures.own(), &treasures.helped()})
        for (const int id : idsOf(*list, OPENED)) lord.ask(CS_GET_PRECIOUS{id});
    if (treasures.own().empty() && std::ssize(waitingIn(*guild, true)) < MOST_WAITING && treasures.canDigFree())
        digAndAppeal(lord);
    const std::vector<int> waiting = waitingIn(*guild, false);
    if (!waiting.empty() && lord.world.random.chance(HELP_CHANCE)) lord.ask(CS_HELP_OPEN_PRECIOUS{waiting.front()});
}

// Asks the first lord able to help and stops there, whatever comes of it. If the treasure has been
// helped or has vanished meanwhile, the request itself refuses.
void letALordHelp(Guild& guild, int treasure) {
    for (const auto& [id, member] : guild.members()) {
        Player& lord = member.player;
        if (isActiveLord(lord) && lord.state<Treasures>().canHelp())
            return void(lord.ask(CS_HELP_OPEN_PRECIOUS{treasure}));
    }
}

void onAppealed(const Deed::TreasureAppealed& deed) {
    // Lords' appeals get no such answer; their treasures are left to the other members.
    if (deed.player.isLord()) return;
    deed.player.world.clock.after(SECONDS_TO_ANSWER, errand<letALordHelp>(deed.guild, deed.treasure));
}

// Lords take no turns while nobody plays, and a treasure that nobody helps with vanishes.
void helpAtLast(Player& player, int treasure) {
    // Ends the chain of errands once the treasure is helped or gone. Until then the tries come at
    // 4 hours, 4.5 hours and so on after the dig, up to the day's end of the treasure's wait.
    if (!std::ranges::count(idsOf(player.state<Treasures>().own(), AWAITS_HELP), treasure)) return;
    if (Guild* guild = guildOf(player)) letALordHelp(*guild, treasure);
    // Booked again even without an alliance or an able lord, as either may be found by the next
    // try.
    player.world.clock.after(HELPERS_ARE_BUSY, errand<helpAtLast>(player, treasure));
}

void onDug(const Deed::DugTreasure& deed) {
    if (!deed.player.isLord()) deed.player.world.clock.after(PATIENCE, errand<helpAtLast>(deed.player, deed.treasure));
}

}  // namespace

// GuildTold and NewDay send the full picture, the other events only differences. The lords' turns
// and the players' requests end in the same methods of Treasures, so the same checks hold for
// both.
void guildtreasureFeature(GameServer& server) {
    World& world = server.world();
    world.listen([](const Deed::GuildTold& deed) { deed.player.state<Treasures>().tellAll(); });
    world.listen([](const Deed::NewDay& deed) { deed.player.state<Treasures>().beginDay(); });
    world.listen([](const Deed::CityChanged& deed) { deed.player.state<Treasures>().tellChanges(); });
    world.listen(onParted);
    world.listen(onAppealed);
    world.listen(onDug);
    world.state<Lords>().onTurn(takeTurn);

    server.on(onCSRefreshPreciousList);
    server.on(onRequest<CS_OPEN_PRECIOUS, &Treasures::dig>);
    server.on(onRequest<CS_PRECIOUS_APPEAL, &Treasures::appeal>);
    server.on(onRequest<CS_HELP_OPEN_PRECIOUS, &Treasures::help>);
    server.on(onRequest<CS_HELP_SPEED_UP, &Treasures::speedUp>);
    server.on(onRequest<CS_GET_PRECIOUS, &Treasures::collect>);
}

}  // namespace corvanth
