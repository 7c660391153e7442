// Who has sent the player soldiers, how many and when.
#pragma once

#include <vector>

#include "core/mvc/BaseView.h"

namespace corvanth {

struct pt_help_record_data;

class BeaconLogView : public BaseView {
public:
    static constexpr std::string_view UI_FILENAME = "ui/beacon_log.ui";

    void active(const std::vector<pt_help_record_data>& entries);

protected:
    void bindAllEvents() override;
};

}  // namespace corvanth
