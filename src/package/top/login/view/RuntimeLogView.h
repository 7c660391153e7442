// The run log, newest line first, for developers.
#pragma once

#include <string>
#include <vector>

#include "core/viewmaster/DialogViewMaster.h"
#include "package/common/global/model/GameData.h"

namespace corvanth {

class RuntimeLogView : public DialogViewMaster {
public:
    static constexpr std::string_view UI_FILENAME = "ui/LogView.ui";

    void active() {
        const std::vector<std::string>& lines = gameData().runtimeLogs();
        // A reversed copy: a, b, c is shown as c, b, a. Lines logged later appear at the next
        // opening. Round brackets are needed, as braces would make a vector of the two iterators.
        showList("lv_list", std::vector(lines.rbegin(), lines.rend()),
                 [](Cell c, const std::string& line) { c.setText("lab_temp", line); });
    }
};

}  // namespace corvanth
