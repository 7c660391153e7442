// Explains the alliance's shop and its two moneys.
#pragma once

#include "core/mvc/BaseView.h"
#include "core/mvc/FixedTexts.h"

namespace corvanth {

class GuildShopHelpView : public BaseView {
public:
    static constexpr std::string_view UI_FILENAME = "ui/guildShopHelp.ui";

protected:
    void bindAllEvents() override { bindClick("btn_close", &GuildShopHelpView::closeUI); }
    void initUI() override {
        setTexts(*this, {{"lab_title", 29007},
                         {"rlab1", 29008},
                         {"lab1", 27073},
                         {"rlab2", 27086},
                         {"lab2", 27072},
                         {"rlab3", 27085}});
    }
};

}  // namespace corvanth
