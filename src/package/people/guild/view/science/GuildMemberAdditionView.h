// What the five leading positions and the researched sciences give.
#pragma once

#include "core/viewmaster/FullScreenViewMaster.h"

namespace corvanth {

class GuildMemberAdditionView : public FullScreenViewMaster {
public:
    static constexpr std::string_view UI_FILENAME = "ui/guildMemberAddition.ui";
    void active();

private:
    void refresh();
};

}  // namespace corvanth
