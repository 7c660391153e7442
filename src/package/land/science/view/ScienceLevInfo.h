// What every level of a science gives.
#pragma once

#include "core/viewmaster/DialogViewMaster.h"

namespace corvanth {

class ScienceLevInfo : public DialogViewMaster {
public:
    static constexpr std::string_view UI_FILENAME = "ui/scienceLevInfo.ui";
    void active(int science);
};

}  // namespace corvanth
