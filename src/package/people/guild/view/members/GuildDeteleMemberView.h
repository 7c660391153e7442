// The player expels a member.
#pragma once

#include "package/people/guild/view/members/GuildPartingView.h"
#include "protocol/Protocol.h"

namespace corvanth {

class GuildDeteleMemberView : public GuildPartingView {
public:
    static constexpr std::string_view UI_FILENAME = "ui/guildExpel.ui";
    void active(Id64 player);
};

}  // namespace corvanth
