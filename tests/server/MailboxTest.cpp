/*
 * Plays mail requests against a whole world in this process and checks the answer codes, the lists
 * sent back and what ends up in the bag. Mail enters from the server's side through sendMail, and
 * the ids it gives are then read, locked, claimed or deleted through a Guest's requests. How far a
 * list has been paged belongs to the connection, so a test that needs the first page again has the
 * guest leave and enter.
 */
#include "server/features/bag/Bag.h"
#include "server/features/mail/Mailbox.h"
#include "tests/server/PlayedWorld.h"

namespace corvanth {
namespace {

using namespace EmailDefine;

constexpr int PACK = 110301;

struct MailServer : PlayedWorld {
    int sendGift() { return sendMail(player, {.tid = MAIL::GIFT, .attachments = {{PACK, 2}}}); }
    int sendNote() { return sendMail(player, {.title = "告示", .text = "无事"}); }

    // Each call moves the connection's place in the list on, so a second call gives the page after
    // the first one. The ids keep the order in which the server sent them.
    std::vector<int> nextPage(int8 kind) {
        me.ask(CS_REQUEST_MAIL_LIST{kind});
        std::vector<int> ids;
        for (const pt_msg_data& row : me.last<SC_MSG_LIST>().msg_data_list) ids.push_back(row.id);
        return ids;
    }
    // Opening the room is answered with an update whose first row carries the chat's id. An answer
    // without a row makes at(0) throw, which ends the test here.
    int chatWith(Guest& guest, const Player& other) {
        guest.ask(CS_REQUEST_CHAT_ROOM{other.id});
        return guest.last<SC_UPDATE_PRIVATE_MSG>().msg_data_list.at(0).chat_id;
    }
};

TEST_F(MailServer, AGiftIsClaimedOnceAndOnlyByItsOwner) {
    const int gift = sendGift();
    const auto before = my<Bag>().count(PACK);
    Guest thief{world, "梁上君子"};
    // To a stranger the mail answers just like one that does not exist, both for claiming and for
    // reading.
    EXPECT_EQ(thief.ask(CS_EXTRACT_MAIL{MSG_SYS, {gift}}), TEXT_MAIL_IS_GONE);
    EXPECT_EQ(thief.ask(CS_REQUEST_MAIL{MSG_SYS, gift, OWN_MAIL}), TEXT_MAIL_IS_GONE);

    // One unknown id refuses the whole claim, so the good gift beside it pays nothing yet.
    EXPECT_EQ(me.ask(CS_EXTRACT_MAIL{MSG_SYS, {gift, 99999}}), TEXT_MAIL_IS_GONE);
    EXPECT_EQ(my<Bag>().count(PACK), before);
    // The same id twice in one request and once more in another still pays once: the count ends at
    // before + 2, not + 4 or + 6.
    me.ask(CS_EXTRACT_MAIL{MSG_SYS, {gift, gift}});
    me.ask(CS_EXTRACT_MAIL{MSG_SYS, {gift}});
    EXPECT_EQ(my<Bag>().count(PACK), before + 2);
}

TEST_F(MailServer, ClaimingAllTakesWhatIsOnNoPageYet) {
    const auto before = my<Bag>().count(PACK);
    for (int i = 0; i < 45; ++i) sendGift();
    me.enter();
    const std::vector<int> shown = nextPage(MSG_SYS);
    // The first page holds 20 of the 45 gifts, so claiming it brings 40 packs. The empty list then
    // stands for all mail of the kind and brings the other 25 gifts, 90 packs in total.
    me.ask(CS_EXTRACT_MAIL{MSG_SYS, {shown.begin(), shown.end()}});
    EXPECT_EQ(my<Bag>().count(PACK), before + 2 * 20);
    me.ask(CS_EXTRACT_MAIL{MSG_SYS, {}});
    EXPECT_EQ(my<Bag>().count(PACK), before + 2 * 45);
    EXPECT_EQ(me.last<SC_UPDATE_MSG>().unread_mail, 0);
    me.ask(CS_EXTRACT_MAIL{MSG_SYS, {}});
    EXPECT_EQ(my<Bag>().count(PACK), before + 2 * 45);
}

TEST_F(MailServer, LockedAndUnclaimedMailIsNeverDeleted) {
    const int gift = sendGift(), locked = sendNote(), plain = sendNote();
    me.ask(CS_LOCK_MAIL{MSG_SYS, LOCK, locked});
    // A mixed request deletes what it may and passes over the rest, and an id named twice is
    // reported once. If nothing in it can be deleted, a code tells why: 16003 for the unclaimed
    // gift, 16020 for the locked note.
    me.ask(CS_DELETE_MAIL{MSG_SYS, {gift, locked, plain, plain}});
    EXPECT_EQ(me.last<SC_DELETE_MAIL>().delete_ids, std::vector<int32>{plain});
    EXPECT_EQ(me.ask(CS_DELETE_MAIL{MSG_SYS, {gift}}), 16003);
    EXPECT_EQ(me.ask(CS_DELETE_MAIL{MSG_SYS, {locked}}), 16020);

    const int oldest = sendNote();
    // These push the oldest plain note out of the box, while the gift and the locked note stay
    // although they are older still.
    for (int i = 0; i < 200; ++i) sendNote();
    EXPECT_EQ(me.ask(CS_REQUEST_MAIL{MSG_SYS, oldest, OWN_MAIL}), TEXT_MAIL_IS_GONE);
    for (int kept : {gift, locked}) EXPECT_EQ(me.ask(CS_REQUEST_MAIL{MSG_SYS, kept, OWN_MAIL}), 0);
}

TEST_F(MailServer, PagesGoOnWhereTheConnectionLeftOff) {
    me.leave();
    std::vector<int> newestFirst;
    for (int i = 0; i < 25; ++i) newestFirst.insert(newestFirst.begin(), sendNote());
    me.enter();
    EXPECT_EQ(nextPage(MSG_SYS), std::vector(newestFirst.begin(), newestFirst.begin() + 20));

    // Neither a new mail nor a deletion shifts the next page.
    const int late = sendNote();
    // Of 26 mails, 20 were shown, which leaves five notes and the welcome. If the server merely
    // skipped 20 rows, one mail more and two fewer in front would make the page begin at
    // newestFirst[21] and lose newestFirst[20].
    me.ask(CS_DELETE_MAIL{MSG_SYS, {newestFirst[0], newestFirst[1]}});
    const std::vector<int> second = nextPage(MSG_SYS);
    ASSERT_EQ(second.size(), 6u);  // with the welcome
    EXPECT_EQ(second.front(), newestFirst[20]);

    me.leave();
    me.enter();
    EXPECT_EQ(nextPage(MSG_SYS).front(), late);
}

TEST_F(MailServer, StrangeKindsAreRefused) {
    for (int8 kind : {-1, 0, 9}) {
        EXPECT_EQ(me.ask(CS_REQUEST_MAIL_LIST{kind}), REFUSED::BAD_REQUEST);
        EXPECT_EQ(me.ask(CS_EXTRACT_MAIL{kind, {}}), REFUSED::BAD_REQUEST);
        EXPECT_EQ(me.ask(CS_DELETE_MAIL{kind, {1}}), REFUSED::BAD_REQUEST);
    }
}

TEST_F(MailServer, LettersWaitForTheAbsentAndOutliveTheWritersDeletion) {
    Guest reader{world, "子敬"};
    reader.leave();
    const int chat = chatWith(me, reader.player);
    EXPECT_EQ(me.ask(CS_MSG_CHAT_SEND{chat, "别来无恙"}), 0);
    // The refused text is not delivered either: the reader finds a single unread message below.
    EXPECT_EQ(me.ask(CS_MSG_CHAT_SEND{chat, std::string(201, 'a')}), 514004);
    // The writer clears his own side before the reader has seen anything, and the reader's side
    // must not go with it.
    me.ask(CS_DELETE_MAIL{MSG_SELF, {chat}});

    reader.enter();
    // The chat id belongs to the writer's side, so the reader cannot send with it.
    EXPECT_EQ(reader.ask(CS_MSG_CHAT_SEND{chat, "冒名"}), TEXT_MAIL_IS_GONE);
    reader.ask(CS_REQUEST_MAIL_LIST{MSG_SELF});
    const pt_conversation_data kept = reader.last<SC_MSG_PRIVATE_LIST>().msg_data_list.at(0);
    EXPECT_EQ(kept.player_name, player.name);
    EXPECT_EQ(kept.unread_num, 1);
    EXPECT_EQ(kept.chat_list.at(0).content, "别来无恙");
}

}  // namespace
}  // namespace corvanth
