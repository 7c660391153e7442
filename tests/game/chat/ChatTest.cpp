// Talking with a second player, paging back, and the cards that lead somewhere.
#include <gmock/gmock.h>

#include "package/people/chat/ChatController.h"
#include "platform/device/Device.h"
#include "protocol/ChatProtocol.h"
#include "server/features/chat/Chat.h"
#include "server/features/guild/Guild.h"
#include "server/features/lords/Lords.h"
#include "server/features/monarch/BlackList.h"
#include "tests/game/PlayedGame.h"

namespace corvanth {
namespace {

using namespace ChatDefine;
using testing::HasSubstr;
using testing::Not;

struct ChatTest : PlayedGame {
    ChatTest() { enterGame(); }

    // Every channel other than Country is looked for in wt_talk.
    nx::Widget& page(int channel) { return widget("ChatView", channel == Country ? "page_country" : "wt_talk"); }
    nx::ListView& list(int channel = Country) { return widget<nx::ListView>(page(channel), "item_lv"); }
    // The list must not be empty and must stand at its end, because getItem() gives null for rows
    // out of sight.
    nx::Widget& lastRow(int channel = Country) { return *list(channel).getItem(list(channel).getItemCount() - 1); }
    void open() { tap("MainUIBottomView", "wt_chat"); }
    void say(const std::string& words, int channel = Country) {
        type(widget(page(channel), "hedit_input"), words);
        tap(page(channel), "btn_send");
    }
    // Writes into the server's chat directly and not through the sender's client. The rules on
    // pace and repetition that say() meets do not apply, so a test can post 45 lines in a row.
    void post(Player& sender, const Chat::Post& post, CHANNEL channel = Country) {
        server.world().state<Chat>().post(sender, channel, post);
        settle();
    }
};

TEST_F(ChatTest, TheReturnKeySendsAndTheNextLineCanFollow) {
    open();
    auto& box = widget<nx::EditBox>(page(Country), "hedit_input");
    tap(box);
    for (const char* words : {"幸会", "久仰"}) {
        for (const char* typed : {words, "\n"}) engine->type(typed);
        settle();
        EXPECT_EQ(messages.last<CS_CHAT_SEND>().content, words);
        EXPECT_TRUE(box.isEditing());
        // The pause keeps the second line clear of the rule against talking too fast.
        pass(30);
    }
}

TEST_F(ChatTest, TwoPlayersTalkByTheRulesAndWhatTheyTypeIsNeverMarkup) {
    OtherPlayer& other = join("云长");
    other.say(CS_CHAT_SEND{Country, "<font size=90>在下</font>"});
    EXPECT_THAT(model<ChatModel>().getLastMsg(), HasSubstr("云长：&lt;font"));
    // Set directly on the server, so that the name looks like markup too. The main screen has to
    // show it letter by letter.
    other.player().name = "<b>";
    post(other.player(), {.content = "久仰"});
    EXPECT_EQ(text("MainUIBottomView", "rlbl_chatContent"), "<b>：久仰");
    open();
    // Each step holds the wait before it, the words and the refusal expected. 幸会 is refused as a
    // repeat 32 s after it was sent and accepted at 62 s. A refused line stays in the box for
    // another try, while an accepted one clears it.
    const std::tuple<int, const char*, const char*> STEPS[] = {{0, "  ", "不能发送空白消息"},
                                                               {0, "幸会", ""},
                                                               {2, "再会", "发言太快，请稍候"},
                                                               {30, "幸会", "请勿重复发送相同的内容"},
                                                               {30, "幸会", ""}};
    for (const auto& [pause, words, refusal] : STEPS) {
        pass(pause);
        say(words);
        EXPECT_EQ(lastToast(), refusal);
        EXPECT_EQ(widget<nx::EditBox>(page(Country), "hedit_input").getText(), *refusal ? words : "");
    }
    EXPECT_EQ(other.messages().last<SC_CHAT_LIST>().chat_list.at(0).content, "幸会");
    EXPECT_EQ(list().getItemCount(), 6) << "four messages, and a date before the first and the last";

    post(other.player(), {.content = "a<b"});
    hold(widget(lastRow(), "img_msg"), 0.7f);
    look("ChatView-talk");
    tap("ChatView", "item_clicktip/btn1");
    // The clipboard gets the words as they were written, not the escaped form that the label
    // needs.
    EXPECT_EQ(game->Device.clipboard(), "a<b");

    post(other.player(), {.type = SYS_MSG, .content = "天下大赦"});
    hold(widget(lastRow(), "img_msg"), 0.7f);
    EXPECT_FALSE(shows("ChatView", "item_clicktip")) << "only what players say is copied";

    player().state<BlackList>().players.insert(other.player().id);
    post(other.player(), {.content = "听不见"});
    EXPECT_THAT(text(lastRow()), Not(HasSubstr("听不见")));
}

TEST_F(ChatTest, OlderMessagesComeWithoutTheViewJumping) {
    OtherPlayer& other = join("云长");
    leaveGame();
    for (int i = 1; i <= 45; ++i) post(other.player(), {.content = "第" + std::to_string(i) + "句"});
    enterGame();
    open();
    EXPECT_THAT(text(lastRow()), HasSubstr("第45句"));
    const auto pull = [&] {
        pass(2);
        list().jumpToTop();
        drag(list(), {0, -200});
        run(1);
    };
    pull();
    EXPECT_EQ(model<ChatModel>().getMsgList(Country).size(), 40u);
    EXPECT_THAT(text(list()), testing::AllOf(HasSubstr("第26句"), Not(HasSubstr("第20句"))));

    post(other.player(), {.content = "新的"});
    EXPECT_THAT(text(list()), HasSubstr("第26句"));
    look("ChatView-older");
    tap(page(Country), "wt_more");
    EXPECT_THAT(text(lastRow()), HasSubstr("新的"));
    EXPECT_FALSE(shows(page(Country), "wt_more"));

    // With the new message the model holds 41 lines. The first of these pulls fetches the
    // remaining 5, which makes 46, and the second sends no request.
    pull();
    pull();
    EXPECT_EQ(model<ChatModel>().getMsgList(Country).size(), 46u);
    EXPECT_EQ(messages.count<CS_CHAT_REQUEST>(), 2u) << "none once the first message is held";
}

TEST_F(ChatTest, WhatWasSaidAsTheLineDiedMayBeSaidAgainAtOnce) {
    open();
    slowLine(1);
    // The words are still on their way when the line is dropped, so they never reach the chat.
    // They must not count as said: the same words go out three seconds later, although a repeat
    // after 32 s is refused when the first one arrived.
    say("幸会");
    slowLine(0);
    dropLine();
    ASSERT_TRUE(model<ChatModel>().getMsgList(Country).empty()) << "it was lost";
    pass(3);
    say("幸会");
    EXPECT_EQ(lastToast(), "");
    EXPECT_EQ(model<ChatModel>().getMsgList(Country).size(), 1u);
}

TEST_F(ChatTest, ALongOutageLeavesNoGapInTheHistory) {
    Player& other = join("云长").player();
    post(other, {.content = "第0句"});
    open();
    // Each outage hides 45 messages, more than the 20 that one page brings, so a single page would
    // leave a hole. Counting the line from the start, the model has to hold 1 + 45 = 46 and then
    // 46 + 45 = 91.
    for (const std::size_t said : {46, 91}) {
        player().dropLine();
        EXPECT_FALSE(model<ChatModel>().getMsgList(Country).empty()) << "nothing is forgotten";
        for (int i = 1; i <= 45; ++i) server.world().state<Chat>().post(other, Country, {.content = std::to_string(i)});
        untilGameStart();
        until([&] { return !isOpen("LoadingView"); });
        settle();
        EXPECT_EQ(model<ChatModel>().getMsgList(Country).size(), said);
        EXPECT_THAT(text(lastRow()), HasSubstr("45"));
    }
}

TEST_F(ChatTest, TheAlliancesPageOpensWithMembershipAndKeepsItsHistory) {
    Lords& lords = server.world().state<Lords>();
    lords.settle();
    // Picks a lord whose alliance still has a free seat, since the player is to be admitted there.
    // The result is used without a check, so the world must hold such a lord.
    Player& ally =
        **std::ranges::find_if(lords.all(), [](Player* lord) { return guildOf(*lord) && !guildOf(*lord)->isFull(); });
    post(ally, {.content = "入盟之前"}, Union);
    open();
    drag(list(), {-300, 0});
    run(0.5f);
    EXPECT_TRUE(shows("ChatView", "wt_empty"));
    look("ChatView-no-alliance");

    guildOf(ally)->admit(player());
    run(1);
    confirm();  // the welcome
    game->UI.closeUI("GuildView");
    // The line was posted before the player was admitted, and a new member sees it all the same.
    EXPECT_THAT(text(lastRow(Union)), HasSubstr("入盟之前"));
    say("幸会", Union);
    look("ChatView-alliance");
    post(ally, {.content = "久仰"});
    EXPECT_THAT(model<ChatModel>().getNewestMsg(Country)->toStringName(Country), HasSubstr(guildOf(ally)->name()));
    auto& box = widget<nx::EditBox>(page(Union), "hedit_input");
    tap(box);
    engine->type("\t");
    EXPECT_TRUE(box.isEditing()) << "what he types is not for the whole country";
    box.endEditing();
    tap("ChatView", "wt_tips");
    EXPECT_THAT(text("ChatView", "wt_union_sys"), HasSubstr(player().name + "加入了联盟"));
    look("ChatView-notices");
    back();
    EXPECT_EQ(text("MainUIBottomView", "lbl_channel"), "联盟");

    open();
    // Leaving clears the messages from the model as well as from the page, so nothing of the
    // alliance's talk stays with a player who is no longer in it.
    guildOf(ally)->release(player());
    settle();
    EXPECT_TRUE(shows("ChatView", "wt_empty"));
    EXPECT_TRUE(model<ChatModel>().getMsgList(Union).empty());
}

TEST_F(ChatTest, AHeroIsShownToTheAllianceFromHisPage) {
    gm("hero 5001 20");
    tap("MainUIBottomView", "btnHero");
    tap(row("HeroView", "lv_heroes", "关羽"));
    tap("HeroInfoView", "btn_share");
    EXPECT_THAT(lastToast(), HasSubstr("联盟"));

    Lords& lords = server.world().state<Lords>();
    lords.settle();
    guildOf(**std::ranges::find_if(lords.all(), [](Player* lord) {
        return guildOf(*lord) && !guildOf(*lord)->isFull();
    }))->admit(player());
    settle();
    confirm();  // the welcome
    back();     // the alliance's hall
    tap("HeroInfoView", "btn_share");
    EXPECT_EQ(lastToast(), "已分享至联盟频道");
    while (isOpen("HeroView")) back();
    open();
    drag(list(), {-300, 0});
    run(0.5f);
    EXPECT_THAT(text(lastRow(Union)), HasSubstr("关羽"));
}

TEST_F(ChatTest, NoticesRunThroughTheirOwnLaneNewestFirst) {
    Chat& chat = server.world().state<Chat>();
    // The three rumours share wt_content1 and take turns, while the SYSTEM_NOTICE runs in
    // wt_content2. Closing the second lane must leave the first one running.
    for (const char* name : {"a<b", "翼德", "子龙"}) chat.hearsay(516007, {name, "5"});
    chat.hearsay(516005, {"孟德"}, SYSTEM_NOTICE);
    settle();
    run(3);
    const auto lane = [&](const char* name) { return text("MainUIRunningView", name); };
    EXPECT_THAT(lane("wt_content1"), HasSubstr("a<b的王城"));
    look("running-notices");
    tap("MainUIRunningView", "wt_content2/btn_close");
    EXPECT_FALSE(shows("MainUIRunningView", "wt_content2"));
    until([&] { return lane("wt_content1").starts_with("子龙"); });
    run(20);
    EXPECT_FALSE(shows("MainUIRunningView", "wt_content1"));
}

TEST_F(ChatTest, EveryKindOfMessageShowsAlsoWithoutItsParameters) {
    OtherPlayer& other = join("云长");
    open();
    // Each pair is a message and a piece of text that its row must show. The first has a
    // full-width comma and is still read as a place. The last two share a type and are told apart
    // by their second parameter.
    const std::pair<Chat::Post, const char*> CASES[] = {
        {{.content = "120，45"}, "(120,45)"},
        {{.tid = 28066, .params = {"蜀", "翼德", "7", "9"}}, "[蜀]翼德正在进攻我的城池(7,9)"},
        {{.type = SYS_MSG, .content = "天下大赦"}, "系统消息"},
        {{.type = UNION_SHARE_HERO, .tid = 516010, .params = {"5001"}}, "关羽"},
        {{.type = UNION_LINK, .params = {"1", "桃园", "1002"}}, "桃园"},
        {{.type = UNION_INVITE, .params = {"蜀", "桃园", "1234567", "3", "50", "1001", "1"}},
         "[蜀]桃园 战力：1,234,567 成员：3/50"},
        {{.type = UNION_TEAM, .params = {"魏", "孟德", "1", "5", "6"}}, "集结进攻[魏]孟德"},
        {{.type = EMAIL_SHARE, .params = {"1", "2", "3", "云长", "孟德", "12"}}, "孟德"},
        {{.type = EMAIL_SHARE, .params = {"1", "1", "12", "1", "魏", "孟德", "2", "蜀", "云长", "1", "1", "0"}},
         "[蜀] 云长 [魏] 孟德"}};
    for (const auto& [message, shown] : CASES) {
        post(other.player(), message);
        EXPECT_THAT(text(lastRow()), HasSubstr(shown));
        if (message.type == EMAIL_SHARE && message.params[1] == "2")
            EXPECT_THAT(model<ChatModel>().getLastMsg(), HasSubstr("孟德的城池"));
    }
    look("ChatView-cards");
    // These posts have a type but neither content nor parameters. The client must keep them all
    // the same: 9 cases and 9 bare types make 18 messages.
    for (int type = UNION_LINK; type <= UNION_SHARE_HERO + 1; ++type)
        server.world().state<Chat>().post(player(), Country, {.type = static_cast<ChatDefine::TYPE>(type)});
    settle();
    EXPECT_EQ(model<ChatModel>().getMsgList(Country).size(), std::size(CASES) + 9);
}

}  // namespace
}  // namespace corvanth
