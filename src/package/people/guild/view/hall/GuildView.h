// The hall of the player's alliance: its summary, its news, and the doors to all that it does.
#pragma once

#include "core/viewmaster/FullScreenViewMaster.h"

namespace corvanth {

class GuildView : public FullScreenViewMaster {
public:
    static constexpr std::string_view UI_FILENAME = "ui/guild.ui";
    void active();

protected:
    void bindAllEvents() override;
    void addAllGlobalEventHandler() override;
    void initUI() override;

private:
    void refreshSelfGuildInfo();
    void refreshBadges();
    void updateDonateState();
    void refreshPreciousBtn();
    void showNews(bool asPage);
    void refreshDynamic();
    void onQuit();
};

}  // namespace corvanth
