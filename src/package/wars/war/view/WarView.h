// Every fight that concerns the alliance at this moment: attacks on buildings, rallies and single marches.
#pragma once

#include <set>
#include <vector>

#include "core/viewmaster/FullScreenViewMaster.h"
#include "package/wars/war/model/WarModel.h"

namespace corvanth {

class WarView : public FullScreenViewMaster {
public:
    static constexpr std::string_view UI_FILENAME = "ui/guildWar.ui";

    void active();
    void catchUp() override;

protected:
    void bindAllEvents() override;
    void addAllGlobalEventHandler() override;
    void initUI() override;

private:
    void rebuild();
    void showRows();
    void tick();
    void onTimeChange(const WarTimeChange& change);

    // The rows, in this order
    std::vector<GuildBuildWarVo> _buildWars;
    std::vector<WarDataVo> _wars;

    std::set<Id64> _asked;  // whose time has run out
};

}  // namespace corvanth
