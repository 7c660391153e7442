// The members of any alliance, as an outsider sees them.
#pragma once

#include "package/people/guild/model/GuildModel.h"
#include "package/people/guild/view/members/GuildRosterView.h"

namespace corvanth {

class GuildOtherMemberListView : public GuildRosterView {
public:
    void active(Id64 guild);
    void catchUp() override;

protected:
    void addAllGlobalEventHandler() override;
    void decorateTitle(Cell title, const GuildMemberClassVo& memberClass) const override;
    std::string statusOf(const GuildMemberVo& member) const override;

private:
    void onMembers(const OtherGuildMembers& members);

    Id64 _guildId;
};

}  // namespace corvanth
