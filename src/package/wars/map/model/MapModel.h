// Where the player's alliance lives, as the server last told.
#pragma once

#include <vector>

#include "core/mvc/BaseModel.h"
#include "package/wars/map/model/MiniMapMemberVo.h"

namespace corvanth {

class MapModel : public BaseModel {
public:
    void parseMapServerData(const std::vector<pt_guild_member_pos_data>& positions);
    std::vector<MiniMapMemberVo> getMemberList() const;  // and after them the fortresses, for whoever may see them

private:
    std::vector<MiniMapMemberVo> _memberList;
};

}  // namespace corvanth
