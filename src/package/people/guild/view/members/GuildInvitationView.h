// Invites players one by one, or everybody with a paid notice.
#pragma once

#include "core/viewmaster/FullScreenViewMaster.h"
#include "protocol/GuildProtocol.h"

namespace corvanth {

class GuildInvitationView : public FullScreenViewMaster {
public:
    static constexpr std::string_view UI_FILENAME = "ui/guildInvitation.ui";
    void active();
    void catchUp() override { ask(); }

protected:
    void addAllGlobalEventHandler() override;
    void initUI() override;

private:
    void search();
    void ask();  // once more for what he has searched
    void showCandidates();
    void showPrice();
    void offerNotice();
    void onList(const SC_GUILD_INVITATION_LIST& list);

    std::string _words;
    std::vector<pt_guild_invitation_data> _candidates;
};

}  // namespace corvanth
