// A newcomer in a new world does what guide and tasks tell him, by their buttons. Nothing is given to him but time.
#include "config/ConfigManager.h"
#include "package/building/model/BuildModel.h"
#include "package/scene/view/MainCityUIView.h"
#include "package/task/model/TaskModel.h"
#include "protocol/SysProtocol.h"
#include "server/Deeds.h"
#include "server/features/city/City.h"
#include "server/features/guide/Guide.h"
#include "server/features/march/MarchDeeds.h"
#include "tests/game/guide/PlayedGuide.h"
#include "tests/game/marches/PlayedMarches.h"

namespace corvanth {
namespace {

using namespace TaskDefine;

constexpr const char *MENU = "MainUIBottomView", *MAIN = "TaskMainView", *STORY = "TaskStroyView";
constexpr int PAUSE_BETWEEN_SCENES = 3;  // seconds

struct Newcomer : Following<PlayedMarches> {
    Newcomer() {
        leaveGame();
        server.world().state<Lords>().settle();
        server.world().state<GuideRules>().leadsNewcomers = true;
        server.world().listen([](const Deed::Fought& fight) {
            EXPECT_TRUE(fight.player.isLord() || fight.hasWon) << "he was sent into a fight that he could not win";
        });
        server.world().listen([](const Deed::Hospitalized& wounded) {
            EXPECT_TRUE(wounded.player.isLord() || !wounded.died) << "for want of a bed";
        });
        enterGame("newcomer");
    }

    static TaskModel& tasks() { return model<TaskModel>(); }
    static const MainTaskRow& recommended() {
        return Game->Config.getConfig<MainTaskRow>(tasks().getRecommendTaskVo()->getId());
    }

    // ---- What comes between

    void obeyGuide() {
        constexpr int MOST_TURNS = 3000;
        for (int turn = 0; turn < MOST_TURNS; ++turn) {
            run(0.2f);
            if (!isLed()) return;
            if (!invitation()) continue;
            if (!allAtHome()) pass(2);
            if (const auto at = invitation()) tapAt(*at);
        }
        throw std::runtime_error("the guide does not let go");
    }
    void dismissPromotion() {
        if (!isOpen("KingUpgradeView")) return;
        run(2);
        tap("KingUpgradeView", "btn_ok");
        run(0.3f);
    }
    void backToMainScreen() {
        for (obeyGuide(); std::ranges::any_of(UI_LIST(), [this](const ScreenRow& row) { return isInTheWay(row); });
             obeyGuide()) {
            dismissPromotion();
            back();
            if (!question().empty()) decline();
        }
    }
    bool isInTheWay(const ScreenRow& row) {
        const bool covers = row.style != UIStyle::NONE && row.style != UIStyle::GUIDE;
        return covers && isOpen(row.name);
    }
    void backToCity() {
        backToMainScreen();
        if (scene().isInCity()) return;
        pass(PAUSE_BETWEEN_SCENES);
        tap(MENU, "btnWorld");
        until([this] { return scene().isInCity() && !isOpen("LoadingView"); });
        pass(PAUSE_BETWEEN_SCENES);
        backToMainScreen();
    }

    // ---- The city

    void waitForCity() {
        std::int64_t end = now();
        for (const auto& [land, building] : model<BuildModel>().getCityBuildDic()) {
            const Job* job = player().state<City>().jobAt(land);
            if (job && job->isHis && land != landOf(BUILD_TYPE::Dock)) end = std::max<std::int64_t>(end, job->end);
        }
        pass(static_cast<double>(end - now()) + 1);
    }
    void chooseInRing(int option) {
        run(0.6f);
        const nx::Widget* button = static_cast<MainCityUIView&>(screen("MainCityUIView")).getBtn(option);
        ASSERT_TRUE(button) << text(screen("MainCityUIView").getUI());
        tap(*button);
        obeyGuide();
    }
    void build() {
        if (isOpen("BuildCreateView")) tap("BuildCreateView", "btn_create");
        if (isOpen("BuildLevUpView")) tap("BuildLevUpView", "btn_levup");
        obeyGuide();
        waitForCity();
    }
    void train(int barracks) {
        chooseInRing(BUILD_OPT_TYPE::Train);
        tap("ArmyView", "btn_train");
        waitForCity();
        backToMainScreen();
        tapBuilding(landOf(barracks));
    }

    // ---- The world

    void setOut() {
        tap(SETUP, "btn_start");
        EXPECT_EQ(question(), "");
    }
    void waitForMarches() {
        while (!allAtHome()) finishLeg(), obeyGuide();
    }
    void tapWhatWasFound() {
        run(1);
        const auto found = messages.last<SC_WORLD_SEARCH>();
        tapTile({found.x, found.y});
    }
    void hunt() {
        if (isOpen("SearchView")) {
            type("SearchView", "editNum", std::to_string(kingData().monsterlv));
            tap("SearchView", "btn_search");
            tapWhatWasFound();
            tap("MonsterInfoView", "btn_attack");
            setOut();
        }
        waitForMarches();
    }
    void leaveStronghold() {
        finishLeg();
        backToMainScreen();
        if (scene().isInCity()) enterWorld();
        tap(queueRow(), "wt_btnNode");
        confirm();
        waitForMarches();
    }
    void scout() {
        tapWhatWasFound();
        choose(INVESTIGAT);
        tap("FightSpyView", "btn_ok");
        waitForMarches();
    }
    void attack() {
        tapWhatWasFound();
        choose(ATK);
        setOut();
        waitForMarches();
    }

    // ---- Screens

    void joinAlliance() {
        tap("GuildCreateTipsVliew", "btn_join");
        tap(row("GuildListView", "pgv1", "推荐"), "btn_addGuild");
        confirm();
    }
    void donate() {
        tap(row("GuildScienceView", "lv1", 1), "lab_name");
        tap("GuildDonateView", "btn_res");
    }
    void useItem() {
        tap(row("BagView", "lv_items", "木材"));
        tap("BagView", "btn_use");
        if (isOpen("ShopBuyTipsView")) tap("ShopBuyTipsView", "btn_buy");
    }
    void openDailyBox() {
        tap(row("TaskDailyView", "wt_boxes", 0));
        tap("TaskDailyBoxView", "btn_get");
    }
    void wearWeapon() {
        tap("KingEquipView", "wt_equip1");
        tap(row("KingEquipView", "lv_spares", 0));
        tap("KingEquipPutInView", "btn_putin");
    }

    // ---- Tasks

    // From where its button has led him.
    void carryOut(int feat, const std::vector<int>& parameter) {
        obeyGuide();
        switch (feat) {
            case FEAT::BUILDING_LEVEL:
            case FEAT::BUILDING_COUNT:
                return build();
            case FEAT::SOLDIERS_TRAINED:
                return train(parameter.at(0));
            case FEAT::RESEARCHES:
                return chooseInRing(BUILD_OPT_TYPE::Search), waitForCity();
            case FEAT::MONSTER_LEVEL:
                return hunt();
            case FEAT::GATHERINGS:
                return waitForMarches();
            case FEAT::STRONGHOLDS_TAKEN:
                return leaveStronghold();
            case FEAT::SCOUTINGS:
                return scout();
            case FEAT::CITIES_SACKED:
                return attack();
            case FEAT::GUILDS_JOINED:
                return joinAlliance();
            case FEAT::DONATIONS:
                return donate();
            case FEAT::DAILY_BOXES:
                return openDailyBox();
            case FEAT::EQUIPMENT_WORN:
                return wearWeapon();
            default:
                return;  // the guide has shown it
        }
    }

    // False when the chapter waits for the city to grow.
    bool advanceStory() {
        if (!tasks().getHasPlotTask()) return false;
        const std::vector<StoryTaskVo> list = tasks().getStoryTaskList();
        const auto next = std::ranges::find_if(list, [](const StoryTaskVo& task) {
            const bool isOnTheRoad = Game->Config.getConfig<StoryTaskRow>(task.getId()).event == FEAT::BUILDING_LEVEL;
            return task.getCanGet() || (task.getIsUndo() && !isOnTheRoad);
        });
        if (next == list.end() && !tasks().getCurChapterTaskVo().getCanGet()) return false;
        tap("MainUIBottomleftView", "btn_taskbg");
        if (next == list.end()) return tap(STORY, "btn_chapter"), true;
        const StoryTaskRow& task = Game->Config.getConfig<StoryTaskRow>(next->getId());
        SCOPED_TRACE(lang(task.name));
        tap(row(STORY, "lv_tasks", static_cast<int>(next - list.begin())),
            next->getCanGet() ? "btn_receive" : "btn_go");
        if (next->getIsUndo()) carryOut(task.event, task.parameter);
        return true;
    }

    void advanceRoad() {
        tap("MainUIBottomRightCityView", "btn_daily");
        tapText("TaskView", "主线任务");
        while (tasks().getRecommendTaskVo()->getCanGet()) {
            if (recommended().event == FEAT::CITIES_SACKED) return void(hasSackedACity = true);
            tap(MAIN, "wt_recommend/btn_receive");
            dismissPromotion();
        }
        const MainTaskRow& task = recommended();
        SCOPED_TRACE(text(MAIN, "wt_recommend/rlab_target"));
        tap(MAIN, "wt_recommend/btn_go");
        carryOut(task.event, task.parameter);
    }

    bool hasSackedACity = false;
};

TEST_F(Newcomer, TheTasksLeadHimIntoAnAllianceAndToAFirstVictoryOverALord) {
    constexpr int MOST_ERRANDS = 70, LONGEST = 3600;
    for (int errand = 0; errand < MOST_ERRANDS && !hasSackedACity && !HasFailure(); ++errand) {
        backToCity();
        if (!advanceStory()) advanceRoad();
    }
    ASSERT_TRUE(hasSackedACity) << "he is stuck at task " << recommended().key;
    EXPECT_TRUE(kingData().getHasGuild());
    EXPECT_EQ(tasks().getCurChapterNum(), 4);
    EXPECT_LT(now() - SERVER_TIME, LONGEST) << "though he waits for everything";
    EXPECT_EQ(messages.count<SC_SYS_ERROR>(), 0u) << messages.last<SC_SYS_ERROR>().lan_id;

    backToMainScreen();
    tapText(MENU, "邮件");  // the caption under the button
    tapText("EmailView", "战斗报告");
    tap(row("EmailFightListView", "lv1", "城池进攻胜利"));
    look("newcomer-report");
}

}  // namespace
}  // namespace corvanth
