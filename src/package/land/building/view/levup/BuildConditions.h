// What the next step of a building takes, row by row, and how the player gets what is missing.
#pragma once

#include <memory>
#include <string>
#include <vector>

namespace corvanth {

struct CityBuildBaseVo;

struct BuildCondition {
    enum Remedy { NONE, SPEED_UP, LEVEL_UP, BUILD, GET_MONEY, GET_ITEM };

    std::string icon, title, value;
    bool isMet = false;
    Remedy remedy = NONE;                   // its button
    int target = 0;                         // land, building type, money or item that the button is about
    std::shared_ptr<CityBuildBaseVo> busy;  // the building whose remaining time is the value
};

// Busy buildings that matter come first, then prerequisites, resources and items.
std::vector<BuildCondition> getBuildConditions(const CityBuildBaseVo& record);

std::string remedyText(const BuildCondition& condition);
void remedy(const BuildCondition& condition);

}  // namespace corvanth
