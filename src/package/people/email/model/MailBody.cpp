#include "package/people/email/model/MailBody.h"

#include "config/ConfigManager.h"
#include "config/rows/MailRows.h"
#include "core/GameMode.h"
#include "package/common/global/model/KingData.h"
#include "package/people/email/model/MailTexts.h"
#include "package/people/email/model/MapLink.h"

namespace corvanth {
namespace {

using Params = std::vector<pt_language_params>;

std::string paramAt(const Params& params, std::size_t index) {
    return index < params.size() ? params[index].param : "";
}

std::optional<TilePos> tileAt(const Params& params, std::size_t index) {
    return MapLink::tileOf(paramAt(params, index) + "|" + paramAt(params, index + 1));
}

Markup joined(const Params& params) {
    Markup text;
    for (const pt_language_params& record : params)
        text += (&record == &params[0] ? "" : "，") + escapeMarkup(record.param);
    return text;
}

MailBody ownBody(const auto& mail) {
    return {Markup(mail.content_title), Markup(escapeMarkup(mail.sender)), Markup(mail.content), {}};
}

}  // namespace

MailBody MailBody::of(const SysMsgVo& mail) {
    if (mail.tid == MAIL::OWN_TEXTS) return ownBody(mail);
    const MailRow& row = Game->Config.getConfig<MailRow>(mail.tid);
    MailBody body{
        Markup(row.content_title), Markup(row.sender), MailTexts::getDescByLangParams(row.content, mail.param), {}};
    if (mail.type == EmailDefine::MSG_ACTIVITY && mail.tid == MAIL::EVENT_AWARD)
        body.title = MailTexts::getLang(row.content_title, {paramAt(mail.param, 1)});
    if (mail.type == EmailDefine::MSG_SYS && mail.tid == MAIL::WANTED_BOUNTY) {
        const Markup wanted = MailTexts::getNameFormt(paramAt(mail.param, 1), paramAt(mail.param, 0));
        body.text = MailTexts::getLang(row.content, {kingData().kingName, wanted});
    }
    return body;
}

MailBody MailBody::of(const UnionMsgVo& notice) {
    MailBody body = ownBody(notice);
    if (EmailDefine::hasOwnTexts(notice.tid)) return body;
    const MailRow& row = Game->Config.getConfig<MailRow>(notice.tid);
    body.title = Markup(row.content_title);
    body.sender = Markup(row.sender);
    switch (notice.tid) {
        case MAIL::GUILD_POST_CHANGED:
        case MAIL::GUILD_NEW_LEADER:
        case MAIL::GUILD_DISSOLVED:
            body.text = MailTexts::getDescByLangParams(row.content, notice.param);
            break;
        case MAIL::GUILD_CALL:
            body.text = MailTexts::getDescByLangParams(row.content, notice.param, 1);
            body.place = tileAt(notice.param, 2);
            break;
        case MAIL::GUILD_BUILD_ATTACKED:
        case MAIL::GUILD_BUILD_DESTROYED:
            body.text = MailTexts::getDescByLangParams(row.content, notice.param, 2);
            body.place = tileAt(notice.param, 3);
            break;
        case MAIL::GUILD_DONATION:
            body.text = MailTexts::getLang(notice.content, {joined(notice.param)});
            break;
    }
    return body;
}

}  // namespace corvanth
