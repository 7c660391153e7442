// An invitation into an alliance, to accept or refuse.
#pragma once

#include "package/people/email/model/vo/MailVos.h"
#include "package/people/email/view/EmailLetterPage.h"

namespace corvanth {

class EmailGuildInviteView : public EmailLetterPage {
public:
    static constexpr std::string_view UI_FILENAME = "ui/email_union_invite.ui";

    void active(const UnionMsgVo& mail);

protected:
    void bindAllEvents() override;
    void refreshPanel() override;

private:
    Id64 _guild;
};

}  // namespace corvanth
