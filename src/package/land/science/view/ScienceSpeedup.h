// The science that is being researched, and the ways to have it sooner; or one that is at its top.
#pragma once

#include "core/viewmaster/DialogViewMaster.h"

namespace corvanth {

class ScienceSpeedup : public DialogViewMaster {
public:
    static constexpr std::string_view UI_FILENAME = "ui/scienceSpeedup.ui";
    void active(int science);

protected:
    void bindAllEvents() override;

private:
    void tick();
    void onAtOnce();
    void onUseItems();
};

}  // namespace corvanth
