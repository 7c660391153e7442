// Explains the alliance's shop and its two moneys.
#pragma once

#include "core/mvc/BaseView.h"

namespace corvanth {

class GuildShopHelpView : public BaseView {
public:
    static constexpr std::string_view UI_FILENAME = "ui/guildShopHelp.ui";

protected:
    void bindAllEvents() override { bindClick("btn_close", &GuildShopHelpView::closeUI); }
};

}  // namespace corvanth
