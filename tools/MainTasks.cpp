/*
 * Builds the main tasks in two parts: a recommended road on which each task follows the one
 * before, and ladders of ordinary tasks with rising targets. Road plays a model city through its
 * levels: it teaches the lessons of a level, then raises King with all that this asks for. A
 * reward is not final when its row is added, because the cost of the next step is put on the last
 * row; so payFor must run before add. The ladders are appended afterwards and do not touch the
 * model city.
 */
#include "tools/MainTasks.h"

#include <map>

#include "config/defines/BuildDefine.h"
#include "config/defines/TaskDefine.h"
#include "tools/Curves.h"

namespace corvanth {
namespace {

using namespace TaskDefine;
using namespace BUILD_TYPE;

// A ladder's keys are 2001 + 100 * place + rung, so it may have at most 100 rungs, and the road at
// most 1000 tasks before it runs into the ladders.
constexpr int FIRST_RECOMMENDED = 1001, FIRST_LADDER = 2001, IDS_OF_A_LADDER = 100;
// Names and icons are numbered by the goal, or by the building.
constexpr int NAME_OF_GOAL = 90000, NAME_OF_LEVEL = 90100, NAME_OF_COUNT = 90200, NAME_OF_SOLDIERS = 90300;
constexpr int ICON_OF_GOAL = 1000, ICON_OF_BUILDING = 1100;
// Up to this city level the rewards pay for all of the next building; later for half of it.
constexpr int FULLY_PAID_LEVEL = 10;

namespace Link {
// The numbers agree with the Place links in tools/ItemSources.cpp where both name the same place,
// for example 23, 30, 37 and 43.
constexpr int NONE = 0, SHOP = 1, RECRUIT = 6, SKILLS = 7, RENAME = 9, BUILDING = 10, HEROES = 13, BAG = 14, WORLD = 15,
              GUILD = 16, HARVEST = 23, HELP = 26, DONATE = 27, DIG = 28, UPGRADE = 29, SEARCH = 30, TALENTS = 31,
              MEMBERS = 35, DAILY = 37, POSTS = 39, VIP = 43;
}
namespace Item {
constexpr int BUILD_5_MIN = 120302, BUILD_15_MIN = 120303, BUILD_HOUR = 120305, TRAIN_5_MIN = 120202,
              RESEARCH_15_MIN = 120103, HEAL_15_MIN = 120603, ANY_15_MIN = 120503, COINS_100 = 140202, VIP_50 = 140302,
              SKILL_SCROLL = 140502, HERO_BOOK = 140801, ENERGY_20 = 141202, RECRUIT = 142001, RECRUIT_HIGH = 142002,
              SKILL_DRAW = 142003, BLUE_SOUL = 143103, WHETSTONE = 143601, SUMMONS = 143901, SHIELD = 121401,
              GATHER_BOOST = 120901, TREASURE_MAP = 150101, FIRST_WEAPON = 130101, VOLUNTEERS = 144302;
}

// What a task counts and where its link leads. A subject of 0 means no building in particular; the
// parameter goes along with the link.
struct Aim {
    int goal, subject, link;
    std::vector<int> parameter = {};
};

Aim levelOf(int type) { return {FEAT::BUILDING_LEVEL, type, Link::UPGRADE}; }
Aim countOf(int type) { return {FEAT::BUILDING_COUNT, type, Link::UPGRADE}; }
// The type only goes into the link's parameter. The subject is separate and stays 0 unless the
// name and icon should follow a building.
Aim at(int type, int goal, int subject = 0) { return {goal, subject, Link::BUILDING, {type}}; }
Aim by(int link, int goal) { return {goal, 0, link}; }

// Something to try on the recommended road, when the city has reached the level. What it needs is the gift of the task
// before it.
struct Lesson {
    int cityLevel;
    Aim aim;
    int target;
    std::vector<AwardLine> needs = {};
};

// Within a city level, the order here is the order on the road. The very first lesson must have no
// needs, since no earlier task exists that could give them.
std::vector<Lesson> lessons() {
    return {
        {1, countOf(Farm), 1},
        {1, countOf(Wood), 1},
        {1, countOf(FootArmy), 1},
        {2, at(FootArmy, FEAT::SOLDIERS_TRAINED), 10, {{Item::TRAIN_5_MIN, 2}}},
        {2, by(Link::RECRUIT, FEAT::HERO_DRAWS), 1, {{Item::RECRUIT, 1}}},
        {2, by(Link::SEARCH, FEAT::MONSTER_LEVEL), 1, {{Item::ENERGY_20, 1}}},
        {2, by(Link::HARVEST, FEAT::HARVESTS), 1},
        {2, countOf(Hospital), 1},
        {3, countOf(Conscription), 1},
        {3, countOf(Academy), 1},
        {3, at(Academy, FEAT::RESEARCHES), 1, {{Item::RESEARCH_15_MIN, 1}}},
        {3, by(Link::HEROES, FEAT::HERO_LEVEL), 5, {{Item::HERO_BOOK, 3}, {Item::RECRUIT, 1}}},
        {3, by(Link::BAG, FEAT::ITEMS_USED), 1},
        {4, countOf(Archer), 1},
        {4, at(Archer, FEAT::SOLDIERS_TRAINED, Archer), 20, {{Item::TRAIN_5_MIN, 2}}},
        {4, by(Link::SEARCH, FEAT::GATHERINGS), 1, {{Item::GATHER_BOOST, 1}}},
        {4, by(Link::TALENTS, FEAT::TALENTS), 1},
        {4, by(Link::DAILY, FEAT::DAILY_BOXES), 1},
        {5, countOf(Embassy), 1},
        {5, by(Link::GUILD, FEAT::GUILDS_JOINED), 1},
        {5, by(Link::DONATE, FEAT::DONATIONS), 1},
        {5, by(Link::SEARCH, FEAT::STRONGHOLDS_TAKEN), 1, {{Item::ENERGY_20, 1}}},
        {5, by(Link::BAG, FEAT::EQUIPMENT_WORN), 1, {{Item::FIRST_WEAPON, 1}}},
        {5, levelOf(BeaconTower), 2},
        {5, by(Link::WORLD, FEAT::SCOUTINGS), 1},
        {5, by(Link::WORLD, FEAT::CITIES_SACKED), 1, {{Item::VOLUNTEERS, 300}}},
        {6, levelOf(WarFlag), 3},
        {6, countOf(Cavalry), 1},
        {6, at(Cavalry, FEAT::SOLDIERS_TRAINED, Cavalry), 50, {{Item::TRAIN_5_MIN, 3}}},
        {6, by(Link::SKILLS, FEAT::SKILL_DRAWS), 1, {{Item::SKILL_DRAW, 1}}},
        {6, by(Link::BAG, FEAT::TREASURE_MAPS), 1, {{Item::TREASURE_MAP, 1}}},
        {7, countOf(WarHall), 1},
        {8, countOf(Trap), 1},
        {8, at(Trap, FEAT::SOLDIERS_TRAINED, Trap), 20},
        {8, {FEAT::POSTINGS, 0, Link::POSTS, {Hospital}}, 1},
        {9, countOf(Chariot), 1},
        {9, at(Chariot, FEAT::SOLDIERS_TRAINED, Chariot), 50, {{Item::TRAIN_5_MIN, 3}}},
        {10, countOf(Gem), 1},
        {15, countOf(Iron), 1},
    };
}

// One aim with rising targets, offered from a city level on. The nth rung gives its item n times. What the first one
// needs is given for reaching that level.
struct Ladder {
    // The needs are handed out when King is raised to this level. The first raise is to 2, so a
    // ladder from level 1 would never get them.
    int cityLevel;
    Aim aim;
    std::vector<int> targets;
    int item;
    std::vector<AwardLine> needs = {};
};

// The place in this list goes into keys and sort numbers. A ladder inserted in the middle
// renumbers those after it; one at the end leaves the others alone.
std::vector<Ladder> ladders() {
    return {
        {1, countOf(Farm), {2, 4, 6, 8, 10}, Item::BUILD_5_MIN},
        {1, countOf(Wood), {2, 4, 6, 8, 10}, Item::BUILD_5_MIN},
        {2, by(Link::SEARCH, FEAT::MONSTER_LEVEL), {2, 3, 5, 8, 12, 16, 20, 25}, Item::ENERGY_20},
        {2, at(FootArmy, FEAT::SOLDIERS_TRAINED), {100, 500, 2000, 10'000, 50'000, 200'000}, Item::TRAIN_5_MIN},
        {2, by(Link::RECRUIT, FEAT::HEROES), {2, 4, 8, 12, 18}, Item::RECRUIT},
        {2, by(Link::RENAME, FEAT::RENAMINGS), {1}, Item::COINS_100},
        {3, by(Link::NONE, FEAT::CHATS), {1}, Item::COINS_100},
        {3, by(Link::SEARCH, FEAT::KING_LEVEL), {5, 10, 15, 20, 30}, Item::VIP_50},
        {3, by(Link::SHOP, FEAT::PURCHASES), {1, 10}, Item::VIP_50},
        {3, at(Hospital, FEAT::HEALINGS), {1, 10}, Item::HEAL_15_MIN},
        {4, at(Academy, FEAT::RESEARCHES), {5, 15, 30, 60, 100, 200}, Item::RESEARCH_15_MIN},
        {4, by(Link::HEROES, FEAT::HERO_LEVEL), {10, 20, 30, 50, 80}, Item::HERO_BOOK},
        {4, by(Link::HEROES, FEAT::HERO_ADVANCES), {1, 5, 15, 40}, Item::BLUE_SOUL},
        {4, by(Link::VIP, FEAT::VIP_LEVEL), {2, 4}, Item::COINS_100},
        {5, by(Link::SEARCH, FEAT::GATHERED), {10'000, 100'000, 1'000'000, 10'000'000}, Item::GATHER_BOOST},
        {5, by(Link::HELP, FEAT::HELPS), {1, 20, 100}, Item::ANY_15_MIN},
        {5, at(FootArmy, FEAT::POWER), {10'000, 50'000, 200'000, 1'000'000}, Item::RECRUIT_HIGH},
        {5, levelOf(ArrowTower), {5, 10, 15, 20, 25, 30}, Item::BUILD_15_MIN},
        {6, by(Link::BAG, FEAT::EQUIPMENT_UPGRADES), {1, 10, 30}, Item::WHETSTONE, {{Item::WHETSTONE, 3}}},
        {6, by(Link::DONATE, FEAT::DONATIONS), {10, 50, 200}, Item::ANY_15_MIN},
        {6, by(Link::MEMBERS, FEAT::AIDS), {1}, Item::SHIELD},
        {7, by(Link::WORLD, FEAT::CITIES_SACKED), {3, 10, 30}, Item::SUMMONS},
        {8, by(Link::BAG, FEAT::ELITES_BEATEN), {1, 5}, Item::SUMMONS, {{Item::SUMMONS, 1}}},
        {8, by(Link::BAG, FEAT::TREASURE_MAPS), {5, 20}, Item::RECRUIT_HIGH, {{Item::TREASURE_MAP, 1}}},
        {6, by(Link::DIG, FEAT::DIGS), {1, 10, 30}, Item::ANY_15_MIN},
        {4, countOf(Conscription), {2, 4}, Item::TRAIN_5_MIN},
        {4, levelOf(FootArmy), {4, 6, 9}, Item::TRAIN_5_MIN},
        // Not on the road, which must never wait for a lucky draw.
        {7, by(Link::HEROES, FEAT::SKILL_UPS), {1, 5, 20}, Item::SKILL_SCROLL},
    };
}

MainTaskRow taskFor(const Aim& aim, int target) {
    MainTaskRow row;
    row.name = NAME_OF_GOAL + aim.goal;
    row.icon = aim.subject ? ICON_OF_BUILDING + aim.subject : ICON_OF_GOAL + aim.goal;
    row.event = aim.goal;
    row.subject = aim.subject;
    row.value = target;
    row.jump = aim.link;
    row.parameter = aim.parameter;
    if (aim.goal == FEAT::BUILDING_LEVEL) {
        row.name = NAME_OF_LEVEL + aim.subject;
        // Building, count, level: ArrowTower with target 10 gets {ArrowTower, 1, 10}. A count of
        // four farms is {Farm, 4, 1} instead.
        row.parameter = {aim.subject, 1, target};
    } else if (aim.goal == FEAT::BUILDING_COUNT) {
        row.name = NAME_OF_COUNT + aim.subject;
        row.parameter = {aim.subject, target, 1};
    } else if (aim.subject) {
        // Any other goal with a subject gets a soldiers' name, so only goals about soldiers should
        // carry one.
        row.name = NAME_OF_SOLDIERS + aim.subject;
    }
    return row;
}

void giveAllowance(MainTaskRow& row, int cityLevel) {
    constexpr int EXP_A_LEVEL = 20, LEAST = 1000;
    constexpr double SHARE_OF_HALL = 0.05;
    row.exp = EXP_A_LEVEL * cityLevel;
    // Sets wood and food outright, so it has to run before payFor adds costs to the row.
    row.wood = row.food = round2(LEAST + SHARE_OF_HALL * hallCost(cityLevel));
}

class Road {
public:
    explicit Road(const std::vector<BuildingLevelRow>& buildings) {
        // Keeps pointers into the caller's vector, which must neither go away nor change while the
        // Road is in use.
        for (const BuildingLevelRow& row : buildings) _steps[{row.id, row.level}] = &row;
    }

    std::vector<MainTaskRow> lay() {
        for (int level = 1; level < TOP_LEVEL; ++level) {
            for (const Lesson& lesson : lessons())
                if (lesson.cityLevel == level) teach(lesson);
            raise(King, level + 1);
        }
        return _rows;
    }

private:
    const BuildingLevelRow& step(int type, int level) const { return *_steps.at({type, level}); }
    int cityLevel() const { return _levels.at(King); }

    void teach(const Lesson& lesson) {
        // Paid before add, so that the cost lands on the previous task. What the city already has
        // costs nothing more.
        if (lesson.aim.goal == FEAT::BUILDING_COUNT) payFor(lesson.aim.subject, 1);
        if (lesson.aim.goal == FEAT::BUILDING_LEVEL) payFor(lesson.aim.subject, lesson.target);
        for (const AwardLine& line : lesson.needs) _rows.back().item.push_back(line);
        add(lesson.aim, lesson.target);
    }

    // After all that it asks for.
    void raise(int type, int level) {
        // Ends the recursion for levels already reached; a building not seen before enters the map
        // at 0.
        if (_levels[type] >= level) return;
        // The row of a level holds what the step up from it asks for. Going down from the last
        // step meets its demands first, so a lower demand on the same building is then already met
        // and makes no task of its own. Buildings that need each other in a circle would never
        // end.
        for (int from = level - 1; from >= _levels[type]; --from)
            for (const PreBuilding& needed : step(type, from).pre_building)
                raise(needed.building_id, needed.building_level);
        payFor(type, level);
        add(levelOf(type), level);
        if (type != King) return;
        // Level 9 brings nine of BUILD_5_MIN, and level 11 five of BUILD_HOUR, as the half is
        // rounded down.
        _rows.back().item.push_back(level < FULLY_PAID_LEVEL ? AwardLine{Item::BUILD_5_MIN, level}
                                                             : AwardLine{Item::BUILD_HOUR, level / 2});
        for (const Ladder& ladder : ladders())
            if (ladder.cityLevel == level)
                for (const AwardLine& line : ladder.needs) give(_rows.back(), line);
    }

    // Out of the reward of the task before.
    void payFor(int type, int level) {
        // Read before the loop moves the levels, so King's step from 10 to 11 is still paid in
        // full.
        const int divisor = cityLevel() <= FULLY_PAID_LEVEL ? 1 : 2;
        // Rounds up after dividing: 1250 becomes 1300 in full, or 625 and then 700 as a half. A
        // cost of 0 stays 0.
        const auto share = [divisor](int cost) { return (cost / divisor + 99) / 100 * 100; };  // in whole hundreds
        // This refers into _levels, so each step paid for also raises the model city.
        for (int& reached = _levels[type]; reached < level; ++reached) {
            // Before the first task no reward can hold the cost, but the level still counts as
            // reached.
            if (_rows.empty()) continue;
            const BuildingLevelRow& cost = step(type, reached);
            MainTaskRow& before = _rows.back();
            before.wood += share(cost.wood);
            before.food += share(cost.food);
            before.stone += share(cost.stone);
            before.iron += share(cost.iron);
            // Items are given in full, even where the resources are halved.
            for (const AwardLine& line : cost.level_up_item) give(before, line);
        }
    }

    static void give(MainTaskRow& row, const AwardLine& line) {
        for (AwardLine& given : row.item)
            if (given.tid == line.tid) return void(given.num += line.num);
        row.item.push_back(line);
    }

    void add(const Aim& aim, int target) {
        MainTaskRow row = taskFor(aim, target);
        row.key = FIRST_RECOMMENDED + static_cast<int>(_rows.size());
        row.type = RECOMMENDED;
        row.after = _rows.empty() ? 0 : _rows.back().key;
        giveAllowance(row, cityLevel());
        _rows.push_back(row);
    }

    std::map<std::pair<int, int>, const BuildingLevelRow*> _steps;
    // What a new city has.
    std::map<int, int> _levels{{King, 1}, {WelfareHouse, 1}, {Wall, 1}, {BeaconTower, 1}, {WarFlag, 1}};
    // The last row stays open: costs and needs of the next step are still added to it.
    std::vector<MainTaskRow> _rows;
};

void addLadder(std::vector<MainTaskRow>& rows, const Ladder& ladder, int place) {
    constexpr int CITY_LEVELS_A_RUNG = 3;
    int rung = 0;
    for (const int target : ladder.targets) {
        MainTaskRow row = taskFor(ladder.aim, target);
        row.key = FIRST_LADDER + place * IDS_OF_A_LADDER + rung;
        row.type = ORDINARY;
        row.sort = place + 1;
        // The last row is the rung before only because a ladder's rungs are added without others
        // in between.
        row.after = rung ? rows.back().key : 0;
        row.limit = ladder.cityLevel;
        // Each rung pays as if the city were three levels higher: the third rung of a ladder from
        // level 2 counts as level 8.
        giveAllowance(row, ladder.cityLevel + CITY_LEVELS_A_RUNG * rung);
        // Must stay below the other uses of rung: the increment makes the second rung give two
        // items and readies the next turn.
        row.item = {{ladder.item, ++rung}};
        rows.push_back(row);
    }
}

}  // namespace

std::vector<MainTaskRow> mainTasks(const std::vector<BuildingLevelRow>& buildings) {
    std::vector<MainTaskRow> rows = Road(buildings).lay();
    int place = 0;
    for (const Ladder& ladder : ladders()) addLadder(rows, ladder, place++);
    return rows;
}

}  // namespace corvanth
