/*
 * Fills the letter page with a text made from the mail template of the report's row and the two
 * counts.
 */
#include "package/people/email/view/reports/EmailHospitalReportView.h"

#include "config/ConfigManager.h"
#include "config/rows/MailRows.h"
#include "core/GameMode.h"
#include "package/people/email/EmailController.h"
#include "package/people/email/model/MailBody.h"

namespace corvanth {

void EmailHospitalReportView::active(const HospitalReportVo& report) {
    const MailRow& mail = Game->Config.getConfig<MailRow>(followReport(report.id).tid);
    // The wounded are the first argument and the dead the second.
    const Markup text = EmailController::getLang(mail.content, {report.wound_num.value(), report.dead_num.value()});
    showBody({Markup(mail.content_title), {}, text, {}});
}

}  // namespace corvanth
