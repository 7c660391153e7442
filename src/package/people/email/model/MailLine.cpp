#include "package/people/email/model/MailLine.h"

#include "config/ConfigManager.h"
#include "config/rows/MailRows.h"
#include "core/GameMode.h"
#include "core/utils/PathUtil.h"
#include "core/utils/TimeUtil.h"
#include "package/people/email/model/MailTexts.h"

namespace corvanth {
namespace {

using namespace EmailDefine;

std::string iconOf(int number, bool isUnread) {
    return "email_icon_" + std::to_string(number) + (isUnread ? "_white.png" : ".png");
}

// With the texts that the mail brings along.
MailLine plainLine(const MsgListVo& row) {
    MailLine line;
    line.id = row.id;
    line.title = Markup(row.title);
    line.subtitle = Markup(row.sub_title);
    line.isUnread = row.isUnread();
    line.isLocked = row.lock == 1;
    line.hasGift = row.hasGift();
    return line;
}

Markup fillFirst(const std::string& text, std::span<const pt_language_params> params) {
    return MailTexts::getDescByLangParams(text, params.first(params.empty() ? 0 : 1));
}

Markup unionSubtitle(const MailRow& mail, std::span<const pt_language_params> params) {
    switch (mail.key) {
        case MAIL::GUILD_CALL:
            return fillFirst(mail.sub_title, params);
        case MAIL::GUILD_BUILD_DESTROYED:
            return MailTexts::getDescByLangParams(mail.sub_title, params, 1);
        case MAIL::GUILD_BUILD_ATTACKED:
            return MailTexts::getDescByLangParams(mail.sub_title, params, 2);
        default:
            return MailTexts::getDes_SpySubtitle(mail.key, "", "", {});
    }
}

}  // namespace

MailLine MailLine::ofMail(int kind, const MsgListVo& row) {
    MailLine line = plainLine(row);
    line.icon = kind == MSG_SYS ? "email_kind_4.png" : "email_kind_3.png";
    line.isGrey = !line.isUnread;
    line.time = TimeUtil::getTimeDescToMail2(row.send_time);
    if (row.tid == MAIL::OWN_TEXTS) return line;

    const MailRow& mail = Game->Config.getConfig<MailRow>(row.tid);
    const bool tellsRank = kind == MSG_ACTIVITY && isOneOf(row.tid, {MAIL::EVENT_STAGE_RANK, MAIL::EVENT_FINAL_RANK});
    line.title = Markup(mail.title);
    line.subtitle = row.tid == MAIL::EVENT_AWARD ? fillFirst(mail.sub_title, row.param)
                    : tellsRank                  ? MailTexts::getDescByLangParams(mail.sub_title, row.param)
                                                 : Markup(mail.sub_title);
    return line;
}

MailLine MailLine::ofUnionMail(const UnionMsgListVo& row) {
    MailLine line = plainLine(row);
    line.icon = iconOf(row.subtype == UNION_INVITATION ? 10 : 11, line.isUnread);
    line.time = TimeUtil::getTimeDescToMail(row.send_time);
    if (hasOwnTexts(row.tid)) return line;

    const MailRow& mail = Game->Config.getConfig<MailRow>(row.tid);
    line.title = Markup(mail.title);
    line.subtitle = unionSubtitle(mail, row.subtitle_params);
    return line;
}

MailLine MailLine::ofReport(const BattleReportListVo& row) {
    MailLine line;
    line.id = row.id;
    line.isUnread = row.isUnread();
    line.isLocked = row.lock == 1;
    line.icon = iconOf(row.subtype == SPY_REPORT ? 10 : 11, line.isUnread);
    line.time = TimeUtil::getTimeDescToMail2(row.send_time);
    const int place = row.map_type;
    if (row.tid == MAIL::OWN_TEXTS) {
        line.title = MailTexts::toMapName(place);
    } else {
        line.title = MailTexts::getLang(Game->Config.getConfig<MailRow>(row.tid).title, {MailTexts::toMapName(place)});
        line.subtitle = MailTexts::getDes_SpySubtitle(row.tid, row.actor_name, row.target_name, place);
    }
    return line;
}

MailLine MailLine::ofConversation(const PersonMsgListVo& chat) {
    MailLine line;
    line.id = chat.chat_id;
    line.icon = PathUtil::getHeadIcon(1);
    line.time = TimeUtil::getTimeDescToMail(chat.getLastTime());
    line.title = MailTexts::getNameFormt(chat.player_name, chat.guild_title);
    if (!chat.chat_list.empty()) line.subtitle = chat.chat_list.back().content;
    line.unreadNum = chat.unread_num;
    return line;
}

}  // namespace corvanth
