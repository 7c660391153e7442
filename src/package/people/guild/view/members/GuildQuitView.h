// The player leaves his alliance.
#pragma once

#include "package/people/guild/view/members/GuildPartingView.h"

namespace corvanth {

class GuildQuitView : public GuildPartingView {
public:
    void active();
};

}  // namespace corvanth
