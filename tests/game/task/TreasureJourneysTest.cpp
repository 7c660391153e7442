// A treasure hunt by taps, against the local server.
#include "package/goods/bag/model/BagModel.h"
#include "package/wars/treasuremap/model/TreasureMapModel.h"
#include "tests/game/marches/PlayedMarches.h"

namespace corvanth {
namespace {

constexpr const char *MAP = "TreasureMapTaskView", *BOX = "LubanBoxAwardView", *NOTICE = "TreasureTaskOpenTipsView";

struct TreasureJourneys : PlayedMarches {
    TreasureJourneys() {
        gm("city 6");
        gm("army 1001 2000");
        Game->UI.closeAllDialogOpenUI();
    }

    static int owned(int item) { return model<BagModel>().getBagItemNumByTID(item).num; }
    void use(std::string_view item) {
        tap("MainUIBottomView", "btnBag");
        tap(row("BagView", "lv_items", item));
        run(0.3f);
        tap("BagView", "btn_use");
    }
    // Leaves the map page open with the hunt started, which is what the callers go on with. A
    // failed ASSERT here ends this helper, not the test that called it.
    void start() {
        tap(MAP, "btn_open");
        ASSERT_TRUE(isOpen(NOTICE));
        tapBeside();
        ASSERT_FALSE(isOpen(NOTICE));
    }
    // Covers the way out; a caller that needs the troops home finishes another leg itself.
    void marchOut() {
        tap(SETUP, "btn_start");
        finishLeg();
        run(3.4f);
    }
};

TEST_F(TreasureJourneys, AMapLeadsToAMonsterItsBoxToTheNextMapAndThatToAField) {
    plainServer();
    gm("item 150101 1");
    use("藏宝图·壹");
    start();
    EXPECT_EQ(text(MAP, "lab_endTime"), "02:00:00");
    look("TreasureMapTaskView-started");
    tap(MAP, "btn_go");
    until([this] { return isOpen("MonsterInfoView") && !isOpen("LoadingView"); });
    EXPECT_FALSE(isOpen("BagView") || isOpen(MAP));
    tap("MonsterInfoView", "btn_attack");
    marchOut();
    finishLeg();
    EXPECT_EQ(owned(150101), 0);

    use("鲁班宝盒·壹");
    EXPECT_EQ(text(BOX, "lab_mapName"), "藏宝图·贰");
    // With nothing else picked, btn_choose takes the map for the next floor. Picking wt_awards
    // first, as with the second box below, takes the goods instead, and no map comes.
    tap(BOX, "btn_choose");
    EXPECT_FALSE(isOpen(BOX));
    tap("TreasureMapGetTipsView", "btn_ok");
    start();
    EXPECT_THAT(text(MAP, "rlab_task"), HasSubstr("采集3分钟"));
    const SC_TREASURE_MAP_INFO told = messages.last<SC_TREASURE_MAP_INFO>();
    SC_TREASURE_MAP_INFO shorter = told;
    // 90 / 60 shows as 1.5 minutes. The client alone hears this, so the true message is given back
    // afterwards: the server still wants its 180 seconds.
    shorter.need_duration = 90;
    hear(shorter);
    EXPECT_THAT(text(MAP, "rlab_task"), HasSubstr("采集1.5分钟"));
    hear(told);
    EXPECT_FALSE(shows(MAP, "lab_gathered"));
    tap(MAP, "rlab_task");
    until([this] { return !menu().empty(); });
    choose(OCCUPY);
    marchOut();

    // The label counts gathering time: 100 + 20 = 120 seconds read 00:02:00, and 60 more reach the
    // 180 needed.
    pass(100);
    use("藏宝图·贰");
    EXPECT_FALSE(isOpen(NOTICE));
    pass(20);
    EXPECT_EQ(text(MAP, "lab_gathered"), "已采集 00:02:00");
    look("TreasureMapTaskView-gathering");
    pass(60);
    EXPECT_EQ(text(MAP, "lab_gathered"), "时辰已足，召回部队即可取宝");
    back();
    back();
    const TilePos field = ownMarch().getEndTilePos();
    tap(queueRow(), "wt_btnNode");
    EXPECT_EQ(question(), "确定让(" + std::to_string(field.x) + ":" + std::to_string(field.y) + ")的部队回城吗？");
    confirm();

    const int packs = owned(110103);
    use("鲁班宝盒·贰");
    tap(BOX, "wt_awards/img_option");
    // The pick must outlive a reconnection, for btn_choose is tapped without picking again.
    dropLine();
    look("LubanBoxAwardView-awards");
    tap(BOX, "btn_choose");
    EXPECT_FALSE(isOpen(BOX) || isOpen("TreasureMapGetTipsView"));
    EXPECT_EQ(owned(110103), packs + 3);
    EXPECT_EQ(owned(150103), 0);
}

TEST_F(TreasureJourneys, TheLastFloorSaysSoAndAnExpiredMapTakesItsScreenAlong) {
    gm("item 150204 1");
    use("鲁班宝盒·肆");
    EXPECT_TRUE(shows(BOX, "lab_lastFloor"));
    tap(BOX, "btn_choose");
    tap("TreasureMapGetTipsView", "btn_ok");
    EXPECT_TRUE(shows(MAP, "img_lastFloor") && shows(MAP, "img_end"));
    EXPECT_EQ(rowCount(MAP, "wt_floors"), 5);
    look("TreasureMapTaskView-last");
    start();
    // Two hours are 7200 seconds, so 7199 leave one on the clock. The last second closes the page
    // and takes the map from the bag.
    pass(7199);
    EXPECT_EQ(text(MAP, "lab_endTime"), "00:00:01");
    pass(1);
    EXPECT_FALSE(isOpen(MAP));
    EXPECT_EQ(owned(150105), 0);
}

TEST_F(TreasureJourneys, ABoxDoesNotShowWhatLayInTheLastOne) {
    gm("item 150201 1");
    use("鲁班宝盒·壹");
    EXPECT_EQ(text(BOX, "lab_mapName"), "藏宝图·贰");
    tap(BOX, "wt_awards/img_option");
    tap(BOX, "btn_choose");
    back();
    gm("item 150203 1");
    // Holds the answer back, so that the page is seen before it knows its own map; the name from
    // box one must not stand there meanwhile.
    slowLine(1);
    use("鲁班宝盒·叁");
    EXPECT_FALSE(shows(BOX, "lab_mapName")) << "the answer is on its way";
    settle();
    EXPECT_EQ(text(BOX, "lab_mapName"), "藏宝图·肆");
}

TEST_F(TreasureJourneys, OnASlowLineAMapMayBeStartedAtOnceButNotTwice) {
    gm("item 150101 1");
    slowLine(1);
    // Nothing settles between opening the page and tapping btn_open. The first tap starts the map;
    // the second meets one that is already started and gets a toast but no notice. The page offers
    // the way in both cases.
    for (const bool isFirst : {true, false}) {
        use("藏宝图·壹");
        tap(MAP, "btn_open");
        settle();
        EXPECT_EQ(isOpen(NOTICE), isFirst);
        EXPECT_EQ(lastToast(), isFirst ? "" : "藏宝图已开启");
        EXPECT_TRUE(shows(MAP, "btn_go"));
        Game->UI.closeAllDialogOpenUI();
    }
}

TEST_F(TreasureJourneys, AnOpenMapRests) {
    gm("item 150101 1");
    use("藏宝图·壹");
    EXPECT_TRUE(isOpen(MAP));
}

}  // namespace
}  // namespace corvanth
