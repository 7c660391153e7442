/*
 * Fills the letter page from one mail: first following it, then showing its body and its
 * attachments.
 */
#include "package/people/email/view/EmailSystemView.h"

#include "package/people/email/model/MailBody.h"

namespace corvanth {

void EmailSystemView::active(const SysMsgVo& mail) {
    followMail(mail.type, mail.id, !mail.attach_list.empty());
    showBody(MailBody::of(mail));
    showAttachments(mail.attach_list);
}

}  // namespace corvanth
