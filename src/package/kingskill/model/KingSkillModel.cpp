/*
 * Finds the tree with the most talent levels on the page in use, and remembers when the duel
 * talent ends.
 */
#include "package/kingskill/model/KingSkillModel.h"

#include <algorithm>
#include <map>

#include "core/events/KingEvents.h"
#include "package/global/model/GameData.h"
#include "protocol/KingProtocol.h"

namespace corvanth {
namespace {

constexpr int PAGE_IN_USE = 1, DUEL_TALENT = 1032, IDS_PER_TREE = 1000;

}  // namespace

void KingSkillModel::setPages(std::span<const pt_talent_page_data> pages) {
    // Tree 0 is put in first so that the maximum exists even without a page or talents.
    std::map<int, int> levels{{0, 0}};  // by tree
    const auto page = std::ranges::find_if(pages, [](const auto& each) { return each.state == PAGE_IN_USE; });
    if (page != pages.end())
        for (const pt_talent_data& talent : page->talent_list) levels[talent.talent_id / IDS_PER_TREE] += talent.lvl;
    // A tie goes to the lower tree: talents 1032 and 2001, both at level 3, give tree 1.
    _leadingTree = std::ranges::max_element(levels, {}, [](const auto& tree) { return tree.second; })->first;
    fireGlobalEvent(Event::UpdateKingSkillData);
}

void KingSkillModel::updateKingSkillCDTimeData(std::span<const pt_king_skill_info> times) {
    // A list without the duel talent leaves the old end in place.
    for (const pt_king_skill_info& skill : times)
        if (skill.skill_id == DUEL_TALENT) _duelEnd = skill.duration;
}

bool KingSkillModel::checkIsCanDuelSkill() const { return gameData().getServerTime() < _duelEnd; }

}  // namespace corvanth
