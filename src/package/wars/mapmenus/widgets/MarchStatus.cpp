/*
 * Turns a march's state and target into a word and an icon. getStayText relies on textOf, where 0
 * stands for no word and becomes an empty Markup; it does not check whether the march is moving,
 * so callers ask isMoving first.
 */
#include "package/wars/mapmenus/widgets/MarchStatus.h"

#include "config/Texts.h"
#include "package/land/world/model/vo/MarchVo.h"
#include "package/wars/mapmenus/model/Gathering.h"

namespace corvanth {
namespace {

using namespace SceneDefine;

constexpr int TEXT_HOLDING = 10106, TEXT_AIDING = 25081;

// The first state that holds decides, so a march that both defends and builds is shown as
// defending.
int textAtAllianceBuilding(const MarchVo& march) {
    if (march.isDefend()) return Texts::DEFENDING;
    if (march.isBuilding()) return Texts::WORKING;
    if (march.isCollecting()) return Texts::GATHERING;
    if (march.isDestoryCastle()) return Texts::RAZING;
    return march.isRepairCaslte() ? Texts::REPAIRING : 0;
}

int textOf(const MarchVo& march) {
    // Waiting goes before the target: a march waiting to set out for a resource field reads as
    // rallying, not gathering.
    if (march.isWaiting()) return Texts::RALLYING;
    switch (march.getTargetType()) {
        case World_SCENE_OBJ_TYPE::RES_TYPE:
            return Texts::GATHERING;
        case World_SCENE_OBJ_TYPE::MONSTER_TYPE:
            if (march.getTargetSubType() == MONSTER_TYPE::STRONGHOLD) return TEXT_HOLDING;
            return march.getTargetSubType() == MONSTER_TYPE::ELITE ? Texts::RALLYING : 0;
        case World_SCENE_OBJ_TYPE::PLAYER_CITY:
            return march.isSoldierAid() ? TEXT_AIDING : 0;
        case World_SCENE_OBJ_TYPE::ALLIANCE_BUILD_TYPE:
            return textAtAllianceBuilding(march);
        default:
            return 0;
    }
}

}  // namespace

bool isMoving(const MarchVo& march) { return march.isOnTheRoad() || march.isFollow(); }

Markup getStayText(const MarchVo& march) {
    const int text = textOf(march);
    return text ? lang(text) : Markup();
}

std::string getMarchIcon(const MarchVo& march) {
    // The field's own icon is for a march standing at it; on the way there it gets the marching
    // one, like marches to other targets.
    const bool gathers = !isMoving(march) && march.getTargetType() == World_SCENE_OBJ_TYPE::RES_TYPE;
    return gathers ? Gathering::getIcon(march.getTargetSubType()) : "marching.png";
}

}  // namespace corvanth
