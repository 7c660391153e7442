// The workbench's ten buttons.
#pragma once

#include "core/viewmaster/FullScreenViewMaster.h"

namespace corvanth {

class TestView : public FullScreenViewMaster {
public:
    static constexpr std::string_view UI_FILENAME = "ui/testView.ui";

protected:
    void initUI() override;
};

}  // namespace corvanth
