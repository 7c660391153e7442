// The reports of gathering, and of stays in strongholds.
#pragma once

#include "config/defines/EmailDefine.h"
#include "package/people/email/view/reports/EmailReportsPage.h"

namespace corvanth {

struct ResReportVo;

class EmailResReportView : public EmailReportsPage {
public:
    static constexpr std::string_view UI_FILENAME = "ui/email_resreport.ui";
    EmailResReportView() : EmailReportsPage(EmailDefine::REPORT_RES, "com_titlename_mail11_pictxt.png") {}

protected:
    std::vector<int> firstShown(std::size_t least) const override;
    // Puts the new ids in front and turns them round, so the last one given comes first: 7, 8, 9
    // added to 6, 5 gives 9, 8, 7, 6, 5. The monster page appends instead.
    void addNew(const std::vector<int>& ids) override { _shown.insert(_shown.begin(), ids.rbegin(), ids.rend()); }
    void refreshPanel() override;

private:
    void showEntry(Cell entry, const ResReportVo& report);
};

}  // namespace corvanth
