/*
 * Plays the newcomer's guide to its end, with answers that come at once or late. Guided::follow()
 * is the engine of most tests: it runs frames, finds the place where the guide wants a tap, taps
 * it and counts, until the guide has let go. The tests then compare the number of taps, the
 * messages sent and the entries that the server keeps as done. Tests of single entries first call
 * growTo(), which finishes the opening chain, and then start an entry or do what sets it off.
 */
#include <gmock/gmock.h>

#include <algorithm>
#include <set>

#include "config/defines/BuildDefine.h"
#include "config/defines/ItemDefine.h"
#include "config/rows/GuideRows.h"
#include "config/rows/ItemRows.h"
#include "package/common/global/model/GameData.h"
#include "package/common/global/model/KingData.h"
#include "package/common/items/PropsController.h"
#include "package/goods/recruit/RecruitController.h"
#include "package/land/building/BuildController.h"
#include "package/land/scene/SceneController.h"
#include "package/land/science/ScienceController.h"
#include "package/top/guide/GuideController.h"
#include "package/top/guide/GuideTours.h"
#include "package/top/task/model/TaskModel.h"
#include "platform/device/Clock.h"
#include "protocol/GuildProtocol.h"
#include "protocol/HeroProtocol.h"
#include "protocol/MainCityProtocol.h"
#include "protocol/SysProtocol.h"
#include "protocol/TaskProtocol.h"
#include "protocol/WorldProtocol.h"
#include "server/features/bag/Bag.h"
#include "server/features/guide/Guide.h"
#include "server/features/guild/Guilds.h"
#include "server/features/king/King.h"
#include "server/features/lords/Lords.h"
#include "tests/game/guide/PlayedGuide.h"

namespace corvanth {
namespace {

using namespace GuideDefine;

// At once, and from a plain server whose answers take as many seconds.
struct Guided : Following<>, testing::WithParamInterface<float> {
    Guided() {
        // The rule has to stand before the player enters, since the guide starts with a newcomer's
        // entry.
        server.world().state<GuideRules>().leadsNewcomers = true;
        enterGame();
        if (!GetParam()) return;
        // The parameter is the time for question and answer together, so each way gets half: 4
        // makes two seconds there and two back. Zero leaves the line as it is.
        slowLine(GetParam() / 2);
        plainServer();
    }

    // Until the guide lets go. `interrupt` comes once at each place where it asks for a tap.
    int follow(const std::string& pictures = {}, const std::function<void()>& interrupt = {}) {
        // At 0.2 seconds a turn this allows 600 seconds of frames, after which the guide counts as
        // stuck.
        constexpr int MOST_TURNS = 3000;
        std::set<std::string> interrupted;
        std::string step;
        int taps = 0, tapsInStep = 0;
        for (int turn = 0; turn < MOST_TURNS; ++turn) {
            run(0.2f);
            if (hasLetGo()) return taps;
            if (!invitation()) continue;
            const GuideSubVo* running = guide().getCurStep();
            // No step may be running while a screen still waits for a tap. The label is then empty
            // instead of reading through a null pointer.
            const std::string now =
                running ? std::to_string(running->getId()) + "-" + std::to_string(running->getStepIndex()) : "";
            // The counter starts anew with a new step. It tells apart several taps that one step
            // asks for.
            if (std::exchange(step, now) != now) tapsInStep = 0;
            // The key joins step and tap, such as "12-1/0" for the first tap of step 12-1.
            // insert() succeeds just once for a key, so a place that comes again after the
            // interruption is tapped and the guide gets on.
            if (interrupt && interrupted.insert(step + "/" + std::to_string(tapsInStep)).second) {
                interrupt();
                // Forgetting the step makes the counter start at zero when the guide takes the
                // step up again. The way then leads through places already in the set, until a new
                // one is reached.
                step.clear();
                continue;
            }
            // Frames do not move the date, so a second is passed before a tap; otherwise buttons
            // that rest for a time by the date would ignore it.
            pass(1);
            // Counting from 100 keeps the numbers three digits long, so that the pictures sort in
            // the order of the taps.
            if (!pictures.empty()) look(pictures + "-" + std::to_string(100 + taps));
            // The invitation may have gone while the second passed and the picture was taken.
            // Tapping without asking again would read an empty optional.
            if (!invitation()) continue;
            tapAt(*invitation());
            EXPECT_EQ(question(), "") << "at " << step;
            ++taps, ++tapsInStep;
        }
        throw std::runtime_error("the guide does not end; it stands at " + step);
    }

    // For good, and not only until the next answer.
    bool hasLetGo() {
        // A guide that seems to have ended may be waiting for an answer that brings its next step.
        // So what is under way is let in first, and then the question is put once more.
        if (!isLed()) settle();
        return !isLed();
    }

    void expectFirstChapterPlayed() {
        pass(60);  // for an upgrade whose free finish went with the line
        settle();
        const BuildModel& city = model<BuildModel>();
        for (const auto& [type, level] :
             {std::pair<int, int>{BUILD_TYPE::King, 3}, {23, 2}, {24, 1}, {16, 2}, {10, 2}}) {
            // One building of the type is required before the next line reads through the pointer
            // to it. It also shows that no repeated order has built a second one.
            ASSERT_EQ(city.getBuildVosByBuildType(type).size(), 1u) << type;
            EXPECT_EQ(city.getBuildVoByBuildType(type)->getBuildLev(), level) << type;
        }
        EXPECT_EQ(model<TaskModel>().getCurChapterNum(), 2) << "which takes soldiers, a hero and a victory";
        // Exactly one march may have gone out, even if the line dropped or the game was left while
        // it was being sent.
        EXPECT_EQ(messages.count<CS_WORLD_MARCH>(), 1u);
        for (const SC_SYS_ERROR& refusal : messages.all<SC_SYS_ERROR>())
            ADD_FAILURE() << "refused: " << refusal.cmd << " with text " << refusal.lan_id;
        EXPECT_FALSE(player().state<Guide>().isLed());
    }

    // Past the chain, with all side entries open but those that greet him in the city.
    void growTo(int level) {
        // The guide is switched off first, so that neither the completed entries nor the rising
        // level start anything. It is switched on again once the greetings are marked as done too;
        // a test that wants one of them starts it by hand.
        guide().setCloseNewerGuide();
        for (const GuideRow& row : game->Config.getConfig<GuideRow>())
            if (row.triggerType == TriggerType::ForceLineType) guide().reqGuideComplete(row.key);
        gm("city " + std::to_string(level));
        for (const int greeting : {104, HOSPITAL_POST}) guide().reqGuideComplete(greeting);
        guide().reOpenNewerGuide();
        game->UI.closeAllDialogOpenUI();
        pass(5);
    }

    void start(int entry) { guide().startOneGuide(model<GuideModel>().getGuideVoById(entry)); }
    bool isKept(int entry) {
        // The list is asked for anew, so that the answer shows what the server has stored and not
        // what the client believes.
        guide().reqGuideInfo();
        settle();
        return std::ranges::any_of(messages.last<SC_GUIDE_INFO>().idList, [entry](int id) { return id == entry; });
    }
    void drawHero() {
        // The request skips the recruiting screen but its answer still opens the views of success,
        // which are closed so that they do not cover the guide.
        player().ask(CS_RECRUIT_HERO{2, 1});
        until([this] { return isOpen("RecruitHeroSuccView"); });  // on a slow line it comes late
        for (const auto name : {"RecruitHeroSuccView", "RecruitAwardView"}) game->UI.closeUI(name);
    }
};

TEST_P(Guided, TheFingerLeadsThroughTheFirstChapter) {
    server.world().state<Lords>().settle();
    ASSERT_TRUE(isOpen("GuideTalkView"));
    // The back key must not bring up a question while the guide talks.
    back();
    EXPECT_EQ(question(), "");
    follow("guide");
    expectFirstChapterPlayed();
    // The expected number comes from the tables: two chain rows with 3 and 4 steps would make 7.
    // Equality means that no step went unreported and none was reported twice.
    std::size_t steps = 0;
    for (const GuideRow& row : game->Config.getConfig<GuideRow>())
        if (row.triggerType == TriggerType::ForceLineType) steps += row.step.size();
    EXPECT_EQ(messages.count<CS_GUIDE_DETAIL>(), steps);
    EXPECT_TRUE(isOpen("KingUpgradeView")) << "held back until now";
}

TEST_P(Guided, GoesOnAfterTheLineDropsAtEveryStep) {
    follow({}, [this] { dropLine(); });
    expectFirstChapterPlayed();
}

TEST_P(Guided, GoesOnAfterTheGameIsLeftAtEveryStep) {
    follow({}, [this] {
        leaveGame();
        enterGame();
    });
    expectFirstChapterPlayed();
}

// Taps as soon as there is something to tap, while the date goes on with the frames.
struct QuicklyGuided : Guided {
    void followQuickly() {
        constexpr float TURN = 0.1f;
        // Fifteen minutes in turns of a tenth of a second, 9000 in all.
        constexpr int LONGEST = 15 * 60 * 10;  // turns
        for (int turn = 0; turn < LONGEST; ++turn) {
            // The device, the server and the frames advance by the same amount. Here the date
            // moves with each turn, whereas follow() moves it just before a tap.
            engine->clock().advance(TURN);
            server.advance(TURN);
            run(TURN);
            if (hasLetGo()) return;
            // The same place may be tapped on several turns while an answer is on its way. The
            // checks for one march and no refusals show whether the guide bears that.
            if (const auto at = invitation()) tapAt(*at);
        }
        FAIL() << "the guide does not end; it stands at " << guide().getCurGuideVo()->getId();
    }
};

TEST_P(QuicklyGuided, WaitsForTheAnswers) {
    followQuickly();
    expectFirstChapterPlayed();
}

INSTANTIATE_TEST_SUITE_P(, Guided, testing::Values(0, 4));
INSTANTIATE_TEST_SUITE_P(, QuicklyGuided, testing::Values(0, 0.2f, 0.75f, 2, 6));

TEST_P(Guided, ACommandEndsItForGood) {
    gm("level 2");
    // The level has been reached, but its view is held back while the guide leads and comes when
    // the command ends it.
    EXPECT_FALSE(isOpen("KingUpgradeView"));
    gm("skipguide");
    EXPECT_TRUE(isOpen("KingUpgradeView"));
    EXPECT_FALSE(isLed());
    // The new connection asks the server again, so the end of the guide must be stored there and
    // not just in the client.
    dropLine();
    run(1);
    EXPECT_FALSE(isLed());

    constexpr int STORYS_END = 208;
    EXPECT_TRUE(isKept(CALL_TROOP));
    EXPECT_FALSE(isKept(STORYS_END)) << "the story goes on with its cards";
}

TEST_P(Guided, WhatCannotBeShownBlocksNothing) {
    growTo(2);
    start(SPEEDITEM_NONE);
    // A single tap ends the entry although there is nothing of what it wants to point at.
    EXPECT_EQ(follow(), 1);

    start(KINGHOME_LEVUP_4);  // nothing is being built, so the ring has no speed-up and the link opens nothing
    follow();
    EXPECT_TRUE(isKept(KINGHOME_LEVUP_4));

    // Without a widget to point at, the finger has to give up by itself within these six seconds.
    guide().showFinger(nullptr, false, {});
    run(6);
    EXPECT_FALSE(isLed());

    GuideTours::firstResearch({.name = "btn_tree4", .screen = "ScienceView"});  // which is not open
    follow();
    EXPECT_THAT(gameData().runtimeLogs(), testing::Contains(testing::HasSubstr("without ScienceView/btn_tree4")));

    ctrl<PropsController>().openSkipLink(LinkDefine::BUILD_LEVUP_CLICK_TIP, BUILD_TYPE::King);
    // The hint is there after 1.4 seconds and gone two seconds later without a tap. It points at
    // the way to the upgrade but does not open the view.
    run(1.4f);
    EXPECT_TRUE(invitation());
    run(2);
    EXPECT_FALSE(isLed());
    EXPECT_FALSE(isOpen("BuildLevUpView"));
}

TEST_P(Guided, NothingComesBetweenHimAndTheFinger) {
    growTo(5);
    start(SPEEDITEM_NONE);
    // Returns whether the view opened, so the same call shows that it is refused during the guide
    // and works after it.
    const auto greetsNewHero = [this] {
        ctrl<RecruitController>().openRecruitHeroSuccView(3001);
        return isOpen("RecruitHeroSuccView");
    };
    EXPECT_FALSE(greetsNewHero());
    follow();
    EXPECT_TRUE(greetsNewHero());
}

TEST_P(Guided, AClosedScreenTakesItsOfferAlong) {
    growTo(5);
    gm("army 1001 100");
    gm("wound 10");
    start(101);
    const auto waitForFinger = [this] { until([this] { return invitation().has_value(); }); };
    // The loop waits for a finger before asking for the screen, so it stops at the moment when
    // TreatView is open and its button is being pointed at.
    for (waitForFinger(); !isOpen("TreatView"); waitForFinger()) followFinger();
    game->UI.closeUI("TreatView");
    run(0.2f);
    EXPECT_FALSE(invitation());
    // Opening the screen again brings the offer back, and one tap completes it. The single cure
    // message shows that the closed screen had sent nothing.
    ctrl<BuildController>().openTreatView(*model<BuildModel>().getBuildVoByBuildType(BUILD_TYPE::Hospital));
    EXPECT_EQ(follow(), 1);
    EXPECT_EQ(messages.count<CS_CURE_WOUND>(), 1u);
}

TEST_P(Guided, LeadsToFieldsAndStrongholds) {
    growTo(5);
    drawHero();
    gm("army 1001 900");
    const auto soldiersSent = [this] { return messages.last<CS_WORLD_MARCH>().army_list.at(0).num; };
    start(108);
    follow("guide-field");
    // He has 900 soldiers, but the guided march takes no more than the fixed number and leaves the
    // rest for what follows.
    EXPECT_EQ(soldiersSent(), MOST_GUIDED_GATHERERS);
    start(109);
    follow("guide-stronghold");
    EXPECT_EQ(messages.count<CS_WORLD_MARCH>(), 2u);
    EXPECT_TRUE(ctrl<SceneController>().isInCity());
    EXPECT_TRUE(isKept(109));
}

TEST_P(Guided, PointsAgainAtASwitchThatStillRests) {
    growTo(5);
    // Going out and back leaves the switch freshly used, so it is at rest when the guide points at
    // it. Before each tap two seconds of the date pass, or the second one would be ignored.
    for (const char* face : {"btnCity", "btnWorld"}) {
        pass(2);
        tap("MainUIBottomView", face);
        run(3);
    }
    bool hasArrived = false;
    guide().showOutCity(false, [&] { hasArrived = true; });
    // Both taps fall on the resting switch, since frames alone do not move the date. The guide has
    // to keep pointing until the tap after pass(2) works.
    followFinger();
    followFinger();
    EXPECT_TRUE(ctrl<SceneController>().isInCity()) << "the date has stood still";
    pass(2);
    followFinger();
    until([&] { return hasArrived; });
    EXPECT_TRUE(ctrl<SceneController>().isInWorld());
}

TEST_P(Guided, LeadsHomeAlsoWhoTapsTwice) {
    growTo(5);
    // The second tap comes at different moments of the way home. It must not be taken as a wish to
    // go out again.
    for (const float pause : {0.1f, 0.3f, 0.65f}) {
        SCOPED_TRACE(pause);
        pass(2);
        tap("MainUIBottomView", "btnCity");
        run(3);
        pass(2);
        bool isHome = false;
        guide().showBackCity(true, [&] { isHome = true; });
        until([this] { return invitation().has_value(); });
        // The place is copied, because the finger is gone after the first tap while the second has
        // to hit the same spot.
        const nx::Vec2 at = *invitation();
        engine->tap(at);
        run(pause);
        engine->tap(at);  // the switch itself, beneath the finger
        until([&] { return isHome; });
        EXPECT_TRUE(ctrl<SceneController>().isInCity());
    }
}

TEST_P(Guided, TheWoundedAndTheDailyTasksGreetHimInTheCity) {
    growTo(5);
    gm("army 1001 100");
    gm("wound 10");
    // Coming back into the game is what sets off the greeting for the wounded. The one for the
    // daily tasks is started by hand further down, because growTo() has marked it as done.
    leaveGame();
    enterGame();
    follow("guide-wounded");
    EXPECT_EQ(messages.count<CS_CURE_WOUND>(), 1u);

    start(104);
    follow("guide-daily");
    EXPECT_TRUE(isOpen("TaskMainView"));
}

TEST_P(Guided, TheSecondFightBeginsWithAChoiceOfHero) {
    growTo(5);
    drawHero();
    gm("army 1001 900");
    // The strongest monster beaten is set by hand, and the search that the guide sends must use
    // this level.
    player().state<King>().set(KING_MONSTER_MAX_LV, 2);
    start(112);
    follow("guide-second");
    EXPECT_EQ(messages.last<CS_WORLD_SEARCH>().level, 2);
    EXPECT_NE(messages.last<CS_WORLD_MARCH>().hero_id1, 0);
    EXPECT_TRUE(isKept(112));
}

TEST_P(Guided, TheFirstLongUpgradeIsSpedUp) {
    growTo(4);
    tapBuilding(landOf(BUILD_TYPE::King), BUILD_OPT_TYPE::LevelUp);
    // Nothing starts the entry by hand: the upgrade itself sets it off.
    tap("BuildLevUpView", "btn_levup");
    follow("guide-speedup");
    EXPECT_EQ(messages.count<CS_QUEUE_SPEED_ITEM>(), 1u);
    EXPECT_TRUE(isKept(KINGHOME_LEVUP_5));
}

TEST_P(Guided, AHeroIsPostedToTheHospital) {
    growTo(8);
    drawHero();
    start(HOSPITAL_POST);
    follow("guide-post");
    EXPECT_FALSE(model<BuildModel>().getAppointPosIsEmpty(BUILD_TYPE::Hospital, 1));
}

TEST_P(Guided, AChapterEndsWithItsCardAndABuildingWithoutRoomIsGivenUp) {
    growTo(1);
    guide().showStroyTaskGuide(2004);
    until([this] { return isOpen("TaskToggleView"); });
    EXPECT_EQ(follow(), 2);

    start(115);  // the command has left no plot for its hospital
    follow();
    // Without a plot no order to build goes out, yet the entry is kept as done, so it does not
    // come back at each login.
    EXPECT_EQ(messages.count<CS_BUILD_OPERATION>(), 0u);
    EXPECT_TRUE(isKept(115));
}

TEST_P(Guided, ShowsTheAllianceHallAndItsMembers) {
    growTo(5);
    // The alliance is founded on the server, without the screens for it. The hall's entry then
    // starts by itself once the view of success is closed.
    Guild& guild = server.world().state<Guilds>().found(player(), {.name = "燕云十八骑"});
    settle();
    tap("GuildCreateSuccessView", "btn_ok");
    EXPECT_EQ(follow("guide-hall"), 5);
    EXPECT_TRUE(isKept(GUILD_HALL));

    join("关云长").say(CS_GUILD_APPLY{guild.id});
    start(106);
    follow("guide-members");
    EXPECT_TRUE(isOpen("GuildMemberOperationView"));
    EXPECT_TRUE(isKept(106));
}

TEST_P(Guided, EachFeatureShowsItselfOnce) {
    growTo(8);
    drawHero();
    for (const auto command : {"level 3", "item 140801 5", "item 144301 1", "item 150101 1"}) gm(command);
    for (const ItemRow& item : game->Config.getConfig<ItemRow>())  // a full bag: what is shown lies far down
        if (item.type == ITEM_TYPE::OTHN && item.sort < 4051) player().state<Bag>().gain(item.key, 1, 0);
    settle();
    // The lambda copies id and param, because it is called long after link() has returned.
    const auto link = [](int id, LinkParam param = {}) {
        return [=] { ctrl<PropsController>().openSkipLink(id, param); };
    };
    const struct {
        int entry;
        std::function<void()> open;
        // The exact number of taps until the guide lets go; one more or less means that a step was
        // added, skipped or repeated.
        int taps;
    } cases[] = {{FIRST_RESEARCH, [] { ctrl<ScienceController>().openScienceView(); }, 4},
                 {HERO_LEVUP, link(LinkDefine::HERO_VIEW), 5},
                 {KING_SKILL, link(LinkDefine::KING_SKILL), 6},
                 {OTHER_POST, link(LinkDefine::WEIREN, 16), 2},
                 {CALL_TROOP, link(LinkDefine::BAG_VIEW), 2},
                 {TREASURE_MAP_GUIDE, link(LinkDefine::BAG_VIEW), 2}};
    for (const auto& [entry, open, taps] : cases) {
        game->UI.closeAllDialogOpenUI();
        open();
        EXPECT_EQ(follow("guide-hint" + std::to_string(entry)), taps) << entry;
    }
    // The second round opens the same screens again. The entries are stored by now, so no guide
    // screen may appear.
    for (const auto& [entry, open, taps] : cases) {
        EXPECT_TRUE(isKept(entry)) << entry;
        game->UI.closeAllDialogOpenUI();
        open();
        EXPECT_FALSE(isOpen("GuideView") || isOpen("GuideTalkView")) << entry;
        // A finger left over from this case would otherwise still stand when the next screen
        // opens.
        guide().closeFinger();
    }
    // Both rounds together have sent one research and one appointment, so the second round ordered
    // nothing.
    EXPECT_EQ(messages.count<CS_RESEARCH_SCIENCE>(), 1u);
    EXPECT_EQ(messages.count<CS_APPOINT_HERO>(), 1u);
}

}  // namespace
}  // namespace corvanth
