// The bulletins that the web services show at the login.
#pragma once

#include <string>
#include <vector>

#include "core/utils/FitList.h"
#include "core/viewmaster/DialogViewMaster.h"

namespace corvanth {

class BulletinView : public DialogViewMaster {
public:
    static constexpr std::string_view UI_FILENAME = "ui/bulletin.ui";

    void active(const std::vector<std::string>& bulletins) {  // in markup
        showList("lv1", bulletins, [](Cell c, const std::string& content) { c.setText("item_rlab", content + " "); });
        fitListHeight(*this, "lv1", 200, 620);
    }
};

}  // namespace corvanth
