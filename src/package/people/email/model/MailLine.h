// What one row of a mail list shows, whatever the kind of mail.
#pragma once

#include <string>

#include "package/people/email/model/vo/MailListVos.h"

namespace corvanth {

struct MailLine {
    int id = 0;  // of the mail or the conversation
    std::string icon, time;
    Markup title, subtitle;
    bool isUnread = false, isLocked = false, hasGift = false;
    bool isGrey = false;  // the icon
    int unreadNum = 0;    // of a conversation

    static MailLine ofMail(int kind, const MsgListVo& row);  // activity or system
    static MailLine ofUnionMail(const UnionMsgListVo& row);
    static MailLine ofReport(const BattleReportListVo& row);
    static MailLine ofConversation(const PersonMsgListVo& chat);
};

}  // namespace corvanth
