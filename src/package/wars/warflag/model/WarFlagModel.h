// The player's formations, by their number from 1.
#pragma once

#include <map>

#include "core/mvc/BaseModel.h"
#include "package/wars/warflag/model/vo/WarFlagTeamSettingVo.h"

namespace corvanth {

class WarFlagModel : public BaseModel {
public:
    static constexpr int FORMATIONS = 10;

    int fetched = 0;  // the formations asked for since the player last entered the game

    WarFlagModel() {
        for (int number = 1; number <= FORMATIONS; ++number) _teamSetting[number];
    }

    const WarFlagTeamSettingVo* getTeamSetting(int number) const {
        const auto found = _teamSetting.find(number);
        return found == _teamSetting.end() ? nullptr : &found->second;
    }
    void updateTeamSetting(const SC_GET_FORMATION& formation) { _teamSetting[formation.id].parseServerData(formation); }

private:
    std::map<int, WarFlagTeamSettingVo> _teamSetting;
};

}  // namespace corvanth
