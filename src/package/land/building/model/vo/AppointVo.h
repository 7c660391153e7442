// Who holds the two posts of a building type.
#pragma once

#include <array>
#include <vector>

#include "config/defines/HeroDefine.h"

namespace corvanth {

class HeroVo;
struct pt_appoint_data;

class AppointVo {
public:
    void parseServerData(const pt_appoint_data& entry);  // a post that it does not name keeps its hero

    int getHeroIdByPosIndex(int post) const;  // 0: empty
    const HeroVo* getHeroVoByPosIndex(int post) const;
    bool getIsHaveThisHeroId(int hero) const;
    std::vector<int> getAppointHeroList() const;

private:
    std::array<int, HeroDefine::POSTS> _heroes{};
};

}  // namespace corvanth
