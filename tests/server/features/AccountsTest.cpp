// Who may play which player.
#include <gmock/gmock.h>

#include "config/Config.h"
#include "platform/io/Md5.h"
#include "protocol/AccountProtocol.h"
#include "protocol/SysProtocol.h"
#include "server/Deeds.h"
#include "tests/server/Client.h"
#include "tests/support/WildMessages.h"

namespace corvanth {
namespace {

// Speaks to the server through clients as a game would. The helpers loginAt and relogin open a
// connection of their own for each try, so that no try gains from a login made earlier on the same
// one.
class AccountsTest : public testing::Test {
protected:
    GameServer server{{.startTime = 1000, .log = [](std::string_view) {}}};
    Client client{server};
    AccountsTest() { addFeatures(server); }

    SC_ACCOUNT_LOGIN loginAt(int time, const std::string& account, const std::string& sign) {
        Client with(server);
        with.say(CS_ACCOUNT_LOGIN{.time = time, .user_name = account, .sign = sign});
        return with.hear<SC_ACCOUNT_LOGIN>();
    }
    // The message leaves out its time, which therefore enters the sign as 0.
    Id64 login(Client& with, const std::string& account) {
        with.say(CS_ACCOUNT_LOGIN{.user_name = account, .sign = nx::md5(account + "0" + SIGN)});
        return with.hear<SC_ACCOUNT_LOGIN>().user_id;
    }
    const std::string SIGN = Config().InitialLoginSign;
    int create(Client& with, const std::string& name) {
        with.say(CS_CREATE_PLAYER{name});
        return with.hear<SC_CREATE_PLAYER>().code;
    }
    int relogin(const CS_ACCOUNT_RELOGIN& msg) {
        Client again(server);
        again.say(msg);
        return again.hear<SC_ENTER_GAME>().code;
    }
};

TEST_F(AccountsTest, APlayerBelongsToItsAccountAndItsTicket) {
    const Id64 user = login(client, "a");
    ASSERT_EQ(create(client, "赵云"), 0);
    const SC_ENTER_GAME entry = client.hear<SC_ENTER_GAME>();
    const Id64 player = server.world().players().begin()->first;

    Client other(server);
    const Id64 otherUser = login(other, "b");
    other.say(CS_ACCOUNT_SELECT_PLAYER{player});
    EXPECT_NE(other.hear<SC_ENTER_GAME>().code, 0);

    // Each of the first three has one thing wrong: a guessed ticket, an empty one, or the right
    // ticket with another account. The last has all right.
    EXPECT_NE(relogin({"a", user, player, "guess"}), 0);
    EXPECT_NE(relogin({"a", user, player, ""}), 0);
    EXPECT_NE(relogin({"b", otherUser, player, entry.session}), 0);
    EXPECT_EQ(relogin({"a", user, player, entry.session}), 0);
}

TEST_F(AccountsTest, ALoginIsSignedWithTheOneBefore) {
    // A sign is the MD5 of account, time and the sign before it. The chain starts with SIGN, so
    // first covers a at 7, and second covers b at 8 after first.
    const std::string first = nx::md5("a7" + SIGN), second = nx::md5("b8" + first);
    EXPECT_NE(loginAt(7, "a", "").code, 0);
    EXPECT_NE(loginAt(8, "b", second).code, 0);  // the one before has not come yet
    EXPECT_NE(loginAt(7, "b", first).code, 0);
    EXPECT_EQ(loginAt(7, "a", first).code, 0);
    EXPECT_EQ(loginAt(8, "b", second).code, 0);
    EXPECT_NE(loginAt(8, "b", second).code, 0) << "the first has been followed already";
    EXPECT_EQ(loginAt(7, "a", first).code, 0);  // a client that began anew in the same second
}

TEST_F(AccountsTest, InAnyOrderNobodyEntersAnothersPlayerOrGetsASecondOne) {
    World& world = server.world();
    const std::string accounts[] = {"a", "b", "c"};
    std::string speaker;  // the account that the client at work has logged in with
    world.listen([&](const Deed::Entered& deed) { EXPECT_EQ(deed.player.account, speaker); });

    Random random(chanceSeed());
    for (int visit = 0; visit < chanceSteps(60); ++visit) {
        Client with(server);
        speaker.clear();
        for (int step = 0; step < 10; ++step) {
            const std::string& account = random.pick(accounts);
            const Id64 player{100'000 + random.below(5)};
            switch (random.below(6)) {
                case 0:
                    // speaker is set while the arguments are evaluated, before the login is sent,
                    // so the listener already compares with the new account if the login itself
                    // lets a player enter.
                    login(with, speaker = account);
                    break;
                case 1:
                    // A forged login must leave the client without an account: an entry after it
                    // would fail the comparison with the empty speaker.
                    speaker.clear();
                    with.say(CS_ACCOUNT_LOGIN{.user_name = account, .sign = "forged"});
                    break;
                case 2:
                    with.say(CS_CREATE_PLAYER{"名" + std::to_string(random.below(4))});
                    break;
                case 3:
                    with.say(CS_ACCOUNT_SELECT_PLAYER{player});
                    break;
                case 4:
                    with.say(CS_ACCOUNT_RELOGIN{account, {}, player, random.chance(5000) ? "" : "guess"});
                    break;
                default:
                    with.say(CS_ACCOUNT_PLAYER_LIST{});
            }
            // The ping's answer proves that the step before did not end the service for this
            // client.
            with.say(CS_SYS_PING{});
            with.hear<SC_SYS_PING>();
        }
    }
    // Three accounts, three players: none got a second one, and the visits are many enough for
    // each to get its first.
    EXPECT_EQ(world.players().size(), std::size(accounts));
}

TEST_F(AccountsTest, ANameIsRefusedWithItsReason) {
    login(client, "a");
    EXPECT_EQ(create(client, "一二三四五六七八九十一二三"), 1);
    EXPECT_EQ(create(client, "<b>"), 5);
    EXPECT_EQ(create(client, ""), 5);
    // The refusals left the account without a player, so a valid name still works. After it even a
    // good name is refused with 3, while 2 tells another account that the name is taken.
    EXPECT_EQ(create(client, "赵云"), 0);
    EXPECT_EQ(create(client, "张飞"), 3);
    Client other(server);
    login(other, "b");
    EXPECT_EQ(create(other, "赵云"), 2);
}

}  // namespace
}  // namespace corvanth
