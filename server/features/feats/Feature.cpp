// Says what each deed counts for.
#include <algorithm>

#include "config/defines/AttributeDefine.h"
#include "config/defines/HeroDefine.h"
#include "config/rows/ArmyRows.h"
#include "config/rules/ArmyTables.h"
#include "server/Content.h"
#include "server/Deeds.h"
#include "server/GameServer.h"
#include "server/features/city/City.h"
#include "server/features/feats/Feats.h"
#include "server/features/treasure/TreasureFound.h"

namespace corvanth {
namespace {

using namespace TaskDefine;

// Hands a deed to count together with the Feats of the player who did it. D is deduced from a
// named function; with a lambda it must be written out, since deduction does not look through the
// conversion to a function pointer, and the lambda may capture nothing.
template <class D>
void on(World& world, void (*count)(Feats&, const D&)) {
    world.listen([count](const D& deed) { count(deed.player.template state<Feats>(), deed); });
}

// Adds 1 for each deed, whatever figures the deed itself carries.
template <class D>
void once(World& world, FEAT::Kind feat) {
    world.listen([feat](const D& deed) { deed.player.template state<Feats>().add(feat); });
}

// The city

void measureCity(Feats& feats, const Deed::CityChanged& deed) {
    // Measures all types from King to Iron afresh at each change. That is harmless, as reach()
    // ignores what is no higher than before; for the same reason a lost building lowers nothing.
    const City& city = deed.player.state<City>();
    for (int type = BUILD_TYPE::King; type <= BUILD_TYPE::Iron; ++type) {
        feats.reach(FEAT::BUILDING_LEVEL, city.highest(type), type);
        feats.reach(FEAT::BUILDING_COUNT, std::ssize(city.lands(type)), type);
    }
}

void countHarvest(Feats& feats, const Deed::Harvested& deed) {
    // One harvest of 500 adds 1 to HARVESTS and 500 to HARVESTED, each under its type and in the
    // total of subject 0.
    feats.add(FEAT::HARVESTS, 1, static_cast<int>(deed.type));
    feats.add(FEAT::HARVESTED, deed.amount, static_cast<int>(deed.type));
}

// From 1, in the order in which their building unlocks them.
int placeOf(World& world, const SoldierRow& soldier) {
    // The soldier at index 2 has place 3. One that is not in the list would get the size of the
    // list plus 1.
    const std::vector<int>& all = arranged<ArmyTables>(world).getSoldiers(soldier.build_type);
    return static_cast<int>(std::ranges::find(all, soldier.key) - all.begin()) + 1;
}

void countTraining(Feats& feats, const Deed::Trained& deed) {
    const SoldierRow& soldier = content(deed.player.world).getConfig<SoldierRow>(deed.soldier);
    // Traps are kept out of the total: training 10 of them adds 10 under the subject Trap and
    // leaves subject 0 as it was. The deeds announced for them carry amount 0 and grade 0.
    if (soldier.build_type == BUILD_TYPE::Trap) {
        feats.addApart(FEAT::SOLDIERS_TRAINED, deed.num, BUILD_TYPE::Trap);
        feats.addApart(FEAT::TRAININGS, 1, BUILD_TYPE::Trap);
    } else {
        // The place goes in as the level, so the deed's grade tells apart soldiers of one
        // building. TRAININGS passes no level, and its grade is the building type.
        feats.add(FEAT::SOLDIERS_TRAINED, deed.num, soldier.build_type, placeOf(deed.player.world, soldier));
        feats.add(FEAT::TRAININGS, 1, soldier.build_type);
    }
}

void countCity(World& world) {
    using namespace Deed;
    on(world, measureCity);
    on(world, countHarvest);
    on(world, countTraining);
    on<Built>(world, [](Feats& feats, const Built& deed) { feats.add(FEAT::UPGRADES, 1, deed.type); });
    once<Healed>(world, FEAT::HEALINGS);
    once<Researched>(world, FEAT::RESEARCHES);
    once<SpedUp>(world, FEAT::SPEED_UPS);
}

// The monarch

void countPower(Feats& feats, const Deed::PowerChanged& deed) {
    feats.reach(FEAT::POWER, deed.player.state<King>().get(KING_FIGHT));
    // add() drops what is not above zero, so DEVELOPMENT sums the gains and is no balance: changes
    // of 100, -40 and 40 make 140.
    if (deed.part == KING_FIGHT_BUILD || deed.part == KING_FIGHT_SCIENCE) feats.add(FEAT::DEVELOPMENT, deed.change);
}

void countMonarch(World& world) {
    using namespace Deed;
    on(world, countPower);
    // The level a player starts with is recorded here, so that he has a height before his first
    // KingLevelled.
    on<PlayerCreated>(world, [](Feats& feats, const PlayerCreated&) { feats.reach(FEAT::KING_LEVEL, 1); });
    on<KingLevelled>(world, [](Feats& feats, const KingLevelled& deed) { feats.reach(FEAT::KING_LEVEL, deed.level); });
    on<VipLevelled>(world, [](Feats& feats, const VipLevelled& deed) { feats.reach(FEAT::VIP_LEVEL, deed.level); });
    once<Renamed>(world, FEAT::RENAMINGS);
    once<TalentLearned>(world, FEAT::TALENTS);
    once<EquipmentWorn>(world, FEAT::EQUIPMENT_WORN);
    once<EquipmentUpgraded>(world, FEAT::EQUIPMENT_UPGRADES);
}

void countSpending(World& world) {
    using namespace Deed;
    on<ItemUsed>(world, [](Feats& feats, const ItemUsed& deed) { feats.add(FEAT::ITEMS_USED, deed.num); });
    on<Bought>(world, [](Feats& feats, const Bought& deed) { feats.add(FEAT::PURCHASES, 1, deed.shop); });
    on<EnergySpent>(world, [](Feats& feats, const EnergySpent& deed) { feats.add(FEAT::ENERGY_SPENT, deed.amount); });
    on<Spent>(world, [](Feats& feats, const Spent& deed) {
        if (deed.type == MoneyType::Coin) feats.add(FEAT::COINS_SPENT, deed.amount);
    });
}

// Heroes

void countDraws(Feats& feats, const Deed::Drew& deed) {
    // Draws go into two feats: ten from the Skill pool add 10 to SKILL_DRAWS and 10 to DRAWS. Any
    // other pool counts as HERO_DRAWS.
    feats.add(deed.pool == RecruitDefine::RECRUIT_TYPE::Skill ? FEAT::SKILL_DRAWS : FEAT::HERO_DRAWS, deed.times);
    feats.add(FEAT::DRAWS, deed.times);
}

void countHeroLevels(Feats& feats, const Deed::HeroLevelled& deed) {
    // Levels gained are summed over all heroes, while HERO_LEVEL keeps the highest that any one of
    // them reached.
    feats.add(FEAT::HERO_LEVEL_UPS, deed.gained);
    feats.reach(FEAT::HERO_LEVEL, deed.level);
}

void countHeroes(World& world) {
    on(world, countDraws);
    on(world, countHeroLevels);
    once<Deed::HeroGained>(world, FEAT::HEROES);
    once<Deed::HeroAdvanced>(world, FEAT::HERO_ADVANCES);
    once<Deed::HeroPosted>(world, FEAT::POSTINGS);
    once<Deed::SkillLevelled>(world, FEAT::SKILL_UPS);
}

// The land, and the others

void countFight(Feats& feats, const Deed::Fought& deed) {
    using enum Deed::Foe;
    const bool isHunt = deed.foe == Monster || deed.foe == Elite;
    // Stands before the return below, so that soldiers killed count for attacker and defender, won
    // or lost. What follows is for an attacker who has won.
    if (!isHunt) feats.add(FEAT::SOLDIERS_KILLED, deed.killed);
    if (!deed.isAttacker || !deed.hasWon) return;

    // The subject stays 0, so only the total grows; the foe's level travels as the grade. A beaten
    // Elite counts here and again in ELITES_BEATEN, but does not raise MONSTER_LEVEL.
    if (isHunt) feats.add(FEAT::MONSTERS_BEATEN, 1, 0, deed.foeLevel);
    if (deed.foe == Monster) feats.reach(FEAT::MONSTER_LEVEL, deed.foeLevel);
    if (deed.foe == Elite) feats.add(FEAT::ELITES_BEATEN);
    if (deed.foe == Stronghold) feats.add(FEAT::STRONGHOLDS_TAKEN);
    if (deed.foe == Deed::Foe::City) feats.add(FEAT::CITIES_SACKED);
}

void countGathering(Feats& feats, const Deed::Gathered& deed) {
    feats.add(FEAT::GATHERINGS, 1, static_cast<int>(deed.type));
    feats.add(FEAT::GATHERED, deed.amount, static_cast<int>(deed.type));
}

void countLand(World& world) {
    on(world, countFight);
    on(world, countGathering);
    once<Deed::Spied>(world, FEAT::SCOUTINGS);
    once<Deed::Aided>(world, FEAT::AIDS);
    once<Deed::TreasureFound>(world, FEAT::TREASURE_MAPS);
}

void countCompany(World& world) {
    using namespace Deed;
    on<HelpedAllies>(world, [](Feats& feats, const HelpedAllies& deed) { feats.add(FEAT::HELPS, deed.times); });
    on<Donated>(world, [](Feats& feats, const Donated& deed) { feats.add(FEAT::DONATIONS, deed.times); });
    once<JoinedGuild>(world, FEAT::GUILDS_JOINED);
    once<DugTreasure>(world, FEAT::DIGS);
    once<Chatted>(world, FEAT::CHATS);
}

}  // namespace

void featsFeature(GameServer& server) {
    World& world = server.world();
    // Clears the span TODAY alone, and no Counted follows from it.
    world.listen([](const Deed::NewDay& deed) { deed.player.state<Feats>().newDay(); });
    countCity(world);
    countMonarch(world);
    countSpending(world);
    countHeroes(world);
    countLand(world);
    countCompany(world);
}

}  // namespace corvanth
