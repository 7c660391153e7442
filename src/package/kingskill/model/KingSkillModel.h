// The monarch's talents, as far as the world map needs them.
#pragma once

#include <cstdint>
#include <span>

#include "core/mvc/BaseModel.h"

namespace corvanth {

struct pt_king_skill_info;
struct pt_talent_page_data;

class KingSkillModel : public BaseModel {
public:
    void setPages(std::span<const pt_talent_page_data> pages);
    void updateKingSkillCDTimeData(std::span<const pt_king_skill_info> times);

    int getKingSkillState() const { return _leadingTree + 1; }  // 1 without talents
    bool checkIsCanDuelSkill() const;

private:
    int _leadingTree = 0;
    std::int64_t _duelEnd = 0;
};

}  // namespace corvanth
