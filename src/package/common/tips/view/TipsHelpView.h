// How something works. A long text scrolls.
#pragma once

#include <string>

#include "core/mvc/BaseView.h"

namespace corvanth {

class TipsHelpView : public BaseView {
public:
    static constexpr std::string_view UI_FILENAME = "ui/tipsHelp.ui";
    void active(const std::string& title, const std::string& msg);

protected:
    void bindAllEvents() override;
};

}  // namespace corvanth
