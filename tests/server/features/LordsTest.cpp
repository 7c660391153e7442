/*
 * Checks how the lords settle in the world, when they take their turns and what they say in the
 * chat. The tests hook into them with onSetUp, onTurn and the world's deeds, and register before
 * the moment they watch, since a callback hears nothing of what came earlier. The clock is moved
 * by hand, mostly in units of Lords::ROUND.
 */
#include "server/features/lords/Lords.h"

#include <gmock/gmock.h>

#include <set>

#include "config/defines/ChatDefine.h"
#include "config/rows/ChatRows.h"
#include "protocol/ChatProtocol.h"
#include "server/Content.h"
#include "server/Deeds.h"
#include "server/features/city/City.h"
#include "server/features/march/MarchDeeds.h"
#include "server/features/realm/PlayerCity.h"
#include "tests/server/PlayedWorld.h"

namespace corvanth {
namespace {

struct LordsServer : PlayedWorld {
    // Drops what the client heard before, so the result holds only lines from this span. Entries
    // without content are left out.
    std::vector<std::string> linesWithin(int seconds) {
        me.messages.clear();
        server.advance(seconds);
        std::vector<std::string> lines;
        for (const SC_CHAT_LIST& list : me.heard<SC_CHAT_LIST>())
            for (const pt_chat_data& line : list.chat_list)
                if (!line.content.empty()) lines.push_back(line.content);
        return lines;
    }

    Lords& lords = world.state<Lords>();
};

TEST_F(LordsServer, SettleStageByStageAfterEveryRealPlayer) {
    int sawAllCities = 0;
    lords.onSetUp(Settling::Forces, [&](Player&, const Lord&) {
        // Adds 1 for a lord if all the cities already have their level when his forces are set up.
        // The total equals the roster only if the stage before was complete for everybody first.
        sawAllCities += std::ranges::all_of(
            lords.all(), [&](Player* lord) { return lord->state<City>().level() == lords.find(*lord)->cityLevel; });
    });
    lords.settle();
    EXPECT_EQ(sawAllCities, std::ssize(roster()));
    // Even a player who is created after the lords gets a smaller id than the first of them.
    EXPECT_LT(world.createPlayer("后来人").id, lords.all().front()->id);
    EXPECT_EQ(lords.find(player), nullptr);
}

TEST_F(LordsServer, ActOnlyWhileSomebodyPlays) {
    std::size_t turns = 0;
    int started = 0;
    lords.onTurn([&](Player&, const Lord&) { ++turns; });
    lords.settle();
    world.listen([&](const Deed::WorkStarted& deed) { started += deed.player.isLord(); });
    server.advance(Lords::ROUND);
    EXPECT_EQ(turns, roster().size());
    EXPECT_GT(started, 0);

    me.leave();
    server.advance(Calendar::DAY);
    // A whole day adds no turn while nobody is there.
    EXPECT_EQ(turns, roster().size());

    me.enter();
    server.advance(Calendar::DAY);  // he does nothing, so they stop after ten minutes
    // The 1 is the round before he left. The rest are those that fit into the 600 seconds for
    // which his return keeps them going.
    EXPECT_EQ(turns, roster().size() * (1 + 600 / Lords::ROUND));
}

TEST_F(LordsServer, TalkWithoutRepeatingThemselvesAndAnswerAPlayer) {
    lords.settle();
    const std::vector<std::string> talk = linesWithin(4 * Lords::ROUND);
    EXPECT_GE(talk.size(), 8u);
    // A set drops duplicates, so equal sizes mean that no line came twice.
    EXPECT_EQ(std::set(talk.begin(), talk.end()).size(), talk.size());

    for (const LordsTalkRow& talk : content(world).getConfig<LordsTalkRow>())
        for (const LordsLine& line : talk.lines) EXPECT_TRUE(line.lord.empty() || lords.find(line.lord)) << line.lord;
    // An unknown name finds nobody, which is what gives the check of the names above its meaning.
    EXPECT_EQ(lords.find("无名氏"), nullptr);

    me.ask(CS_CHAT_SEND{ChatDefine::Country, "诸位安好"});
    EXPECT_THAT(linesWithin(10), testing::Contains("此言甚合我意。"));
}

TEST_F(LordsServer, LamentALostCityAndNoLostDuel) {
    lords.settle();
    Player& lord = *lords.all().front();
    // The outcome is made up and only announced, no battle is run. It holds just the winner and
    // one party on each side.
    FightResult lost{.attackersWon = true};
    lost.attackers.parties.push_back({.player = &player});
    lost.defenders.parties.push_back({.player = &lord});
    for (const int type : {SceneDefine::MARCH_TYPE::DUEL, SceneDefine::MARCH_TYPE::CITY}) {
        world.announce(Deed::BattleFought{cityOf(lord).site(), type, lost});
        const std::vector<std::string> lines = linesWithin(10);
        // The comparison gives 1 for the city and 0 for the duel, so exactly one lament is
        // expected in the first case and silence in the second.
        EXPECT_EQ(std::ranges::count_if(lines, [&](const auto& line) { return line.starts_with(player.name); }),
                  type == SceneDefine::MARCH_TYPE::CITY);
    }
}

}  // namespace
}  // namespace corvanth
