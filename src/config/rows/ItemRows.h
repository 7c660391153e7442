// Items and what stands around them: gifts, sources, boosts, exchanges, timed buffs.
#pragma once

#include "config/Row.h"

namespace corvanth {

struct ItemRow {
    static constexpr std::string_view TABLE = "item_data";
    int key = 0;
    int type = 0, subtype = 0;  // ITEM_TYPE and ITEM_SUB_TYPE
    TextID name1, describe;
    int icon = 0;
    int defaultcolor = 1;  // quality, 1 white to 6 red
    int sort = 0;
    int effect = 0;  // ITEM_USE_EFFECT_TYPE
    std::vector<int> effect_param;
    int is_direct_use = 0;  // 0 by effect, 1 no button, 2 and 3 the button opens `uicode`
    int needqurey = 0;
    TextWith<1> confirm;  // asks with the item's name
    int useall = 0;
    int lv_limit = 0;
    int display = 0;  // the amount that one of it stands for
    TextID displayStr;
    int uicode = 0;
    std::vector<JumpID> getSource;
    TextID sourcedes;
};
BOOST_DESCRIBE_STRUCT(ItemRow, (),
                      (type, subtype, name1, describe, icon, defaultcolor, sort, effect, effect_param, is_direct_use,
                       needqurey, confirm, useall, lv_limit, display, displayStr, uicode, getSource, sourcedes))

struct GiftRow {
    static constexpr std::string_view TABLE = "gift_data";
    int key = 0;
    std::vector<AwardLine> fix_award;    // all of these
    std::vector<AwardLine> choice_list;  // one of these
};
BOOST_DESCRIBE_STRUCT(GiftRow, (), (fix_award, choice_list))

// Where an item can be had; the key is the go-to link that leads there.
struct JumpRow {
    static constexpr std::string_view TABLE = "jump_config";
    int key = 0;
    TextID name, des;
    std::string icon;
    int value = 0;
};
BOOST_DESCRIBE_STRUCT(JumpRow, (), (name, des, icon, value))

struct GainItem {
    ItemID item_id;
};
BOOST_DESCRIBE_STRUCT(GainItem, (), (item_id))

struct GainEffect {
    int effect_id = 0;
};
BOOST_DESCRIBE_STRUCT(GainEffect, (), (effect_id))

struct GainShow {
    ItemID item;
};
BOOST_DESCRIBE_STRUCT(GainShow, (), (item))

// One line of the boost screen.
struct GainRow {
    static constexpr std::string_view TABLE = "gain_config";
    int key = 0;
    int fid = 0;  // the buff family
    int icon = 0;
    TextID name1, describe, tips;
    std::vector<GainItem> prop_id;
    std::vector<GainEffect> effect;
    std::vector<GainShow> show;  // listed only while the player has some
};
BOOST_DESCRIBE_STRUCT(GainRow, (), (fid, icon, name1, describe, tips, prop_id, effect, show))

struct ExchangeRow {
    static constexpr std::string_view TABLE = "exchange_config";
    int key = 0;
    int exchange_type = 0;
    std::vector<AwardLine> need_item, target_item;
    int activity = 0, times = 0, times_type = 0, vip_lv = 0;
};
BOOST_DESCRIBE_STRUCT(ExchangeRow, (), (exchange_type, need_item, target_item, activity, times, times_type, vip_lv))

struct BuffValue {
    int type = 0, value = 0;
};
BOOST_DESCRIBE_STRUCT(BuffValue, (), (type, value))

struct BuffRow {
    static constexpr std::string_view TABLE = "buff_config";
    int key = 0;
    int fid = 0;
    TextID name1, describe;
    int icon = 0;
    int max_overlying = 0;
    int show_type = 0;  // PLAYER_STATE
    double param = 0;
    std::vector<BuffValue> value;
    int duration = 0;  // seconds
    int type = 0, exist = 0, exit = 0, overlying = 0, is_interval = 0, interval_time = 0, show = 0;
    std::vector<int> clear_id_list, clear_fid_list;
};
BOOST_DESCRIBE_STRUCT(BuffRow, (),
                      (fid, name1, describe, icon, max_overlying, show_type, param, value, duration, type, exist, exit,
                       overlying, is_interval, interval_time, show, clear_id_list, clear_fid_list))

}  // namespace corvanth
