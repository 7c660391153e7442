// Global events about the monarch's equipment and skills, with what each carries.
#pragma once

#include <vector>

#include "core/base/EventDispatcher.h"

namespace corvanth {

// Both are incomplete here; handlers that read them include their definitions.
struct KingEquipChange;
struct pt_king_skill_info;

namespace Event {

inline constexpr EventName<KingEquipChange> UPDATE_KING_EQUIP{"UPDATE_KING_EQUIP"};
inline constexpr EventName<> UPGRADE_KING_EQUIP{"UPGRADE_KING_EQUIP"};
inline constexpr EventName<> UPDATE_KING_EQUIP_FIGHT{"UPDATE_KING_EQUIP_FIGHT"};
inline constexpr EventName<> UpdateKingSkillData{"UpdateKingSkillData"};
// Naming a vector of an incomplete type is allowed, but creating, looping over or destroying one
// needs the full pt_king_skill_info. UpdateKingSkillData above carries nothing, so its listeners
// have to look up the skills themselves.
inline constexpr EventName<std::vector<pt_king_skill_info>> UpdateKingSkillCD{"UpdateKingSkillCD"};
inline constexpr EventName<> UpdateResetSkillPageSuccess{"UpdateResetSkillPageSuccess"};
inline constexpr EventName<> UpdateActivateSkillPageSuccess{"UpdateActivateSkillPageSuccess"};
inline constexpr EventName<> UpdateUpLvlSkillSuccess{"UpdateUpLvlSkillSuccess"};
inline constexpr EventName<> UpdateKingSkillRed{"UpdateKingSkillRed"};

}  // namespace Event
}  // namespace corvanth
