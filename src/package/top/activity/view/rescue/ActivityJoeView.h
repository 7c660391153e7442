// A rescue event: boxes for monsters killed, and the ranks of players and alliances.
#pragma once

#include "package/top/activity/model/vo/JoeData.h"
#include "package/top/activity/view/ActivityTopMasterView.h"

namespace corvanth {

class ActivityJoeView : public ActivityTopMasterView {
public:
    static constexpr std::string_view UI_FILENAME = "ui/activityJoeView.ui";

    void active(const ActivityPage& page);
    void catchUp() override;

protected:
    void bindAllEvents() override;
    void addAllGlobalEventHandler() override;
    void onActivityUpdate() override {}

private:
    void chooseTab(int tab);
    void showBoxes(const JoeData& data);
    void onBoxes(const JoeData& data);
    void onBoxClick(int box);
    void onPlayers(const SC_RESCUE_PLAYER_RANK& ranks);
    void onGuilds(const SC_RESCUE_GUILD_RANK& ranks);

    int _tab = 0;
    JoeData _data;
};

}  // namespace corvanth
