// The long road: a player who only builds, trains, researches and hunts as the tasks say, with what they give him.
#include "config/defines/ArmyDefine.h"
#include "config/defines/ItemDefine.h"
#include "config/rows/ArmyRows.h"
#include "config/rows/BuildingRows.h"
#include "config/rows/ItemRows.h"
#include "config/rows/ScienceRows.h"
#include "config/rows/TaskRows.h"
#include "config/rows/WorldRows.h"
#include "protocol/MainCityProtocol.h"
#include "protocol/TaskProtocol.h"
#include "protocol/WorldProtocol.h"
#include "server/Content.h"
#include "server/Journal.h"
#include "server/features/army/Hospital.h"
#include "server/features/army/Training.h"
#include "server/features/bag/Bag.h"
#include "server/features/bag/ItemEffects.h"
#include "server/features/city/City.h"
#include "server/features/feats/Feats.h"
#include "server/features/king/Bonuses.h"
#include "server/features/king/King.h"
#include "server/features/march/Marches.h"
#include "server/features/neighbours/SendTroop.h"
#include "tests/server/OtherTables.h"
#include "tests/server/PlayedWorld.h"

namespace corvanth {
namespace {

using namespace TaskDefine;
using namespace SceneDefine;

// Plays the tasks with the means of a real client. finishChapter() takes the tasks of a chapter to
// carryOut() or followRoadTo(), these choose an errand, and the errands pay through afford(),
// which gathers what is missing. The clock moves only in march() and finishAt(), so the time that
// has passed is the time he had to wait.
struct LongRoad : PlayedWorld {
    // MOST_TRIES ends a loop that makes no progress, so that the test fails and does not hang. A
    // monster's row is COMMON_MONSTERS plus its level: level 3 is 10003.
    static constexpr int MOST_TRIES = 30, COMMON_MONSTERS = 10000;
    static constexpr std::int64_t EVERYBODY = 1'000'000;

    template <class Row>
    const auto& rows() {
        return content(world).getConfig<Row>();
    }
    City& city() { return my<City>(); }
    std::int64_t reached(int feat, int subject = 0) { return my<Feats>().get(Feats::EVER, feat, subject); }

    // ---- Means

    void openPacks() {
        using namespace ITEM_USE_EFFECT_TYPE;
        // Goes over a copy, because using a stack changes the bag itself. Other items stay where
        // they are.
        for (const pt_item& stack : std::vector(my<Bag>().items())) {
            const int effect = rows<ItemRow>().require(stack.tid).effect;
            if (effect == RESOURCE || effect == SAFE_RESOURCE || effect == TROOPS_ADD)
                useItem(player, stack.tid, static_cast<int>(stack.num));
        }
    }
    // Asks at each resource building and ignores the answer, since one with nothing to give is no
    // failure here.
    void harvest() {
        for (const auto& kind : BuildDefine::RES_BUILDTYPE)
            for (const int land : city().lands(kind.type)) me.ask(CS_GET_BUILD_AWARD{land});
    }
    void march(int search, int level, int type) {
        me.ask(CS_WORLD_SEARCH{search, level, 1, 0});
        // A failed assertion leaves only this function and not the test, which is why the loops
        // that call it also look at HasFailure().
        ASSERT_TRUE(sendTroop(player, type, me.last<SC_WORLD_SEARCH>().id, EVERYBODY))
            << "search " << search << " finds nothing of level " << level;
        while (!world.state<Marches>().of(player).empty()) server.advance(60);
    }
    // Asks until it is granted. For a resource that lacks he goes gathering.
    template <class Request>
    void afford(const Request& request) {
        // The refusals for a lacking resource are four numbers in a row, and FIELDS must keep
        // their order. For example 4279 - 4277 = 2, which sends him to a field of stone.
        constexpr int NO_WOOD = 4277;
        constexpr int FIELDS[] = {Search_Type::WOOD, Search_Type::FOOD, Search_Type::STONE, Search_Type::IRON};
        for (int tries = 0; tries < MOST_TRIES && !HasFailure(); ++tries) {
            openPacks();
            harvest();
            const int refusal = me.ask(request);
            if (!refusal) return;
            // Any other refusal would not go away by gathering, so it fails at once with its
            // number.
            ASSERT_TRUE(refusal >= NO_WOOD && refusal < NO_WOOD + std::ssize(FIELDS)) << "refused with " << refusal;
            march(FIELDS[refusal - NO_WOOD], 3, MARCH_TYPE::COLLECT);
            // Counts only the trips made for want of resources. Those that a task asks for go
            // straight to march() and are not included.
            ++gatherings;
        }
        FAIL() << "he cannot afford it";
    }
    // Waits in steps of a minute, then collects if the work is still listed. Without any work at
    // this place it does nothing.
    void finishAt(int land) {
        while (city().jobAt(land) && !city().jobAt(land)->isOver) server.advance(60);
        if (city().jobAt(land)) me.ask(CS_GET_BUILD_AWARD{land});
    }

    // ---- Errands

    int freePlotFor(int type) {
        // Tries to unlock each plot and ignores refusals, so whatever his level has opened by now
        // is available before one is chosen.
        for (const CityLandRow& plot : rows<CityLandRow>())
            me.ask(CS_BUILD_OPERATION{plot.key, BUILD_OPERATION::Unlock});
        for (const CityLandRow& plot : rows<CityLandRow>())
            if (std::ranges::count(plot.select_type, BuildingTypeID(type)) && !city().typeAt(plot.key)) return plot.key;
        // Throws, because the fatal assertions of GoogleTest need a function that returns void.
        throw std::runtime_error("no plot for " + std::to_string(type));
    }
    void build(int type) {
        const int land = freePlotFor(type);
        afford(CS_BUILD_OPERATION{land, BUILD_OPERATION::Build, type});
        finishAt(land);
    }
    void raise(int type) {
        const int land = city().landOf(type);
        afford(CS_BUILD_OPERATION{land, BUILD_OPERATION::LevelUp});
        finishAt(land);
    }
    void train(int barracks) {
        // The last row that fits wins, so this relies on better soldiers standing further down.
        // The barracks must be high enough for at least one kind, or there is nothing to train.
        const SoldierRow* newest = nullptr;
        for (const SoldierRow& soldier : rows<SoldierRow>())
            if (soldier.build_type == barracks && soldier.building_unlock <= city().highest(barracks))
                newest = &soldier;
        afford(CS_ARMY_RECRUIT{newest->key, trainingOrder(player, *newest).count});
        finishAt(city().landOf(barracks));
    }
    void research() {
        // Tries the sciences from the top and takes the first that is granted. Being refused is no
        // failure before the list ends, and he does not go gathering for it.
        for (const ScienceRow& science : rows<ScienceRow>())
            if (science.lv == 0 && !me.ask(CS_RESEARCH_SCIENCE{science.id}))
                return finishAt(city().landOf(BUILD_TYPE::Academy));
        FAIL() << "there is nothing that he can research";
    }
    void heal() {
        CS_CURE_WOUND cure{1, {}};
        for (const auto& [soldier, num] : my<Hospital>().wounded()) cure.army_list.push_back({soldier, num, 0});
        // With nobody wounded there is nothing to ask for.
        if (cure.army_list.empty()) return;
        afford(cure);
        for (const int land : city().lands(BUILD_TYPE::Hospital)) finishAt(land);
    }
    // When his army is a quarter stronger than the monster.
    void hunt() {
        const int level = static_cast<int>(reached(FEAT::MONSTER_LEVEL)) + 1;
        // Before the army is measured, the wounded are healed and the troops from packs added, so
        // that he trains no more than he needs.
        heal();
        openPacks();
        // Integer arithmetic: a monster of 1000 asks for an army of 1250.
        while (my<King>().get(KING_FIGHT_ARMY) < rows<MonsterRow>().require(COMMON_MONSTERS + level).fight * 5 / 4 &&
               !HasFailure())
            train(BUILD_TYPE::FootArmy);
        march(Search_Type::MONSTER, level, MARCH_TYPE::MONSTER);
        // A lost fight leaves the old level here, so defeat shows up at once and not as a later
        // timeout.
        EXPECT_EQ(reached(FEAT::MONSTER_LEVEL), level);
    }

    template <class Task>
    void carryOut(const Task& task) {
        SCOPED_TRACE("task " + std::to_string(task.key));
        // One pass does one errand, then the feat is read again. A task that earlier play has
        // already fulfilled costs nothing.
        for (int tries = 0; reached(task.event, task.subject) < task.value && !HasFailure(); ++tries) {
            ASSERT_LT(tries, MOST_TRIES);
            switch (task.event) {
                case FEAT::BUILDING_COUNT:
                    build(task.subject);
                    break;
                case FEAT::BUILDING_LEVEL:
                    raise(task.subject);
                    break;
                case FEAT::SOLDIERS_TRAINED:
                    // Subject 0 stands for soldiers of any kind, and he takes foot soldiers. The
                    // braces make both sides of the choice an int.
                    train(task.subject ? task.subject : int{BUILD_TYPE::FootArmy});
                    break;
                case FEAT::RESEARCHES:
                    research();
                    break;
                case FEAT::MONSTER_LEVEL:
                    hunt();
                    break;
                case FEAT::GATHERINGS:
                case FEAT::GATHERED:
                    march(Search_Type::FOOD, 3, MARCH_TYPE::COLLECT);
                    break;
                default:
                    my<Feats>().reach(task.event, task.value, task.subject);  // asks for no resources or soldiers
            }
        }
    }

    // Up to the task that asks for this city level.
    void followRoadTo(int level) {
        for (const MainTaskRow& task : rows<MainTaskRow>()) {
            // lastOfRoad outlives the call, so the next chapter goes on behind the last submitted
            // task and none is handed in twice.
            if (task.type != RECOMMENDED || task.key <= lastOfRoad) continue;
            // Checked before each task: once the city has the level, the rest of the road waits
            // for a later chapter.
            if (city().level() >= level || HasFailure()) return;
            carryOut(task);
            EXPECT_EQ(me.ask(CS_SUBMIT_TASK{TASK_TYPE::Main, lastOfRoad = task.key}), 0);
        }
    }
    void finishChapter(int chapter) {
        int end = 0;
        for (const StoryTaskRow& task : rows<StoryTaskRow>()) {
            if (task.chapter != chapter || HasFailure()) continue;
            if (task.type == CHAPTER) {
                // This row is the chapter itself. Its key is kept, as it may be handed in only
                // after the tasks that belong to it.
                end = task.key;
                continue;
            }
            // The palace is not raised directly. He follows the recommended tasks until they have
            // brought it to the level, and so earns their rewards on the way.
            task.subject == BUILD_TYPE::King ? followRoadTo(task.value) : carryOut(task);
            EXPECT_EQ(me.ask(CS_SUBMIT_STORY_TASK{task.key}), 0);
        }
        EXPECT_EQ(me.ask(CS_SUBMIT_STORY_TASK{end}), 0);
    }

    // Where everything takes longer and costs more.
    void expectToKeepAllInLaterGames() {
        // Puts level, power, soldiers, wounded and items into one text, so that a single
        // comparison covers them and a failure shows what differs.
        const auto belongings = [](Player& player) {
            std::string all = "palace " + std::to_string(player.state<City>().level()) + ", power " +
                              std::to_string(player.state<King>().get(KING_FIGHT));
            for (const Soldiers& soldiers : {player.state<Army>().defenders(), player.state<Hospital>().wounded()})
                for (const auto& [soldier, num] : soldiers)
                    all += ", " + std::to_string(num) + " of " + std::to_string(soldier);
            for (const pt_item& item : player.state<Bag>().items())
                all += ", " + std::to_string(item.num) + " of " + std::to_string(item.tid);
            return all;
        };
        const TemporaryFolder folder;
        const std::string file = folder.path() + "world";
        {
            // The inner block ends the journal's life before the second server opens the same
            // file.
            Journal journal(file);
            journal.begin({world.clock.now()}, world.write());
        }
        // The tables have to be changed before the later server is created, so that it starts with
        // the higher times and costs.
        OtherTables tables;
        tables.raise("building_config", "level_up_time", 10);
        tables.raise("army_config", "recruit_speed", 100);
        for (const char* resource : {"wood", "food", "stone", "iron"})
            for (const char* table : {"building_config", "army_config", "science_config"})
                tables.raise(table, resource, 50);
        GameServer later({.startTime = START, .log = server.settings().log, .saveFile = file});
        addFeatures(later);
        // Asks for him by id, as this is another world with its own objects; the player of the
        // first one serves for comparison.
        EXPECT_EQ(belongings(later.world().playerAsked(player.id)), belongings(player));
    }

    int lastOfRoad = 0, gatherings = 0;
};

// He has one builder, no hero, no alliance and no speed-up, so a real player is faster.
TEST_F(LongRoad, TheChaptersAskForNothingThatHeCannotGetInTime) {
    const struct {
        int chapter, mostHours, mostGatherings;
    } stages[] = {{1, 1, 0}, {2, 1, 0}, {3, 2, 0}, {4, 4, 0}, {5, 12, 0}, {6, 48, 5}, {7, 168, 40}};
    for (const auto& [chapter, mostHours, mostGatherings] : stages) {
        SCOPED_TRACE("chapter " + std::to_string(chapter));
        finishChapter(chapter);
        // The next chapter builds on this one, so going on after a failure would only add
        // misleading ones.
        ASSERT_FALSE(HasFailure());
        EXPECT_LE(world.clock.now() - START, mostHours * Calendar::HOUR);
        EXPECT_LE(gatherings, mostGatherings) << "for want of resources";
    }
    expectToKeepAllInLaterGames();
}

}  // namespace
}  // namespace corvanth
