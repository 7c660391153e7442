// An evening on which another lord comes: what the player sees of it, who and what protects him, and how he pays it
// back.
#include "config/rows/RaidRows.h"
#include "core/utils/Common.h"
#include "package/wars/war/model/WarModel.h"
#include "server/Content.h"
#include "server/features/army/Hospital.h"
#include "server/features/city/City.h"
#include "server/features/neighbours/Raids.h"
#include "tests/game/war/PlayedWar.h"

namespace corvanth {
namespace {

using namespace SceneDefine;

// Plays raids by a server-run lord against the player's city and checks both the pages and the
// state behind them. waitFor gives that lord turns until he has a march, and finishLegOf moves the
// time to the end of its current leg, so a test goes from one decision of his to the next. The
// first visit is a scouting and the next an attack, and beScouted brings the player past the
// first. The tests then differ in what meets the attack: a hero and an ally, a shield, or no army
// at all.
constexpr const char *TOWER = "BeaconTroopView", *BANNER = "BattleResultView", *REPORT = "EmailFightCityView",
                     *FOE = "孙权";

struct RaidJourney : PlayedMarches {
    RaidJourney() {
        for (const char* command : {"city 12", "army 1001 20000", "army 1101 10000", "hero 5001 20", "money 1 2000000",
                                    "money 5 100000", "item 121401 1"})
            gm(command);
        joinAllianceOf("刘备");
        server.world().state<RaidRules>().areOn = true;
    }

    std::vector<March*> marchesOf(std::string_view name) { return server.world().state<Marches>().of(lord(name)); }
    // He has turns until he has sent somebody.
    void waitFor(std::string_view name) {
        // A turn may end without a march, hence the many tries. The loop stops at the first march,
        // so he sends no second one here.
        for (int turns = 0; turns < 1000 && marchesOf(name).empty(); ++turns) raidOrAid(lord(name));
        settle();
        // A failed ASSERT returns from this function only, and it can stand here because the
        // function returns void.
        ASSERT_FALSE(marchesOf(name).empty());
    }
    Player& helper() {
        // The order of the conditions matters: raidOrAid really sends the troops, so it may run
        // only for an ally who has none on the way. The first who sends somebody is returned and
        // the others get no turn.
        for (Player* lord : server.world().state<Lords>().all())
            if (areAllied(*lord, player()) && marchesOf(lord->name).empty() && raidOrAid(*lord)) return *lord;
        throw std::runtime_error("nobody helps him");
    }
    void finishLegOf(std::string_view name) { pass(marchesOf(name).back()->end - server.world().clock.now()); }
    void beScouted() {
        // The scout has a way out and a way back, so legs are finished until no march of his is
        // left.
        waitFor(FOE);
        while (!marchesOf(FOE).empty()) finishLegOf(FOE);
        pass(content(server.world()).getConfig<RaidRow>(11).notice);
        player().ask(CS_GET_PLAYER_MARCH_INFO{});  // or he would have left
    }
};

TEST_F(RaidJourney, HeIsScoutedWarnedHelpedAndAttackedAndPaysItBack) {
    enterWorld();
    waitFor(FOE);
    tap(SIDE, "btn_beAttacked");
    tap(row(TOWER, "lv_attack", FOE), "btn_look");
    EXPECT_THAT(text("BeaconSpyDetailView", "lab_arrival"), HasSubstr("后侦察你的城池"));
    look("raid-scouts");
    back(), back();
    while (!marchesOf(FOE).empty()) finishLegOf(FOE);
    EXPECT_FALSE(shows(SIDE, "btn_beAttacked"));
    pass(content(server.world()).getConfig<RaidRow>(11).notice);

    // The hero has to stand on the wall before the attack sets out to be fought; the report is
    // searched for his name further down.
    tapTile(home());
    choose(SET_HERO);
    tap("HeroDefenseView", "wt_post1/btn_add");
    tap("HeroChooseView", "btn_ok");
    tap("HeroDefenseView", "btn_close");
    waitFor(FOE);
    EXPECT_TRUE(isOpen("WarningView"));
    look("raid-announced");
    const std::string ally = helper().name;
    finishLegOf(ally);
    tap(QUEUE, "wt_soldierAidNode");
    EXPECT_THAT(text(row("SoldierAidView", "lv_troops", 0)), HasSubstr(ally));
    look("raid-helped");
    back();

    finishLegOf(FOE);
    run(1);
    EXPECT_EQ(text(BANNER, "rlab_text"), "孙权攻打了我方的城池");
    look("raid-fought");
    // The banner can come in two forms, and whichever part it shows leads to the report.
    tap(BANNER, shows(BANNER, "wt_aside") ? "wt_aside" : "wt_bottom");
    run(0.5f);
    look("raid-report");
    EXPECT_EQ(text(REPORT, "lab_title"), "城池防守胜利");
    EXPECT_THAT(text(REPORT, "wt_ownHeroes"), HasSubstr("关羽")) << "from the wall";
    // The ally's wounded are still with his march and not in a hospital, so the two places are
    // added. With 30 here and 12 there the report must say 42.
    const std::int64_t wounded =
        countOf(player().state<Hospital>().wounded()) + countOf(marchesOf(ally).back()->troop.wounded);
    EXPECT_THAT(text(REPORT, "lv_losses"), HasSubstr(std::to_string(wounded) + " 送医"));
    Game->UI.closeAllDialogOpenUI();

    // The foe loses his defenders at the server, so that the counterattack does not hang on how
    // the first battle went.
    lord(FOE).state<Army>().loseAtHome(lord(FOE).state<Army>().defenders());
    tap("MainUIBottomView", "btnUnion");
    tap(HALL, "btn_counterattack");
    look("raid-wanted");
    tap(row("WantedView", "pgv_wantedList", FOE));
    tap("WantedDetailView", "btn_attack");
    until([&] { return menu() == "CityMenuView"; });
    look("raid-lair");
    choose(INVESTIGAT);
    EXPECT_EQ(text("FightSpyView", "rlab_name"), "[东吴盟]孙权");
    look("raid-scouted-in-turn");
    back();
    tapTile(cityOf(lord(FOE)).tile);
    choose(BEAT_BACK);
    // A question may or may not come before the attack, and confirm is only for when there is one.
    if (!question().empty()) confirm();
    tap(SETUP, "btn_start");
    finishLeg();
    pass(BATTLE_ANIMATION_TIME);
    run(BATTLE_ANIMATION_TIME);
    look("raid-paid-back");
    EXPECT_TRUE(model<WarModel>().getWantedList().empty());
}

TEST_F(RaidJourney, AShieldRaisedInTimeSendsThemHome) {
    enterWorld();
    beScouted();
    waitFor(FOE);
    tapTile(home());
    choose(BUFF);
    tap(row("BuffView", "pgv1", 0));
    tap(row("BuffView", "lv_content", 0), "btn_use");
    look("raid-shielded");
    Game->UI.closeAllDialogOpenUI();
    // The shield went up after the march had left, so this leg still ends at the city; there the
    // troops turn round without a battle.
    finishLegOf(FOE);
    run(1);
    look("raid-repelled");
    EXPECT_FALSE(isOpen(BANNER));
    EXPECT_TRUE(marchesOf(FOE).back()->isGoingHome());
    EXPECT_TRUE(player().state<Hospital>().wounded().empty());
}

TEST_F(RaidJourney, AnEmptyCityLosesNoMoreThanItsStorehouseSays) {
    constexpr int EXPOSED = 12'000;
    King& king = player().state<King>();
    const std::int64_t guarded = player().state<City>().guarded(MoneyType::Wood);
    // This leaves the guarded wood and 12,000 more. With 5,000 guarded and 100,000 in store,
    // 83,000 are taken away and 17,000 stay.
    king.loseUnguarded(MoneyType::Wood, king.amount(MoneyType::Wood) - guarded - EXPOSED);
    // Without defenders the battle is sure to be lost, which is what lets the raiders plunder.
    player().state<Army>().loseAtHome(player().state<Army>().defenders());
    settle();
    tapBuilding(landOf(BUILD_TYPE::WelfareHouse), BUILD_OPT_TYPE::WearhouseRes);
    EXPECT_THAT(text("StoreHouseContentView", "rlab_exposed"), HasSubstr("可被掠夺：1.2万"));
    look("raid-storehouse");
    Game->UI.closeAllDialogOpenUI();

    beScouted();
    waitFor(FOE);
    while (marchesOf(FOE).back()->isWaiting() || marchesOf(FOE).back()->isOutbound()) finishLegOf(FOE);
    // What is left above the guarded part was open to plunder but not taken. If 4 are left, the
    // report must show 11,996 as lost.
    const std::int64_t left = kingData().wood - guarded;
    EXPECT_GE(left, 0);
    EXPECT_LT(left, 10) << "what each troop of a rally cannot divide";
    tap(BANNER, shows(BANNER, "wt_aside") ? "wt_aside" : "wt_bottom");
    run(0.5f);
    look("raid-lost");
    EXPECT_EQ(text(REPORT, "lab_title"), "城池防守失败");
    EXPECT_THAT(text(REPORT, "lv_resources"), HasSubstr(Common::getMoneyUnit2(EXPOSED - left)));
}

}  // namespace
}  // namespace corvanth
