// The list of fight, spy and hospital reports, with a filter.
#pragma once

#include "package/people/email/view/EmailListPage.h"

namespace corvanth {

class EmailFightListView : public EmailListPage {
public:
    static constexpr std::string_view UI_FILENAME = "ui/email_fightreport.ui";
    EmailFightListView() : EmailListPage(EmailDefine::REPORT_BATTLE, "com_titleName_mail5_pictxt.png") {}

    void active();

protected:
    void bindAllEvents() override;
    std::vector<MailLine> getLines() const override;
    void openMail(int id) override;
    std::vector<int> getIdsToRead() const override;

private:
    // The numbers run on from 1, so SPYING is 2, OTHERS 3, LOCKED 4 and ALL 5. A value put in
    // between shifts those after it.
    enum Filter { FIGHTS = 1, SPYING, OTHERS, LOCKED, ALL };

    bool admits(const BattleReportListVo& row) const;
    void setFilter(Filter filter);

    // A new page starts with ALL, so there is a valid filter before setFilter is first called.
    Filter _filter = ALL;
};

}  // namespace corvanth
