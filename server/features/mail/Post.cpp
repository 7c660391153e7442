/*
 * Turns a filled-in Mail into a Letter and puts it into the player's Mailbox, which gives back the
 * new id.
 */
#include "server/features/mail/Post.h"

#include "config/rows/MailRows.h"
#include "server/Content.h"
#include "server/features/mail/Mailbox.h"

namespace corvanth {

int sendMail(Player& player, Mail mail) {
    Letter letter;
    if (mail.tid == MAIL::GUILD_OWN_TEXTS) mail.kind = EmailDefine::MSG_UNION;
    // With a template, its row decides kind and subtype, whatever kind the caller has set.
    if (!EmailDefine::hasOwnTexts(mail.tid)) {
        const MailRow& row = content(player.world).getConfig<MailRow>(mail.tid);
        mail.kind = row.type;
        letter.subtype = row.subtype;
    } else if (mail.kind == EmailDefine::MSG_UNION) {
        letter.subtype = EmailDefine::UNION_NOTICE;
    }
    if (mail.kind < EmailDefine::MSG_UNION || mail.kind > EmailDefine::MSG_SYS)
        throw std::logic_error("a report cannot be sent as mail");

    const int kind = mail.kind;
    // This has to be read before the next statement moves the mail and its attachments away.
    letter.hasGift = !mail.attachments.empty();
    letter.content = std::move(mail);
    return player.state<Mailbox>().deliver(kind, std::move(letter));
}

}  // namespace corvanth
