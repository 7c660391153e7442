/*
 * Sends real marches through the server and follows what they leave in the mail: banner, report
 * page, list row and shared card. A test gives an order, lets the clock run until the soldiers
 * arrive, opens the report by its banner or through the mailbox, and compares the figures shown
 * with the state of both lords on the server. Several figures can be compared only after the
 * troops have come home, and going home closes the open pages, so what a page shows is read before
 * that.
 */
#include "config/Texts.h"
#include "config/defines/AttributeDefine.h"
#include "config/defines/KingDefine.h"
#include "core/mvc/TipsMessage.h"
#include "core/utils/Common.h"
#include "package/land/scene/SceneController.h"
#include "protocol/SysProtocol.h"
#include "protocol/WorldProtocol.h"
#include "server/features/army/Hospital.h"
#include "server/features/bag/Bag.h"
#include "server/features/buff/Buffs.h"
#include "server/features/king/Bonuses.h"
#include "server/features/march/Marches.h"
#include "server/features/realm/PlayerCity.h"
#include "server/features/realm/Wilds.h"
#include "tests/game/mail/PlayedMail.h"
#include "tests/game/played/WidgetTree.h"

namespace corvanth {
namespace {

using namespace EmailDefine;
namespace MARCH = SceneDefine::MARCH_TYPE;
namespace SEARCH = SceneDefine::Search_Type;

constexpr std::string_view LIST = "EmailFightListView", FIGHT = "EmailFightCityView", SPY = "EmailSpyView",
                           BANNER = "BattleResultView";
constexpr int SHIELDMEN = 1001, RIDERS = 1101, GUAN_YU = 5001;

struct MailReports : PlayedMail {
    // The members declared at the end of the struct are initialised before this body runs, so foe
    // has already joined when he gets his commands. The armies set here, 3000 shieldmen against
    // 400 riders, are the figures that the tests below expect in the losses.
    MailReports() {
        gm("city 10");
        gm("army 1001 3000");
        gm("hero 5001 20");
        foe.gm("city 10");
        foe.gm("army 1101 400");
        // An open page or dialog changes which part of the banner shows, so a test begins with
        // none.
        Game->UI.closeAllDialogOpenUI();
    }

    // The id returned also serves as the index of the tile, which is how the tests find the place
    // on the map.
    int plant(int kind) { return server.world().state<Wilds>().plantNear(cityOf(player()).tile, kind, 1)->id(); }
    static CS_WORLD_MARCH order(int type, int target, std::vector<pt_army_data> soldiers = {}, int hero = 0) {
        return {.id = target, .type = type, .hero_id1 = hero, .army_list = std::move(soldiers)};
    }
    // Until it is there.
    void march(Player& lord, const CS_WORLD_MARCH& order) {
        // A refused order ends only this function, as ASSERT does: the test is marked as failed,
        // but the caller goes on with its next line.
        ASSERT_TRUE(lord.ask(order));
        // The march just ordered is the last of the lord's list. Passing exactly the time it has
        // left brings it to its target, not home again.
        pass(marches.of(lord).back()->end - server.world().clock.now());
    }
    // A march that reaches its target gets a new end for the way back, so one pass for each march
    // would not do. The loop takes whichever march is first in the map and goes on until none is
    // left.
    void untilAllAreHome() {
        while (!marches.all().empty()) pass(marches.all().begin()->second.end - server.world().clock.now());
        run(3);
        Game->UI.closeAllDialogOpenUI();
    }
    void followBanner() {
        // The banner has its bar at the bottom when nothing covers the main screen, and a small
        // part at the side when a page or dialog is open. Either of them leads to the report.
        tap(BANNER, shows(BANNER, "wt_aside") ? "wt_aside" : "wt_bottom");
        run(0.15f);
        settle();
        slideOver();
    }
    static std::int64_t inHospital(Player& lord) { return countOf(lord.state<Hospital>().wounded()); }
    // The own and the enemy's figure.
    std::pair<int, int> loss(std::string_view page, std::string_view label) {
        const std::vector<std::string> words = Common::split(text(page, "lv_losses"), " ");
        // The page puts each label between its two figures, as in "3000 参战部队 400", so the word
        // before it is the own figure and the word after it the enemy's: {3000, 400}. The label
        // has to be on the page, since neither neighbour exists when it is not found.
        const auto found = std::ranges::find(words, label);
        return {std::stoi(*std::prev(found)), std::stoi(*std::next(found))};
    }

    OtherPlayer& foe = join("孟德");
    Marches& marches = server.world().state<Marches>();
};

TEST_F(MailReports, AnAttackIsToldAsItWentForBothSides) {
    // Fills the foe's stores, so that there is wood to carry off.
    foe.gm("money 1 2000000");
    const std::int64_t wood = foe.player().state<King>().amount(MoneyType::Wood);
    march(player(), order(MARCH::CITY, cityOf(foe.player()).id(), {{SHIELDMEN, 3000, 0}}, GUAN_YU));
    EXPECT_EQ(text(BANNER, "rlab_text"), "你攻打了孟德的城池");
    look("mail-banner");
    followBanner();
    EXPECT_EQ(text(FIGHT, "lab_title"), "城池进攻胜利");
    // The wood is gone from the foe as soon as the battle is over, so the loot can be reckoned
    // from his side while the attackers are still on their way back.
    const std::int64_t loot = wood - foe.player().state<King>().amount(MoneyType::Wood);
    EXPECT_GT(loot, 0);
    EXPECT_TRUE(text(FIGHT, "lv_resources").starts_with("木材 " + Common::getMoneyUnit2(loot)));
    // Kept now because untilAllAreHome closes the page; they are compared with armies and
    // hospitals further down.
    const auto wounded = loss(FIGHT, "送医"), survivors = loss(FIGHT, "存活");
    EXPECT_EQ(loss(FIGHT, "参战部队"), std::pair(3000, 400));
    run(3);
    look("mail-fight-1");
    scrollTo(FIGHT, 980);
    look("mail-fight-2");
    tap(FIGHT, "wt_ownHeroes/wt_slot1/wt_filled");
    EXPECT_TRUE(isOpen("HeroInfoSmallView"));
    back();
    scrollTo(FIGHT, 9999);
    look("mail-fight-3");
    tap(FIGHT, "wt_enemyTroops/btn_show");
    EXPECT_FALSE(shows(FIGHT, "wt_enemyTroops/lv_parties"));
    EXPECT_TRUE(shows(FIGHT, "wt_ownTroops/lv_parties"));

    untilAllAreHome();
    // The soldiers who marched count as being at home only after their return, so this could not
    // be checked on arrival.
    EXPECT_EQ(survivors.first, player().state<Army>().atHome(SHIELDMEN));
    EXPECT_EQ(survivors.second, foe.player().state<Army>().atHome(RIDERS));
    EXPECT_EQ(wounded.first, inHospital(player()));
    EXPECT_EQ(wounded.second, inHospital(foe.player()));

    // The foe has no screen in this test. His copy is read from the messages he was sent: the list
    // row gives the id, and the whole report is then requested with it. Both sides must tell of
    // the same loot and the same wounded.
    const pt_battle_report_data his = foe.messages().last<SC_UPDATE_REPORT_BATTLE>().report_list.at(0);
    EXPECT_EQ(his.tid, MAIL::CITY_DEFENCE_LOST);
    const auto whole = foe.ask<SC_FIGHT_REPORT>(CS_REQUEST_MAIL{REPORT_BATTLE, his.id, OWN_MAIL});
    EXPECT_EQ(whole.get_res.wood, loot);
    EXPECT_EQ(whole.attack_data.army_res.wound_num, wounded.first);
}

TEST_F(MailReports, ADefenceBringsItsReportsWhichTheFilterTellsApart) {
    march(foe.player(), order(MARCH::SPY, cityOf(player()).id()));
    // Being spied on leaves a row in the list but raises no banner.
    EXPECT_FALSE(isOpen(BANNER));
    march(foe.player(), order(MARCH::CITY, cityOf(player()).id(), {{RIDERS, 400, 0}}));
    EXPECT_EQ(text(BANNER, "rlab_text"), "孟德攻打了我方的城池");
    untilAllAreHome();
    openKind("战斗报告");
    // One row for the spying, one for the defence and one for the wounded taken to the hospital.
    EXPECT_EQ(rowCount(LIST, "lv1"), 3);

    openRow(LIST, "城池防守胜利");
    look("mail-defence");
    EXPECT_EQ(loss(FIGHT, "参战部队"), std::pair(3000, 400));
    leave(FIGHT);
    openRow(LIST, "伤兵入馆");
    EXPECT_TRUE(
        holds(text("EmailHospitalReportView", "rlab_content"), "共有" + std::to_string(inHospital(player())) + "名"));
    leave("EmailHospitalReportView");
    openRow(LIST, "孟德侦察了你的城池");
    look("mail-spied-on");
    EXPECT_FALSE(shows(SPY, "btn_share"));
    leave(SPY);

    tap(LIST, "btn_type");
    look("mail-filter");
    // This filter leaves one of the three rows, so choosing all and deleting must spare the two
    // that are hidden. The list then calls itself empty although the model still holds them.
    tap(LIST, "btn2");
    EXPECT_EQ(rowCount(LIST, "lv1"), 1);
    tap(LIST, "btn_manage");
    tap(LIST, "cb_del");
    tap(LIST, "btn_del");
    confirm();
    EXPECT_EQ(text(LIST, "lv1"), "暂无邮件");
    EXPECT_EQ(model<EmailModel>().getBattleReports().size(), 2u) << "choosing all reaches only the rows shown";
    tap(LIST, "btn_type");
    // Both remaining reports have to be listed under this choice, because deleting the listed ones
    // must leave the model empty.
    tap(LIST, "btn5");
    tap(LIST, "btn_manage");
    tap(LIST, "btn_deltype");
    EXPECT_TRUE(holds(question(), "列出的战报"));
    look("mail-delete-listed");
    confirm();
    EXPECT_TRUE(model<EmailModel>().getBattleReports().empty());
}

TEST_F(MailReports, DefendersWhoFindNoBedAreAmongTheDead) {
    // The loss is far greater than the capacity, so no bed is left. Whoever would have been
    // wounded must then appear among the dead, and the dead must make up the whole difference
    // between the 3000 of before and those still at home.
    player().state<Bonuses>().set(BonusSource::Events, {{KING_CAPACITY_WOUNDED, -1'000'000}});
    march(foe.player(), order(MARCH::CITY, cityOf(player()).id(), {{RIDERS, 400, 0}}));
    untilAllAreHome();
    openKind("战斗报告");
    openRow(LIST, "城池防守胜利");
    EXPECT_EQ(loss(FIGHT, "送医").first, 0);
    EXPECT_EQ(loss(FIGHT, "阵亡").first, 3000 - player().state<Army>().atHome(SHIELDMEN));
    EXPECT_GT(loss(FIGHT, "阵亡").first, 0);
}

TEST_F(MailReports, AScoutSeesAsMuchAsTheWatchtowerAllows) {
    // These join the 400 riders of the fixture, so the exact garrison is 12345 + 400 = 12745. The
    // 77 of the next line are traps, which the report counts apart.
    foe.gm("army 1001 12345");
    foe.gm("army 1401 77");
    march(player(), order(MARCH::SPY, cityOf(foe.player()).id()));
    followBanner();
    const auto rough = messages.last<SC_SPY_REPORT>();
    EXPECT_EQ(rough.beacon_lv, 10);
    EXPECT_NE(rough.army_list.at(0).num, 12345);
    // The estimate must differ from the truth but stay near it: 2500 is slightly more than a fifth
    // of 12345, which is 2469.
    EXPECT_NEAR(+rough.army_list.at(0).num, 12345, 2500);
    EXPECT_TRUE(text(row(SPY, "lv1", "守军(")).starts_with("守军(≈"));
    leave(SPY);
    EXPECT_EQ(mailbox().getTargetSpyReport(foe.player().id)->id, rough.id);

    untilAllAreHome();
    // With the higher city the second report gives exact numbers where the first had estimates.
    // The first march has to be home before this, and the dialogs are closed so that the next
    // banner comes up as usual.
    gm("city 30");
    foe.gm("science 10");
    Game->UI.closeAllDialogOpenUI();
    march(player(), order(MARCH::SPY, cityOf(foe.player()).id()));
    // The report is opened by hand before its banner is tapped, so the client already holds it
    // whole when the banner leads to it.
    mailbox().openSpyReport(mailbox().getTargetSpyReport(foe.player().id)->id);
    settle();
    slideOver();
    followBanner();
    EXPECT_FALSE(isOpen(FIGHT)) << "a spy report that is at hand opens in its own screen";
    run(3);
    look("mail-spy-1");
    EXPECT_EQ(text(row(SPY, "lv1", "守军(")), "守军(12745)");
    EXPECT_EQ(text(row(SPY, "lv1", "陷阱总数")), "陷阱总数(77)");
    scrollTo(SPY, 9999);
    look("mail-spy-2");
    leave(SPY);

    // The oldest report is opened again half an hour later and must now warn that its news is
    // stale.
    pass(1800);
    mailbox().openSpyReport(rough.id);
    slideOver();
    EXPECT_TRUE(holds(text(SPY, "rlab_content"), "已过去许久"));
}

TEST_F(MailReports, OnlyWhatWasSharedOpensAndOnlyToTheAlliance) {
    march(player(), order(MARCH::SPY, cityOf(foe.player()).id()));
    // Ten men against 400 riders are meant to lose, so the shared report is one of a defeat.
    march(player(), order(MARCH::CITY, cityOf(foe.player()).id(), {{SHIELDMEN, 10, 0}}));
    followBanner();
    look("mail-lost");
    // Both ids are kept because the pages are opened again by id after the alliance has been
    // founded.
    const int fight = messages.last<SC_FIGHT_REPORT>().id, spied = mailbox().getTargetSpyReport(foe.player().id)->id;
    tap(FIGHT, "btn_share");
    EXPECT_EQ(question(), "加入联盟后可将战报分享给盟友。");
    confirm();

    OtherPlayer& ally = join("子敬");
    foundGuild(ally.player()).admit(player());
    settle();
    const CS_REQUEST_MAIL request{REPORT_BATTLE, fight, SHARED_REPORT};
    // Being in the same alliance is not enough: until the report is shared, the ally gets the same
    // error as a stranger. After the tap on btn_share the very same request succeeds for him and
    // still fails for the foe.
    EXPECT_EQ(ally.ask<SC_SYS_ERROR>(request).lan_id, 514002);
    Game->UI.closeAllDialogOpenUI();
    mailbox().openFightReport(fight);
    slideOver();
    tap(FIGHT, "btn_share");
    EXPECT_EQ(ally.ask<SC_FIGHT_REPORT_SHARE>(request).attack_data.name, player().name);
    EXPECT_EQ(foe.ask<SC_SYS_ERROR>(request).lan_id, 514002);
    leave(FIGHT);

    mailbox().openSpyReport(spied);
    settle();
    slideOver();
    tap(SPY, "btn_share");
    leave(SPY);

    tap("MainUIBottomView", "wt_chat");
    tapText("ChatView", "联盟");
    run(0.5f);
    look("mail-shared-in-chat");
    auto& talk = widget<nx::ListView>(widget("ChatView", "wt_talk"), "item_lv");
    // The fight was shared first and the spy report after it, so they are the last but one and the
    // last entry of the talk: with n entries, n - 2 and n - 1.
    for (const auto& [fromEnd, page] : {std::pair{2, "EmailFightCityShareView"}, {1, "EmailSpyShareView"}}) {
        tap(*talk.getItem(talk.getItemCount() - fromEnd), "wt_card");
        slideOver();
        // A shared report belongs to someone else's mailbox, so its page offers no deletion.
        EXPECT_FALSE(shows(page, "btn_del"));
        leave(page);
    }
}

TEST_F(MailReports, AMonsterInSightGetsItsVerdictAndItsReport) {
    constexpr std::string_view HUNTS = "EmailFightMonsterView";
    const int monster = plant(SEARCH::MONSTER);
    enterWorld();
    // The verdict in the middle of the screen belongs to a monster that is in view, so the map is
    // moved to it before the march.
    gotoTile(WorldGeometry::getPosByTileIndex(monster));
    march(player(), order(MARCH::MONSTER, monster, {{SHIELDMEN, 500, 0}}));
    EXPECT_TRUE(text(BANNER, "rlab_text").starts_with("你讨伐了1级"));
    // The bar at the bottom goes first and the verdict comes after it, so the two are awaited in
    // this order.
    until([this] { return !shows(BANNER, "wt_bottom"); });
    until([this] { return shows(BANNER, "wt_center"); });
    EXPECT_EQ(widget<nx::Picturebox>(BANNER, "img_r1").getImage(), "winr1.png");
    const auto burstOn = [this](std::string_view wing) {
        return middleOf(*shownChildren(widget(BANNER, wing)).at(0)).x;
    };
    const float middle = middleOf(widget(BANNER, "wt_center")).x;
    // The bursts of the two wings must lie equally far from the middle, to within one unit.
    EXPECT_NEAR(middle - burstOn("wt_left"), burstOn("wt_right") - middle, 1);
    run(0.3f);
    look("mail-verdict");
    until([this] { return shows(BANNER, "img_winText"); });
    look("mail-verdict-text");
    tap("MainUICoordsView", "wt_coordsTop");
    // The verdict hides while a dialog covers the map, but its banner still has to run out and
    // close after that.
    EXPECT_FALSE(shows(BANNER, "wt_center")) << "a dialog lies over the map";
    back();
    until([this] { return !isOpen(BANNER); });
    untilAllAreHome();
    enterCity();

    // Five more hunts make six reports in all. The one with a single soldier puts a defeat among
    // the victories, and the monsters are now hunted from within the city.
    for (int hunts = 1; hunts < 6; ++hunts) {
        march(player(), order(MARCH::MONSTER, plant(SEARCH::MONSTER), {{SHIELDMEN, hunts == 4 ? 1 : 500, 0}}));
        untilAllAreHome();
        EXPECT_FALSE(isOpen(BANNER));
    }
    openKind("讨伐报告");
    EXPECT_EQ(mailbox().getUnreadNum(REPORT_WILD), 0);
    // Five reports and the row that asks for more. Tapping it puts the sixth report in its place;
    // that is the oldest one, and so the one that tells of the first win.
    EXPECT_EQ(text(row(HUNTS, "lv1", 5)), "查看更多");
    tap(row(HUNTS, "lv1", 5));
    EXPECT_EQ(rowCount(HUNTS, "lv1"), 6);
    EXPECT_EQ(text(row(HUNTS, "lv1", 5), "rlab_first"), "首次击败1级野怪，已解锁2级野怪");
    look("mail-first-win");
    tap(HUNTS, "btn_del");
    confirm();
    EXPECT_FALSE(isOpen(HUNTS));
    EXPECT_FALSE(mailbox().hasMail(REPORT_WILD));
}

TEST_F(MailReports, AHuntsReportListsAllThatItBrought) {
    constexpr int UPGRADE_STONE = KingEquipDefine::UPGRADE_ITEM_ID;
    march(player(), order(MARCH::MONSTER, plant(SEARCH::MONSTER), {{SHIELDMEN, 500, 0}}));
    followBanner();
    const auto& spoils = model<EmailModel>().getMonsterReports().at(0).item_list;
    const auto stones = std::ranges::find_if(spoils, [](const pt_item& item) { return item.tid == UPGRADE_STONE; });
    ASSERT_NE(stones, spoils.end());
    // The whole count of the bag is compared, which holds as long as this hunt is the lord's only
    // source of the stones. They are in the bag before the soldiers are home.
    EXPECT_EQ(+stones->num, player().state<Bag>().count(UPGRADE_STONE));
    look("mail-drops");
}

TEST_F(MailReports, ALostHuntGetsItsVerdict) {
    const int monster = plant(SEARCH::MONSTER);
    enterWorld();
    gotoTile(WorldGeometry::getPosByTileIndex(monster));
    // One soldier alone loses to the monster, so the report must be without any spoils.
    march(player(), order(MARCH::MONSTER, monster, {{SHIELDMEN, 1, 0}}));
    look("mail-banner-lost");
    until([this] { return shows(BANNER, "img_lose"); });
    run(0.5f);
    look("mail-verdict-lost");
    EXPECT_FALSE(shows(BANNER, "img_winText"));
    EXPECT_TRUE(model<EmailModel>().getMonsterReports().at(0).item_list.empty());
}

TEST_F(MailReports, TheBannerMakesWayForPagesAndDialogs) {
    constexpr std::string_view PAGE = "EmailView";
    // Taken in world coordinates, because the parts compared belong to different views.
    const auto corner = [this](std::string_view view, std::string_view name, bool isRight) {
        const nx::Widget& part = widget(view, name);
        return part.toWorld({isRight ? part.getWidth() : 0, part.getHeight()});
    };
    march(player(), order(MARCH::SPY, cityOf(foe.player()).id()));
    EXPECT_TRUE(shows(BANNER, "wt_bottom"));
    tap("MainUIBottomView", "btnEmail");
    run(0.4f);
    look("mail-banner-over-page");
    EXPECT_FALSE(shows(BANNER, "wt_bottom"));
    // The right edge of the small banner must end before the left edge of the page's title begins.
    EXPECT_LT(corner(BANNER, "wt_aside", true).x, corner(PAGE, "fullScreen_img_titleName_pictxt", false).x);
    EXPECT_LT(corner(BANNER, "wt_aside", true).y, corner(PAGE, "fullScreen_img_closeBg", true).y) << "the money bar";
    tap(PAGE, "fullScreen_btn_close");
    EXPECT_TRUE(shows(BANNER, "wt_bottom"));
    // Brings the first scout home, so that the march below is again the last in the list and its
    // banner a new one.
    untilAllAreHome();

    openTipsMessage({lang(Texts::FEATURE_NOT_OPEN)});
    march(player(), order(MARCH::SPY, cityOf(foe.player()).id()));
    look("mail-banner-over-dialog");
    tap(BANNER, "wt_aside");
    until([this] { return isOpen("EmailSpyView"); });
}

TEST_F(MailReports, GatheringAndAStayInAStrongholdAreReported) {
    constexpr std::string_view HARVESTS = "EmailResReportView";
    march(player(), order(MARCH::STRONGHOLD, plant(SEARCH::STRONGHOLD), {{SHIELDMEN, 2000, 0}}));
    followBanner();
    look("mail-stronghold");
    // A stronghold shows its reward where an attack on a city shows the looted resources.
    EXPECT_TRUE(shows(FIGHT, "wt_reward"));
    EXPECT_FALSE(shows(FIGHT, "wt_resources"));
    untilAllAreHome();

    const std::int64_t wood = player().state<King>().amount(MoneyType::Wood);
    march(player(), order(MARCH::COLLECT, plant(SEARCH::WOOD), {{SHIELDMEN, 300, 0}}));
    untilAllAreHome();
    // Measured over the whole trip, so it includes what the soldiers unload at home; the report
    // must name the same amount.
    const std::int64_t gathered = player().state<King>().amount(MoneyType::Wood) - wood;
    openKind("采集报告");
    EXPECT_EQ(text(row(HARVESTS, "lv1", 0), "lab_amount"), "+" + std::to_string(gathered));
    // The gathering came last and has row 0. Row 1 is the earlier stay in the stronghold, which
    // lists its gains instead of one amount.
    EXPECT_TRUE(shows(row(HARVESTS, "lv1", 1), "lv_gains"));
    tapLink(widget<nx::Label>(row(HARVESTS, "lv1", 0), "rlab_pos"));
    EXPECT_FALSE(isOpen("EmailView"));
    until([] { return !ctrl<SceneController>().isInCity(); });
}

TEST_F(MailReports, ARallyThatWoundsTheBossEarnsAMail) {
    constexpr std::string_view BOSS = "EmailActivityBossView";
    foundGuild(player());
    const TilePos home = cityOf(player()).tile;
    const TilePos tile = server.world().state<Wilds>().findRoom({home.x, home.y - 10}, 2, 2).value();
    // The request below names the same id as the item given here, together with the free 2 by 2
    // place on which the boss is set.
    gm("item 143901 1");
    ASSERT_TRUE(player().ask(CS_BUILD_MONSTER{143901, tile.x, tile.y}));
    settle();
    Game->UI.closeAllDialogOpenUI();
    CS_WORLD_MARCH rally = order(MARCH::TEAM_CREATE, WorldGeometry::getTileIndexByPos(tile), {{SHIELDMEN, 600, 0}});
    rally.value = {1};  // the shortest wait
    march(player(), rally);
    // For a rally, the time that march lets pass is the wait for others to join. The force then
    // sets out with a new end, so the clock has to pass a second stretch before the boss is
    // reached.
    pass(marches.of(player()).back()->end - server.world().clock.now());
    followBanner();

    const double left = std::stod(text(BOSS, "lab_health")), dealt = std::stod(text(BOSS, "lab_num_damage"));
    EXPECT_GT(dealt, 0);
    EXPECT_GT(left, 0);
    // Both shares are shown with two decimals and may each be off by 0.005 from rounding, so their
    // sum can miss 100 by about 0.01.
    EXPECT_NEAR(left + dealt, 100, 0.02);
    tap(BOSS, "btn_attach");
    EXPECT_EQ(text(BOSS, "btn_attach"), "已领取");
    // The rally leaves a hunt report as well as the mail with the reward.
    EXPECT_TRUE(mailbox().hasMail(REPORT_WILD));
}

TEST_F(MailReports, AShieldRaisedInTimeLeavesAShortReport) {
    // Ordered without march, which would let the time pass at once: the shield has to go up while
    // the soldiers are still on their way.
    ASSERT_TRUE(player().ask(order(MARCH::CITY, cityOf(foe.player()).id(), {{SHIELDMEN, 100, 0}})));
    foe.gm("buff 1001");
    pass(marches.of(player()).back()->end - server.world().clock.now());
    followBanner();
    EXPECT_TRUE(holds(text(FIGHT, "rlab_content"), "免战"));
    EXPECT_FALSE(shows(FIGHT, "wt_details"));
}

}  // namespace
}  // namespace corvanth
