// All reports of one kind on one page, read as soon as they show and deleted together. Its layout names
// ui/email_reports.ui as master.
#pragma once

#include <vector>

#include "package/people/email/view/EmailPage.h"

namespace corvanth {

struct MailChange;

class EmailReportsPage : public EmailPage {
public:
    void active();
    void catchUp() override { _beginsAnew = true; }

protected:
    EmailReportsPage(int kind, std::string_view titlePicture) : _kind(kind), _titlePicture(titlePicture) {}

    void bindAllEvents() override;
    void addAllGlobalEventHandler() override;
    void initUI() override;

    virtual std::vector<int> firstShown(std::size_t least) const = 0;  // so many at least, if there are
    virtual void addNew(const std::vector<int>& ids) = 0;
    virtual void refreshPanel() = 0;

    std::vector<int> _shown;  // ids, in the page's order

private:
    void markRead() const;
    void onUpdateMail(const MailChange& change);

    const int _kind;
    const std::string_view _titlePicture;
    bool _beginsAnew = false;  // with the list that follows a lost connection
};

}  // namespace corvanth
