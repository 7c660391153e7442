// What the server says about the world, as the store and its records keep it.
#include "config/ConfigManager.h"
#include "config/rows/HeroRows.h"
#include "package/land/world/model/BeaconVo.h"
#include "package/land/world/model/vo/AllianceBaseVo.h"
#include "package/land/world/model/vo/AreaLineVo.h"
#include "package/land/world/model/vo/MarchVo.h"
#include "package/land/world/model/vo/MonsterVo.h"
#include "package/land/world/model/vo/PlayerCityVo.h"
#include "package/land/world/model/vo/ResourceVo.h"
#include "package/land/world/model/vo/StrongHoldVo.h"
#include "protocol/GuildProtocol.h"
#include "tests/game/scene/WorldNews.h"

namespace corvanth {
namespace {

using namespace SceneDefine;
using WorldPixels::getTileCenter, WorldPixels::getTileTop;

// Checks what the store makes of server messages, mostly without drawing anything. A test builds a
// record, sends it with hear() or onMap(), and reads back the object, march or list that came of
// it; a Heard shows whether listeners were told, and how often. Time moves in separate ways here:
// walk() only steps the marches, while run() and pass() move the game on, so a test has to choose
// the one its rule depends on. HERE and THERE lie ten tiles apart on one row.
constexpr TilePos HERE{100, 50}, THERE{110, 50};
constexpr int SHIELD = 1001, FIRE = 13001;

struct WorldStore : WorldNews {
    // Throws when the tile has no such object, so a test stops with a message instead of using a
    // null pointer.
    template <class Vo = SceneBaseVo>
    Vo& object(TilePos tile) {
        if (Vo* found = store().getWorldObjVoById<Vo>(idOf(tile))) return *found;
        throw std::runtime_error("no such object");
    }
    // Serves for a new march as well as for a change to a known one, because the store finds both
    // by march_id. The result is dereferenced unchecked, so the store must have kept the march.
    MarchVo& onMap(const pt_march_info& info) {
        hear(SC_UPDATE_WORLD_MARCH_INFO{{info}});
        return *store().getMarchInfoById(info.march_id);
    }
    // Steps of a tenth of a second go straight to the store: walk(0.3) makes three of them. No
    // server time passes by this, so an end that hangs on the clock needs pass() first.
    void walk(double seconds) {
        for (int frame = 0; frame < seconds * 10; ++frame) store().moveMarches(0.1);
    }
    // Level 0 sends an empty list, which is how the server takes the enemy mark away again.
    // Otherwise RIVAL is the wanted one and FRIEND a member in his entry.
    void wanted(int level) {
        SC_FIGHT_BACK_LIST list;
        if (level) list.wanted_list.push_back({.player_id = RIVAL, .lvl = level, .member_list = {FRIEND}});
        hear(list);
    }
    void dropEndedMarches() { addGlobalEventHandler(Event::RemoveMarch, &WorldStore::dropMarch); }  // as the map does
    void dropMarch(Id64 id) { store().removeOneMarch(id); }
};

TEST(WorldPixels, ATileAndItsPixelsLeadToEachOther) {
    EXPECT_EQ(getTileTop({380, 0}), Point(96647, 24448));
    // Three corners of the map and two tiles within it, each tried at four points near the corners
    // of its diamond. All of them must lead back to the same tile without being clamped.
    for (TilePos tile : {TilePos{0, 0}, {380, 0}, {190, 190}, {17, 301}})
        for (Point aside : {Point{-120, 0}, {120, 0}, {0, 60}, {0, -60}}) {
            const auto hit =
                WorldPixels::getTileMapPosByViewPos({getTileCenter(tile).x + aside.x, getTileCenter(tile).y + aside.y});
            EXPECT_TRUE(hit.tile == tile && !hit.clamped) << tile.x << " " << tile.y;
        }
    // Ten pixels left of the map there is no tile, so the nearest one is given and the clamped
    // flag tells the caller that the point lay outside.
    const auto beside = WorldPixels::getTileMapPosByViewPos({-10, 24384});
    EXPECT_TRUE(beside.clamped && beside.tile == (TilePos{0, 380}));
}

TEST_F(WorldStore, CitiesOfAnAreaComeAFewAFrameAndHearTheirNewsMeanwhile) {
    Heard cities(store(), SCENE_EVENT::ADD_PLAYER_CITY), over(store(), SCENE_EVENT::LOAD_OVER);
    Heard removed(store(), SCENE_EVENT::REMOVE_OBJ);
    // Of the three monsters only the one at THERE is kept. Number 99 and the stronghold's number
    // make no monster, which is why the count below is 5: one field, one monster, three cities.
    SC_WORLD_MAP_INFO area{.map_resources_list = {field(HERE)},
                           .map_monster_list = {monster({7, 7}, 99), monster({8, 8}, STRONGHOLD), monster(THERE)}};
    for (int i = 1; i <= 10; ++i) area.map_player_main_list.push_back(city({3 * i, 20}));
    area.map_player_main_list[0].buffs = {{SHIELD, now() + 100}};
    store().updateWorldMapInfo(area);
    EXPECT_EQ(store().getObjList().size(), 5u) << "a field, the monster that we know, and three cities";
    // Cities are taken from the end of the list, so {30, 20} is there at once while {3, 20} still
    // waits.
    EXPECT_NE(store().getWorldObjVoById(idOf({30, 20})), nullptr) << "the newest first";
    // A waiting city already holds its ground. It covers its own tile and the neighbours with x
    // and y one less, so {2, 19} belongs to the city at {3, 20}.
    EXPECT_EQ(store().getTouchBuildID({2, 19}), idOf({3, 20}));

    // These three cities have not been added yet. News about them has to change the waiting
    // records, or they would later appear with a shield that is gone, an old owner, or at all.
    store().removeCityBuff(idOf({3, 20}), SHIELD);
    store().updateMapPlayerMainInfo(city({6, 20}, FRIEND));
    store().removeOneInfoById(idOf({9, 20}));
    EXPECT_EQ(over.times, 0);
    run(0.2f);
    // Ten cities less the one removed while it waited make nine. That one was not announced, so no
    // removal is told for it either.
    EXPECT_EQ(std::tuple(cities.times, over.times, removed.times), std::tuple(9, 1, 0));
    EXPECT_FALSE(object({3, 20}).isSafeState());
    EXPECT_EQ(object({6, 20}).getPlayerId(), FRIEND);
    EXPECT_TRUE(store().isEmptyArea({8, 19}));
}

TEST_F(WorldStore, AnotherKindReplacesAnObjectAndLeavesTheOldRecordAsItWas) {
    hear(SC_UPDATE_MAP_PLAYER_MAIN_INFO{city(HERE)});
    hear(SC_UPDATE_MAP_MONSTER_INFO{monster({99, 49})});
    // Holds on to the city's record past its replacement, as an open menu might. Its name must
    // still be readable after the field has taken the tile.
    const auto target = shareOf(object(HERE));
    hear(SC_UPDATE_MAP_RESOURCES_INFO{field(HERE)});
    EXPECT_EQ(scene().getAreaTypeByTilePos(HERE), "农田 3级");
    // The city's footprint included {99, 50} and {99, 49}. The first becomes free with the city;
    // the second was taken over by the monster that came later, and clearing the city must leave
    // it alone.
    EXPECT_TRUE(store().isEmptyArea({99, 50}));
    EXPECT_EQ(store().getTouchBuildID({99, 49}), idOf({99, 49})) << "not the city's to clear";
    EXPECT_EQ(target->getCollectName(), "袁绍");

    // The same tile gets a monster of the same kind of record but a larger footprint, so {98, 48}
    // has to become taken as well.
    hear(SC_UPDATE_MAP_MONSTER_INFO{monster({99, 49}, ELITE)});
    EXPECT_TRUE(object({99, 49}).isEliteMonseter());
    EXPECT_FALSE(store().isEmptyArea({98, 48}));
    // The footprint would reach x = -1. Computed as a plain index that could land on column 380 of
    // the row before, which must stay empty.
    hear(SC_UPDATE_MAP_PLAYER_MAIN_INFO{city({0, 9})});
    EXPECT_TRUE(store().isEmptyArea({380, 8})) << "a footprint does not wrap around the map";
}

TEST_F(WorldStore, ACityKeepsItsBuffsUntilTheyEndWhateverTheWantedListSays) {
    auto info = city(HERE);
    // Three ends on purpose: the shield runs out during the test, the fire outlasts it, and 14001
    // is over before it arrives and so must have no effect.
    info.buffs = {{SHIELD, now() + 1}, {FIRE, now() + 500}, {14001, now() - 1}};
    auto gathered = field(THERE);
    gathered.owner_id = RIVAL;
    hear(SC_WORLD_MAP_INFO{{info, city({5, 5}, FRIEND)}, {gathered}});
    hear(SC_MEMBER_LIST{{{.player_id = FRIEND, .class_ = 1}}});
    auto& rival = object<PlayerCityVo>(HERE);
    EXPECT_FALSE(rival.checkInSlowDown());
    // The second list replaces the level given by the first rather than adding to it: afterwards
    // the rival's field is at level 2 and no longer at level 1.
    wanted(1);
    wanted(2);
    EXPECT_TRUE(rival.isEnemyLv2() && rival.isSafeState() && rival.hasState(PLAYER_STATE::Fire));
    EXPECT_TRUE(object(THERE).isEnemyLv2() && !object(THERE).isEnemyLv1());
    EXPECT_TRUE(object({5, 5}).isRecover());
    // An empty list must clear the mark from the field as well as from the city, since the field
    // carries its owner's mark.
    wanted(0);
    EXPECT_FALSE(rival.isEnemy() || object(THERE).isEnemy());

    Heard changes(rival, EVENT::ChANGE_STATE);
    // Two seconds take the shield past its end but leave the fire about 498 more. One state change
    // is therefore told, not one for each buff.
    pass(2);
    run(1);
    EXPECT_EQ(changes.times, 1);
    EXPECT_TRUE(!rival.isSafeState() && rival.hasState(PLAYER_STATE::Fire));
}

TEST_F(WorldStore, ThePlayersCityTellsHisRecordWhereHeLives) {
    auto own = city(HERE, me());
    own.special_sign = "宁我负人";
    own.guild_title = "青州虎豹骑";
    hear(SC_UPDATE_MAP_PLAYER_MAIN_INFO{own});
    EXPECT_EQ(store().getSelfPos(), HERE);
    EXPECT_EQ(store().getSelfBuildId(), idOf(HERE));
    // Only the first three characters of the guild's title are shown before the name.
    EXPECT_EQ(object(HERE).getCollectName(), "[青州虎]袁绍");
    EXPECT_EQ(lastToast(), "");
    // The counters start after the first message, so they see only the difference made by the
    // second: level 12 to 13 is told once, and a new signature is no change of dress.
    Heard levels(object(HERE), EVENT::ChANGE_Lv), dresses(object(HERE), EVENT::DRESS_CHANGE);
    own.level = 13;
    own.special_sign = "唯才是举";
    hear(SC_UPDATE_MAP_PLAYER_MAIN_INFO{own});
    EXPECT_EQ(std::pair(levels.times, dresses.times), std::pair(1, 0));
    // The first signature came without a toast, as it was merely learned. Only a signature that
    // differs from a known one is reported as changed.
    EXPECT_EQ(lastToast(), "签名已修改");
}

TEST_F(WorldStore, GarrisonsBordersAndHoldersTellWhatHasChanged) {
    auto fortress =
        at<pt_map_guild_build_info>(HERE, {.tid = FORTRESS, .build_state = 7, .garrison_player_list = {RIVAL}});
    hear(SC_UPDATE_MAP_GUILD_BUILD_INFO{fortress});
    // The reference is used again after the next message, so an update must write into this record
    // and not put a new one in its place.
    auto& building = object<AllianceBaseVo>(HERE);
    EXPECT_EQ(building.getBuildBodyEffectID(), 2210);
    EXPECT_EQ(building.getBuildingEffectList().size(), 5u);
    EXPECT_EQ(building.getBuildStateStr().text, "修复中");
    fortress.garrison_player_list = {me()};
    hear(SC_UPDATE_MAP_GUILD_BUILD_INFO{fortress});
    EXPECT_TRUE(building.isSelfInFortress());

    // Hides the outer THERE until the end of this test. The stronghold further down is sent to
    // this same tile and takes the tower's place.
    constexpr TilePos THERE{90, 40};
    constexpr int TOWER = 3002;
    for (const auto& [state, words] :
         {std::pair{GUILD_BUILD_STATE::FINISHED, "已完成"}, {GUILD_BUILD_STATE::DEFENDING, "防御中"}}) {
        hear(SC_UPDATE_MAP_GUILD_BUILD_INFO{at<pt_map_guild_build_info>(THERE, {.tid = TOWER, .build_state = state})});
        EXPECT_EQ(object<AllianceBaseVo>(THERE).getBuildStateStr().text, words);
    }

    pt_map_line_info border{1, {5}, 100, 100, {{94, 94}, {94, 106}}};
    hear(SC_UPDATE_MAP_LINE{{border}});
    AreaLineVo& line = *store().getAreaLineList().at(1);
    Heard redrawn(line, EVENT::AREA_LINE_CHANGE);
    // The same two ends in the other order make the same border, so nobody is asked to redraw it,
    // though the line now starts at {94, 106} as sent.
    std::swap(border.point_list[0], border.point_list[1]);
    hear(SC_UPDATE_MAP_LINE{{border}});
    EXPECT_EQ(redrawn.times, 0);
    EXPECT_EQ(line.getLineList().at(0).startPt.original, (TilePos{94, 106}));
    // Guild and side change together in one message and must give one redraw, not two.
    hear(SC_UPDATE_MAP_LINE{{{1, {6}, 100, 100, {{94, 94}, {106, 94}}}}});
    EXPECT_EQ(redrawn.times, 1);
    EXPECT_TRUE(line.getGuildId() == Id64{6} && line.getLineList().at(0).side == AreaLineVo::Side::Down);
    // Around the centre 100 the area reaches six tiles down but only five up: 94 to 105 are
    // inside, twelve tiles in all, and 106 is already outside.
    for (const auto& [x, inside] : {std::pair{93, false}, {94, true}, {105, true}, {106, false}})
        EXPECT_EQ(store().getIsInOtherGuildArea({x, 100}, 1), inside) << x;

    auto fort = at<pt_map_strong_hold_info>(THERE, {.tid = STRONGHOLD});
    hear(SC_UPDATE_MAP_STRONG_HOLD_INFO{fort});
    EXPECT_GT(object<StrongHoldVo>(THERE).getTroopInfo().getTotalNum(), 0);
    // Counts from the moment the stronghold stands. The change of owner reaches the record at
    // once, but its refresh is held back until the fight has been shown, some three seconds.
    Heard refreshed(object(THERE), EVENT::REFRESH_MONSTER);
    fort.owner_id = RIVAL;
    hear(SC_UPDATE_MAP_STRONG_HOLD_INFO{fort});
    EXPECT_EQ(refreshed.times, 0) << "the fight shows first";
    run(3.2f);
    EXPECT_EQ(refreshed.times, 1);
}

TEST_F(WorldStore, TheSearchMarksItsFindNowOrWhenItComes) {
    hear(SC_UPDATE_MAP_RESOURCES_INFO{field(HERE)});
    // The field is already known, so it is marked now and no position stays behind. For THERE,
    // nothing stands there yet, so the position is kept until a message brings an object to
    // exactly that tile, and is then used up.
    store().setSearchPos(HERE);
    EXPECT_FALSE(store().getSearchPos());
    store().setSearchPos(THERE);
    hear(SC_WORLD_MAP_INFO{.map_monster_list = {monster({5, 5}), monster(THERE)}});
    EXPECT_TRUE(object(THERE).isSearch() && !object({5, 5}).isSearch() && !store().getSearchPos());
}

TEST_F(WorldStore, AMarchWalksSpeedsUpFightsAndLeaves) {
    dropEndedMarches();
    Heard pathGone(eventBus(), Event::DeleteMarchPath);
    auto info = march(1, RIVAL, HERE, THERE, 20);
    // One hero exists in the config and 987654 does not. The unknown one must neither fail nor
    // lengthen the column, which the 210 pixels below count on.
    info.troops_list = {{RIVAL,
                         "袁绍",
                         {{.id = Game->Config.getConfig<HeroRow>().begin()->key}, {.id = 987654}},
                         {{1001, 100, 20}, {1103, 10, 0}}}};
    MarchVo& column = onMap(info);
    // A march to its own tile in no time, where distance divided by duration would be 0 / 0. It
    // must not disturb the column.
    onMap(march(2, RIVAL, HERE, HERE, 0));
    EXPECT_EQ(column.getTroopList()[0].getArmyList()[0].getId(), 1103) << "the higher level first";
    EXPECT_EQ(column.getSoldierNum(), 110);
    const auto left = [&] { return MathUtil::distance(column.getViewPos(), getTileCenter(THERE)); };
    const double way = column.getDistance() - 210;  // a hero and two kinds of soldiers are out of the gate
    EXPECT_NEAR(left(), way, 1);
    // Five of twenty seconds are gone, so three quarters of the way are left.
    walk(5);
    EXPECT_NEAR(left(), way * 0.75, 1);
    // The new end lies 10 seconds after the start and 5 are already walked, so the remaining 0.75
    // of the way has to be done in 5 seconds. That is 0.15 a second; four seconds cover 0.6 and
    // leave 0.15.
    info.end_time = now() + 10;
    onMap(info);
    walk(4);
    EXPECT_NEAR(left(), way * 0.15, 1);
    store().moveMarches(30);
    EXPECT_NEAR(left(), 0, 1) << "a long frame does not carry it past its target";
    // The column stands at its target, but the fight begins only once server time has passed the
    // march's end, and it takes a step of the marches to notice that.
    pass(11);
    walk(0.3);
    EXPECT_TRUE(column.isBattle());
    EXPECT_EQ(pathGone.times, 2);
    // The server removes the march while its fight is showing. The store keeps the record until
    // the five seconds of the fight are over and only then lets it go.
    hear(SC_REMOVE_WORLD_MARCH_INFO{{info.march_id}});
    EXPECT_EQ(store().getMarchList().size(), 1u) << "its fight shows to the end";
    pass(5);
    walk(0.1);
    EXPECT_TRUE(store().getMarchList().empty());
}

TEST_F(WorldStore, AMarchKeepsTheServersTimesAcrossThePalaceSquare) {
    const MarchRules rules = MarchRules::of(Game->Config);
    int id = 0;
    // Two ways through the middle of the map, one along a row and one on the diagonal. Each gets
    // an id of its own, so the second does not count as news of the first.
    for (const auto& [from, to] : {std::pair<TilePos, TilePos>{{150, 190}, {230, 190}}, {{150, 150}, {230, 230}}}) {
        auto info = march(++id, RIVAL, from, to, rules.calcuMarchCostTime(from, to, 60));
        const auto legs = rules.getLegs(from, to, 60);
        // The times of the legs come from the same rules that gave the whole duration, so their
        // sum fits the end time.
        for (const MarchLeg& leg : legs) info.black_land_time_list.push_back({.time = leg.seconds});
        MarchVo& column = onMap(info);
        ASSERT_TRUE(column.isPassPalace()) << id;
        const double outside = column.getSpeed();
        // One second past the first leg puts the column on the slow ground, where it should go at
        // about half the speed it had outside.
        walk(legs[0].seconds + 1);
        EXPECT_NEAR(column.getSpeed() / outside, 0.5, 0.08) << id;
    }
}

TEST_F(WorldStore, AMarchFacesItsWay) {
    const struct {
        TilePos to;
        int rotation, folded;
    } CASES[] = {{{105, 45}, 0, 0},    {{95, 55}, 180, 0},  {{105, 55}, 90, 90},
                 {{95, 45}, 270, -90}, {{105, 50}, 27, 45}, {{95, 50}, 207, -45}};
    // The first number is the angle as seen on the screen, the second the one a picture is turned
    // by. Opposite ways may share a picture: 0 and 180 both fold to 0. A step along x alone looks
    // like 27 degrees because tiles are wider than high, yet counts as 45.
    for (const auto& way : CASES) {
        auto info = march(1, RIVAL, HERE, way.to, 20);
        info.target_build_type = World_SCENE_OBJ_TYPE::PLAYER_CITY;
        MarchVo column;
        column.initVo(info);
        EXPECT_NEAR(column.getRotation(), way.rotation, 0.5);
        EXPECT_EQ(column.getFixRotate(), way.folded) << way.rotation;
    }
}

TEST_F(WorldStore, TheWayHomeShowsAfterTheFightUnlessTheWorldWasLeft) {
    Heard paths(store(), SCENE_EVENT::ADD_MARCH_PATH);
    // Sends a march out, walks 6 of its 60 seconds, a tenth of the way, and then gives the same
    // march a new state.
    const auto turn = [&](int id, int state) -> MarchVo& {
        auto info = march(id, RIVAL, HERE, THERE, 60);
        onMap(info);
        walk(6);
        info.state = state;
        return onMap(info);
    };
    const MarchVo& recalled = turn(1, MARCH_STATE::RECALL);
    // A recalled march turns where it is, so a tenth of the way from HERE remains to be walked
    // back.
    EXPECT_NEAR(MathUtil::distance(recalled.getViewPos(), getTileTop(HERE)), recalled.getDistance() / 10, 1);
    turn(2, MARCH_STATE::BACK);
    // Only the recall has told its way home so far. The march that comes BACK has a fight to show
    // first, and its path follows about five seconds later.
    EXPECT_EQ(paths.times, 1);
    run(5.2f);
    EXPECT_EQ(paths.times, 2);
    turn(3, MARCH_STATE::BACK);
    store().clearAllInfo();
    // A new march under the old number arrives before the delayed path is due. The delay belongs
    // to the forgotten march and must not draw a way home for this one.
    onMap(march(3, RIVAL, HERE, THERE, 60));
    run(5.2f);
    EXPECT_EQ(paths.times, 2);
}

TEST_F(WorldStore, OwnMarchesKeepTheirOrderAndRalliesAreCounted) {
    hear(SC_GET_PLAYER_MARCH_INFO{{march(8, me(), HERE, THERE, 9), march(3, me(), HERE, THERE, 9)}});
    // Clearing the map does not touch the player's own marches, which the order checked below
    // depends on.
    store().clearAllInfo();
    hear(SC_GET_PLAYER_MARCH_INFO{{march(5, me(), HERE, THERE, 9), march(8, me(), HERE, THERE, 4)}});
    std::vector<std::int64_t> order;
    for (const auto& own : store().getSelfMarchInfo()) order.push_back(own->getId().value);
    // March 8 keeps its first place although it comes second in the later message, 3 stays
    // although it is missing there, and 5 is appended. Only a wholly empty message clears the
    // list.
    EXPECT_EQ(order, (std::vector<std::int64_t>{8, 3, 5}));
    hear(SC_GET_PLAYER_MARCH_INFO{});
    EXPECT_TRUE(store().getSelfMarchInfo().empty());

    hear(SC_UPDATE_MAP_MONSTER_INFO{monster(THERE, ELITE)});
    auto rally = march(1, RIVAL, HERE, THERE, 300);
    rally.state = MARCH_STATE::WAIT_TEAM;
    onMap(rally);
    // The rally counts at its target while it waits for its team, and stops counting as soon as
    // its state says it has set out.
    EXPECT_EQ(object(THERE).getTeamNum(), 1);
    rally.state = MARCH_STATE::START;
    onMap(rally);
    EXPECT_EQ(object(THERE).getTeamNum(), 0);
}

TEST_F(WorldStore, TheWatchtowerSortsWhatComesAndShowsNamesAsTyped) {
    hear(SC_MILITARY_LIST{{{.march_id = {1}, .march_type = MARCH_TYPE::CITY, .start_time = 100, .ignore = 1},
                           {.march_id = {2}, .march_type = MARCH_TYPE::SOLDIER_AID}}});
    // The attack is there but marked as ignored, and aid alone is no reason to warn.
    EXPECT_TRUE(store().hasAttackTroop() && store().hasHelpTroop() && !store().isShowWronning());
    hear(SC_MILITARY_INFO_UPDATE{{.march_id = {3},
                                  .march_type = MARCH_TYPE::TEAM_CREATE,
                                  .guild_name = "<b>",
                                  .player_name = "<i>",
                                  .start_time = 200}});
    EXPECT_TRUE(store().isShowWronning());
    // Names typed by players go into a text with markup, so their angle brackets must be escaped
    // while the colour tag around the guild stays real.
    EXPECT_EQ(store().getAttackList().at(0)->getName(),
              "<font color='#f8f998'>[" + escapeMarkup("<b>") + "]</font>" + escapeMarkup("<i>"));
    // With both attacks gone, only the aid is left to choose a tab for.
    hear(SC_MILITARY_INFO_DELETE{{{1}, {3}}});
    EXPECT_EQ(store().getUrgentBeaconTab(), Beacon_Troop_Type::HELP);

    hear(SC_UPDATE_PLAYER_HELP_MARCH{march(4, FRIEND, HERE, THERE, 50)});
    hear(SC_GET_PLAYER_HELP_MARCH{me(), {march(5, FRIEND, HERE, THERE, 20)}});
    hear(SC_GET_PLAYER_HELP_MARCH{RIVAL, {march(6, FRIEND, HERE, THERE, 20)}});
    hear(SC_GET_PLAYER_HELP_MARCH{FRIEND, {}});
    // Marches 4 and 5 both go to the player: the list he gets adds to the march told before it.
    // March 6 goes to RIVAL and is not counted.
    EXPECT_EQ(store().getHelpTroopNum().marches, 2);
    // Number 5 arrives in 20 seconds and number 4 in 50, so the later message comes first in the
    // list.
    EXPECT_EQ(store().getSoldierAidList().at(0)->getId(), Id64{5});
    EXPECT_TRUE(store().getSoldierAidList(FRIEND).empty());
}

}  // namespace
}  // namespace corvanth
