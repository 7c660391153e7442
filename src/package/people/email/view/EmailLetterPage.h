// A screen of one mail or report, with the bar to lock, delete, claim and share it. The bar follows the mail's row in
// the list, and changes only when the server says so. Its layout names ui/email_letter.ui as master.
#pragma once

#include <cstdint>

#include "config/defines/EmailDefine.h"
#include "package/people/email/view/EmailPage.h"

namespace corvanth {

struct MailBody;
struct MailChange;
struct pt_battle_report_data;
struct pt_item;

class EmailLetterPage : public EmailPage {
protected:
    struct RowState {
        bool isLocked = false, hasGift = false, isAnswered = false;
        std::int64_t time = 0;
    };

    void bindAllEvents() override;
    void addAllGlobalEventHandler() override;

    void followMail(int kind, int id, bool hasAttachments = false);
    const pt_battle_report_data& followReport(int id);  // throws without its row
    void showAsShared();                                // somebody else's: no buttons
    void offerShare(EmailDefine::ReportType type);
    RowState getRowState() const;

    virtual void refreshPanel();  // at the start, and whenever the row changes
    virtual void onBtnAttach();

    void showLetterhead(std::string_view sender);             // a <Letterhead>
    void showAttachments(const std::vector<pt_item>& items);  // an <Attachments>
    void showBody(const MailBody& body);                      // title, letterhead and `rlab_content`

    int _kind = 0, _id = 0;
    bool _hasAttachments = false;

private:
    void onUpdateMail(const MailChange& change);
    void onBtnDel();
};

}  // namespace corvanth
