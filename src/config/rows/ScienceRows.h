// The sciences of the academy.
#pragma once

#include <array>

#include "config/Row.h"

namespace corvanth {

struct ScienceCondition {
    int science_id = 0, science_lv = 0;
};
BOOST_DESCRIBE_STRUCT(ScienceCondition, (), (science_id, science_lv))

struct ResearchNeed {
    int wood = 0, food = 0, stone = 0, iron = 0;
};
BOOST_DESCRIBE_STRUCT(ResearchNeed, (), (wood, food, stone, iron))

struct ScienceAttr {
    int parm_type = 0;  // how the value reads: 1 hundredths of a percent, 2 plain, 3 levels, 4 with a plus
    TextID show;
    int value = 0;
    int attribute = 0;  // the KingAttribute that it raises
};
BOOST_DESCRIBE_STRUCT(ScienceAttr, (), (parm_type, show, value, attribute))

// A science at one level: what that level gives, and what the step to the next one takes.
struct ScienceRow {
    static constexpr std::string_view TABLE = "science_config";
    int key = 0;
    int id = 0, lv = 0, max_lv = 0;
    int type = 0;  // RESEARCH_TYPE
    TextID name;
    int icon = 0;
    std::array<int, 2> position{};  // in its tree: column 1 to 5, row from 1 at the top
    int building_condition = 0;     // the academy's level
    std::vector<ScienceCondition> science_condition;
    int research_time = 0;  // seconds
    std::vector<ResearchNeed> research_need;
    std::vector<ScienceAttr> attr_list;
    int fight = 0;
};
BOOST_DESCRIBE_STRUCT(ScienceRow, (),
                      (id, lv, max_lv, type, name, icon, position, building_condition, science_condition, research_time,
                       research_need, attr_list, fight))

}  // namespace corvanth
