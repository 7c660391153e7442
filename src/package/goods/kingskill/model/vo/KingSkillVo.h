// One page of talents: its state, its points, and the levels learned on it.
#pragma once

#include <vector>

#include "config/rules/KingTables.h"

namespace corvanth {

struct pt_talent_page_data;

const TalentRow& getKingTalentBaseCfgVo(int talent);

class KingSkillVo {
public:
    using TalentRows = std::vector<const TalentRow*>;

    // Keeps the address of the row, so the row has to outlive this object. Until the server's data
    // arrives, the state is the table's own and there are no points.
    explicit KingSkillVo(const TalentPageRow& row) : _row(&row), _state(row.state) {}
    void parseServerData(const pt_talent_page_data& data);

    int getID() const { return _row->key; }
    const TalentPageRow& getCfg() const { return *_row; }
    int getSkillPoint() const { return _skillPoint; }
    bool getPageSkillIsActivate() const { return _state == KingSkillDefine::IN_USE; }
    bool getPageSkillIsActivateIng() const { return _state == KingSkillDefine::BOUGHT; }  // but not in use
    bool getKingSkillIsLocking() const { return _state == KingSkillDefine::LOCKED; }

    // Callers take a level of 0 as not learned.
    int getActivateSkillCurLevel(int talent) const { return levelIn(_activateSkillList, talent); }
    // A level above the table's highest counts as highest too, so such a talent is not offered a
    // further rise.
    bool isAtHighest(const TalentRow& talent) const { return getActivateSkillCurLevel(talent.key) >= talent.level; }
    bool getPreposeSkillSatisfy(const TalentRow& talent) const;
    bool checkPageIsCanUpLvl() const;

    int getSubTypePageTotalSkillLvl(int tree) const;
    int getSubTypeTotalSkillLvl() const;
    TalentRows getAllSubTypePageSkillList() const;
    // Takes the tree's number, from 1. The pointers lead into the config table and own nothing.
    std::vector<TalentRows> getSubTypePageSkillList(int tree) const;  // row by row
    TalentRows getKingSkills() const;                                 // the learned ones first

private:
    const TalentPageRow* _row;
    int _state, _skillPoint = 0;
    // Talent id to level, replaced as a whole by parseServerData.
    TalentLevels _activateSkillList;
};

}  // namespace corvanth
