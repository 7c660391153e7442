// Suggests one alliance to a player who has none.
#pragma once

#include "core/mvc/BaseView.h"
#include "package/people/guild/model/vo/GuildVo.h"

namespace corvanth {

class GuildAddTipsView : public BaseView {
public:
    static constexpr std::string_view UI_FILENAME = "ui/guildAddTips.ui";
    void active(const GuildVo& guild);
};

}  // namespace corvanth
