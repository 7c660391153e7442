// Whether the tasks can be done in the order in which they come, and with what they give.
#include <gtest/gtest.h>

#include <map>
#include <set>

#include "config/ConfigManager.h"
#include "config/defines/BuildDefine.h"
#include "config/defines/TaskDefine.h"
#include "config/rows/BuildingRows.h"
#include "config/rows/KingRows.h"
#include "config/rows/TaskRows.h"

namespace corvanth {
namespace {

using namespace TaskDefine;

struct TaskContent : testing::Test {
    const ConfigManager config{configFolder(CORVANTH_SOURCE_DIR "/assets")};

    // The row of a level holds what the step from it to the next level costs and needs. A missing
    // row throws, which fails the test instead of counting as free.
    const BuildingLevelRow& step(int type, int level) const {
        for (const BuildingLevelRow& row : config.getConfig<BuildingLevelRow>())
            if (row.id == type && row.level == level) return row;
        throw std::out_of_range("no such building");
    }
};

// Plays the recommended tasks in table order and keeps the building levels reached so far. What a
// task's steps cost is compared with the reward of the task just before it; nothing is saved up
// from earlier ones.
TEST_F(TaskContent, TheRecommendedRoadLeadsToTheTopAndEachRewardPaysForTheNextBuilding) {
    constexpr int FULLY_PAID_LEVEL = 10;
    using namespace BUILD_TYPE;
    // Buildings that are not named here start at level 0, which the map gives on first use.
    std::map<int, int> levels{{King, 1}, {WelfareHouse, 1}, {Wall, 1}, {BeaconTower, 1}, {WarFlag, 1}};
    const MainTaskRow* before = nullptr;
    for (const MainTaskRow& task : config.getConfig<MainTaskRow>()) {
        if (task.type != RECOMMENDED) continue;
        SCOPED_TRACE(task.key);
        // The tasks form one chain: each names the one before it, and the first names 0.
        EXPECT_EQ(task.after, before ? before->key : 0);
        const bool builds = task.event == FEAT::BUILDING_LEVEL || task.event == FEAT::BUILDING_COUNT;
        // Read before the steps below are taken, so a task that raises King from 10 to 11 must
        // still be paid in full. From 11 on, half the cost is enough.
        const int divisor = levels[King] <= FULLY_PAID_LEVEL ? 1 : 2;
        std::int64_t wood = 0, food = 0, stone = 0;
        // The reference moves the stored level, so later tasks go on from there. From level 3 to a
        // value of 5 it adds up the rows 3 and 4. The look-up of needed buildings may add entries
        // meanwhile, which leaves references into a std::map valid.
        for (int& level = levels[task.subject]; builds && level < task.value; ++level) {
            const BuildingLevelRow& cost = step(task.subject, level);
            for (const PreBuilding& needed : cost.pre_building)
                EXPECT_GE(levels[needed.building_id], needed.building_level) << "building " << needed.building_id;
            wood += cost.wood / divisor, food += cost.food / divisor, stone += cost.stone / divisor;
        }
        if (before) EXPECT_TRUE(before->wood >= wood && before->food >= food && before->stone >= stone);
        before = &task;
    }
    EXPECT_EQ(levels[King], 30);
}

// For each feat it takes the first ordinary task that asks for it, reads the King level in its
// limit, and finds the task for reaching that level. That task's reward must hold the item in at
// least the number that one use takes.
TEST_F(TaskContent, WhatATaskAsksHimToUseIsGivenForReachingItsCityLevel) {
    constexpr int WHETSTONE = 143601, SUMMONS = 143901, TREASURE_MAP = 150101;
    const auto& tasks = config.getConfig<MainTaskRow>();
    for (const auto& [feat, item, num] :
         {std::tuple{FEAT::EQUIPMENT_UPGRADES, WHETSTONE, config.getConfig<EquipLevelRow>(1).num},
          {FEAT::ELITES_BEATEN, SUMMONS, 1},
          {FEAT::TREASURE_MAPS, TREASURE_MAP, 1}}) {
        const auto first = std::ranges::find_if(
            tasks, [&](const MainTaskRow& task) { return task.type == ORDINARY && task.event == feat; });
        const auto giver = std::ranges::find_if(tasks, [&](const MainTaskRow& task) {
            return task.event == FEAT::BUILDING_LEVEL && task.subject == BUILD_TYPE::King && task.value == first->limit;
        });
        EXPECT_TRUE(std::ranges::any_of(giver->item,
                                        [&](const AwardLine& line) { return line.tid == item && line.num >= num; }))
            << "task " << giver->key << " gives too little for " << first->key;
    }
}

TEST_F(TaskContent, TheLastBoxOfADayCanBeReachedWithoutDoingEverything) {
    int points = 0;
    for (const DailyTaskRow& task : config.getConfig<DailyTaskRow>()) points += task.num * task.activity;
    EXPECT_EQ(config.getConfig<DailyTaskRow>().size(), 25u);
    // The sum of a full day must exceed what box 8 asks by 100 points or more, so that many may be
    // missed.
    EXPECT_GE(points, config.getConfig<DailyActivityRow>(8).activity + 100);
}

}  // namespace
}  // namespace corvanth
