// What the server checks again of the events' requests, and how their days and runs turn.
#include <set>

#include "config/defines/EmailDefine.h"
#include "protocol/ActivityProtocol.h"
#include "protocol/MailProtocol.h"
#include "server/Deeds.h"
#include "server/features/bag/Bag.h"
#include "server/features/events/Contest.h"
#include "server/features/king/King.h"
#include "server/features/lords/Lords.h"
#include "tests/server/PlayedWorld.h"

namespace corvanth {
namespace {

using namespace ActivityDefine;

struct EventsServer : PlayedWorld {
    static constexpr int LIST = 3, MISSION = 8, PASS = 12, EXCHANGE = 13, FUND = 14, RESCUE = 17, SILK = 144002;

    // Announces the deeds straight to the world, so the events count them without a fight being
    // run.
    void kill(int monsters) {
        for (int i = 0; i < monsters; ++i) world.announce(Deed::Fought{player, Deed::Foe::Monster, 1, true, true});
    }
    // Lands just after the start of the day that many days ahead, whatever the hour is now. The
    // extra 1 puts the clock past the boundary itself, so what happens at the turn of the day has
    // its moment behind it.
    void passDays(int days) {
        server.advance(world.calendar.startOf(world.calendar.day() + days) - world.clock.now() + 1);
    }
    int redeem(Guest& guest, const std::string& code) {
        guest.ask(CS_ACTIVATION_CODE_EXCHANGE{code});
        return guest.last<SC_ACTIVATION_CODE_EXCHANGE>().state;
    }
    // Lists the template of each event mail on the page the server sends. It is a multiset because
    // one template can come several times and the tests count the copies.
    std::multiset<int> eventMails() {
        me.leave();
        me.enter();  // pages begin anew with the login
        me.ask(CS_REQUEST_MAIL_LIST{EmailDefine::MSG_ACTIVITY});
        std::multiset<int> templates;
        for (const pt_msg_data& mail : me.last<SC_MSG_LIST>().msg_data_list) templates.insert(mail.tid);
        return templates;
    }
};

// Each request lacks just one thing, such as progress, the right day, a purchase or a VIP level,
// while the city, money and items are supplied beforehand. Gold and silk are noted after that
// set-up, so the comparison at the end fails if a refused request still charged something.
TEST_F(EventsServer, WhatIsNotEarnedIsRefusedAndCostsNothing) {
    me.command("city 3");
    me.command("money 6 5000");
    me.command("item 144002 100");
    kill(5);
    const auto gold = my<King>().amount(MoneyType::Gold);
    const int silk = my<Bag>().count(SILK);

    EXPECT_EQ(me.ask(CS_ACTIVITY_YUNYING_AWARD{LIST, 302}), REFUSED::NOT_YET_EARNED);
    EXPECT_EQ(me.ask(CS_ACTIVITY_YUNYING_AWARD{FUND, 1401}), REFUSED::NOT_YET_EARNED) << "reached, but not bought";
    // The same task is asked for under two days. Under its own day 2 it is merely too early; under
    // day 1 the day and the task don't belong together, so the request itself is bad.
    EXPECT_EQ(me.ask(CS_KING_ROAD_AWARD{MISSION, 2, 2, 8221}), REFUSED::NOT_YET_EARNED) << "reached, but tomorrow's";
    EXPECT_EQ(me.ask(CS_KING_ROAD_AWARD{MISSION, 1, 2, 8221}), REFUSED::BAD_REQUEST);
    EXPECT_EQ(me.ask(CS_KING_ROAD_BOX_AWARD{MISSION}), REFUSED::NOT_YET_EARNED);
    EXPECT_EQ(me.ask(CS_RESCUE_GAIN_REWARD{RESCUE, 2}), REFUSED::NOT_YET_EARNED);
    EXPECT_EQ(me.ask(CS_OPEN_SERVER_CHARGE_AWARD{1}), REFUSED::NOT_YET_EARNED);
    EXPECT_EQ(me.ask(CS_WEEK_MONTH_AWARD{1}), REFUSED::NOT_YET_EARNED);
    // Asking for more than the limit is refused as a whole instead of being cut down to what is
    // left, and a negative number must not turn the exchange round and hand out its price.
    EXPECT_EQ(me.ask(CS_ACTIVITY_EXCHANGE{EXCHANGE, 1, 11}), REFUSED::LIMIT_REACHED);
    EXPECT_EQ(me.ask(CS_ACTIVITY_EXCHANGE{EXCHANGE, 2, -1}), REFUSED::BAD_REQUEST);
    EXPECT_EQ(me.ask(CS_RAFFLE_DRAW{PASS}), REFUSED::NO_ITEMS);
    EXPECT_NE(me.ask(CS_ACTIVITY_EXCHANGE{EXCHANGE, 4, 1}), 0) << "no VIP level";
    EXPECT_NE(me.ask(CS_GROWTH_FUND_BUY{}), 0) << "no VIP level";
    EXPECT_NE(me.ask(CS_BUY_LEVEL{PASS, BUY_LEVELS, 1}), 0) << "no premium track";
    EXPECT_NE(me.ask(CS_UNLOCK_HIGH_AWARD{PASS}), 0);

    EXPECT_EQ(my<King>().amount(MoneyType::Gold), gold);
    EXPECT_EQ(my<Bag>().count(SILK), silk);
}

// The kills and the payment must earn every reward below, because the first of each pair of
// requests has to succeed. Only then does the second show that the claim was remembered and not
// that the reward was out of reach.
TEST_F(EventsServer, NothingIsClaimedTwice) {
    kill(3);
    me.command("pay 21");
    const auto onlyOnce = [&](const auto& request) {
        EXPECT_EQ(me.ask(request), 0) << int(request.ID);
        EXPECT_EQ(me.ask(request), REFUSED::ALREADY_CLAIMED) << int(request.ID);
    };
    onlyOnce(CS_ACTIVITY_YUNYING_AWARD{LIST, 301});
    onlyOnce(CS_KING_ROAD_AWARD{MISSION, 1, 2, 8121});
    onlyOnce(CS_RESCUE_GAIN_REWARD{RESCUE, 1});
    onlyOnce(CS_OPEN_SERVER_CHARGE_AWARD{1});
    onlyOnce(CS_WEEK_MONTH_AWARD{1});
}

TEST_F(EventsServer, BeyondItsTopThePassPaysEveryThirdLevel) {
    constexpr int TICKET = 144001;
    me.command("money 6 10000");
    me.command("pay 23");
    ASSERT_EQ(me.ask(CS_BUY_LEVEL{PASS, BUY_LEVELS, 30}), 0);
    // Counted after the first thirty levels, so that whatever those paid stays out of the sum.
    // Eight more levels then hold two whole steps of three: 8 / 3 gives 2 tickets, and the
    // remainder pays nothing yet.
    const int tickets = my<Bag>().count(TICKET);
    ASSERT_EQ(me.ask(CS_BUY_LEVEL{PASS, BUY_LEVELS, 8}), 0);
    EXPECT_EQ(my<Bag>().count(TICKET), tickets + 2);
    EXPECT_EQ(me.ask(CS_BUY_LEVEL{PASS, BUY_POINTS, 9}), REFUSED::BAD_REQUEST) << "it would cost nothing";
}

// Points from tasks finished on the last day must still count when the day turns and the pass
// closes. The turn puts nothing into the bag; the premium reward waits in a mail and arrives only
// when that is extracted, which is why the bag is compared both before and after the extraction.
TEST_F(EventsServer, TasksFinishedOnThePassesLastDayStillRaiseItsLevel) {
    constexpr int DAYS = 28, PREMIUM_OF_LEVEL_1 = 140202;
    passDays(DAYS - 1);
    me.command("pay 23");
    me.command("money 6 1000");
    ASSERT_EQ(me.ask(CS_BUY_LEVEL{PASS, BUY_POINTS, 90}), 0);
    kill(5);
    world.announce(Deed::Trained{player, 1001, 400});
    const int before = my<Bag>().count(PREMIUM_OF_LEVEL_1);
    passDays(1);
    EXPECT_EQ(my<Bag>().count(PREMIUM_OF_LEVEL_1), before);
    ASSERT_EQ(me.ask(CS_EXTRACT_MAIL{EmailDefine::MSG_ACTIVITY, {}}), 0);
    EXPECT_EQ(my<Bag>().count(PREMIUM_OF_LEVEL_1), before + 1);
}

TEST_F(EventsServer, CodesExpireRunOutAndAreNotGuessed) {
    // Three different players use the code up, so the fourth to try it finds nothing left.
    for (const char* name : {"刘", "关", "张"}) {
        Guest brother(world, name);
        EXPECT_EQ(redeem(brother, "TAOYUAN"), CODE_REDEEMED);
    }
    EXPECT_EQ(redeem(me, "TAOYUAN"), CODE_USED_UP);
    for (int i = 0; i < 5; ++i) EXPECT_EQ(redeem(me, ""), CODE_WRONG);
    // After five wrong codes even a good one is turned away. The refusal doesn't spend it: the
    // same player redeems it a week later, when the block is gone.
    EXPECT_EQ(redeem(me, "CORVANTH"), CODE_TOO_MANY_TRIES);
    passDays(7);
    EXPECT_EQ(redeem(me, "KAIFU"), CODE_EXPIRED);
    EXPECT_EQ(redeem(me, "CORVANTH"), CODE_REDEEMED);
}

TEST_F(EventsServer, AWeekEndsWithItsPrizesInTheMailAndBeginsAnew) {
    world.announce(Deed::Trained{player, 1001, 200});
    kill(3);
    // Six days on, the contest has stopped but the week is not over, so its history can be read
    // before the next turn of the day pays the prizes and resets everything.
    passDays(6);
    EXPECT_FALSE(world.state<Contest>().isRunning());
    me.ask(CS_MONARCH_RANK_HISTORY{});
    EXPECT_EQ(me.last<SC_MONARCH_RANK_HISTORY>().list.at(0).list.at(0).point, 2000);

    passDays(1);
    const std::multiset<int> mails = eventMails();
    EXPECT_EQ(mails.count(MAIL::EVENT_STAGE_RANK), 1u);
    EXPECT_EQ(mails.count(MAIL::EVENT_FINAL_RANK), 1u);
    EXPECT_GE(mails.count(MAIL::EVENT_AWARD), 5u)
        << "a stage's target, the rescue's rank and box, the list, the mission";
    // From here on the new week must show no trace of the old one: no rescues, rank 0 for a player
    // without a place, and the contest back at stage 1 without points.
    me.ask(CS_ACTIVITY_YUNYING_THEME_INFO{RESCUE});
    EXPECT_EQ(me.last<SC_RESCUE_INFO>().count, 0);
    me.ask(CS_RESCUE_PLAYER_RANK{RESCUE});
    EXPECT_EQ(me.last<SC_RESCUE_PLAYER_RANK>().rank_list.at(0).rank, 0);
    me.ask(CS_ACTIVITY_YUNYING_THEME_INFO{6});
    EXPECT_EQ(me.last<SC_MONARCH_INFO>().stage, 1);
    EXPECT_EQ(me.last<SC_MONARCH_INFO>().point, 0);
}

TEST_F(EventsServer, TheLordsScoreByWhatTheyDoAnyway) {
    world.state<Lords>().settle();
    // Stages count from one while the list counts from zero, hence the stage - 1 below. The
    // command at the end of each pass moves the contest on, so the next stage gets its own 24
    // rounds.
    for (int stage = Train; stage <= Res; ++stage) {
        for (int round = 0; round < 24; ++round) {
            me.ask(CS_MONARCH_STAGE_RANK{});  // they act only while somebody plays
            server.advance(Lords::ROUND);
        }
        EXPECT_FALSE(me.last<SC_MONARCH_STAGE_RANK>().list.at(stage - 1).list.empty()) << stage;
        me.command("contest");
    }
    me.ask(CS_RESCUE_GUILD_RANK{RESCUE});
    EXPECT_FALSE(me.last<SC_RESCUE_GUILD_RANK>().rank_list.empty());
}

}  // namespace
}  // namespace corvanth
