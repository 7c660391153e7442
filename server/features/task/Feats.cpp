/*
 * Counts what players do by listening to the world's deeds. Each deed is bound to a small function
 * that either adds to a running count or raises a highest value, under a goal and a subject, where
 * subject 0 holds the total of counts made through add. Running counts go into both spans, highest
 * values into EVER alone. A change ends in a FeatsGrew deed.
 */
#include "server/features/task/Feats.h"

#include "config/defines/HeroDefine.h"
#include "config/rows/ArmyRows.h"
#include "server/Content.h"
#include "server/Deeds.h"
#include "server/features/city/City.h"
#include "server/features/treasure/TreasureFound.h"

namespace corvanth {

// Looks up with find, so that asking about a goal never reached gives 0 without making an entry.
std::int64_t Feats::get(Span span, int goal, int subject) const {
    const auto found = _counts[span].find({goal, subject});
    return found == _counts[span].end() ? 0 : found->second;
}

// The highest level recorded for the King building, not a reading of the city itself, so it never
// falls and is 0 until the city has been measured.
int Feats::cityLevel() const { return static_cast<int>(get(EVER, TaskDefine::FEAT::BUILDING_LEVEL, BUILD_TYPE::King)); }

// add(HARVESTS, 1, 3) raises the counts for subjects 0 and 3 by 1 each and announces once. With
// subject 0 the first tally is skipped, or the total would grow twice.
void Feats::add(int goal, std::int64_t count, int subject) {
    if (subject) tally(goal, count, 0);
    addApart(goal, count, subject);
}

void Feats::addApart(int goal, std::int64_t count, int subject) {
    tally(goal, count, subject);
    announce();
}

// The lookup makes a missing entry at 0, so a height of 0 changes nothing and announces nothing.
// Today's span is left alone: a goal fed only through here always reads 0 under TODAY.
void Feats::reach(int goal, std::int64_t height, int subject) {
    std::int64_t& highest = _counts[EVER][{goal, subject}];
    if (height <= highest) return;
    highest = height;
    announce();
}

void Feats::tally(int goal, std::int64_t count, int subject) {
    for (auto& counts : _counts) counts[{goal, subject}] += count;
}

void Feats::announce() { _player.world.announce(Deed::FeatsGrew{_player}); }

namespace {

using namespace TaskDefine;

// Lords have no tasks.
template <class D>
void on(World& world, void (*count)(Feats&, const D&)) {
    // count is a plain function pointer, so the functions passed in must capture nothing. Callers
    // name D themselves, because it cannot be deduced from a lambda.
    world.listen([count](const D& deed) {
        if (!deed.player.isLord()) count(deed.player.template state<Feats>(), deed);
    });
}

// Counts one for each deed, whatever it holds. The goal is a template argument because a function
// pointer has no room to carry it.
template <class D, int KIND>
void once(Feats& feats, const D&) {
    feats.add(KIND);
}

// Measures every building type anew after any change; reach ignores what has not grown. The loop
// relies on the types from King to Iron being consecutive numbers. Heights are kept by type only,
// with no total under subject 0.
template <class D>
void measureCity(Feats& feats, const D& deed) {
    const City& city = deed.player.template state<City>();
    for (int type = BUILD_TYPE::King; type <= BUILD_TYPE::Iron; ++type) {
        feats.reach(FEAT::BUILDING_LEVEL, city.highest(type), type);
        feats.reach(FEAT::BUILDING_COUNT, std::ssize(city.lands(type)), type);
    }
}

// Traps count under their own subject alone, so they do not advance a task that asks for soldiers
// of any kind. Training 50 others adds 50 to SOLDIERS_TRAINED and 1 to TRAININGS, each for the
// barracks and for the total.
void countTraining(Feats& feats, const Deed::Trained& deed) {
    const int barracks = content(deed.player.world).getConfig<SoldierRow>(deed.soldier).build_type;
    const auto add = barracks == BUILD_TYPE::Trap ? &Feats::addApart : &Feats::add;
    (feats.*add)(FEAT::SOLDIERS_TRAINED, deed.num, barracks);
    (feats.*add)(FEAT::TRAININGS, 1, barracks);
}

// Only fights won as the attacker count. Strongholds and elites have goals of their own and do not
// add to the monsters beaten.
void countFight(Feats& feats, const Deed::Fought& deed) {
    if (!deed.isAttacker || !deed.hasWon) return;
    if (deed.foe == Deed::Foe::Stronghold) feats.add(FEAT::STRONGHOLDS_TAKEN);
    if (deed.foe == Deed::Foe::Elite) feats.add(FEAT::ELITES_BEATEN);
    if (deed.foe != Deed::Foe::Monster) return;
    feats.add(FEAT::MONSTERS_BEATEN);
    feats.reach(FEAT::MONSTER_LEVEL, deed.foeLevel);
}

void countCity(World& world) {
    using namespace Deed;
    on<PlayerCreated>(world, measureCity);
    on<CityChanged>(world, measureCity);
    on<Built>(world, [](Feats& f, const Built& d) { f.add(FEAT::UPGRADES, 1, d.type); });
    on<Harvested>(world, [](Feats& f, const Harvested& d) { f.add(FEAT::HARVESTS, 1, static_cast<int>(d.type)); });
    on<Trained>(world, countTraining);
    on<Healed>(world, once<Healed, FEAT::HEALINGS>);
    on<Researched>(world, once<Researched, FEAT::RESEARCHES>);
    on<SpedUp>(world, once<SpedUp, FEAT::SPEED_UPS>);
}

void countMonarch(World& world) {
    using namespace Deed;
    on<KingLevelled>(world, [](Feats& f, const KingLevelled& d) { f.reach(FEAT::KING_LEVEL, d.level); });
    on<VipLevelled>(world, [](Feats& f, const VipLevelled& d) { f.reach(FEAT::VIP_LEVEL, d.level); });
    // Reads the king's power as it stands when the deed arrives. Losing power later does not lower
    // the feat.
    on<PowerChanged>(
        world, [](Feats& f, const PowerChanged& d) { f.reach(FEAT::POWER, d.player.state<King>().get(KING_FIGHT)); });
    on<Renamed>(world, once<Renamed, FEAT::RENAMINGS>);
    on<TalentLearned>(world, once<TalentLearned, FEAT::TALENTS>);
    on<EquipmentWorn>(world, once<EquipmentWorn, FEAT::EQUIPMENT_WORN>);
    on<EquipmentUpgraded>(world, once<EquipmentUpgraded, FEAT::EQUIPMENT_UPGRADES>);
    on<ItemUsed>(world, [](Feats& f, const ItemUsed& d) { f.add(FEAT::ITEMS_USED, d.num); });
    on<Bought>(world, [](Feats& f, const Bought& d) { f.add(FEAT::PURCHASES, 1, d.shop); });
    on<EnergySpent>(world, [](Feats& f, const EnergySpent& d) { f.add(FEAT::ENERGY_SPENT, d.amount); });
}

void countHeroes(World& world) {
    using namespace Deed;
    on<Drew>(world, [](Feats& f, const Drew& d) {
        // Counts single draws, so a deed with times 10 adds 10. Every pool other than Skill counts
        // as drawing heroes.
        f.add(d.pool == RecruitDefine::RECRUIT_TYPE::Skill ? FEAT::SKILL_DRAWS : FEAT::HERO_DRAWS, d.times);
    });
    on<HeroGained>(world, once<HeroGained, FEAT::HEROES>);
    on<HeroLevelled>(world, [](Feats& f, const HeroLevelled& d) {
        f.add(FEAT::HERO_LEVEL_UPS, d.gained);
        f.reach(FEAT::HERO_LEVEL, d.level);
    });
    on<HeroAdvanced>(world, once<HeroAdvanced, FEAT::HERO_ADVANCES>);
    on<HeroPosted>(world, once<HeroPosted, FEAT::POSTINGS>);
    on<SkillLevelled>(world, once<SkillLevelled, FEAT::SKILL_UPS>);
}

void countLand(World& world) {
    using namespace Deed;
    on<Fought>(world, countFight);
    on<Gathered>(world, [](Feats& f, const Gathered& d) {
        // One gathering and its amount are separate goals: bringing home 500 adds 1 to GATHERINGS
        // and 500 to GATHERED.
        f.add(FEAT::GATHERINGS, 1, static_cast<int>(d.type));
        f.add(FEAT::GATHERED, d.amount, static_cast<int>(d.type));
    });
    on<Spied>(world, once<Spied, FEAT::SCOUTINGS>);
    on<Aided>(world, once<Aided, FEAT::AIDS>);
    on<TreasureFound>(world, once<TreasureFound, FEAT::TREASURE_MAPS>);
}

void countCompany(World& world) {
    using namespace Deed;
    on<JoinedGuild>(world, once<JoinedGuild, FEAT::GUILDS_JOINED>);
    on<HelpedAllies>(world, [](Feats& f, const HelpedAllies& d) { f.add(FEAT::HELPS, d.times); });
    on<Donated>(world, [](Feats& f, const Donated& d) { f.add(FEAT::DONATIONS, d.times); });
    on<DugTreasure>(world, once<DugTreasure, FEAT::DIGS>);
    on<Chatted>(world, once<Chatted, FEAT::CHATS>);
}

}  // namespace

// To be called once for a world: each call adds its listeners again, and a second one would count
// every deed twice.
void countFeats(World& world) {
    countCity(world);
    countMonarch(world);
    countHeroes(world);
    countLand(world);
    countCompany(world);
}

}  // namespace corvanth
