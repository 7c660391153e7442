// An alliance's buildings, played by taps.
#include "package/land/world/model/vo/AreaLineVo.h"
#include "package/people/guild/GuildController.h"
#include "server/Content.h"
#include "server/features/guild/Guilds.h"
#include "server/features/march/Marches.h"
#include "server/features/realm/Realm.h"
#include "server/features/territory/Territory.h"
#include "tests/game/marches/PlayedMarches.h"

namespace corvanth {
namespace {

// An alliance's buildings are placed, built, guarded, stocked and lost here, through the world map
// and the pages a tapped tile opens. place() goes the player's whole way through the list and the
// map, while raise() sets a finished building straight into the server's Territory for tests that
// only need it to stand. The order is found(), then enterWorld() where tiles are tapped, then a
// fortress, with other buildings placed around it. Troops move on as the clock is advanced by
// finishLeg() or pass(), and results are compared between page, client store and server.
constexpr const char *MANOR = "GuildManorView", *FORT = "GuildBuildFortressLookView", *MINE = "GuildBuildResLookView",
                     *STORE = "GuildBuildStorehouseLookView", *CARTLOAD = "GuildWarehouseStorageView",
                     *GUN = "GuildBuildCannonLookView";
// Ids of GuildBuildRow entries, which also serve to find the standing building in Territory.
constexpr int FARM = 2001, CANNON = 3001, TOWER = 3002, STOREHOUSE = 4001;

struct GuildTerritory : PlayedMarches {
    // Runs anew for each test. The thousand soldiers are the whole army to begin with, and dialogs
    // opened by the city's growth are closed so that they do not catch later taps.
    GuildTerritory() {
        gm("city 10");
        gm("army 1001 1000");
        Game->UI.closeAllDialogOpenUI();
    }

    // Founds on the server and lets the client react, so the success page has to be tapped away
    // before anything else. The returned guild belongs to the server's state.
    Guild& found() {
        Guild& guild = server.world().state<Guilds>().found(player(), {.name = "燕云十八骑"});
        settle();
        tap("GuildCreateSuccessView", "btn_ok");
        Game->UI.closeAllDialogOpenUI();
        return guild;
    }
    // Needs found() first: without an alliance there is no guild to take the territory from.
    Territory& land() { return guildOf(player())->state<Territory>(); }
    TilePos roomFor(int building, TilePos near) {
        const auto& row = content(server.world()).getConfig<GuildBuildRow>(building);
        // Tries the 49 tiles around the given one, column by column, and takes the first with
        // room. Near (100, 100) it begins at (97, 97), then (97, 98). Finding none throws, which
        // ends the test there instead of building on a wrong tile.
        for (int x = -3; x <= 3; ++x)
            for (int y = -3; y <= 3; ++y)
                if (land().hasRoom(row, {near.x + x, near.y + y})) return {near.x + x, near.y + y};
        throw std::runtime_error("no room");
    }
    TilePos raise(int building, TilePos near) {
        const TilePos tile = roomFor(building, near);
        // finish() skips the building work, so no troop has to be sent; settle() then lets the
        // client learn of the building before its tile is tapped.
        land().place(content(server.world()).getConfig<GuildBuildRow>(building), tile).finish();
        settle();
        return tile;
    }
    void openList(std::string_view tab) {
        ctrl<GuildController>().clickedMainGuildBtn();
        tap("GuildView", "btn_manor");
        // An empty name leaves the page on the tab it opens with, where the fortresses are.
        if (!tab.empty()) tapText(MANOR, tab);
    }
    TilePos place(int building, TilePos near, std::string_view tab) {
        openList(tab);
        // The first row of the tab is always the one placed. The building's id only finds a
        // fitting tile and checks the result, so id and tab must agree.
        tap(row(MANOR, "pgv1", 0), "btn_place");
        const TilePos tile = roomFor(building, near);
        gotoTile(tile);
        tap("MoveBuildView", "btn_place");
        EXPECT_TRUE(land().find(building)) << lastToast();
        return tile;
    }
    void open(TilePos tile, MenuOperation operation = GUILD_CHECK) {
        tapTile(tile);
        choose(operation);
    }
    void sendTroop(const char* look) {
        // Uses the first place in the list, so that one must still be free.
        tap(row(look, "pgv_troops", 0), "wt_item2");
        tap(SETUP, "btn_start");
        // A failed ASSERT leaves this helper only; the calling test goes on.
        ASSERT_FALSE(allAtHome()) << lastToast() << question();
        finishLeg();
    }
    void chooseAmount(int resource, std::string_view amount) {
        // Resources count from one and rows from zero, so resource 3 is row 2. Ending the edit
        // makes the page take over the typed amount.
        auto& box = widget<nx::EditBox>(row(CARTLOAD, "pgv1", resource - 1), "hedit_input");
        type(box, amount);
        box.endEditing();
    }
};

TEST_F(GuildTerritory, AFortressIsPlacedBuiltGuardedAndPulledDown) {
    found();
    enterWorld();
    const TilePos tile = place(FORTRESS, home(), "");
    // A fortress that is only placed claims no land yet. The same question is answered yes once it
    // is built, and no again after it is pulled down.
    EXPECT_FALSE(store().getIsInOtherGuildArea(tile, 1));
    open(tile);
    EXPECT_EQ(text(FORT, "rlab_value1"), "2000/20000");
    // Fifteen places can be opened, and the sixteenth names the science it waits for. The tap on
    // row 14 therefore tries the last usable one.
    ASSERT_EQ(rowCount(FORT, "pgv_troops"), 16);
    EXPECT_THAT(text(row(FORT, "pgv_troops", 15)), HasSubstr("联盟科技"));
    tap(row(FORT, "pgv_troops", 14), "wt_item2");
    EXPECT_TRUE(isOpen(SETUP)) << "an empty place";
    back();
    open(tile);
    sendTroop(FORT);
    open(tile);
    EXPECT_THAT(text(row(FORT, "pgv_troops", 0)), HasSubstr("工作中"));
    tap(row(FORT, "pgv_troops", 0), "wt_item1");
    // His own troop has no recall button here; that button appears for an ally's troop, as a later
    // test shows.
    EXPECT_FALSE(shows(FORT, "btn_recall"));
    look("fortress-building");
    // sendTroop() has already brought the troop to the site, so this leg is the building work
    // itself.
    finishLeg();
    EXPECT_EQ(text(FORT, "rlab_value1"), "20000/20000");
    EXPECT_EQ(text(FORT, "rlab_state"), "驻防中");
    EXPECT_TRUE(store().getIsInOtherGuildArea(tile, 1));
    back();
    open(tile, GUILD_FUN_CHECK);
    back();

    openList("");
    // The second fortress names its missing condition, three members, while the third shows no
    // condition line at all.
    EXPECT_THAT(text(row(MANOR, "pgv1", 1)), HasSubstr("联盟人数达到3"));
    EXPECT_FALSE(shows(row(MANOR, "pgv1", 2), "rlab_conditions"));
    look("manor-fortresses");
    tap(row(MANOR, "pgv1", 0), "btn_position");
    open(tile);
    tap(FORT, "btn_detele");
    confirm();
    EXPECT_FALSE(store().getIsInOtherGuildArea(tile, 1));
    // The garrison is not lost with the building but sets out for home.
    EXPECT_TRUE(ownMarch().isHomeward());
}

TEST_F(GuildTerritory, AnOreIsBuiltAndGatheredAndBarsTheOthers) {
    found();
    enterWorld();
    // The inner raise() runs first, so the ore is placed by hand beside a fortress that already
    // stands.
    const TilePos tile = place(FARM, raise(FORTRESS, home()), "联盟超级矿");
    open(tile);
    sendTroop(MINE);
    // The first leg ended on arrival and this one ends the building; the troop then stays on as a
    // gatherer.
    finishLeg();
    open(tile);
    EXPECT_EQ(text(MINE, "rlab_state"), "采集中");
    EXPECT_FALSE(widget(MINE, "btn_state").getEnabled());
    look("mine-gathering");
    back();
    openList("联盟超级矿");
    tap(row(MANOR, "pgv1", 1), "btn_whyBarred");
    EXPECT_THAT(lastToast(), HasSubstr("只能有一座"));
    look("manor-ores");
    Game->UI.closeAllDialogOpenUI();

    // Load and remaining yield are noted before the gathering ends, because afterwards the ore
    // must have lost just what the troop carries.
    const std::int64_t load = server.world().state<Marches>().of(player()).at(0)->troop.load();
    const int full = land().find(FARM)->describeEntry().build_value;
    finishLeg();
    EXPECT_EQ(full - land().find(FARM)->describeEntry().build_value, load);
    EXPECT_EQ(server.world().state<Marches>().of(player()).at(0)->stay->gathered.at(MoneyType::Food), load);
}

TEST_F(GuildTerritory, ResourcesAreStoredWithinTheLimitAndTakenOut) {
    found();
    enterWorld();
    const TilePos tile = raise(STOREHOUSE, raise(FORTRESS, home()));
    // More stone than will be asked for, so that the cart's limit cuts the amount and not an empty
    // store.
    player().state<King>().gain(MoneyType::Stone, 900'000);
    player().state<King>().gain(MoneyType::Wood, 9000);
    openList("联盟仓库");
    look("manor-storehouse");
    Game->UI.closeAllDialogOpenUI();
    const std::int64_t stone = kingData().stone;
    open(tile);
    tap(row(STORE, "pgv_troops", 0), "wt_item2");
    chooseAmount(1, "5000.9");
    chooseAmount(3, "800000");
    // The first amount loses its fraction and takes 5000 of the limit. The remaining 510000 hold
    // 85000 stone, which fits six units of load for each, so the 800000 asked for are cut to that.
    EXPECT_EQ(text(CARTLOAD, "lab_nowLimit"), "515000/515000");
    look("warehouse-chosen");
    // The line drops between choosing and sending, and the chosen amounts must outlast it.
    dropLine();
    tap(CARTLOAD, "btn_1");
    EXPECT_EQ(kingData().stone, stone - 85'000);
    pass(3600);

    open(tile);
    // 5000 and 85000 together: the store counts goods, not their load.
    EXPECT_EQ(text(STORE, "rlab_value1"), "90000");
    tap(row(STORE, "pgv_troops", 0), "wt_item1");
    look("storehouse-open");
    back();
    slowLine(1);
    open(tile, GUILD_GETBACK_RES);
    // With a slow line the tile's menu is tapped before the server has told what is stored, so it
    // answers as if there were nothing. After settle() the same choice opens the page.
    EXPECT_THAT(lastToast(), HasSubstr("没有可取出")) << "the menu has no answer yet";
    slowLine(0);
    settle();
    open(tile, GUILD_GETBACK_RES);
    chooseAmount(3, "1000");
    look("warehouse-taking");
    tap(CARTLOAD, "btn_1");
    pass(3600);
    // 85000 went in and 1000 came back.
    EXPECT_EQ(kingData().stone, stone - 84'000);

    open(land().find(FORTRESS)->tile);
    tap(FORT, "btn_detele");
    confirm();
    // Pulling down the fortress takes the storehouse with it, and the 84000 stone still inside
    // return to their owner.
    EXPECT_FALSE(land().find(STOREHOUSE));
    EXPECT_EQ(kingData().stone, stone);
}

TEST_F(GuildTerritory, TheirPagesSayNothingBeforeTheServerHas) {
    found();
    enterWorld();
    const TilePos tile = raise(STOREHOUSE, raise(FORTRESS, home()));
    slowLine(1);
    for (const auto& [operation, page, figure] :
         {std::tuple{GUILD_CHECK, STORE, "rlab_value1"}, {GUILD_STORAGE_RES, CARTLOAD, "lab_nowLimit"}}) {
        // Opened while the answer is still on its way, so the figure must stay hidden rather than
        // show a made-up value; settle() lets the answer in.
        open(tile, operation);
        EXPECT_FALSE(shows(page, figure));
        settle();
        EXPECT_TRUE(shows(page, figure));
        back();
    }
}

TEST_F(GuildTerritory, AStorehouseIsPlacedAndBuiltBeforeItTakesGoods) {
    found();
    enterWorld();
    const TilePos tile = place(STOREHOUSE, raise(FORTRESS, home()), "联盟仓库");
    open(tile);
    sendTroop(STORE);
    finishLeg();
    open(tile);
    // The same button that sent the builders now opens the loading page, because the storehouse is
    // finished.
    tap(row(STORE, "pgv_troops", 0), "wt_item2");
    EXPECT_TRUE(isOpen(CARTLOAD));
}

TEST_F(GuildTerritory, AFortressThatIsBeingTornDownStandsInTheWarList) {
    found();
    const TilePos tile = raise(FORTRESS, home());
    OtherPlayer& foe = join("敌将");
    foe.gm("army 1001 200");
    foe.say(CS_WORLD_MARCH{
        .id = idOf(tile), .type = int{SceneDefine::MARCH_TYPE::MARCH_TYPE_CASTLE}, .army_list = {{SHIELDS, 50, 0}}});
    pass(1200);
    ctrl<GuildController>().clickedMainGuildBtn();
    EXPECT_EQ(text("GuildView", "btn_war/lab_count"), "1");
    tap("GuildView", "btn_war");
    ASSERT_EQ(rowCount("WarView", "lv_wars"), 1);
    EXPECT_THAT(text(row("WarView", "lv_wars", 0)), HasSubstr("敌将(1)"));
    EXPECT_EQ(text(row("WarView", "lv_wars", 0), "rlab_pos"),
              "X:" + std::to_string(tile.x) + " Y:" + std::to_string(tile.y));
    // Long enough for the attack to run its course, after which the open list must empty itself.
    pass(20'000);
    EXPECT_TRUE(shows("WarView", "wt_empty"));
}

TEST_F(GuildTerritory, AnAllysTroopIsRecalledAndAForeignFortressKeepsItsSecrets) {
    Territory& theirs = guildOf(lord("曹操"))->state<Territory>();
    // The pages below are opened on these buildings without further checks, so a missing one has
    // to stop the test here.
    for (const int building : {int{FORTRESS}, FARM, CANNON, TOWER, STOREHOUSE})
        ASSERT_TRUE(theirs.find(building)) << building;
    Guild& guild = found();
    enterWorld();
    const TilePos tile = raise(FORTRESS, home());
    OtherPlayer& ally = join("盟友");
    ally.player().name = "<b>盟友";
    ally.say(CS_GUILD_APPLY{guild.id});
    ally.gm("army 1001 100");
    ally.say(CS_WORLD_MARCH{
        .id = idOf(tile), .type = int{SceneDefine::MARCH_TYPE::GUILD_BUILD}, .army_list = {{SHIELDS, 100, 0}}});
    pass(600);
    open(tile);
    EXPECT_EQ(text(FORT, "rlab_value2"), "100/300000");
    back();

    open(theirs.find(FORTRESS)->tile);
    // Of a foreign fortress neither the garrison's size nor its troops are given away, while the
    // own one above shows 100 of 300000.
    EXPECT_EQ(text(FORT, "rlab_value2"), "??????");
    EXPECT_EQ(rowCount(FORT, "pgv_troops"), 0);
    look("fortress-foreign");
    back();
    look("large-territory");
    open(theirs.find(CANNON)->tile);
    EXPECT_FALSE(widget(GUN, "btn_detele").getEnabled());
    back();
    open(theirs.find(STOREHOUSE)->tile, GUILD_FUN_CHECK);
    look("storehouse-foreign");
    back();
    open(theirs.find(FARM)->tile, GUILD_FUN_CHECK);
    tap("LookOtherGuildBuildFuncView", "btn_guildInfo");
    EXPECT_TRUE(isOpen("GuildInfoView"));
    back();

    open(tile);
    // The row is tapped first to bring up the recall button for the ally's troop.
    tap(row(FORT, "pgv_troops", 0), "wt_item1");
    tap(FORT, "btn_recall");
    EXPECT_EQ(text(FORT, "rlab_value2"), "0/300000");
}

TEST_F(GuildTerritory, ACannonAndATowerTakeGuards) {
    constexpr const char* ARROWS = "GuildBuildTowerLookView";
    found();
    enterWorld();
    const TilePos fortress = raise(FORTRESS, home()), cannon = raise(CANNON, fortress), tower = raise(TOWER, fortress);
    open(cannon);
    sendTroop(GUN);
    open(cannon);
    EXPECT_EQ(text(GUN, "rlab_value2"), "1000/300000");
    look("cannon-guarded");
    back();

    // All thousand soldiers are standing in the cannon, so the tower needs new ones.
    gm("army 1001 500");
    open(tower);
    EXPECT_EQ(text(ARROWS, "rlab_value1"), "10000/10000");
    tap(row(ARROWS, "pgv_troops", 0), "wt_item2");
    tap(SETUP, "btn_start");
    pass(600);
    open(tower);
    EXPECT_THAT(text(row(ARROWS, "pgv_troops", 0)), HasSubstr("500"));
    look("tower-guarded");
}

TEST_F(GuildTerritory, AFortressIsTakenWornDownRetakenAndRepaired) {
    found();
    enterWorld();
    const TilePos tile = raise(FORTRESS, home());
    OtherPlayer& foe = join("敌将");
    // Two hundred soldiers are enough for both attacks of fifty.
    foe.gm("army 1001 200");
    const CS_WORLD_MARCH attack{
        .id = idOf(tile), .type = int{SceneDefine::MARCH_TYPE::MARCH_TYPE_CASTLE}, .army_list = {{SHIELDS, 50, 0}}};
    foe.say(attack);
    pass(1200);
    open(tile);
    EXPECT_EQ(text(FORT, "rlab_state"), "摧毁中");
    EXPECT_EQ(text(FORT, "rlab_value3"), "50");
    look("fortress-falling");
    // The second row is used here, unlike in sendTroop(), which takes the first.
    tap(row(FORT, "pgv_troops", 1), "wt_item2");
    tap(SETUP, "btn_start");
    finishLeg();
    // Winning the fortress back does not yet make the troop a garrison: it repairs first, and the
    // next leg ends in defence.
    EXPECT_TRUE(ownMarch().isRepairCaslte());
    finishLeg();
    EXPECT_TRUE(ownMarch().isDefend());

    run(6);
    // With the defenders withdrawn, the second attack meets no one and wears the fortress down
    // until it is gone, together with its land.
    open(tile, RETREAT);
    foe.say(attack);
    pass(20'000);
    EXPECT_FALSE(land().find(FORTRESS));
    EXPECT_FALSE(store().getIsInOtherGuildArea(tile, 1));
}

}  // namespace
}  // namespace corvanth
