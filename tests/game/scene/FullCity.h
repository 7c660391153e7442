// A city in which every plot is built on, and the builders are busy in ten places.
#pragma once

#include <algorithm>
#include <vector>

#include "config/ConfigManager.h"
#include "config/defines/BuildDefine.h"
#include "config/rows/BuildingRows.h"
#include "core/GameMode.h"
#include "package/common/global/model/GameData.h"
#include "package/land/building/model/BuildModel.h"
#include "protocol/ProtocolType.h"

namespace corvanth {

// Builds one record for each row of the land table. The number made so far (`choice`) decides the
// type, which places are busy and their times, so the same tables give the same city, with its
// times counted from the server's clock.
inline std::vector<pt_build_info> fullCity(int level, int busy = 10) {
    const auto now = static_cast<int>(gameData().getServerTime());
    std::vector<pt_build_info> buildings;
    for (const CityLandRow& land : Game->Config.getConfig<CityLandRow>()) {
        const bool block = land.key >= BUILD_TYPE::LandBlock;
        const int choice = static_cast<int>(buildings.size());
        // Plots with a list take turns through it: for three types, choice 7 takes entry 1. The
        // others use their own key, capped at LandBlock.
        const int type = land.select_type.empty()
                             ? std::min(land.key, +BUILD_TYPE::LandBlock)
                             : land.select_type[static_cast<std::size_t>(choice) % land.select_type.size()].id;
        pt_build_info info{};
        info.id = land.key;
        info.type = type;
        info.lvl = block ? 0 : level;
        const BuildingTypeRow* row = Game->Config.getConfig<BuildingTypeRow>().find(type);
        // `busy--` has to stand last: a plot that fails an earlier condition then uses up no
        // builder. Candidates are choices 1, 7, 13 and so on.
        const bool works = row && row->levelUp == 1 && !block && choice % 6 == 1 && busy-- > 0;
        info.state = works ? BUILD_STATE::Levup : BUILD_STATE::Normal;
        // Choice 7 began 8400 before now and has `left_time` 10300 after it.
        if (works)
            info.start_time = now - 1200 * choice, info.need_time = 90000, info.left_time = now + 4000 + 900 * choice;
        info.is_get = !works && BuildDefine::isResBuildType(type) && choice % 3 == 0;
        buildings.push_back(info);
    }
    return buildings;
}

}  // namespace corvanth
