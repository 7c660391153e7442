// The floors of a treasure map: each has a task on the world map, and all but the last end in a box.
#pragma once

#include "config/Row.h"

namespace corvanth {

namespace TreasureMapDefine {
inline constexpr int MAX_TASK_LAYER = 5;
enum TaskType : int { KILL_MONSTER = 1, GATHER, EXPLORE };
enum Choice : int { NEXT_MAP = 1, AWARDS };
}  // namespace TreasureMapDefine

struct TreasureMapRow {
    static constexpr std::string_view TABLE = "treasure_map_config";
    int key = 0;  // the floor
    ItemID map;
    int type = 0, sub_type = 0;  // TaskType, and the money that is gathered
    int level = 0;               // of the field or the monster
    int need_duration = 0;       // seconds of gathering
    int task_duration = 0;       // seconds until a started map crumbles
    ItemID box;                  // holds the next map or the awards; without one the awards come at once
    std::vector<AwardLine> awards;
};
BOOST_DESCRIBE_STRUCT(TreasureMapRow, (), (map, type, sub_type, level, need_duration, task_duration, box, awards))

}  // namespace corvanth
