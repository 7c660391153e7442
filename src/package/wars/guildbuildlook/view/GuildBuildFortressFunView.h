// What a fortress is good for.
#pragma once

#include "core/mvc/BaseView.h"

namespace corvanth {

class GuildBuildFortressFunView : public BaseView {
public:
    static constexpr std::string_view UI_FILENAME = "ui/guildBuildFortressFun.ui";
    void active();

protected:
    void bindAllEvents() override { bindClick("btn_close", &GuildBuildFortressFunView::closeUI); }
};

}  // namespace corvanth
