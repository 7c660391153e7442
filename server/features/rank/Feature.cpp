// The rankings. They are worked out when somebody asks, from what the players are and have done.
#include <algorithm>

#include "config/Texts.h"
#include "config/defines/AttributeDefine.h"
#include "config/defines/GuildDefine.h"
#include "protocol/RankProtocol.h"
#include "server/Deeds.h"
#include "server/GameServer.h"
#include "server/Numbers.h"
#include "server/features/king/Allegiance.h"
#include "server/features/king/King.h"
#include "server/features/march/MarchDeeds.h"
#include "server/features/rank/Tallies.h"

namespace corvanth {
namespace {

using namespace RankDefine;
using Measure = Tallies::Measure;

constexpr std::size_t PLACES = 50;

// Gives places to the best rows. The asker's own stays too, last and without a place, if it is not among them.
template <class Row>
std::vector<Row> ranked(std::vector<Row> rows, Id64 own) {
    // Equal values keep the order in which the rows came in.
    std::ranges::stable_sort(rows, std::greater{}, [](const Row& row) { return +row.rank_value; });
    // A row worth 0 gets no place, however few there are. As the rows are sorted, the first such
    // row ends the loop.
    for (std::size_t i = 0; i < std::min(rows.size(), PLACES) && rows[i].rank_value > 0; ++i)
        rows[i].index = static_cast<int>(i) + 1;
    // Index 0 means no place. Of 60 rows above 0 with the asker's at 55th, 51 remain, his at the
    // end with index 0.
    std::erase_if(rows, [own](const Row& row) { return row.index == 0 && row.id != own; });
    return rows;
}

std::int64_t valueOf(Player& player, int type) {
    // The guild war counts the same kills as the players' own ranking. KingScore and GuildScore
    // fall through to KING_FIGHT below.
    if (type == KillEnemy || type == GuildWar) return player.state<corvanth::King>().get(KING_KILL);
    return player.state<corvanth::King>().get(type == CityLv   ? KING_MAINCITY_LEVEL
                                              : type == KingLv ? KING_LEVEL
                                                               : KING_FIGHT);
}

std::vector<pt_rank_player> rankPlayers(Player& asker, int type) {
    // Refused here because valueOf has no answer for an unknown type and would take it for a
    // ranking by KING_FIGHT.
    refuseUnless(type >= KingScore && type <= KingLv);
    std::vector<pt_rank_player> rows;
    for (const auto& [id, player] : asker.world.players()) {
        const Allegiance& side = player->state<Allegiance>();
        rows.push_back({id, 0, player->name, side.tag, side.name, fitted(valueOf(*player, type))});
    }
    return ranked(std::move(rows), asker.id);
}

// There is no list of guilds to read: each row is gathered from its members, so a guild appears
// with the first of them that comes up.
std::vector<pt_rank_guild> rankGuilds(Player& asker, int type) {
    refuseUnless(type == GuildScore || type == GuildWar);
    std::vector<pt_rank_guild> rows;
    for (const auto& [id, player] : asker.world.players()) {
        const Allegiance& side = player->state<Allegiance>();
        if (!side.guild) continue;
        auto row = std::ranges::find(rows, side.guild, &pt_rank_guild::id);
        // The insertion may move the whole vector, so row is taken anew from its result.
        if (row == rows.end()) row = rows.insert(row, {side.guild, 0, side.name, side.tag, side.name, side.flag});
        // The name stays empty until the loop comes to the guild's master, who may be any of its
        // members.
        if (side.position == GuildDefine::MASERT) row->master_name = player->name;
        // The values of the members add up: 300 and 200 rank the guild with 500.
        row->rank_value = fitted(row->rank_value + valueOf(*player, type));
    }
    // An asker without a guild matches no row, since players without one were skipped above, so he
    // gets just the placed guilds.
    return ranked(std::move(rows), asker.state<Allegiance>().guild);
}

// 0 stands both for a row without a place and for no row at all.
int placeOf(const auto& rows, Id64 id) {
    const auto own = std::ranges::find_if(rows, [id](const auto& row) { return row.id == id; });
    return own == rows.end() ? 0 : +own->index;
}

void onCSRankPanel(Player& player, const CS_RANK_PANEL&) {
    SC_RANK_PANEL panel;
    // Each place is read from a full ranking, so one request for the panel goes through all
    // players six times.
    for (const int type : {KingScore, KillEnemy, CityLv, KingLv})
        panel.list.push_back({type, placeOf(rankPlayers(player, type), player.id)});
    for (const int type : {GuildScore, GuildWar})
        panel.list.push_back({type, placeOf(rankGuilds(player, type), player.state<Allegiance>().guild)});
    player.send(panel);
}

// ---- Within an alliance

void onCSGuildMemberRankList(Player& player, const CS_GUILD_MEMBER_RANK_LIST& msg) {
    constexpr int MEASURES[] = {0, 4, 3, 3, 3, 4};  // of each category
    // The tens are the category and the units the place in it: 23 is the third measure of category
    // 2, while 24 is refused, as that one has 3. Category 0 exists only to let the others start at
    // 1.
    const int category = msg.type / 10, place = msg.type % 10;
    // The category is tested before it is used as an index. The cast to Measure below relies on
    // this check too.
    refuseUnless(category >= 1 && category < std::ssize(MEASURES) && place >= 1 && place <= MEASURES[category]);
    checkInAlliance(player);
    const auto type = static_cast<Measure>(+msg.type);
    std::vector<pt_rank_guild_member> rows;
    for (const auto& [id, member] : player.world.players()) {
        const Allegiance& side = member->state<Allegiance>();
        if (areAllied(player, *member))
            rows.push_back(
                {id, 0, member->name, side.position, side.memberClass, fitted(member->state<Tallies>().get(type))});
    }
    // The largest value comes first, except for ENTER_TIME, where the earliest does, so the
    // longest membership leads.
    std::ranges::stable_sort(
        rows, {}, [type](const auto& row) { return type == ENTER_TIME ? +row.rank_value : -row.rank_value; });
    // Unlike in ranked, every row has a place here, even one with 0, and none is cut off.
    for (int index = 0; auto& row : rows) row.index = ++index;
    player.send(SC_GUILD_MEMBER_RANK_LIST{type, rows});
}

// ---- What is tallied

void add(Player& player, std::initializer_list<Measure> measures, std::int64_t amount) {
    // One event goes into several spans at once. Each is a tally of its own, so clearing the daily
    // one leaves the others as they are.
    for (const Measure each : measures) player.state<Tallies>().add(each, amount);
}

void onFought(const Deed::Fought& deed) {
    add(deed.player, {TODAY_KILL_ENEMY, KILL_ENEMY}, deed.killed);
    // Wounded and lost troops weigh the same in the losses.
    add(deed.player, {TODAY_FIGHT_LOSS, FIGHT_LOSS}, deed.wounded + deed.lost);
}

void onPlundered(const Deed::Plundered& deed) { add(deed.player, {TODAY_RESOURCE_GET, RESOURCE_GET}, deed.amount); }

void onBattleFought(const Deed::BattleFought& deed) {
    // Each defending party bears its own loot. A party without a player has nobody to tally it
    // for.
    for (const Party& party : deed.result.defenders.parties)
        for (const auto& [resource, amount] : party.loot)
            if (party.player) add(*party.player, {TODAY_RESOURCE_LOSS, RESOURCE_LOSS}, amount);
}

void onDonated(const Deed::Donated& deed) {
    // What counts is how often he donated. newDay clears the daily tally, the listener for NewWeek
    // the weekly one, and nothing here clears the total.
    add(deed.player, {SCIENCE_DONATE_DAY, SCIENCE_DONATE_WEEK, SCIENCE_DONATE_TOTAL}, deed.times);
}

void onJoined(const Deed::JoinedGuild& deed) {
    // Set and not added, so joining another guild starts the time over.
    deed.player.state<Tallies>().set(ENTER_TIME, deed.player.world.clock.seconds());
}

void onNewDay(const Deed::NewDay& deed) {
    // The daily tallies are cleared before he is told, so whoever asks again at this news gets the
    // new day's values.
    deed.player.state<Tallies>().newDay();
    deed.player.send(SC_MEMBER_RANK_UPDATE{});
    deed.player.send(SC_RANK_UPDATE{{KingScore, KillEnemy, CityLv, KingLv, GuildScore, GuildWar}});
}

void followDeeds(World& world) {
    world.listen(onFought);
    world.listen(onPlundered);
    world.listen(onBattleFought);
    world.listen(onDonated);
    world.listen(onJoined);
    world.listen(onNewDay);
    world.listen([](const Deed::NewWeek& deed) { deed.player.state<Tallies>().set(SCIENCE_DONATE_WEEK, 0); });
    // These two mark the ends of a session, from which Tallies works out the time online.
    world.listen([](const Deed::Entered& deed) { deed.player.state<Tallies>().setOnline(true); });
    world.listen([](const Deed::Left& deed) { deed.player.state<Tallies>().setOnline(false); });
}

}  // namespace

void rankFeature(GameServer& server) {
    server.on([](Player& player, const CS_PLAYER_RANK_LIST& msg) {
        // The ranking is built before the answer is sent, so a refused type sends no list.
        player.send(SC_PLAYER_RANK_LIST{msg.type, rankPlayers(player, msg.type)});
    });
    server.on([](Player& player, const CS_GUILD_RANK_LIST& msg) {
        player.send(SC_GUILD_RANK_LIST{msg.type, rankGuilds(player, msg.type)});
    });
    server.on(onCSRankPanel);
    server.on(onCSGuildMemberRankList);
    followDeeds(server.world());
}

}  // namespace corvanth
