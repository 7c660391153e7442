// Soldiers, traps and the arrow tower.
#pragma once

#include <array>

#include "config/Row.h"

namespace corvanth {

struct SoldierAttr {
    int type = 0, value = 0;
};
BOOST_DESCRIBE_STRUCT(SoldierAttr, (), (type, value))

struct SoldierRow {
    static constexpr std::string_view TABLE = "army_config";
    int key = 0;
    int type = 0;  // SOLDIERTYPE
    int lv = 0;
    TextID name, des, building_des;
    int icon = 0;
    BuildingTypeID build_type;
    int building_unlock = 0;  // the level of that building that trains it
    int attack = 0, defence = 0, hp = 0;
    int range = 0, march_speed = 0, load = 0;
    double power = 0;
    int wood = 0, food = 0, stone = 0, iron = 0;
    int heal_res = 0;  // ten-thousandths of the price of a new one
    double heal_time = 0;
    std::vector<std::array<int, 2>> restraint;  // soldier type and strength against it
    std::vector<std::vector<TextID>> skill_name, skill_des;
    std::vector<std::vector<int>> skill_icon;
    int common_attack = 0;
    std::vector<int> skill;
    double upkeep = 0, fight_speed = 0, recruit_speed = 0, attack_speed = 0;
    int search_type = 0;
    std::vector<SoldierAttr> ex_attr;
};
BOOST_DESCRIBE_STRUCT(SoldierRow, (),
                      (type, lv, name, des, building_des, icon, build_type, building_unlock, attack, defence, hp, range,
                       march_speed, load, power, wood, food, stone, iron, heal_res, heal_time, restraint, skill_name,
                       skill_des, skill_icon, common_attack, skill, upkeep, fight_speed, recruit_speed, attack_speed,
                       search_type, ex_attr))

}  // namespace corvanth
