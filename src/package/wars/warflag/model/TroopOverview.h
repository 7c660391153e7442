// The rows in which the war flag tells where the player's army is.
#pragma once

#include <string>
#include <vector>

#include "package/land/army/model/ArmyTroops.h"

namespace corvanth::TroopOverview {

struct Row {
    enum Kind { Heading, Note, Title, Heroes, Soldiers };

    Kind kind;
    std::string text = {};
    std::vector<HeroVo> heroes = {};          // two at most
    std::vector<SoldierCount> soldiers = {};  // four at most
};

std::vector<Row> inCity();
std::vector<Row> onMarches();

}  // namespace corvanth::TroopOverview
