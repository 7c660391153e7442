// The alliance's daily mail: who has done the most, and who has lost the most.
#pragma once

#include "package/people/email/model/vo/MailVos.h"
#include "package/people/email/view/EmailLetterPage.h"

namespace corvanth {

class EmailGuildRankView : public EmailLetterPage {
public:
    static constexpr std::string_view UI_FILENAME = "ui/email_union_rank.ui";

    void active(const UnionMsgVo& mail);
};

}  // namespace corvanth
