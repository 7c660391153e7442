// The city's buildings: types, levels, limits, prices, plots and skins.
#pragma once

#include "config/Row.h"

namespace corvanth {

struct BuildingEffect {
    BuildingEffectID effect_id;
    int effect_value = 0;
    TextID effect_des, effect_more_des;
    int type = 0;
};
BOOST_DESCRIBE_STRUCT(BuildingEffect, (), (effect_id, effect_value, effect_des, effect_more_des, type))

struct PreBuilding {
    BuildingTypeID building_id;
    int building_level = 0;
};
BOOST_DESCRIBE_STRUCT(PreBuilding, (), (building_id, building_level))

// A building at one level, and what the step to the next level takes. Level 0 is the empty plot.
struct BuildingLevelRow {
    static constexpr std::string_view TABLE = "building_config";
    int key = 0;
    BuildingTypeID id;
    int level = 0, lv_next = 0;
    int level_up_time = 0;  // seconds
    int wood = 0, food = 0, stone = 0, iron = 0;
    std::vector<AwardLine> level_up_item;
    std::vector<PreBuilding> pre_building;
    int power = 0, exp = 0;
    EffectID dress;  // a city of this level on the world map
    EffectID model_effect_id;
    int remove_time = 0;
    std::vector<BuildingEffect> effect;
    std::vector<int> science;
};
BOOST_DESCRIBE_STRUCT(BuildingLevelRow, (),
                      (id, level, lv_next, level_up_time, wood, food, stone, iron, level_up_item, pre_building, power,
                       exp, dress, model_effect_id, remove_time, effect, science))

struct BuildingTypeRow {
    static constexpr std::string_view TABLE = "building_type";
    int key = 0;
    TextID name, des, detailDes;
    int grid = 0;     // footprint: 1 small, 2 middle, 3 large
    int levelUp = 2;  // 1 has levels, 2 has none
    int isShowMaxLevTxt = 0;
    EffectID model_effect_id;
    SoundID res_click, res_get;
    int type = 0;
    std::vector<BuildingEffectID> effect;
    std::vector<int> operation;  // BUILD_OPT_TYPE, in the order of the option ring
};
BOOST_DESCRIBE_STRUCT(BuildingTypeRow, (),
                      (name, des, detailDes, grid, levelUp, isShowMaxLevTxt, model_effect_id, res_click, res_get, type,
                       effect, operation))

struct BuildingCap {
    BuildingTypeID building_type;
    int num = 0;
};
BOOST_DESCRIBE_STRUCT(BuildingCap, (), (building_type, num))

struct BuildingCapBand {
    int lv = 0, next_lv = 0;  // from this city level on; 0 ends the list
    std::vector<BuildingCap> max;
};
BOOST_DESCRIBE_STRUCT(BuildingCapBand, (), (lv, next_lv, max))

// How many buildings of a type the city may hold. Only the first row counts.
struct BuildingBuildRow {
    static constexpr std::string_view TABLE = "building_build_config";
    int key = 0;
    std::vector<BuildingCapBand> building_lv;
};
BOOST_DESCRIBE_STRUCT(BuildingBuildRow, (), (building_lv))

struct BuildingCoinRow {
    static constexpr std::string_view TABLE = "building_coin";
    int key = 0;
    int type = 0;  // BUILD_COIN_COST_TYPE
    int min = 0, max = 0;
    int coin = 0;  // millionths of a coin for one unit
};
BOOST_DESCRIBE_STRUCT(BuildingCoinRow, (), (type, min, max, coin))

struct LandLimit {
    int need_type = 0, value = 0;
};
BOOST_DESCRIBE_STRUCT(LandLimit, (), (need_type, value))

// A plot of the city picture.
struct CityLandRow {
    static constexpr std::string_view TABLE = "main_city_config";
    int key = 0;
    int site_x = 0, site_y = 0;
    int deep = 0;
    int move = 0, remove = 0;
    std::vector<BuildingTypeID> select_type;
    std::vector<LandLimit> limit_list;
    EffectID empty_effect_id;
    std::vector<int> empty_id;
};
BOOST_DESCRIBE_STRUCT(CityLandRow, (),
                      (site_x, site_y, deep, move, remove, select_type, limit_list, empty_effect_id, empty_id))

struct DressItem {
    ItemID tid;
};
BOOST_DESCRIBE_STRUCT(DressItem, (), (tid))

struct DressAttr {
    int parm_type = 0;
    TextWith<1> show;
    int value = 0;
    std::vector<int> attributes;  // the KingAttributes that it raises
};
BOOST_DESCRIBE_STRUCT(DressAttr, (), (parm_type, show, value, attributes))

// A city skin; 0 is the plain city.
struct CityDressRow {
    static constexpr std::string_view TABLE = "city_dress_config";
    int key = 0;
    TextID name, language_id;
    int quality = 0, order = 0, icon = 0;
    EffectID inside_show, outside_show;
    std::vector<DressItem> item_id;  // one for each duration
    std::vector<DressAttr> wear_attr, own_attr;
    std::vector<int> link, language;
};
BOOST_DESCRIBE_STRUCT(CityDressRow, (),
                      (name, language_id, quality, order, icon, inside_show, outside_show, item_id, wear_attr, own_attr,
                       link, language))

// What an effect of a building is called and how its value reads.
struct EffectLanguageRow {
    static constexpr std::string_view TABLE = "effect_language";
    int key = 0;
    TextID des_simple, des_detail;
    std::string icon;
    int type = 0;  // 1 a number, 2 hundredths of a percent, 0 an id
    int show = 0;
};
BOOST_DESCRIBE_STRUCT(EffectLanguageRow, (), (des_simple, des_detail, icon, type, show))

}  // namespace corvanth
