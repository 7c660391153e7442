/*
 * Makes things happen to one player on the server: gifts and losses, marches, and the doings of
 * the lords around him. Stage holds the player and the source of chance, and its methods act by
 * sending requests in the name of him or another lord, mostly without looking at the answer, so a
 * refused request simply changes nothing here. The table of happenings lists those methods by
 * name. bringTo() raises a player to a standing and then runs through the table in random order
 * for several rounds, while letSomethingHappen() draws a single entry and returns its name.
 */
#include "tests/game/whole/Happenings.h"

#include <algorithm>

#include "config/defines/AttributeDefine.h"
#include "config/defines/BuildDefine.h"
#include "config/defines/ChatDefine.h"
#include "config/defines/GameDefine.h"
#include "config/rows/GuildManorRows.h"
#include "config/rows/HeroRows.h"
#include "protocol/ChatProtocol.h"
#include "protocol/GuildProtocol.h"
#include "protocol/MailProtocol.h"
#include "protocol/MainCityProtocol.h"
#include "protocol/SysProtocol.h"
#include "protocol/WorldProtocol.h"
#include "server/Content.h"
#include "server/features/guild/Guilds.h"
#include "server/features/king/King.h"
#include "server/features/lords/Lords.h"
#include "server/features/march/Marches.h"
#include "server/features/realm/PlayerCity.h"
#include "server/features/realm/Realm.h"
#include "server/features/territory/Territory.h"
#include "tests/server/Guest.h"

namespace corvanth {
namespace {

using namespace SceneDefine;

// SHIELDS is the soldier id and TROOP the number that march() hands out and sends; NEAR is how far
// around his city marchNearby() looks for targets.
constexpr int SHIELDS = 1001, TROOP = 400, NEAR = 12;

// One player, and the lords around him.
struct Stage {
    Player& me;
    Random& random;
    // Taken from the player, so it must stay declared after him: members are initialized in the
    // order of their declaration.
    World& world = me.world;

    // Appends each number after a space, so "army" with 1001 and 400 is sent as "army 1001 400".
    template <class... Numbers>
    static void command(Player& who, std::string line, Numbers... numbers) {
        ((line += " " + std::to_string(numbers)), ...);
        who.ask(CS_GM_COMMAND{line});
    }
    template <class Row>
    int anyRow() {
        return random.pick(content(world).getConfig<Row>()).key;
    }
    // The name must belong to a lord, as the result of the search is dereferenced without a check.
    Player& lordNamed(std::string_view name) {
        return **std::ranges::find(world.state<Lords>().all(), name, &Player::name);
    }
    // Any lord when none fits.
    template <class Condition>
    Player& lordWho(Condition fits) {
        // Works on a copy, so striking out those who do not fit leaves the server's own list
        // whole.
        std::vector<Player*> lords = world.state<Lords>().all();
        // Strikes out only when somebody fits; otherwise the full list stays, and the draw below
        // does not run dry because of the condition.
        if (std::ranges::any_of(lords, fits)) std::erase_if(lords, std::not_fn(fits));
        return *random.pick(lords);
    }
    // Without an alliance of his own nobody fits, so any lord may come back. Callers that need a
    // true ally have to check guildOf(me) first.
    Player& ally() {
        return lordWho([&](Player* lord) { return guildOf(me) && guildOf(*lord) == guildOf(me); });
    }
    // When he has no alliance, everybody counts as a stranger.
    Player& stranger() {
        return lordWho([&](Player* lord) { return !guildOf(me) || guildOf(*lord) != guildOf(me); });
    }
    Player& loner() {
        return lordWho([](Player* lord) { return !guildOf(*lord); });
    }
    // The master may be the player himself, who then gives the order. Without an alliance a
    // stranger sends it instead.
    Player& master() { return guildOf(me) ? guildOf(me)->master() : stranger(); }
    Player& meOrAlly() { return random.chance(5000) ? me : ally(); }

    void march(Player& who, int type, int target, Id64 value = {}) {
        // The soldiers are granted just before the order, so that a march does not depend on how
        // many were left over from earlier ones.
        command(who, "army", SHIELDS, TROOP);
        CS_WORLD_MARCH order{.id = target, .type = type, .value = value};
        // A spy goes with an empty army list; other marches take all 400 soldiers just granted.
        if (type != MARCH_TYPE::SPY) order.army_list = {{SHIELDS, TROOP, 0}};
        who.ask(order);
    }
    template <class Condition>
    void marchNearby(int type, Condition fits) {
        std::vector<MapObject*> targets = world.state<Realm>().objectsIn(Area::around(cityOf(me).tile, NEAR));
        // The targets are narrowed by the caller's condition, and when none is left nobody
        // marches.
        std::erase_if(targets, [&](const MapObject* object) { return !fits(object->site()); });
        // The comparison gives 1 for a rally and 0 for other marches, the same value that rally()
        // passes by hand.
        if (!targets.empty()) march(me, type, random.pick(targets)->id(), Id64{type == MARCH_TYPE::TEAM_CREATE});
    }
    // The world wants a point in time, not a span, hence the sum with its clock.
    void passTime(double seconds) { world.passTime(world.clock.now() + seconds); }

    // ---- His own affairs
    void getMoney() {
        for (const MoneyTypeInfo& money : MONEY_TYPES) command(me, "money", static_cast<int>(money.type), 3'000'000);
    }
    void getItems() {
        for (int i = 0; i < 5; ++i) command(me, "item", anyRow<ItemRow>(), 20);
    }
    void getHero() {
        // Drawn in a statement of its own, because the order in which a call's arguments are
        // evaluated is not fixed. Two draws inside the call could swap their numbers from one
        // compiler to another, and the same seed would give another play.
        const int hero = anyRow<HeroRow>();
        command(me, "hero", hero, random.between(1, 40));
    }
    void gainLevel() { command(me, "level", me.state<King>().get(KING_LEVEL) + 1); }
    void getMail() { command(me, "mail", random.between(1, 30)); }
    void getOffers() {
        command(me, "merchant");
        command(me, "hidegift", random.between(1, 4));
    }
    void pay() { command(me, "pay", random.between(1, 8)); }
    void suffer() { command(me, random.chance(5000) ? "wound" : "fire", 200); }
    void endContest() { command(me, "contest"); }
    void buildAndAskHelp() {
        Player& builder = meOrAlly();
        const int land = random.between(1, 30);
        // The work is ordered before help is asked for the same land, since help needs work under
        // way. The land is drawn blindly, so either request may come to nothing.
        builder.ask(CS_BUILD_OPERATION{land, BUILD_OPERATION::LevelUp});
        builder.ask(CS_ASK_HELP{1, land});
    }

    // ---- The map
    void hunt() {
        // The command runs before the search, so what it changes on the map already counts when
        // marchNearby() gathers targets.
        command(me, "plant 1 1");
        marchNearby(MARCH_TYPE::MONSTER, [](const Site& site) { return site.isMonster(MONSTER_TYPE::NORMAL); });
    }
    void gather() {
        command(me, "plant 3 1");
        marchNearby(MARCH_TYPE::COLLECT, [](const Site& site) { return site.isField(); });
    }
    void storm() {
        command(me, "plant 2 1");
        marchNearby(MARCH_TYPE::STRONGHOLD, [](const Site& site) { return site.isMonster(MONSTER_TYPE::STRONGHOLD); });
    }
    void rallyOnElite() {
        command(me, "elite 5");
        marchNearby(MARCH_TYPE::TEAM_CREATE, [](const Site& site) { return site.isMonster(MONSTER_TYPE::ELITE); });
    }
    void raid() {
        // Half of the raids attack and half only spy, both on a foe's city within reach.
        marchNearby(random.chance(5000) ? MARCH_TYPE::CITY : MARCH_TYPE::SPY,
                    [&](const Site& site) { return site.isCity() && site.isFoeOf(me); });
    }
    void beVisited() {
        static const std::string VISITS[] = {"attack", "attack 20000", "rally", "spy", "aid"};
        command(me, random.pick(VISITS));
    }
    void seeAllyAttacked() { command(ally(), "attack"); }
    void rally() {
        Player& leader = meOrAlly();
        march(leader, MARCH_TYPE::TEAM_CREATE, cityOf(stranger()).id(), Id64{1});
    }
    void aid() { march(me, MARCH_TYPE::SOLDIER_AID, cityOf(ally()).id()); }
    void comeHome() {
        // Calls back only the first march found. Returning at once also means that the loop does
        // not go on over a list that the retreat may have changed.
        for (const March* march : world.state<Marches>().of(me)) return void(me.ask(CS_WORLD_MARCH_RETREAT{march->id}));
    }

    // ---- Other players
    void hearTalk() {
        // The channel is drawn once for the whole talk, but the speaker anew for each line, so
        // several lords may take part.
        const int channel = random.chance(5000) ? ChatDefine::Union : ChatDefine::Country;
        for (int lines = random.between(1, 30); lines > 0; --lines)
            (channel == ChatDefine::Union ? ally() : stranger()).ask(CS_CHAT_SEND{channel, std::to_string(lines)});
    }
    void getLetter() {
        // Writing takes two steps: the room is asked for first, and the letter needs the chat id
        // from the message that the Guest then receives. If the room is refused, no letter is
        // sent.
        Guest writer(stranger());
        if (writer.ask(CS_REQUEST_CHAT_ROOM{me.id}) == 0)
            writer.ask(CS_MSG_CHAT_SEND{writer.last<SC_UPDATE_PRIVATE_MSG>().msg_data_list.at(0).chat_id, "别来无恙"});
    }
    void beInvited() {
        Guild& guild = *random.pick(static_cast<const std::vector<Guild*>&>(world.state<Guilds>().all()));
        guild.master().ask(CS_MEMBER_INVITE{me.id});
    }
    void seeApplicant() {
        if (guildOf(me)) loner().ask(CS_GUILD_APPLY{guildOf(me)->id});
    }
    void seeAllyLeave() {
        // Happens in 3 of 10 calls, as each leaving thins out the circle from which ally() draws.
        if (random.chance(3000)) ally().ask(CS_GUILD_QUIT{});
    }
    void beExpelled() {
        if (random.chance(2000)) master().ask(CS_MEMBER_DELETE{me.id});
    }
    void beRanked() { master().ask(CS_MEMBER_CLASS{me.id, random.between(3, 6)}); }
    void seeOffice() {
        const Id64 seeker = meOrAlly().id;
        const int office = random.between(GuildDefine::OFFICIAL_1, GuildDefine::FARMER);
        // Either the master gives the office to the seeker, or an ally applies for it himself and
        // the seeker plays no part.
        random.chance(5000) ? master().ask(CS_MEMBER_POSITION{seeker, office}) : ally().ask(CS_POSITION_APPLY{office});
    }
    void hearFromMaster() {
        const std::string words = "军令" + std::to_string(random.below(100));
        master().ask(CS_SEND_GUILD_ALL_MSG{words});
        master().ask(CS_SETTING_GUILD_DECLARATION{words});
    }
    void beHelped() { ally().ask(CS_HELP_ALL{}); }
    // Has the master place a randomly drawn building near the alliance's first one, then sends an
    // ally to work on it. If it stands already, the search for a tile is skipped and the ally
    // marches at once.
    void buildForAlliance() {
        if (!guildOf(me)) return;
        const auto& row = content(world).getConfig<GuildBuildRow>(anyRow<GuildBuildRow>());
        const Territory& land = guildOf(me)->state<Territory>();
        if (land.buildings().empty()) return;
        const TilePos fortress = land.buildings().front()->tile;
        // Up to 30 tiles are tried in the square of 13 by 13 around the first building. The loop
        // ends early once the land knows the building, that is, once a request has been granted.
        for (int tries = 0; tries < 30 && !land.find(row.key); ++tries) {
            const TilePos tile{fortress.x + random.between(-6, 6), fortress.y + random.between(-6, 6)};
            if (land.hasRoom(row, tile)) master().ask(CS_GUILD_BUILD_BUILD{row.key, tile.x, tile.y, 1});
        }
        // Looked up again, because the tries may have run out without a fitting tile.
        if (const GuildBuilding* building = land.find(row.key)) march(ally(), MARCH_TYPE::GUILD_BUILD, building->id());
    }

    // ---- Before the play
    void grow() {
        for (const char* line :
             {"skipguide", "city 18", "science 8", "level 20", "vip 3000", "army 1001 5000", "army 1101 2000",
              "wound 100", "hero 5001 20", "hero 3001 5", "skill 1001 1", "mail 25"})
            command(me, line);
        // Gives every item in the table, about half of them in threes and the rest by the
        // hundreds, so that both scarce and plentiful stocks occur.
        for (const ItemRow& item : content(world).getConfig<ItemRow>())
            command(me, "item", item.key, random.chance(5000) ? 3 : 300);
        getMoney();
    }
    void joinAlliance(bool leads) {
        Player& founder = lordNamed("刘备");
        // The order matters: he is invited, joins, and gets his rank while the founder still
        // leads. Handing over the leadership comes last, since afterwards the founder no longer
        // speaks as master. The founder must have an alliance, as its id is read unchecked.
        founder.ask(CS_MEMBER_INVITE{me.id});
        me.ask(CS_GUILD_APPLY{guildOf(founder)->id});
        founder.ask(CS_MEMBER_CLASS{me.id, GuildDefine::MEMBER_CLASS_3});
        if (leads) founder.ask(CS_MASTER_MAKE_OVER{me.id});
        // Repeated because each call draws one building at random and may draw one that stands
        // already or find no room.
        for (int i = 0; i < 25; ++i) buildForAlliance();
    }
};

struct Happening {
    const char* name;
    void (Stage::*happen)();
};

// Builds the printed name and the method pointer from one word, so the two cannot drift apart.
#define HAPPENING(name) \
    Happening { #name, &Stage::name }
// An entry listed twice is drawn twice as often: beVisited and rally each hold 2 of the 33 places.
constexpr Happening HAPPENINGS[] = {HAPPENING(getMoney),
                                    HAPPENING(getItems),
                                    HAPPENING(getHero),
                                    HAPPENING(getMail),
                                    HAPPENING(getOffers),
                                    HAPPENING(pay),
                                    HAPPENING(suffer),
                                    HAPPENING(endContest),
                                    HAPPENING(hunt),
                                    HAPPENING(gather),
                                    HAPPENING(buildAndAskHelp),
                                    HAPPENING(storm),
                                    HAPPENING(rallyOnElite),
                                    HAPPENING(raid),
                                    HAPPENING(beVisited),
                                    HAPPENING(beVisited),
                                    HAPPENING(rally),
                                    HAPPENING(rally),
                                    HAPPENING(gainLevel),
                                    HAPPENING(aid),
                                    HAPPENING(seeAllyAttacked),
                                    HAPPENING(comeHome),
                                    HAPPENING(hearTalk),
                                    HAPPENING(getLetter),
                                    HAPPENING(beInvited),
                                    HAPPENING(seeApplicant),
                                    HAPPENING(seeAllyLeave),
                                    HAPPENING(beRanked),
                                    HAPPENING(beExpelled),
                                    HAPPENING(seeOffice),
                                    HAPPENING(hearFromMaster),
                                    HAPPENING(beHelped),
                                    HAPPENING(buildForAlliance)};
#undef HAPPENING

}  // namespace

std::ostream& operator<<(std::ostream& out, Standing standing) {
    // Indexed by the value of the enumerator, so the names must keep the order in which Standing
    // declares its own.
    constexpr const char* NAMES[] = {"Newcomer", "LoneLord", "Member", "Leader"};
    return out << NAMES[static_cast<int>(standing)];
}

// A newcomer is left untouched. Others are first grown, then joined to an alliance if their
// standing asks for it, and only then given a past, so that its happenings find allies and
// buildings.
void bringTo(Standing standing, Player& player, Random& random) {
    constexpr int PAST_ROUNDS = 3, A_ROUND = 2 * Calendar::HOUR;
    if (standing == Standing::Newcomer) return;
    Stage stage{player, random};
    stage.grow();
    if (standing != Standing::LoneLord) stage.joinAlliance(standing == Standing::Leader);
    for (int round = 0; round < PAST_ROUNDS; ++round) {
        stage.passTime(A_ROUND);
        std::vector<Happening> left(std::begin(HAPPENINGS), std::end(HAPPENINGS));
        // Being expelled would undo the standing that was asked for. The other 32 entries stay,
        // and at 20 seconds each they add 640 seconds to a round's two hours.
        std::erase_if(left, [](const Happening& one) { return one.happen == &Stage::beExpelled; });
        while (!left.empty()) {
            // Moves the drawn entry to the end, where it can be run and dropped cheaply. Each
            // entry thus runs once per round, in an order that chance decides.
            std::swap(random.pick(left), left.back());
            (stage.*left.back().happen)();
            left.pop_back();
            stage.passTime(20);
        }
    }
}

// Unlike bringTo(), this can also draw the expulsion, and it lets no time pass; that is left to
// the caller. The name tells a log what was tried, not whether the server granted it.
std::string letSomethingHappen(Player& player, Random& random) {
    const Happening& happening = random.pick(HAPPENINGS);
    Stage stage{player, random};
    (stage.*happening.happen)();
    return happening.name;
}

}  // namespace corvanth
