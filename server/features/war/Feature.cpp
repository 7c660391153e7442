// The alliances' wars: those that go on, the records of those that were fought, and the wanted lists.
#include "server/Deeds.h"
#include "server/GameServer.h"
#include "server/Saving.h"
#include "server/features/guild/GuildDeeds.h"
#include "server/features/guild/Guilds.h"
#include "server/features/march/MarchDeeds.h"
#include "server/features/war/WantedList.h"
#include "server/features/war/WarList.h"
#include "server/features/war/WarRecords.h"

namespace corvanth {
namespace {

// The range check below relies on this order, with the first and last values as its bounds.
enum RecordPage { FIRST_PAGE, NEXT_PAGE, NO_MORE_PAGES };

struct RecordReading {
    int before = 0;  // the id at which the next page begins; 0 while he does not read
    SAVED(before)
};

// Paging is kept on the server: the client only says first, next or stop. After a page whose last
// record has id 41, 41 is kept and given to pageBefore for the next one.
void onCSGuildWarRecord(Player& player, const CS_GUILD_WAR_RECORD& msg) {
    refuseUnless(msg.type >= FIRST_PAGE && msg.type <= NO_MORE_PAGES);
    // A reference, so what is assigned below stays with the player until his next request.
    int& before = player.state<RecordReading>().before;
    if (msg.type != NEXT_PAGE) before = msg.type == FIRST_PAGE ? WarRecords::NEWEST : 0;
    // Stopping resets the mark to 0 and gets no answer.
    if (msg.type == NO_MORE_PAGES) return;
    SC_GUILD_WAR_RECORD page;
    // A player without a guild still gets a page, only an empty one. An empty page leaves the mark
    // where it was.
    if (Guild* guild = guildOf(player)) page.record_list = guild->state<WarRecords>().pageBefore(before);
    if (!page.record_list.empty()) before = page.record_list.back().id;
    player.send(page);
}

// Parties without a player are left out and the order is kept, so the first entry can stand for
// the side.
std::vector<Player*> playersOf(const Side& side) {
    std::vector<Player*> players;
    for (const Party& party : side.parties)
        if (party.player) players.push_back(party.player);
    return players;
}

void onBattleFought(const Deed::BattleFought& deed) {
    const std::vector<Player*> attackers = playersOf(deed.result.attackers),
                               defenders = playersOf(deed.result.defenders);
    // Where no player defended there is neither a feud nor a record.
    if (defenders.empty()) return;
    // A side may hold several players, but the records and the wanted list name only the first
    // defender, and the records only the first attacker.
    Player &attacker = *attackers.front(), &defender = *defenders.front();
    Guild *attacking = guildOf(attacker), *defending = guildOf(defender);
    const bool isWon = deed.result.attackersWon;
    // Each guild gets the battle from its own view: its own player first, whether he attacked, and
    // whether he won. A lost attack is thus a victory in the defender's book.
    if (attacking) attacking->state<WarRecords>().add(attacker, defender, true, isWon);
    if (defending) defending->state<WarRecords>().add(defender, attacker, false, !isWon);

    // Fighting back makes nobody wanted, or no feud would end.
    if (attacking && attacking->state<WantedList>().holds(defender)) {
        // All attackers share the credit. A failed attempt changes nothing, and being in this
        // branch it does not count as an attack on the defender's guild either.
        if (isWon) attacking->state<WantedList>().noteVictory(attackers, defender);
    } else if (defending && defending != attacking) {
        // Noted whether or not the attack succeeded. A fight within one guild makes nobody wanted.
        defending->state<WantedList>().noteAttack(attacker, defender);
    }
}

// The four requests below go through here, so a player reaches only the list of his own guild.
WantedList& wantedListAsked(Player& player) { return guildAsked(player).state<WantedList>(); }

void answerWantedLists(GameServer& server) {
    server.on([](Player& player, const CS_FIGHT_BACK_LIST&) { wantedListAsked(player).tellAll(player); });
    server.on([](Player& player, const CS_FIGHT_BACK_INFO& msg) {
        wantedListAsked(player).tellDetail(player, msg.player_id);
    });
    server.on([](Player& player, const CS_FIGHT_BACK_ADD_REWARD& msg) {
        wantedListAsked(player).raiseBounty(player, msg.player_id);
    });
    server.on([](Player& player, const CS_REQUEST_FIGHT_BACK& msg) {
        wantedListAsked(player).tellWhereabouts(player, msg.player_id);
    });

    World& world = server.world();
    // Lets the guild code ask about a wanted lord without knowing this list; for a member without
    // a guild the answer is no.
    world.state<Guilds>().isWantedBy = [](Player& member, const Player& lord) {
        Guild* guild = guildOf(member);
        return guild && guild->state<WantedList>().holds(lord);
    };
    world.listen([](const Deed::GuildTold& deed) { deed.guild.state<WantedList>().tellAll(deed.player); });
    // A guild does not hunt its own member. The pardon also returns any bounty set on him, and
    // does nothing if he was not wanted.
    world.listen([](const Deed::JoinedGuild& deed) {
        if (Guild* guild = guildOf(deed.player)) guild->state<WantedList>().pardon(deed.player.id);
    });
    // The guild comes from the deed, not from the player who has just left it. Only his mark as a
    // fighter goes: victories and gold noted under an outlaw stay, and are still paid out or
    // returned to him.
    world.listen([](const Deed::PartedFromGuild& deed) { deed.guild.state<WantedList>().forgetActor(deed.player.id); });
}

}  // namespace

void warFeature(GameServer& server) {
    answerWarLists(server);
    answerWantedLists(server);
    server.on(onCSGuildWarRecord);
    server.world().listen(onBattleFought);
}

KEPT(Player, RecordReading)

}  // namespace corvanth
