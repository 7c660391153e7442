// Every request with wild values, in any order, from a player who has something to lose.
#include "config/defines/GameDefine.h"
#include "config/rows/ItemRows.h"
#include "server/Content.h"
#include "server/features/bag/Bag.h"
#include "server/features/guild/Guild.h"
#include "server/features/king/King.h"
#include "server/features/lords/Lords.h"
#include "tests/server/PlayedWorld.h"
#include "tests/support/WildMessages.h"

namespace corvanth {
namespace {

struct WildRequests : PlayedWorld {
    // The lords are needed because the guild that the player joins below is that of the first
    // lord.
    WildRequests() : PlayedWorld(true) {
        for (const char* command :
             {"city 20", "army 1001 5000", "wound 100", "hero 5001 20", "hero 3001 5", "skill 1001 1", "vip 5000"})
            me.command(command);
        // Some of every money and every item, so that a loss or a gain can show in any of them.
        for (const MoneyTypeInfo& money : MONEY_TYPES) my<King>().gain(money.type, 5'000'000);
        for (const ItemRow& item : items()) me.command("item " + std::to_string(item.key) + " 5");
        guildOf(*world.state<Lords>().all().front())->admit(player, GuildDefine::MEMBER_CLASS_3);
    }

    const Table<ItemRow>& items() { return content(world).getConfig<ItemRow>(); }

    std::vector<std::int64_t> knownIds() {
        std::vector<std::int64_t> ids;
        for (const ItemRow& item : items()) ids.push_back(item.key);
        // The other ids are repeated 25 times, so that they are not lost among the many item keys.
        for (int often = 0; often < 25; ++often)
            ids.insert(ids.end(), {1001, 5001, 3001, 40001, 101, 100, 205, 335, player.id.value, 900001, 900002,
                                   guildOf(player)->id.value});
        return ids;
    }

    // Money first and then items, in the same order at each call, so two lists can be compared
    // place by place.
    std::vector<std::int64_t> holdings() {
        std::vector<std::int64_t> all;
        for (const MoneyTypeInfo& money : MONEY_TYPES) all.push_back(my<King>().amount(money.type));
        for (const ItemRow& item : items()) all.push_back(my<Bag>().count(item.key));
        return all;
    }
};

TEST_F(WildRequests, FailNothingAndGetNothingForNothing) {
    WildMessages wild(false, knownIds());
    // Stops at the first failure, so the trace shows the request that caused it and not what
    // followed from it.
    for (int step = 0; step < chanceSteps(20'000) && !HasFailure(); ++step) {
        // A minute passes every 50 requests, so that work begun by earlier ones can go on.
        if (step % 50 == 0) server.advance(60);
        const auto [kind, payload, hasNegative] = wild.next();
        if (!world.answers(kind.id)) continue;
        SCOPED_TRACE(std::string(kind.name) + " " + kind.toText(payload));
        // Emptied each time, or the messages of thousands of requests would pile up.
        me.messages.clear();
        const std::vector<std::int64_t> before = holdings();
        const bool isDone = player.ask(kind.id, payload);
        const std::vector<std::int64_t> after = holdings();
        EXPECT_TRUE(isDone || after == before) << "refused, and yet something changed";
        EXPECT_GE(std::ranges::min(after), 0);
        // Something rose and nothing fell. From {5, 5} to {7, 5} counts, while {7, 4} is an
        // exchange and does not.
        const bool onlyGained = after != before && std::ranges::equal(after, before, std::greater_equal{});
        const bool mayIgnoreItsCount = kind.name == "CS_SPLIT_SKILL_ONE";  // when it splits all
        // Taking away -3 would add 3, so a pure gain after a negative value means that its sign
        // was not checked.
        EXPECT_FALSE(hasNegative && onlyGained && !mayIgnoreItsCount) << "a negative amount paid him";
    }
}

}  // namespace
}  // namespace corvanth
