// The one list of mails: rows, "more", reading all, and choosing some to delete. Its layout names ui/email_list.ui as
// master. It closes when its kind has no rows left.
#pragma once

#include <set>
#include <vector>

#include "package/people/email/model/MailLine.h"
#include "package/people/email/view/EmailPage.h"

namespace corvanth {

struct MailChange;

class EmailListPage : public EmailPage {
public:
    void active();

protected:
    EmailListPage(int kind, std::string_view titlePicture) : _kind(kind), _titlePicture(titlePicture) {}

    virtual std::vector<MailLine> getLines() const = 0;  // those that show
    virtual void openMail(int id) = 0;
    virtual bool offersReadAll() const;
    virtual std::vector<int> getIdsToRead() const;

    void bindAllEvents() override;
    void addAllGlobalEventHandler() override;
    void initUI() override;

    void refresh();
    void askToDelete(std::vector<int> ids, std::string question);
    std::vector<int> idsOf(bool (*isWanted)(const MailLine&)) const;

    const int _kind;

private:
    void onUpdateMail(const MailChange& change);
    void setManaging(bool isManaging);
    void showRows();
    void refreshItem(Cell item, const MailLine& line);
    void refreshBottom();
    void onCBSelect();
    void onBtnDel();

    const std::string_view _titlePicture;
    std::vector<MailLine> _lines;
    std::set<int> _chosen;
    bool _isManaging = false;
};

}  // namespace corvanth
