// One system or activity mail with its attachments.
#pragma once

#include "package/people/email/model/vo/MailVos.h"
#include "package/people/email/view/EmailLetterPage.h"

namespace corvanth {

class EmailSystemView : public EmailLetterPage {
public:
    static constexpr std::string_view UI_FILENAME = "ui/email_syscontent.ui";

    void active(const SysMsgVo& mail);
};

class EmailActivityView : public EmailSystemView {};

}  // namespace corvanth
