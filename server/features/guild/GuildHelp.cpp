/*
 * Lets allies shorten each other's work on city plots. A request is stored by ask with the
 * embassy's figures of that moment; help and helpAll choose requests that the helper may still
 * take and pass them to give, which notes him, shortens the work and adds his points. A request
 * goes when tidy finds its work over, called on WorkEnded or by the timer that ask sets for work
 * to be collected. Members are told anew how many requests they can help when requests are added,
 * helped or removed.
 */
#include "server/features/guild/GuildHelp.h"

#include "config/Params.h"
#include "config/rows/BuildingRows.h"
#include "server/Content.h"
#include "server/Deeds.h"
#include "server/GameServer.h"
#include "server/Saving.h"
#include "server/features/city/City.h"
#include "server/features/guild/Answers.h"
#include "server/features/guild/GuildDeeds.h"
#include "server/features/guild/GuildRules.h"
#include "server/features/guild/Guilds.h"
#include "server/features/guild/Membership.h"
#include "server/features/king/Allegiance.h"

namespace corvanth {
namespace {

constexpr int EFFECT_HELPS = 3, EFFECT_SECONDS = 4;  // of the embassy

// Gives the building's type and then its level, or the science's id if the job is research: type 7
// at level 4 gives {7, 4}, while research of science 12 there gives {7, 12}.
std::vector<int32> subjectOf(const City& city, int land, const Job& job) {
    const auto science = job.detail.find(BUILD_RESEARCH_SCIENCE_ID);
    return {city.typeAt(land), science == job.detail.end() ? city.levelAt(land) : science->second};
}

// Accepts null, so the result of jobAt can be passed straight in for a plot without work.
bool mayAsk(const Job* job) { return job && job->help != HELP_TYPE::None && !job->isHelpAsked && !job->isOver; }

// A client decides whether to offer the asking when it hears of the plot.
void retellPlots(Player& player) {
    for (const int land : landsThatMayAskForHelp(player)) player.state<City>().setDetail(land, {});
}

GuildHelp& helpAsked(Player& player) { return guildAsked(player, GuildDefine::ACCESS_GUILD_HELP).state<GuildHelp>(); }

}  // namespace

std::vector<int> landsThatMayAskForHelp(Player& player) {
    std::vector<int> lands;
    for (const CityLandRow& plot : content(player.world).getConfig<CityLandRow>())
        if (mayAsk(player.state<City>().jobAt(plot.key))) lands.push_back(plot.key);
    return lands;
}

// Looked up from the job at each call, so a request follows a building that moves. 0 means that
// the job is on no plot any more.
int GuildHelp::Request::land() const { return player->state<City>().landOfJob(job); }

// The plot is tested first, because without one there is no job to look at. Work that is over but
// not yet collected can still have a plot, hence the second test.
bool GuildHelp::Request::isRunning() const { return land() && !player->state<City>().jobAt(land())->isOver; }

// Being allied is checked at the time of helping, so requests of somebody who has left stay in the
// list but cannot be taken. With a maxCount of 5, the fifth helper is accepted and the sixth is
// not.
bool GuildHelp::Request::takes(Player& helper) const {
    return player != &helper && areAllied(*player, helper) && !helpers.contains(helper.id) &&
           std::ssize(helpers) < shown.maxCount && isRunning();
}

void GuildHelp::ask(Player& player, int land) {
    City& city = player.state<City>();
    const Job* job = city.jobAt(land);
    // Also covers a plot without work, so job can be used freely below.
    refuseUnless(mayAsk(job), GUILD_TEXT::HELP_IS_OVER);
    refuseUnless(city.highest(BUILD_TYPE::Embassy) > 0, GUILD_TEXT::NO_EMBASSY);
    // The embassy's figures are copied now, so a later change to the embassy does not alter this
    // request.
    _requests.push_back({&player,
                         job->id,
                         {.player_id = player.id,
                          .type = job->help,
                          .params = subjectOf(city, land, *job),
                          .maxCount = city.effectSum(BUILD_TYPE::Embassy, EFFECT_HELPS),
                          .reduce_seconds = city.effectSum(BUILD_TYPE::Embassy, EFFECT_SECONDS)},
                         {}});
    // Work that waits to be collected ends without a deed.
    if (job->isCollected) player.world.clock.at(job->end, errand<&GuildHelp::tidy>(_guild));
    // From here on mayAsk is false for this job, which keeps it from being asked for twice.
    city.markHelpAsked(land);
    tellCounts();
    player.world.announce(Deed::GuildHelpAsked{player, _guild});
}

void GuildHelp::help(Player& helper, Id64 player, int land) {
    // All three must fit the same request, and the plot is compared with where the job is now, not
    // where it was when he asked.
    const auto found = std::ranges::find_if(_requests, [&](const Request& request) {
        return request.player->id == player && request.land() == land && request.takes(helper);
    });
    refuseUnless(found != _requests.end(), GUILD_TEXT::HELP_IS_OVER);
    give(helper, {&*found});
}

void GuildHelp::helpAll(Player& helper) {
    std::vector<Request*> open;
    for (Request& request : _requests)
        if (request.takes(helper)) open.push_back(&request);
    // Nothing is given or announced, but the client still hears its current count.
    if (open.empty()) return tellCount(helper);
    give(helper, open);
}

void GuildHelp::give(Player& helper, const std::vector<Request*>& requests) {
    std::vector<Request> helped;  // copies: work that ends takes its request along
    // All helpers are noted before any work is shortened. Shortening can end work, and WorkEnded
    // then makes tidy erase from _requests, after which these pointers could no longer be used.
    for (Request* request : requests) {
        request->helpers.insert(helper.id);
        helped.push_back(*request);
    }
    // Works on the copies alone, and asks again whether the job still runs, since a finished one
    // may have no plot left to shorten.
    for (const Request& request : helped)
        if (request.isRunning()) request.player->state<City>().shorten(request.land(), request.shown.reduce_seconds);
    const int times = static_cast<int>(helped.size());
    // Three requests helped at once with HELP_POINTS at 10 give 30 points, and a single deed with
    // times 3.
    helper.state<Membership>().addPoints(times * systemParam(helper.world, Params::HELP_POINTS));
    tellCounts();
    helper.world.announce(Deed::HelpedAllies{helper, times});
}

int GuildHelp::countFor(Player& helper) const {
    return static_cast<int>(std::ranges::count_if(_requests, [&](const Request& r) { return r.takes(helper); }));
}

void GuildHelp::tidy() {
    // Clears every request whose work is over, whoever asked, and stays silent if there was none.
    if (std::erase_if(_requests, [](const Request& r) { return !r.isRunning(); })) tellCounts();
}

// Who leaves may ask the next alliance. Here his requests wait for him, so that nobody helps twice if he comes back.
void GuildHelp::follow(Player& player, bool isMember) {
    // On leaving, the mark on his running jobs is taken off so that he may ask elsewhere; on
    // coming back it is set again, and the old request goes on with its helpers.
    for (const Request& request : _requests)
        if (request.player == &player && request.isRunning())
            player.state<City>().markHelpAsked(request.land(), isMember);
    tellCounts();
}

void GuildHelp::tellCount(Player& member) const {
    if (member.isOnline()) member.send(SC_HELP_SAMPLE_INFO{.num = countFor(member), .refresh = 1});
}

void GuildHelp::tellCounts() const {
    for (const auto& [id, member] : _guild.members()) tellCount(member.player);
}

void GuildHelp::tellList(Player& member) const {
    SC_HELP_INFO_LIST list;
    for (const Request& request : _requests) {
        // His own requests are listed as long as they run, even with all helps used up; those of
        // others only while he can still help them.
        if (request.player == &member ? !request.isRunning() : !request.takes(member)) continue;
        pt_guild_help_data& shown = list.help_list.emplace_back(request.shown);
        // The stored data keeps what was fixed at the asking. Plot, name, head and count can
        // change since then, so they are filled in for each sending.
        shown.id = request.land();
        shown.player_name = request.player->name;
        shown.head = request.player->state<King>().get(KING_HEAD);
        shown.count = request.helpers.size();
    }
    member.send(list);
}

void answerHelp(GameServer& server) {
    World& world = server.world();
    world.listen([](const Deed::GuildTold& deed) { deed.guild.state<GuildHelp>().tellCount(deed.player); });
    // The alliance comes from the deed, because guildOf no longer leads to it once he has left.
    world.listen([](const Deed::PartedFromGuild& deed) { deed.guild.state<GuildHelp>().follow(deed.player, false); });
    world.listen([](const Deed::JoinedGuild& deed) {
        // admit marks his Allegiance before announcing this deed, so guildOf finds the alliance.
        // The marks are restored before the plots are retold, since those are chosen by whether
        // help was asked.
        guildOf(deed.player)->state<GuildHelp>().follow(deed.player, true);
        retellPlots(deed.player);
    });
    world.listen([](const Deed::LeftGuild& deed) { retellPlots(deed.player); });
    world.listen([](const Deed::WorkEnded& deed) {
        if (Guild* guild = guildOf(deed.player)) guild->state<GuildHelp>().tidy();
    });
    server.on([](Player& player, const CS_ASK_HELP& msg) { helpAsked(player).ask(player, msg.land_id); });
    server.on([](Player& player, const CS_HELP_OTHERS& msg) { helpAsked(player).help(player, msg.player_id, msg.id); });
    server.on([](Player& player, const CS_HELP_ALL&) { helpAsked(player).helpAll(player); });
    server.on([](Player& player, const CS_HELP_DETAIL_INFO&) { helpAsked(player).tellList(player); });
}

KEPT(Guild, GuildHelp)

}  // namespace corvanth
