// What a player does in the world, by taps, against the local server.
#include "config/ConfigManager.h"
#include "config/rules/WorldTerrain.h"
#include "core/utils/TimeUtil.h"
#include "package/goods/bag/BagController.h"
#include "package/land/army/ArmyController.h"
#include "package/land/world/model/vo/MonsterVo.h"
#include "platform/device/Clock.h"
#include "protocol/ItemProtocol.h"
#include "server/features/king/King.h"
#include "server/features/realm/PlayerCity.h"
#include "tests/game/marches/PlayedMarches.h"

namespace corvanth {
namespace {

using namespace SceneDefine;

constexpr const char *BAND = "MonsterInfoView", *PLACING = "MoveBuildView";

// Whole journeys are played against the local server: tap a tile, choose from its menu, start, and
// let finishLeg() or pass() bring the march on. The constructor provides the city, three kinds of
// soldiers and money, because several tests buy items on the way.
struct MarchJourneys : PlayedMarches {
    MarchJourneys() {
        for (const char* command : {"city 10", "army 1001 400", "army 1101 300", "army 1301 200", "money 5 100000"})
            gm(command);
        enterWorld();
    }

    void start() {
        tap(SETUP, "btn_start");
        // The toast and the open question are printed on failure, as they tell why the march
        // stayed. The assertion leaves this helper but not the calling test, which goes on after
        // it.
        ASSERT_FALSE(allAtHome()) << lastToast() << question();
    }
    void attackBand(TilePos tile) {
        tapTile(tile);
        tap(BAND, "btn_attack");
        start();
    }
    static int inCity() { return ctrl<ArmyController>().getArmyAllNumInCity(); }
};

TEST_F(MarchJourneys, FoodIsSearchedGatheredAndBroughtHome) {
    plant(Search_Type::FOOD);
    // The search is done by hand and centres the camera on its find, which is why the tile is
    // taken from the camera and not from the planted field.
    tap(SIDE, "btn_search");
    type("SearchView", "editNum", "1");
    tap("SearchView", "btn_search");
    const TilePos found = *scene().getCurrentCenterDisplayerPos();
    tapTile(found);
    // The name begins with the level; stoi would throw if it didn't start with a number.
    EXPECT_GT(std::stoi(text(menu(), "lab_name")), 0);
    choose(DESCRIPTION);
    EXPECT_EQ(text("ResCollectTips", "wt_gather/lab_name"), "采集农田");
    back();

    const int before = inCity();
    tapTile(found);
    choose(OCCUPY);
    // The time promised on the button is kept, to be compared with what the march really takes.
    const std::string promised = text(SETUP, "btn_start/lab_detail");
    start();
    EXPECT_EQ(TimeUtil::getHMSByTime2(ownMarch().getTotalTime()), promised);
    finishLeg();
    EXPECT_EQ(text(queueRow(), "lab_targetType"), "采集中");

    pass(100);
    tapTile(found);
    look("ResMenuView-gathering");
    choose(DESCRIPTION);
    const int gathered = std::stoi(text("CollectInfoView", "lab_gathered"));
    // After 100 seconds at least 1500, so about 15 a second; two more seconds must add about 30 on
    // the open page, without it being opened again.
    EXPECT_GE(gathered, 1500);
    run(2);
    EXPECT_NEAR(std::stoi(text("CollectInfoView", "lab_gathered")), gathered + 30, 6);
    dropLine();
    EXPECT_TRUE(isOpen("CollectInfoView"));
    back();

    tap(queueRow(), "wt_btnNode");
    confirm();
    // Read after the recall but before the arrival, as the harvest is credited when the troop is
    // home.
    const std::int64_t food = kingData().food;
    finishLeg();
    EXPECT_TRUE(allAtHome());
    EXPECT_GE(kingData().food, food + 1500);
    EXPECT_EQ(inCity(), before);
}

// The page is open when the line drops, and the gathering ends unseen in the gap. The page must
// notice the change after the reconnection and close by itself.
TEST_F(MarchJourneys, AFieldsPageClosesWhenItWasEmptiedWhileTheLineWasDown) {
    for (const double later : {0, 3600}) {  // his troop is on its way home, or there
        const TilePos field = plant(Search_Type::FOOD);
        tapTile(field);
        choose(OCCUPY);
        start();
        finishLeg();
        tapTile(field);
        choose(DESCRIPTION);
        // What is left of the gathering, plus an hour in the second round. With 500 seconds left,
        // the gap is 500 or 4100 seconds long, so the troop is either just leaving or long back.
        const double time = static_cast<double>(ownMarch().getResidueTime()) + later;
        dropLine([&] {
            // Client and server clocks are moved by the same amount, or the client would misjudge
            // the remaining times after the reconnection.
            engine->clock().advance(time);
            server.advance(time);
        });
        run(11);
        EXPECT_FALSE(isOpen("CollectInfoView"));
        // Brings the troop home before the next round sends it out again.
        pass(3600);
    }
}

TEST_F(MarchJourneys, TwoHeroesAreSpedUpAndBeatABand) {
    for (const char* command : {"hero 5001 20", "hero 5006 20", "hero 4001 5", "item 120402 1"}) gm(command);
    const TilePos tile = plant(Search_Type::MONSTER);
    tapTile(tile);
    tap(BAND, "btn_attack");
    // The second place is already filled, so it is cleared before another hero is chosen by name.
    tap(SETUP, "wt_hero2/btn_delete");
    tap(SETUP, "wt_hero2");
    tapText("HeroChooseView", "张飞");
    tap("HeroChooseView", "btn_ok");
    tap(SETUP, "wt_attributes");
    EXPECT_THAT(text("TroopAttrDetailView", "wt_fight"), HasSubstr("%"));
    back();
    look("TroopSelectSoldierView-monster");
    const std::string promised = text(SETUP, "btn_start/lab_detail");
    start();
    EXPECT_EQ(TimeUtil::getHMSByTime2(ownMarch().getTotalTime()), promised);
    // Kept so that the march can be looked up again once it has reached the band.
    const Id64 id = ownMarch().getId();

    tap(queueRow(), "wt_queueNode");
    choose(ARMY_DETAILED);
    EXPECT_THAT(text("TroopInfoView", "lv_troops"), testing::AllOf(HasSubstr("张飞"), HasSubstr("主\n将")));
    back();

    const std::int64_t planned = ownMarch().getResidueTime();
    tap(queueRow(), "wt_btnNode");
    tap(row("TroopSpeedUpView", "wt_items", 1), "btn_use");
    // The item halves the remaining time, with a second's tolerance: 80 seconds become 40. The
    // single piece is then used up, so the next one is bought, which needs a confirmation and
    // halves again, to 20.
    EXPECT_NEAR(ownMarch().getResidueTime(), planned / 2, 1);
    EXPECT_EQ(lastToast(), "已使用" + lang(120402));
    tap(row("TroopSpeedUpView", "wt_items", 1), "btn_buy");
    confirm();
    EXPECT_NEAR(ownMarch().getResidueTime(), planned / 4, 1);

    finishLeg();
    // The page for speeding up has lost its purpose once the march has arrived, and must not stay
    // over the fight.
    EXPECT_FALSE(isOpen("TroopSpeedUpView"));
    EXPECT_TRUE(store().getMarchInfoById(id)->isBattle());
    look("fight");
    pass(BATTLE_ANIMATION_TIME);
    run(BATTLE_ANIMATION_TIME);
    EXPECT_TRUE(store().isEmptyArea(tile));
    // Beating the band raises the limit, so bands of level 2 are open to him from now on.
    EXPECT_EQ(kingData().monsterlv, 2);
}

// A level 2 band is above a new lord's limit, so its page shows the search instead of the attack.
TEST_F(MarchJourneys, ABandAboveTheLimitOnlyOffersTheSearch) {
    const TilePos weak = plant(Search_Type::MONSTER);
    tapTile(plant(Search_Type::MONSTER, 2));
    EXPECT_FALSE(shows(BAND, "btn_attack"));
    look("MonsterInfoView-too-high");
    tap(BAND, "btn_search");
    // The search may find another band nearer than the planted one, so the distance is bounded and
    // not the tile compared.
    EXPECT_LE(scene().getDistance(*scene().getCurrentCenterDisplayerPos()), scene().getDistance(weak));
    EXPECT_EQ(store().getWorldObjVoById(idOf(*scene().getCurrentCenterDisplayerPos()))->getLv(), 1);
}

TEST_F(MarchJourneys, APathLeadsToItsMarchWhichIsRecalled) {
    tapTile(cityOf(lord("郭汜")).tile);
    choose(ATK);
    if (!question().empty()) confirm();
    start();
    pass(5);
    tapPath(ownMarch().getId());
    look("MarchPathMenuView-path");
    choose(GO_END);
    // The camera stops at the end of the way, with a tolerance of one and a half tiles.
    EXPECT_LE(WorldGeometry::getDistance(*scene().getCurrentCenterDisplayerPos(), ownMarch().getEndTilePos()), 1.5);
    tapPath(ownMarch().getId());
    choose(GO_TROOP);
    choose(RECAll);
    // Recalling a march that is under way costs an item. He has none, so it is bought and the
    // price confirmed.
    tap(row("UseMarchItemView", "wt_items", 0), "btn_buy");
    confirm();
    EXPECT_TRUE(ownMarch().isHomeward());
    EXPECT_FALSE(isOpen("UseMarchItemView"));
    finishLeg();
    EXPECT_TRUE(allAtHome());
}

TEST_F(MarchJourneys, AStrongholdIsHeldForItsTribute) {
    const TilePos tile = plant(Search_Type::STRONGHOLD);
    tapTile(tile);
    EXPECT_THAT(text(menu(), "rlab_strongName"), HasSubstr("驻防中"));
    choose(DEFENDER_TROOP);
    back();
    tapTile(tile);
    choose(ATK);
    start();
    finishLeg();
    // The fight has to be over before the holding begins.
    pass(BATTLE_ANIMATION_TIME);
    run(BATTLE_ANIMATION_TIME);

    // Earlier rewards also raise this counter, so it is read just before the half hour that brings
    // the first tribute.
    const std::size_t awards = messages.count<SC_PACKAGE_UPDATE>();
    pass(1800);
    EXPECT_GT(messages.count<SC_PACKAGE_UPDATE>(), awards);
    tapTile(tile);
    look("StrongHoldMenuView-held");
    choose(OCCUPY_AWARD);
    // One tribute has come and three remain; the retreat question below must name the one.
    EXPECT_EQ(text("StrongAwardInfoView", "lab_left"), "3");
    back();
    tapTile(tile);
    choose(RETREAT);
    EXPECT_THAT(question(), HasSubstr("已获得1次贡品"));
    confirm();
    EXPECT_TRUE(ownMarch().isHomeward());
}

TEST_F(MarchJourneys, ALordIsScoutedAndAttackedUnlessAShieldCoversHim) {
    tapTile(cityOf(lord("陶谦")).tile);
    choose(ATK);
    EXPECT_EQ(lastToast(), "对方正在免战");

    // From here on his own shield is at stake. Scouting asks about it once; after the confirmation
    // it is gone, so the later attack starts without a question.
    gm("buff 1001");
    const TilePos foe = cityOf(lord("孔融")).tile;
    tapTile(foe);
    choose(INVESTIGAT);
    EXPECT_THAT(question(), HasSubstr("免战失效"));
    confirm();
    EXPECT_NE(text("FightSpyView", "lab_num"), "");
    tap("FightSpyView", "btn_ok");
    ASSERT_TRUE(ownMarch().isShowSPY());
    // Two legs: the scouts' way there and their way back with the report.
    finishLeg();
    finishLeg();

    tapTile(foe);
    choose(INVESTIGAT);
    EXPECT_THAT(text("FightSpyView", "btn_mail"), HasSubstr("秒前"));
    look("FightSpyView-report");
    // After half an hour the report no longer counts as fresh, and scouting is offered again in
    // its place.
    pass(1800);
    EXPECT_TRUE(shows("FightSpyView", "btn_ok")) << "the report has grown old";
    back();

    tapTile(foe);
    choose(ATK);
    start();
    // The loot arrives with the troop, so the wood is read while the march is still outward bound.
    const std::int64_t wood = kingData().wood;
    finishLeg();
    pass(BATTLE_ANIMATION_TIME);
    finishLeg();
    EXPECT_GT(kingData().wood, wood) << "the loot";
}

TEST_F(MarchJourneys, AnAttackIsSeenComingAndIgnored) {
    lord("郭汜");
    EXPECT_FALSE(shows(SIDE, "btn_beAttacked"));
    gm("attack 500");
    EXPECT_TRUE(isOpen("WarningView"));
    tap(SIDE, "btn_beAttacked");
    tap(row("BeaconTroopView", "lv_attack", "郭汜"), "btn_look");
    EXPECT_THAT(text("BeaconDetailView", "lab_arrival"), HasSubstr("后攻击你的城池"));
    tap("BeaconDetailView", "btn_ok");
    // Having looked at the attack and closed the page silences the alarm, though the attack goes
    // on.
    EXPECT_FALSE(isOpen("WarningView"));
    // By now the attack is over: the page about it closes by itself and the list is empty.
    pass(600);
    EXPECT_FALSE(isOpen("BeaconDetailView"));
    EXPECT_EQ(rowCount("BeaconTroopView", "lv_attack"), 0);
}

TEST_F(MarchJourneys, AlliesAidEachOther) {
    joinAllianceOf("曹操");
    const TilePos ally = cityOf(lord("曹仁")).tile;
    tapTile(ally);
    choose(ARMY_AID);
    tap("MilitaryAidInfoView", "btn_ok");
    EXPECT_THAT(text(SETUP, "btn_start"), HasSubstr("士兵援助"));
    start();
    finishLeg();
    // While the troop stands with the ally, the queue shows the place where it stays instead of a
    // running time.
    EXPECT_EQ(text(queueRow(), "lab_costTime"), "(" + std::to_string(ally.x) + "," + std::to_string(ally.y) + ")");
    tapTile(ally);
    choose(RETREAT);
    EXPECT_TRUE(ownMarch().isHomeward());

    // Now the other direction: an ally's soldiers come to his city, are logged, and are sent back.
    gm("aid 500");
    pass(1200);
    tap(QUEUE, "wt_soldierAidNode");
    tap("SoldierAidView", "btn_record");
    EXPECT_EQ(rowCount("BeaconLogView", "lv_log"), 1);
    back();
    // The row is opened first, to reach the button inside it.
    tap(row("SoldierAidView", "lv_troops", 0), "wt_line");
    tap(row("SoldierAidView", "lv_troops", 0), "btn_repatriate");
    EXPECT_EQ(rowCount("SoldierAidView", "lv_troops"), 0);
}

TEST_F(MarchJourneys, WhoIsExpelledOverThePageDoesNotAttackThoseHeMeantToHelp) {
    joinAllianceOf("曹操");
    tapTile(cityOf(lord("曹仁")).tile);
    choose(ARMY_AID);
    tap("MilitaryAidInfoView", "btn_ok");
    // The leader expels him while the setup page is open, so the page was built for an ally who no
    // longer is one. Starting must refuse rather than turn the aid into an attack.
    lord("曹操").ask(CS_MEMBER_DELETE{player().id});
    settle();
    // A plain tap and not start(), which would fail when no march leaves.
    tap(SETUP, "btn_start");
    EXPECT_EQ(lastToast(), "对方不是你的盟友");
    EXPECT_TRUE(allAtHome());
}

TEST_F(MarchJourneys, AnEliteIsSummonedAndBeatenByARally) {
    joinAllianceOf("曹操");
    // Set on the server's state directly, to spare the test the many fights that would raise it.
    player().state<King>().set(KING_MONSTER_MAX_LV, 5);
    gm("item 143901 1");
    const TilePos tile = freeLand();
    gotoTile(tile);
    ctrl<BagController>().useBagItem(model<BagModel>().getBagItemNumByTID(143901).item);
    tap(PLACING, "btn_place");

    tapTile(tile);
    EXPECT_EQ(text(BAND, "lab_hp"), "100.00%");
    EXPECT_THAT(text(BAND, "lv_rewards"), HasSubstr("招贤令")) << "the last of five things that he gives";
    look("MonsterInfoView-elite");
    tap(BAND, "btn_attack");
    tapText("TeamLaunchView", "10分钟");
    tap("TeamLaunchView", "btn_ok");
    start();
    EXPECT_EQ(text(queueRow()), "集结中 00:10:00 查看");
    tapTile(tile);
    tap(BAND, "btn_attack");
    // A second rally against the same target is questioned while the first is still gathering.
    EXPECT_THAT(question(), HasSubstr("已对该目标"));
    confirm();

    // Two legs again: the ten minutes of gathering, then the way to the elite.
    finishLeg();
    finishLeg();
    pass(BATTLE_ANIMATION_TIME);
    run(BATTLE_ANIMATION_TIME);
    EXPECT_TRUE(store().isEmptyArea(tile));
}

TEST_F(MarchJourneys, ARallyOnItsWayIsDissolvedAfterTwoQuestions) {
    joinAllianceOf("曹操");
    tapTile(cityOf(lord("郭汜")).tile);
    choose(ATK_GROUP);
    tap("TeamLaunchView", "btn_ok");
    start();
    // Ends the gathering; ten seconds later the rally is on the road, where dissolving it takes an
    // item.
    finishLeg();
    pass(10);
    tap(queueRow(), "wt_queueNode");
    choose(DISSOLVE_TEAM);
    tap(row("UseMarchItemView", "wt_items", 0), "btn_buy");
    EXPECT_THAT(question(), HasSubstr("确定解散"));
    confirm();
    // The first answer agrees to dissolve, the second to pay. Between them the march must keep
    // going.
    EXPECT_TRUE(ownMarch().isStart()) << "the price is yet to be agreed";
    confirm();
    EXPECT_TRUE(ownMarch().isHomeward());
}

TEST_F(MarchJourneys, TheCityMovesToGrassButNotOntoAMountain) {
    const TilePos grass = freeLand();
    tapTile(grass);
    choose(MOVE);
    until([&] { return isOpen(PLACING); });
    EXPECT_TRUE(widget(PLACING, "btn_ok").getEnabled());
    drag(widget(PLACING, "img_bg"), {300, 0});
    // Dragging the background moves the map under the city, so the chosen tile is no longer the
    // one that was tapped.
    EXPECT_NE(scene().getCurrentCenterDisplayerPos(), grass);

    gotoTile(nearest([](TilePos tile) { return scene().getTerrain().isStopZone(tile); }));
    // The button must follow the tile under the city: disabled on a blocked one, usable again once
    // the camera is back on the grass.
    EXPECT_FALSE(widget(PLACING, "btn_ok").getEnabled());
    look("MoveBuildView-blocked");
    gotoTile(grass);
    tap(PLACING, "btn_ok");
    if (!question().empty()) confirm();
    EXPECT_EQ(home(), grass);
    EXPECT_FALSE(isOpen(PLACING));
}

TEST_F(MarchJourneys, ATileIsBookmarkedOnce) {
    const TilePos tile = plant(Search_Type::FOOD);
    tapTile(tile);
    tap(menu(), "coordNode");
    tap("AddCollectionView", "btn_ok");
    tapTile(tile);
    tap(menu(), "coordNode");
    EXPECT_EQ(lastToast(), "该坐标已在收藏中");
    EXPECT_FALSE(isOpen("AddCollectionView"));
    // The farmland kept the mark that was proposed; these two choose others, so the list must show
    // bookmarks of different marks together.
    for (const auto& [kind, mark] : {std::pair{Search_Type::WOOD, "scon_type2"}, {Search_Type::STONE, "scon_type3"}}) {
        tapTile(plant(kind));
        tap(menu(), "coordNode");
        tap("AddCollectionView", mark);
        tap("AddCollectionView", "btn_ok");
    }
    until([this] { return !isOpen("TipsOneMessageView"); });
    tap(SIDE, "btn_collection");
    EXPECT_THAT(text(screen("CollectionView").root()),
                testing::AllOf(HasSubstr("农田"), HasSubstr("伐木场"), HasSubstr("采石场")));
    tapText("CollectionView", "批量管理");
    look("CollectionView-choosing");
}

TEST_F(MarchJourneys, ThePalaceAndItsCitiesExplainThemselves) {
    tapTile(WorldGeometry::PALACE_TILE);
    const std::string before = text("ImperialPalaceTipsView", "lab_countdown");
    EXPECT_THAT(before, HasSubstr("天"));
    pass(1);
    EXPECT_NE(text("ImperialPalaceTipsView", "lab_countdown"), before);
    // 31 days lie beyond the end of the countdown, which must stop at zero instead of running
    // below it.
    pass(31 * 86400);
    EXPECT_THAT(text("ImperialPalaceTipsView", "lab_countdown"), testing::EndsWith("：00:00:00"));
    look("ImperialPalaceTipsView-past");
    back();
    for (const MapBuildRow& row : Game->Config.getConfig<MapBuildRow>()) {
        // Any one of the famous cities will do, so the first in the table is tapped and the loop
        // ends.
        if (row.sub_type != PALACE_BUILD_SUB_TYPE::FAMOUS) continue;
        tapTile({row.x, row.y});
        break;
    }
    EXPECT_TRUE(isOpen("FamousCityTipView"));
}

TEST_F(MarchJourneys, ALostLineLeavesCameraAndMarchAsTheyWere) {
    const TilePos tile = plant(Search_Type::MONSTER);
    attackBand(tile);
    pass(3);
    // The row's text is kept to prove that the reconnection restores the same march, once and not
    // twice.
    const std::string line = text(queueRow());
    dropLine();
    run(1);
    EXPECT_EQ(scene().getCurrentCenterDisplayerPos(), tile);
    EXPECT_THAT(rowTexts(QUEUE, "lv_lineList"), ElementsAre(line));
    // The march must also be back on the map itself, where it can still be tapped.
    tapMarch(ownMarch().getId());
    EXPECT_EQ(menu(), "MarchPathMenuView");
}

}  // namespace
}  // namespace corvanth
