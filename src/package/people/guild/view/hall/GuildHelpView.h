// The members' requests for help, the player's own first.
#pragma once

#include "core/viewmaster/FullScreenViewMaster.h"

namespace corvanth {

class GuildHelpView : public FullScreenViewMaster {
public:
    static constexpr std::string_view UI_FILENAME = "ui/guildHelp.ui";
    void active();
    void catchUp() override;

protected:
    void addAllGlobalEventHandler() override;
    void initUI() override;

private:
    void refresh();
};

}  // namespace corvanth
