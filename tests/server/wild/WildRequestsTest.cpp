// Every request, with likely, spoiled and wild values, in any order, from players who have something to lose.
#include <gtest/gtest.h>

#include <iostream>
#include <sstream>

#include "protocol/ItemProtocol.h"
#include "protocol/MainCityProtocol.h"
#include "protocol/WorldProtocol.h"
#include "server/Numbers.h"
#include "server/features/commands/Commands.h"
#include "server/features/king/King.h"
#include "server/features/march/Marches.h"
#include "tests/server/wild/Holdings.h"
#include "tests/server/wild/LikelyRequests.h"
#include "tests/server/wild/Rates.h"
#include "tests/server/wild/RichWorld.h"
#include "tests/support/WildMessages.h"

namespace corvanth {
namespace {

// What may give without taking: it was earned, or it is the day's gift. Asked for again, it gives nothing.
const std::set<std::string_view> CLAIMS{"CS_GET_BUILD_AWARD",      "CS_CLICK_DRILL_GROUND",
                                        "CS_USER_KING_SKILL",      "CS_EXTRACT_MAIL",
                                        "CS_SUBMIT_TASK",          "CS_SUBMIT_STORY_TASK",
                                        "CS_GET_ACTIVENESS_AWARD", "CS_ACTIVITY_YUNYING_AWARD",
                                        "CS_WEEK_MONTH_AWARD",     "CS_OPEN_SERVER_CHARGE_AWARD",
                                        "CS_KING_ROAD_AWARD",      "CS_KING_ROAD_BOX_AWARD",
                                        "CS_RESCUE_GAIN_REWARD",   "CS_ACTIVATION_CODE_EXCHANGE",
                                        "CS_DAILY_DEAL_GET",       "CS_VIP_GIFT_BUY",
                                        "CS_SUPER_GIFT_BUY",       "CS_RECRUIT_HERO",
                                        "CS_RECRUIT_SKILL",        "CS_GET_PRECIOUS",
                                        "CS_HELP_OTHERS",          "CS_HELP_ALL"};

// What is to be had only so often, or only with luck, may be worth more than its price.
const std::set<std::string_view> BARGAINS{"CS_MERCHANT_BUY", "CS_VIP_SHOP_BUY", "CS_HIDE_GIFT_BUY", "CS_RAFFLE_DRAW"};

// Asked more often than the others, since so much follows from them.
constexpr PacketID FAVOURITES[] = {CS_WORLD_MARCH::ID, CS_WORLD_MARCH::ID, CS_BUILD_OPERATION::ID, CS_ARMY_RECRUIT::ID,
                                   CS_USC_BY_TID::ID};

struct Figures {
    std::map<std::string_view, int> accepted;  // by kind, of all that were asked
    std::set<PacketID> trading;                // the kinds that have made a deal
    int requests = 0, refused = 0, deals = 0, claims = 0;
};

// One world gets all requests, and its twin only those that are accepted. If a refused one changes anything at all, the
// two will sooner or later tell their players something different.
class Episode {
public:
    static constexpr int REQUESTS = 3000, MANY = 1000;

    Episode(std::uint64_t seed, Figures& figures, Rates& rates)
        : _world(seed), _twin(seed), _random(seed), _figures(figures), _rates(rates) {}

    void play(WildMessages& wild) {
        compareWhatIsHeard();
        for (int step = 1; step <= REQUESTS && !testing::Test::HasFailure(); ++step) {
            const int who = static_cast<int>(_random.below(RichWorld::PLAYERS));
            const Request request = draw(wild, _world.guests[who].player);
            const MessageInfo& kind = *findMessage(request.id);
            SCOPED_TRACE("step " + std::to_string(step) + ", player " + std::to_string(who) + ": " +
                         kind.toText(request.payload));
            judge(who, kind, request);

            if (step % 20 == 0) passTime();
            if (step % 500 == 0) inBoth([](RichWorld& each) { each.replenish(); });
            if (step % 100 == 0) enterAgain(who);
        }
    }

private:
    // Kinds that trade, and those that are seldom accepted, come more often than mere questions.
    Request draw(WildMessages& wild, Player& player) {
        const auto anyAnswered = [&] {
            for (;;)
                if (auto message = wild.next(); _world.world.answers(message.kind.id))
                    return Request{message.kind.id, message.payload};
        };
        if (_random.chance(1500)) return anyAnswered();

        const Request one = anyAnswered(), other = anyAnswered();
        const auto timesAccepted = [this](const Request& request) {
            return valueIn(_figures.accepted, findMessage(request.id)->name);
        };
        const Request& rarer = timesAccepted(one) <= timesAccepted(other) ? one : other;
        PacketID id = rarer.id;
        if (_random.chance(2500) && !_figures.trading.empty()) id = _random.pick(_figures.trading);
        if (_random.chance(1500)) id = _random.pick(FAVOURITES);
        return likelyRequest(id, player, _random).value_or(rarer);
    }

    void judge(int who, const MessageInfo& kind, const Request& request) {
        const std::size_t troopsOut = countTroopsOut(who);
        const std::int64_t built = buildingPower(who);
        const Deal deal = ask(who, kind, request);
        const bool hasPulledDown = buildingPower(who) < built;  // a field brings in what it held, which was his
        if (deal.gained.empty() || hasPulledDown) return;
        if (deal.isForNothing()) {
            ++_figures.claims;
            EXPECT_TRUE(CLAIMS.contains(kind.name)) << "something for nothing: " << deal.text();
            if (_random.chance(5000)) enterAgain(who);
            const Deal second = ask(who, kind, request);
            EXPECT_FALSE(second.isForNothing()) << "claimed twice: " << second.text();
            return;
        }

        ++_figures.deals;
        _figures.trading.insert(kind.id);
        // Each piece costs at least one of something; a price that has overflowed does not.
        const auto largest = [](const auto& side) { return std::ranges::max(std::views::values(side)); };
        if (request.pieces > MANY && largest(deal.gained) >= request.pieces)
            EXPECT_GE(largest(deal.paid), request.pieces) << deal.text();
        const bool hasLevelGift = deal.gained.contains({Thing::MONARCH_LEVEL});
        const bool bringsTroopHome = countTroopsOut(who) < troopsOut;  // with what it has gathered, which was his
        if (!hasLevelGift && !bringsTroopHome && !CLAIMS.contains(kind.name) && !BARGAINS.contains(kind.name))
            _rates.note(deal, kind.toText(request.payload));
    }

    std::size_t countTroopsOut(int who) { return _world.world.state<Marches>().of(_world.guests[who].player).size(); }
    std::int64_t buildingPower(int who) { return _world.guests[who].player.state<King>().get(KING_FIGHT_BUILD); }

    Deal ask(int who, const MessageInfo& kind, const Request& request) {
        Player& player = _world.guests[who].player;
        const Holdings before(player);
        const bool isDone = player.ask(request.id, request.payload);
        ++_figures.requests;
        _figures.accepted[kind.name] += isDone;
        if (!isDone) {
            checkRefusal(who);
            return {};
        }

        EXPECT_TRUE(_twin.guests[who].player.ask(request.id, request.payload));
        compareWhatIsHeard();
        const Holdings after(player);
        EXPECT_FALSE(after.hasDebts());
        inBoth([](RichWorld& each) { each.server.advance(0); });  // a march may be due at once
        return after.since(before);
    }

    // He hears the reason and at most one reply; nobody else hears a thing.
    void checkRefusal(int who) {
        ++_figures.refused;
        auto& heard = _world.guests[who].messages;
        EXPECT_EQ(heard.at(0).first, SC_SYS_ERROR::ID) << textOf(heard.front());
        EXPECT_LE(heard.size(), 2u) << textOf(heard.back());
        heard.clear();
        // Each request uses up its own luck, so the twin is asked for something that touches nothing.
        _twin.guests[who].ask(CS_USC_BY_TID{0, 0});
        _twin.guests[who].messages.clear();
        compareWhatIsHeard();
    }

    void passTime() {
        const int seconds = _random.chance(500) ? _random.between(1, Calendar::DAY) : _random.between(1, 120);
        inBoth([seconds](RichWorld& each) { each.server.advance(seconds); });
    }

    // He is told all that he has.
    void enterAgain(int who) {
        inBoth([who](RichWorld& each) { each.guests[who].enter(); });
    }

    void inBoth(const std::function<void(RichWorld&)>& act) {
        act(_world);
        act(_twin);
        compareWhatIsHeard();
    }

    void compareWhatIsHeard() {
        for (int who = 0; who < RichWorld::PLAYERS; ++who) {
            const auto heard = std::exchange(_world.guests[who].messages, {});
            const auto inTwin = std::exchange(_twin.guests[who].messages, {});
            if (heard == inTwin) continue;
            const auto [here, there] = std::ranges::mismatch(heard, inTwin);
            ADD_FAILURE() << "a refused request has left a trace: player " << who << " hears\n"
                          << (here == heard.end() ? "no more" : textOf(*here)) << "\nin place of\n"
                          << (there == inTwin.end() ? "no more" : textOf(*there));
        }
    }

    static std::string textOf(const std::pair<PacketID, std::string>& message) {
        return findMessage(message.first)->toText(message.second);
    }

    RichWorld _world, _twin;
    Random _random;
    Figures& _figures;
    Rates& _rates;
};

TEST(WildRequests, FailNothingAndGetNothingForNothing) {
    WildMessages wild(false, {1001, 5001, 110101, 120301, 205, 335, 100001, 900001});
    Figures figures;
    Rates rates;
    for (int episode = 0; episode < chanceSteps(3) && !HasFailure(); ++episode) {
        SCOPED_TRACE("episode " + std::to_string(episode));
        Episode(chanceSeed() * 100'000LL + episode, figures, rates).play(wild);
    }
    EXPECT_EQ(rates.ringThatPays(), "");

    std::string never;
    for (const auto& [kind, times] : figures.accepted)
        if (times == 0) never += " " + std::string(kind);
    std::cout << figures.requests << " requests of " << figures.accepted.size() << " kinds, " << figures.refused
              << " refused; " << figures.deals << " deals, " << figures.claims << " claims; never accepted:" << never
              << "\n";
    EXPECT_LT(std::ranges::count(never, ' '), std::ssize(figures.accepted) / 5) << "the requests no longer get far";
}

// The commands are meant to give something for nothing, but not to fail.
TEST(WildRequests, NoCommandFailsOnItsNumbers) {
    constexpr const char* NUMBERS[] = {"0", "-1", "1", "3", "30", "1000", "2147483647", "-2147483648", "1e30", "x"};
    RichWorld rich(chanceSeed());
    Random random(chanceSeed());
    for (int step = 0; step < chanceSteps(300) && !HasFailure(); ++step) {
        std::istringstream example(random.pick(rich.world.state<Commands>().list()).eg);
        std::string line, word;
        for (example >> line; example >> word;) line += " " + (random.chance(5000) ? word : random.pick(NUMBERS));
        SCOPED_TRACE(line);
        Guest& guest = random.pick(rich.guests);
        guest.ask(CS_GM_COMMAND{line});
        guest.enter();
    }
}

}  // namespace
}  // namespace corvanth
