// What the main screen tells about the builders.
#include <gmock/gmock.h>

#include "package/common/global/model/GameData.h"
#include "package/common/global/model/KingData.h"
#include "package/land/building/BuildController.h"
#include "package/top/mainUI/view/MainUIBuildtoolView.h"
#include "protocol/KingProtocol.h"
#include "protocol/ProtocolType.h"
#include "tests/game/PlayedGame.h"

namespace corvanth {
namespace {

constexpr int SECOND_BUILDER = 2;

struct MainUIBuildtoolTest : PlayedGame {
    MainUIBuildtoolTest() { enterGame(); }

    nx::Widget& line(std::string_view name) { return widget("MainUIBuildtoolView", name); }
    // Gives a row as name and state with a bar between, or "hidden", so one comparison covers both
    // visibility and wording. Within this fixture it hides any inherited text(), including the one
    // that takes a view and a widget.
    std::string text(std::string_view name) {
        nx::Widget& of = line(name);
        return !of.isVisible()
                   ? "hidden"
                   : of.find<nx::Label>("lab_name")->getText() + "|" + of.find<nx::Label>("lab_state")->getText();
    }
    bool isFree(std::string_view name) { return line(name).find("img_free")->isVisible(); }
    // Hands the queues straight to the client's model, past the server, so a test can set up any
    // state of the builders.
    void setBuilders(const std::vector<pt_build_queue_info>& queues) { model<BuildModel>().parseBuilderQueue(queues); }
};

TEST_F(MainUIBuildtoolTest, FollowsTheWorkUntilItCanBeFinishedForNothing) {
    EXPECT_EQ(text("wt_build1"), "队列|空闲");
    EXPECT_EQ(text("wt_build2"), "hidden");
    EXPECT_EQ(text("wt_research"), "hidden");

    // An upgrade of two minutes, free from the second half on.
    const auto now = static_cast<int32>(gameData().getServerTime());
    // The times are moments on the server's clock, not durations: left_time is when the work ends,
    // so now + 120 reads as two minutes left. Only need_time is a length.
    model<BuildModel>().parseCityBuildData(BuildModel::UPDATE, {{.id = 1,
                                                                 .type = 1,
                                                                 .lvl = 1,
                                                                 .state = 2,
                                                                 .start_time = now,
                                                                 .need_time = 120,
                                                                 .left_time = now + 120,
                                                                 .free_time = now + 60}});
    setBuilders({{.build_id = 1, .queue_id = 1, .state = 1}});
    // The building is still at level 1; the row names the level being built.
    EXPECT_EQ(text("wt_build1"), "王城 2级|00:02:00");
    EXPECT_FALSE(isFree("wt_build1"));
    tap("MainUIBuildtoolView", "wt_build1");
    run(1);
    EXPECT_TRUE(game->UI.getIsOpenUI("MainCityUIView"));  // what can be done with that building
    // 90 of 120 seconds are gone: 30 remain, the free moment at 60 has passed, and the bar stands
    // at 90 / 120 = 75 percent.
    pass(90);
    EXPECT_THAT(text("wt_build1"), "王城 2级|00:00:30");
    EXPECT_TRUE(isFree("wt_build1"));
    EXPECT_GE(line("wt_build1").find<nx::ProgressBar>("pb_build")->getValue(), 75);
    // A queue without a build_id means an idle builder, and that decides the row even though the
    // building's own data still tell of an upgrade.
    setBuilders({{.queue_id = 1}});
    EXPECT_EQ(text("wt_build1"), "队列|空闲");
}

TEST_F(MainUIBuildtoolTest, TheAcademyTellsWhetherItStudies) {
    // Without a detail entry for research the academy counts as idle, yet its row is shown.
    pt_build_info academy{.id = 5, .type = BUILD_TYPE::Academy, .lvl = 1};
    model<BuildModel>().parseCityBuildData(BuildModel::UPDATE, {academy});
    setBuilders({{.queue_id = 1}});
    EXPECT_EQ(text("wt_research"), "书院|未研究");

    academy.left_time = static_cast<int32>(gameData().getServerTime()) + 60;
    academy.detail = {{BUILD_RESEARCH_SCIENCE_ID, 101}};
    // The queues are not sent again: the building's data alone must refresh the row. An end 60
    // seconds ahead reads as one minute.
    model<BuildModel>().parseCityBuildData(BuildModel::UPDATE, {academy});
    EXPECT_EQ(text("wt_research"), "书院|00:01:00") << "nothing else tells of research that began unheard";
}

TEST_F(MainUIBuildtoolTest, TheSecondBuilderIsOfferedHiredAndLeaves) {
    // At main city level 3 the second row appears, though nobody is hired yet; at level 1 it is
    // hidden again below.
    kingData().updateDataByKey(std::vector<pt_attr>{{KING_MAINCITY_LEVEL, 3}});
    EXPECT_EQ(text("wt_build2"), "队列|未雇用");
    const auto now = static_cast<int32>(gameData().getServerTime());
    // The second queue has an end_time but no building: he is hired for 100 seconds and has
    // nothing to do.
    setBuilders({{.queue_id = 1}, {.queue_id = SECOND_BUILDER, .end_time = now + 100}});
    EXPECT_EQ(text("wt_build2"), "队列|空闲");
    tap("MainUIBuildtoolView", "wt_build2");
    EXPECT_TRUE(line("wt_remainTime").isVisible());
    // The remaining time shows only for a while after the tap; 3.1 seconds must be enough for it
    // to go.
    run(3.1f);
    EXPECT_FALSE(line("wt_remainTime").isVisible());
    // Goes past the 100 seconds of hire. No new queues are sent, so the row has to notice the end
    // by the clock.
    pass(101);
    EXPECT_EQ(text("wt_build2"), "队列|未雇用");

    // What he has begun, he finishes, also where nobody could hire him yet.
    kingData().updateDataByKey(std::vector<pt_attr>{{KING_MAINCITY_LEVEL, 1}});
    EXPECT_EQ(text("wt_build2"), "hidden");
    // This end_time has already passed and the level is too low for hiring, but a build_id with
    // state 1 keeps the row visible. Only the start of the text is compared, since the rest
    // depends on the building's level and time.
    setBuilders({{.queue_id = 1}, {.build_id = 1, .queue_id = SECOND_BUILDER, .state = 1, .end_time = now + 100}});
    EXPECT_THAT(text("wt_build2"), testing::StartsWith("王城"));
}

}  // namespace
}  // namespace corvanth
