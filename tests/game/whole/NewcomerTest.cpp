// A newcomer in a new world does what guide and tasks tell him, by their buttons. Nothing is given to him but time.
#include "config/ConfigManager.h"
#include "package/land/building/model/BuildModel.h"
#include "package/land/city/view/MainCityUIView.h"
#include "package/top/task/model/TaskModel.h"
#include "protocol/SysProtocol.h"
#include "server/Deeds.h"
#include "server/features/city/City.h"
#include "server/features/feats/Feats.h"
#include "server/features/guide/Guide.h"
#include "server/features/march/MarchDeeds.h"
#include "tests/game/guide/PlayedGuide.h"
#include "tests/game/marches/PlayedMarches.h"
#include "tests/server/features/WeakestLord.h"

namespace corvanth {
namespace {

using namespace TaskDefine;

// The bottom bar, the page of main tasks and the page of the story's chapter, each tapped by more
// than one method.
constexpr const char *MENU = "MainUIBottomView", *MAIN = "TaskMainView", *STORY = "TaskStroyView";
// Passed on both sides of the change from the world to the city, so that neither tap falls into
// the change itself.
constexpr int PAUSE_BETWEEN_SCENES = 3;  // seconds

// Leaves the game first, so that the world is settled and the guide switched on before the
// newcomer enters it. From then on playUntil repeats one errand: back to the city with nothing in
// the way, then a step of the story if it offers one, else a step of the main road. The errands
// touch screens only; the server's state is read to know how long to wait and whom to visit.
struct Newcomer : Following<PlayedMarches> {
    Newcomer() {
        leaveGame();
        server.world().state<Lords>().settle();
        server.world().state<GuideRules>().leadsNewcomers = true;
        // Both listeners hear the deeds of the whole world, so lords are let through. A breach is
        // noted when it happens, and playUntil stops before the next errand.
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
        // At 0.2 seconds a turn this is 600 seconds of running, and two more for each turn that
        // waits on a march.
        constexpr int MOST_TURNS = 3000;
        for (int turn = 0; turn < MOST_TURNS; ++turn) {
            run(0.2f);
            if (!isLed()) return;
            // He is led but has nothing to tap yet, so the guide gets another turn.
            if (!invitation()) continue;
            if (!allAtHome()) pass(2);
            // Asked again, because the wait for a march may have moved the button or taken it
            // away.
            if (const auto at = invitation()) tapAt(*at);
        }
        throw std::runtime_error("the guide does not let go");
    }
    // Does nothing when the screen is not open, so it can follow any step that might bring a
    // promotion.
    void dismissPromotion() {
        if (!isOpen("KingUpgradeView")) return;
        run(2);
        tap("KingUpgradeView", "btn_ok");
        run(0.3f);
    }
    void backToMainScreen() {
        // The guide is obeyed before the first look and again after each turn, as it may open or
        // close screens itself. Each turn goes back by one step, until no covering screen is left.
        for (obeyGuide(); std::ranges::any_of(UI_LIST(), [this](const ScreenRow& row) { return isInTheWay(row); });
             obeyGuide()) {
            dismissPromotion();
            back();
            // Declined, so that going back never agrees to anything on his behalf.
            if (!question().empty()) decline();
        }
    }
    // Screens of the styles NONE and GUIDE do not count: the first would keep backToMainScreen
    // going for ever if they stay open, and the second are obeyGuide's business.
    bool isInTheWay(const ScreenRow& row) {
        const bool covers = row.style != UIStyle::NONE && row.style != UIStyle::GUIDE;
        return covers && isOpen(row.name);
    }
    void backToCity() {
        backToMainScreen();
        // This notice is not closed by him but waited out.
        until([this] { return !isOpen("TipsNotifyMerchantView"); });
        if (scene().isInCity()) return;
        pass(PAUSE_BETWEEN_SCENES);
        tap(MENU, "btnWorld");
        // The scene may already be the city while the loading screen still lies over it, so both
        // are asked.
        until([this] { return scene().isInCity() && !isOpen("LoadingView"); });
        pass(PAUSE_BETWEEN_SCENES);
        backToMainScreen();
    }

    // ---- The city

    void waitForCity() {
        // Takes the latest end among his own jobs, so that nothing is under way when the next
        // errand begins, the dock excepted. With jobs that end in 30 and in 90 seconds it passes
        // 91; with none it passes 1.
        std::int64_t end = now();
        for (const auto& [land, building] : model<BuildModel>().getCityBuildDic()) {
            const Job* job = player().state<City>().jobAt(land);
            if (job && job->isHis && land != landOf(BUILD_TYPE::Dock)) end = std::max<std::int64_t>(end, job->end);
        }
        pass(static_cast<double>(end - now()) + 1);
    }
    // The ring needs a moment to open. If it lacks the option, the ASSERT prints what the screen
    // shows and leaves this method alone; the caller goes on, and playUntil stops at the failure.
    void chooseInRing(int option) {
        run(0.6f);
        const nx::Widget* button = static_cast<MainCityUIView&>(screen("MainCityUIView")).getBtn(option);
        ASSERT_TRUE(button) << text(screen("MainCityUIView").getUI());
        tap(*button);
        obeyGuide();
    }
    // Serves new buildings and higher levels alike, by whichever screen is open. If the guide has
    // already given the order, neither is, and only the wait remains.
    void build() {
        if (isOpen("BuildCreateView")) tap("BuildCreateView", "btn_create");
        if (isOpen("BuildLevUpView")) tap("BuildLevUpView", "btn_levup");
        if (!question().empty()) confirm();
        obeyGuide();
        waitForCity();
    }
    // A trap is made under another option of the ring than soldiers are. The building is tapped
    // once more at the end, when the job is over.
    void train(int barracks) {
        chooseInRing(barracks == BUILD_TYPE::Trap ? BUILD_OPT_TYPE::Build : BUILD_OPT_TYPE::Train);
        slide(widget("ArmyView", "sl_num"), 1);
        tap("ArmyView", "btn_train");
        waitForCity();
        backToMainScreen();
        tapBuilding(landOf(barracks));
    }
    void research() {
        chooseInRing(BUILD_OPT_TYPE::Search);
        if (!player().state<City>().jobAt(landOf(BUILD_TYPE::Academy))) {  // else the guide has begun one
            tap(row("ScienceView", "wt_slots", 0), "wt_filled");
            run(1);
            tap("ScienceUplevel", "btn_research");
        }
        waitForCity();
    }

    // ---- The world

    void setOut() {
        // No question may follow, since an errand that needs a second consent would stop here.
        tap(SETUP, "btn_start");
        EXPECT_EQ(question(), "");
    }
    // One leg at a time, because the guide may step in whenever a march arrives.
    void waitForMarches() {
        while (!allAtHome()) finishLeg(), obeyGuide();
    }
    // The second lets the search's answer come in; the tile is taken from that answer and not from
    // the screen.
    void tapWhatWasFound() {
        run(1);
        const auto found = messages.last<SC_WORLD_SEARCH>();
        tapTile({found.x, found.y});
    }
    // When the search is not open the guide has already sent the troops, and he only waits for
    // them. The same holds for gather.
    void hunt() {
        if (isOpen("SearchView")) {
            tap(row("SearchView", "lv_searchTypeList", "野怪"));
            type("SearchView", "editNum", std::to_string(kingData().monsterlv));
            tap("SearchView", "btn_search");
            tapWhatWasFound();
            tap("MonsterInfoView", "btn_attack");
            setOut();
        }
        waitForMarches();
    }
    void gather() {
        if (isOpen("SearchView")) {
            tap(row("SearchView", "lv_searchTypeList", "农田"));
            tap("SearchView", "btn_search");
            tapWhatWasFound();
            choose(OCCUPY);
            setOut();
        }
        waitForMarches();
    }
    void followMap() {
        tap(row("BagView", "lv_items", "藏宝图·壹"));
        tap("BagView", "btn_use");
        tap("TreasureMapTaskView", "btn_open");
        // Puts away what opening the map has brought up, so that btn_go can be tapped.
        tapBeside();
        tap("TreasureMapTaskView", "btn_go");
        until([this] { return isOpen("MonsterInfoView") && !isOpen("LoadingView"); });
        tap("MonsterInfoView", "btn_attack");
        setOut();
        waitForMarches();
    }
    // Only the way out is finished first. The troops are then called back from their row in the
    // queue, which is done from the world, and only after that can he wait for all to be at home.
    void leaveStronghold() {
        finishLeg();
        backToMainScreen();
        if (scene().isInCity()) enterWorld();
        tap(queueRow(), "wt_btnNode");
        confirm();
        waitForMarches();
    }
    // The change to the world must be over, or the tap would miss the map. The choice of the
    // weakest lord suits the listener that forbids lost fights.
    void tapNeighbour() {
        until([this] { return !scene().isInCity() && !isOpen("LoadingView"); });
        tapTile(weakestLordNear(player())->tile);
    }
    void scout() {
        tapNeighbour();
        choose(INVESTIGAT);
        tap("FightSpyView", "btn_ok");
        waitForMarches();
    }
    void attack() {
        tapNeighbour();
        choose(ATK);
        setOut();
        waitForMarches();
    }

    // ---- Screens

    void joinAlliance() {
        tap("GuildCreateTipsVliew", "btn_close");
        tap(row("GuildListView", "pgv1", "推荐"), "btn_addGuild");
        confirm();
        obeyGuide();
        pass(10);
        tapText("GuildView", "联盟互助");
        EXPECT_GT(rowCount("GuildHelpView", "pgv1"), 0) << "nobody needs him";
    }
    void donate() {
        // Rows count from 0, so this is the second one.
        tap(row("GuildScienceView", "lv1", 1), "lab_name");
        tap("GuildDonateView", "btn_res");
    }
    void openPacks() {
        backToMainScreen();
        tap(MENU, "btnBag");
        backToMainScreen();  // the guide shows him what is new in it
        tap(MENU, "btnBag");
        tapText("BagView", "资源");
        run(0.5f);
        tap("BagView", "btn_useAll");
        tap("TipsUseAllItemView", "btn_ok");
    }
    // For nothing, or else for a token.
    void draw(const std::string& pool) {
        // The pool's name is the beginning of the path: "wt_normal" gives "wt_normal/btn_free"
        // while that is shown, else "wt_normal/sc_single".
        tap("RecruitView", pool + (shows("RecruitView", pool + "/btn_free") ? "/btn_free" : "/sc_single"));
        EXPECT_EQ(question(), "");
        // A new hero has a screen of his own before the awards; other draws go straight to them.
        until([this] { return isOpen("RecruitHeroSuccView") || isOpen("RecruitAwardView"); });
        if (isOpen("RecruitHeroSuccView")) tap("RecruitHeroSuccView", "btn_ok");
        run(3.2f);
        tap("RecruitAwardView", "btn_ok");
    }
    void appoint() {
        if (isOpen("AppointedHeroView")) tap("AppointedHeroView", "btn_oneKey");
    }
    void openDailyBox() {
        tap(row("TaskDailyView", "wt_boxes", 0));
        tap("TaskDailyBoxView", "btn_get");
    }
    void wearWeapon() {
        tap("BagView", "btn_change");
        tap(row("KingEquipBagView", "lv_pieces", 0));
        tap("KingEquipPutInView", "btn_putin");
    }

    // ---- Tasks

    // From where its button has led him.
    void carryOut(int feat, const std::vector<int>& parameter) {
        // The guide may do part of the errand or all of it, which is why several errands look at
        // what is open before they tap.
        obeyGuide();
        switch (feat) {
            case FEAT::BUILDING_LEVEL:
            case FEAT::BUILDING_COUNT:
                return build();
            case FEAT::SOLDIERS_TRAINED:
                // For this feat the first parameter names the barracks; at() throws if the table
                // has none.
                return train(parameter.at(0));
            case FEAT::RESEARCHES:
                return research();
            case FEAT::MONSTER_LEVEL:
                return hunt();
            case FEAT::GATHERINGS:
            case FEAT::GATHERED:
                return gather();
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
            case FEAT::SKILL_DRAWS:
                return draw("wt_skillPage");
            case FEAT::HERO_DRAWS:
                return draw("wt_normal");
            case FEAT::POSTINGS:
                return appoint();
            case FEAT::TREASURE_MAPS:
                return followMap();
            default:
                return;  // the guide has shown it
        }
    }

    // False when the chapter waits for the city to grow.
    bool advanceStory() {
        if (!tasks().getHasPlotTask()) return false;
        const std::vector<StoryTaskVo> list = tasks().getStoryTaskList();
        // Takes the first task that can be collected or worked on. Tasks about the King building
        // are passed over and left to advanceRoad. Of three tasks, one collected, one undone for
        // that building and one undone for another, the third is taken, and its row is 2.
        const auto next = std::ranges::find_if(list, [](const StoryTaskVo& task) {
            const bool isOnTheRoad = Game->Config.getConfig<StoryTaskRow>(task.getId()).subject == BUILD_TYPE::King;
            return task.getCanGet() || (task.getIsUndo() && !isOnTheRoad);
        });
        if (next == list.end() && !tasks().getCurChapterTaskVo().getCanGet()) return false;
        tap("MainUIBottomleftView", "btn_taskbg");
        if (next == list.end()) {
            tap(STORY, "btn_chapter");
            openPacks();
            return true;
        }
        const StoryTaskRow& task = Game->Config.getConfig<StoryTaskRow>(next->getId());
        SCOPED_TRACE(lang(task.name));
        tap(row(STORY, "lv_tasks", static_cast<int>(next - list.begin())),
            next->getCanGet() ? "btn_receive" : "btn_go");
        // The list is a copy, so next still points into it after the tap. A task that was only
        // collected needs no errand.
        if (next->getIsUndo()) carryOut(task.event, task.parameter);
        return true;
    }

    void advanceRoad() {
        tap("MainUIBottomRightCityView", "btn_daily");
        tapText("TaskView", "主线任务");
        // Collecting one may bring up the next already done, so all of them are taken before
        // btn_go is tapped. A promotion in between would cover the button.
        while (tasks().getRecommendTaskVo()->getCanGet()) {
            tap(MAIN, "wt_recommend/btn_receive");
            dismissPromotion();
        }
        const MainTaskRow& task = recommended();
        SCOPED_TRACE(text(MAIN, "wt_recommend/rlab_target"));
        tap(MAIN, "wt_recommend/btn_go");
        carryOut(task.event, task.parameter);
    }

    // Asks before each errand, so nothing is done if the goal is already reached. The limit holds
    // for each call on its own and catches an errand that no longer brings him forward.
    void playUntil(const std::function<bool()>& isThere) {
        constexpr int MOST_ERRANDS = 200;
        for (int errand = 0; !isThere() && !HasFailure(); ++errand) {
            ASSERT_LT(errand, MOST_ERRANDS)
                << "he is stuck in chapter " << tasks().getCurChapterNum() << " at task " << recommended().key;
            backToCity();
            if (!advanceStory()) advanceRoad();
        }
    }
};

TEST_F(Newcomer, TheTasksLeadHimIntoAnAllianceToAFirstVictoryOverALordAndOn) {
    playUntil([this] { return player().state<Feats>().get(Feats::EVER, FEAT::CITIES_SACKED) > 0; });
    // An ASSERT inside playUntil ends only that method, so the test has to stop here by itself.
    ASSERT_FALSE(HasFailure());
    EXPECT_TRUE(kingData().getHasGuild());
    // Measured on the game's clock, which his waits move on.
    EXPECT_LT(now() - SERVER_TIME, Calendar::HOUR) << "though he waits for everything";

    backToMainScreen();
    tapText(MENU, "邮件");  // the caption under the button
    tapText("EmailView", "战斗报告");
    tap(row("EmailFightListView", "lv1", "城池进攻胜利"));
    look("newcomer-report");

    playUntil([] { return tasks().getCurChapterNum() > 6; });
    // The text is put together only on failure, so last is not asked when there was no such
    // message.
    EXPECT_EQ(messages.count<SC_SYS_ERROR>(), 0u) << messages.last<SC_SYS_ERROR>().lan_id;
}

}  // namespace
}  // namespace corvanth
