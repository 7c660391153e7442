// The six trees of research.
#pragma once

#include <array>
#include <string_view>

#include "config/Params.h"

namespace corvanth {

namespace RESEARCH_TYPE {
enum Tree : int { Res = 1, Develop, CityDefense, Strategics, Hero, Military };
}

namespace ScienceDefine {

struct TreeData {
    int type;
    std::string_view title;  // picture
    int name;                // text
    int lockParam = 0;       // the system parameter with the academy's level that opens it; 0: open from level 1
};
namespace ScienceTexts {
inline constexpr int RESOURCES = 26002, DEVELOPMENT = 26003, CITY_DEFENCE = 26004, STRATEGY = 26005, HEROES = 26006,
                     MILITARY = 26007;
}
inline constexpr std::array<TreeData, 6> RESEARCH_TYPE_DATA{{
    {RESEARCH_TYPE::Res, "science_res_pictxt.png", ScienceTexts::RESOURCES},
    {RESEARCH_TYPE::Develop, "science_develop.png", ScienceTexts::DEVELOPMENT},
    {RESEARCH_TYPE::CityDefense, "science_cityDefense.png", ScienceTexts::CITY_DEFENCE},
    {RESEARCH_TYPE::Strategics, "sciecne_strategics.png", ScienceTexts::STRATEGY},
    {RESEARCH_TYPE::Hero, "science_hero.png", ScienceTexts::HEROES, Params::HERO_RESEARCH_LEVEL},
    {RESEARCH_TYPE::Military, "science_military.png", ScienceTexts::MILITARY, Params::MILITARY_RESEARCH_LEVEL},
}};
constexpr const TreeData& getTreeData(int type) { return RESEARCH_TYPE_DATA.at(type - 1); }

// The guide that walks a player through his first research, and the science that it leads to.
inline constexpr int RESEARCH_GUIDE = 102, GUIDED_SCIENCE = 40001;

}  // namespace ScienceDefine
}  // namespace corvanth
