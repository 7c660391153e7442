// Lets a developer's phone into the company's own servers, by a code that is sent to it.
#pragma once

#include "core/viewmaster/DialogViewMaster.h"

namespace corvanth {

class PhoneCheckView : public DialogViewMaster {
public:
    static constexpr std::string_view UI_FILENAME = "ui/phonecode.ui";
    void active();

protected:
    void bindAllEvents() override;

private:
    void onGetCode();
    void onCheck();
    void tell(std::string_view outcome) const { setText("rlab_errormsg", outcome); }
};

}  // namespace corvanth
