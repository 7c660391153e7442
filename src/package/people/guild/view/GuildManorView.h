// The alliance's buildings by type: those that stand, those that can be placed, and what opens the others.
#pragma once

#include "core/viewmaster/FullScreenViewMaster.h"

namespace corvanth {

struct SC_GUILD_BUILD_LIST_GET;

class GuildManorView : public FullScreenViewMaster {
public:
    static constexpr std::string_view UI_FILENAME = "ui/guildManor.ui";
    void active(int index);  // of the tab, from 1
    void catchUp() override;

protected:
    void addAllGlobalEventHandler() override;
    void initUI() override;

private:
    void choosePage(int place);
    void refreshBuildItemList(const SC_GUILD_BUILD_LIST_GET& list);

    int _type = 0;
};

}  // namespace corvanth
