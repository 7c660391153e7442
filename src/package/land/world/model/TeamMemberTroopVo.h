// One lord in a rally that comes at the player.
#pragma once

#include "package/land/world/model/vo/TroopVo.h"
#include "protocol/WorldProtocol.h"

namespace corvanth {

class TeamMemberTroopVo : public TroopVo {
public:
    explicit TeamMemberTroopVo(const pt_military_member_data& member)
        : TroopVo(pt_troop_data{{}, member.player_name, member.hero_list, member.army_list}),
          _headId(member.head_id),
          _cityLv(member.city_lvl) {}

    int getHeadIcon() const { return _headId; }
    int getCityLv() const { return _cityLv; }
    int getSolderNum() const { return getSurviveNum(); }

private:
    int _headId, _cityLv;
};

}  // namespace corvanth
