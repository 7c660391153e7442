// The server that the game starts for itself, as the real program: who finds it, and whom it lets in.
#include <fcntl.h>
#include <gmock/gmock.h>
#include <sys/file.h>
#include <sys/stat.h>
#include <unistd.h>

#include <boost/asio.hpp>
#include <csignal>
#include <fstream>

#include "core/play/LocalServer.h"
#include "core/sdk/Sdk.h"
#include "core/sdk/WebUtil.h"
#include "platform/device/Clock.h"
#include "platform/io/Md5.h"
#include "platform/web/HttpClient.h"
#include "protocol/AccountProtocol.h"
#include "tests/core/TestGame.h"
#include "tests/server/Client.h"
#include "tests/support/Patience.h"

namespace corvanth {
namespace {

// Holds the clock still, so that time moves only by pass and each wait before a restart can be
// measured to the second.
struct OwnServer : TestGame {
    OwnServer() {
        game->Settings.IsWebServer = true;
        engine->clock().hold(0);
    }

    // Returns a copy of the address. Tests that want to see a later change read game->Sdk.own
    // instead.
    LocalAddress join(LocalServer& server) {
        server.enterInto(*game);
        return game->Sdk.own;
    }
    static int login(const LocalAddress& at, const std::string& key) {
        Client client(static_cast<std::uint16_t>(at.port));
        // The sign is the MD5 of name, "0" and key in one string: the key "abc" gives that of
        // "tester0abc".
        client.say(CS_ACCOUNT_LOGIN{.user_name = "tester", .sign = nx::md5("tester0" + key)});
        return client.hear<SC_ACCOUNT_LOGIN>().code;
    }
    // A wrong key gives false as well, not only a closed port.
    static bool isOpen(const LocalAddress& at) try {
        return login(at, at.key) == 0;
    } catch (const std::exception&) {  // nobody listens
        return false;
    }
    // Takes the last process in the list of this thread's children: "811 815" gives 815, an empty
    // list 0. One that has ended stays listed until it has been waited for.
    static pid_t latestProcess() {
        std::ifstream children("/proc/thread-self/children");
        pid_t latest = 0;
        for (pid_t child; children >> child;) latest = child;
        return latest;
    }
    static void killLatestProcess() {
        const pid_t process = latestProcess();
        ASSERT_GT(process, 0);  // 0 would be this test and all beside it
        kill(process, SIGKILL);
    }
    // Asks first and tends after each wait. The held clock does not move here, so a restart that
    // still has to wait for its time will not come.
    void tendUntil(LocalServer& server, const std::function<bool()>& done) {
        for (Patience patience; !done(); server.tend(*game)) patience.wait("the local server");
    }
    void pass(double seconds) { engine->clock().advance(seconds); }

    // Copied before the constructor's body runs, so it lacks the IsWebServer that is set there; a
    // test that needs it sets it itself.
    Config settings = game->Settings;
};

TEST_F(OwnServer, WhoCanReadItsKeyMayLogInAndNobodyElse) {
    settings.IsWebServer = true;
    LocalServer server(settings, false);
    const LocalAddress own = join(server);
    EXPECT_EQ(login(own, own.key), 0);
    EXPECT_NE(login(own, settings.InitialLoginSign), 0);

    const std::string file = folder.path() + LOCAL_ADDRESS_FILE;
    struct stat about {};
    ASSERT_EQ(stat(file.c_str(), &about), 0);
    // The mask drops the bits for the kind of file; 0600 lets the owner read and write and nobody
    // else do either.
    EXPECT_EQ(about.st_mode & 0777, 0600u);
    EXPECT_EQ(readAddress(file).key, own.key);

    // Its web services hand out logins too.
    EXPECT_THAT(game->Settings.SDKWebUrl, testing::StartsWith(own.webUrl()));
    // Signs the same login form with the given key. The frames have to run for the answer to be
    // delivered.
    const auto ask = [&](const std::string& key) {
        std::string reply;
        game->Web.send({.url = game->Settings.SDKWebUrl + "/User/Login/g/4",
                        .form = WebUtil::makeUrlData({{"account_id", "tester"}, {"sid", "1"}}, 1, key)},
                       [&](const nx::HttpReply& answer) { reply = answer.text; });
        for (Patience patience; reply.empty(); run(FRAME)) patience.wait("the web services");
        return reply;
    };
    EXPECT_THAT(ask(own.key), testing::HasSubstr("access_token"));
    EXPECT_THAT(ask(settings.WEB_KEY), testing::HasSubstr("wrong sign"));
}

TEST_F(OwnServer, EveryDataFolderHasItsOwn) {
    LocalServer mine(settings, false);
    const LocalAddress own = join(mine);
    const TemporaryFolder other;
    ::setenv("CORVANTH_DATA", other.path().c_str(), true);
    // Made after the variable has changed, so it belongs to the other folder while the first one
    // still runs.
    LocalServer his(settings, false);
    const LocalAddress others = join(his);
    EXPECT_NE(others.port, own.port);
    EXPECT_EQ(login(others, others.key), 0);
    EXPECT_NE(login(others, own.key), 0);
}

TEST_F(OwnServer, ASecondCopyJoinsInAndTakesOver) {
    LocalServer first(settings, false);
    const LocalAddress own = join(first);
    const pid_t process = latestProcess();
    ASSERT_GT(process, 0);
    LocalServer second(settings, false);
    EXPECT_EQ(join(second).port, own.port);
    kill(process, SIGKILL);
    // Only the second copy is tended, so it is the one that starts the server again, at the
    // address already known.
    tendUntil(second, [&] { return isOpen(own); });
    EXPECT_EQ(game->Sdk.own.key, own.key);
}

// As a full disk keeps the first one from writing down where it listens.
TEST_F(OwnServer, ASecondCopyOpensThoughTheFirstKeepsSilent) {
    folder.put(LOCAL_ADDRESS_FILE, "");
    // Takes the lock as a running first copy would. O_CLOEXEC keeps the descriptor out of started
    // programs, which would otherwise go on holding the lock.
    const int lock = open((folder.path() + LOCAL_ADDRESS_FILE + ".lock").c_str(), O_CREAT | O_RDWR | O_CLOEXEC, 0600);
    ASSERT_EQ(flock(lock, LOCK_EX), 0);
    LocalServer second(settings, false);
    EXPECT_EQ(join(second).port, 0);
    // Closing the only descriptor frees the lock, and the second copy can start a server.
    close(lock);
    tendUntil(second, [&] { return isOpen(game->Sdk.own); });
}

TEST_F(OwnServer, AKilledOneIsStartedAgainThoughItsPortIsTaken) {
    LocalServer server(settings, false);
    const LocalAddress own = join(server);
    killLatestProcess();
    tendUntil(server, [&] { return isOpen(own); });

    pass(60);
    server.tend(*game);
    killLatestProcess();
    boost::asio::io_context io;
    std::optional<boost::asio::ip::tcp::acceptor> stranger;
    // The port stays taken until the killed process is gone, so this tries until it gets it.
    while (!stranger) try {
            stranger.emplace(io, boost::asio::ip::tcp::endpoint(boost::asio::ip::address_v4::loopback(),
                                                                static_cast<std::uint16_t>(own.port)));
        } catch (const std::exception&) {  // not quite dead yet
        }
    // A reference, so that the new port is seen as soon as it is entered.
    const LocalAddress& now = game->Sdk.own;
    tendUntil(server, [&] { return now.port != own.port && isOpen(now); });
    EXPECT_EQ(now.key, own.key);
}

TEST_F(OwnServer, OneThatEndsAtOnceIsStartedEverLaterUntilItLasts) {
    const pid_t before = latestProcess();
    LocalServer server(settings, false);
    const auto isGone = [before] { return latestProcess() == before; };
    std::vector<int> starts;
    for (int second = 0; second < 200; ++second, pass(1)) {
        server.tend(*game);
        if (!isGone()) starts.push_back(second);
        // Kills whatever has been started in this second and tends until it has left the list, so
        // the next second begins without a server.
        tendUntil(server, [&] {
            if (!isGone()) killLatestProcess();
            return isGone();
        });
    }
    // The gaps are 2, 4, 8, 16, 32, 60 and 60 seconds: the wait doubles up to a minute. The next
    // start would be due at 242.
    EXPECT_THAT(starts, testing::ElementsAre(0, 2, 6, 14, 30, 62, 122, 182));

    const LocalAddress& own = game->Sdk.own;
    // The clock stands at 200, so this takes it to 260, past the start that is due.
    pass(60);
    tendUntil(server, [&] { return isOpen(own); });
    pass(60);
    server.tend(*game);
    killLatestProcess();
    tendUntil(server, [&] { return isOpen(own); });
}

TEST_F(OwnServer, IsNotStartedForServersThatTheSettingsName) {
    // A port in the list names a server, so no process may be started and the address stays
    // without a port.
    settings.SvrList.front().port = 10250;
    const pid_t before = latestProcess();
    LocalServer server(settings, false);
    EXPECT_EQ(join(server).port, 0);
    EXPECT_EQ(latestProcess(), before);
}

}  // namespace
}  // namespace corvanth
