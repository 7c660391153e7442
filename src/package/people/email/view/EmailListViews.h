// The lists of system, activity and alliance mail, and of conversations.
#pragma once

#include "package/people/email/view/EmailListPage.h"

namespace corvanth {

// Reading all of these claims their attachments too.
class GiftMailListPage : public EmailListPage {
public:
    // Both subclasses inherit this layout, so a change to it shows in system and activity mail
    // alike.
    static constexpr std::string_view UI_FILENAME = "ui/email_sysmsg.ui";

protected:
    using EmailListPage::EmailListPage;
    std::vector<MailLine> getLines() const override;
    void openMail(int id) override;
    bool offersReadAll() const override;
    // Has to cover the mails that offersReadAll counts, or the offer could stand with no ids
    // behind it.
    std::vector<int> getIdsToRead() const override;
};

class EmailSystemListView : public GiftMailListPage {
public:
    // The kind is const in the base page. It selects both the mails taken from the model and the
    // call that opens one.
    EmailSystemListView() : GiftMailListPage(EmailDefine::MSG_SYS, "com_titlename_mail2_pictxt.png") {}
};

class EmailActivityListView : public GiftMailListPage {
public:
    EmailActivityListView() : GiftMailListPage(EmailDefine::MSG_ACTIVITY, "com_titlename_mail10_pictxt.png") {}
    void catchUp() override;
};

// Overrides only the rows and the opening, so reading all follows the base page's rules.
class EmailUnionListView : public EmailListPage {
public:
    static constexpr std::string_view UI_FILENAME = "ui/email_unionlist.ui";
    EmailUnionListView() : EmailListPage(EmailDefine::MSG_UNION, "com_titleName_mail8_pictxt.png") {}

protected:
    std::vector<MailLine> getLines() const override;
    void openMail(int id) override;
};

// A row here is a whole conversation, and the id given to openMail is a chat_id, not a player's
// id.
class EmailPersonMsgListView : public EmailListPage {
public:
    static constexpr std::string_view UI_FILENAME = "ui/email_personmsg_list.ui";
    EmailPersonMsgListView() : EmailListPage(EmailDefine::MSG_SELF, "com_titleName_mail9_pictxt.png") {}

protected:
    std::vector<MailLine> getLines() const override;
    void openMail(int id) override;
    std::vector<int> getIdsToRead() const override;
};

}  // namespace corvanth
