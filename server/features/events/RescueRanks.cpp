/*
 * Keeps the players' points for each run of each rescue event and ranks players and guilds by
 * them. Only the players' points are stored; those of the guilds are summed from present members
 * whenever they are needed. A run is created on first use and remembers its first day. When the
 * calendar moves on to a later run, the old one is paid out and dropped, so the next use starts
 * from nothing.
 */
#include "server/features/events/RescueRanks.h"

#include "server/Content.h"
#include "server/Saving.h"
#include "server/features/king/Allegiance.h"

namespace corvanth {
namespace {

constexpr int POINTS_A_LEVEL = 10;

// Both ends of a range belong to it, and the first that fits wins. A rank outside them all gives
// no awards.
Awards prizeFor(const std::vector<RankRange>& ranges, int rank) {
    for (const RankRange& range : ranges)
        if (rank >= range.first && rank <= range.last) return range.awards;
    return {};
}

pt_rescue_rank_info describePlayer(Player& player, int rank, int points) {
    const Allegiance& side = player.state<Allegiance>();
    return {player.id, rank, player.name, side.tag, side.name, points};
}

}  // namespace

RescueRanks::Run& RescueRanks::runOf(int activity) {
    const int firstDay = firstDayOfRun(_world, content(_world).getConfig<ActivityRow>(activity));
    // A run that exists is returned as it stands, with its own first day and points; the new one
    // is used only if there is none.
    return _runs.try_emplace(activity, Run{firstDay}).first->second;
}

Standings RescueRanks::guildsOf(const Standings& players) const {
    Standings guilds;
    // Asks for as many as the world has players, since top() alone would stop at the first 100.
    // Members with 300 and 200 points give their guild 500, and players without a guild are left
    // out.
    for (const auto& [id, points] : players.top(_world.players().size()))
        if (const Id64 guild = _world.playerAsked(id).state<Allegiance>().guild) guilds.add(guild, points);
    return guilds;
}

void RescueRanks::onCounted(const Deed::Counted& deed) {
    if (deed.feat != TaskDefine::FEAT::MONSTERS_BEATEN) return;
    // One kill can score in several events. A monster of level 12 brings 120 points in each whose
    // least level it meets.
    for (const RescueRow& rules : content(_world).getConfig<RescueRow>())
        if (deed.grade >= rules.least_level) runOf(rules.key).players.add(deed.player.id, deed.grade * POINTS_A_LEVEL);
}

void RescueRanks::tidyAfterLoading() { dropUnknown<RescueRow>(_world, _runs); }

void RescueRanks::onDayChanged() {
    std::erase_if(_runs, [this](const auto& entry) {
        const auto& [activity, run] = entry;
        // A run stored with first day 10 is over once the calendar gives a later first day for its
        // event. Paying and erasing go together, so a run is paid once.
        const bool isOver = firstDayOfRun(_world, content(_world).getConfig<ActivityRow>(activity)) > run.firstDay;
        if (isOver) payPrizes(activity, run.players);
        return isOver;
    });
}

void RescueRanks::payPrizes(int activity, const Standings& players) const {
    const RescueRow& rules = content(_world).getConfig<RescueRow>(activity);
    const Standings guilds = guildsOf(players);
    for (const auto& [id, points] : players.top(_world.players().size())) {
        Player& player = _world.playerAsked(id);
        Awards prizes = prizeFor(rules.ranks, players.rankOf(id));
        // The loop covers only players with an entry, so a member who scored nothing gets no share
        // of the guild's prize. Without a guild the rank is 0.
        append(prizes, prizeFor(rules.guild_ranks, guilds.rankOf(player.state<Allegiance>().guild)));
        mailAwards(player, content(_world).getConfig<ActivityRow>(activity), prizes);
    }
}

void RescueRanks::tellPlayers(Player& player, int activity) {
    const Standings& players = runOf(activity).players;
    SC_RESCUE_PLAYER_RANK told{activity};
    int rank = 0;
    for (const auto& [id, points] : players.top()) {
        told.rank_list.push_back(describePlayer(_world.playerAsked(id), ++rank, points));
        if (id == player.id) told.my_rank = rank;
    }
    // A player outside the listed 100 is added at the end with rank 0 and his own points, even if
    // his true rank is 150.
    if (!told.my_rank) told.rank_list.push_back(describePlayer(player, 0, players.pointsOf(player.id)));
    player.send(told);
}

void RescueRanks::tellGuilds(Player& player, int activity) {
    std::map<Id64, const Allegiance*> sides;
    // Any member will do as the source of the guild's name and tag, so a later one simply replaces
    // an earlier one.
    for (const auto& [id, member] : _world.players())
        sides[member->state<Allegiance>().guild] = &member->state<Allegiance>();
    const Standings guilds = guildsOf(runOf(activity).players);
    SC_RESCUE_GUILD_RANK told{activity};
    int rank = 0;
    for (const auto& [id, points] : guilds.top()) {
        const Allegiance& side = *sides.at(id);
        told.rank_list.push_back({id, ++rank, side.name, side.tag, side.name, points});
    }
    const Allegiance& own = player.state<Allegiance>();
    // The player's own guild is added with rank 0 if it is not among those listed.
    if (own.guild && std::ranges::count(told.rank_list, own.guild, &pt_rescue_rank_info::id) == 0)
        told.rank_list.push_back({own.guild, 0, own.name, own.tag, own.name, guilds.pointsOf(own.guild)});
    player.send(told);
}

KEPT(World, RescueRanks)

}  // namespace corvanth
