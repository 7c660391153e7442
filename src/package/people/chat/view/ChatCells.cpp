/*
 * Fills one row of the chat list. chatCellKind names the row's template and showChatCell fills it,
 * so both must sort a message alike: guild links, invitations, rallies and shared reports get
 * cards with their own widgets, and the rest get a bubble. A new kind of card needs an entry in
 * cardOf and a case in showChatCell, or the row is filled as a bubble on a card's template. Taps
 * on cards lead on to the controllers of other packages or to the message's link.
 */
#include "package/people/chat/view/ChatCells.h"

#include "config/Texts.h"
#include "config/defines/WorldDefine.h"
#include "config/rows/MailRows.h"
#include "core/GameMode.h"
#include "core/utils/Common.h"
#include "core/utils/PathUtil.h"
#include "package/land/scene/SceneController.h"
#include "package/people/chat/model/vo/ChatVo.h"
#include "package/people/chat/widgets/Speech.h"
#include "package/people/email/EmailController.h"
#include "package/people/guild/GuildController.h"
#include "package/people/guildprecious/GuildPreciousController.h"

namespace corvanth {
namespace {

using namespace ChatDefine;
namespace OBJECT = SceneDefine::World_SCENE_OBJ_TYPE;

constexpr int TEXT_INVITATION_TITLE = 14418, TEXT_RALLY_ON_CITY = 28036, TEXT_RALLY = 28034;
constexpr int TEXT_ATTACK_ON_CITY = 516013, TEXT_ATTACK_ON = 516014, TEXT_ATTACK_ON_MONSTER = 516015,
              TEXT_SYSTEM = 516016;

bool isBattle(const ChatVo& message) {
    // A shared report that is not a fight is treated as a spy report, both for the template and
    // for the filling.
    return message.data.type == EMAIL_SHARE && message.number(SharedReport::KIND) == EmailDefine::FIGHT_REPORT;
}

bool isCopyable(const ChatVo& message) { return message.data.type == NORMAL || message.data.type == POS_SHARE; }

// Of its two templates, without the side; empty for a bubble.
std::string cardOf(const ChatVo& message) {
    switch (message.data.type) {
        case UNION_LINK:
            return "item_union";
        case UNION_INVITE:
            return "item_union_common";
        case UNION_TEAM:
            return "item_union_team";
        case EMAIL_SHARE:
            return isBattle(message) ? "item_share_fight" : "item_share_spy";
    }
    return {};
}

void showCard(Cell row, std::string_view title, std::string_view text, std::function<void()> onTap) {
    row.setText("rlab_title", title);
    row.setText("rlab_text", text);
    row.bindClick("wt_card", std::move(onTap));
}

std::function<void()> showsGuild(std::int64_t id) {
    // The id is copied, because the tap may come after the message is gone, as when a guild change
    // empties the channel.
    return [id] { ctrl<GuildController>().openGuildInfoView(Id64{id}); };
}

// The handler holds its own copy of the link, for the same reason as showsGuild its id.
std::function<void()> follows(const std::optional<ChatLink>& link) {
    return [link] { Game->ChatUtil.handleMsg(link); };
}

std::string flagAt(const ChatVo& message, std::size_t place) {
    return PathUtil::getGuildFlagPath(static_cast<int>(message.number(place)));
}

void showGuildLink(Cell row, const ChatVo& message) {
    row.setImage("img_flag", flagAt(message, GuildLink::FLAG));
    row.setText("lab_guild", message.param(GuildLink::NAME));
    row.setText("rlab_title", message.content);
    row.bindClick("wt_card", showsGuild(message.number(GuildLink::GUILD)));
}

void showInvitation(Cell row, const ChatVo& message) {
    row.setImage("img_flag", flagAt(message, Invitation::FLAG));
    row.setText("rlab_guild", message.taggedName(Invitation::TAG));
    row.setText("lab_power", lang(Texts::POWER_IS) + Common::getMoneyUnit2(message.number(Invitation::POWER)));
    row.setText("rlab_members",
                lang(Texts::MEMBERS, message.param(Invitation::MEMBERS), message.param(Invitation::MOST_MEMBERS)));
    showCard(row, lang(TEXT_INVITATION_TITLE), message.content, showsGuild(message.number(Invitation::GUILD)));
}

void showRally(Cell row, const ChatVo& message) {
    const std::int64_t target = message.number(Rally::TARGET_TYPE);
    // A target that is neither a city nor a guild building takes the monster title, whatever its
    // number.
    const Markup title = target == OBJECT::PLAYER_CITY           ? lang(TEXT_ATTACK_ON_CITY)
                         : target == OBJECT::ALLIANCE_BUILD_TYPE ? lang(TEXT_ATTACK_ON, lang(Texts::GUILD_FORTRESS))
                                                                 : lang(TEXT_ATTACK_ON_MONSTER);
    showCard(row, title, lang(target == OBJECT::PLAYER_CITY ? TEXT_RALLY_ON_CITY : TEXT_RALLY, message.rallyTarget()),
             [id = Id64{message.number(Rally::MARCH)}, created = message.number(Rally::CREATED)] {
                 ctrl<SceneController>().reqGetMarchInfo(SceneController::TeamKey::War, id, created);
             });
}

// Null when the config has no such template, which both report cards must allow for.
const MailRow* templateOf(const ChatVo& message) {
    return Game->Config.getConfig<MailRow>().find(static_cast<int>(message.number(SharedReport::TEMPLATE)));
}

void showSpyReport(Cell row, const ChatVo& message) {
    using namespace SharedReport;
    const MailRow* mail = templateOf(message);
    // Without a template the text built with the message has to do, and the title stays empty.
    const Markup text = !mail ? message.content
                              : EmailController::getDes_SpySubtitle(mail->key, message.param(SPY), message.param(SPIED),
                                                                    static_cast<int>(message.number(SPIED_PLACE)));
    showCard(row, mail ? mail->title : "", text, follows(message.code));
}

void showSide(Cell side, const ChatVo& message, bool isAttacker) {
    using namespace SharedReport;
    side.setText("rlab_tag", EmailController::toUnionName(message.param(isAttacker ? ATTACKER_TAG : DEFENDER_TAG)));
    side.setText("lab_player", message.param(isAttacker ? ATTACKER : DEFENDER));
    // The size is checked for both sides alike: a report whose parameters stop before
    // DEFENDER_TEAM shows no team mark at all, even if it has a value for the attacker.
    side.setVisible("img_team", message.data.params.size() >= DEFENDER_TEAM &&
                                    message.number(isAttacker ? ATTACKER_TEAM : DEFENDER_TEAM) > 0);
}

void showBattleReport(Cell row, const ChatVo& message) {
    const int tid = static_cast<int>(message.number(SharedReport::TEMPLATE));
    // The left side is the attacker in an own attack and the defender otherwise. The arrow turns
    // with it, so it points from attacker to defender in both cases.
    const bool isAttack = EmailDefine::isOwnAttackTemplate(tid);
    const MailRow* mail = templateOf(message);
    const Markup place = EmailController::toMapName(static_cast<int>(message.number(SharedReport::PLACE)));
    row.setImage("wt_card", EmailDefine::isWinTemplate(tid) ? "chat_share_fight_win.png" : "chat_share_fight_lose.png");
    // An unknown template has no title to put the place into, so the message's own text becomes
    // the headline.
    row.setText("rlab_title", mail ? EmailController::getLang(mail->title, {place}) : message.content);
    row.setImage("img_kind", isAttack ? "chat_union_gong.png" : "chat_union_shou.png");
    row.setImage("img_arrow", isAttack ? "chat_union_arrow_right.png" : "chat_union_arrow_left.png");
    showSide(row.cell("wt_left"), message, isAttack);
    showSide(row.cell("wt_right"), message, !isAttack);
    row.bindClick("wt_card", follows(message.code));
}

}  // namespace

std::string chatCellKind(const ChatVo& message) {
    // System messages stay on the others' side even when the sender's id is the player's.
    const bool isOwn = message.isOwn() && message.data.type != SYS_MSG;
    // A rally gives "item_union_team_me" or "item_union_team_other"; an empty card name falls
    // through to the bubbles.
    if (const std::string card = cardOf(message); !card.empty()) return card + (isOwn ? "_me" : "_other");
    return isOwn ? "item_me" : "item_other1";
}

void showChatCell(Cell screen, Cell row, const ChatVo& message, int channel) {
    showSpeaker(row, message.data.sender_id, message.toStringName(channel), message.data.sender_vip);
    switch (message.data.type) {
        case UNION_LINK:
            return showGuildLink(row, message);
        case UNION_INVITE:
            return showInvitation(row, message);
        case UNION_TEAM:
            return showRally(row, message);
        case EMAIL_SHARE:
            return isBattle(message) ? showBattleReport(row, message) : showSpyReport(row, message);
        case SYS_MSG:
            // Takes the place of the speaker set above, with no player's id and a VIP value of 0.
            // The head gets an empty handler, since there is no player behind it, and the text
            // then goes into a bubble like the others.
            showSpeaker(row, {}, lang(TEXT_SYSTEM), 0);
            row.bindClick("wt_head", [] {});
            break;
    }
    showBubble(screen, row, message.content, message.code);
    // Only typed text and shared positions may be copied, so other bubbles get an empty handler
    // for the long press. It is bound after showBubble, as is the treasure's tap below, so that
    // these bindings are the later ones.
    if (!isCopyable(message)) row.get("img_msg").LongPressed.bind([](nx::Widget&) {});
    // A treasure message is built without a link, so its tap is given here and opens the help
    // page.
    if (message.data.type == UNION_TREASURE)
        row.bindClick("img_msg", [] {
            ctrl<GuildPreciousController>().openGuildPreciousView(GuildPreciousDefine::HELP_PRECIOUS);
        });
}

}  // namespace corvanth
