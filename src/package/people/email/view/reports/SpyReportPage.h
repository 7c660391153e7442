// The body of a spy report; and its two screens, for an own and for a shared one.
#pragma once

#include "package/people/email/model/SpyRow.h"
#include "package/people/email/view/EmailLetterPage.h"

namespace corvanth {

class EmailFightListView;

class SpyReportPage : public EmailLetterPage {
public:
    static constexpr std::string_view UI_FILENAME = "ui/email_spyreport.ui";

protected:
    std::vector<std::string_view> screensBelow() const override {
        return {screenName<EmailFightListView>(), screenName<EmailView>()};
    }
    void showReport(SpyReportShareVo report, bool isOld);

private:
    void showTitle();
    void showHead(Cell head, bool isOld);
    void showRow(Cell item, const SpyRow& row) const;

    SpyReportShareVo _report;
    std::vector<SpyRow> _rows;  // below the head
};

class EmailSpyView : public SpyReportPage {
public:
    void active(const SpyReportVo& report);
};

class EmailSpyShareView : public SpyReportPage {
public:
    void active(const SpyReportShareVo& report);
};

}  // namespace corvanth
