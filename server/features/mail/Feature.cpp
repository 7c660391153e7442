// The mailbox's requests, the welcome mail, and lords who answer letters.
#include <algorithm>

#include "server/Deeds.h"
#include "server/GameServer.h"
#include "server/Saving.h"
#include "server/features/commands/Commands.h"
#include "server/features/mail/Conversations.h"
#include "server/features/mail/Mailbox.h"
#include "server/features/mail/SharedReports.h"
#include "server/features/mail/Writers.h"
#include "server/features/realm/PlayerCity.h"
#include "server/features/wall/Wall.h"

namespace corvanth {
namespace {

using namespace EmailDefine;

constexpr int WOOD_PACK = 110101, FOOD_PACK = 110201, FIVE_MINUTES = 120302, DRAW_TICKET = 142001;
// The delay is counted on the world's clock in writeBack. The reply itself looks up the lord's
// city when it runs, not when it is scheduled.
constexpr int LORD_WRITES_BACK_AFTER = 4;  // seconds
constexpr std::array<std::string_view, 4> LORD_REPLIES{
    "来信收悉。阁下若得闲，不妨来我城中一叙，坐标如下。", "乱世之中，多一个朋友便少一个敌人。我的城池在此。",
    "军务繁忙，恕不多言。有事可到此处寻我。", "久仰阁下大名！他日若要结盟，请到此处来。"};

// MSG_SELF stands for the conversations, which have their own store. The other kinds are the
// shelves of the mailbox, where an unknown kind is refused.
void onCSRequestMailList(Player& player, const CS_REQUEST_MAIL_LIST& msg) {
    if (msg.type == MSG_SELF) return player.state<Conversations>().tellNextPage();
    player.state<Mailbox>().tellNextPage(msg.type);
}

void onCSRequestMail(Player& player, const CS_REQUEST_MAIL& msg) {
    // The source is tested before the type, because a shared report is looked up in the world's
    // state by its id and not on a shelf of the player who opens it.
    if (msg.source == SHARED_REPORT) return player.world.state<SharedReports>().open(player, msg.id);
    if (msg.type == MSG_SELF) return player.state<Conversations>().read({msg.id});
    player.state<Mailbox>().open(msg.type, msg.id);
}

// For the mailbox an empty list of ids means every letter of the kind that is unread or still
// holds a gift.
void onCSExtractMail(Player& player, const CS_EXTRACT_MAIL& msg) {
    if (msg.type == MSG_SELF) return player.state<Conversations>().read(msg.ids);
    player.state<Mailbox>().extract(msg.type, msg.ids);
}

void onCSDeleteMail(Player& player, const CS_DELETE_MAIL& msg) {
    if (msg.type == MSG_SELF) return player.state<Conversations>().remove(msg.ids);
    player.state<Mailbox>().remove(msg.type, msg.ids);
}

void onCSLockMail(Player& player, const CS_LOCK_MAIL& msg) {
    // Without this test an unknown state would pass as an unlock, since the next line compares
    // with LOCK alone.
    refuseUnless(msg.state == LOCK || msg.state == UNLOCK);
    player.state<Mailbox>().lock(msg.type, msg.id, msg.state == LOCK);
}

void onCSRequestChatRoom(Player& player, const CS_REQUEST_CHAT_ROOM& msg) {
    // The id that openWith gives is dropped here; reply is the caller that needs it.
    player.state<Conversations>().openWith(player.world.playerAsked(msg.player_id));
}

void onCSMsgChatSend(Player& player, const CS_MSG_CHAT_SEND& msg) {
    player.state<Conversations>().write(msg.chat_id, msg.content);
}

void onCSReportShare(Player& player, const CS_REPORT_SHARE& msg) {
    player.world.state<SharedReports>().share(player, msg.type, msg.id);
}

// Runs when a player enters. The marks of what his client was told are saved with the
// conversations, so they must be forgotten here, or the next page would leave out rows that a
// fresh client does not have.
void tellMailbox(Player& player) {
    Mailbox& mailbox = player.state<Mailbox>();
    Conversations& conversations = player.state<Conversations>();
    mailbox.forgetPages();
    conversations.forgetPages();

    SC_MAIL_LIST counts{{conversations.status()}};
    // The conversations come first in the list, then one entry for each kind of the mailbox, with
    // KIND_COUNT itself included.
    for (int kind = MSG_UNION; kind <= KIND_COUNT; ++kind) counts.mail_list.push_back(mailbox.status(kind));
    player.send(counts);
}

void welcome(const Deed::PlayerCreated& deed) {
    if (deed.player.isLord()) return;
    // The attachments are pairs of item and count. They wait in the letter until Mailbox::extract
    // awards them.
    sendMail(deed.player, {.tid = MAIL::WELCOME,
                           .params = {deed.player.name},
                           .attachments = {{WOOD_PACK, 5}, {FOOD_PACK, 5}, {FIVE_MINUTES, 3}, {DRAW_TICKET, 1}}});
}

// Also while he plays: his client says so too, unless its line has dropped.
void tellOfFall(const Deed::WallFell& deed) {
    if (!deed.player.isLord()) sendMail(deed.player, {.tid = MAIL::WALL_FELL});
}

// Both messages are put as the lord's own chat requests, the same kind that onCSMsgChatSend takes.
// The id comes from openWith on the lord's side, as each side has its own copy. A city at x 120
// and y 45 gives a second message of "120,45".
void reply(Player& lord, Player& writer) {
    const int chat = lord.state<Conversations>().openWith(writer);
    const TilePos city = cityOf(lord).tile;
    lord.ask(CS_MSG_CHAT_SEND{chat, std::string(lord.world.random.pick(LORD_REPLIES))});
    lord.ask(CS_MSG_CHAT_SEND{chat, std::to_string(city.x) + "," + std::to_string(city.y)});
}

void writeBack(const Deed::Wrote& deed) {
    // A lord answers players but not other lords; otherwise two lords would go on answering each
    // other without end.
    if (!deed.reader.isLord() || deed.player.isLord()) return;
    deed.player.world.clock.after(LORD_WRITES_BACK_AFTER, errand<reply>(deed.reader, deed.player));
}

// The count stays between 1 and 100: "mail 3" sends three, "mail" alone keeps the 1 set
// beforehand, a word that is no number reads as 0 and is raised to 1, and 500 is cut to 100.
std::string sendGifts(Player& player, std::istream& words) {
    constexpr int MOST = 100;
    int count = 1;
    words >> count;
    count = std::clamp(count, 1, MOST);
    for (int sent = 0; sent < count; ++sent) sendMail(player, {.tid = MAIL::GIFT, .attachments = {{WOOD_PACK, 1}}});
    return "已寄出" + std::to_string(count) + "封邮件";
}

}  // namespace

void mailFeature(GameServer& server) {
    server.on(onCSRequestMailList);
    server.on(onCSRequestMail);
    server.on(onCSExtractMail);
    server.on(onCSDeleteMail);
    server.on(onCSLockMail);
    server.on(onCSRequestChatRoom);
    server.on(onCSMsgChatSend);
    server.on(onCSReportShare);

    World& world = server.world();
    world.onEnter(Entering::Data, tellMailbox);
    world.listen(welcome);
    world.listen(tellOfFall);
    world.listen(writeBack);
    // The fight, gathering and guild calls send nothing yet. They register listeners, and mail
    // goes out when a deed is announced.
    sendFightReports(world);
    sendBossMails(world);
    sendSpyReports(world);
    sendGatheringReports(world);
    sendGuildMails(world);
    sendGuildRanks(world);
    world.state<Commands>().add("mail 3", "收到几封带附件的系统邮件", sendGifts);
}

}  // namespace corvanth
