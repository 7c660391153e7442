// Explains experience, points and funds.
#pragma once

#include "core/mvc/BaseView.h"

namespace corvanth {

class GuildScoreTipInfoView : public BaseView {
public:
    static constexpr std::string_view UI_FILENAME = "ui/guildScoreTipInfo.ui";
    void active();
};

}  // namespace corvanth
