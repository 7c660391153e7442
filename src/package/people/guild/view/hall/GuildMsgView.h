// The message board: a page for visitors, which is not open, and one for all members.
#pragma once

#include "core/viewmaster/FullScreenViewMaster.h"
#include "protocol/ProtocolType.h"

namespace corvanth {

class GuildMsgView : public FullScreenViewMaster {
public:
    static constexpr std::string_view UI_FILENAME = "ui/guildmsg.ui";
    void active(Id64 guild);

protected:
    void addAllGlobalEventHandler() override;

private:
    bool mayTalkToAll() const;
    void showPages();
    void onMembers();
    void showPage(Cell page, int index);
    void onTab(int tab);
    void send(Cell page, int index);
    void onNewMessage(const pt_msg_chat_data& message);

    Id64 _guildId;
    bool _access_AllMsg = false;
};

}  // namespace corvanth
