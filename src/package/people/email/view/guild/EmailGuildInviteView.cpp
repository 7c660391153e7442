/*
 * Shows an invitation and sends off the answer to it. active keeps the alliance's id and follows
 * the mail, and the click handlers read _id and _guild only when pressed, so they act on the
 * invitation shown at that moment. Once the row's state says it is answered, refreshPanel takes
 * both answer buttons away.
 */
#include "package/people/email/view/guild/EmailGuildInviteView.h"

#include "config/ConfigManager.h"
#include "config/rows/MailRows.h"
#include "core/GameMode.h"
#include "core/utils/PathUtil.h"
#include "package/people/email/EmailController.h"
#include "package/people/guild/GuildController.h"

namespace corvanth {
namespace {

constexpr int TEXT_NO_NAME = 514020;

// These numbers are handed to the guild controller as they are, with REFUSE being 2.
enum Answer { ACCEPT = 1, REFUSE };

}  // namespace

void EmailGuildInviteView::bindAllEvents() {
    EmailLetterPage::bindAllEvents();
    bindClick("btn_accept", [this] { ctrl<GuildController>().reqGuildInvitationDispose(ACCEPT, _id, _guild); });
    bindClick("btn_reject", [this] { ctrl<GuildController>().reqGuildInvitationDispose(REFUSE, _id, _guild); });
    bindClick("btn_detail", [this] { ctrl<GuildController>().openGuildOtherMemberListView(_guild); });
}

void EmailGuildInviteView::active(const UnionMsgVo& mail) {
    const MailRow& row = Game->Config.getConfig<MailRow>(mail.tid);
    const pt_guild_msg_guild_data& guild = mail.guild;
    _guild = guild.guild_id;
    followMail(EmailDefine::MSG_UNION, mail.id);
    setText("lab_title", row.content_title);
    // No sender is given here; the first of the mail's player list is named in lab_name instead.
    showLetterhead({});

    setImage("img_flag", PathUtil::getGuildFlagPath(guild.flag));
    setText("lab_union_name", guild.guild_name);
    setText("rlab_fight", replaceRegTag("<font color='#f8f993'>%d</font>", {guild.fight.value()}));
    // 12 members of at most 50 read as 12/50, with only the 12 coloured.
    setText("rlab_num",
            replaceRegTag("<font color='#f8f993'>%d</font>/%d", {guild.member_num.value(), guild.max_member.value()}));
    setImage("img_head", PathUtil::getHeadIcon(1));
    // A mail without players gets a standing text, since front() needs at least one entry.
    setText("lab_name", mail.player_list.empty() ? lang(TEXT_NO_NAME) : mail.player_list.front().player_name);
    setText("rlab_msg", EmailController::getLang(row.content, {guild.guild_name}));
}

void EmailGuildInviteView::refreshPanel() {
    // The base page goes first, so the visibility set below has the last word. btn_detail is not
    // touched and outlasts the answer.
    EmailLetterPage::refreshPanel();
    const bool isAnswered = getRowState().isAnswered;
    setVisible("btn_accept", !isAnswered);
    setVisible("btn_reject", !isAnswered);
}

}  // namespace corvanth
