// One marker of the mini map: a member's city, a fortress, or where the camera is.
#pragma once

#include "config/rules/TilePos.h"
#include "package/wars/map/model/MapDefine.h"

namespace corvanth {

struct pt_guild_member_pos_data;

struct MiniMapMemberVo {
    TilePos tile;
    MapDefine::MapSignType kind = MapDefine::MapSignType::CurPos;
    bool leads = false;  // its lord leads the alliance, be it the player himself

    static MiniMapMemberVo parseServerData(const pt_guild_member_pos_data& entry);
    const char* getRes() const;
    bool matches(int filter) const;  // it is one of those that this AllianceState is about
};

}  // namespace corvanth
