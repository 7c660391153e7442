/*
 * Lets the computer's lords speak by asking, in their name, for the same CS_CHAT_SEND that players
 * send. Talk starts at set-up, by chance on a lord's turn, or after a deed: a player's message,
 * his joining a guild, or his taking a lord's city. Each of these picks an occasion, takes the
 * next entry of the table for it and queues the words with a delay. The counters for the next
 * entry are shared by the whole world and saved.
 */
#include "server/features/chat/LordsTalk.h"

#include <algorithm>

#include "config/Lang.h"
#include "config/defines/ChatDefine.h"
#include "config/rows/ChatRows.h"
#include "protocol/ChatProtocol.h"
#include "server/Content.h"
#include "server/Deeds.h"
#include "server/Saving.h"
#include "server/World.h"
#include "server/features/guild/GuildDeeds.h"
#include "server/features/guild/Membership.h"
#include "server/features/king/Allegiance.h"
#include "server/features/lords/Lords.h"
#include "server/features/march/MarchDeeds.h"

namespace corvanth {
namespace {

using namespace ChatDefine;

// So 8% for a talk among the lords and 15% for a remark to allies.
constexpr int TALK_CHANCE = 800, REMARK_CHANCE = 1500;  // in ten thousand, at each turn of a lord
constexpr int PAUSE = 7;                                // seconds before an answer

// The values are compared with `occasion` in the table's rows, from 1 up to 6 for LAMENT, so a new
// one belongs at the end.
enum Occasion { AMONG_LORDS = 1, TO_ALLIES, ANSWER, ANSWER_TO_ALLY, WELCOME, LAMENT };

// What is said on each occasion is gone through in turn, so that nothing is heard twice in a row.
struct Said {
    std::size_t talks = 0, remarks = 0, answers = 0, laments = 0;
    SAVED(talks, remarks, answers, laments)

    std::size_t& on(Occasion occasion) {
        // ANSWER, ANSWER_TO_ALLY and WELCOME share one counter, so each of them moves the others
        // on as well.
        return occasion == AMONG_LORDS ? talks
               : occasion == TO_ALLIES ? remarks
               : occasion == LAMENT    ? laments
                                       : answers;
    }
};

const std::vector<LordsLine>& nextTalk(World& world, Occasion occasion) {
    std::vector<const LordsTalkRow*> talks;
    for (const LordsTalkRow& row : content(world).getConfig<LordsTalkRow>())
        if (row.occasion == occasion) talks.push_back(&row);
    // The counter only grows, and the remainder picks the row: with 3 rows and a counter of 4 it
    // is the second, and the counter becomes 5. The max avoids a division by zero; without any
    // row, `at` throws.
    return talks.at(world.state<Said>().on(occasion)++ % std::max<std::size_t>(talks.size(), 1))->lines;
}

void sayLater(Player& lord, CHANNEL channel, std::string words, int pauses = 1) {
    askLater(lord, PAUSE * pauses, CS_CHAT_SEND{channel, std::move(words)});
}

void sayNext(Player& lord, CHANNEL channel, Occasion occasion, const std::string& to = {}) {
    const TextArg addressee{Markup(to)};
    // Only the first line of the entry is used here, with the addressee's name filled in.
    sayLater(lord, channel, strArgSub(nextTalk(lord.world, occasion).at(0).words, std::span(&addressee, 1)));
}

void beginTalk(World& world) {
    int pauses = 0;
    // The pause grows only when a speaker is found. If the second of three lords is missing, the
    // first speaks without delay and the third 7 seconds later, with no gap.
    for (const LordsLine& line : nextTalk(world, AMONG_LORDS))
        if (Player* speaker = world.state<Lords>().find(line.lord)) sayLater(*speaker, Country, line.words, pauses++);
}

// Any lord who hears what the player says in the channel.
Player* listenerTo(Player& player, CHANNEL channel) {
    std::vector<Player*> lords = player.world.state<Lords>().all();
    std::erase_if(lords, [&](Player* lord) {
        // In Country any lord who is present will do; in Union he must be an ally too. With nobody
        // left the result is null, and callers then stay silent.
        return !lord->state<Membership>().isPresent() || (channel == Union && !areAllied(*lord, player));
    });
    return lords.empty() ? nullptr : player.world.random.pick(lords);
}

bool hasPlayerAsAlly(Player& lord) {
    return std::ranges::any_of(lord.world.players(), [&](const auto& other) {
        // Lords are passed over, so an alliance made up of lords alone does not count.
        return !other.second->isLord() && areAllied(lord, *other.second);
    });
}

void takeTurn(Player& lord, const Lord&) {
    World& world = lord.world;
    // The two chances are drawn apart, so one turn can bring both. The talk may be held by other
    // lords than the one whose turn it is.
    if (world.random.chance(TALK_CHANCE)) beginTalk(world);
    if (hasPlayerAsAlly(lord) && world.random.chance(REMARK_CHANCE)) sayNext(lord, Union, TO_ALLIES);
}

void answer(const Deed::Chatted& deed) {
    const CHANNEL channel = deed.channel == Union ? Union : Country;
    // A lord's words may be announced as Chatted too. Answering only players keeps the lords from
    // answering each other without end.
    if (Player* lord = deed.player.isLord() ? nullptr : listenerTo(deed.player, channel))
        sayNext(*lord, channel, channel == Union ? ANSWER_TO_ALLY : ANSWER);
}

void greet(const Deed::JoinedGuild& deed) {
    if (Player* lord = deed.player.isLord() ? nullptr : listenerTo(deed.player, Union))
        sayNext(*lord, Union, WELCOME, deed.player.name);
}

void lament(const Deed::BattleFought& deed) {
    if (!deed.isSiege() || !deed.site.owner->isLord() || !deed.result.attackersWon) return;
    // The first party stands for all the attackers, however many there were.
    const Player& victor = *deed.result.attackers.parties.front().player;
    Player& lord = *deed.site.owner;
    if (!victor.isLord()) sayNext(lord, Country, LAMENT, victor.name);
}

}  // namespace

void addLordsTalk(World& world) {
    Lords& lords = world.state<Lords>();
    lords.onSetUp(Settling::Last, [](Player& player, const Lord& lord) {
        // The set-up runs for each lord, but only the roster's first one starts a talk. Addresses
        // are compared, so `lord` has to be the roster's own entry and not a copy.
        if (&lord == &roster().front()) beginTalk(player.world);
    });
    lords.onTurn(takeTurn);
    world.listen(answer);
    world.listen(greet);
    world.listen(lament);
}

KEPT(World, Said)

}  // namespace corvanth
