// How alliance buildings, marching armies and the targets of wars are drawn.
#pragma once

#include "config/rows/FigureRows.h"

namespace corvanth {

// By GUILD_BUILD_SUB_TYPE.
struct GuildBuildFigureRow {
    static constexpr std::string_view TABLE = "guild_build_figure";
    int key = 0;
    EffectID BodyEffectId, BodyBrokenEffectId;
    int NamePosY = -60, Order = 10;
    std::vector<EffectPlacement> State2EffectList;  // while it is built or repaired
    std::vector<EffectPlacement> State8EffectList;  // while it is destroyed
};
BOOST_DESCRIBE_STRUCT(GuildBuildFigureRow, (),
                      (BodyEffectId, BodyBrokenEffectId, NamePosY, Order, State2EffectList, State8EffectList))

// The blocks of a marching army from front to rear; the last row is the leader's. The army faces up, and the places
// of a block are filled in their order.
struct MarchFormationRow {
    static constexpr std::string_view TABLE = "army_square_1_1";
    static constexpr int LEADER = 6;
    int key = 0;
    std::vector<std::array<int, 2>> slots;
};
BOOST_DESCRIBE_STRUCT(MarchFormationRow, (), (slots))

// By the effect that shows the target.
struct WarEffectScaleRow {
    static constexpr std::string_view TABLE = "team_war_effect_offset";
    int key = 0;
    double detailScale = 1;
};
BOOST_DESCRIBE_STRUCT(WarEffectScaleRow, (), (detailScale))

}  // namespace corvanth
