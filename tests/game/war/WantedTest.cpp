// War records and the wanted list, by taps.
#include "package/wars/war/model/WarModel.h"
#include "server/features/bag/Trade.h"
#include "server/features/rank/Tallies.h"
#include "server/features/war/WantedList.h"
#include "server/features/war/WarRecords.h"
#include "tests/game/war/PlayedWar.h"

namespace corvanth {
namespace {

using namespace SceneDefine;

// Follows an attacker through the guild's wanted list: an attack puts him on it, members raise his
// bounty, and a victory over him or a day of peace takes him off. Some tests play this through
// real marches, some call WantedList and WarRecords at the server, and one hands the client
// made-up lists to check order and layout. The gold is set to small exact sums, because the price
// of raising a bounty climbs by one each time and the tests count it to the last coin.
constexpr const char *WANTED = "WantedView", *DETAIL = "WantedDetailView", *RECORDS = "WarRecordView";
constexpr int DAY = 86400;

struct Wanted : PlayedWar {
    // When it returns, the battle is fought and the riders are home, so no war is left in the
    // list.
    void sufferAttack() {
        send(foe.player(), MARCH_TYPE::CITY, player(), {RIDERS, 100});
        awaitAllHome();
    }
    void openDetail() {
        openFromHall("btn_counterattack");
        tap(row(WANTED, "pgv_wantedList", "孟德"));
    }
    void raise() {
        tap(DETAIL, "btn_addReward");
        confirm();
    }
    void setGold(Player& lord, int gold) {
        King& king = lord.state<King>();
        // All he has is paid away first, so the amount afterwards is exact: with 50 in hand he
        // pays 50 and gains the 5 asked for.
        pay(lord, {.money = {{MoneyType::Gold, king.amount(MoneyType::Gold)}}});
        king.gain(MoneyType::Gold, gold);
        settle();
    }
    void claimMail(std::string_view title) {
        Game->UI.closeAllDialogOpenUI();
        tap("MainUIBottomView", "btnEmail");
        tapText("EmailView", "系统邮件");
        run(0.3f);
        tap(row("EmailSystemListView", "lv1", title), "rlab_title");
        run(0.3f);
        tap("EmailSystemView", "btn_attach");
    }
    static WarModel& wars() { return model<WarModel>(); }
    WantedList& list = guild.state<WantedList>();
};

TEST_F(Wanted, AnAttackerIsRecordedWantedAndBeatenForHisBounty) {
    // The foe needs a guild of his own, both for the name in the record and to see that its wanted
    // list stays without the player.
    Guild& his = found(foe.player(), "魏");
    sufferAttack();
    EXPECT_TRUE(wars().isShowRedDoc());
    EXPECT_TRUE(wars().isInFightBackState(me()));
    openFromHall("btn_war");
    tap(WARS, "btn_record");
    EXPECT_THAT(text(row(RECORDS, "lv_record", 0)), HasSubstr("孟德 [魏]"));

    // The player pays 1 and then 2 and keeps 2. The ally's first raise costs him 1 again, as the
    // price climbs for each lord apart. That makes a bounty of 4 and a next price of 3, which the
    // player cannot pay.
    setGold(player(), 5), setGold(ally.player(), 1);
    openDetail();
    EXPECT_FALSE(wars().isShowRedDoc());
    raise(), raise();
    ally.say(CS_FIGHT_BACK_ADD_REWARD{foe.player().id});
    EXPECT_EQ(text(DETAIL, "rlab_moneyNode"), "悬赏4元宝");
    EXPECT_EQ(text(DETAIL, "btn_addReward"), "追加3元宝");
    look("WantedDetailView-raised");
    tap(DETAIL, "btn_addReward");
    EXPECT_THAT(question(), HasSubstr("元宝不足"));
    decline();
    // The page has asked its question already; this order goes past it to the server, which has to
    // refuse by itself.
    EXPECT_FALSE(player().ask(CS_FIGHT_BACK_ADD_REWARD{foe.player().id}));

    tap(DETAIL, "btn_attack");
    until([&] { return menu() == "CityMenuView"; });
    choose(BEAT_BACK);
    tap(SETUP, "btn_start");
    awaitAllHome();
    EXPECT_TRUE(wars().getWantedList().empty());
    EXPECT_EQ(wars().checkBeatBackSuccess(me()), 1);
    EXPECT_FALSE(his.state<WantedList>().holds(player())) << "fighting back makes nobody wanted";
    claimMail("悬赏到手");
    // Two coins were left, and the whole bounty of four goes to the only victor.
    EXPECT_EQ(kingData().gold, 2 + 4);
    const Tallies& done = player().state<Tallies>();
    EXPECT_THAT(
        (std::vector{done.get(RankDefine::REWARD), done.get(RankDefine::GET_AWARD), done.get(RankDefine::FIGHT_BACK)}),
        ElementsAre(3, 4, 1));
}

TEST_F(Wanted, ABountyIsSharedByVictoriesWithoutARemainder) {
    setGold(player(), 10);
    list.noteAttack(foe.player(), player());
    list.noteAttack(foe.player(), ally.player());
    // Four raises cost 1 + 2 + 3 + 4, which is the whole 10.
    for (int times = 0; times < 4; ++times) list.raiseBounty(player(), foe.player().id);
    list.noteVictory({&ally.player()}, foe.player());
    EXPECT_TRUE(list.holds(foe.player())) << "he has come twice";
    list.noteVictory({&player(), &ally.player()}, foe.player());
    // The shares of 3 and 7 add up to the 10 that were paid in, so no coin is lost in the
    // dividing.
    EXPECT_EQ(player().state<Tallies>().get(RankDefine::GET_AWARD), 3);
    EXPECT_EQ(ally.player().state<Tallies>().get(RankDefine::GET_AWARD), 7);
}

TEST_F(Wanted, WhenHeKeepsThePeaceTheDetailClosesAndTheGoldComesBack) {
    setGold(player(), 5);
    sufferAttack();
    openDetail();
    raise();
    // The raise left 4 of the 5 coins; after a day without a new attack the fifth comes back by
    // mail.
    pass(DAY);
    EXPECT_FALSE(isOpen(DETAIL));
    EXPECT_EQ(rowCount(WANTED, "pgv_wantedList"), 0);
    look("WantedView-empty");
    claimMail("悬赏退还");
    EXPECT_EQ(kingData().gold, 5);
}

TEST_F(Wanted, FightingBackFollowsOneWhoHasMovedAndStopsAtAShield) {
    sufferAttack();
    // He moves after the attack, so the list has to lead to where his city is now and not to where
    // it was.
    moveCityNear(foe.player(), near(-30, -30), 5);
    openDetail();
    tap(DETAIL, "btn_attack");
    until([&] { return !question().empty(); });
    untilLoaded();
    confirm();
    run(1);
    EXPECT_EQ(scene().getCurrentCenterDisplayerPos(), cityOf(foe.player()).tile);

    foe.gm("buff 1001");
    EXPECT_EQ(ally.ask<SC_REQUEST_FIGHT_BACK>(CS_REQUEST_FIGHT_BACK{foe.player().id}).type, 3);
}

TEST_F(Wanted, RowsKeepTheirPlaceUntilSomebodyComesOrGoes) {
    std::vector<pt_wanted_data> lords;
    // The bounties rise with i and the highest stands first, so 贼1 begins in the last row.
    for (int i = 1; i <= 4; ++i)
        lords.push_back({10 * i, "贼" + std::to_string(i), i % 2 ? "黄巾" : "", i, Id64{i}, 1});
    // Nine members are more than the page has room for: it shows eight cells, the last of them an
    // ellipsis.
    lords[0].member_list.assign(9, me());
    hear(SC_FIGHT_BACK_LIST{lords});
    openFromHall("btn_counterattack");
    look("WantedView-full");
    // With 99 he would be first, but a changed bounty alone moves no row. Only the removal of
    // another lord sorts the list again and brings him to row 0.
    lords[0].reward_money = 99;
    hear(SC_UPDATE_FIGHT_BACK_LIST{.update_list = {lords[0]}});
    EXPECT_EQ(text(row(WANTED, "pgv_wantedList", 3)), "[黄巾] 贼1 悬赏99元宝");
    hear(SC_UPDATE_FIGHT_BACK_LIST{.delete_list = {Id64{2}}});
    EXPECT_THAT(text(row(WANTED, "pgv_wantedList", 0)), HasSubstr("贼1"));

    // The player has given 10, that is 1 + 2 + 3 + 4, so his next raise costs 5. RIVAL gets no
    // row.
    hear(SC_FIGHT_BACK_INFO{Id64{1}, 100, 300, {{RIVAL, 1}, {me(), 10}}});
    // This answer is about another lord and must not replace the numbers of the one on the page.
    hear(SC_FIGHT_BACK_INFO{Id64{3}, 0, 100});
    EXPECT_EQ(text(DETAIL, "lab_pointValue"), "100/300");
    EXPECT_EQ(text(DETAIL, "btn_addReward"), "追加5元宝");
    EXPECT_EQ(rowCount(DETAIL, "pgv_addRewardList"), 1);
    EXPECT_EQ(rowCount(DETAIL, "pgv_woundedList"), 8);
    EXPECT_EQ(text(row(DETAIL, "pgv_woundedList", 7)), "...");
    look("WantedDetailView-full");
    hear(SC_FIGHT_BACK_INFO{Id64{1}, 100, 300, {{RIVAL, 1}}});
    EXPECT_EQ(text(DETAIL, "pgv_addRewardList"), "") << "one who has left has added to it";
    hear(SC_FIGHT_BACK_INFO{Id64{1}, 100, 300});
    EXPECT_EQ(text(DETAIL, "pgv_addRewardList"), "还没有人追加悬赏");

    dropLine();
    EXPECT_TRUE(wars().getWantedList().empty()) << "the server knows none of them";
}

TEST_F(Wanted, ADroppedLineMarksOnlyNewcomersAndTakesNoMarkAway) {
    Player& other = join("奉先").player();
    sufferAttack();
    dropLine();
    EXPECT_TRUE(wars().isShowRedDoc()) << "he has not looked yet";
    openFromHall("btn_counterattack");
    // He has seen the list by now, so fetching it again must not bring the mark back for the same
    // attack.
    dropLine();
    EXPECT_FALSE(wars().isShowRedDoc());
    list.noteAttack(foe.player(), player());
    settle();
    EXPECT_TRUE(wars().isShowRedDoc()) << "he has come again";
    openFromHall("btn_counterattack");
    // The newcomer is noted while the client is cut off, so the mark has to come from comparing
    // the new list with the old.
    dropLine([&] { list.noteAttack(other, player()); });
    EXPECT_TRUE(wars().isShowRedDoc());
}

TEST_F(Wanted, LeavingTheAllianceForgetsItsWars) {
    sufferAttack();
    // This attack is not awaited, so it is still a running war when the player leaves.
    send(foe.player(), MARCH_TYPE::CITY, ally.player(), {RIDERS, 100});
    EXPECT_EQ(wars().getWarNum(), 1);
    guild.makeMaster(ally.player());
    guild.release(player());
    settle();
    EXPECT_EQ(wars().getWarNum(), 0);
    EXPECT_TRUE(wars().getWantedList().empty());
    EXPECT_FALSE(wars().isShowRedDoc());
}

TEST_F(Wanted, RecordsComePageByPageAndLikeBattlesShareALine) {
    openFromHall("btn_war");
    slowLine(1);
    // The answer is held up, so the page opens with nothing in it yet and has to bear that.
    tap(WARS, "btn_record");
    EXPECT_EQ(text(RECORDS, "lv_record"), "暂无战争记录") << "while the answer is on its way";
    slowLine(0);
    look("WarRecordView-empty");
    back();
    WarRecords& records = guild.state<WarRecords>();
    // Neighbours differ in at least one of the two flags, so none of the 25 share a line. The
    // three alike that follow make a single one, which gives 26.
    for (int i = 0; i < 25; ++i) records.add(ally.player(), foe.player(), i % 2, i % 4 < 2);
    for (int i = 0; i < 3; ++i) records.add(player(), foe.player(), true, false);
    pass(120);

    tap(WARS, "btn_record");
    look("WarRecordView-full");
    EXPECT_EQ(rowCount(RECORDS, "lv_record"), 20);
    EXPECT_THAT(text(row(RECORDS, "lv_record", 0)), HasSubstr("3次 2分钟前"));
    row(RECORDS, "lv_record", 19);
    // The first page holds 20 lines, and the pull at its end brings the other 6.
    drag(widget(RECORDS, "lv_record"), {0, 300});
    EXPECT_EQ(rowCount(RECORDS, "lv_record"), 26);
    back();
    tap(WARS, "btn_record");
    // Opened anew, the page starts again with the first 20 and does not keep what was loaded
    // before.
    EXPECT_EQ(rowCount(RECORDS, "lv_record"), 20);
}

}  // namespace
}  // namespace corvanth
