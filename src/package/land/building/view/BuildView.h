// The player's portrait with a button.
#pragma once

#include "core/viewmaster/DialogViewMaster.h"

namespace corvanth {

class BuildView : public DialogViewMaster {
public:
    static constexpr std::string_view UI_FILENAME = "ui/build.ui";
    void active();

protected:
    void addAllGlobalEventHandler() override;

private:
    void refreshHead();
};

}  // namespace corvanth
