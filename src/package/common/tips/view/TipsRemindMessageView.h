// A question that the player may switch off for the day.
#pragma once

#include <string>

#include "package/common/tips/view/TipsMessageView.h"

namespace corvanth {

class TipsRemindMessageView : public TipsMessageView {
public:
    static constexpr std::string_view UI_FILENAME = "ui/tipsMessageNomore.ui";
    void active(RemindMessage question);

protected:
    void onOk() override;

private:
    std::string _key;
};

}  // namespace corvanth
