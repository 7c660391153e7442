// Global events about heroes and recruiting, with what each carries.
#pragma once

#include <optional>

#include "config/defines/HeroDefine.h"
#include "core/base/EventDispatcher.h"
#include "platform/Types.h"

namespace corvanth {

// HeroVo can stay incomplete because SkillSlotTip holds a reference to it and no value. The others
// serve only as payload types here.
class HeroVo;
struct ForgottenSkill;
struct HeroLevelItems;
struct NewSkills;
struct RecruitAward;

// The hero is referred to and not copied, so it must outlive the tip and also any copy of the tip,
// since a copy refers to the same hero. The reference has no default and must be given when the
// struct is built; it also rules out assigning one tip to another. An empty pos means that no
// position was given, which differs from a position of 0, 0.
struct SkillSlotTip {
    const HeroVo& hero;
    int slot = 0;
    HeroDefine::SkillType type{};
    std::optional<nx::Vec2> pos;  // the height of the window above which it stands
};

namespace Event {

inline constexpr EventName<> OpenHeroView{"OpenHeroView"};
inline constexpr EventName<> UpdateHeroInfo{"UpdateHeroInfo"};
// The int is the hero and not the new star count; the listener reads that from the hero.
// UpdateUpStepSuccess works alike.
inline constexpr EventName<int> UpdateUpStarSuccess{"UpdateUpStarSuccess"};  // hero
inline constexpr EventName<int> UpdateUpStepSuccess{"UpdateUpStepSuccess"};  // hero
inline constexpr EventName<> UpdateHeroRed{"UpdateHeroRed"};
inline constexpr EventName<HeroLevelItems> UpdateHeroUpLevelUseItem{"UpdateHeroUpLevelUseItem"};
inline constexpr EventName<> UpdateSkillBankInfo{"UpdateSkillBankInfo"};
inline constexpr EventName<ForgottenSkill> UpdateHeroForgeReturnItem{"UpdateHeroForgeReturnItem"};
inline constexpr EventName<> UpdateStoreSkillNewTag{"UpdateStoreSkillNewTag"};
inline constexpr EventName<> UpdateHeroUpLevelSuccess{"UpdateHeroUpLevelSuccess"};
inline constexpr EventName<NewSkills> UpdateStoreSkillNewList{"UpdateStoreSkillNewList"};
inline constexpr EventName<SkillSlotTip> OPEN_SKILL_TIPS{"OPEN_SKILL_TIPS"};
inline constexpr EventName<> CLOSE_SKILL_TIPS{"CLOSE_SKILL_TIPS"};
inline constexpr EventName<int> OPEN_ITEM_SOURCE{"OPEN_ITEM_SOURCE"};  // item
inline constexpr EventName<> RECRUIT_DATA_UPDATE{"RECRUIT_DATA_UPDATE"};
inline constexpr EventName<> FREE_DRAW_READY{"FREE_DRAW_READY"};  // its pause is over
inline constexpr EventName<RecruitAward> RECRUIT_SKILL_AWARD{"RECRUIT_SKILL_AWARD"};
inline constexpr EventName<> RECRUIT_SKILL_AWARD_CLOSE{"RECRUIT_SKILL_AWARD_CLOSE"};
inline constexpr EventName<RecruitAward> RECRUIT_AWARD_UPDATE{"RECRUIT_AWARD_UPDATE"};
inline constexpr EventName<RecruitAward> RECRUIT_OpenAward{"RECRUIT_OpenAward"};

}  // namespace Event
}  // namespace corvanth
