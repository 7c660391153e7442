/*
 * Plays the mailbox through its screens for letters from the system, the alliance, events and
 * other lords. A test usually puts mail straight into the lord's box on the server, while he plays
 * or while he is away, then opens the kind from the mail page and claims, locks, deletes or
 * follows what it finds. Counts are checked on both sides, in the rows of the list and in the bag
 * or the model. Several tests cut or slow the line, to see that lists and open letters outlast it.
 */
#include <gmock/gmock.h>

#include "package/common/global/model/KingData.h"
#include "package/land/scene/SceneController.h"
#include "protocol/GuildProtocol.h"
#include "server/features/bag/Bag.h"
#include "server/features/mail/Conversations.h"
#include "server/features/mail/Mailbox.h"
#include "server/features/rank/Tallies.h"
#include "server/features/realm/PlayerCity.h"
#include "server/features/wall/Wall.h"
#include "tests/game/mail/PlayedMail.h"

namespace corvanth {
namespace {

using namespace EmailDefine;

constexpr std::string_view SYSTEM_LIST = "EmailSystemListView", LETTER = "EmailSystemView",
                           UNION_LIST = "EmailUnionListView", NOTICE = "EmailGuildPosChangeNoticeView";
constexpr int WOOD_PACK = 110101;

struct MailScreens : PlayedMail {
    int packs() { return player().state<Bag>().count(WOOD_PACK); }
    // The award window is closed only if it has come up. Going back without it would leave the
    // mail page that the test still needs.
    void dismissAward() {
        run(0.5f);
        if (isOpen("AwardDisplayView")) back();
        run(0.5f);
    }
    void receive(Mail mail) {
        sendMail(player(), std::move(mail));
        settle();
    }
};

TEST_F(MailScreens, TheWelcomeMailIsClaimedLockedAndDeleted) {
    // The one unread letter is the welcome mail, which later counts in this suite have to include.
    EXPECT_EQ(text("MainUIBottomView", "btnEmail/lab_count"), "1");
    openKind("联盟邮件");
    EXPECT_FALSE(isOpen(UNION_LIST)) << "an empty kind opens nothing";
    openKind("系统邮件");
    openRow(SYSTEM_LIST, "恭迎主公");
    EXPECT_TRUE(text(LETTER, "rlab_content").starts_with(player().name + "主公"));
    EXPECT_EQ(mailbox().isMainUIReddot().count, 0);

    // Locks the letter first, so that two things now forbid its deletion. The unclaimed attachment
    // is named before the lock, and the lock is reported only once the attachment has been taken.
    tap(LETTER, "btn_collect");
    tap(LETTER, "btn_del");
    EXPECT_EQ(lastToast(), "请先领取邮件中的附件");
    const int before = packs();
    tap(LETTER, "btn_attach");
    dismissAward();
    EXPECT_EQ(packs(), before + 5);
    EXPECT_EQ(text(LETTER, "btn_attach"), "已领取");

    tap(LETTER, "btn_del");
    EXPECT_EQ(lastToast(), "已收藏的邮件不能删除");
    // A second tap unlocks the letter again.
    tap(LETTER, "btn_collect");
    tap(LETTER, "btn_del");
    confirm();
    EXPECT_FALSE(isOpen(LETTER));
    // It was the last letter of its kind, so the list closes together with it.
    EXPECT_FALSE(isOpen(SYSTEM_LIST));
    EXPECT_TRUE(shows("EmailView", "wt_msg/wt_item4/lab_subtitle"));
}

TEST_F(MailScreens, ALongListIsPagedClaimedAndChosenFromByMail) {
    leaveGame();
    // Sent while the lord is away, so the letters reach him as part of the login. With the welcome
    // mail there are 25.
    for (int i = 0; i < 24; ++i)
        sendMail(player(),
                 {.attachments = {{WOOD_PACK, 1}}, .title = "第" + std::to_string(i) + "封", .text = "犒赏三军"});
    enterGame();
    openKind("系统邮件");
    // Twenty letters and the row that asks for more; that row goes away when the remaining five
    // have come.
    EXPECT_EQ(rowCount(SYSTEM_LIST, "lv1"), 21);
    tap(row(SYSTEM_LIST, "lv1", 20));
    EXPECT_EQ(rowCount(SYSTEM_LIST, "lv1"), 25);

    const int before = packs();
    // The gift in the row claims the attachment without opening the letter.
    tap(row(SYSTEM_LIST, "lv1", "第22封"), "img_gift");
    dismissAward();
    EXPECT_EQ(packs(), before + 1);
    EXPECT_FALSE(isOpen(LETTER));
    tap(SYSTEM_LIST, "btn_attach");
    dismissAward();
    // The 24 letters hold one pack each, and the welcome mail holds five. The one already claimed
    // from its row is part of the 24 and must not be paid twice.
    EXPECT_EQ(packs(), before + 24 + 5);
    EXPECT_FALSE(shows(SYSTEM_LIST, "btn_attach"));

    tap(SYSTEM_LIST, "btn_manage");
    tap(row(SYSTEM_LIST, "lv1", "第23封"), "cb_select");
    look("mail-manage");
    // The first and the last of the 24 are chosen, from both pages of the list. That leaves 25 - 2
    // = 23 rows, from the 22nd letter at row 0 to the 1st at row 21, with the welcome mail below
    // them.
    tap(row(SYSTEM_LIST, "lv1", "第0封"), "cb_select");
    tap(SYSTEM_LIST, "btn_del");
    confirm();
    EXPECT_EQ(rowCount(SYSTEM_LIST, "lv1"), 23);
    EXPECT_EQ(text(row(SYSTEM_LIST, "lv1", 0), "rlab_title"), "第22封");
    EXPECT_EQ(text(row(SYSTEM_LIST, "lv1", 21), "rlab_title"), "第1封");

    tap(SYSTEM_LIST, "btn_manage");
    tap(SYSTEM_LIST, "cb_del");
    tap(SYSTEM_LIST, "btn_del");
    confirm();
    EXPECT_FALSE(isOpen(SYSTEM_LIST));
}

TEST_F(MailScreens, WhoseWallFallsWhileHeIsAwayReadsWhyHisCityStandsElsewhere) {
    leaveGame();
    // The damage equals the full strength of the wall, so it falls in one blow while nobody is
    // there to see it.
    player().state<Wall>().damage(player().state<Wall>().most());
    enterGame();
    openKind("系统邮件");
    EXPECT_EQ(rowCount(SYSTEM_LIST, "lv1"), 2) << "the welcome and this";
    look("mail-wall-fell-row");
    openRow(SYSTEM_LIST, "城墙失守");
    look("mail-wall-fell");
}

TEST_F(MailScreens, ADroppedLineLeavesTheMailboxAsItWasAndBringsTheNews) {
    leaveGame();
    const auto send = [this](const std::string& title) {
        return sendMail(player(), {.attachments = {{WOOD_PACK, 1}}, .title = title, .text = "犒赏三军"});
    };
    for (int i = 0; i < 24; ++i) send("第" + std::to_string(i) + "封");
    enterGame();
    openKind("系统邮件");
    tap(row(SYSTEM_LIST, "lv1", 20));  // for more
    // Newest first, this letter stands at row 22 and so belongs to the second page, which the
    // client has to keep through the break as well.
    openRow(SYSTEM_LIST, "第1封");
    const std::string time = text(LETTER, "lab_time");

    player().dropLine();
    // From here on the name means the lord's mailbox and hides the server of the fixture. The
    // changes below happen while the line is down, so the client can learn of them only after it
    // is back.
    Mailbox& server = player().state<Mailbox>();
    // The box begins with the newest letter, so three steps from the 23rd lead to the 20th.
    const int read = std::next(server.letters(MSG_SYS).begin(), 3)->first;
    // The attachment is taken before the letter is removed, the same order that the screen
    // demands.
    server.extract(MSG_SYS, {read});
    server.remove(MSG_SYS, {read});
    send("刚到");
    untilGameStart();
    run(3);
    // The open letter must still be the same one, with its attachment still to be claimed.
    EXPECT_EQ(text(LETTER, "lab_time"), time);
    EXPECT_EQ(text(LETTER, "btn_attach"), "领取");
    leave(LETTER);
    // One letter went and one came, so the 25 rows stay 25, provided the second page is still
    // loaded.
    EXPECT_EQ(rowCount(SYSTEM_LIST, "lv1"), 25);
    EXPECT_THAT(rowTexts(SYSTEM_LIST, "lv1"), testing::Not(testing::Contains(testing::HasSubstr("第20封"))));
    EXPECT_EQ(text(row(SYSTEM_LIST, "lv1", 0), "rlab_title"), "刚到");
}

TEST_F(MailScreens, WhatHeReadsStaysWhereItIsWhenMoreComes) {
    // Shared by the three senders and never reset. Odd and even numbers alternate between reports
    // with and without items, so the rows are not all built alike.
    int sent = 0;
    const auto write = [&] { sendMail(player(), {.title = "第" + std::to_string(++sent) + "封", .text = "犒赏三军"}); };
    const auto gather = [&] {
        pt_resource_report_data report{.subtype = RES_WOOD, .lvl = ++sent};
        if (sent % 2) report.item_list = {{.tid = 100101, .num = 5}, {.tid = WOOD_PACK, .num = 1}};
        player().state<Mailbox>().deliver(REPORT_RES, {std::move(report)});
    };
    const auto hunt = [&] {
        pt_monster_report_data report{.res = 1, .monster_tid = 10001, .x = ++sent};
        if (sent % 2) report.item_list = {{.tid = WOOD_PACK, .num = 1}};
        player().state<Mailbox>().deliver(REPORT_WILD, {std::move(report)});
    };
    const struct {
        std::string_view tile, page;
        std::function<void()> send;
    } kinds[] = {{"系统邮件", SYSTEM_LIST, write},
                 {"采集报告", "EmailResReportView", gather},
                 {"讨伐报告", "EmailFightMonsterView", hunt}};
    for (const auto& [tile, page, send] : kinds) {
        for (int i = 0; i < 12; ++i) send();
        settle();
        openKind(tile);
        auto& list = widget<nx::ListView>(page, "lv1");
        // This list shows five reports at first and is too short to be scrolled until the rest are
        // loaded.
        if (page == "EmailFightMonsterView") tap(row(page, "lv1", 5));  // for more
        scrollTo(page, 700);
        const auto read = [&] {
            // Rows outside the visible part may have no widget yet and are skipped. The second one
            // that exists is described by its text and its height on the screen, so a shift shows
            // up as well as a change of row.
            int first = 0;
            while (!list.getItem(first)) ++first;
            const nx::Widget& second = *list.getItem(first + 1);
            return text(second) + " at " + std::to_string(std::lround(second.getScreenPosition().y));
        };
        const std::string before = read();
        send(), settle();
        EXPECT_EQ(read(), before) << page;
        // The new mail is sent while the line is down, so it arrives with the list that is fetched
        // on return.
        dropLine(send);
        settle();
        EXPECT_EQ(read(), before) << page << " after a dropped line";
        // At the very top the rule is turned round: the list stays at offset 0 and lets the new
        // row push the others down.
        list.jumpToTop();
        send(), settle();
        EXPECT_EQ(list.getOffset(), 0) << page;
        leave(page);
    }
}

TEST_F(MailScreens, AListOfMailThatIsOnItsWayIsNotCalledEmptyAndComesAlsoAfterADroppedLine) {
    leaveGame();
    sendMail(player(), {.tid = MAIL::EVENT_AWARD, .params = {"群雄逐鹿", "魁首之赏"}});
    enterGame();
    slowLine(1);
    tap("MainUIBottomView", "btnEmail");
    tapText("EmailView", "活动邮件");
    run(0.5f);
    // The list has not arrived yet. The page must stay blank and not claim that there is no mail;
    // the answer lost with the line has to be asked for again afterwards.
    EXPECT_EQ(text("EmailActivityListView", "lv1"), "");
    dropLine();
    settle();
    EXPECT_EQ(rowCount("EmailActivityListView", "lv1"), 1);
}

TEST_F(MailScreens, TheBadgeFollowsCountsThatComeLast) {
    // Brings counts without any letters, so the badge has to take its number from here and not
    // from the rows it knows.
    player().send(SC_MAIL_LIST{{{MSG_SYS, 1, 96}}});
    settle();
    EXPECT_EQ(text("MainUIBottomView", "btnEmail/lab_count"), "96");
}

TEST_F(MailScreens, AllUnreadLettersCountAlsoThoseOnALaterPage) {
    constexpr int WRITERS = 25;
    leaveGame();
    for (int i = 0; i < WRITERS; ++i) {
        Player& lord = server.world().createLord("太守" + std::to_string(i));
        // Each lord opens his own conversation and writes one message, so the number of writers is
        // also the number of unread letters. They are written before the login, which has to bring
        // the full count.
        lord.ask(CS_MSG_CHAT_SEND{lord.state<Conversations>().openWith(player()), "幸会"});
    }
    enterGame();
    EXPECT_EQ(mailbox().getUnreadNum(MSG_SELF), WRITERS);
}

TEST_F(MailScreens, DeletingOneConversationLeavesTheOthersUnread) {
    constexpr std::string_view LIST = "EmailPersonMsgListView";
    for (const std::string name : {"子敬", "公瑾"}) {
        OtherPlayer& other = join(name);
        const auto room = other.ask<SC_UPDATE_PRIVATE_MSG>(CS_REQUEST_CHAT_ROOM{player().id});
        other.say(CS_MSG_CHAT_SEND{
            room.msg_data_list.at(0).chat_id,
            "荆州借了这许多年，不知皇叔打算何时归还，还望早日给个准话，免得两家生了嫌隙，反叫曹贼看了笑话"});
    }
    openKind("私信");
    const auto& words = widget<nx::Label>(row(LIST, "lv1", "子敬"), "rlab_subtitle");
    // The text is longer than the row and gets cut. The rest must fill the label to within one
    // character, so that it is not cut too early.
    EXPECT_GT(words.getTextSize().width, words.getWidth() - words.getFontSize()) << "it ends where the row does";
    tap(LIST, "btn_manage");
    tap(row(LIST, "lv1", "子敬"), "cb_select");
    tap(LIST, "btn_del");
    confirm();
    EXPECT_EQ(rowCount(LIST, "lv1"), 1);
    // The other conversation was neither opened nor chosen and has to stay unread.
    EXPECT_EQ(mailbox().getUnreadNum(MSG_SELF), 1);
    // In this list the button marks what is left as read, whereas in the system list it claims
    // attachments.
    tap(LIST, "btn_attach");
    EXPECT_EQ(mailbox().getUnreadNum(MSG_SELF), 0);
}

TEST_F(MailScreens, ALordWritesBackAndHisPositionLeadsToTheMap) {
    constexpr std::string_view TALK = "EmailPersonMsgView";
    Player& lord = server.world().createLord("张绣");
    mailbox().openPersonMsg(lord.id);
    slideOver();
    type(TALK, "hedit_input", "将军何在？");
    tap(TALK, "btn_send");
    EXPECT_THAT(text(row(TALK, "lv1", 0)), testing::MatchesRegex("[0-9][0-9]:[0-9][0-9]"));
    // Nobody plays this lord in the test, so his answer comes from the server while the time
    // passes.
    pass(5);
    pass(24 * 3600);
    EXPECT_THAT(text(row(TALK, "lv1", 0)), testing::HasSubstr("-")) << "a time of yesterday has its date";
    // The last message of the talk carries his position as a link, which must be the tile of his
    // city.
    const ChatLink place = model<EmailModel>().getPersonMsgByPlayerId(lord.id)->chat_list.back().code.value();
    EXPECT_EQ((TilePos{place.x, place.y}), cityOf(lord).tile);
    tap(row(TALK, "lv1", 3), "img_msg");
    EXPECT_FALSE(isOpen(TALK));
    // The way from the city to the map takes several frames, so both the scene and the position
    // are awaited.
    until([&] {
        return !ctrl<SceneController>().isInCity() && ctrl<SceneController>().checkTilePosInScreen({place.x, place.y});
    });
}

TEST_F(MailScreens, TheBossMailRaisesABannerAndIsClaimed) {
    constexpr std::string_view BOSS = "EmailActivityBossView";
    Mail mail{.tid = MAIL::BOSS_HIT,
              .params = {"10001"},
              .attachments = {{WOOD_PACK, 2}, {110201, 2}, {120101, 1}, {142001, 1}}};
    // Extras are strings, and the shares count hundredths of a percent: 6250 is shown as 62.50%
    // and 50 as 0.50%.
    mail.extras = {{BOSS_ID, "10001"},    {BOSS_X, "120"},         {BOSS_Y, "45"},      {BOSS_IS_DOWN, "0"},
                   {BOSS_HEALTH, "6250"}, {BOSS_HITTER, "关云长"}, {BOSS_DAMAGE, "50"}, {BOSS_LOSSES, "12"}};
    // The mail is copied here, so the same object can be changed and sent again below.
    receive(mail);
    run(0.4f);
    tap("BattleResultView", "wt_bottom");
    run(0.15f);
    slideOver();
    slideOver();
    EXPECT_EQ(text(BOSS, "lab_health"), "62.50%");
    EXPECT_EQ(text(BOSS, "lab_num_damage"), "0.50%");
    EXPECT_EQ(text(row(BOSS, "lv_spoils", 0), "lab_rewardName"), "木材") << "its icon has the amount";
    look("mail-boss");
    const int before = packs();
    tap(BOSS, "btn_attach");
    dismissAward();
    EXPECT_EQ(packs(), before + 2);
    leave(BOSS);

    // Turned into the bounty for a boss that is down: no health is left, and the page no longer
    // shows a damage of one's own.
    mail.tid = MAIL::BOSS_BOUNTY;
    mail.extras[BOSS_IS_DOWN] = "1";
    mail.extras[BOSS_HEALTH] = "0";
    receive(mail);
    receive({.tid = MAIL::EVENT_AWARD, .params = {"群雄逐鹿", "魁首之赏"}});
    run(3);
    openKind("活动邮件");
    openRow("EmailActivityListView", "你在群雄逐鹿中获得了奖励");
    EXPECT_EQ(text("EmailActivityView", "lab_title"), "魁首之赏");
    // This award was sent without attachments, so there is nothing to claim.
    EXPECT_FALSE(shows("EmailActivityView", "btn_attach"));
    leave("EmailActivityView");
    openRow("EmailActivityListView", "平乱赏赐");
    look("mail-boss-bounty");
    EXPECT_FALSE(shows(BOSS, "lab_num_damage"));
    tapLink(widget<nx::Label>(BOSS, "rlab_pos"));
    // Following the link must close the letter, its list and the mail page beneath them, since the
    // map lies under all three.
    for (std::string_view closed : {BOSS, {"EmailActivityListView"}, {"EmailView"}})
        EXPECT_FALSE(isOpen(closed)) << closed;
}

TEST_F(MailScreens, AnInvitationIsAcceptedAndAnExpulsionExplained) {
    constexpr std::string_view INVITE = "EmailGuildInviteView", EXIT = "EmailGuildExitNoticeView";
    OtherPlayer& master = join("仲谋");
    const Guild& guild = foundGuild(master.player());
    master.say(CS_MEMBER_INVITE{player().id});
    // A repeated invitation must not add a second row.
    master.say(CS_MEMBER_INVITE{player().id});
    openKind("联盟邮件");
    EXPECT_EQ(rowCount(UNION_LIST, "lv1"), 1);
    openRow(UNION_LIST, "联盟邀请");
    EXPECT_EQ(text(INVITE, "lab_name"), "仲谋");
    EXPECT_EQ(text(INVITE, "rlab_num"), "1/30");
    tap(INVITE, "btn_accept");
    EXPECT_EQ(kingData().guildId, guild.id);
    // The letter remembers that it has been answered.
    EXPECT_EQ(model<EmailModel>().getMailList(MSG_UNION).back().dispose, 1);

    // Sent with an empty list of reasons, which the page has to show as "无". The words hold a "<"
    // and must come out exactly as they were written.
    master.say(CS_MEMBER_DELETE{player().id, "1<2，好自为之", {}});
    Game->UI.closeAllDialogOpenUI();
    openKind("联盟邮件");
    openRow(UNION_LIST, "逐出联盟");
    EXPECT_EQ(text(EXIT, "rlab_reason"), "无");
    EXPECT_EQ(text(EXIT, "rlab_say"), "1<2，好自为之");
    // The button opens a private talk with the one who sent him away.
    tap(EXIT, "btn_response");
    slideOver();
    EXPECT_EQ(text("EmailPersonMsgView", "lab_title"), "[吴]仲谋");
}

TEST_F(MailScreens, NoticesNameTheirPeopleAndLeadToTheirPlace) {
    // Both names go into the single place {0} of the text, joined by a comma.
    receive({.tid = MAIL::GUILD_DONATION, .params = {"屯田", "兵法"}, .text = "请优先捐献{0}"});
    // The last two parameters are the position, and btn_place must bring exactly that tile into
    // view.
    receive({.tid = MAIL::GUILD_BUILD_ATTACKED, .params = {"堡垒", "魏", "孟德", "120", "45"}});
    openKind("联盟邮件");
    EXPECT_EQ(text(row(UNION_LIST, "lv1", 0), "rlab_subtitle"), "堡垒正遭到[魏]孟德的攻击");
    openRow(UNION_LIST, "联盟捐献");
    EXPECT_EQ(text(NOTICE, "rlab_content"), "请优先捐献屯田，兵法");
    EXPECT_EQ(text(NOTICE, "btn_attach"), "捐 献");
    leave(NOTICE);

    openRow(UNION_LIST, "联盟建筑告急");
    EXPECT_FALSE(shows(NOTICE, "btn_attach"));
    tap(NOTICE, "btn_place");
    EXPECT_FALSE(isOpen("EmailView"));
    until([] {
        return !ctrl<SceneController>().isInCity() && ctrl<SceneController>().checkTilePosInScreen({120, 45});
    });
}

TEST_F(MailScreens, TheAllianceRanksItsDayAtMidnight) {
    constexpr std::string_view RANKS = "EmailGuildRankView";
    Player& ally = server.world().createPlayer("子明");
    foundGuild(player()).admit(ally);
    player().state<Tallies>().add(TODAY_KILL_ENEMY, 20);
    ally.state<Tallies>().add(TODAY_KILL_ENEMY, 1234567);
    // One second past midnight, so that the day has surely ended and its ranking has been sent.
    pass(server.world().calendar.nextDay() - server.world().clock.now() + 1);
    Game->UI.closeAllDialogOpenUI();
    openKind("联盟邮件");
    openRow(UNION_LIST, "联盟日报");
    // The ally's 1234567 must come before the player's 20, with separators between the thousands.
    EXPECT_TRUE(text(RANKS, "lv_merits").starts_with("子明 1,234,567 成员 在线时长")) << text(RANKS, "lv_merits");
    EXPECT_TRUE(holds(text(RANKS, "lv_merits"), "小时"));
    EXPECT_EQ(widget<nx::Picturebox>(row(RANKS, "lv_merits", 0), "img_pos").getImage(), "guild_classicon6.png")
        << "a newcomer wears the lowest class's medal";
}

TEST_F(MailScreens, TheAllianceTellsOfACallForHelpAPartingAndItsEnd) {
    OtherPlayer &ally = join("子明"), &foe = join("孟德");
    Guild& guild = foundGuild(player());
    guild.admit(ally.player());
    foundGuild(foe.player());
    ally.gm("city 10");
    for (const char* command : {"city 10", "army 1001 500"}) foe.gm(command);
    // The rally is called while the ally is still a member, since the call for help goes to his
    // alliance. Only afterwards does he leave, and then the player, whose parting as the last
    // member dissolves it.
    foe.say(CS_WORLD_MARCH{.id = cityOf(ally.player()).id(),
                           .type = int{SceneDefine::MARCH_TYPE::TEAM_CREATE},
                           .army_list = {{1001, 500, 0}},
                           .value = Id64{4}});
    ally.say(CS_GUILD_QUIT{});
    player().ask(CS_GUILD_QUIT{});
    settle();
    Game->UI.closeAllDialogOpenUI();

    openKind("联盟邮件");
    look("mail-alliance-list");
    for (const auto& [title, words, picture] :
         {std::tuple{"盟友求援", "子明", "mail-call-for-help"}, {"联盟解散", "江东子弟", "mail-dissolved"}}) {
        openRow(UNION_LIST, title);
        EXPECT_TRUE(holds(text(NOTICE, "rlab_content"), words)) << title;
        look(picture);
        leave(NOTICE);
    }
    // Newest first, the end of the alliance is row 0 and the ally's parting row 1, with the call
    // for help below them.
    tap(row(UNION_LIST, "lv1", 1), "rlab_title");
    slideOver();
    EXPECT_EQ(text("EmailGuildExitNoticeView", "lab_name"), "子明");
    look("mail-member-left");
}

}  // namespace
}  // namespace corvanth
