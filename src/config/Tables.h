// The list of all data tables.
#pragma once

#include <string_view>

// Getter, row, file. A new table is a line here, a row with its field list, and a file.
#define CORVANTH_TABLES(TABLE)                                             \
    TABLE(getAttribute, AttributeRow, Attribute)                           \
    TABLE(getAudio, AudioRow, audio)                                       \
    TABLE(getBuffCfg, BuffRow, buff_config)                                \
    TABLE(getBuildFigures, BuildFigureRow, build_figure)                   \
    TABLE(getBuildingCreateCfg, BuildingBuildRow, building_build_config)   \
    TABLE(getBuildCoin, BuildingCoinRow, building_coin)                    \
    TABLE(getCityBuild, BuildingLevelRow, building_config)                 \
    TABLE(getBuildingType, BuildingTypeRow, building_type)                 \
    TABLE(getDressCfg, CityDressRow, city_dress_config)                    \
    TABLE(getEffect, EffectRow, effect)                                    \
    TABLE(getBuildEffect, EffectLanguageRow, effect_language)              \
    TABLE(getExchangeCfg, ExchangeRow, exchange_config)                    \
    TABLE(getExtCfg, ExtRow, ext_cfg)                                      \
    TABLE(getGainCfg, GainRow, gain_config)                                \
    TABLE(getGiftCfg, GiftRow, gift_data)                                  \
    TABLE(getItemConfig, ItemRow, item_data)                               \
    TABLE(getJumpCfg, JumpRow, jump_config)                                \
    TABLE(getCityLand, CityLandRow, main_city_config)                      \
    TABLE(getLanguage, LanguageRow, cn_language_config)                    \
    TABLE(getMainCityCatchfireCfg, CityFireRow, maincity_catchfire)        \
    TABLE(getMainCityEffsCfg, CityEffectRow, maincity_effect)              \
    TABLE(getMainCityMoveEffsCfg, CityMoveEffectRow, maincity_move_effect) \
    TABLE(getPlayerCityOffsets, PlayerCityOffsetRow, player_city_offset)   \
    TABLE(getSoilder, SoldierRow, army_config)                             \
    TABLE(getSystemParams, SystemParamRow, system_param)

namespace corvanth {

// Numbers the tables by their place in the list, counted from 0: INDEX_Attribute is 0, INDEX_audio
// 1, INDEX_buff_config 2, and so on to INDEX_system_param, which is 24. TABLE_COUNT follows the
// last and so is 25, the length of an array with one slot per table. A line put between audio and
// buff_config moves the tables below it up by one, so the numbers hold for one build and do not
// belong in saved data or messages. The enum is unscoped: its names stand directly in corvanth and
// convert to int by themselves.
enum TableIndex {
// Turns one line of the list into one enumerator. Only the file is used; getter and row are there
// because each line passes three arguments. TABLE(getItemConfig, ItemRow, item_data) becomes
// INDEX_item_data, so renaming a row leaves the constant alone, while renaming a file renames it.
// As ## glues the file to INDEX_, the name may hold only letters, digits and underscores, with no
// dot, hyphen or folder. Two lines with the same file would define one enumerator twice and not
// compile. The comma at the end parts each entry from the next, and the last from TABLE_COUNT.
#define TABLE(getter, Row, file) INDEX_##file,
    // TABLE without brackets hands over the macro's name; it expands only once the list has put
    // arguments behind it. Other code can therefore walk the same list with a TABLE of its own and
    // make something else of the getter or the row. That is why the macro is removed right after
    // use: defining it again with another body while it still stands is an error. TABLE_COUNT has
    // to stay behind the expansion. In front of it, it would be 0 and INDEX_Attribute 1. A table
    // added to the list gets its index without an edit here.
    CORVANTH_TABLES(TABLE)
#undef TABLE
        TABLE_COUNT
};

// Tables that the game knows by name and that have no rows yet.
inline constexpr std::string_view TABLES_TO_COME[] = {"appoint_config",
                                                      "army_square_1_1",
                                                      "button_config",
                                                      "change_config",
                                                      "chat_config",
                                                      "daily_activity_config",
                                                      "daily_task_config",
                                                      "equip_config",
                                                      "equip_level_config",
                                                      "equip_rand_attr_config",
                                                      "equip_suit_config",
                                                      "guide",
                                                      "guild_build",
                                                      "guild_build_config",
                                                      "guild_warehouse_config",
                                                      "hero_cdata",
                                                      "hero_chip_cdata",
                                                      "hero_level_data",
                                                      "hero_max_data",
                                                      "hero_skill_cdata",
                                                      "hero_skill_level_config",
                                                      "inset_config",
                                                      "level_config",
                                                      "limit_gift_config",
                                                      "mail_config",
                                                      "maincity_army_square",
                                                      "map_build_config",
                                                      "march_fight_config",
                                                      "mini_map",
                                                      "model_effect_data",
                                                      "monarch",
                                                      "monarch_rank",
                                                      "monster_config",
                                                      "monster_flush_config",
                                                      "npc",
                                                      "player_talent_config",
                                                      "ranking",
                                                      "recruit_config",
                                                      "science_config",
                                                      "skill_config",
                                                      "spy_soldier_num_config",
                                                      "story_task_config",
                                                      "super_gift_config",
                                                      "talent_page_config",
                                                      "talk",
                                                      "task_config",
                                                      "team_war_effect_offset",
                                                      "troops_config",
                                                      "union_access",
                                                      "union_access_1",
                                                      "union_flag",
                                                      "union_rank_attr_config",
                                                      "union_science_config",
                                                      "union_treasure_award_config",
                                                      "union_treasure_quality_config",
                                                      "vip_config"};

}  // namespace corvanth
