// Global events about heroes and recruiting, with what each carries.
#pragma once

#include "core/base/EventDispatcher.h"

namespace corvanth {

struct ForgottenSkill;
struct HeroLevelItems;
struct NewSkills;
struct RecruitAward;

namespace Event {

inline constexpr EventName<> OpenHeroView{"OpenHeroView"};
inline constexpr EventName<> UpdateHeroInfo{"UpdateHeroInfo"};
inline constexpr EventName<int> UpdateUpStarSuccess{"UpdateUpStarSuccess"};  // hero
inline constexpr EventName<int> UpdateUpStepSuccess{"UpdateUpStepSuccess"};  // hero
inline constexpr EventName<> UpdateHeroRed{"UpdateHeroRed"};
inline constexpr EventName<HeroLevelItems> UpdateHeroUpLevelUseItem{"UpdateHeroUpLevelUseItem"};
inline constexpr EventName<> UpdateSkillBankInfo{"UpdateSkillBankInfo"};
inline constexpr EventName<ForgottenSkill> UpdateHeroForgeReturnItem{"UpdateHeroForgeReturnItem"};
inline constexpr EventName<> UpdateStoreSkillNewTag{"UpdateStoreSkillNewTag"};
inline constexpr EventName<> UpdateHeroUpLevelSuccess{"UpdateHeroUpLevelSuccess"};
inline constexpr EventName<NewSkills> UpdateStoreSkillNewList{"UpdateStoreSkillNewList"};
inline constexpr EventName<> RECRUIT_DATA_UPDATE{"RECRUIT_DATA_UPDATE"};
inline constexpr EventName<RecruitAward> RECRUIT_SKILL_AWARD{"RECRUIT_SKILL_AWARD"};
inline constexpr EventName<> RECRUIT_SKILL_AWARD_CLOSE{"RECRUIT_SKILL_AWARD_CLOSE"};
inline constexpr EventName<RecruitAward> RECRUIT_AWARD_UPDATE{"RECRUIT_AWARD_UPDATE"};
inline constexpr EventName<RecruitAward> RECRUIT_OpenAward{"RECRUIT_OpenAward"};

}  // namespace Event
}  // namespace corvanth
