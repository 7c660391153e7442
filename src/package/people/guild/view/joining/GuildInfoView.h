// The public face of any alliance, with the way into it.
#pragma once

#include <optional>

#include "core/viewmaster/FullScreenViewMaster.h"
#include "package/people/guild/model/vo/GuildVo.h"

namespace corvanth {

class GuildInfoView : public FullScreenViewMaster {
public:
    static constexpr std::string_view UI_FILENAME = "ui/guildInfo.ui";
    void active(Id64 guild);
    void catchUp() override;

protected:
    void bindAllEvents() override;
    void addAllGlobalEventHandler() override;

private:
    void onInfo(const pt_guild_info& info);
    void showJoining();

    Id64 _guildId;
    std::optional<GuildVo> _guild;
};

}  // namespace corvanth
