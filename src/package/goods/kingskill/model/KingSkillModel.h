// The monarch's four pages of talents, and until when his skills last and cool down.
#pragma once

#include <cstdint>
#include <map>
#include <vector>

#include "core/mvc/BaseModel.h"
#include "package/goods/kingskill/model/vo/KingSkillVo.h"

namespace corvanth {

struct pt_king_skill_info;

class KingSkillModel : public BaseModel {
public:
    KingSkillModel();

    void parseKingSkillServerData(const std::vector<pt_talent_page_data>& pages);
    void initKingSkillCDTimeData(const std::vector<pt_king_skill_info>& times);
    void updateKingSkillCDTimeData(const std::vector<pt_king_skill_info>& times);

    const std::vector<KingSkillVo>& getKingSkillPageList() const { return _pages; }
    const KingSkillVo& getKingSkillPageVo(int page) const { return _pages.at(page - 1); }
    const KingSkillVo& getPageInUse() const;  // the first page, should there be none

    // Server times, by the talent; 0 when they have passed.
    std::int64_t getKingSkillCDTimeByID(int talent) const;
    std::int64_t getKingSkillDurationTime(int talent) const;

    int checkKingSkillIsShowRed() const;  // the points that can be spent now
    int getKingSkillState() const;        // 1 without talents, else 1 more than the leading tree
    bool checkIsCanDuelSkill() const { return getKingSkillDurationTime(KingSkillDefine::DUEL_TALENT) > 0; }

private:
    struct Times {
        std::int64_t cooldownEnd = 0, effectEnd = 0;
    };
    std::int64_t timeAhead(int talent, std::int64_t Times::*which) const;

    std::vector<KingSkillVo> _pages;
    std::map<int, Times> _kingSkillCDList;  // by skill
};

}  // namespace corvanth
