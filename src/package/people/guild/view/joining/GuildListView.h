// The alliances that a search by name and labels finds: to join one, or only to look.
#pragma once

#include "core/viewmaster/FullScreenViewMaster.h"
#include "package/people/guild/GuildController.h"
#include "package/people/guild/model/vo/GuildVo.h"

namespace corvanth {

class GuildListView : public FullScreenViewMaster {
public:
    static constexpr std::string_view UI_FILENAME = "ui/guildAdd.ui";
    void active(GuildListMode mode = GuildListMode::Join);
    void catchUp() override { askAgain(); }

protected:
    void bindAllEvents() override;
    void addAllGlobalEventHandler() override;

private:
    void search();
    void ask();       // the rows stay until the answer
    void askAgain();  // for what he has searched, whatever he is typing by now
    void chooseLabels();
    void showLabels();
    void showPrice();
    void showGuilds();
    void showGuild(Cell row, const GuildVo& guild, int index);
    void onList(const SC_GUILD_LIST& list);
    void onApplied(Id64 guild);

    bool _isJoining = true, _isSearch = false;
    std::string _words;
    std::vector<GuildVo> _guilds;
};

}  // namespace corvanth
