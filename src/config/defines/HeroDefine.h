// The numbers by which the game and its server speak of heroes, their skills and the draws.
#pragma once

#include <algorithm>

namespace corvanth {

namespace HeroDefine {

namespace TYPE {
enum : int { CONTROL = 1, POLITIC, INTELLIGENT };
}
namespace STATE {
enum : int { NORMAL = 1, FIGHT, DEFENDUP, DEFENDDOWN };
}
namespace COLOR_TYPE {
enum : int { BLUE = 3, PURPLE, ORANGE };
}
// Why the picker is open.
enum class CHOOSE_ACT { March = 1, Defend, Collect, Research, ResUp, ResProtect, SetTeam, Appoint };
enum class SkillType { NorType = 1, ArtWarType };
// What books and scrolls are spent on, and how many of them.
enum UseType : int { USE_FOR_HERO = 1, USE_FOR_SKILL };
enum UpLevelType : int { ONE_ITEM = 1, ONE_KEY };

inline constexpr int HERO_UP_LEVEL_MAX_LEVEL = 120, HERO_UP_SKILL_MAX_LEVEL = 40;
inline constexpr int MAX_STAR = 5, STEPS_PER_STAR = 5;
inline constexpr int MAIN_SKILL_SLOT = 1, SKILL_SLOTS = 4;
inline constexpr int POSTS = 2;  // of a building, and on the wall

// By quality, from blue on: the souls that buy a hero's fragments.
inline constexpr int COLOR_EXCHANGE_ITEM_ID[] = {143103, 143101, 143102};
constexpr int soulOf(int quality) { return COLOR_EXCHANGE_ITEM_ID[quality - COLOR_TYPE::BLUE]; }

// Ranks count from 1 over all stars. Troops and reports carry the rank less one as their step.
constexpr int rankOf(int star, int step) { return (star - 1) * STEPS_PER_STAR + step + 1; }
constexpr int stepToStar(int step) { return std::clamp(step / STEPS_PER_STAR + 1, 1, MAX_STAR); }

}  // namespace HeroDefine

struct HeroAttributes {
    int control = 0, politics = 0, brain = 0;

    // By HeroDefine::TYPE; 0 for any other number.
    constexpr int of(int type) const {
        using namespace HeroDefine::TYPE;
        return type == CONTROL ? control : type == POLITIC ? politics : type == INTELLIGENT ? brain : 0;
    }
    bool operator==(const HeroAttributes&) const = default;
};

namespace SkillDefine {
namespace HERO_SKILL_SOURCE {
enum : int { Fragment = 1, Recruit, Other };
}
inline constexpr int RARE = 1;  // the quality that carries a tag
}  // namespace SkillDefine

namespace RecruitDefine {

namespace RECRUIT_TYPE {
enum : int { Normal = 1, Hight, Skill, God };
}
namespace RECRUIT_EXTRACT_TYPE {
enum : int { One = 1, Ten, Free };
}
inline constexpr int FREE_RECRUIT_TYPE[] = {RECRUIT_TYPE::Normal, RECRUIT_TYPE::Skill};

constexpr int drawsOf(int extractType) { return extractType == RECRUIT_EXTRACT_TYPE::Ten ? 10 : 1; }

}  // namespace RecruitDefine
}  // namespace corvanth
