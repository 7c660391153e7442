// From the logo into the game, and what happens when the line drops.
#include <gmock/gmock.h>

#include <boost/asio.hpp>
#include <boost/json.hpp>

#include "core/events/SessionEvents.h"
#include "core/managers/Audio.h"
#include "core/net/Network.h"
#include "core/sdk/Sdk.h"
#include "core/sdk/WebUtil.h"
#include "package/common/gamesetting/GameSettingController.h"
#include "package/common/global/model/GameData.h"
#include "package/common/global/model/KingData.h"
#include "package/top/login/LoginController.h"
#include "platform/ProtectedCall.h"
#include "platform/device/Clock.h"
#include "platform/device/Device.h"
#include "platform/io/Md5.h"
#include "platform/io/StoredValues.h"
#include "protocol/AccountProtocol.h"
#include "protocol/ConnectProtocol.h"
#include "tests/game/PlayedGame.h"
#include "tests/game/played/WidgetTree.h"
#include "tests/platform/web/TinyServer.h"
#include "tests/support/Patience.h"

namespace corvanth {
namespace {

// Accepts whoever comes, and then hangs up or says nothing.
class BadServer {
public:
    // The acceptor is already bound when this body runs, so the first wait can be queued at once;
    // a visitor is counted when poll() runs the handler.
    explicit BadServer(bool hangsUp) : _hangsUp(hangsUp) { accept(); }

    int port() const { return _acceptor.local_endpoint().port(); }
    bool hangsUp() const { return _hangsUp; }
    void poll() { _io.poll(); }
    int visits = 0;

private:
    void accept() {
        // The handler queues the next wait before it returns. Without that the io_context would
        // run out of work and stop, and later calls of poll() would do nothing.
        _acceptor.async_accept([this](boost::system::error_code, boost::asio::ip::tcp::socket socket) {
            ++visits;
            // A socket that is not kept is closed when the handler's parameter goes out of scope,
            // and that is how this server hangs up. A kept one stays open without a word being
            // sent on it.
            if (!_hangsUp) _kept.push_back(std::move(socket));
            accept();
        });
    }

    bool _hangsUp;
    boost::asio::io_context _io;
    // Port 0 lets the system choose a free port, which port() reads back. The acceptor is built on
    // _io and must therefore be declared after it.
    boost::asio::ip::tcp::acceptor _acceptor{_io, {boost::asio::ip::address_v4::loopback(), 0}};
    // Declared after _io, so that the sockets are destroyed before the context they belong to.
    std::vector<boost::asio::ip::tcp::socket> _kept;
};

struct LoginTest : PlayedGame {
    using PlayedGame::PlayedGame;

    LoginTest() { addGlobalEventHandler(Event::EnterGameScene, &LoginTest::onEnterGameScene); }
    // One word for each entry, so the string tells both their number and their order: two logins
    // and then a reconnection leave "new;new;again;".
    void onEnterGameScene(const GameEntry& entry) { entries += entry.isReconnect ? "again;" : "new;"; }

    // Goes by the keyboard alone: the name, then the newline twice, where other tests type into
    // the box and tap btn_start twice.
    void enterByHand(const std::string& account) {
        for (const std::string& typed : {account, std::string("\n"), std::string("\n")}) engine->type(typed);
        untilGameStart();
    }
    // Game time passes only when an attempt to reach that server has come to its end.
    void runBeside(BadServer& bad, float seconds) {
        Network& network = game->Network;
        // The seconds are game time, added up in steps of FRAME, and not the time that the sockets
        // take.
        for (float passed = 0; passed < seconds; passed += FRAME) {
            // Sockets need real time, frames do not, so the frames wait here while an attempt is
            // open. With a server that hangs up, being connected is a passing state that must end
            // too. With a silent one it is the state that lasts, and waiting for its end would
            // never finish.
            for (Patience patience; network.isConnecting() || (bad.hangsUp() && network.isConnected());) {
                patience.wait("the bad server");
                bad.poll();
                network.update();
            }
            bad.poll();
            engine->stepUnseen(FRAME);
        }
    }
    LoginModel& login() { return model<LoginModel>(); }
    // The server that takes the next login has seen none of those before: it refuses the first.
    void expectChainGoesOnFrom(const std::string& last) {
        game->Settings.SvrList.front().port = server.port();
        tap("LoginView", "btn_start");
        untilGameStart();
        const std::vector<CS_ACCOUNT_LOGIN> logins = messages.all<CS_ACCOUNT_LOGIN>();
        // The log also holds the logins from before, so the count goes from its end: the last is
        // the one that got in, the one before it was refused. With fewer than two logins the index
        // wraps round and at() throws, so the test fails there.
        const CS_ACCOUNT_LOGIN& refused = logins.at(logins.size() - 2);
        EXPECT_EQ(refused.sign, nx::md5(refused.user_name + std::to_string(refused.time.value()) + last));
    }
    // Each sign is the md5 of the name, the time and the sign before it, so the signs form a
    // chain. Name and time are taken from the model as they stand now: call this after the login
    // in question, with a copy of the sign made before it.
    std::string signAfter(const std::string& last) {
        return nx::md5(login().user_name + std::to_string(login().time) + last);
    }

    std::string entries;
};

TEST_F(LoginTest, TheLoginScreenSoundsAsThePlayerLikesIt) {
    enterGame();
    ctrl<GameSettingController>().reqGameSetting(SET::AUDIO_MUSIC_VOLUME, 30);
    settle();
    // A copy, because the settings belong to the game that is about to be destroyed.
    const Config settings = game->Settings;
    stopListening();
    // The assignment below would build the new game before it destroyed the old one, and for a
    // moment there would be two. Letting go first prevents that.
    game.reset();
    game = std::make_unique<GameMode>(builtFeatures(), settings);
    game->showLogo();
    until([this] { return isOpen("LoginView"); });
    // The setting counts to 100 and the sound to 1, so 30 becomes 0.3. It must hold at the login
    // screen already, before anybody has entered the game.
    EXPECT_FLOAT_EQ(game->Audio.getMusicVolume(), 0.3f);
}

TEST_F(LoginTest, ANameAndAServerLeadIntoTheGame) {
    startGame();
    EXPECT_FALSE(widget("LoginView", "wt_server").isVisible());
    tap("LoginView", "btn_start");  // without a name
    EXPECT_FALSE(widget("LoginView", "wt_server").isVisible());
    enterByHand("云长");
    EXPECT_FALSE(game->UI.getIsOpenUI("LoginView"));
    EXPECT_TRUE(game->UI.getIsOpenUI("LoadingView"));
    EXPECT_EQ(gameData().getServerTime(), SERVER_TIME);
    // An assertion that stops the test, since the lines below have nothing to look at if no player
    // was created.
    ASSERT_EQ(server.world().players().size(), 1u);
    EXPECT_EQ(kingData().kingName, player().name);
    EXPECT_EQ(kingData().level, 1);
    EXPECT_EQ(kingData().wood, 60000);
    run(3);
    EXPECT_FALSE(game->UI.getIsOpenUI("LoadingView"));

    // The same account finds its player, another one gets its own.
    leaveGame();
    EXPECT_EQ(widget<nx::Label>("LoginView", "lab_name").getText(), "云长");
    tap("LoginView", "btn_start");
    untilGameStart();
    // This login found an existing player, and so the model knows its id.
    EXPECT_EQ(login().playerId, player().id);
    leaveGame();
    tap("LoginView", "btn_logout");
    EXPECT_EQ(login().getLastLoginAccountName(), "");
    // Logging out empties the name of the last login but remembers who left. The next login, even
    // under another name, clears that memory.
    EXPECT_EQ(login().getAccountLeft(), "云长");
    look("LoginView-left");
    enterByHand("翼德");
    EXPECT_EQ(login().getAccountLeft(), "");
    EXPECT_EQ(server.world().players().size(), 2u);
    // The player was created during this run, and the model's id is still zero; compare the second
    // login above, which found its player.
    EXPECT_EQ(login().playerId, Id64{});
    // Coming back by way of the login screen counts as a new entry, even for the account that had
    // been in before.
    EXPECT_EQ(entries, "new;new;new;");
}

TEST_F(LoginTest, ANewcomerWhoseNameIsTakenGetsAnotherAtHisNextTap) {
    std::string taken;  // by another, a moment earlier
    // The hook stands between a message and its arrival. Whatever it does, it has to call
    // arrive(), or the message would go no further.
    Network::line = [&](PacketID id, std::string_view payload, const std::function<void()>& arrive) {
        // The test for an empty name lets this happen once: the first request finds its name
        // taken, the second passes untouched. The rival is created before arrive(), so the name is
        // already gone when the request reaches the server.
        if (CS_CREATE_PLAYER asked; id == CS_CREATE_PLAYER::ID && taken.empty()) {
            decode(payload, asked);
            taken = asked.player_name;
            server.world().createPlayer(taken, "");
        }
        arrive();
    };
    startGame();
    type("LoginView", "eb_accountname", "子龙");
    tap("LoginView", "btn_start");
    // The first tap takes the name, the second sets out for the server.
    tap("LoginView", "btn_start");
    until([&] { return !question().empty(); });
    EXPECT_EQ(question(), "创建角色失败，错误码=2");
    confirm();
    // One tap is enough now, for the account's name is still there; what changes is the name asked
    // for the player.
    tap("LoginView", "btn_start");
    untilGameStart();
    EXPECT_NE(player().name, taken);
    EXPECT_EQ(kingData().kingName, player().name);
}

TEST_F(LoginTest, AClockBeyondWhatMessagesCanTellKeepsNobodyOut) {
    // Beyond 2,147,483,647, the most that a signed 32-bit count of seconds can hold.
    constexpr std::int64_t YEAR_2040 = 2'210'000'000;
    Network::line = [&](PacketID id, std::string_view, const std::function<void()>& arrive) {
        // The clock leaps just before the answer to the connection arrives, so the login that
        // follows it is made in that year.
        if (id == SC_CONNECT::ID) engine->clock().hold(YEAR_2040);
        arrive();
    };
    enterGame();
    EXPECT_TRUE(player().isOnline());
}

TEST_F(LoginTest, TheHeroBreathesAmongSparksForAsLongAsHeWaits) {
    startGame();
    // Ten seconds first, so that a movement which merely opens the screen and then stops would not
    // pass.
    run(10);
    std::set<float> scales;
    // Ten looks, 0.2 seconds apart. The set keeps different values, so a hero at rest would leave
    // a single one in it.
    for (int moment = 0; moment < 10; ++moment, run(0.2f))
        scales.insert(widget("LoginView", "img_bg_hero").getScaleX());
    EXPECT_GT(scales.size(), 5u);
    EXPECT_EQ(shownChildren(widget("LoginView", "img_bgpre")).size(), 1u);
}

TEST_F(LoginTest, TheBackKeyClosesTheServerListButNotTheLogin) {
    startGame();
    type("LoginView", "eb_accountname", "子敬");
    tap("LoginView", "btn_start");
    look("LoginView-ready");
    tap("LoginView", "wt_server");
    ASSERT_TRUE(widget("LoginView", "wt_serverlist").isVisible());
    look("LoginView-servers");
    engine->key(nx::Key::BACK);
    EXPECT_FALSE(widget("LoginView", "wt_serverlist").isVisible());
    // Now no list is left to close, and the same key must leave the login alone.
    engine->key(nx::Key::BACK);
    EXPECT_TRUE(game->UI.getIsOpenUI("LoginView"));
}

TEST_F(LoginTest, TheGameComesBackByItselfWhenTheLineDrops) {
    enterGame();
    // Copied before the line drops, because the login that follows replaces the sign in the model.
    const std::string sign = login().sign;
    player().dropLine();  // a player who was created in this run logs in from the start
    untilGameStart();
    const std::string second = login().sign;
    EXPECT_EQ(second, signAfter(sign));
    run(3);
    // The login after the first drop found the player, so this second drop can be mended by a
    // reconnection, without a new login.
    player().dropLine();
    until([&] { return game->UI.getIsOpenUI("DisconnectView"); });
    untilGameStart();
    // The reconnection moves the chain on by one link as well: what was the newest sign is now the
    // one before it.
    EXPECT_EQ(login().sign, signAfter(second)) << "though no login told the server";
    // The first drop led through a whole login and counts as "new"; the second was mended by a
    // reconnection.
    EXPECT_EQ(entries, "new;new;again;");
    EXPECT_FALSE(game->UI.getIsOpenUI("LoadingView"));
    EXPECT_FALSE(game->UI.getIsOpenUI("DisconnectView"));
    EXPECT_TRUE(player().isOnline());
}

TEST_F(LoginTest, AServerThatHangsUpAgainAndAgainIsGivenUp) {
    enterGame();
    BadServer bad(true);
    // Changed in the model and not in the server list, because the reconnection goes to the server
    // that the login chose.
    login().server_port = bad.port();
    player().dropLine();
    until([&] { return game->UI.getIsOpenUI("DisconnectView"); });
    runBeside(bad, 10);
    look("DisconnectView");
    EXPECT_FLOAT_EQ(game->UI.getOpenUI("DisconnectView")->getUIDefineData().mask.a, 0.4f) << "the page still shows";
    // Ten seconds of game time: fewer than five visits would mean long pauses, more than eleven a
    // client that hammers the server.
    EXPECT_THAT(bad.visits, testing::AllOf(testing::Ge(5), testing::Le(11)));
    EXPECT_FALSE(game->UI.getIsOpenUI("LoginView"));
    // With the ten seconds before, this makes 32, by which time the client must have given up.
    runBeside(bad, 22);
    EXPECT_TRUE(game->UI.getIsOpenUI("LoginView"));
    EXPECT_FALSE(game->UI.getIsOpenUI("DisconnectView"));
    EXPECT_EQ(question(), "");
    const int visits = bad.visits;
    const std::string last = login().sign;
    // Five more seconds show that giving up is final: no attempt goes on behind the login screen.
    runBeside(bad, 5);
    EXPECT_EQ(bad.visits, visits);
    expectChainGoesOnFrom(last);
}

TEST_F(LoginTest, ALoginWithoutAnAnswerEndsAtTheLoginScreen) {
    startGame();
    BadServer silent(false);
    // The port is changed in the server list before the name is entered, so the very first login
    // goes to the silent server.
    game->Settings.SvrList.front().port = silent.port();
    type("LoginView", "eb_accountname", "子龙");
    tap("LoginView", "btn_start");
    tap("LoginView", "btn_start");
    // After 20 seconds the client still waits, after 32 it no longer does; the limit lies
    // somewhere between.
    runBeside(silent, 20);
    EXPECT_TRUE(game->UI.getIsOpenUI("DisconnectView"));
    runBeside(silent, 12);
    EXPECT_FALSE(game->UI.getIsOpenUI("DisconnectView"));
    tap("TipsMessageView", "btn_ok");  // which says why
    expectChainGoesOnFrom(login().sign);
}

TEST_F(LoginTest, WhoIsSentAwayStaysAway) {
    enterGame();
    player().kick(1);
    until([&] { return ctrl<LoginController>().isSysKick(); });
    // Time enough for an attempt to come back, if the client were to make one.
    run(5);
    until([&] { return !login().connected; });
    EXPECT_FALSE(player().isOnline());
    EXPECT_FALSE(game->UI.getIsOpenUI("DisconnectView"));
    // Being sent away is told in TipsMessageView2, whereas a login without an answer uses
    // TipsMessageView.
    tap("TipsMessageView2", "btn_ok");
    run(0.5f);
    // Nothing holds him back afterwards: the account is still filled in, and one tap leads into
    // the game.
    tap("LoginView", "btn_start");
    untilGameStart();
}

TEST_F(LoginTest, ATicketOfAnotherRunLeadsBackToTheLogin) {
    enterGame();
    // The first drop brings a whole login that finds the player. A drop after that would be mended
    // with the session, which is spoilt below.
    player().dropLine();
    untilGameStart();
    login().session = "stale";
    player().dropLine();
    until([&] { return game->UI.getIsOpenUI("LoginView"); });
    EXPECT_FALSE(player().isOnline());
    EXPECT_EQ(question(), "");
    claimError("lets nobody back in");

    // The chain is broken on the client's side too, and a single tap must still lead into the
    // game.
    login().sign = "of another run";
    tap("LoginView", "btn_start");
    untilGameStart();
}

// With the server that the game has started for itself, whose key no setting knows.
struct OwnServerLogin : PlayedGame {
    OwnServerLogin() : PlayedGame({}, {.startTime = SERVER_TIME, .loginSign = "its key"}) {
        // The server list names port 0, so the real port can come only from Sdk.own, and the key
        // with it.
        game->Settings.SvrList.front().port = 0;
        game->Sdk.own = {.port = server.port(), .key = server.settings().loginSign};
        // Stored before startGame(), so that the login screen finds a last account when it opens.
        game->StoredValues.setText("CORVANTHHistoryAccount",
                                   R"({"lastLoginAccount": "云长", "lastLoginSrvId": 900100001})");
    }
    void othersPlay(const std::string& accounts) {
        // The accounts are inserted as they are and must already be JSON strings with commas
        // between them: "翼德", "云长" gives a list of two.
        folder.put(LOCAL_ADDRESS_FILE, R"({"port": 1, "key": "", "playing": [)" + accounts + "]}");
    }
};

TEST_F(OwnServerLogin, OffersTheLastAccountUnlessAnotherCopyOfTheGamePlaysIt) {
    othersPlay(R"("翼德")");
    startGame();
    EXPECT_EQ(text("LoginView", "lab_name"), "云长");
    // The other copy takes the account after the screen has offered it, so the file has to be read
    // again at the tap.
    othersPlay(R"("翼德", "云长")");
    tap("LoginView", "btn_start");
    EXPECT_EQ(lastToast(), "此账号正在另一个窗口中游戏");
    look("LoginView-elsewhere");
    type("LoginView", "eb_accountname", "子龙");
    tap("LoginView", "btn_start");
    tap("LoginView", "btn_start");
    untilGameStart();
    EXPECT_EQ(player().account, "子龙");

    othersPlay(R"("子龙")");  // that is himself, whom the server may not have missed yet
    leaveGame();
    EXPECT_EQ(text("LoginView", "lab_name"), "子龙");
}

TEST_F(OwnServerLogin, AsksForANameWhenTheLastAccountIsPlayedElsewhere) {
    // Here the account is taken before the screen opens, so instead of a name to tap there is a
    // box to fill.
    othersPlay(R"("云长")");
    startGame();
    EXPECT_TRUE(shows("LoginView", "eb_accountname"));
}

struct FullServerTest : PlayedGame {
    // With room for no login at all, the server is full before the first one comes.
    FullServerTest() : PlayedGame({}, {.startTime = SERVER_TIME, .mostLogins = 0}) {}
};

TEST_F(FullServerTest, AFullServerSaysSo) {
    startGame();
    auto& login = model<LoginModel>();
    // Does by hand what the screen does at a tap: server and name must be in the model before
    // doConnect() is called.
    login.setServerId(login.getRecommondServerVo()->sid);
    login.user_name = "孟德";
    ctrl<LoginController>().doConnect();
    EXPECT_TRUE(game->UI.getIsOpenUI("DisconnectView"));
    // The refusal has to close the waiting screen by itself; nobody taps here.
    until([&] { return !game->UI.getIsOpenUI("DisconnectView"); });
    EXPECT_TRUE(game->UI.getIsOpenUI("LoginView"));
    EXPECT_FALSE(login.connected);
}

TEST_F(LoginTest, OnlyItsWhiteListEntersAServerThatIsClosedOrNotOpenYet) {
    // A moment in October 2096. The time zone moves the day and the hour but not the month, so the
    // pattern below fixes the month and leaves the rest open.
    constexpr std::int64_t LATER = 4'000'000'000;
    startGame();
    game->Settings.IsWebServer = true;
    // The id also serves as style_status, which gives each server a look of its own: the second
    // one shows "爆满".
    const auto entry = [&](int id, const char* name, int status, std::int64_t opens, int isWhite) {
        return boost::json::object{{"srv_id", id},       {"srv_name", name},      {"srv_type", 1},
                                   {"status", status},   {"open_time", opens},    {"is_white", isWhite},
                                   {"style_status", id}, {"domain", "127.0.0.1"}, {"client_port", server.port()}};
    };
    // The first server is closed, the second opens later, and the third is both, but has the
    // player on its white list.
    login().parseServerListData(
        {{"srv_list", {entry(1, "官渡", 0, 0, 0), entry(2, "赤壁", 1, LATER, 0), entry(3, "夷陵", 0, LATER, 1)}},
         {"group_list", boost::json::array(1, boost::json::object{{"srv_type", 7}, {"type_name", "一区"}})}});
    type("LoginView", "eb_accountname", "伯言");
    tap("LoginView", "btn_start");
    const auto startOn = [&](std::string_view name) {
        tap("LoginView", "wt_server");
        tap(row("LoginView", "pgv_serverdetail", name));
        tap("LoginView", "btn_start");
    };
    startOn("官渡");
    EXPECT_EQ(lastToast(), lang(27507));
    startOn("赤壁");
    EXPECT_EQ(text("LoginView", "wt_server/lab_state"), "爆满");
    EXPECT_THAT(question(), testing::MatchesRegex("本服于10月[0-9]+日[0-9]{2}:[0-9]{2}开启"));
    confirm();
    // A refused start leaves no server chosen.
    EXPECT_EQ(login().server_id, 0);
    // Closed and not yet open, and chosen all the same, since is_white outweighs both.
    startOn("夷陵");
    EXPECT_EQ(login().server_id, 3);
}

TEST_F(LoginTest, TheServerListOfTheWebServicesMayHoldNumbersAsText) {
    startGame();
    game->Settings.IsWebServer = true;
    // The same field comes as a number in one row and as text in another, so both forms must be
    // read alike.
    login().parseServerListData(boost::json::parse(R"({
        "srv_list": [
            {"srv_id": "100", "srv_name": "丙", "domain": "c", "client_port": "3", "status": 1, "srv_type": 1},
            {"srv_id": 9, "srv_name": "甲", "domain": "a", "client_port": 1, "status": "1", "srv_type": "2",
             "is_recommend": "1", "is_white": 1},
            {"srv_id": 10, "srv_name": "乙", "domain": "b", "client_port": 2, "status": 0, "srv_type": 2,
             "is_recommend": "0", "is_white": "1"}],
        "group_list": [{"srv_type": "1", "type_name": "一区"}],
        "recent_login_srv": [{"srv_id": "9", "login_time": "100"}, {"srv_id": "100", "login_time": 300},
                             {"srv_id": 10, "login_time": 200}]})")
                                    .as_object());
    // "!" marks a recommended server and "*" one with the white list. The text "0" must count as
    // no, which is why 乙 has no "!". The ids run 9, 10, 100, as numbers do; compared as text, 9
    // would come last.
    std::string names;
    for (const ServerVo& server : login().getServerList())
        names += server.name + (server.recommend ? "!" : "") + (server.is_white ? "*" : "");
    EXPECT_EQ(names, "甲!*乙*丙");
    // 甲 says "2" and 乙 says 2, and both belong to the group.
    EXPECT_EQ(login().getServerList(2).size(), 2u);
    // The login times are 100, 300 and 200, so the latest is that of server 100, wherever it
    // stands in the list.
    EXPECT_EQ(login().getLastLoginSrvId(), 100);
    EXPECT_EQ(login().getRecommondServerVo()->sid, 9);
    login().setServerId(100);
    // Choosing a server copies its domain and its port, here "c" and 3, into the fields that the
    // connection uses.
    EXPECT_EQ(login().server_ip + std::to_string(login().server_port), "c3");
}

}  // namespace
}  // namespace corvanth
