// The alliance's war list and its rallies, by taps.
#include "core/utils/TimeUtil.h"
#include "package/land/army/ArmyController.h"
#include "package/land/building/model/BuildModel.h"
#include "package/land/world/model/vo/AllianceBaseVo.h"
#include "package/wars/guildbuildlook/GuildBuildLookController.h"
#include "package/wars/war/model/WarModel.h"
#include "protocol/MailProtocol.h"
#include "tests/game/war/PlayedWar.h"

namespace corvanth {
namespace {

using namespace SceneDefine;
using testing::AllOf, testing::Not;

// Plays rallies from three sides, as leader, as member and as target, with the player acting by
// taps and the other lords by orders to the server. launch and setOut send the player's troops
// through the pages, while send moves somebody else's, after which an open page has to follow by
// itself. Tests of layout, order and limits build their messages by hand and let the client hear
// them, since such states are hard to reach by play. A rally is known by the id of its leader's
// march, which joining troops carry as value.
struct RallyScreens : PlayedWar {
    nx::Widget& member(std::string_view name) { return row(RALLY, "lv_members", name); }
    // The last row is the place for a newcomer and no member, so the list has one row more than
    // the rally has troops.
    nx::Widget& joinRow() { return row(RALLY, "lv_members", rowCount(RALLY, "lv_members") - 1); }
    void launch(int soldiers) {
        enterWorld();
        gotoTile(cityOf(foe.player()).tile);
        tapTile(cityOf(foe.player()).tile);
        choose(ATK_GROUP);
        tapText("TeamLaunchView", "60分钟");
        tap("TeamLaunchView", "btn_ok");
        setOut(soldiers);
    }
    void setOut(int soldiers) {
        type(widget(row(SETUP, "lv_soldiers", 0), "lab_num"), std::to_string(soldiers));
        tap(SETUP, "btn_start");
        // The march has to have come back from the server as a troop that is away; only then can
        // ownMarch be asked for it.
        until([] { return !allAtHome(); });
        untilLoaded();
    }
    void openListWithoutAlliance() {
        // The player founded the guild and is its master, so the office goes to the ally before
        // the player is released.
        guild.makeMaster(ally.player());
        guild.release(player());
        settle();
        Game->UI.closeAllDialogOpenUI();
        tapBuilding(landOf(BUILD_TYPE::WarHall), BUILD_OPT_TYPE::GuildWar);
    }
    static std::int64_t wood(Player& lord) { return lord.state<King>().amount(MoneyType::Wood); }

    // The war ends 100 seconds from now and belongs to the player. Tests vary the id, the type and
    // the start, by which they tell the rows apart.
    static pt_war_info war(int id, int type, int start) {
        return {.march_id = Id64{id},
                .march_type = type,
                .owner_id = me(),
                .owner_name = "<b>" + std::to_string(id),
                .state = 1,
                .actor_head = 2,
                .target_name = "敌",
                .target_owner_id = RIVAL,
                .target_build_type = 1,
                .target_build_lvl = 30,
                .target_head = 3,
                .start_time = start,
                .end_time = now() + 100};
    }
};

TEST_F(RallyScreens, ALeaderHastensOneSendsOneBackAndTheReportMatchesWhatComesHome) {
    Player& helper = lord("廖化");
    // A lord run by the server may already have a guild, which has to release him before this one
    // admits him.
    if (Guild* his = guildOf(helper)) his->release(helper);
    guild.admit(helper);
    launch(800);
    March& joined = send(ally.player(), MARCH_TYPE::TEAM_JOIN, player(), {SHIELDS, 500}, ownMarch().getId());
    pass(5);  // the lord follows
    // Three troops take part, but they make one war in the list.
    EXPECT_EQ(model<WarModel>().getWarNum(), 1);

    openRally();
    EXPECT_EQ(text(RALLY, "lab_members"), "3");
    // The leader's own troop is in the rally already, so the newcomer's row turns him away.
    tap(joinRow(), "btn_join");
    EXPECT_THAT(lastToast(), HasSubstr("已有部队"));
    // joined refers to the server's own march, so its end changes with the speed-up and the old
    // value must be kept here.
    const int planned = joined.end;
    tap(member("云长"), "wt_line");
    look("TeamTroopInfoView-leader");
    tap(member("云长"), "btn_speedUp");
    tap(row("TroopSpeedUpView", "wt_items", 1), "btn_buy");
    confirm();
    EXPECT_LT(joined.end, planned);
    back();
    // One second beyond the arrival makes sure that the member counts as arrived and can no longer
    // be hastened.
    await(joined);
    pass(1);
    EXPECT_EQ(text(member("云长"), "lab_memberState"), "已抵达");
    EXPECT_FALSE(shows(member("云长"), "btn_speedUp"));

    tap(member("廖化"), "wt_line");
    tap(member("廖化"), "btn_sendBack");
    confirm();
    // Two troops and the newcomer's row remain. Their soldiers are the leader's 800 and the ally's
    // 500, hence 1300.
    EXPECT_EQ(rowCount(RALLY, "lv_members"), 3);
    EXPECT_TRUE(text(RALLY, "rlab_soldiers").starts_with("1300/"));
    EXPECT_EQ(marches.rallyOf(*marches.of(player()).at(0)).size(), 2u);

    // This leg is the waiting time. When it ends the rally sets out, and from then on it can be
    // neither joined nor dissolved.
    finishLeg();
    pass(1);
    EXPECT_EQ(text(RALLY, "lab_state"), "行军中");
    EXPECT_FALSE(widget(RALLY, "btn_dissolve").getEnabled());
    EXPECT_EQ(text(joinRow()), "大军已出发");
    // The wood is counted before the battle. 廖化 has been sent back, so the gains of two lords must
    // make up the whole loss of the foe.
    const std::int64_t foesWood = wood(foe.player()), ourWood = wood(player()) + wood(ally.player());
    // The second leg ends in the battle, which is the end of the war as well, so the rally's page
    // closes and the list below it is empty.
    finishLeg();
    EXPECT_FALSE(isOpen(RALLY));
    EXPECT_TRUE(shows(WARS, "wt_empty"));
    EXPECT_EQ(model<WarModel>().getWarNum(), 0);

    tap("BattleResultView", "wt_aside");
    until([&] { return isOpen("EmailFightCityView"); });
    const auto mine = messages.last<SC_FIGHT_REPORT>();
    // Each lord has a mail of his own about the battle. The ally's id is taken from the news he
    // got, and he asks for the report himself.
    const int hisMail = ally.messages().last<SC_UPDATE_REPORT_BATTLE>().report_list.at(0).id;
    const auto his = ally.ask<SC_FIGHT_REPORT>(CS_REQUEST_MAIL{5, hisMail, 1});
    // Taken while his troops are still on the way: the plunder is credited when they come home, so
    // the difference after awaitAllHome is his share alone.
    const std::int64_t hisWood = wood(ally.player());
    awaitAllHome();
    const pt_fight_army_data own = mine.attack_data.army_list.at(0);
    // In the ally's report his troops stand among the helpers, while get_res is what he himself
    // carries off.
    const pt_fight_army_data allys = his.attack_data.help_list.at(0).army_list.at(0);
    // Both must have wounded, or the comparisons with the hospitals below would hold with nothing
    // in them.
    EXPECT_GT(std::min(own.wound_num, allys.wound_num), 0);
    // Of 3000 soldiers those neither wounded nor dead are home again: 40 wounded and 10 dead would
    // leave 2950. The ally began with 2000 and is reckoned the same way.
    EXPECT_EQ(ctrl<ArmyController>().getArmyInNum(SHIELDS), 3000 - own.wound_num - own.dead_num);
    EXPECT_EQ(model<BuildModel>().getTotalHurtNum(), own.wound_num);
    EXPECT_EQ(ally.player().state<Army>().atHome(SHIELDS), 2000 - allys.wound_num - allys.dead_num);
    EXPECT_EQ(countOf(ally.player().state<Hospital>().wounded()), allys.wound_num);
    // With no plunder the equations that follow would only compare zeros.
    EXPECT_GT(his.get_res.wood, 0);
    EXPECT_EQ(wood(ally.player()) - hisWood, his.get_res.wood);
    EXPECT_EQ(foesWood - wood(foe.player()), mine.get_res.wood + his.get_res.wood);
    EXPECT_EQ(wood(player()) + wood(ally.player()) - ourWood, mine.get_res.wood + his.get_res.wood);
}

TEST_F(RallyScreens, AMemberJoinsFromTheCityAndLearnsWhenItIsOver) {
    // The id is copied, since the march itself goes when the rally is dissolved further down.
    const Id64 rally = send(ally.player(), MARCH_TYPE::TEAM_CREATE, foe.player(), {SHIELDS, 300}, Id64{4}).id;
    openRally();
    EXPECT_FALSE(shows(RALLY, "btn_dissolve"));
    tap(joinRow(), "btn_join");
    setOut(200);
    EXPECT_EQ(ownMarch().getTeamId(), rally);
    EXPECT_FALSE(isOpen(RALLY) || isOpen(WARS)) << "he sees his troop leave";

    openRally();
    // Row 0 is the leader and row 1 the player's own troop, which he may hasten; sending back is
    // not for a mere member.
    tap(row(RALLY, "lv_members", 1), "wt_line");
    EXPECT_TRUE(shows(row(RALLY, "lv_members", 1), "btn_speedUp"));
    EXPECT_FALSE(shows(row(RALLY, "lv_members", 1), "btn_sendBack"));
    ally.say(CS_TEAM_MARCH_REMOVE{rally});
    pass(3601);
    EXPECT_FALSE(isOpen(RALLY));
    EXPECT_EQ(text(WARS, "lab_empty"), "联盟暂无战事");
    look("WarView-empty");
}

TEST_F(RallyScreens, AnOpenListHearsOfANewWarAndAnOpenRallyOfWhoJoins) {
    Player& helper = lord("廖化");
    if (Guild* his = guildOf(helper)) his->release(helper);
    guild.admit(helper);
    // He needs soldiers at home before he can be made to join with 100 of them.
    helper.state<Army>().gain({{SHIELDS, 500}});
    scene().reqGuildWarInfo();
    settle();
    EXPECT_TRUE(shows(WARS, "wt_empty"));
    const Id64 rally = send(ally.player(), MARCH_TYPE::TEAM_CREATE, foe.player(), {SHIELDS, 300}, Id64{4}).id;
    settle();
    // The list has been open since before the rally began, so this row can only come from news
    // that reached the open page.
    tap(row(WARS, "lv_wars", 0));
    until([this] { return isOpen(RALLY); });
    EXPECT_EQ(rowCount(RALLY, "lv_members"), 2);
    send(helper, MARCH_TYPE::TEAM_JOIN, ally.player(), {SHIELDS, 100}, rally);
    settle();
    EXPECT_EQ(rowCount(RALLY, "lv_members"), 3);

    // The order counts: the request goes out first, then the pages close, and settle lets the
    // answer in last. The answer must not open the list again.
    scene().reqGuildWarNews();
    Game->UI.closeAllDialogOpenUI();
    settle();
    EXPECT_FALSE(isOpen(WARS)) << "the answer finds it closed";
}

TEST_F(RallyScreens, AnAllysSpeedUpGoesOnWithHisTimeAfterSomebodyHasJoined) {
    launch(800);
    const March& joined = send(ally.player(), MARCH_TYPE::TEAM_JOIN, player(), {SHIELDS, 100}, ownMarch().getId());
    openRally();
    tap(member("云长"), "wt_line");
    tap(member("云长"), "btn_speedUp");
    // 廖化 joins between the opening of the speed-up page and the purchase. The member list behind
    // the page changes, yet the page must stay with the first ally's march.
    Player& helper = lord("廖化");
    if (Guild* his = guildOf(helper)) his->release(helper);
    guild.admit(helper);
    helper.state<Army>().gain({{SHIELDS, 500}});
    send(helper, MARCH_TYPE::TEAM_JOIN, player(), {SHIELDS, 100}, ownMarch().getId());
    tap(row("TroopSpeedUpView", "wt_items", 1), "btn_buy");
    confirm();
    run(1.1f);
    // joined is read after the purchase, so the time expected is the shortened one.
    EXPECT_EQ(text("TroopSpeedUpView", "lab_time"), TimeUtil::getHMSByTime(joined.end - now()));
}

TEST_F(RallyScreens, AfterADroppedLineAnOpenRallyShowsWhoHasJoinedAndCloses) {
    const Id64 rally = send(ally.player(), MARCH_TYPE::TEAM_CREATE, foe.player(), {SHIELDS, 300}, Id64{4}).id;
    openRally();
    EXPECT_EQ(rowCount(RALLY, "lv_members"), 2);
    dropLine([&] {
        // The order goes in at the server while the client is cut off, so the third row can only
        // come from what the client asks for on its return.
        player().ask(CS_WORLD_MARCH{.id = cityOf(ally.player()).id(),
                                    .type = MARCH_TYPE::TEAM_JOIN,
                                    .army_list = {{SHIELDS, 100}},
                                    .value = rally});
    });
    EXPECT_EQ(rowCount(RALLY, "lv_members"), 3);
    // The same holds for the end of the rally: nobody tells the client while it is away, and the
    // page has to close once the line is back.
    dropLine([&] { ally.player().ask(CS_TEAM_MARCH_REMOVE{rally}); });
    EXPECT_FALSE(isOpen(RALLY));
}

TEST_F(RallyScreens, ALeaderDissolvesHisRally) {
    launch(800);
    tap(queueRow(), "wt_btnNode");
    run(0.3f);
    tap(RALLY, "btn_dissolve");
    confirm();
    EXPECT_FALSE(isOpen(RALLY));
    // No time is passed before this check: the leader's troop was still waiting and has no way
    // home to travel.
    EXPECT_TRUE(allAtHome());
}

TEST_F(RallyScreens, AFullRallySaysWhatIsFull) {
    pt_march_info leader = march(7, FRIEND, near(5, 5), near(9, 9), 600);
    // A march whose team_id is its own id is the leader's.
    leader.state = MARCH_STATE::WAIT_TEAM, leader.team_id = leader.march_id;
    leader.troops_list = {{.player_id = FRIEND, .army_list = {{SHIELDS, 900}}}};
    // The leader brings 900 soldiers. A limit of 900 is reached, and that is named first although
    // the single member's place is taken too. With 901 there is room for a soldier, so the members
    // are what is full.
    for (const auto& [soldiers, members, tip] : {std::tuple{900, 1, "士兵已达上限"}, {901, 1, "集结已满"}}) {
        hear(SC_GET_TEAM_MARCH_INFO{
            .march_id = leader.march_id, .max_limit = soldiers, .marchList = {leader}, .maxMember = members});
        run(0.3f);
        tap(joinRow(), "btn_join");
        EXPECT_THAT(lastToast(), HasSubstr(tip));
        EXPECT_FALSE(isOpen(SETUP));
    }
}

TEST_F(RallyScreens, AnEnemysRallyShowsTheAidWhichItsTargetMaySendBack) {
    found(foe.player(), "魏");
    // The aid has to have arrived before the foe gathers, or there would be no helper in the city
    // to show and send back.
    await(send(ally.player(), MARCH_TYPE::SOLDIER_AID, player(), {SHIELDS, 100}));
    send(foe.player(), MARCH_TYPE::TEAM_CREATE, player(), {RIDERS, 300}, Id64{4});
    openRally();
    EXPECT_FALSE(shows(RALLY, "btn_aid"));
    // The page of an enemy's rally counts the defenders' aid, here 100, and not the 300 riders who
    // gather.
    EXPECT_TRUE(text(RALLY, "rlab_soldiers").starts_with("100/"));
    tap(member("云长"), "wt_line");
    look("TeamTroopInfoView-defence");
    tap(member("云长"), "btn_sendBack");
    confirm();
    EXPECT_TRUE(text(RALLY, "rlab_soldiers").starts_with("0/"));
    EXPECT_TRUE(marches.of(ally.player()).at(0)->isGoingHome());

    // The first rally is called off before the second begins, so that the first row of the list is
    // the one against the ally.
    foe.say(CS_TEAM_MARCH_REMOVE{marches.of(foe.player()).at(0)->id});
    send(foe.player(), MARCH_TYPE::TEAM_CREATE, ally.player(), {RIDERS, 300}, Id64{4});
    openRally();
    tap(RALLY, "btn_aid");
    EXPECT_TRUE(isOpen("MilitaryAidInfoView"));
}

TEST_F(RallyScreens, TheListOrdersItsWarsAndAsksOnceForOneThatIsOver) {
    // The wars start at 50 and 100 and are handed over in the wrong order, so the list has to sort
    // them. The attack on a city started at 10 and still comes after the rallies.
    pt_war_info early = war(1, MARCH_TYPE::TEAM_WAR, 50), late = war(2, MARCH_TYPE::TEAM_WAR, 100);
    early.team_id = early.march_id, late.team_id = late.march_id;
    // The leader is counted on top of his list: three make (4) and two make (3). Three also bring
    // the ellipsis, which two do not.
    early.team_list = {{FRIEND, 3}, {FRIEND, 4}, {FRIEND, 5}};
    late.team_list = {{FRIEND, 3}, {FRIEND, 4}};
    late.target_build_type = 3, late.target_tid = ELITE, late.state = 9;
    // The siege is counted by its list alone, so one entry makes (1). Its 30 seconds show as
    // 00:00:30.
    const pt_guild_build_war_info siege{7,      4,    1,    guild.id,   20,           30,        2,
                                        "孟德", "魏", "蜀", "联盟堡垒", {{RIVAL, 2}}, now() + 30};
    hear(SC_GET_GUILD_WAR_INFO{{siege}, {war(3, MARCH_TYPE::CITY, 10), late, early}});
    look("WarView-full");
    EXPECT_THAT(rowTexts(WARS, "lv_wars"),
                ElementsAre(AllOf(HasSubstr("[魏]孟德(1)"), HasSubstr("【蜀】联盟堡垒"), HasSubstr("00:00:30")),
                            AllOf(HasSubstr("1(4)"), HasSubstr("…"), Not(HasSubstr("加入"))),
                            AllOf(HasSubstr("2(3)"), Not(HasSubstr("…")), HasSubstr("加入")), HasSubstr("行军中")));

    // The rally now ends in 40 seconds instead of 100. At 40 the clock shows zero and nothing is
    // asked yet; one second later the client asks, and three more of running must not make it ask
    // again.
    hear(SC_TEAM_QUICKEN_CHANGE{early.march_id, now() + 40});
    pass(40);
    EXPECT_EQ(text(row(WARS, "lv_wars", 0), "rlab_time"), "行军中 00:00:00");
    EXPECT_EQ(messages.count<CS_GET_GUILD_WAR_INFO_BY_ID>(), 0u);
    pass(1);
    run(3);
    EXPECT_EQ(messages.count<CS_GET_GUILD_WAR_INFO_BY_ID>(), 1u);
    // Of the four wars the siege and the hastened rally are over by now.
    EXPECT_EQ(rowCount(WARS, "lv_wars"), 2);

    look("WarView-single");
    tap(row(WARS, "lv_wars", 1), "wt_right");
    until([] { return scene().isInWorld(); });
    EXPECT_FALSE(isOpen(WARS));
}

TEST_F(RallyScreens, TheHallsButtonBringsTheListBackThatLiesBelowIt) {
    openListWithoutAlliance();
    guild.admit(player());
    settle();
    confirm();
    // The list was opened first and the hall now covers it, so the button has to raise a page that
    // is already open.
    tap(HALL, "btn_war");
    EXPECT_TRUE(Game->UI.isTopingUI(WARS));
}

TEST_F(RallyScreens, AnAlliancesPagesCloseForWhoIsExpelled) {
    // The fortress is put into the client's store alone, and the store's own object is handed to
    // the page.
    const auto fortress = [this]() -> AllianceBaseVo& {
        const TilePos tile = near(4, 0);
        store().updateOneGuildBuildInfo(
            at<pt_map_guild_build_info>(tile, {.tid = FORTRESS, .build_state = 2, .guild_id = guild.id}));
        return *store().getWorldObjVoById<AllianceBaseVo>(idOf(tile));
    };
    const auto& looks = ctrl<GuildBuildLookController>();
    const auto behind = [this](const char* button, const char* page, const char* next) {
        // Captured by value, because the function is called long after the parameters of behind
        // are gone.
        return [=, this] {
            openFromHall(button);
            tap(page, next);
        };
    };
    // The rally gives the war list a first row, without which openRally has nothing to tap.
    send(ally.player(), MARCH_TYPE::TEAM_CREATE, foe.player(), {SHIELDS, 300}, Id64{4});
    const std::pair<const char*, std::function<void()>> PAGES[] = {
        {"GuildMsgView", [&] { openFromHall("btn_guildMsg"); }},
        {WARS, [&] { openFromHall("btn_war"); }},
        {"WarRecordView", behind("btn_war", WARS, "btn_record")},
        {RALLY, [&] { openRally(); }},
        {"WantedView", [&] { openFromHall("btn_counterattack"); }},
        {"GuildRankListView", [&] { openFromHall("btn_rank"); }},
        {"GuildShopRecordView", behind("btn_shop", "GuildShopView", "btn_record")},
        {"GuildBuildFortressLookView", [&] { looks.openGuildBuildLookView(fortress()); }},
        {"GuildWarehouseStorageView", [&] { looks.openGuildWarehouseStorageView(fortress(), Warehouse::STORE); }}};
    // The player is released in each round, so he must not be master any more.
    guild.makeMaster(ally.player());
    for (const auto& [page, open] : PAGES) {
        open();
        // A page that never opened would pass the check for being closed, so the test stops here
        // instead.
        ASSERT_TRUE(isOpen(page)) << page;
        guild.release(player());
        settle();
        EXPECT_FALSE(isOpen(page)) << page;
        // The next page is reached through the hall or belongs to the guild, so he has to be a
        // member again.
        guild.admit(player());
        settle();
    }
}

TEST_F(RallyScreens, WithoutAnAllianceTheListLeadsToOne) {
    openListWithoutAlliance();
    EXPECT_FALSE(shows(WARS, "btn_record"));
    tap(WARS, "btn_join");
    EXPECT_FALSE(isOpen(WARS));
    // Either page may come, and both lead him to an alliance.
    EXPECT_TRUE(isOpen("GuildListView") || isOpen("GuildCreateTipsVliew"));
}

}  // namespace
}  // namespace corvanth
