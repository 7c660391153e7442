/*
 * Plays a world forward by itself and keeps its save file, so that benchmarks can start servers
 * from a world with a past. SavedWorld::after plays a given number of days on first request and
 * keeps the result for later ones. Within it, a Veteran sends requests through a Guest and moves
 * the server's clock on by hand, so days pass without waiting. Requests and refusals are counted
 * in the SavedWorld that is handed back, and copy() then gives each new server a file of its own.
 */
#include "bench/game/SavedWorld.h"

#include <filesystem>
#include <map>

#include "config/defines/BuildDefine.h"
#include "config/defines/ChatDefine.h"
#include "config/defines/EmailDefine.h"
#include "config/rows/HeroRows.h"
#include "protocol/ChatProtocol.h"
#include "protocol/GuildProtocol.h"
#include "protocol/MailProtocol.h"
#include "protocol/MainCityProtocol.h"
#include "protocol/RankProtocol.h"
#include "protocol/TaskProtocol.h"
#include "protocol/WorldProtocol.h"
#include "server/Content.h"
#include "server/features/city/City.h"
#include "server/features/guild/Guilds.h"
#include "server/features/neighbours/SendTroop.h"
#include "server/features/realm/PlayerCity.h"
#include "tests/platform/TemporaryFolder.h"
#include "tests/server/Guest.h"

namespace corvanth {
namespace {

// Seconds on the world's clock: two hours at four seconds a request leave room for about 1800
// requests.
constexpr double BEGINNING = 1'800'000'000, PLAYED_A_DAY = 2 * Calendar::HOUR, BETWEEN_REQUESTS = 4;

class Veteran {
public:
    Veteran(GameServer& server, SavedWorld& saved)
        : _server(server), _saved(saved), _me(server.world().createPlayer("老将", SavedWorld::ACCOUNT)) {}

    // Growth happens on the first day only, while no request has been counted. The end is set
    // after it, so growing does not use up the two hours.
    void playADay() {
        _me.enter();
        if (_saved.requests == 0) grow();
        _me.command("army 1001 20000");
        // Looked at between rounds, so the last one may run over. A round asks 28 times, 20 looks,
        // 2 for the march and 6 in the city, and so takes about 112 seconds.
        for (const double end = now() + PLAYED_A_DAY; now() < end;) {
            lookAround();
            march(SceneDefine::Search_Type::MONSTER, SceneDefine::MARCH_TYPE::MONSTER);
            runTheCity();
        }
        _me.leave();
        // The rest of the day goes by with the player offline.
        _server.advance(Calendar::DAY - PLAYED_A_DAY);
    }

private:
    World& world() { return _server.world(); }
    double now() { return world().clock.now(); }

    void count(bool isDone) {
        ++_saved.requests;
        _saved.refused += !isDone;
    }
    template <class M>
    void ask(const M& request) {
        // The clock moves before the request, so no two requests sent this way share a moment. An
        // answer of 0 counts as done.
        _server.advance(BETWEEN_REQUESTS);
        count(_me.ask(request) == 0);
    }

    void grow() {
        for (const char* command : {"city 25", "level 40", "science 10", "vip 100000"}) _me.command(command);
        for (const HeroRow& hero : content(world()).getConfig<HeroRow>())
            _me.command("hero " + std::to_string(hero.key) + " 20");
        // Membership is checked again before each application, so the player stops applying once a
        // guild has taken him in.
        for (const Guild* guild : world().state<Guilds>().all())
            if (!guildOf(_me.player)) ask(CS_GUILD_APPLY{guild->id});
    }

    void lookAround() {
        constexpr int LOOKS = 20, REACH = 30;
        const TilePos home = cityOf(_me.player).tile;
        for (int look = 0; look < LOOKS; ++look) {
            const auto x = home.x + _random.between(-REACH, REACH);
            ask(CS_GET_WORLD_MAP_INFO_BY_POS{x, home.y + _random.between(-REACH, REACH)});
        }
    }

    void march(int sought, int type) {
        constexpr int SOLDIERS = 5000;
        ask(CS_WORLD_SEARCH{.type = sought, .level = 1, .count = 1});
        // The target is the id in the latest search reply, so the search has to come right before.
        // Sending troops is counted like a request but takes no time of its own.
        count(sendTroop(_me.player, type, _me.last<SC_WORLD_SEARCH>().id, SOLDIERS));
        ask(CS_PLAYER_LEAVE_WORLD_MAP{});
    }

    void runTheCity() {
        ask(CS_GET_BUILD_AWARD{_me.player.state<City>().landOf(_random.pick(BuildDefine::RES_BUILDTYPE).type)});
        for (const int tasks : {1, 2}) ask(CS_TASK_INFO{tasks});
        ask(CS_RANK_PANEL{});
        ask(CS_REQUEST_MAIL_LIST{EmailDefine::REPORT_WILD});
        ask(CS_CHAT_SEND{ChatDefine::Country, "兵马未动，粮草先行。"});
    }

    GameServer& _server;
    SavedWorld& _saved;
    Guest _me;
    // The fixed seed makes the veteran choose alike in each run.
    Random _random{1};
};

SavedWorld play(int days) {
    // Static, because the result holds only a path: the folder has to last until the program ends.
    static const TemporaryFolder folder;
    SavedWorld saved{.file = folder.path() + std::to_string(days)};
    GameServer server({.startTime = BEGINNING, .hasLords = true, .saveFile = saved.file});
    addFeatures(server);
    Veteran veteran(server, saved);
    for (int day = 0; day < days; ++day) veteran.playADay();
    // Read from the clock and not reckoned from the days, since growth and the last round of a day
    // make each run longer.
    saved.end = server.world().clock.now();
    return saved;
}

}  // namespace

const SavedWorld& SavedWorld::after(int days) {
    // A map keeps its entries in place when others are added, so references handed out before stay
    // valid.
    static std::map<int, SavedWorld> played;
    if (!played.contains(days)) played[days] = play(days);
    return played[days];
}

// The played file itself is left as it was, so every benchmark sets out from the same world, at
// the time when play stopped.
ServerSettings SavedWorld::copy() const {
    const std::string copied = file + "-copy";
    std::filesystem::copy_file(file, copied, std::filesystem::copy_options::overwrite_existing);
    return {.startTime = end, .hasLords = true, .saveFile = copied};
}

}  // namespace corvanth
