// The imperial palace explains itself, and counts down to the day on which it opens.
#pragma once

#include "core/viewmaster/FullScreenViewMaster.h"

namespace corvanth {

class ImperialPalaceTipsView : public FullScreenViewMaster {
public:
    static constexpr std::string_view UI_FILENAME = "ui/imperialPalace.ui";

    void active();

protected:
    void bindAllEvents() override;
    void initUI() override;
};

}  // namespace corvanth
