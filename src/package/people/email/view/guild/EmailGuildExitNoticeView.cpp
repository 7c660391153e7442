/*
 * Fills one screen for two occasions, a member leaving and the player's own expulsion. The mail's
 * tid selects the config row and the captions, its parameters give the reason and the parting
 * words, and the first of its player list is the person shown.
 */
#include "package/people/email/view/guild/EmailGuildExitNoticeView.h"

#include "config/ConfigManager.h"
#include "config/defines/GuildDefine.h"
#include "config/rows/MailRows.h"
#include "core/GameMode.h"
#include "core/utils/PathUtil.h"
#include "package/goods/hero/widgets/HeroWidgets.h"
#include "package/people/email/EmailController.h"

namespace corvanth {
namespace {

constexpr int TEXT_NOTHING_SAID = 16049;
// Each is the first of a run reached by adding 1 and 2, so expulsion uses 16046 to 16048.
constexpr int TEXTS_OF_LEAVING = 16051, TEXTS_OF_EXPULSION = 16046;  // three each: who, why, his words

Markup wordsAt(const UnionMsgVo& mail, std::size_t index) {
    // A parameter that is missing and one that is empty both give the standing text. The size test
    // must come first, as it guards the access. Words from the mail are escaped so that they
    // cannot act as markup.
    const bool isSaid = index < mail.param.size() && !mail.param[index].param.empty();
    return isSaid ? Markup(escapeMarkup(mail.param[index].param)) : lang(TEXT_NOTHING_SAID);
}

}  // namespace

void EmailGuildExitNoticeView::active(const UnionMsgVo& mail) {
    const MailRow& row = Game->Config.getConfig<MailRow>(mail.tid);
    followMail(EmailDefine::MSG_UNION, mail.id);
    setText("lab_title", row.title);
    showLetterhead(row.sender);
    setText("lab_msg", row.content);

    // Any tid other than GUILD_EXPELLED gets the captions of leaving.
    const int labels = mail.tid == MAIL::GUILD_EXPELLED ? TEXTS_OF_EXPULSION : TEXTS_OF_LEAVING;
    setText("lab2", lang(labels));
    setText("lab3", lang(labels + 1));
    setText("lab4", lang(labels + 2));
    setText("rlab_reason", wordsAt(mail, 0));
    setText("rlab_say", wordsAt(mail, 1));
    // An empty list hides the whole block, and front() must not be called on it.
    setVisible("wt_player", !mail.player_list.empty());
    if (!mail.player_list.empty()) showPlayer(mail.player_list.front());
}

void EmailGuildExitNoticeView::showPlayer(const pt_guild_msg_player_data& player) {
    const int position = player.pos;
    setImage("img_pos", position == GuildDefine::FARMER ? "guildNumberItemBg.png"
                                                        : "guildLevelColor_" + std::to_string(position) + ".png");
    setImage("img_head", PathUtil::getHeadIcon(1));
    setText("lab_name", player.player_name);
    setText("lab_fight", player.params.empty() ? 0 : player.params.front().value());
    // The id is copied, as the mail is only borrowed and may be gone by the time of the click.
    bindClick("btn_response", [id = player.player_id] { mailbox().openPersonMsg(id); });
}

}  // namespace corvanth
