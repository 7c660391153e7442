// The records that messages embed. Lists of them are sent whole: a changed record replaces the old one.
#pragma once

#include <string>
#include <vector>

#include "protocol/Protocol.h"

namespace corvanth {

// Keys and values: attributes, settings, go-to links.

struct pt_attr {
    int16 type;
    int32 value;
};

struct pt_attr32 {
    int32 type;
    int32 value;
};

struct pt_int64_attr {
    int16 type;
    Id64 value;
};

struct pt_string_attr {
    int16 type;
    std::string value;
};

struct pt_list_attr {
    int16 type;
    std::vector<int32> value;
};

// Fills one placeholder of a text; the first record of a list fills {0}.
struct pt_language_params {
    std::string param;
};

// The account and the monarch.

struct pt_gm {
    std::string desc;
    std::string eg;  // an example of the command
};

struct pt_player_info_data {
    Id64 player_id;
    std::string name;
    int32 server_id;
};

struct pt_talent_data {
    int32 talent_id;
    int16 lvl;
};

struct pt_talent_page_data {
    int8 id;
    int32 talent_point;  // points left
    int8 state;
    std::vector<pt_talent_data> talent_list;
};

struct pt_king_skill_info {
    int32 skill_id;
    int32 skill_cd;  // when the cool-down ends
    int32 duration;  // when the effect ends
};

struct pt_award_data {
    int8 type;  // money type
    int32 num;
};

struct pt_dress_info {
    int32 id;
    int32 limit_time;  // when a rented city skin expires, 0 never
};

struct pt_buff_data {
    int32 id;
    int32 fid;  // buff family
    int32 count;
    int32 start_time;
    int32 end_time;
};

struct pt_equip_attr_data {
    int32 id;
    int32 key;
    int32 value;
    int8 value_type;
    int8 color;
};

struct pt_equip_data {
    int32 id;
    int32 tid;
    int16 level;
    int32 fight;
    int8 is_wear;
    int8 is_lock;
    std::vector<pt_equip_attr_data> fix_attr;
    std::vector<pt_equip_attr_data> rand_attr;
};

struct pt_equip_split_data {
    int8 color;
    int8 star;
};

// The city.

struct pt_build_info {
    int8 id;    // land id
    int8 type;  // building type
    int8 lvl;
    int8 state;   // 0 normal, 1 locked, 2 upgrading, 3 producing, 4 being removed
    int8 is_get;  // 1 something can be collected
    int32 start_time;
    int32 need_time;  // how many seconds the next level takes
    int32 left_time;  // when the work ends
    int32 free_time;  // from when on it can be finished for nothing, 0 never
    std::vector<pt_attr> detail;
    int8 is_help;  // 1 alliance help can be asked
};

struct pt_build_queue_info {
    int8 build_id;  // land id of the building at work, 0 idle
    int8 queue_id;
    int8 state;      // 0 normal, 1 building, 2 removing, 3 locked
    int32 end_time;  // when the rent ends, 0 not rented
};

struct pt_assets_list {
    int8 type;  // resource kind
    int32 num;
};

struct pt_army_info {
    int32 id;        // soldier id
    int32 in_num;    // soldiers in the city
    int32 coin_num;  // coins to finish at once
    std::vector<pt_assets_list> assets;
    int32 time;         // seconds of a full order
    int32 max_promote;  // the most that one order trains
};

struct pt_army_data {
    int32 id;  // soldier id
    int32 num;
    int32 wounded_num;
};

struct pt_science_data {
    int32 id;
    int16 current_lv;
};

struct pt_appoint_hero_data {
    int8 place;     // post 1 or 2
    int32 hero_id;  // 0 the post is free
};

struct pt_appoint_data {
    int32 type;  // building type
    std::vector<pt_appoint_hero_data> hero_list;
};

struct pt_attr_change_data {
    int32 key;  // attribute id, -1 the effect of the post
    int32 before_change;
    int32 after_change;
};

struct pt_attr_change {
    int32 type;  // building type
    std::vector<pt_attr_change_data> change_list;
};

// Items and shops.

struct pt_item {
    int32 id;
    int32 tid;  // template id
    int32 num;
    int8 bind;
    int32 expired_time;  // 0 never
    int8 color;
    int16 source;
};

// So many of an item that nobody owns yet.
struct pt_item_num {
    int32 tid;
    int32 num;
};

struct pt_shop_item {
    int8 type;  // shop kind
    int32 id;   // goods id
    int32 tid;
    int8 pay_type;  // money type
    int32 price;
    int8 state;  // tag on the goods
    int32 buy_count;
    int32 day_buy;  // daily limit, 0 none
    int32 week_buy;
    int8 day_reset;
    int16 main_city_lvl;
    int8 label;  // shop tab
    int32 sort;
};

struct pt_merchant_item {
    int32 id;  // goods id
    int32 item_tid;
    int32 num;
    int8 pay_type;  // money type
    int32 price;
    int32 discount;  // in ten-thousandths of the full price
    int8 type;       // title kind
    int8 state;      // 1 can be bought
    int32 label;     // text id
};

struct pt_super_gift_item {
    int32 id;  // slot id
    int32 item_id;
    int32 gift_name;  // text id
    int32 icon;
    int32 cost;      // list price in gold
    int32 cost_buy;  // price in gold, 0 free
    int32 award;     // gift table id
    int32 buy_award;
    int32 discount;
    int8 isSellEnd{1};  // 0 sold out
};

struct pt_hide_gift_data {
    int32 id;
    std::string name;  // a text id in digits
    int32 icon;
    int32 cost;   // list price in gold
    int32 price;  // in gold
    int32 buy_award;
    int32 discount;  // in hundredths
    std::vector<pt_item_num> item_list;
    int32 end_time;
};

struct pt_pay_goods_item {
    std::string item_id;
    int32 item_type;
    std::string item_name;
    std::string item_icon;
    int32 gold;
    int32 money_type;
    int32 amount;  // price in fen
    std::string channel_id;
    std::string item_title;
};

struct pt_pay_info {
    std::string item_id;
    int32 gold;
    int32 give_gold;  // bonus gold
    int32 rmb;        // price in fen
    int8 is_first;    // 1 first purchase
};

struct pt_vip_shop_item {
    int32 id;  // goods id
    int32 tid;
    int8 pay_type;  // money type
    int32 price;
    int32 buy_count;   // bought this week
    int32 week_buy;    // weekly limit
    int8 noble_limit;  // VIP level needed
    int32 discount;
};

struct pt_daily_deal {
    int32 id;
    int32 rmb;   // price in fen, 0 free
    int32 name;  // text id
    int32 desc;  // text id
    int8 limits;
    int8 times;
    std::vector<pt_item> award_list;
    std::string goods_id;
};

// Heroes.

struct pt_hero_skill_data {
    int8 position;  // skill slot
    int32 skill_id;
    int16 lvl;
    int32 exp;
};

struct pt_hero_info {
    int32 id;
    int16 lvl;
    int32 exp;
    int32 max_exp;
    int8 star;
    int8 step;
    int32 contorl;
    int32 politics;
    int32 brain;
    int32 fight;
    int8 state;
    std::vector<pt_hero_skill_data> skill;
};

struct pt_skill_list {
    int32 id;  // skill id
    int32 num;
    int8 source;  // 1 made from fragments, 2 recruiting, 3 other
};

struct pt_recruit_info {
    int8 type;
    int32 free_num;
    int32 free_end_time;  // when the next free draw is possible
};

struct pt_recruit_data {
    int32 id;   // hero or skill id, 0 an item was drawn
    int32 tid;  // item template id, 0 a hero or a skill was drawn
    int32 num;
};

// Alliances.

struct pt_player_guild_data {
    std::string guild_name;
    int32 fight;
    std::vector<int8> label;
    int16 flag;
    std::string title;
    int8 max_member;
    std::string declaration;
    int8 autoJoin;  // 0 joining has limits, 1 everybody joins
    int16 city_lvl_limit;
    int32 fight_limit;
    int32 normal_donate_time;
    int32 coin_donate_time;
    int32 donate_recover_time;  // when donations recover
    int32 integral;             // the player's alliance points
    int32 enter_time;
    int32 guild_integral;  // alliance funds
};

struct pt_guild_info {
    Id64 id;  // none: there is no such alliance
    std::string name;
    std::string title;
    int16 flag;
    int16 max_member;
    int16 member_num;
    int32 fight;
    std::string declaration;
    int16 lvl_limit;    // main city level needed
    int32 fight_limit;  // power needed
    std::vector<int8> label;
    Id64 master_id;
    std::string player_name;
    int32 head;
    int8 apply_state;  // 1 can join at once, 3 applied
};

struct pt_guild_member_data {
    Id64 player_id;
    std::string player_name;
    int32 fight;
    int8 vip;
    int32 head;
    int8 status;  // 1 online
    int32 offline_time;
    int8 position;
    int8 class_;
};

struct pt_guild_class {
    int8 class_;
    std::string name;
};

// Chat and mail.

struct pt_chat_data {
    int32 id;
    int8 type;
    Id64 sender_id;
    std::string sender_name;
    std::string sender_posname;  // the sender's title
    int8 sender_vip;
    int32 sender_head;
    std::string sender_union_name;
    int8 sender_union_pos;
    int32 send_time;
    int32 tid;  // text id, 0 the content is the text
    std::vector<pt_language_params> params;
    std::string content;
};

// One message of a private conversation or of the alliance's message board.
struct pt_msg_chat_data {
    int32 id;
    Id64 sender_id;
    std::string sender_name;
    int8 sender_vip;
    int32 sender_head;
    int32 send_time;
    std::string content;
    int8 source;
};

struct pt_mail_list_data {
    int8 type;  // mail kind
    int8 has;   // 1 there is mail
    int32 unread_num;
};

// A mail as the lists of activity, system and alliance mail show it. Where it has no template, its texts are its own.
struct pt_msg_data {
    int32 id;
    int32 tid;  // template id, 0 none
    int8 subtype;
    int8 mail_state;    // 0 unread
    int8 attach_state;  // 0 there is something to collect
    int8 lock;          // 1 kept from deletion
    int32 send_time;
    std::string sender;
    std::string title;
    std::string sub_title;
    std::string content_title;
    std::string content;
    std::vector<pt_language_params> param;
    int8 dispose;                                     // alliance mail: 1 the invitation was answered
    std::vector<pt_language_params> subtitle_params;  // alliance mail
};

struct pt_battle_report_data {
    int32 id;
    int32 tid;
    int8 subtype;  // 1 fight, 2 scouting, 3 hospital
    std::string actor_name;
    Id64 target_id;
    std::string target_name;
    int8 map_type;
    int16 actor_lvl;
    int16 target_lvl;
    int8 report_state;  // 0 unread
    int8 lock;
    int32 send_time;
    std::string uuid;  // names the report when it is shared
};

// The world map.

struct pt_map_buff_data {
    int32 id;
    int32 end_time;
};

struct pt_map_player_main_info {
    int32 id;
    int16 x;
    int16 y;
    Id64 owner_id;
    std::string owner_name;
    int16 level;
    int32 dress;  // city skin, 0 none
    Id64 guild_id;
    std::string guild_title;
    std::string flag_name;
    std::string special_sign;
    std::vector<pt_map_buff_data> buffs;
};

struct pt_map_resources_info {
    int32 id;
    int16 x;
    int16 y;
    int8 sub_type;  // 1 wood, 2 food, 3 stone, 4 iron, 5 gold
    int16 level;
    Id64 owner_id;  // who gathers here
    Id64 guild_id;
    std::string guild_title;
};

struct pt_map_monster_info {
    int32 id;
    int16 x;
    int16 y;
    int32 tid;
    int8 state;
};

struct pt_map_strong_hold_info {
    int32 id;
    int16 x;
    int16 y;
    int32 tid;
    Id64 owner_id;
    std::string owner_name;
    int8 state;  // 0 its monsters defend it, 1 empty
    Id64 guild_id;
    std::string guild_title;
};

struct pt_map_guild_build_info {
    int32 id;
    int16 x;
    int16 y;
    int32 tid;
    int8 state;        // 1 garrisoned
    int8 build_state;  // 0 unfinished, 1 building, 2 finished, 3 gathering, 4 defending, 5 storage, 6 destroyed,
                       // 7 under repair, 8 damaged
    Id64 guild_id;
    std::string guild_title;
    std::string build_name;
    Id64 garrison_guild_id;
    std::vector<Id64> garrison_player_list;
};

struct pt_map_imperial_build_info {
    int32 id;
    int16 x;
    int16 y;
    int32 tid;
};

struct pt_troop_hero_data {
    int32 id;
    int16 lvl;
    int8 step;
    int8 type;  // 1 leads, 2 assists
    std::vector<pt_hero_skill_data> skill;
};

struct pt_troop_army_data {
    int32 id;  // soldier id
    int32 num;
    int32 wound;
};

// What one player has in a march or a garrison.
struct pt_troop_data {
    Id64 player_id;
    std::string player_name;
    std::vector<pt_troop_hero_data> hero_list;
    std::vector<pt_troop_army_data> army_list;
};

// A stretch of a march across the palace square.
struct pt_black_land_data {
    int16 sp_x;
    int16 sp_y;
    int16 dp_x;
    int16 dp_y;
    int32 time;  // seconds that it takes
};

struct pt_march_info {
    Id64 march_id;
    Id64 owner_id;
    std::string owner_name;
    int8 march_type;
    int8 state;
    int32 actor_obj_id;
    int8 actor_build_type;
    int16 actor_x;
    int16 actor_y;
    int32 target_obj_id;
    Id64 target_owner_id;
    int8 target_build_type;
    int8 target_build_sub_type;
    int32 target_tid;
    int16 target_x;
    int16 target_y;
    int32 start_time;
    int32 end_time;
    int32 create_time;
    Id64 team_id;  // the leader's march, none for a single march
    std::vector<pt_troop_data> troops_list;
    std::vector<pt_black_land_data> black_land_time_list;
};

// Bookmarks and rankings.

struct pt_favorite_info {
    int32 id;
    int8 type;  // 1 mark, 2 friend, 3 enemy
    int16 x;
    int16 y;
    std::string favorite_name;
    int32 time;
};

struct pt_rank_player {
    Id64 id;
    int32 index;  // place, 0 not ranked
    std::string name;
    std::string guild_title;
    std::string guild_name;
    int32 rank_value;
};

struct pt_rank_guild {
    Id64 id;
    int32 index;
    std::string name;
    std::string guild_title;
    std::string guild_name;
    int16 flag;
    std::string master_name;
    int32 rank_value;
};

struct pt_rank_guild_member {
    Id64 id;
    int32 index;
    std::string name;
    int8 position;
    int8 class_;
    int32 rank_value;
};

// Tasks and events.

struct pt_task_data {
    int32 task_id;
    int8 state;
    int32 count;  // progress
};

struct pt_activeness_award {
    int8 id;  // box id
    int8 state;
};

struct pt_yunying_info {
    int32 id;
    int8 type;   // 1 event, 2 welfare
    int32 name;  // text id
    int32 start_time;
    int32 end_time;
    int8 state;  // 0 announced, 1 open, 2 ended
    int32 panel_id;
    int32 order;
    int32 num;   // number on the badge
    int32 desc;  // text id
    int32 panel_type;
    int8 time_place;          // corner of the banner that shows the times
    std::string time_colour;  // empty grey
};

struct pt_yunying_progress_common {
    int32 id;
    int32 name;  // text id
    int32 cur_progress;
    int32 max_progress;
    int8 state;  // 0 open, 1 can be claimed, 2 claimed
    std::vector<pt_item> award_list;
    std::vector<pt_attr> jump;  // go-to links: the link id and its parameter
};

struct pt_week_month_info {
    int32 id;
    int32 name;  // text id
    int32 icon;
    int32 desc;          // text id
    int8 buy_state;      // 1 bought
    int8 get_state;      // 1 the day's award can be claimed
    int32 can_get_days;  // days that can still be claimed
    std::vector<pt_item> award_list;
    int32 money;  // price
    int32 gold;   // gold granted
    int32 order;
    std::string goods_id;
};

struct pt_exchange_item {
    int32 id;
    int8 vip_lv;  // VIP level needed
    std::vector<pt_item_num> need_list;
    std::vector<pt_item_num> target_list;
    int32 times;
    int32 total_times;
    int8 is_warn;  // 1 remind, 2 don't
};

struct pt_king_road_page_data {
    int32 id;
    int32 name;  // text id
    std::vector<pt_yunying_progress_common> task_list;
};

struct pt_king_road_day_data {
    int32 id;  // day number
    std::vector<pt_king_road_page_data> task_list;
};

struct pt_rising_award_data {
    int16 level;
    pt_item award_list;  // one item, tid 0 none
};

struct pt_rising_task_data {
    pt_yunying_progress_common task;
    int32 integral;  // points
};

struct pt_monarch_rank_info {
    Id64 player_id;
    std::string player_name;
    int32 point;
    int32 rank;
};

struct pt_monarch_winner_data {
    Id64 player_id;
    std::string player_name;
    std::string guild_name;
    int32 point;
    int32 rank;
};

struct pt_monarch_history_rank_info {
    int32 round;
    int32 time;
    std::vector<pt_monarch_winner_data> list;
};

struct pt_monarch_stage_player_data {
    Id64 player_id;
    std::string player_name;
    int32 point;
};

struct pt_monarch_stage_rank_info {
    int16 stage;
    std::vector<pt_monarch_stage_player_data> list;
};

struct pt_rescue_award_info {
    int32 id;   // box id
    int32 num;  // kills needed
    int8 state;
};

struct pt_rescue_rank_info {
    Id64 id;     // player or alliance
    int32 rank;  // 0 not ranked
    std::string name;
    std::string title;  // alliance tag
    std::string guild_name;
    int32 value;
};

struct pt_rescue_rank_reward_info {
    int32 id;
    int32 begin_id;  // first rank
    int32 end_id;    // last rank
    std::vector<pt_item_num> item_list;
};

}  // namespace corvanth
