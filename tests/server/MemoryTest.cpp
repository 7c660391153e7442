// The world outlasts its process.
#include <gmock/gmock.h>
#include <sys/wait.h>
#include <unistd.h>

#include <csignal>
#include <filesystem>
#include <fstream>

#include "config/Config.h"
#include "config/defines/WorldDefine.h"
#include "config/defines/WorldTrouble.h"
#include "platform/io/Md5.h"
#include "protocol/AccountProtocol.h"
#include "protocol/ItemProtocol.h"
#include "protocol/KingProtocol.h"
#include "protocol/MainCityProtocol.h"
#include "protocol/WorldProtocol.h"
#include "server/Journal.h"
#include "server/features/army/Army.h"
#include "server/features/bag/Bag.h"
#include "server/features/city/City.h"
#include "server/features/commands/Commands.h"
#include "server/features/lords/Lords.h"
#include "server/features/realm/PlayerCity.h"
#include "tests/server/Client.h"
#include "tests/server/FullDisk.h"
#include "tests/server/Guest.h"
#include "tests/server/OtherTables.h"
#include "tests/support/Patience.h"

namespace corvanth {
namespace {

namespace fs = std::filesystem;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

constexpr int START = 1'800'000'000;
constexpr int FARM = 26, MILL = 27, JADE = 142301;
constexpr Id64 FIRST{100001};

// The string gets the size of the file first and is then filled by one read. The file must exist,
// or file_size throws.
std::string bytesOf(const std::string& file) {
    std::string bytes(fs::file_size(file), '\0');
    std::ifstream(file, std::ios::binary).read(bytes.data(), std::ssize(bytes));
    return bytes;
}

// Starts one server after another on the same save file, so that each reads what the one before
// left. The process id in the folder's name keeps test processes that run side by side apart. A
// World or Player reference taken before a start() is dead after it, since the server behind it is
// gone.
struct MemoryTest : testing::Test {
    const fs::path folder = fs::temp_directory_path() / ("corvanth-memory-" + std::to_string(getpid()));
    const std::string file = folder / "world";
    std::vector<std::string> logged;
    std::unique_ptr<GameServer> server;
    int prize = 1;  // a rule: what the command "win" brings; with 0 it is refused
    // Read when a server is made, so a test sets it before start().
    bool hasLords = false;

    // The child process and the server go first, as both may still hold or write the file in the
    // folder that is removed last.
    ~MemoryTest() override {
        killProcess();
        server.reset();
        fs::remove_all(folder);
    }

    World& start(std::optional<double> time = START) {
        // The old server must be gone before the new one is made, since a second one on the same
        // file throws. The log is emptied after that, so it tells of the new server alone.
        server.reset();
        logged.clear();
        const auto log = [this](std::string_view text) { logged.emplace_back(text); };
        // The seed differs at each start. If the next draw is the same after loading, the luck
        // came from the file and not from the seed.
        server = std::make_unique<GameServer>(
            ServerSettings{.startTime = time, .log = log, .hasLords = hasLords, .seed = ++_starts, .saveFile = file});
        // Steps found in the file run through this handler again while loading, with the prize of
        // that moment. The answer takes a draw from the world, so each win also moves its luck on.
        server->world().state<Commands>().add("win", "", [this](Player& player, std::istream&) {
            refuseUnless(prize > 0);
            player.state<Bag>().gain(JADE, prize, 0);
            return std::to_string(player.world.random.next());
        });
        addFeatures(*server);
        return server->world();
    }
    // A server in a process of its own, which the command "die" ends in mid-answer. Gives its port.
    std::uint16_t startProcess() {
        // The child sends its port through this pipe. Reading it also makes the parent wait until
        // the server is up.
        int ends[2];
        if (pipe(ends) != 0) throw std::runtime_error("no pipe");
        std::uint16_t port = 0;
        // The try block is the whole body of the child. An exception that left it would run the
        // rest of the test a second time, and _exit ends the child without destructors, so the
        // folder that the parent still uses stays.
        if ((_process = fork()) == 0) try {
                // The answer is handed over first and the process dies before the handler returns,
                // so this request is cut off between its answer and its end.
                start(std::nullopt).state<Commands>().add("die", "", [](Player& player, std::istream&) {
                    player.send(SC_GM_COMMAND{"done"});
                    raise(SIGKILL);
                    return std::string();
                });
                port = server->port();
                if (write(ends[1], &port, sizeof port) < 0) _exit(1);
                // The alarm's signal ends the child after a minute, should the parent be gone and
                // never kill it.
                alarm(60);
                server->start();
                // Keeps the child here, or it would go on into the parent's part below.
                for (;;) pause();
            } catch (...) {
                _exit(1);
            }
        // With its own writing end closed, the parent's read gives 0 if the child dies before it
        // writes. Otherwise it would wait forever.
        close(ends[1]);
        const bool isUp = read(ends[0], &port, sizeof port) > 0;
        close(ends[0]);
        if (!isUp) throw std::runtime_error("the server did not start");
        return port;
    }
    // SIGKILL cannot be caught, so the server gets no chance to save anything more. Waiting for
    // the child makes sure that it has let go of the file. The id becomes 0, so the destructor's
    // second call does nothing.
    void killProcess() {
        if (_process <= 0) return;
        kill(_process, SIGKILL);
        waitpid(std::exchange(_process, 0), nullptr, 0);
    }
    // On a fresh file this leaves the first player with as many jade as wins, since the prize is 1
    // unless a test changes it.
    void winTimes(int times) {
        Guest me(start(), "赵云");
        for (int i = 0; i < times; ++i) me.command("win");
    }
    Player& player() { return server->world().playerAsked(FIRST); }
    int jade() { return player().state<Bag>().count(JADE); }
    // The server is closed first, so what it writes on closing is replaced by these bytes. Tests
    // copy the file while a server runs and put it back here, which leaves the file as a kill
    // would have.
    void overwrite(const std::string& bytes) {
        server.reset();
        put("", bytes);
    }
    // The ending picks the file beside the world: none for the world itself, ".before" for the
    // snapshot before it, ".new" for one being written.
    void put(const std::string& ending, const std::string& bytes) {
        std::ofstream(file + ending, std::ios::binary) << bytes;
    }

    // All that every player would hear on entering, and the world's next draw.
    std::size_t sound() {
        // Listening changes the world, as it takes a draw and lets every player enter. So a test
        // copies the file before it calls this, and calls it once for each world that it compares.
        std::string all = std::to_string(server->world().random.next());
        for (const auto& [id, player] : server->world().players())
            for (const auto& [message, payload] : Guest(*player).messages) all += payload;
        return std::hash<std::string>()(all);
    }
    // Each call is a new client, so two calls show what a first and a second login are told.
    int loginCode() {
        Client client(*server);
        client.say(CS_ACCOUNT_LOGIN{.user_name = "tester", .sign = nx::md5("tester0" + Config().InitialLoginSign)});
        return client.hear<SC_ACCOUNT_LOGIN>().code;
    }
    // Waits for the answer, so the client is logged in on return. The sign is given back for a
    // test that looks for it in the file.
    std::string login(Client& client) {
        const std::string sign = nx::md5("tester0" + Config().InitialLoginSign);
        client.say(CS_ACCOUNT_LOGIN{.user_name = "tester", .sign = sign});
        client.hear<SC_ACCOUNT_LOGIN>();
        return sign;
    }

private:
    std::uint64_t _starts = 0;
    // 0 when there is no child. In the child itself it is 0 too, so killProcess() does nothing
    // there.
    pid_t _process = 0;
};

TEST_F(MemoryTest, TheWorldComesBackWithItsLordsAndItsLuck) {
    hasLords = true;
    Guest(start(), "赵云").ask(CS_BUILD_OPERATION{FARM, BUILD_OPERATION::Build, BUILD_TYPE::Farm});
    server->advance(100);
    {
        Guest me(player());
        me.command("city 6");
        me.command("skip 100000");
        me.ask(CS_GET_BUILD_AWARD{FARM});
        server->advance(2000);
        me.command("win");
    }
    // Copied before sound() is called, because the draw and the entering there would otherwise be
    // part of what is loaded.
    const std::string saved = bytesOf(file);
    const std::size_t before = sound();

    overwrite(saved);
    start();
    EXPECT_THAT(logged, IsEmpty());
    // 100 seconds, the 100000 skipped and another 2000.
    EXPECT_EQ(server->world().clock.seconds(), START + 102'100);
    EXPECT_EQ(sound(), before);
}

// Lords do more where somebody looks, and a kill leaves only the steps since the last snapshot to tell of it.
TEST_F(MemoryTest, AfterAKillLordsHaveDoneTheSameUnderSomebodysEyes) {
    constexpr int SNAPSHOT = 150, ROUNDS = 10;
    hasLords = true;
    Guest me(start(), "赵云");
    // Looking at the map around the own city is what puts the lords there under somebody's eyes.
    me.ask(CS_GET_WORLD_MAP_INFO_BY_POS{cityOf(me.player).tile.x, cityOf(me.player).tile.y});
    server->advance(SNAPSHOT);
    // While steps are merely appended, the file still begins with these bytes. Once it no longer
    // does, a snapshot has taken its place and the loop ends.
    const std::string old = bytesOf(file);
    while (bytesOf(file).starts_with(old)) server->poll();
    for (int round = 0; round < ROUNDS; ++round) {
        server->advance(Lords::ROUND);
        me.ask(CS_REQUEST_KING_ATTR{});
    }
    // Copied while the guest is still in, as a kill would leave it. He leaves before the world is
    // heard, since nobody is in after a start either.
    const std::string killed = bytesOf(file);
    me.leave();
    const std::size_t before = sound();

    overwrite(killed);
    start();
    EXPECT_EQ(sound(), before);
}

TEST_F(MemoryTest, WorkGoesOnWhileTheServerIsOff) {
    Guest(start(), "赵云").ask(CS_BUILD_OPERATION{MILL, BUILD_OPERATION::Build, BUILD_TYPE::Wood});
    // Started again at the same second, so no time has passed and the mill is not ready. A week
    // later it is, though no server ran in between.
    start();
    EXPECT_EQ(player().state<City>().levelAt(MILL), 0);
    start(START + Calendar::WEEK);
    EXPECT_EQ(player().state<City>().levelAt(MILL), 1);
}

TEST_F(MemoryTest, SkippedTimeStaysSkipped) {
    const double begin = start(std::nullopt).clock.now();
    Guest(server->world(), "赵云").command("skip 5000");
    const double again = start(std::nullopt).clock.now();
    // The minute of tolerance is for the real time that goes by between the two starts.
    EXPECT_NEAR(again, begin + 5000, 60);
    // The world is now some 5000 seconds ahead of the device. A clock that waited for the device
    // to catch up would not move in these two milliseconds.
    usleep(2000);
    server->poll();
    EXPECT_GT(server->world().clock.now(), again);  // and does not wait for the real one
    EXPECT_THAT(logged, IsEmpty());
}

TEST_F(MemoryTest, AKilledServerHasLostNothingThatItAnswered) {
    constexpr int ASKED = 400, ANSWERED = 200;
    Client client(startProcess());
    login(client);
    client.say(CS_CREATE_PLAYER{"赵云"});
    // All 400 are sent at once but only 200 answers are read, so the kill comes at no fixed point
    // of the work. Each answer that was heard must be in the file, hence at least 200 jade, and no
    // more than the 400 asked for.
    for (int i = 0; i < ASKED; ++i) client.say(CS_GM_COMMAND{"win"});
    for (int i = 0; i < ANSWERED; ++i) client.hear<SC_GM_COMMAND>();
    killProcess();

    start(std::nullopt);
    EXPECT_THAT(logged, IsEmpty());
    EXPECT_THAT(jade(), testing::AllOf(testing::Ge(ANSWERED), testing::Le(ASKED)));
    EXPECT_FALSE(player().isOnline());
    // A second start shows that the first one left a file in good order.
    start(std::nullopt);
    EXPECT_THAT(logged, IsEmpty());
}

TEST_F(MemoryTest, NoAnswerLeavesBeforeItsRequestIsSaved) {
    Client client(startProcess());
    login(client);
    client.say(CS_CREATE_PLAYER{"赵云"});
    client.hear<SC_ENTER_GAME>();
    client.say(CS_GM_COMMAND{"die"});
    // The connection breaks without the answer although the handler had already sent it: messages
    // are held back until the request is saved. The player's creation was answered before, so he
    // must be there afterwards.
    EXPECT_THROW(client.hear<SC_GM_COMMAND>(), std::runtime_error);
    killProcess();
    start(std::nullopt);
    EXPECT_EQ(player().name, "赵云");
    EXPECT_THAT(logged, IsEmpty());
}

TEST_F(MemoryTest, AnAccountFindsItsPlayerThoughNoSecretIsSaved) {
    start();
    std::string sign, ticket;
    {
        Client client(*server);
        sign = login(client);
        client.say(CS_CREATE_PLAYER{"赵云"});
        ticket = client.hear<SC_ENTER_GAME>().session;
    }
    start();
    // Neither what the client sent, nor the ticket it got, nor the configured sign that goes into
    // the hash may stand in the file.
    for (const std::string& secret : {sign, ticket, Config().InitialLoginSign})
        EXPECT_THAT(bytesOf(file), testing::Not(HasSubstr(secret)));
    Client client(*server);
    login(client);
    client.say(CS_ACCOUNT_PLAYER_LIST{});
    ASSERT_EQ(client.hear<SC_ACCOUNT_PLAYER_LIST>().player_list.size(), 1u);
    client.say(CS_ACCOUNT_SELECT_PLAYER{FIRST});
    EXPECT_EQ(client.hear<SC_ENTER_GAME>().code, 0);
}

TEST_F(MemoryTest, AClientComesBackThoughTheServerHasBegunAnew) {
    CS_ACCOUNT_RELOGIN back{.user_name = "tester"};
    const auto comesBack = [&] {
        Client client(*server);
        client.say(back);
        return client.hear<SC_ENTER_GAME>().code == 0;
    };
    start();
    {
        Client client(*server);
        login(client);
        client.say(CS_CREATE_PLAYER{"赵云"});
        // This ticket must be accepted by servers that did not give it out themselves.
        back.session = client.hear<SC_ENTER_GAME>().session;
    }
    back.player_id = FIRST;
    start();
    Client another(*server);
    another.say(CS_ACCOUNT_LOGIN{.user_name = "tester", .sign = nx::md5("tester0" + Config().InitialLoginSign)});
    back.user_id = another.hear<SC_ACCOUNT_LOGIN>().user_id;
    EXPECT_TRUE(comesBack());
    start();
    // One flipped bit makes the ticket wrong, and the same flip afterwards makes it right again.
    // The refusal at the end is therefore due to the other client alone.
    back.session[0] ^= 1;
    EXPECT_FALSE(comesBack()) << "it is forged";
    back.session[0] ^= 1;

    Client later(*server);
    login(later);
    later.say(CS_ACCOUNT_SELECT_PLAYER{FIRST});
    EXPECT_EQ(later.hear<SC_ENTER_GAME>().code, 0);
    EXPECT_FALSE(comesBack()) << "another client plays him";
}

TEST_F(MemoryTest, AStepThatWasCutOffIsDropped) {
    winTimes(3);
    const std::string saved = bytesOf(file);
    // Keeps the "w" of the last "win" and cuts the rest, so the third step is incomplete and two
    // jade are left.
    overwrite(saved.substr(0, saved.rfind("win") + 1));
    start();
    EXPECT_EQ(jade(), 2);
    // A new step must be readable after the place of the cut: 2 + 1 = 3.
    Guest(player()).command("win");
    start();
    EXPECT_EQ(jade(), 3);
    EXPECT_THAT(logged, IsEmpty());
}

// The snapshot before it is there to go on from, and the steps after the damaged one follow it without a gap.
TEST_F(MemoryTest, ADamagedFileCostsOnlyWhatItsStepsCannotTell) {
    winTimes(3);
    // This start turns the three wins into a snapshot, and the file with their steps becomes
    // ".before". The size taken below is thus where the steps after the snapshot begin.
    start();
    const std::string before = bytesOf(file + ".before");
    const std::size_t firstStep = bytesOf(file).size();
    Guest me(player());
    me.command("win");
    me.command("win");
    me.leave();
    const std::string saved = bytesOf(file);

    // The first three places lie in the snapshot: ".before" gives 3 jade and the two later wins
    // follow, 5 in all. Damage to the first step after the snapshot leaves its 3 and loses what
    // follows. Damage to the last win leaves the one before it, 3 + 1 = 4.
    const struct {
        std::size_t at;
        int jade;
    } cases[] = {{0, 5}, {30, 5}, {firstStep / 2, 5}, {firstStep + 2, 3}, {saved.rfind("win"), 4}};
    int number = 0;
    for (const auto& [at, left] : cases) {
        std::string damaged = saved;
        damaged[at] ^= 0x40;
        overwrite(damaged);
        // Put back for each case, since the starts of the case before write snapshots of their
        // own.
        put(".before", before);
        start();
        // Damaged files are kept side by side, so the number goes up by one with each case.
        const std::string aside = file + ".damaged-" + std::to_string(++number);
        EXPECT_THAT(logged, ElementsAre(HasSubstr(aside))) << at;
        EXPECT_EQ(bytesOf(aside), damaged);
        EXPECT_EQ(jade(), left) << at;
        // The trouble is reported once. The second start finds a whole file with the same jade.
        start();
        EXPECT_THAT(logged, IsEmpty());
        EXPECT_EQ(jade(), left) << at;
    }
}

TEST_F(MemoryTest, WhenTheBackupIsDamagedTooAPlayerIsToldAndBothAreKept) {
    winTimes(3);
    start();
    server.reset();
    // The two files differ in content, so the end of the test can tell which was kept under which
    // name.
    for (const char* ending : {"", ".before"}) put(ending, "damaged" + std::string(ending));
    // A start without any login does not use up the message, so the second one reports the same.
    for (int starts = 0; starts < 2; ++starts) {
        start();
        EXPECT_THAT(logged, ElementsAre(HasSubstr("a new one begins"))) << "nobody knows of it yet";
    }
    // The first login is told and refused, the second one gets in.
    EXPECT_EQ(loginCode(), WORLD_BEGINS_ANEW);
    EXPECT_EQ(loginCode(), 0);
    Guest(server->world(), "曹操").command("win");
    start();
    EXPECT_THAT(logged, IsEmpty());
    EXPECT_EQ(player().name, "曹操");
    EXPECT_EQ(bytesOf(file + ".damaged-1"), "damaged");
    EXPECT_EQ(bytesOf(file + ".before.damaged-1"), "damaged.before");
}

// A port may be taken, or a table unreadable.
TEST_F(MemoryTest, AServerThatNeverOpensLeavesTheWorldAsItIs) {
    winTimes(3);
    server.reset();
    const std::string saved = bytesOf(file);
    // Made and destroyed at once, without features and without being started. Closing it must not
    // write an empty world over the file.
    GameServer({.saveFile = file});
    EXPECT_EQ(bytesOf(file), saved);
}

// As a kill leaves it while a snapshot is written, or takes its place.
TEST_F(MemoryTest, AKillDuringASnapshotCostsNothing) {
    Guest(start(), "赵云").command("win");
    const std::string saved = bytesOf(file);
    server.reset();
    // In both cases the ".new" file is half written and must not be used. Without the renaming the
    // world's own file is still whole. With it that file is missing, and ".before" has to serve.
    for (const bool isBetweenRenames : {false, true}) {
        overwrite(saved);
        put(".new", saved.substr(0, saved.size() / 2));
        if (isBetweenRenames) fs::rename(file, file + ".before");
        start();
        EXPECT_THAT(logged, IsEmpty());
        EXPECT_EQ(jade(), 1);
    }
}

TEST_F(MemoryTest, AWorldIsSavedWhileItIsPlayed) {
    constexpr int WINS = 3000;
    start();
    {
        Guest me(server->world(), "赵云");
        for (int i = 0; i < WINS; ++i) {
            me.command("win");
            // Gives the server its chance to write snapshots between the wins.
            server->poll();
        }
    }
    const std::string killed = bytesOf(file);
    // Each saved "win" holds a "w", so fewer of them than wins means that a snapshot has replaced
    // part of the steps.
    EXPECT_LT(std::ranges::count(killed, 'w'), WINS);  // not all steps since its beginning
    overwrite(killed);
    start();
    EXPECT_THAT(logged, IsEmpty());
    EXPECT_EQ(jade(), WINS);
}

TEST_F(MemoryTest, WhatWasWonUnderOtherRulesStays) {
    winTimes(3);
    prize = 10;
    // A server that was closed in order leaves results and not steps, so the wins are not played
    // again at the new prize: 3 jade, not 30.
    start();
    EXPECT_THAT(logged, IsEmpty());
    EXPECT_EQ(jade(), 3);
}

TEST_F(MemoryTest, OtherRulesAfterACrashJudgeOnlyTheLastMinutes) {
    start();
    Guest me(server->world(), "赵云");
    me.command("win");
    server->advance(300);
    const std::string old = bytesOf(file);
    while (bytesOf(file).starts_with(old)) server->poll();  // until the snapshot is there
    // This win comes after the snapshot and stands in the file as a step, while the first one is
    // part of the snapshot.
    me.command("win");
    prize = 0;
    // Refused at once, so it is no loss later: the log below counts one request, the win that was
    // answered before the rule changed.
    EXPECT_NE(me.ask(CS_GM_COMMAND{"win"}), 0);
    const std::string killed = bytesOf(file);
    me.leave();

    overwrite(killed);
    // The step is judged by the new rule and refused, which leaves the 1 jade of the snapshot.
    start();
    EXPECT_THAT(logged, ElementsAre(testing::EndsWith("CS_GM_COMMAND 1 times")));
    EXPECT_EQ(jade(), 1);
}

TEST_F(MemoryTest, AnItemThatNoTableKnowsAnyMoreCostsOnlyItself) {
    constexpr int SKILL_BOOK = 142501;
    winTimes(3);
    start();
    // Given directly and not by a request, so there is no step for it. What the server writes on
    // closing has to carry it.
    player().state<Bag>().gain(SKILL_BOOK, 2, 0);
    player().state<Army>().gain({{1001, 50}, {1002, 60}});
    server.reset();
    OtherTables tables;
    tables.drop("item_data", JADE);
    tables.drop("army_config", 1002);
    start();
    EXPECT_THAT(logged, ElementsAre(HasSubstr("1002"), HasSubstr(std::to_string(JADE))));
    EXPECT_EQ(jade(), 0);
    EXPECT_EQ(player().state<Bag>().count(SKILL_BOOK), 2);
    EXPECT_EQ(player().state<Army>().defenders(), (Soldiers{{1001, 50}}));
    // A later request must not bring the same two reports again.
    Guest(player()).command("army 1001 1");
    EXPECT_EQ(logged.size(), 2u);
}

TEST_F(MemoryTest, TheWorldOfALaterGameIsRefusedAndStaysAsItIs) {
    const std::string later = "Corvanth world 99\nwhatever that will be";
    start();
    overwrite(later);
    start();
    EXPECT_THAT(logged, ElementsAre(HasSubstr("later game")));
    EXPECT_EQ(loginCode(), WORLD_NEEDS_LATER_GAME);
    // Closed before the comparison, because a server that refused the file must not write to it on
    // closing either.
    server.reset();
    EXPECT_EQ(bytesOf(file), later);
}

TEST_F(MemoryTest, AWorldOfTheVersionBeforeIsReadWithItsStepsAndSavedInTodaysForm) {
    const std::string heading = "Corvanth world " + std::to_string(Journal::VERSION), before = "Corvanth world 2";
    winTimes(3);
    start();
    // Today's bytes under the older heading. This one is a snapshot without a later win and gives
    // 3 jade. The next is taken after one more win, which stands behind it as a step, and gives 4.
    const std::string stopped = before + bytesOf(file).substr(heading.size());
    Guest me(player());
    me.command("win");
    const std::string killed = before + bytesOf(file).substr(heading.size());
    me.leave();
    for (const auto& [old, left] : {std::pair(stopped, 3), {killed, 4}}) {
        overwrite(old);
        start();
        EXPECT_THAT(logged, IsEmpty());
        EXPECT_EQ(jade(), left);
        // The new form is written while the server is polled and not within start(), so the test
        // waits for the heading to change.
        for (Patience patience; !bytesOf(file).starts_with(heading); server->poll()) patience.wait("today's form");
    }
}

// Its file held all requests since the beginning.
TEST_F(MemoryTest, AWorldOfTheFirstVersionIsTakenOverOnce) {
    hasLords = true;
    start();
    overwrite(bytesOf("tests/server/saves/steps-only"));
    const auto expectTheTycoon = [this] {
        Player& tycoon = server->world().playerAsked({100003});
        EXPECT_EQ(tycoon.name, "巨富");
        EXPECT_EQ(tycoon.state<City>().level(), 20);
    };
    start();
    // The old file is kept under this name and the log says so. The next start finds the new form
    // and says nothing.
    EXPECT_THAT(logged, ElementsAre(HasSubstr(file + ".version-1-1")));
    expectTheTycoon();
    start();
    EXPECT_THAT(logged, IsEmpty());
    expectTheTycoon();
}

TEST_F(MemoryTest, WhatAFullDiskCannotHoldIsRefusedAndNeverHappens) {
    constexpr int MORE_THAN_FIT = 20;
    Guest me(start(), "赵云");
    int won = 0;
    std::string killed;
    {
        // Room for 300 bytes more than the file has now, which is enough for some of the 20 wins
        // and not for all.
        const FullDisk disk(fs::file_size(file) + 300);
        for (int i = 0; i < MORE_THAN_FIT; ++i) won += me.ask(CS_GM_COMMAND{"win"}) == 0 ? 1 : 0;
        EXPECT_EQ(me.ask(CS_GM_COMMAND{"win"}), REFUSED::NOT_SAVED);
        // Wins are counted by their answers. Equal numbers mean that a refused request gave
        // nothing.
        EXPECT_EQ(jade(), won);
        EXPECT_EQ(loginCode(), WORLD_CANNOT_BE_SAVED);
        killed = bytesOf(file);
    }
    EXPECT_THAT(won, testing::AllOf(testing::Gt(0), testing::Lt(MORE_THAN_FIT)));
    EXPECT_EQ(me.ask(CS_GM_COMMAND{"win"}), 0) << "there is room again";
    // One message when the trouble begins and one when it is over, however many requests were
    // refused between.
    EXPECT_THAT(logged, ElementsAre(HasSubstr("cannot be saved"), HasSubstr("saved again")));
    me.leave();
    start();
    EXPECT_EQ(jade(), won + 1);

    // The file as it was on the full disk holds exactly the wins that were answered with 0.
    overwrite(killed);
    start();
    EXPECT_THAT(logged, IsEmpty());
    EXPECT_EQ(jade(), won);
}

TEST_F(MemoryTest, ANewWorldWaitsForRoomOnTheDisk) {
    start();
    {
        const FullDisk disk;
        // The login is refused as long as the new world's file cannot be written. The same server
        // lets the player in once there is room, without a new start.
        EXPECT_EQ(loginCode(), WORLD_CANNOT_BE_SAVED);
    }
    EXPECT_EQ(loginCode(), 0);
    Guest(server->world(), "赵云").command("win");
    start();
    EXPECT_EQ(jade(), 1);
}

TEST_F(MemoryTest, WithoutItsFolderTheServerStillSaysWhy) {
    fs::create_directories(folder);
    // A plain file stands where the path needs a folder, so the folder cannot be created.
    put("", "a file where a folder should be");
    server = std::make_unique<GameServer>(ServerSettings{.log = [](auto) {}, .saveFile = file + "/world"});
    addFeatures(*server);
    EXPECT_EQ(loginCode(), WORLD_HAS_NO_FOLDER);
}

TEST_F(MemoryTest, AClockThatIsSetBackDoesNotStopTheWorld) {
    double deviceTime = START;
    GameServer world({.deviceTime = [&] { return deviceTime; }});
    // The device's time now stands still an hour behind the world's. If the world's clock grows
    // below, that cannot come from it.
    deviceTime -= Calendar::HOUR;
    const double before = world.world().clock.now();
    usleep(2000);
    world.poll();
    EXPECT_THAT(world.world().clock.now(), testing::AllOf(testing::Gt(before), testing::Lt(START + 60)));
}

TEST_F(MemoryTest, AClockBeyondWhatMessagesCanTellStopsNoWorld) {
    // More than the 2,147,483,647 that a signed number of 32 bits can hold, so the world has to
    // begin earlier than the device says.
    constexpr double YEAR_2040 = 2'210'000'000;
    GameServer late({.deviceTime = [] { return YEAR_2040; }});
    ASSERT_LT(late.world().clock.now(), std::numeric_limits<std::int32_t>::max());
    addFeatures(late);
    late.advance(Calendar::WEEK);
    // A time that had overflowed would be negative here.
    EXPECT_GT(Guest(late.world(), "赵云").last<SC_SYS_DATE>().time, START);
}

TEST_F(MemoryTest, TwoServersDoNotShareAFile) {
    start();
    EXPECT_THROW(GameServer({.saveFile = file}), std::runtime_error);
}

TEST_F(MemoryTest, AWeekOfPlayComesBackTheSame) {
    constexpr int HOURS_A_DAY = 4, SECONDS_A_REQUEST = 5;
    hasLords = true;
    Guest(start(), "赵云").command("city 15");
    // A fixed seed, so the same week is played in every run.
    Random taps(7);
    const auto gather = [](Guest& me) {
        me.command("army 1001 10");
        me.ask(CS_WORLD_SEARCH{SceneDefine::Search_Type::FOOD, 2, 1, 0});
        me.ask(CS_WORLD_MARCH{.id = me.last<SC_WORLD_SEARCH>().id,
                              .type = SceneDefine::MARCH_TYPE::COLLECT,
                              .army_list = {{1001, 200, 0}}});
    };
    for (int day = 0; day < 7; ++day) {
        Guest me(player());
        me.command("money 1 5000000");
        me.command("money 2 5000000");
        // A request every 5 seconds for 4 hours makes 2880 a day, a third of them wins. The map is
        // asked for with every twelfth and an army is sent out with every 120th.
        for (int i = 0; i < HOURS_A_DAY * Calendar::HOUR / SECONDS_A_REQUEST; ++i) {
            const int land = taps.between(1, 50);
            if (i % 3 == 0) me.ask(CS_GET_BUILD_AWARD{land});
            if (i % 3 == 1) me.ask(CS_BUILD_OPERATION{land, BUILD_OPERATION::LevelUp});
            if (i % 3 == 2) me.command("win");
            if (i % 12 == 0) me.ask(CS_GET_WORLD_MAP_INFO_BY_POS{taps.between(280, 380), taps.between(150, 250)});
            if (i % 120 == 0) gather(me);
            server->advance(SECONDS_A_REQUEST);
        }
        me.leave();
        // The other 20 hours pass with nobody in.
        server->advance(Calendar::DAY - HOURS_A_DAY * Calendar::HOUR);
    }
    const int won = jade();
    // Closed here and not by start(), so that the time measured below is for loading alone.
    server.reset();

    const std::clock_t begin = std::clock();  // processor time, as other tests run beside this one
    start();
    const double seconds = static_cast<double>(std::clock() - begin) / CLOCKS_PER_SEC;
    std::cout << "loaded in " << seconds << " s\n";  // told and not judged, since machines differ; the aim is a second
    EXPECT_THAT(logged, IsEmpty());
    EXPECT_EQ(jade(), won);
}

}  // namespace
}  // namespace corvanth
