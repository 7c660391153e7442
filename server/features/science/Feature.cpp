// Answers what a player asks of his academy.
#include "config/Params.h"
#include "config/rows/ScienceRows.h"
#include "protocol/MainCityProtocol.h"
#include "server/Content.h"
#include "server/Deeds.h"
#include "server/GameServer.h"
#include "server/features/city/City.h"
#include "server/features/commands/Commands.h"
#include "server/features/king/Bonuses.h"
#include "server/features/lords/Lords.h"
#include "server/features/science/Sciences.h"

namespace corvanth {
namespace {

// A refusal leaves research by an exception, so SUCCESS goes out only once the work has started.
// The FAILURE given at registration answers the rest.
void onCSResearchScience(Player& player, const CS_RESEARCH_SCIENCE& msg) {
    player.state<Sciences>().research(msg.id);
    player.send(SC_RESEARCH_SCIENCE{SUCCESS});
}

// Answers with the same message as research, since the client asked for the same step by another
// way.
void onCSCoinScience(Player& player, const CS_COIN_SCIENCE& msg) {
    player.state<Sciences>().buy(msg.id);
    player.send(SC_RESEARCH_SCIENCE{SUCCESS});
}

void onCSScienceTime(Player& player, const CS_SCIENCE_TIME& msg) {
    // This only works out the next level and starts nothing. The academy is not looked at, so the
    // time can be asked before the science is open to him; at the top level it refuses.
    const int seconds = player.state<Sciences>().nextLevel(msg.id).seconds;
    player.send(SC_SCIENCE_TIME{msg.id, seconds, player.state<Bonuses>().get(KING_SCIENCE_CONSUME)});
}

// Research ends for free as early as building does.
void onPlayerCreated(const Deed::PlayerCreated& deed) {
    deed.player.state<King>().add(KING_TEC_FREE_TIME, systemParam(deed.player.world, Params::FREE_BUILD_SECONDS));
}

// An idle academy takes up some science, so that his allies have something to help with.
void lordsTurn(Player& lord, const Lord&) {
    constexpr int TRIES = 4;
    const City& city = lord.state<City>();
    const std::vector<int> academies = city.lands(BUILD_TYPE::Academy);
    const auto& rows = content(lord.world).getConfig<ScienceRow>();
    // A pick may be one that his academy cannot take yet, hence several tries, ending as soon as a
    // job stands there. The test for an empty list must come before front(). Rows stand for
    // levels, so a science with more levels is picked more often.
    for (int tries = 0; tries < TRIES && !academies.empty() && !city.jobAt(academies.front()); ++tries)
        lord.ask(CS_RESEARCH_SCIENCE{lord.world.random.pick(rows).id});
}

std::string learn(Player& player, std::istream& words) {
    int level = 0;
    // Words that are no number and levels below 1 get the question back, and nothing is learnt.
    if (!(words >> level) || level < 1) return "研究到几级书院的科技？";
    player.state<Sciences>().learnUpTo(level);
    return "科技已研究";
}

}  // namespace

void scienceFeature(GameServer& server) {
    World& world = server.world();
    world.onEnter(Entering::Data, [](Player& player) { player.state<Sciences>().tellAll(); });
    world.listen(onPlayerCreated);
    // Only the levels are saved here, so bonuses and power have to be counted again from them.
    world.listen([](const Deed::Restored& deed) { deed.player.state<Sciences>().countEffects(); });
    world.state<Commands>().add("science 10", "研究完该级书院的科技（等级）", learn);
    world.state<Lords>().onSetUp(Settling::Forces, [](Player& player, const Lord& lord) {
        // Halved downwards: a lord of city level 9 knows what an academy of level 4 allows.
        player.state<Sciences>().learnUpTo(lord.cityLevel / 2);
    });
    world.state<Lords>().onTurn(lordsTurn);

    server.on(onCSResearchScience, SC_RESEARCH_SCIENCE{FAILURE});
    server.on(onCSCoinScience, SC_RESEARCH_SCIENCE{FAILURE});
    server.on(onCSScienceTime);
}

}  // namespace corvanth
