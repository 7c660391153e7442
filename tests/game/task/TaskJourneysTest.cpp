// Tasks and the story by taps, against the local server.
#include "config/ConfigManager.h"
#include "package/common/items/PropsController.h"
#include "package/goods/bag/model/BagModel.h"
#include "package/land/building/model/BuildModel.h"
#include "package/top/task/TaskController.h"
#include "protocol/TaskProtocol.h"
#include "server/features/feats/Feats.h"
#include "server/features/task/MainTasks.h"
#include "tests/game/guide/PlayedGuide.h"
#include "tests/game/marches/PlayedMarches.h"

namespace corvanth {
namespace {

using namespace TaskDefine;

constexpr const char *ENTRY = "MainUIBottomleftView", *BUTTONS = "MainUIBottomRightCityView", *MAIN = "TaskMainView",
                     *DAILY = "TaskDailyView", *STORY = "TaskStroyView";

struct TaskJourneys : Following<PlayedMarches> {
    static TaskModel& tasks() { return model<TaskModel>(); }
    static int owned(int item) { return model<BagModel>().getBagItemNumByTID(item).num; }

    void openMainTasks() {
        tap(BUTTONS, "btn_daily");
        tapText("TaskView", "主线任务");
    }
    void openStory() { tap(ENTRY, "btn_taskbg"); }
    // The caller goes on from wherever the link leads, usually with followFinger or
    // buildWhatIsOffered.
    void follow(std::string_view task) {
        openStory();
        tap(row(STORY, "lv_tasks", task), "btn_go");
        run(0.6f);
    }
    void chooseInRing(int type, int option) { tapBuilding(landOf(type), option); }
    // Serves links, the idle builder and a pointing finger alike. The create view is followed by
    // the level-up view, where the work is started, and the ten seconds at the end let it finish,
    // because callers use or count the new building right after.
    void buildWhatIsOffered() {
        if (!isOpen("BuildCreateView")) followFinger();  // some links point at the plot first
        run(0.6f);
        tap("BuildCreateView", "btn_create");
        tap("BuildLevUpView", "btn_levup");
        pass(10);
    }
    // Ends the current chapter without playing it: the server is told that the tasks' goals are
    // reached, the tasks are submitted one by one, and the chapter's own id goes last. Castle
    // tasks are not helped along, so the caller must have raised the city far enough with gm
    // first.
    void finishChapter() {
        for (const StoryTaskVo& task : tasks().getStoryTaskList()) {
            const StoryTaskRow& row = Game->Config.getConfig<StoryTaskRow>(task.getId());
            if (row.subject != BUILD_TYPE::King) player().state<Feats>().reach(row.event, row.value, row.subject);
            sendMsg(CS_SUBMIT_STORY_TASK{task.getId()});
        }
        sendMsg(CS_SUBMIT_STORY_TASK{tasks().getCurChapterTaskId()});
        settle();
        // The wait ends on an invitation or when nobody leads any longer. If the guide is silent
        // by then the loop body is not entered; otherwise a followed finger is followed by another
        // wait.
        const auto isWaiting = [this] { return invitation() || !isLed(); };
        for (until(isWaiting); isLed(); until(isWaiting)) followFinger();  // past the card and what is said to it
    }
};

TEST_F(TaskJourneys, TheRecommendedTaskLeadsToItsPlaceAndIsClaimed) {
    openMainTasks();
    EXPECT_EQ(text(MAIN, "wt_recommend/rlab_target"), "建造1座农田");
    tap(MAIN, "wt_recommend/btn_go");
    EXPECT_FALSE(isOpen("TaskView"));
    buildWhatIsOffered();
    EXPECT_EQ(text(BUTTONS, "btn_daily/lab_count"), "1");

    openMainTasks();
    const std::int64_t wood = kingData().wood;
    tap(MAIN, "wt_recommend/btn_receive");
    EXPECT_EQ(kingData().wood, wood + Game->Config.getConfig<MainTaskRow>(1001).wood);
    EXPECT_EQ(text(MAIN, "wt_recommend/rlab_target"), "建造1座伐木场");

    // Taps have built one farm, so the claim for two farms rests on what this command sets up.
    gm("city 2");
    tap(row(MAIN, "lv_tasks", "建造2座农田"), "img_task");
    EXPECT_EQ(rowCount("TaskMainDetailView", "lv_awards"), 4);
    tap("TaskMainDetailView", "btn_get");
    EXPECT_FALSE(isOpen("TaskMainDetailView"));
    // The claimed task gives way to its successor, which asks for four farms. Rows that can be
    // claimed stand first, and those that still offer the way there stand last.
    EXPECT_THAT(rowTexts(MAIN, "lv_tasks"), testing::Contains(HasSubstr("建造4座农田")));
    EXPECT_THAT(rowTexts(MAIN, "lv_tasks").front(), HasSubstr("领取"));
    EXPECT_THAT(rowTexts(MAIN, "lv_tasks").back(), HasSubstr("前往"));
}

// Plays the four tasks in turn: castle, soldiers, recruiting and a monster. The limit is in game
// time, so the seconds given to pass count towards it. Of the 900 allowed, building and training
// take 10 + 10 + 10 + 60 = 90, and marches and waits share the rest.
TEST_F(TaskJourneys, ANewPlayerFinishesTheFirstChapterWithinAQuarterOfAnHour) {
    const std::int64_t begin = now();
    EXPECT_EQ(text(ENTRY, "btn_taskbg"), "第1章 桃园结义(0/4)");
    tap("MainUIBuildtoolView", "wt_build1");  // an idle builder leads to the recommended farm
    buildWhatIsOffered();
    follow("王城");
    followFinger();
    tap("BuildLevUpView", "btn_levup");
    pass(10);
    Game->UI.closeAllDialogOpenUI();

    follow("士兵");
    buildWhatIsOffered();
    chooseInRing(BUILD_TYPE::FootArmy, BUILD_OPT_TYPE::Train);
    type("ArmyView", "wt_count/lab_num", "20");
    tap("ArmyView", "btn_train");
    pass(60);
    tapBuilding(landOf(BUILD_TYPE::FootArmy));

    follow("招募");
    tap("RecruitView", "wt_normal/btn_free");
    if (isOpen("RecruitHeroSuccView")) tap("RecruitHeroSuccView", "btn_ok");
    run(3.2f);
    tap("RecruitAwardView", "btn_ok");
    back();

    follow("野怪");
    followFinger();
    // The link must open the search, but the fight uses a monster that plant supplies, so the rest
    // does not hang on what a search would find.
    ASSERT_TRUE(isOpen("SearchView"));
    back();
    scene().gotoTilePoint(plant(SceneDefine::Search_Type::MONSTER), true);
    until([this] { return isOpen("MonsterInfoView"); });
    tap("MonsterInfoView", "btn_attack");
    tap(SETUP, "btn_start");
    finishLeg();
    run(3.4f);
    Game->UI.closeAllDialogOpenUI();
    enterCity();

    EXPECT_EQ(text(ENTRY, "rlbl_taskContent"), "桃园结义(4/4)");
    openStory();
    for (int task = 0; task < 4; ++task) {
        // Checked before each claim: with task at 3, three awards are taken and the chapter button
        // must still be off. A claimed row keeps its index, which is why the tick is looked for in
        // the same row.
        EXPECT_FALSE(widget(STORY, "btn_chapter").getEnabled());
        tap(row(STORY, "lv_tasks", task), "btn_receive");
        if (isOpen("KingUpgradeView")) Game->UI.closeUI("KingUpgradeView");
        EXPECT_TRUE(shows(row(STORY, "lv_tasks", task), "img_tick"));
    }
    look("TaskStroyView-done");
    tap(STORY, "btn_chapter");
    EXPECT_EQ(owned(142002), 1);
    EXPECT_THAT(text(ENTRY, "btn_taskbg"), HasSubstr("第2章 黄巾之乱"));
    EXPECT_LT(now() - begin, 15 * 60);
}

// Castle level 3 is enough for two chapters, and the third wants level 4. Until then the entry
// shows a notice about it, and the recommended main task in place of the story.
TEST_F(TaskJourneys, ALockedChapterIsAnnouncedAndGivesWayToTheMainTasks) {
    gm("city 3");
    finishChapter();
    finishChapter();
    Game->UI.closeAllDialogOpenUI();
    run(5);  // the awards have flown by
    EXPECT_EQ(text(ENTRY, "rlblNoticeContent"), "讨伐董卓(王城4级解锁)");
    EXPECT_EQ(text(ENTRY, "rlbl_taskContent"), "建造1座农田");
    look("task-notice");
    tap(ENTRY, "rlblNoticeContent");
    EXPECT_EQ(text(STORY, "lab_lock"), "王城升级至4级后解锁该篇章");
    EXPECT_FALSE(shows(STORY, "lv_tasks"));
    EXPECT_TRUE(shows(STORY, "wt_tasksTitle"));
    EXPECT_FALSE(shows(STORY, "wt_rewardTitle"));
    look("TaskStroyView-locked");
    back();

    for (const float place : {-120.f, 125.f}) {
        tap(ENTRY, "btn_narrow");
        run(0.3f);
        EXPECT_FLOAT_EQ(widget(ENTRY, "btn_notice").getX(), place);
    }
    // The helper taps the same button as before, but while the chapter is locked it leads to the
    // main tasks. After level 4 the same tap opens the story again.
    openStory();
    EXPECT_TRUE(isOpen(MAIN));
    back();
    gm("city 4");
    EXPECT_FALSE(shows(ENTRY, "wt_notice"));
    openStory();
    EXPECT_EQ(rowCount(STORY, "lv_tasks"), 5);
    look("TaskStroyView-third");
}

TEST_F(TaskJourneys, DailyTasksOpenABoxAndMidnightBringsNewOnes) {
    tap(BUTTONS, "btn_daily");
    constexpr float PLACES[] = {90.96f, 140.24f, 201.84f, 275.76f, 362, 460.56f, 559.12f, 670};
    // The places are for a root 720 wide. Extra width is shared out in proportion along a bar from
    // 54 to 670, which is 616 long. On a root of 820 wider is 100, so the first box moves by 100 *
    // 36.96 / 616 = 6 to 96.96, and the last by the full 100 to 770.
    const float wider = screen(DAILY).root().getWidth() - 720;  // than a phone
    for (int box = 0; box < std::ssize(PLACES); ++box)
        EXPECT_NEAR(row(DAILY, "wt_boxes", box).getX(), PLACES[box] + wider * (PLACES[box] - 54) / 616, 0.01f);
    tap(row(DAILY, "wt_boxes", 0));
    EXPECT_FALSE(shows("TaskDailyBoxView", "btn_get"));
    tap("TaskDailyBoxView", "btn_iknow");
    tap(row(DAILY, "lv_tasks", "升级建筑"), "img_task");
    tap("TaskDailyDetailView", "btn_go");
    EXPECT_FALSE(isOpen("TaskView") || isOpen("TaskDailyDetailView"));
    buildWhatIsOffered();
    chooseInRing(BUILD_TYPE::King, BUILD_OPT_TYPE::LevelUp);
    tap("BuildLevUpView", "btn_levup");
    pass(10);
    Game->UI.closeAllDialogOpenUI();

    tap(BUTTONS, "btn_daily");
    // Two upgrades at 15 points make 30: the building just put up counts as one and the castle as
    // the other. That is enough for the first box.
    EXPECT_EQ(text(DAILY, "lab_points"), "30");
    look("TaskDailyView-ripe");
    EXPECT_EQ(rowTexts(DAILY, "lv_tasks").back(), "升级建筑 活跃度 每次 +15 2/2 已完成");
    const int packs = owned(110102);
    tap(row(DAILY, "wt_boxes", 0));
    tap("TaskDailyBoxView", "btn_get");
    EXPECT_EQ(owned(110102), packs + 1);
    EXPECT_TRUE(tasks().getDailyBoxList().at(1).isGeted());

    // Stops exactly on midnight, where the old day is still on show. One second more closes the
    // daily page, while TaskView stays and can be tapped; points and boxes then start anew.
    pass(static_cast<double>(player().world.calendar.nextDay() - now()));
    EXPECT_EQ(text(DAILY, "lab_time"), "00:00后刷新");
    pass(1);
    EXPECT_FALSE(isOpen(DAILY));
    tapText("TaskView", "日常任务");
    EXPECT_EQ(text(DAILY, "lab_points"), "0");
    EXPECT_TRUE(tasks().getDailyBoxList().at(1).isNoFinish());
}

TEST_F(TaskJourneys, AClaimWhoseAnswerWasLostLeavesNoStaleTask) {
    gm("city 2");
    // The line goes first and the claim is made in the server's state, so the client does not hear
    // of it. It has to learn from the reconnection that 1001 is gone and 1002 is recommended.
    player().dropLine();
    player().state<MainTasks>().claim(1001);
    untilGameStart();
    settle();
    EXPECT_EQ(tasks().getRecommendTaskVo()->getId(), 1002);
}

TEST_F(TaskJourneys, LargeAwardsAreWrittenBriefly) {
    constexpr int GREAT_TASK = 2005;
    hear(SC_UPDATE_MAIN_TASK{{{GREAT_TASK, 1, 0}}});
    openMainTasks();
    // The row is looked up by the short form, 2万 for 20000, so a list that wrote the number out
    // would already fail here.
    nx::Widget& task = row(MAIN, "lv_tasks", "2万");
    look("TaskMainView-rich");
    tap(task, "img_task");
    EXPECT_THAT(text("TaskMainDetailView", "lv_awards"), HasSubstr("X2万"));
    look("TaskMainDetailView-rich");
}

TEST_F(TaskJourneys, WithoutTasksThePageSaysSo) {
    openMainTasks();
    SC_UPDATE_MAIN_TASK allGone;
    for (const MainTaskRow& task : Game->Config.getConfig<MainTaskRow>()) allGone.delete_list.push_back(task.key);
    hear(allGone);
    run(0.1f);
    EXPECT_FALSE(shows(MAIN, "wt_head"));
    EXPECT_NE(text(MAIN, "lv_tasks").find("暂无任务"), std::string::npos);
    look("TaskMainView-empty");
}

TEST_F(TaskJourneys, UnknownIdsAreSkippedAndTheRestIsApplied) {
    // Where a list holds both, the unknown id comes before the known one, so a loop that gave up
    // at the first unknown would lose the rest: 78 before 1001, 99 before 8, 77 before 100001.
    hear(SC_UPDATE_MAIN_TASK{{{77, 1, 0}}, {{78, 1, 0}, {1001, TASK_STATE::FinishNoGet, 9}}, {79}});
    hear(SC_DAILY_TASK_INFO{600, {{99, 2}, {8, 2}}, {{77, 1, 0}, {100001, 1, 5}}});
    hear(SC_STORY_TASK_INFO{1004, 8, 1, 1, {{77, 2, 0}, {1001, 2, 2}}});
    for (const char* words : {"task_config has no row 78", "task_config has no row 77", "has no row 99"})
        claimError(words);
    // The message says 9 but the task asks for one farm, so the count is capped at 1.
    EXPECT_EQ(tasks().getRecommendTaskVo()->getCurNum().count, 1);
    EXPECT_EQ(tasks().getMainTaskCanGetNum() + tasks().getDailyTaskCanGetNum(), 2);
    EXPECT_EQ(tasks().getDailyTaskList().back().getId(), 100001);
    EXPECT_EQ(tasks().getStoryTaskCanGetNum(), 1);
}

TEST_F(TaskJourneys, ATitleCardTakesNoTapAndCallsBackOnceWhenItHasClosed) {
    for (const auto& [card, seconds] : {std::pair{7, 7.6f}, std::pair{9, 9.6f}}) {
        int calls = 0;
        // One number tells both count and moment: 1 is a single call with the card closed, 2 would
        // be two calls, 100 one made while it was still open. For card 7 it is 0 after 7.4 seconds
        // and 1 after 7.8.
        ctrl<TaskController>().openTaskToggleView(card, [&] { calls += isOpen("TaskToggleView") ? 100 : 1; });
        run(seconds - 0.2f);
        EXPECT_EQ(calls, 0);
        run(0.4f);
        EXPECT_EQ(calls, 1);
    }
    ctrl<TaskController>().openTaskToggleView(9);
    tapBeside();
    back();
    EXPECT_TRUE(isOpen("TaskToggleView"));
}

TEST_F(TaskJourneys, EveryChapterHasItsPageAndItsCard) {
    gm("city 30");
    for (int chapter = 1; chapter <= 8; ++chapter) {
        Game->UI.closeAllDialogOpenUI();
        ASSERT_EQ(tasks().getCurChapterNum(), chapter);
        openStory();
        look("TaskStroyView-chapter" + std::to_string(chapter));
        back();
        finishChapter();
        until([this] { return !isOpen("TipsFlyBagPopView") && !isOpen("TipsAttrUpView"); });
    }
    for (const InsetRow& card : Game->Config.getConfig<InsetRow>()) {
        ctrl<TaskController>().openTaskToggleView(card.key);
        run(card.words.empty() ? 4.9f : 6.2f);
        look("TaskToggleView-card" + std::to_string(card.key));
        until([this] { return !isOpen("TaskToggleView"); });
    }
}

TEST_F(TaskJourneys, EveryTaskHasItsIconAndALinkThatLeadsSomewhere) {
    gm("city 15");
    joinAllianceOf("曹操");
    pass(3600);                                             // for a harvest
    std::map<std::pair<int, int>, std::vector<int>> links;  // one for each link and building
    std::set<int> icons;
    // The key is the link and its first parameter, or 0 if there is none. try_emplace keeps the
    // first row for a key, so tasks that share a link to the same building are tried once, and
    // rows with jump 0 add nothing.
    const auto note = [&](const auto& row) {
        if (row.jump) links.try_emplace({row.jump, row.parameter.empty() ? 0 : row.parameter[0]}, row.parameter);
    };
    for (const MainTaskRow& row : Game->Config.getConfig<MainTaskRow>()) note(row), icons.insert(row.icon);
    for (const DailyTaskRow& row : Game->Config.getConfig<DailyTaskRow>()) note(row), icons.insert(row.icon);
    for (const StoryTaskRow& row : Game->Config.getConfig<StoryTaskRow>()) note(row);

    openMainTasks();
    for (const int icon : icons) {
        screen(MAIN).setImage("wt_recommend/img_task", PathUtil::getTaskItemIcon(icon));
        run(0.05f);
    }
    back();
    for (const auto& [key, parameter] : links) {
        tapBeside();
        ctrl<PropsController>().openSkipLink(key.first, parameter);
        settle();
        run(0.2f);
        EXPECT_EQ(lastToast(), "") << "link " << key.first << " to " << key.second;
        until([this] { return !isOpen("LoadingView") && !isOpen("GuideView") && !isOpen("GuideLinkView"); });
        Game->UI.closeAllDialogOpenUI();
        // A link may end on the world map, and the next one must start from the city again.
        if (!scene().isInCity()) enterCity();
    }
}

}  // namespace
}  // namespace corvanth
