// A troop that the player has saved for later marches.
#pragma once

#include <algorithm>
#include <vector>

#include "protocol/MiniProgramProtocol.h"

namespace corvanth {

class WarFlagTeamSettingVo {
public:
    void parseServerData(const SC_GET_FORMATION& formation) { _saved = formation; }

    std::vector<int> getHeroList() const { return {_saved.hero_list.begin(), _saved.hero_list.end()}; }  // 0: nobody
    const std::vector<pt_army_data>& getArmyList() const { return _saved.army_list; }
    bool isModefy() const {  // it holds soldiers
        return std::ranges::any_of(_saved.army_list, [](const pt_army_data& soldiers) { return soldiers.num > 0; });
    }

private:
    SC_GET_FORMATION _saved;
};

}  // namespace corvanth
