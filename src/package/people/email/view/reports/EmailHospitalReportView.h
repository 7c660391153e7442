// How many wounded the hospital took in, and how many died for want of a bed.
#pragma once

#include "package/people/email/model/vo/MailVos.h"
#include "package/people/email/view/EmailLetterPage.h"

namespace corvanth {

class EmailHospitalReportView : public EmailLetterPage {
public:
    static constexpr std::string_view UI_FILENAME = "ui/email_hospital.ui";

    void active(const HospitalReportVo& report);
};

}  // namespace corvanth
