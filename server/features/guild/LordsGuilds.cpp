// The alliances of the other lords, and what lords do as members: they accept, apply, answer, post, donate, and ask
// for help and give it.
#include "server/Content.h"
#include "server/Deeds.h"
#include "server/GameServer.h"
#include "server/Saving.h"
#include "server/features/guild/Answers.h"
#include "server/features/guild/GuildDeeds.h"
#include "server/features/guild/GuildHelp.h"
#include "server/features/guild/GuildNews.h"
#include "server/features/guild/GuildSciences.h"
#include "server/features/guild/Guilds.h"
#include "server/features/guild/Membership.h"
#include "server/features/lords/Lords.h"

namespace corvanth {
namespace {

using namespace GuildDefine;

constexpr int MOMENT = 5;  // seconds that a lord takes to answer

// With mastersDaysAway at 0, foundFor() leaves the master's time of absence alone.
struct Seed {
    Guild::Settings settings;
    int scienceLevel;  // of each of the first rank
    int mastersDaysAway = 0;
};

// The inner lists fill Guild::Settings by position, so a change in the order of its fields shifts
// these values. A member limit of 0 lets found() take the one from the system parameters, and
// limits left out keep their defaults.
Seed seedOf(Camp camp) {
    switch (camp) {
        case Camp::Wei:
            return {{"许都霸府",
                     "大魏盟",
                     "唯才是举，不问出身。堡垒、矿场、仓库俱全。",
                     {1, 3, 4},
                     1002,
                     0,
                     false,
                     5,
                     2000},
                    4};
        case Camp::Shu:
            return {{"桃园结义", "蜀汉盟", "不求同生，但求同心。新主公只管来，有求必应！", {1, 5, 6}, 1003, 0, true},
                    1};
        case Camp::Wu:
            return {{"江东子弟", "东吴盟", "据长江之险，安心种田。递上名帖即可。", {2, 4}, 1001, 0, false, 1, 0}, 2};
        case Camp::Hebei:
            return {{"四世三公", "河北盟", "只收强者，志在天下。", {3}, 1004, 0, false, 15, 100'000}, 3};
        case Camp::Xiliang:
            // Level 0 sciences and a master who has been away for 20 days.
            return {{"西凉铁骑", "西凉盟", "盟主久未露面，有能者居之。", {2}, 1005, 0, true, 3, 0}, 0, 20};
        default:
            return {{"荆襄九郡", "荆州盟", "小盟自守，暂不收人。", {2, 6}, 1006, 2, false, 3, 0}, 0};
    }
}

constexpr const char* REMARKS[] = {"每日记得捐献，科技升上去大家都受益。", "有建造和研究就点求助，看到了一定帮。",
                                   "资源多的先存起来，别便宜了外人。", "新来的兄弟可以把城迁到盟主附近。",
                                   "野外的黄巾又多了，得空去清一清。"};
constexpr const char* REPLIES[] = {"言之有理。", "收到，这就去办。", "愿效犬马之劳！"};

// Setting up

void foundFor(Player& master, Camp camp) {
    const Seed seed = seedOf(camp);
    Guild& guild = master.world.state<Guilds>().found(master, seed.settings);
    const auto& sciences = arranged<GuildScienceTables>(master.world);
    for (const int id : sciences.ranks().begin()->second) {
        // Experience starts at no more than seven tenths of the full amount, so no science is
        // ready for research at once. Multiplying before dividing matters with whole numbers: 1000
        // * 3 / 10 is 300, while 3 / 10 alone would be 0.
        const int exp = getFullExp(sciences.require(id, seed.scienceLevel)) * master.world.random.between(0, 7) / 10;
        guild.state<GuildSciences>().set(id, seed.scienceLevel, exp);
    }
    constexpr int FUNDS_A_LEVEL = 20'000;
    // The added one gives even an alliance with level 0 sciences its 20,000; level 4 gives
    // 100,000.
    guild.addFunds(FUNDS_A_LEVEL * (seed.scienceLevel + 1));
    guild.state<GuildNews>().post(master, seed.settings.declaration);
    if (seed.mastersDaysAway)
        master.state<Membership>().leftAt = master.world.clock.seconds() - seed.mastersDaysAway * Calendar::DAY;
}

// The first two after the leader get an office, those after them ever lower classes.
void setUp(Player& player, const Lord& lord) {
    if (lord.camp == Camp::None) return;
    // The leader is the first lord of the camp in the roster. The comparison is by address, so
    // lord has to be the roster's own entry and not a copy.
    const auto leader = std::ranges::find(roster(), lord.camp, &Lord::camp);
    if (&*leader == &lord) return foundFor(player, lord.camp);
    // Relies on Lords::all() having the order of the roster, and on the leader having been set up
    // already, since the result of guildOf() is used unchecked.
    Guild& guild = *guildOf(*player.world.state<Lords>().all()[leader - roster().begin()]);
    // Counted before he is admitted, so the first after the leader gets place 1. Places 1 and 2
    // lead to the two positions after MASERT, and the class is kept between MEMBER_CLASS_3 and
    // MEMBER_CLASS_6.
    const int place = static_cast<int>(guild.members().size());
    guild.admit(player, std::min<int>(std::max<int>(place, MEMBER_CLASS_3), MEMBER_CLASS_6));
    if (place <= 2) guild.appoint(player, MASERT + place);
}

// Acting

Player* lordWith(const Guild& guild, int access) {
    for (const auto& [id, member] : guild.members())
        if (isActiveLord(member.player) && guild.allows(member.player, access)) return &member.player;
    return nullptr;
}

template <class Request>
void askSoon(Player* lord, const Request& request, int moments = 1) {
    // Each moment is 5 seconds, so three moments mean an answer after 15.
    if (lord) askLater(*lord, MOMENT * moments, request);
}

// Lords go through the same requests as players, so a research is refused here too while another
// one runs or if this lord lacks the right.
void tendSciences(Player& lord, Guild& guild) {
    constexpr int DONATIONS = 2, LEFT_TO_PLAYERS = 2;
    const GuildSciences& sciences = guild.state<GuildSciences>();
    std::vector<int> needy = sciences.open();
    const auto full = std::ranges::find_if(needy, [&](int id) { return sciences.isFull(id); });
    // A player who leads the alliance chooses for himself.
    if (full != needy.end() && guild.master().isLord()) lord.ask(CS_RESEARCH_GUILD_SCIENCE{*full});
    std::erase_if(needy, [&](int id) { return sciences.isFull(id); });
    // open() puts the lowest first, and the first two that aren't full are what recommended()
    // shows to players. Lords take the last one, the highest, and give nothing while two or fewer
    // are left.
    if (std::ssize(needy) <= LEFT_TO_PLAYERS) return;
    for (int times = 0; times < DONATIONS; ++times)
        lord.ask(CS_SCIENCE_DONATE{needy.back(), GUILD_SCIENCE_DONATE_TYPE::Res});
}

// Tries the alliances led by players in order of id and stops at the first that takes the request;
// a refusal, for instance from a full one, moves on to the next.
void applyToAPlayer(Player& lord) {
    for (const Guild* guild : lord.world.state<Guilds>().all())
        if (!guild->master().isLord() && lord.ask(CS_GUILD_APPLY{guild->id})) return;
}

void askForHelp(Player& lord) {
    for (const int land : landsThatMayAskForHelp(lord)) lord.ask(CS_ASK_HELP{.land_id = land});
}

// Leaves early when the lord has no alliance, so guild can be used below. Sciences are tended in
// any alliance, but help and remarks only where there are players.
void takeTurn(Player& lord, const Lord&) {
    // 1500 is a chance of 15 percent each turn, and 400 one of 4 percent.
    constexpr int APPLIES = 1500, POSTS = 400;  // per ten thousand
    Random& random = lord.world.random;
    Guild* guild = guildOf(lord);
    if (!isActiveLord(lord)) return;
    if (!guild) return random.chance(APPLIES) ? applyToAPlayer(lord) : void();
    tendSciences(lord, *guild);
    if (!guild->hasPlayers()) return;
    lord.ask(CS_HELP_ALL{});
    askForHelp(lord);
    if (random.chance(POSTS)) lord.ask(CS_SEND_GUILD_ALL_MSG{random.pick(REMARKS)});
}

void onApplied(const Deed::AppliedToGuild& deed) {
    // Where a player leads, applications are left to people, even if a lord there has the right to
    // accept.
    if (!deed.guild.master().isLord()) return;
    askSoon(lordWith(deed.guild, ACCESS_GUILD_OK_ADD), CS_GUILD_APPLY_DISPOSE{DISPOSE_TYPE::ACCEPT, deed.player.id});
}

void onInvited(const Deed::InvitedToGuild& deed) {
    if (deed.player.isLord())
        askSoon(&deed.player, CS_GUILD_INVITATION_DISPOSE{DISPOSE_TYPE::ACCEPT, 0, deed.guild.id});
}

// One lord answers each call: the first without an alliance who hasn't applied to this one yet.
void onRecruits(const Deed::GuildRecruits& deed) {
    for (Player* lord : deed.player.world.state<Lords>().all())
        if (!guildOf(*lord) && !deed.guild.applicants().contains(lord->id))
            return askSoon(lord, CS_GUILD_APPLY{deed.guild.id});
}

void onOfficeSought(const Deed::GuildOfficeSought& deed) {
    if (isActiveLord(deed.guild.master()))
        askSoon(&deed.guild.master(), CS_MEMBER_POSITION{deed.player.id, deed.position});
}

// Runs a round after the newcomer joined, so he is looked up again by id and may be gone. A higher
// number is a lower class: those below MEMBER_CLASS_4 are lifted, and anyone already promoted
// keeps his class.
void liftNewcomer(Player& host, Guild& guild, Id64 id) {
    const Guild::Member* member = guild.find(id);
    if (member && member->memberClass > MEMBER_CLASS_4) host.ask(CS_MEMBER_CLASS{id, MEMBER_CLASS_4});
}

// A newcomer is greeted, finds somebody to help, and is lifted to the class that may write on the board.
void onJoined(const Deed::JoinedGuild& deed) {
    if (deed.player.isLord()) return;
    Guild& guild = *guildOf(deed.player);
    // Done in alliances led by players as well; the greeting and the lift that follow are for
    // those led by lords.
    for (const auto& [id, member] : guild.members())
        if (Player* lord = &member.player; isActiveLord(*lord))
            lord->world.clock.after(MOMENT, errand<askForHelp>(*lord));
    if (!guild.master().isLord()) return;
    Player* host = lordWith(guild, ACCESS_GUILD_OK_ADD);
    askSoon(host, CS_SEND_GUILD_ALL_MSG{"欢迎" + deed.player.name + "！有事尽管开口。"});
    // Unlike askSoon(), the errand needs a real host, hence the test.
    if (host) deed.player.world.clock.after(Lords::ROUND, errand<liftNewcomer>(*host, guild, deed.player.id));
}

void onHelpAsked(const Deed::GuildHelpAsked& deed) {
    if (deed.player.isLord()) return;
    // Each lord waits one moment longer than the one before, after 5, 10, 15 seconds and so on, so
    // help doesn't arrive all at once.
    for (int moments = 0; const auto& [id, member] : deed.guild.members())
        if (isActiveLord(member.player)) askSoon(&member.player, CS_HELP_ALL{}, ++moments);
}

void onPosted(const Deed::GuildMessagePosted& deed) {
    // Replies are posts too, and without this line lords would answer one another without end.
    if (deed.player.isLord()) return;
    askSoon(lordWith(deed.guild, ACCESS_SEND_ALL_MESSAGE),
            CS_SEND_GUILD_ALL_MSG{deed.player.world.random.pick(REPLIES)});
}

}  // namespace

// Only setUp changes alliances directly. Turns and listeners act through requests, which face the
// same checks as those of players.
void addLordsGuilds(GameServer& server) {
    World& world = server.world();
    world.state<Lords>().onSetUp(Settling::Guild, setUp);
    world.state<Lords>().onTurn(takeTurn);
    world.listen(onApplied);
    world.listen(onInvited);
    world.listen(onRecruits);
    world.listen(onOfficeSought);
    world.listen(onJoined);
    world.listen(onHelpAsked);
    world.listen(onPosted);
}

}  // namespace corvanth
