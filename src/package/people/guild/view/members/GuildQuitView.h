// The player leaves his alliance.
#pragma once

#include "package/people/guild/view/members/GuildPartingView.h"

namespace corvanth {

class GuildQuitView : public GuildPartingView {
public:
    static constexpr std::string_view UI_FILENAME = "ui/guildQuit.ui";
    void active();
};

}  // namespace corvanth
