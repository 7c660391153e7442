// Says what each deed counts for.
#include "config/rows/ArmyRows.h"
#include "server/Content.h"
#include "server/Deeds.h"
#include "server/GameServer.h"
#include "server/features/city/City.h"
#include "server/features/goals/Goals.h"
#include "server/features/king/King.h"

namespace corvanth {
namespace {

// Drops amounts of zero or less, so a loss of power or a fight without kills announces nothing.
void count(Player& player, GOAL::Kind kind, std::int64_t amount = 1, int value = 0) {
    if (amount > 0) player.world.announce(Deed::Counted{player, kind, amount, value});
}

// The amount is where the player stands now, not what he gained. advance() takes the larger: a
// count of 5 and a standing of 7 give 7, and a later fall to 6 leaves 7.
void stand(Player& player, GOAL::Kind kind) { count(player, kind, standingOf(player, kind)); }

void onPowerChanged(const Deed::PowerChanged& deed) {
    stand(deed.player, GOAL::POWER);
    if (deed.part == KING_FIGHT_BUILD || deed.part == KING_FIGHT_SCIENCE)
        count(deed.player, GOAL::DEVELOP, deed.change);
}

void onTrained(const Deed::Trained& deed) {
    // The value is the soldier's level from its row.
    count(deed.player, GOAL::TRAIN, deed.num, content(deed.player.world).getConfig<SoldierRow>(deed.soldier).lv);
}

void onFought(const Deed::Fought& deed) {
    using enum Deed::Foe;
    // Against Monster, Elite and Boss only a victory counts, as 1 with the foe's level. Against
    // other foes the killed count, won or lost.
    if (deed.foe != Monster && deed.foe != Elite && deed.foe != Boss)
        count(deed.player, GOAL::KILL_SOLDIERS, deed.killed);
    else if (deed.hasWon)
        count(deed.player, GOAL::KILL_MONSTER, 1, deed.foeLevel);
}

void onSpent(const Deed::Spent& deed) {
    if (deed.type == MoneyType::Coin) count(deed.player, GOAL::SPEND_COINS, deed.amount);
}

}  // namespace

// For the three standings a new target starts from what the player has already reached: with a
// palace of level 7 it begins at 7. All other kinds begin at 0 and count only what comes later.
std::int64_t standingOf(Player& player, int kind) {
    switch (kind) {
        case GOAL::PALACE_LEVEL:
            return player.state<City>().level();
        case GOAL::KING_LEVEL:
            return player.state<King>().get(KING_LEVEL);
        case GOAL::POWER:
            return player.state<King>().get(KING_FIGHT);
        default:
            return 0;
    }
}

void goalsFeature(GameServer& server) {
    World& world = server.world();
    world.listen(onPowerChanged);
    world.listen(onTrained);
    world.listen(onFought);
    world.listen(onSpent);
    // Comes with each change to the city, even if the palace is as before; repeating a standing
    // does no harm, since it is never added up.
    world.listen([](const Deed::CityChanged& deed) { stand(deed.player, GOAL::PALACE_LEVEL); });
    // The level is read from King and not from the deed, so it must be set there before the deed
    // is announced.
    world.listen([](const Deed::KingLevelled& deed) { stand(deed.player, GOAL::KING_LEVEL); });
    world.listen([](const Deed::Built& deed) { count(deed.player, GOAL::BUILD); });
    world.listen([](const Deed::Researched& deed) { count(deed.player, GOAL::RESEARCH); });
    world.listen([](const Deed::Drew& deed) { count(deed.player, GOAL::DRAW, deed.times); });
    world.listen([](const Deed::HeroLevelled& deed) { count(deed.player, GOAL::LEVEL_HERO, deed.gained); });
    world.listen([](const Deed::SpedUp& deed) { count(deed.player, GOAL::SPEED_UP); });
    world.listen([](const Deed::Harvested& deed) {
        count(deed.player, GOAL::HARVEST, deed.amount, static_cast<int>(deed.type));
    });
    world.listen(
        [](const Deed::Gathered& deed) { count(deed.player, GOAL::GATHER, deed.amount, static_cast<int>(deed.type)); });
}

}  // namespace corvanth
