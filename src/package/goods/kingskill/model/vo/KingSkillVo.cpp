/*
 * Joins the levels and points that a page got from the server with the talent tables, and answers
 * what is learned, what may rise and how to lay it out. parseServerData replaces the learned
 * levels, and the queries work from them when called, so no derived total or list has to be kept
 * in step. Trees are numbered from 1 and looked up at index tree - 1.
 */
#include "package/goods/kingskill/model/vo/KingSkillVo.h"

#include <algorithm>
#include <map>

#include "config/ConfigManager.h"
#include "core/GameMode.h"
#include "protocol/ProtocolType.h"

namespace corvanth {

const TalentRow& getKingTalentBaseCfgVo(int talent) { return Game->Config.getConfig<TalentRow>(talent); }

void KingSkillVo::parseServerData(const pt_talent_page_data& data) {
    _skillPoint = data.talent_point;
    _state = data.state;
    // Cleared first, because a talent that the server no longer lists must not keep its old level.
    _activateSkillList.clear();
    for (const pt_talent_data& talent : data.talent_list) _activateSkillList[talent.talent_id] = talent.lvl;
}

bool KingSkillVo::getPreposeSkillSatisfy(const TalentRow& talent) const {
    return isTalentOpen(Game->Config, _activateSkillList, talent);
}

bool KingSkillVo::checkPageIsCanUpLvl() const {
    const auto canRise = [this](const TalentRow* talent) {
        return !isAtHighest(*talent) && getPreposeSkillSatisfy(*talent);
    };
    // The cheap tests come first, so the talents are walked only for a page in use that has points
    // left.
    return getPageSkillIsActivate() && _skillPoint > 0 && std::ranges::any_of(getAllSubTypePageSkillList(), canRise);
}

int KingSkillVo::getSubTypePageTotalSkillLvl(int tree) const {
    int total = 0;
    // A tree outside the table makes at() throw; 0 does so too, as -1 turns into a huge index.
    for (const int talent : _row->index.at(tree - 1).skill) total += getActivateSkillCurLevel(talent);
    return total;
}

int KingSkillVo::getSubTypeTotalSkillLvl() const {
    int total = 0;
    // Passes the type back as the tree's number, so a type has to be its tree's position plus one,
    // or the wrong levels are added.
    for (const TalentTree& tree : _row->index) total += getSubTypePageTotalSkillLvl(tree.type);
    return total;
}

KingSkillVo::TalentRows KingSkillVo::getAllSubTypePageSkillList() const {
    TalentRows talents;
    for (const TalentTree& tree : _row->index)
        for (const int talent : tree.skill) talents.push_back(&getKingTalentBaseCfgVo(talent));
    return talents;
}

std::vector<KingSkillVo::TalentRows> KingSkillVo::getSubTypePageSkillList(int tree) const {
    std::map<int, TalentRows> layers;  // the table may leave one out
    for (const int id : _row->index.at(tree - 1).skill) {
        const TalentRow& talent = getKingTalentBaseCfgVo(id);
        layers[talent.layer].push_back(&talent);
    }
    std::vector<TalentRows> rows;
    // The map walks its layers in ascending order and holds only those that got a talent, so no
    // row is empty: layers 1 and 3 give two rows, not three.
    for (auto& [layer, row] : layers) {
        std::ranges::sort(row, {}, &TalentRow::show);
        rows.push_back(std::move(row));
    }
    return rows;
}

KingSkillVo::TalentRows KingSkillVo::getKingSkills() const {
    TalentRows skills = getAllSubTypePageSkillList();
    std::erase_if(skills, [](const TalentRow* talent) { return !talent->isSkill(); });
    std::ranges::sort(skills, {}, [this](const TalentRow* skill) {
        // False sorts before true, and the key settles the order within both groups: keys 5 (level
        // 0), 7 (level 2) and 9 (level 1) come out as 7, 9, 5.
        return std::pair(getActivateSkillCurLevel(skill->key) == 0, skill->key);
    });
    return skills;
}

}  // namespace corvanth
