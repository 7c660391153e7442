/*
 * Keeps a count for each unassigned skill and sends each change as one stack in one of three
 * lists: new, changed or removed. A skill leaves the map when take brings it to zero.
 */
#include "server/features/hero/SkillBank.h"

#include "config/defines/HeroDefine.h"
#include "config/rows/HeroRows.h"
#include "protocol/HeroProtocol.h"
#include "server/Numbers.h"
#include "server/Saving.h"
#include "server/World.h"

namespace corvanth {

using SkillDefine::HERO_SKILL_SOURCE::Other;

void SkillBank::gain(int skill, int num, int source) {
    // Asked before the next line, whose operator[] would create the entry.
    const bool isNew = !_skills.contains(skill);
    const pt_skill_list stack{skill, _skills[skill] = fitted(std::int64_t{valueIn(_skills, skill)} + num), source};
    _player.send(isNew ? SC_UPDATE_SKILL_BANK_INFO{{stack}, {}, {}} : SC_UPDATE_SKILL_BANK_INFO{{}, {stack}, {}});
}

void SkillBank::take(int skill, int num) {
    constexpr int TEXT_NOT_IN_BANK = 504602;
    // A negative number would pass the next check and add skills.
    refuseUnless(num > 0);
    refuseUnless(_skills.contains(skill) && _skills[skill] >= num, TEXT_NOT_IN_BANK);
    const pt_skill_list stack{skill, _skills[skill] -= num, Other};
    if (stack.num > 0) return _player.send(SC_UPDATE_SKILL_BANK_INFO{{}, {stack}, {}});
    _skills.erase(skill);
    _player.send(SC_UPDATE_SKILL_BANK_INFO{{}, {}, {stack}});
}

void SkillBank::tellAll() const {
    SC_INIT_SKILL_BANK_INFO bank;
    // The source of a skill is not kept, so the full list names Other.
    for (const auto& [skill, num] : _skills) bank.skill_bank_list.push_back({skill, num, Other});
    _player.send(bank);
}

void SkillBank::tidyAfterLoading() { dropUnknown<HeroSkillRow>(_player.world, _skills); }

KEPT(Player, SkillBank)

}  // namespace corvanth
