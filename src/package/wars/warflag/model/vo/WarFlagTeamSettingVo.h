// A troop that the player has saved for later marches.
#pragma once

#include <algorithm>
#include <vector>

#include "protocol/MiniProgramProtocol.h"

namespace corvanth {

class WarFlagTeamSettingVo {
public:
    static constexpr int HERO_SLOTS = 2;

    void parseServerData(const SC_GET_FORMATION& formation) { _saved = formation; }

    bool isSelect() const { return _saved.is_select == 1; }
    std::vector<int> getHeroList() const {  // the leader and his deputy; 0: nobody
        std::vector<int> heroes(_saved.hero_list.begin(), _saved.hero_list.end());
        heroes.resize(HERO_SLOTS);
        return heroes;
    }
    const std::vector<pt_army_data>& getArmyList() const { return _saved.army_list; }
    bool isModefy() const {  // it holds soldiers
        return std::ranges::any_of(_saved.army_list, [](const pt_army_data& soldiers) { return soldiers.num > 0; });
    }

private:
    SC_GET_FORMATION _saved;
};

}  // namespace corvanth
