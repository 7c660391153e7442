/*
 * Plays an account day by day through the same requests a client sends, and writes one diary row
 * per day. A day is four sittings; in each he calls his troops home, raids, follows treasure maps,
 * then alternates between city care and hunting until the time is up, and at last sends troops out
 * to stay away. An open diary row must exist first, as the fight listener, the odds and the
 * evening figures write to the last row. build() leaves two notes, the lacking resource and the
 * reserved plot, which research, training and sendOut() read afterwards. A request returns 0 when
 * granted and a refusal otherwise, and many refusals are ignored because the next round asks
 * again.
 */
#include "tests/server/features/ThriftyPlayer.h"

#include <algorithm>
#include <iomanip>
#include <ostream>

#include "config/defines/BuildDefine.h"
#include "config/defines/ItemDefine.h"
#include "config/defines/TaskDefine.h"
#include "config/defines/WorldDefine.h"
#include "config/rows/ArmyRows.h"
#include "config/rows/BuildingRows.h"
#include "config/rows/HeroRows.h"
#include "config/rows/KingRows.h"
#include "config/rows/ScienceRows.h"
#include "config/rows/TaskRows.h"
#include "config/rows/TreasureMapRows.h"
#include "config/rows/WorldRows.h"
#include "config/rules/HeroTables.h"
#include "config/rules/WorldGeometry.h"
#include "protocol/GuildProtocol.h"
#include "protocol/HeroProtocol.h"
#include "protocol/ItemProtocol.h"
#include "protocol/KingProtocol.h"
#include "protocol/MainCityProtocol.h"
#include "protocol/TaskProtocol.h"
#include "protocol/TreasureMapProtocol.h"
#include "protocol/WorldProtocol.h"
#include "server/Deeds.h"
#include "server/features/army/Hospital.h"
#include "server/features/army/Training.h"
#include "server/features/bag/Bag.h"
#include "server/features/city/City.h"
#include "server/features/feats/Feats.h"
#include "server/features/guild/GuildHelp.h"
#include "server/features/guild/GuildSciences.h"
#include "server/features/guild/Guilds.h"
#include "server/features/king/Bonuses.h"
#include "server/features/king/King.h"
#include "server/features/march/Marches.h"
#include "server/features/march/Troop.h"
#include "tests/server/features/WeakestLord.h"

namespace corvanth {
namespace {

using namespace SceneDefine;

// In rising order: an hour that the clock has already passed is skipped, so an earlier hour listed
// after a later one would be lost.
constexpr int SITTINGS[] = {8, 13, 19, 22};  // hours of the day
// In seconds. The three hours of the first sitting still end before the next one begins: 8 + 3 =
// 11, and he returns at 13.
constexpr int A_SITTING = 45 * 60, FIRST_SITTING = 3 * Calendar::HOUR, A_PAUSE = 60;
constexpr int COMMON_MONSTERS = 10000, STRONGHOLDS = 20000;
// NO_WOOD is the first of four refusals in a row, 4277 to 4280, in the order of FIELDS in
// sendOut(), which subtracts it to get an index.
constexpr int NO_WOOD = 4277, HIGHEST_FIELD = WorldGeometry::RICHEST_LAND + WorldGeometry::FIELD_LEVEL_SPREAD;
// Lower odds are better for him, so this value and those below it are accepted.
constexpr Odds RISK = Odds::Even;  // that he still takes

}  // namespace

std::ostream& operator<<(std::ostream& out, const ThriftyPlayer::Day& day) {
    // Indexed by the value of Odds, from certain victory to certain defeat, so the order must
    // follow the enum.
    static constexpr const char* WORDS[] = {"必胜", "占上风", "势均力敌", "难胜", "必败"};
    // A width holds for the next output only, hence it is set again for each value.
    const auto column = [&out](auto value, int width) { out << std::setw(width) << value; };
    // The widths line up with HEADING and have to change together with it: "  city" takes 6, "
    // chapter" takes 9.
    column(day.day, 3);
    column(day.cityLevel, 6);
    column(day.chapter, 9);
    column(day.monsterLevel, 7);
    column(day.monster, 9);
    column(day.stronghold, 12);
    column(day.march, 11);
    for (const std::int64_t held : {day.wood, day.food, day.stone, day.iron}) column(held, 11);
    column(day.won, 5);
    column(day.lost, 6);
    out << " ";
    // The set gives each kind of odds once, best first, however often he met it.
    for (const Odds odds : day.odds) out << ' ' << WORDS[static_cast<int>(odds)];
    return out;
}

// The listener keeps this pointer, so the player has to stay at his address and outlive the fights
// of the world. It counts into today(), so a day must have been opened before his first hunt ends.
ThriftyPlayer::ThriftyPlayer(GameServer& server, Guest& me) : _server(server), _world(server.world()), _me(me) {
    _world.listen([this](const Deed::Fought& fight) {
        const bool isHunt = fight.foe == Deed::Foe::Monster || fight.foe == Deed::Foe::Stronghold;
        // Other players' fights, attacks on him and his raids on cities are left out of the tally.
        if (&fight.player == &_me.player && fight.isAttacker && isHunt) ++(fight.hasWon ? today().won : today().lost);
    });
}

void ThriftyPlayer::playADay() {
    // The opening day is day 0 here but day 1 in the diary and for the monster table.
    const int day = _world.calendar.daysOpen(), highest = getMaxMonsterLv(content(_world), day + 1);
    // The row goes in before the first sitting because today() is the last row. A monster's key is
    // its family plus its level: level 7 gives 10007 for a common one and 20007 for a stronghold.
    _diary.push_back({.day = day + 1,
                      .monsterLevel = highest,
                      .monster = rows<MonsterRow>().require(COMMON_MONSTERS + highest).fight,
                      .stronghold = rows<MonsterRow>().require(STRONGHOLDS + highest).fight});
    const int morning = _world.calendar.startOf(_world.calendar.day());
    for (const int hour : SITTINGS) {
        const double wait = morning + hour * Calendar::HOUR - _world.clock.now();
        // If the day starts late, the hours gone by are dropped: at 10 o'clock the sitting of 8 is
        // two hours past, and he waits three hours for that of 13.
        if (wait < 0) continue;
        // He leaves before the clock moves, so that the hours between sittings pass without him.
        _me.leave();
        _server.advance(wait);
        _me.enter();
        // The city level is 0 until the first sitting has filled it in, so the long sitting falls
        // to the first one held on the opening day.
        sitDown(today().cityLevel || day ? A_SITTING : FIRST_SITTING);
    }
    _me.leave();
    // Runs on to midnight, so the next call finds a new day and the troops sent out in the evening
    // have had the night.
    _server.advance(_world.calendar.nextDay() - _world.clock.now());
}

void ThriftyPlayer::sitDown(int seconds) {
    // Fixed before the raid and the maps, so waiting for those troops uses up the sitting. The
    // loop below still runs at least once.
    const double end = _world.clock.now() + seconds;
    // The troops sent out at the end of the last sitting must be back first, or muster() would
    // find few soldiers for the raid.
    callHome();
    raidSomebody();
    followTreasureMaps();
    do {
        tendCity();
        // A hunt passes time while it waits for its troops. Without one the pause has to move the
        // clock, or the loop would not end.
        if (!hunt()) _server.advance(A_PAUSE);
    } while (_world.clock.now() < end);
    // Spends what the last hunt brought and renews the note on the lacking resource for sendOut().
    // The amounts below are therefore what is left after spending.
    tendCity();
    today().cityLevel = my<City>().level();
    _me.ask(CS_TASK_INFO{});
    // A task of 0 leaves the chapter as it stands, which is 0 unless an earlier sitting of the day
    // set it.
    if (const int task = _me.last<SC_STORY_TASK_INFO>().task_id)
        today().chapter = rows<StoryTaskRow>().require(task).chapter;
    // Measured before sendOut(), while the soldiers are still at home.
    today().march = muster(Army::MOST).power;
    const King& king = my<King>();
    today().wood = king.amount(MoneyType::Wood);
    today().food = king.amount(MoneyType::Food);
    today().stone = king.amount(MoneyType::Stone);
    today().iron = king.amount(MoneyType::Iron);
    sendOut();
}

// ---- The city

void ThriftyPlayer::tendCity() {
    // Income comes before spending, and awards before unpacking, so that packs among them can be
    // opened in the same round. Building precedes research and training because it decides which
    // plot is kept free for the builders. Hurrying comes last to reach the jobs just begun.
    collect();
    claimAwards();
    unpack();
    joinIn();
    raiseHeroes();
    build();
    if (care >= Care::Wounded) heal();
    if (care == Care::Everything) keepDefences();
    research();
    train();
    hurry();
}

std::vector<CityLandRow> ThriftyPlayer::plots() {
    std::vector<CityLandRow> found(rows<CityLandRow>().begin(), rows<CityLandRow>().end());
    // A land that offers no building to choose from is not a plot.
    std::erase_if(found, [](const CityLandRow& row) { return row.select_type.empty(); });
    return found;
}

void ThriftyPlayer::collect() {
    for (const CityLandRow& plot : plots())
        if (my<City>().typeAt(plot.key)) _me.ask(CS_GET_BUILD_AWARD{plot.key});
}

void ThriftyPlayer::unpack() {
    using namespace ITEM_USE_EFFECT_TYPE;
    // Goes through a copy, as each use changes the bag. Packs that come out of other packs wait
    // for the next round.
    for (const pt_item& stack : std::vector(my<Bag>().items())) {
        const int effect = rows<ItemRow>().require(stack.tid).effect;
        if (BuildDefine::isOneOf(effect, {AWARD_PACKAGE, GOLD, GOLD_ADD_VIP_EXP, MONEY, RESOURCE,
                                          ITEM_USE_EFFECT_TYPE::KING_EXP, TROOPS_ADD, SAFE_RESOURCE}))
            _me.ask(CS_USC_BY_TID{stack.tid, stack.num});
    }
}

void ThriftyPlayer::claimAwards() {
    // Serves main and story tasks alike, comparing the count since the beginning with the task's
    // goal. A task handed in earlier passes too, and its refusal is ignored.
    const auto isDone = [this](const auto& task) {
        return my<Feats>().get(Feats::EVER, task.event, task.subject) >= task.value;
    };
    for (const MainTaskRow& task : rows<MainTaskRow>())
        if (isDone(task)) _me.ask(CS_SUBMIT_TASK{TaskDefine::TASK_TYPE::Main, task.key});
    for (const StoryTaskRow& task : rows<StoryTaskRow>())
        if (isDone(task)) _me.ask(CS_SUBMIT_STORY_TASK{task.key});
    for (const DailyActivityRow& box : rows<DailyActivityRow>()) _me.ask(CS_GET_ACTIVENESS_AWARD{box.key});
}

void ThriftyPlayer::joinIn() {
    if (!guildOf(_me.player)) {
        // Applies everywhere without looking at the answers. Help and donations start with the
        // next round at the earliest.
        for (const Guild* guild : _world.state<Guilds>().all()) _me.ask(CS_GUILD_APPLY{guild->id});
        return;
    }
    for (const int land : landsThatMayAskForHelp(_me.player)) _me.ask(CS_ASK_HELP{.land_id = land});
    _me.ask(CS_HELP_ALL{});
    for (const int science : guildOf(_me.player)->state<GuildSciences>().recommended())
        _me.ask(CS_SCIENCE_DONATE{science, GuildDefine::GUILD_SCIENCE_DONATE_TYPE::Res});
}

void ThriftyPlayer::raiseHeroes() {
    using namespace RecruitDefine;
    for (const int pool : {RECRUIT_TYPE::Normal, RECRUIT_TYPE::Hight}) {
        _me.ask(CS_RECRUIT_HERO{pool, RECRUIT_EXTRACT_TYPE::Free, 0});
        // Ends when the tickets run out or at the first refusal. Without the break a refused draw
        // would keep its ticket and the loop would go on for ever.
        while (my<Bag>().count(HeroTables::ticketOf(content(_world), pool)))
            if (_me.ask(CS_RECRUIT_HERO{pool, RECRUIT_EXTRACT_TYPE::One, 0})) break;
    }
    _me.ask(CS_RECRUIT_SKILL{RECRUIT_EXTRACT_TYPE::Free, 0});
    while (my<Bag>().count(HeroTables::ticketOf(content(_world), RECRUIT_TYPE::Skill)))
        if (_me.ask(CS_RECRUIT_SKILL{RECRUIT_EXTRACT_TYPE::One, 0})) break;
    for (const HeroRow& hero : rows<HeroRow>())
        if (my<Bag>().count(hero.fragment_id) >= hero.fragment) _me.ask(CS_COMPOUND_HERO{hero.key});
    Heroes::Leaders heroes;
    for (const auto& [id, hero] : my<Heroes>().all()) heroes.push_back(id);
    // The heroes with the highest control come first, so they get the first claim on the books and
    // fragments that the upgrades use up.
    std::ranges::stable_sort(heroes, std::greater(), [this](int id) { return my<Heroes>().attributes(id).control; });
    for (const int hero : heroes) {
        _me.ask(CS_HERO_UP_LEVEL{hero, 0, HeroDefine::ONE_KEY});
        while (!_me.ask(CS_HERO_UP_STAR{hero})) continue;
    }
    _me.ask(CS_ONE_KEY_APPOINT{0});
    for (const TalentRow& talent : rows<TalentRow>()) _me.ask(CS_PLAYER_TALENT_UPGRADE{1, talent.key, 2});
}

// As many as he can pay for.
void ThriftyPlayer::heal() {
    // Works on a copy, since curing changes the wounded. If 40 are too many he asks for 20, 10, 5,
    // 2 and 1, and stops at the first number granted; the rest wait for another round.
    for (const auto& [soldier, wounded] : Soldiers(my<Hospital>().wounded()))
        for (int num = wounded; num > 0 && _me.ask(CS_CURE_WOUND{1, {{soldier, num, 0}}}); num /= 2) continue;
}

void ThriftyPlayer::keepDefences() {
    _me.ask(CS_RECOVER_CITY_DEFENCE{});
    trainNewest(BUILD_TYPE::Trap);
    Heroes& heroes = my<Heroes>();
    const Heroes::Leaders best = heroes.bestLeaders();  // they are for the marches
    // Posts count from 1: with two defenders on the wall the next hero is sent to post 3.
    int post = static_cast<int>(heroes.defenders().size());
    for (const auto& [id, hero] : heroes.all())
        if (post < HeroDefine::POSTS && hero.state == HeroDefine::STATE::NORMAL && !std::ranges::count(best, id))
            _me.ask(CS_WALL_DEFENSE{++post, id});
}

// What his marches need, the palace with all that it asks for, then whatever has stayed behind.
void ThriftyPlayer::build() {
    _me.ask(CS_UNLOCK_QUEUE_COIN{});
    buildOnFreePlots();
    // Cleared each round, so that a shortage or a reserved plot from an earlier round does not
    // linger. Of several refusals in the loop below, the last of each kind stays.
    _lacking = _dueForBuilders = 0;
    for (const int type : {BUILD_TYPE::WarFlag, BUILD_TYPE::King, BUILD_TYPE::FootArmy})
        if (type == BUILD_TYPE::King || my<City>().highest(type) < my<City>().level()) raise(type);
    std::vector<std::pair<int, int>> others;
    for (const CityLandRow& plot : plots())
        if (const int level = my<City>().levelAt(plot.key)) others.emplace_back(level, plot.key);
    // Lowest level first, then by plot, so the most backward buildings get the first chance at
    // builders and resources.
    std::ranges::sort(others);
    // One level at most for each per round. These refusals leave both notes untouched, so only
    // raise() decides what is gathered and reserved.
    for (const auto& [level, plot] : others)
        if (level < my<City>().level()) _me.ask(CS_BUILD_OPERATION{plot, BUILD_OPERATION::LevelUp});
}

void ThriftyPlayer::buildOnFreePlots() {
    for (const CityLandRow& row : rows<CityLandRow>()) _me.ask(CS_BUILD_OPERATION{row.key, BUILD_OPERATION::Unlock});
    for (const CityLandRow& plot : plots()) {
        if (my<City>().typeAt(plot.key)) continue;
        std::vector<int> types(plot.select_type.begin(), plot.select_type.end());
        // The type he has fewest of comes first, and equals keep the order of the table. With two
        // of the first type and none of the second, the second is tried first. Counts are taken
        // anew for each plot, so buildings just placed are included.
        std::ranges::stable_sort(types, {}, [this](int type) { return my<City>().count(type); });
        for (const int type : types)
            if (!_me.ask(CS_BUILD_OPERATION{plot.key, BUILD_OPERATION::Build, type})) break;
    }
}

void ThriftyPlayer::raise(int type) {
    City& city = my<City>();
    const int level = city.highest(type);
    // A type he has not built cannot be raised. This also ends the recursion when a needed
    // building is missing.
    if (!level) return;
    const BuildingLevelRow* step = arranged<BuildingTables>(_world).getLevel(type, level);
    // Turns to the first unmet need instead of the building itself. If the palace asks for a wall
    // of 5 and his is at 3, the wall gets this request, or whatever the wall needs in turn. A call
    // raises one building by one level at most; later rounds carry on.
    for (const PreBuilding& needed : step->pre_building)
        if (city.highest(needed.building_id) < needed.building_level) return raise(needed.building_id);
    const int land = city.landOf(type), refusal = _me.ask(CS_BUILD_OPERATION{land, BUILD_OPERATION::LevelUp});
    // A shortage tells sendOut() what to gather. Any other refusal reserves the plot, so that new
    // research or training does not occupy it before the builders can start.
    if (refusal >= NO_WOOD && refusal < NO_WOOD + 4)
        _lacking = refusal;
    else if (refusal)
        _dueForBuilders = land;
}

bool ThriftyPlayer::isFree(int land) { return !my<City>().jobAt(land) && land != _dueForBuilders; }

void ThriftyPlayer::research() {
    const std::vector<int> academies = my<City>().lands(BUILD_TYPE::Academy);
    if (academies.empty() || !isFree(academies.front())) return;
    // Stops at the first science granted; refused ones are passed over in the order of the table.
    for (const ScienceRow& science : rows<ScienceRow>())
        if (science.lv == 0 && !_me.ask(CS_RESEARCH_SCIENCE{science.id})) return;
}

void ThriftyPlayer::train() {
    // Enough to fill all his marches: with 3 marches of 10,000 he trains until more than 30,000
    // stand at home. Soldiers who are away do not count.
    const std::int64_t most = my<Bonuses>().get(KING_MARCH_QUEUE) * my<Bonuses>().get(KING_FIGHT_ARMY_NUM);
    if (countOf(my<Army>().defenders()) > most) return;
    for (int barracks = BUILD_TYPE::FootArmy; barracks <= BUILD_TYPE::Chariot; ++barracks) trainNewest(barracks);
}

void ThriftyPlayer::trainNewest(int barracks) {
    const int level = my<City>().highest(barracks);
    if (!level || !isFree(my<City>().landOf(barracks))) return;
    const SoldierRow* newest = nullptr;
    // The last match wins, so the table has to list a building's soldiers from oldest to newest.
    for (const SoldierRow& soldier : rows<SoldierRow>())
        if (soldier.build_type == barracks && soldier.building_unlock <= level) newest = &soldier;
    // Without a fitting soldier the count is 0 and newest is not touched. Otherwise the order is
    // halved until it is granted: 100, 50, 25 and so on.
    for (int count = newest ? trainingOrder(_me.player, *newest).count : 0; count > 0; count /= 2)
        if (!_me.ask(CS_ARMY_RECRUIT{newest->key, count})) return;
}

// Speed-ups that lose nothing, and the last minutes for free.
void ThriftyPlayer::hurry() {
    for (const CityLandRow& plot : plots()) {
        if (!my<City>().jobAt(plot.key)) continue;
        for (const pt_item& stack : std::vector(my<Bag>().items())) {
            const ItemRow& item = rows<ItemRow>().require(stack.tid);
            // Fetched again for each item, because the one before may have finished the job.
            const Job* job = my<City>().jobAt(plot.key);
            if (!job || job->isOver) break;
            if (item.effect != ITEM_USE_EFFECT_TYPE::ADD_SPEED_VALUE) continue;
            const int left = job->end - _world.clock.seconds();
            // Rounds down so that no item is partly wasted: with 1,000 seconds left and items of
            // 300, he uses 3 and leaves 100. The lower bound of 1 prevents a division by zero.
            const int useful = std::min<int>(left / std::max(item.effect_param.at(0), 1), static_cast<int>(stack.num));
            if (useful > 0) _me.ask(CS_QUEUE_SPEED_ITEM{plot.key, stack.tid, useful});
        }
        // Asked after the items, when the time left is shortest.
        _me.ask(CS_QUEUE_SPEED_FREE{plot.key});
    }
}

// ---- The world

// Under his best heroes, the strongest soldiers first.
ThriftyPlayer::Force ThriftyPlayer::muster(std::int64_t most) {
    Force force{my<Heroes>().bestLeaders(), {}};
    const Bonuses::List skills = my<Heroes>().troopBonuses(force.heroes);
    // The heroes' own skills can widen the march, so they have to be chosen before the limit is
    // known.
    most = std::min(most, my<Bonuses>().get(KING_FIGHT_ARMY_NUM) + valueIn(skills, KING_FIGHT_ARMY_NUM));

    const Soldiers atHome = my<Army>().defenders();
    std::vector<std::pair<double, int>> kinds;
    for (const auto& [soldier, num] : atHome) kinds.emplace_back(rows<SoldierRow>().require(soldier).power, soldier);
    std::ranges::sort(kinds, std::greater());
    // Fills up from the strongest kind: with room for 500, 300 of the best and 900 of the next
    // give 300 and 200. Kinds that get no room leave no entry, so an empty map means no soldiers.
    for (const auto& [power, soldier] : kinds)
        if (const auto taken = std::min<std::int64_t>(atHome.at(soldier), most); taken > 0)
            most -= force.soldiers[soldier] = static_cast<int>(taken);

    std::map<int, std::int64_t> ofHeroes;
    const std::int64_t command = my<Heroes>().command(force.heroes);
    for (const auto& [attribute, bonus] : skills) {
        const auto ofAll = spreadAttribute(attribute);
        // A bonus for all soldiers is added to each class's own attribute, where the power formula
        // can find it, and is also kept under its own.
        for (int kind = 1; ofAll && kind <= SOLDIER_CLASSES; ++kind) ofHeroes[ofSoldierClass(*ofAll, kind)] += bonus;
        ofHeroes[attribute] += bonus;
    }
    // Bonuses are parts of WHOLE and the formula takes percent: a bonus equal to WHOLE becomes
    // 100.
    const auto percent = [](std::int64_t bonus) { return static_cast<double>(bonus) / (Bonuses::WHOLE / 100); };
    // Takes the heroes' and the king's bonuses as two separate lookups. The heroes' command counts
    // towards base attributes only.
    force.power = marchPower(
        content(_world), force.soldiers,
        [&](int attribute) { return percent(ofHeroes[attribute] + (isBaseAttribute(attribute) ? command : 0)); },
        [&](int attribute) { return percent(my<Bonuses>().get(attribute)); });
    return force;
}

// march() turns down a target of 0, so the result can be passed straight on.
int ThriftyPlayer::find(int search, int level) {
    _me.ask(CS_WORLD_SEARCH{search, level, 1, 0});
    const auto found = _me.last<SC_WORLD_SEARCH>();
    return found.res == SUCCESS ? found.id.value() : 0;
}

bool ThriftyPlayer::march(int type, int target, const Force& force) {
    if (!target || force.soldiers.empty()) return false;
    CS_WORLD_MARCH order{.id = target, .type = type};
    if (!force.heroes.empty()) order.hero_id1 = force.heroes.front();
    // With a single hero front() and back() are the same, and he must not be named twice.
    if (force.heroes.size() > 1) order.hero_id2 = force.heroes.back();
    for (const auto& [soldier, num] : force.soldiers) order.army_list.push_back({soldier, num, 0});
    return !_me.ask(order);
}

void ThriftyPlayer::callHome() {
    for (const March* march : _world.state<Marches>().of(_me.player)) _me.ask(CS_WORLD_MARCH_RETREAT{march->id});
    waitForMarches();
}

// Returns only when no march is left. A troop that stays out, as when gathering, has to be told to
// retreat first.
void ThriftyPlayer::waitForMarches() {
    while (!_world.state<Marches>().of(_me.player).empty()) _server.advance(A_PAUSE);
}

// He looks at the strongest first, and goes down until he trusts his army.
int ThriftyPlayer::highestHeDares(int family, int highest, const Force& force) {
    for (int level = force.soldiers.empty() ? 0 : highest; level > 0; --level) {
        const Odds odds = oddsAgainst(rows<MonsterRow>().require(family + level).fight, force.power);
        // Odds he shrinks from are recorded as well. If level 12 looks hard and level 11 even,
        // both go into the diary and 11 is returned.
        today().odds.insert(odds);
        if (odds <= RISK) return level;
    }
    return 0;
}

bool ThriftyPlayer::hunt() {
    const Force force = muster(Army::MOST);
    // The result is dropped; the call is made for the odds that it records.
    highestHeDares(STRONGHOLDS, today().monsterLevel, force);  // he passes by
    const std::int64_t highest = std::min<std::int64_t>(today().monsterLevel, my<King>().get(KING_MONSTER_MAX_LV));
    // When no monster of a level is found, or the march is refused, he tries the next level down.
    for (int level = highestHeDares(COMMON_MONSTERS, static_cast<int>(highest), force); level > 0; --level)
        if (march(MARCH_TYPE::MONSTER, find(Search_Type::MONSTER, level), force)) return waitForMarches(), true;
    return false;
}

void ThriftyPlayer::raidSomebody() {
    const MapObject* lord = weakestLordNear(_me.player);
    if (lord && march(MARCH_TYPE::CITY, lord->id(), muster(Army::MOST))) waitForMarches();
}

void ThriftyPlayer::followTreasureMaps() {
    for (const TreasureMapRow& row : rows<TreasureMapRow>())
        for (const pt_item& item : std::vector(my<Bag>().items())) {
            if (item.tid == row.box) _me.ask(CS_LUBAN_BOX_CHOOSE{item.id, TreasureMapDefine::NEXT_MAP});
            if (item.tid != row.map) continue;
            _me.ask(CS_TREASURE_MAP_OPEN{item.id});
            if (_me.ask(CS_TREASURE_MAP_LOOK{item.id})) continue;
            // Kept as a copy because later looks replace the last message, while the needed
            // duration is still compared.
            const auto map = _me.last<SC_TREASURE_MAP_INFO>();
            const int place = WorldGeometry::getTileIndexByPos({map.pos_x, map.pos_y});
            const bool isFight = map.type == TreasureMapDefine::KILL_MONSTER;
            if (!march(isFight ? MARCH_TYPE::MONSTER : MARCH_TYPE::COLLECT, place, muster(Army::MOST))) continue;
            // Gathering is watched minute by minute until the stay is long enough or the map can
            // no longer be looked at.
            while (!isFight && !_me.ask(CS_TREASURE_MAP_LOOK{item.id}) &&
                   _me.last<SC_TREASURE_MAP_INFO>().finished_duration < map.need_duration)
                _server.advance(A_PAUSE);
            callHome();
        }
}

// One troop holds a stronghold while he is away, the others gather what he lacks.
void ThriftyPlayer::sendOut() {
    const Force strongest = muster(Army::MOST);
    for (int level = highestHeDares(STRONGHOLDS, today().monsterLevel, strongest); level > 0; --level)
        if (march(MARCH_TYPE::STRONGHOLD, find(Search_Type::STRONGHOLD, level), strongest)) break;

    constexpr int FIELDS[] = {Search_Type::WOOD, Search_Type::FOOD, Search_Type::STONE, Search_Type::IRON};
    // Counted after the stronghold's troop has left, so that only those still at home are shared
    // out.
    const std::int64_t gatherers = countOf(my<Army>().defenders()), marches = my<Bonuses>().get(KING_MARCH_QUEUE);
    for (int i = 0; i < marches; ++i) {
        const Force force = muster(gatherers / marches);
        // With iron lacking, 4280 - 4277 = 3, so marches 0, 2 and 4 go for iron while 1 gathers
        // wood and 3 food. With nothing lacking, marches 0 and 1 gather wood, 2 and 3 food.
        const int field = _lacking && i % 2 == 0 ? _lacking - NO_WOOD : i / 2 % 2;
        // Goes from the richest field down to the first that is found and accepts the troop.
        for (int level = HIGHEST_FIELD; level > 0; --level)
            if (march(MARCH_TYPE::COLLECT, find(FIELDS[field], level), force)) break;
    }
}

}  // namespace corvanth
