// The mail box: conversations, mail and reports.
// Mail kinds: 1 private, 2 alliance, 3 activity, 4 system, 5 battle, 6 resource, 7 monster and 8 activity reports.
#pragma once

#include "protocol/ProtocolType.h"

namespace corvanth {

// Mail travels in three ways: as whole lists of one kind, as updates that bring new or changed
// entries, and as a single mail or report in full. Kinds with the same shape share a message and
// are told apart by its type field, while conversations, battle, monster and resource reports have
// entry records of their own. A list message and its matching update use the same entry record, so
// a change to that record alters both. Fields are sent in the order they are declared, which makes
// that order part of the format.
struct SC_MAIL_LIST {
    static constexpr PacketID ID{17001};
    std::vector<pt_mail_list_data> mail_list;
};

struct CS_REQUEST_MAIL_LIST {
    static constexpr PacketID ID{17002};
    static constexpr auto KIND = RequestKind::FREE;
    int8 type;
};

struct CS_DELETE_MAIL {
    static constexpr PacketID ID{17003};
    static constexpr auto KIND = RequestKind::FREE;
    int8 type;
    std::vector<int32> ids;
};

// The deleted ids are listed again, so the receiver can go by these and need not rely on the ids
// it asked for.
struct SC_DELETE_MAIL {
    static constexpr PacketID ID{17004};
    int8 type;
    std::vector<int32> delete_ids;  // ids of deleted mail
};

// The kind depends on the content, so this request has a kind() method in place of a KIND
// constant. requestKind decodes the bytes into a message and then asks it: type 1 gives FREE, type
// 4 gives CLAIMS. A KIND constant added here would be found first, and kind() would no longer be
// called.
struct CS_EXTRACT_MAIL {
    static constexpr PacketID ID{17005};
    // Reading a conversation that is read already changes nothing, so no answer need come.
    RequestKind kind() const { return type == 1 ? RequestKind::FREE : RequestKind::CLAIMS; }
    int8 type;               // 1 conversations
    std::vector<int32> ids;  // mail ids whose attachments are collected
};

struct CS_LOCK_MAIL {
    static constexpr PacketID ID{17006};
    static constexpr auto KIND = RequestKind::FREE;
    int8 type;
    int8 state;  // 1 keep (lock), 2 release
    int32 id;
};

struct CS_REQUEST_MAIL {
    static constexpr PacketID ID{17007};
    static constexpr auto KIND = RequestKind::FREE;
    int8 type;
    int32 id;
    int8 source;  // 1 ordinary reading, 2 viewing a shared report
};

struct SC_UPDATE_MSG {
    static constexpr PacketID ID{17008};
    int8 type;  // 2 alliance, 3 activity, 4 system
    int16 unread_mail;
    int16 mail_num;
    std::vector<pt_msg_data> msg_data_list;
};

// Two mail kinds share this message and its entry record, so the receiver has to look at type to
// know which box the counts belong to.
struct SC_UPDATE_REPORT_BATTLE {
    static constexpr PacketID ID{17009};
    int8 type;  // 5 battle reports, 8 activity reports
    int16 unread_report;
    int16 report_num;
    std::vector<pt_battle_report_data> report_list;
};

// Private conversations.

struct pt_conversation_data {
    int32 chat_id;
    Id64 player_id;  // the other player
    std::string player_name;
    std::string guild_title;
    int32 unread_num;
    int32 create_time;
    // A list inside a list entry: the memory of both levels is taken from the same 64 MiB
    // allowance in Input, and reading is refused once that is used up.
    std::vector<pt_msg_chat_data> chat_list;
};

// The answer is the conversation, in SC_UPDATE_PRIVATE_MSG.
struct CS_REQUEST_CHAT_ROOM {
    static constexpr PacketID ID{17010};
    static constexpr auto KIND = RequestKind::FREE;
    Id64 player_id;
};

// Text is addressed by chat_id, while CS_REQUEST_CHAT_ROOM asks by player. A sender who knows only
// the player gets the chat_id from the conversation that request brings.
struct CS_MSG_CHAT_SEND {
    static constexpr PacketID ID{17011};
    static constexpr auto KIND = RequestKind::FREE;
    int32 chat_id;
    std::string content;
};

// Unlike the other updates this has no unread count of its own; each conversation carries its own
// in unread_num.
struct SC_UPDATE_PRIVATE_MSG {
    static constexpr PacketID ID{17012};
    int8 type;
    int16 mail_num;
    std::vector<pt_conversation_data> msg_data_list;
};

// New and changed mail.

struct pt_monster_army_data {
    int32 fight;  // power lost
    int32 army_num;
    int32 wound_num;
    int32 live_num;
};

struct pt_monster_report_data {
    int32 id;
    int8 res;  // 1 won, 2 lost
    int32 monster_tid;
    int16 x;
    int16 y;
    // A single record is written in place with its own head. Its two bits in the outer head stay 0
    // and say nothing, so even an all-zero record takes one byte here.
    pt_monster_army_data army_info;
    std::vector<pt_item> first_item_list;  // for the first victory
    std::vector<pt_item> item_list;
    int32 send_time;
    std::string uuid;
};

struct pt_resource_report_data {
    int32 id;
    int8 subtype;
    int16 lvl;
    int16 x;
    int16 y;
    int32 begin_time;
    int32 end_time;
    std::vector<pt_item> item_list;
    int32 send_time;
};

// Field for field the same as SC_UPDATE_MSG, so only the ID separates the two.
struct SC_UPDATE_GUILD_MSG {
    static constexpr PacketID ID{17013};
    int8 type;
    int16 unread_mail;
    int16 mail_num;
    std::vector<pt_msg_data> msg_data_list;
};

struct SC_UPDATE_REPORT_MONSTER {
    static constexpr PacketID ID{17014};
    int8 type;
    int16 unread_report;
    int16 report_num;
    std::vector<pt_monster_report_data> report_list;
};

struct SC_UPDATE_REPORT_RESOURCE {
    static constexpr PacketID ID{17015};
    int8 type;
    int16 unread_report;
    int16 report_num;
    std::vector<pt_resource_report_data> report_list;
};

// The lists, one kind each, as CS_REQUEST_MAIL_LIST asks for them.

struct SC_MSG_LIST {
    static constexpr PacketID ID{17016};
    int8 type;
    int16 mail_num;
    std::vector<pt_msg_data> msg_data_list;
};

struct SC_MSG_GUILD_LIST {
    static constexpr PacketID ID{17017};
    int8 type;
    int16 mail_num;
    std::vector<pt_msg_data> msg_data_list;
};

struct SC_MSG_PRIVATE_LIST {
    static constexpr PacketID ID{17018};
    int8 type;
    int16 mail_num;
    std::vector<pt_conversation_data> msg_data_list;
};

// The list messages leave out the unread count that the matching report updates carry.
struct SC_REPORT_LIST_BATTLE {
    static constexpr PacketID ID{17019};
    int8 type;
    int16 report_num;
    std::vector<pt_battle_report_data> report_list;
};

struct SC_REPORT_LIST_MONSTER {
    static constexpr PacketID ID{17020};
    int8 type;
    int16 report_num;
    std::vector<pt_monster_report_data> report_list;
};

struct SC_REPORT_LIST_RESOURCE {
    static constexpr PacketID ID{17021};
    int8 type;
    int16 report_num;
    std::vector<pt_resource_report_data> report_list;
};

// One mail in full, as CS_REQUEST_MAIL asks for it.

struct SC_MSG {
    static constexpr PacketID ID{17022};
    int32 id;
    int32 tid;
    int8 type;  // 3 activity, 4 system
    int8 attach_state;
    int8 lock;
    int32 send_time;
    std::string sender;
    std::string title;
    std::string sub_title;
    std::string content_title;
    std::string content;
    std::vector<pt_item> attach_list;
    std::vector<pt_string_attr> extra_list;
    std::vector<pt_language_params> param;
};

struct pt_guild_msg_player_data {
    Id64 player_id;
    std::string player_name;
    int8 pos;
    // The underscore is there because class is a keyword. Field names are not written to the wire,
    // so it has no effect on the bytes.
    int8 class_;
    int8 type;  // ranking kind
    std::vector<int32> params;
};

struct pt_guild_msg_guild_data {
    Id64 guild_id;
    std::string guild_name;
    int16 flag;
    int32 fight;
    int16 member_num;
    int16 max_member;
};

struct SC_GUILD_MSG {
    static constexpr PacketID ID{17023};
    int32 id;
    int32 tid;
    // This numbering is its own and not that of the mail kinds: 4 is a ranking here but system
    // mail in SC_MSG.
    int8 type;  // 1 notice, 2 invitation, 3 exit notice, 4 ranking
    std::vector<pt_guild_msg_player_data> player_list;
    // Present whatever the type. With all six fields zero or empty it still costs its head of (6 +
    // 3) / 4 = 2 bytes.
    pt_guild_msg_guild_data guild;
    std::vector<pt_item> attach_list;
    std::vector<pt_language_params> param;
    std::string sender;
    std::string title;
    std::string sub_title;
    std::string content_title;
    std::string content;
};

// Zero amounts take no bytes beyond the head. With 300 wood and nothing else the record is 3
// bytes: one of head and two for the number, as 300 is above 255.
struct pt_report_resource_data {
    int32 wood;
    int32 food;
    int32 stone;
    int32 iron;
};

struct pt_fight_army_data {
    int32 id;  // soldier id
    int32 num;
    int32 kill_num;
    int32 wound_num;
    int32 dead_num;
    int32 dead_to_wound;
};

struct pt_fight_result_data {
    int32 fight;  // power lost
    int32 army_num;
    int32 dead_num;
    int32 wound_num;
    int32 live_num;
    int32 trap_dec;
    int32 dead_to_wound;
    int32 wound_to_live;
};

struct pt_fight_help_data {
    std::string name;
    std::vector<pt_troop_hero_data> hero_list;
    std::vector<pt_fight_army_data> army_list;
};

struct pt_fight_side_data {
    // No field of this record tells which of the two it is, so the reader needs to know from
    // elsewhere.
    Id64 id;  // of the player, or the monster's template
    std::string name;
    std::string guild_name;
    int16 x;
    int16 y;
    std::vector<pt_troop_hero_data> hero_list;
    std::vector<pt_fight_army_data> army_list;
    pt_fight_result_data army_res;
    // A bonus of 12.5 percent is therefore 1250.
    std::vector<pt_attr> attr_list;  // bonuses in hundredths of a percent
    std::vector<pt_fight_help_data> help_list;
};

struct SC_FIGHT_REPORT {
    static constexpr PacketID ID{17024};
    int32 id;
    int8 sub_type;  // fought over 1 a city, 2 a resource, 3 another place
    int16 x;
    int16 y;
    pt_report_resource_data get_res;
    pt_fight_side_data attack_data;
    pt_fight_side_data defend_data;
};

// The first seven fields have the same types and order as in SC_FIGHT_REPORT, but the first is a
// tid and not a mail id. Only send_time is added, at the end.
struct SC_FIGHT_REPORT_SHARE {
    static constexpr PacketID ID{17025};
    int32 tid;
    int8 sub_type;
    int16 x;
    int16 y;
    pt_report_resource_data get_res;
    pt_fight_side_data attack_data;
    pt_fight_side_data defend_data;
    int32 send_time;
};

// Soldiers and traps share one list, and only the id tells them apart.
struct pt_spy_army_data {
    int32 id;  // soldier or trap id
    int32 num;
};

struct pt_spy_help_data {
    std::string name;
    int16 main_city_lvl;
    std::vector<pt_troop_hero_data> hero_list;
    std::vector<pt_spy_army_data> army_list;
};

struct pt_spy_build_data {
    int8 type;
    int8 lvl;
};

struct SC_SPY_REPORT {
    static constexpr PacketID ID{17026};
    int32 id;
    Id64 player_id;
    std::string name;
    int16 pos_x;
    int16 pos_y;
    int16 beacon_lv;  // watchtower level
    int32 city_defense;
    int32 max_city_defense;
    pt_report_resource_data resource_res;
    std::vector<pt_troop_hero_data> hero_list;
    std::vector<pt_spy_army_data> army_list;
    std::vector<pt_spy_help_data> help_list;
    std::vector<pt_spy_build_data> build_list;
    std::vector<pt_attr> science_list;
};

// The first fourteen fields match SC_SPY_REPORT in type, and five more follow. The head grows from
// 4 to 5 bytes with them, so the bytes of one message cannot be read as the other.
struct SC_SPY_REPORT_SHARE {
    static constexpr PacketID ID{17027};
    int32 tid;
    Id64 player_id;
    std::string name;
    int16 pos_x;
    int16 pos_y;
    int16 beacon_lv;
    int32 city_defense;
    int32 max_city_defense;
    pt_report_resource_data resource_res;
    std::vector<pt_troop_hero_data> hero_list;
    std::vector<pt_spy_army_data> army_list;
    std::vector<pt_spy_help_data> help_list;
    std::vector<pt_spy_build_data> build_list;
    std::vector<pt_attr> science_list;
    int8 map_type;
    std::string actor_name;
    int16 actor_lvl;
    int16 target_lvl;
    int32 send_time;
};

struct SC_HOSPITAL_REPORT {
    static constexpr PacketID ID{17028};
    int32 id;
    int32 wound_num;
    int32 dead_num;
};

// Only a reference to the report is sent, made of its kind and its mail id, not the report itself.
struct CS_REPORT_SHARE {
    static constexpr PacketID ID{17050};
    static constexpr auto KIND = RequestKind::FREE;
    int8 type;
    int32 id;  // mail id
};

}  // namespace corvanth
