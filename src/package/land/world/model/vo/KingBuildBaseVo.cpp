/*
 * Sets up an imperial building from its table row and places it where the server says.
 */
#include "package/land/world/model/vo/KingBuildBaseVo.h"

#include "config/rows/WorldRows.h"
#include "protocol/ProtocolType.h"

namespace corvanth {

using namespace SceneDefine;

KingBuildBaseVo::KingBuildBaseVo(const MapBuildRow& row)
    : SceneBaseVo(World_SCENE_OBJ_TYPE::KING_BUILD_TPYE), _cfg(row) {
    _subType = row.sub_type;
    _size = row.range;
    _state = {PLAYER_STATE::City_Safe};
}

void KingBuildBaseVo::updateVo(const pt_map_imperial_build_info& info) {
    place(info.id, {info.x, info.y});
    // Comes after place, so that the shift applies to the new position. Upwards is positive.
    if (isFamous()) _viewPos.y += HALF_TILE_SIZE_Y;
}

int KingBuildBaseVo::getEffectId() const { return _cfg.res; }

}  // namespace corvanth
