/*
 * Plays private talks between the lord on the screen and other players who speak straight to the
 * server. The fixture enters the game first; then a test opens a talk, writes through the input or
 * lets the other side speak, and reads rows, input, toast and unread count. A row of the list is
 * either a time or a bubble, so row numbers count both kinds.
 */
#include "core/events/PlayerEvents.h"
#include "package/people/email/EmailController.h"
#include "platform/device/Device.h"
#include "server/features/monarch/BlackList.h"
#include "tests/game/PlayedGame.h"
#include "tests/game/played/WidgetTree.h"

namespace corvanth {
namespace {

constexpr std::string_view TALK = "EmailPersonMsgView";

struct MailConversation : PlayedGame {
    MailConversation() { enterGame(); }

    void talkTo(const Player& other) {
        ctrl<EmailController>().openPersonMsg(other.id);
        run(0.3f);
        settle();
    }
    void write(std::string_view words) {
        type(TALK, "hedit_input", words);
        tap(TALK, "btn_send");
    }
    void hear(OtherPlayer& other, const std::string& words) {
        // A chat is addressed by its chat_id, which the other side learns by asking for its room
        // with the player.
        const auto room = other.ask<SC_UPDATE_PRIVATE_MSG>(CS_REQUEST_CHAT_ROOM{player().id});
        other.say(CS_MSG_CHAT_SEND{room.msg_data_list.at(0).chat_id, words});
    }
    // How far its middle is above that of the bubble that was held.
    float copyTipAbove(int line) {
        const nx::Widget& bubble = widget(row(TALK, "lv1", line), "img_msg");
        hold(bubble, 0.6f);
        // Positive when the tip lies over the bubble, negative when it lies under it.
        return middleOf(widget(TALK, "btn1")).y - middleOf(bubble).y;
    }
    std::string input() { return widget<nx::EditBox>(TALK, "hedit_input").getText(); }
    int unread() { return ctrl<EmailController>().getUnreadNum(EmailDefine::MSG_SELF); }
};

TEST_F(MailConversation, BothSidesShowWithATimeForEachMinute) {
    OtherPlayer& other = join("子敬");
    talkTo(other.player());
    EXPECT_EQ(text(TALK, "lab_title"), "子敬");
    write("别来无恙");
    EXPECT_EQ(input(), "");
    pass(60);
    hear(other, "托主公的福，一切安好。江东近来风平浪静，只是荆州之事，还望主公早作决断，莫要伤了两家和气。");
    EXPECT_EQ(rowCount(TALK, "lv1"), 3);
    // After 60 seconds the answer still stood under the first time, as rows 0 to 2. One second
    // more brings a second time at row 3, so the next words are row 4.
    pass(1);
    hear(other, "1<2");
    EXPECT_EQ(rowCount(TALK, "lv1"), 5);
    EXPECT_EQ(text(row(TALK, "lv1", 4), "rlab_msg"), "1<2");

    EXPECT_EQ(row(TALK, "lv1", 4).getHeight(), 140);
    EXPECT_EQ(row(TALK, "lv1", 2).getHeight(), 88 + widget(row(TALK, "lv1", 2), "rlab_msg").getHeight());
    EXPECT_LT(copyTipAbove(4), 0);
    look("mail-conversation");
    tap(TALK, "btn1");
    EXPECT_EQ(Game->Device.clipboard(), "1<2");
    EXPECT_FALSE(shows(TALK, "btn1"));

    // Words that arrive while the talk is open stay unread until it is closed.
    EXPECT_EQ(unread(), 2);
    tap(TALK, "fullScreen_btn_close");
    run(0.3f);
    settle();
    EXPECT_FALSE(isOpen(TALK));
    EXPECT_EQ(unread(), 0);
}

TEST_F(MailConversation, TheLastLinesOfALongTalkAreCopiedFromAbove) {
    OtherPlayer& other = join("子敬");
    talkTo(other.player());
    for (int line = 1; line <= 12; ++line) hear(other, "第" + std::to_string(line) + "句");
    EXPECT_GT(copyTipAbove(12), 0);
    look("mail-conversation-end");
    tap(TALK, "btn1");
    EXPECT_EQ(Game->Device.clipboard(), "第12句");
}

TEST_F(MailConversation, WhatCannotBeSentStaysInTheInput) {
    OtherPlayer& other = join("子敬");
    talkTo(other.player());
    write("   ");
    EXPECT_EQ(lastToast(), "不能发送空白消息");
    EXPECT_EQ(input(), "   ");

    // Set in the server's state with no message sent from here, so the refusal comes as the answer
    // to the sending.
    other.player().state<BlackList>().players.insert(player().id);
    write("还我荆州");
    EXPECT_EQ(lastToast(), "对方拒收你的私信");
    run(2.1f);
    EXPECT_EQ(input(), "还我荆州");
    EXPECT_EQ(rowCount(TALK, "lv1"), 0);
}

TEST_F(MailConversation, AnotherOneOpensOverTheFirst) {
    const Player &first = join("子敬").player(), &second = join("子瑜").player();
    talkTo(first);
    type(TALK, "hedit_input", "还我");
    fireGlobalEvent(Event::OPEN_OTHER_INFO, first.id);
    settle();
    tapText("OtherKingInfoView", "私信");
    run(0.3f);
    EXPECT_TRUE(Game->UI.isTopingUI(TALK));
    EXPECT_EQ(input(), "还我");
    // Opening the same person again kept the half-written words; another person must not inherit
    // them.
    fireGlobalEvent(Event::OPEN_OTHER_INFO, second.id);
    settle();
    tapText("OtherKingInfoView", "私信");
    run(0.3f);
    settle();
    EXPECT_TRUE(Game->UI.isTopingUI(TALK));
    EXPECT_EQ(text(TALK, "lab_title"), "子瑜");
    EXPECT_EQ(input(), "");
}

}  // namespace
}  // namespace corvanth
