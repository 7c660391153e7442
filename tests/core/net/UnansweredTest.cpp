// When a second payment may leave, told by what the server says in between.
#include "core/net/Unanswered.h"

#include <gtest/gtest.h>

#include "protocol/Catalogue.h"
#include "protocol/GuildProtocol.h"
#include "protocol/HeroProtocol.h"
#include "protocol/ItemProtocol.h"
#include "protocol/KingProtocol.h"
#include "protocol/MailProtocol.h"
#include "protocol/MainCityProtocol.h"
#include "protocol/SysProtocol.h"
#include "protocol/WorldProtocol.h"

namespace corvanth {
namespace {

// Plays both sides for an Unanswered: send() enters a request as a sender would, hear() and
// hearEcho() bring what comes back. Time moves only through pass(), so nothing here waits.
struct UnansweredTest : testing::Test {
    Unanswered unanswered;

    template <class M>
    static std::string bytes(const M& message) {
        std::string payload;
        encode(message, payload);
        return payload;
    }
    // Returns the number under which the request was entered, which hearEcho() takes, or 0 for a
    // free one that is not entered. The kind is asked of the encoded message, since the same id
    // can be free or not depending on its content.
    template <class M>
    int send(const M& message) {
        const MessageInfo& info = *findMessage(M::ID);
        const RequestKind kind = info.kindOf(bytes(message));
        return kind == RequestKind::FREE ? 0 : unanswered.add(info, kind, bytes(message));
    }
    // Lets SIGHT pass as well, so that the answer counts on return. A test that looks at the
    // moment in between calls unanswered.hear() itself.
    template <class M>
    void hear(const M& message) {
        unanswered.hear(M::ID, bytes(message));
        unanswered.pass(Unanswered::SIGHT);
    }
    void hearEcho(int number) {
        unanswered.hearEcho(number);
        unanswered.pass(Unanswered::SIGHT);
    }
};

TEST_F(UnansweredTest, APaymentEndsWithItsReplyOrItsRefusalAndNoOtherNews) {
    const int purchase = static_cast<int>(CS_SHOP_BUY::ID), draw = static_cast<int>(CS_RECRUIT_HERO::ID);
    const auto hearNews = [&] {
        hear(SC_KING_UPDATE_64_ATTR{});
        hear(SC_PACKAGE_UPDATE{});
        // The first field names the request that was refused. This one refuses another request, so
        // the purchase stays open.
        hear(SC_SYS_ERROR{draw, 0, {}});
        EXPECT_TRUE(unanswered.payment());
    };
    // The echo alone does not end a purchase, because SC_SHOP_BUY is still to come.
    hearEcho(send(CS_SHOP_BUY{1, 2, 3}));
    hearNews();
    hear(SC_SHOP_BUY{});
    EXPECT_FALSE(unanswered.payment());
    // This time no echo is heard: a refusal ends the payment without one.
    send(CS_SHOP_BUY{1, 2, 3});
    hearNews();
    hear(SC_SYS_ERROR{purchase, 0, {}});
    EXPECT_FALSE(unanswered.payment());
}

TEST_F(UnansweredTest, WithoutAReplyOfItsOwnAPaymentEndsWithItsEcho) {
    const int item = send(CS_USC_BY_ID{7, 1});
    const int farm = send(CS_DAILY_DEAL_GET{});
    hear(SC_PACKAGE_UPDATE{});
    // The echo of the later request says nothing for the payment, which waits for the echo with
    // its own number.
    hearEcho(farm);
    EXPECT_TRUE(unanswered.payment());
    hearEcho(item);
    EXPECT_TRUE(unanswered.isEmpty());
}

TEST_F(UnansweredTest, AnAnswerCountsOnceThePlayerHasSeenIt) {
    send(CS_MERCHANT_REFRESH{});
    unanswered.hear(SC_MERCHANT_REFRESH::ID, bytes(SC_MERCHANT_REFRESH{}));
    // Half of SIGHT is too early; the full SIGHT after it is enough.
    unanswered.pass(Unanswered::SIGHT / 2);
    EXPECT_TRUE(unanswered.payment());
    unanswered.pass(Unanswered::SIGHT);
    EXPECT_FALSE(unanswered.payment());
}

TEST_F(UnansweredTest, AReplyThatNeverComesIsGivenUpAfterTheEchoOnly) {
    const int refresh = send(CS_MERCHANT_REFRESH{});
    // Without an echo the request may not even have arrived, so time alone does not end it. After
    // the echo, PATIENCE is how long the reply may still take.
    unanswered.pass(Unanswered::LONGEST_SILENCE / 2);
    EXPECT_TRUE(unanswered.payment()) << "the line may be held up, and the request with it";
    EXPECT_FALSE(unanswered.isLineDead());
    hearEcho(refresh);
    EXPECT_TRUE(unanswered.payment());
    unanswered.pass(Unanswered::PATIENCE);
    EXPECT_FALSE(unanswered.payment());
}

TEST_F(UnansweredTest, ALineIsDeadOnceNothingComesAnyMore) {
    send(CS_SHOP_BUY{1, 2, 3});
    for (int news = 0; news < 5; ++news) {
        // Each round stops one short of the limit and then something comes in, by turns a whole
        // message and a part of one. Both start the silence anew, or the second round would
        // already find the line dead.
        unanswered.pass(Unanswered::LONGEST_SILENCE - 1);
        EXPECT_FALSE(unanswered.isLineDead()) << "a slow line, on which much is on its way";
        news % 2 ? unanswered.hearPart() : unanswered.hear(SC_SYS_PING::ID, {});
    }
    unanswered.pass(Unanswered::LONGEST_SILENCE - 1);
    // Sending does not break the silence: LONGEST_SILENCE - 1 before it and 1 after it add up to
    // the limit.
    send(CS_USC_BY_ID{7, 1});
    EXPECT_FALSE(unanswered.isLineDead());
    unanswered.pass(1);
    EXPECT_TRUE(unanswered.isLineDead());
}

// A question stays open until both its answer and its echo have come, in either order: the first
// is answered before its echo, the second after it.
TEST_F(UnansweredTest, WhatIsAskedForIsThereBehindItsEcho) {
    const PacketID question = CS_GET_PLAYER_MARCH_INFO::ID;
    const int first = send(CS_GET_PLAYER_MARCH_INFO{});
    hear(SC_GET_PLAYER_MARCH_INFO{});
    EXPECT_TRUE(unanswered.awaits(question)) << "it may be news of one march";
    hearEcho(first);
    EXPECT_FALSE(unanswered.awaits(question));
    hearEcho(send(CS_GET_PLAYER_MARCH_INFO{}));
    EXPECT_TRUE(unanswered.awaits(question)) << "a server may answer later than it echoes";
    hear(SC_GET_PLAYER_MARCH_INFO{});
    EXPECT_FALSE(unanswered.awaits(question));
}

TEST_F(UnansweredTest, ClaimsStandInNobodysWay) {
    // Two claims with the same id are told apart by their bytes, so an open claim for 7 does not
    // count as one for 8. The reply that names 7 closes it.
    const CS_GET_BUILD_AWARD farm{7}, mill{8};
    send(farm);
    EXPECT_FALSE(unanswered.payment());
    EXPECT_TRUE(unanswered.holds(farm.ID, bytes(farm)));
    EXPECT_FALSE(unanswered.holds(mill.ID, bytes(mill)));
    hear(SC_GET_BUILD_AWARD{7, 1});
    EXPECT_FALSE(unanswered.holds(farm.ID, bytes(farm)));
}

TEST_F(UnansweredTest, ReadingAConversationClaimsNothing) {
    constexpr int CONVERSATIONS = 1, NEWS = 2;
    // The first field decides: with 1 the request is free and never entered, with 2 it is.
    send(CS_EXTRACT_MAIL{CONVERSATIONS, {7}});
    EXPECT_TRUE(unanswered.isEmpty());
    send(CS_EXTRACT_MAIL{NEWS, {7}});
    EXPECT_FALSE(unanswered.isEmpty());
}

TEST_F(UnansweredTest, OneMessageAnswersOneRequest) {
    constexpr int COINS = 1, RESOURCES = 2;
    EXPECT_EQ((CS_SCIENCE_DONATE{101, COINS}.kind()), RequestKind::PAYS);
    // Two equal requests are two entries, and each reply takes away one. Paid with resources they
    // keep payment() true as well.
    for (int times = 0; times < 2; ++times) send(CS_SCIENCE_DONATE{101, RESOURCES});
    hear(SC_SCIENCE_DONATE{});
    EXPECT_TRUE(unanswered.payment()) << "a price may still change";
    hear(SC_SCIENCE_DONATE{});
    EXPECT_FALSE(unanswered.payment());
}

}  // namespace
}  // namespace corvanth
