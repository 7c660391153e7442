// Somebody has left the alliance, or the player was put out of it: who, why, and a way to write to him.
#pragma once

#include "package/people/email/model/vo/MailVos.h"
#include "package/people/email/view/EmailLetterPage.h"

namespace corvanth {

class EmailGuildExitNoticeView : public EmailLetterPage {
public:
    static constexpr std::string_view UI_FILENAME = "ui/email_union_exitnotice.ui";

    void active(const UnionMsgVo& mail);

private:
    void showPlayer(const pt_guild_msg_player_data& player);
};

}  // namespace corvanth
