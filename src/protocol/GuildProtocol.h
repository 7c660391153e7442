// Alliances: members, settings, help, sciences, territory, treasures, shop and wanted players.
#pragma once

#include "protocol/ProtocolType.h"

namespace corvanth {

// Messages here are plain aggregates with no constructors. ID is static, so it takes no room in
// the object and brace initialisation skips it, filling the other fields in the order of their
// declaration. Reordering fields therefore changes what such an initialiser means, often without a
// compile error.
struct SC_SELF_GUILD_DATA {
    static constexpr PacketID ID{21000};
    pt_player_guild_data guild_data;
};

struct CS_GUILD_LIST {
    static constexpr PacketID ID{21001};
    // KIND can be a class constant because the search is FREE whatever its fields hold.
    // CS_SCIENCE_DONATE has a kind() method instead, since its kind depends on a field.
    static constexpr auto KIND = RequestKind::FREE;
    std::string name;  // alliance name (search text)
    std::vector<int8> label;
};

struct SC_GUILD_LIST {
    static constexpr PacketID ID{21002};
    std::vector<pt_guild_info> guild_list;
};

struct CS_GUILD_CREATE {
    static constexpr PacketID ID{21003};
    std::string name;
    std::string declaration;
    std::vector<int8> label;
};

struct SC_GUILD_CREATE {
    static constexpr PacketID ID{21004};
    int8 res;
};

struct CS_GUILD_APPLY {
    static constexpr PacketID ID{21005};
    static constexpr auto KIND = RequestKind::FREE;
    Id64 id;
};

struct SC_GUILD_APPLY {
    static constexpr PacketID ID{21006};
    // Two of the values are successes: a test for 1 alone would take an immediate joining (2) for
    // a failure, and a test for nonzero would take the failure (3) for a success.
    int8 res;  // 1 application sent, 2 joined, 3 failure
    // Repeats the alliance id, so the result can be matched to its application even when several
    // were sent in a row.
    Id64 id;
};

struct CS_GUILD_APPLY_DISPOSE {
    static constexpr PacketID ID{21007};
    static constexpr auto KIND = RequestKind::FREE;
    int8 type;  // 1 accept, 2 refuse
    Id64 player_id;
};

struct SC_GUILD_APPLY_DISPOSE {
    static constexpr PacketID ID{21008};
    int8 res;
};

struct CS_MEMBER_LIST {
    static constexpr PacketID ID{21009};
    static constexpr auto KIND = RequestKind::FREE;
};

struct SC_MEMBER_LIST {
    static constexpr PacketID ID{21010};
    std::vector<pt_guild_member_data> member_list;
};

struct SC_CLASS_LIST {
    static constexpr PacketID ID{21011};
    std::vector<pt_guild_class> class_list;
};

// Changes to a member list that the receiver already holds, unlike SC_MEMBER_LIST, which has a
// single list. Added and changed members come as full records, removed ones as bare ids.
struct SC_UPDATE_MEMBER_LIST {
    static constexpr PacketID ID{21012};
    std::vector<pt_guild_member_data> add_list;
    std::vector<pt_guild_member_data> update_list;
    std::vector<Id64> delete_list;
};

struct CS_GUILD_QUIT {
    static constexpr PacketID ID{21013};
    static constexpr auto KIND = RequestKind::FREE;
    std::string advice;              // parting words
    std::vector<int32> reason_list;  // reasons for leaving
};

struct SC_GUILD_QUIT {
    static constexpr PacketID ID{21014};
    int8 res;
};

struct CS_GUILD_INFO {
    static constexpr PacketID ID{21015};
    static constexpr auto KIND = RequestKind::FREE;
    Id64 id;
};

struct SC_GUILD_INFO {
    static constexpr PacketID ID{21016};
    pt_guild_info guild_info;
};

struct CS_MEMBER_LIST_INFO {
    static constexpr PacketID ID{21017};
    static constexpr auto KIND = RequestKind::FREE;
    Id64 id;
};

// Carries no alliance id, although CS_MEMBER_LIST_INFO asks by one. From this message alone the
// receiver cannot tell whose members these are, so it has to remember which alliance it asked
// about.
struct SC_MEMBER_LIST_INFO {
    static constexpr PacketID ID{21018};
    std::vector<pt_guild_class> class_list;
    std::vector<pt_guild_member_data> member_list;
};

struct CS_MEMBER_DELETE {
    static constexpr PacketID ID{21019};
    static constexpr auto KIND = RequestKind::FREE;
    Id64 player_id;
    std::string advice;              // words of the leader
    std::vector<int32> reason_list;  // reasons for removal
};

// Invitations.

struct pt_guild_invitation_data {
    Id64 player_id;
    int32 head;
    std::string player_name;
    int32 fight;
    int16 city_lvl;
    int16 player_lvl;
};

struct CS_INVITATION_LIST {
    static constexpr PacketID ID{21020};
    static constexpr auto KIND = RequestKind::FREE;
    std::string name;  // search text
};

// Holds the players that may be invited, found by the search text of CS_INVITATION_LIST; the two
// names differ by the word GUILD, so a search for one does not find the other.
struct SC_GUILD_INVITATION_LIST {
    static constexpr PacketID ID{21021};
    std::vector<pt_guild_invitation_data> player_list;
};

struct CS_MEMBER_INVITE {
    static constexpr PacketID ID{21022};
    static constexpr auto KIND = RequestKind::FREE;
    Id64 player_id;
};

struct SC_MEMBER_INVITE {
    static constexpr PacketID ID{21023};
    int8 res;
};

struct CS_NOTICE_INVITATION {
    static constexpr PacketID ID{21024};
};

// The type values are those of CS_GUILD_APPLY_DISPOSE, but the roles are reversed: there the
// alliance decides about a player_id, here the invited player decides about a guild_id.
struct CS_GUILD_INVITATION_DISPOSE {
    static constexpr PacketID ID{21025};
    static constexpr auto KIND = RequestKind::FREE;
    int8 type;  // 1 accept, 2 refuse
    int32 mail_id;
    Id64 guild_id;
};

struct SC_GUILD_INVITATION_DISPOSE {
    static constexpr PacketID ID{21026};
    int8 res;
};

// Members, classes and offices.

struct SC_MEMBER_DELETE {
    static constexpr PacketID ID{21027};
    int8 res;  // 1 removed, 3 refused
};

struct CS_MEMBER_CLASS {
    static constexpr PacketID ID{21028};
    static constexpr auto KIND = RequestKind::FREE;
    Id64 player_id;
    // The underscore is needed because class is a C++ keyword; the other structs of this header
    // that hold a class number spell it the same way.
    int8 class_;
};

struct SC_MEMBER_CLASS {
    static constexpr PacketID ID{21029};
    int8 res;
};

struct CS_MEMBER_POSITION {
    static constexpr PacketID ID{21030};
    static constexpr auto KIND = RequestKind::FREE;
    Id64 player_id;
    int8 position;
};

struct SC_MEMBER_POSITION {
    static constexpr PacketID ID{21031};
    int8 res;
};

struct CS_POSITION_APPLY {
    static constexpr PacketID ID{21032};
    static constexpr auto KIND = RequestKind::FREE;
    int8 position;
};

struct SC_POSITION_APPLY {
    static constexpr PacketID ID{21033};
    int8 res;
};

// One entry per office with the players who applied for it, so a player who applied for two
// offices stands in two entries.
struct pt_guild_position_apply_data {
    int8 position_id;
    std::vector<Id64> apply_list;  // players
};

struct SC_POSITION_APPLY_LIST {
    static constexpr PacketID ID{21034};
    std::vector<pt_guild_position_apply_data> position_list;
    // Holds office numbers, not player ids: with 2 and 4 in it, the player has applied for offices
    // 2 and 4. It answers that question without a search through each apply_list.
    std::vector<int8> self_list;  // offices that the player applied for
};

struct CS_MASTER_MAKE_OVER {
    static constexpr PacketID ID{21035};
    static constexpr auto KIND = RequestKind::FREE;
    Id64 player_id;
};

struct SC_MASTER_MAKE_OVER {
    static constexpr PacketID ID{21036};
    int8 res;
};

// The SC message of the same name is not the next one: it has ID 21119 and stands at the end of
// this header.
struct CS_MASTER_REPLACE {
    static constexpr PacketID ID{21037};
};

// Settings and rights.

struct CS_SETTING_GUILD_NAME {
    static constexpr PacketID ID{21038};
    std::string name;
};

struct CS_SETTING_GUILD_TITLE {
    static constexpr PacketID ID{21039};
    static constexpr auto KIND = RequestKind::FREE;
    std::string title;
};

struct CS_SETTING_GUILD_DECLARATION {
    static constexpr PacketID ID{21040};
    static constexpr auto KIND = RequestKind::FREE;
    std::string declaration;
};

struct CS_SETTING_LABEL {
    static constexpr PacketID ID{21041};
    static constexpr auto KIND = RequestKind::FREE;
    std::vector<int8> label;
};

struct CS_SETTING_GUILD_OPENRECRUIT {
    static constexpr PacketID ID{21042};
    static constexpr auto KIND = RequestKind::FREE;
    // Only the switch is sent. The limits that apply with 0 travel separately in
    // CS_SETTING_GUILD_OPENRECRUIT_LIMIT, so changing both takes two messages.
    int8 autoJoin;  // 0 joining has limits, 1 everybody joins
};

struct CS_SETTING_GUILD_OPENRECRUIT_LIMIT {
    static constexpr PacketID ID{21043};
    static constexpr auto KIND = RequestKind::FREE;
    int16 city_lvl_limit;
    int32 fight_limit;
};

struct CS_SETTING_GUILD_CLASS_NAME {
    static constexpr PacketID ID{21044};
    static constexpr auto KIND = RequestKind::FREE;
    std::vector<pt_guild_class> class_list;  // those that get a name
};

// Grouped by class: one class with all the rights listed for it. Class 2 with access 5 and 7 means
// that class 2 has the rights 5 and 7.
struct pt_guild_class_access_data {
    int8 class_;
    std::vector<int16> access;
};

struct SC_GUILD_ACCESS {
    static constexpr PacketID ID{21045};
    std::vector<pt_guild_class_access_data> access_list;
};

// Grouped the other way round from pt_guild_class_access_data: one right with several classes.
// Access_id 5 with classes 2 and 3 switches right 5 for both. The entry holds no on or off value,
// so sending it twice does not repeat a state but switches again.
struct pt_guild_access_change_data {
    int16 access_id;
    std::vector<int8> class_;  // classes whose right is switched
};

struct CS_SETTING_GUILD_ACCESS {
    static constexpr PacketID ID{21046};
    static constexpr auto KIND = RequestKind::FREE;
    std::vector<pt_guild_access_change_data> access_list;
};

struct SC_SETTING_GUILD_ACCESS {
    static constexpr PacketID ID{21047};
    int8 res;
};

struct pt_guild_fortress_data {
    int32 type;
    std::string value;  // name
};

struct CS_GUILD_FORTRESS_LIST {
    static constexpr PacketID ID{21048};
    static constexpr auto KIND = RequestKind::FREE;
};

struct SC_GUILD_FORTRESS_LIST {
    static constexpr PacketID ID{21049};
    std::vector<pt_guild_fortress_data> fortress_list;
};

struct CS_SETTING_GUILD_FORTRESS_NAME {
    static constexpr PacketID ID{21050};
    static constexpr auto KIND = RequestKind::FREE;
    // Entries are matched by type, so the list need not hold every fortress: to rename one, a
    // single entry with its type and the new name is enough.
    std::vector<pt_guild_fortress_data> fortress_list;  // those that get a name
};

// Message board and news.

struct CS_GUILD_ALL_MSG_LIST {
    static constexpr PacketID ID{21051};
    static constexpr auto KIND = RequestKind::FREE;
};

struct SC_GUILD_ALL_MSG_LIST {
    static constexpr PacketID ID{21052};
    std::vector<pt_msg_chat_data> msg_list;
};

struct CS_SEND_GUILD_ALL_MSG {
    static constexpr PacketID ID{21053};
    static constexpr auto KIND = RequestKind::FREE;
    std::string content;
};

// Brings a single message to add to the board, where SC_GUILD_ALL_MSG_LIST brings a list of them.
struct SC_UPDATE_GUILD_ALL_MSG {
    static constexpr PacketID ID{21054};
    pt_msg_chat_data msg;
};

struct pt_guild_dynamic_data {
    int32 id;
    int8 type;
    int32 time;
    std::vector<pt_language_params> params;
};

struct CS_GUILD_DYNAMIC {
    static constexpr PacketID ID{21055};
    static constexpr auto KIND = RequestKind::FREE;
    int8 type;
};

struct SC_GUILD_DYNAMIC {
    static constexpr PacketID ID{21056};
    // Repeats the type of the request, so the receiver knows which news list to fill, even if the
    // player has switched to another one meanwhile or the list is empty.
    int8 type;
    std::vector<pt_guild_dynamic_data> dynamic_list;
};

// Mutual help.

struct pt_guild_help_data {
    // Since a land id can be the same for two players, id alone does not name a help request;
    // player_id belongs to the key, and CS_HELP_OTHERS sends both.
    int32 id;  // for a building its land id
    Id64 player_id;
    std::string player_name;
    int32 head;
    int8 type;
    std::vector<int32> params;
    int16 count;
    int16 maxCount;
    // A saving per help, not a total: with 60 here, three helps take off 180 seconds.
    int32 reduce_seconds;  // by each help
};

struct CS_ASK_HELP {
    static constexpr PacketID ID{21057};
    static constexpr auto KIND = RequestKind::FREE;
    int8 type;
    // An int8, while the id that holds the land id in pt_guild_help_data is an int32. Values above
    // 127 do not fit here, so a larger land id would be changed on the way.
    int8 land_id;
};

struct CS_HELP_OTHERS {
    static constexpr PacketID ID{21058};
    static constexpr auto KIND = RequestKind::FREE;
    int32 id;
    Id64 player_id;
};

struct CS_HELP_ALL {
    static constexpr PacketID ID{21059};
    static constexpr auto KIND = RequestKind::FREE;
};

struct CS_HELP_DETAIL_INFO {
    static constexpr PacketID ID{21060};
    static constexpr auto KIND = RequestKind::FREE;
};

struct SC_HELP_INFO_LIST {
    static constexpr PacketID ID{21061};
    std::vector<pt_guild_help_data> help_list;
};

// A short notice without the requests themselves. With refresh at 1 an open help screen needs the
// full list of SC_HELP_INFO_LIST; num alone is enough for a counter.
struct SC_HELP_SAMPLE_INFO {
    static constexpr PacketID ID{21062};
    int32 num;     // requests that the player can help
    int8 refresh;  // 1 the help screen is out of date
};

// Sciences, donations and funds.

struct pt_guild_science_data {
    int32 id;
    int16 level;
    int8 state;
    // Counts within the current level only, so it cannot be compared between sciences without
    // looking at level as well.
    int32 value;  // donations at this level
};

struct CS_GUILD_SCIENCE_INFO {
    static constexpr PacketID ID{21063};
    static constexpr auto KIND = RequestKind::FREE;
};

struct SC_GUILD_SCIENCE_INFO {
    static constexpr PacketID ID{21064};
    std::vector<pt_guild_science_data> science_list;
    // Read this before end_time: with 0 nothing is being researched, and there is no end to count
    // down to.
    int32 research_id;  // 0 none
    int32 end_time;
    std::vector<int32> recommend_list;
};

struct CS_RESEARCH_GUILD_SCIENCE {
    static constexpr PacketID ID{21065};
    int32 id;
};

// Carries the research fields of SC_GUILD_SCIENCE_INFO again but not its science_list, so the
// receiver keeps the levels and donations it already has.
struct SC_RESEARCH_GUILD_SCIENCE {
    static constexpr PacketID ID{21066};
    int8 res;
    int32 research_id;
    int32 end_time;
    std::vector<int32> recommend_list;
};

struct CS_SCIENCE_DONATE {
    static constexpr PacketID ID{21067};
    // Type 2 gives REPEATS; every other value, not just 1, gives PAYS, so a new donation type
    // counts as a payment until it is handled here. The method reads type, which has no default
    // value, so type must be set before kind() is called.
    RequestKind kind() const { return type == 2 ? RequestKind::REPEATS : RequestKind::PAYS; }
    int32 id;
    int8 type;  // 1 coins, 2 resources
};

struct SC_SCIENCE_DONATE {
    static constexpr PacketID ID{21068};
    int8 res;
    // A factor, not an extra amount: with 3, a donation worth 10 counts as 30, and 1 leaves it
    // unchanged.
    int32 crit;  // multiplies the donation
    int32 id;
};

struct SC_UPDATE_SCIENCE_DONATE {
    static constexpr PacketID ID{21069};
    std::vector<pt_guild_science_data> science_list;
};

struct CS_RECOVER_DONATE_FULL {
    static constexpr PacketID ID{21070};
};

struct SC_RECOVER_DONATE_FULL {
    static constexpr PacketID ID{21071};
    int8 res;
};

struct CS_REQUEST_GUILD_ATTR {
    static constexpr PacketID ID{21072};
    static constexpr auto KIND = RequestKind::FREE;
};

// Bonuses in hundredths of a percent.
struct SC_REQUEST_GUILD_ATTR {
    static constexpr PacketID ID{21073};
    // With the unit above, a value of 250 is 2.5 percent and 10000 is 100 percent. The unit
    // belongs to this message, not to pt_attr, which also carries stored resources elsewhere.
    std::vector<pt_attr> attr_list;
};

struct SC_UPDATE_GUILD_ASSET {
    static constexpr PacketID ID{21074};
    int32 guild_integral;
};

// Territory: buildings, their garrisons and the warehouse.

struct pt_guild_build_data {
    int32 build_id;
    std::string build_name;
    int16 x;
    int16 y;
    int32 build_value;
    int8 status;
    int8 is_open;
};

struct CS_GUILD_BUILD_LIST_GET {
    static constexpr PacketID ID{21075};
    static constexpr auto KIND = RequestKind::FREE;
    int8 type;  // 1 fortress, 2 super ore, 3 defence, 4 storehouse
};

struct SC_GUILD_BUILD_LIST_GET {
    static constexpr PacketID ID{21076};
    std::vector<pt_guild_build_data> build_list;
};

struct SC_GUILD_BUILD_LIST_REMOVE {
    static constexpr PacketID ID{21077};
    std::vector<int32> ids;
};

// Sends no building id, so both placing and pulling down are described by tid and position. As x
// and y have the same type, swapping them in an initialiser compiles and names another place.
struct CS_GUILD_BUILD_BUILD {
    static constexpr PacketID ID{21078};
    int32 tid;
    int16 x;
    int16 y;
    int8 type;  // 1 place, 2 pull down
};

struct pt_guild_build_troop_data {
    Id64 march_id;
    Id64 owner_id;
    std::string owner_name;
    int32 owner_head;
    int32 create_time;
    int8 state;
    Id64 master_id;
    std::string guild_name;
    std::vector<pt_troop_data> troops_list;
};

struct pt_guild_store_data {
    Id64 owner_id;
    std::string owner_name;
    int32 owner_head;
    int32 create_time;
    std::vector<pt_attr> res_list;
};

struct CS_GUILD_BUILD_GET {
    static constexpr PacketID ID{21079};
    static constexpr auto KIND = RequestKind::FREE;
    int32 id;  // world object id
};

// Brings tid but not the world object id that CS_GUILD_BUILD_GET asked with, so two buildings of
// the same tid cannot be told apart by this message alone.
struct SC_GUILD_BUILD_TROOPS {
    static constexpr PacketID ID{21080};
    int32 tid;
    // Unlike the res_list in each store_list entry, these values are fractions: 10000 stands for 1
    // and 500 for 0.05.
    std::vector<pt_attr> info_list;  // speeds in ten-thousandths
    std::vector<pt_guild_build_troop_data> troop_list;
    std::vector<pt_guild_store_data> store_list;
};

struct CS_GUILD_MARCH_RETREAT {
    static constexpr PacketID ID{21081};
    static constexpr auto KIND = RequestKind::FREE;
    // The march_id of a garrison entry in SC_GUILD_BUILD_TROOPS; owner_id and master_id there are
    // also Id64, so the compiler does not notice if one of them is put here.
    Id64 march_id;
};

struct CS_REQUEST_STORE_PANEL {
    static constexpr PacketID ID{21082};
    static constexpr auto KIND = RequestKind::FREE;
};

struct SC_REQUEST_STORE_PANEL {
    static constexpr PacketID ID{21083};
    std::vector<pt_attr> res_list;
    int32 today_store;
    int32 today_limit;
};

struct pt_guild_member_pos_data {
    int16 posX;
    int16 posY;
    int8 type;  // 1 a member's city, 2 a fortress
    Id64 member_id;
};

struct CS_GUILD_MEMBER_POS {
    static constexpr PacketID ID{21084};
    static constexpr auto KIND = RequestKind::FREE;
};

struct SC_GUILD_MEMBER_POS {
    static constexpr PacketID ID{21085};
    std::vector<pt_guild_member_pos_data> pos_list;
};

struct CS_GUILD_MOVECITY_POS {
    static constexpr PacketID ID{21086};
    static constexpr auto KIND = RequestKind::FREE;
};

struct SC_GUILD_MOVECITY_POS {
    static constexpr PacketID ID{21087};
    int16 x;
    int16 y;
};

// Treasure hall.

struct pt_guild_precious_data {
    // Part of the key: SC_UPDATE_PRECIOUS_LIST finds entries by type and id together, so id 7
    // under type 1 and id 7 under type 3 are different entries.
    int8 type;  // 1 to open, 2 the player's, 3 to help with
    int32 id;
    int8 quality;
    int32 precious_id;
    int16 build_lv;
    int32 end_time;
    int8 state;
    int32 help_end_time;
    int32 vanish_time;
    std::string opener_name;
    int32 opener_head;
    std::string helper_name;
};

struct SC_GUILD_PRECIOUS_INFO {
    static constexpr PacketID ID{21088};
    int32 refresh_end_time;
    int32 open_count;
    int32 free_open_time;
    int32 help_count;
    int32 refresh_count;
    std::vector<pt_guild_precious_data> precious_list;
};

struct SC_UPDATE_PRECIOUS_LIST {
    static constexpr PacketID ID{21089};
    std::vector<pt_guild_precious_data> add_list;
    std::vector<pt_guild_precious_data> update_list;
    // Full records, not bare ids as in the other delete lists of this header, because one number
    // would not tell the type. Only type and id need to be read.
    std::vector<pt_guild_precious_data> delete_list;  // known by type and id
};

struct CS_REFRESH_PRECIOUS_LIST {
    static constexpr PacketID ID{21090};
};

// Brings the new counter and time but no treasures, so handling this message alone does not change
// the list on the screen.
struct SC_REFRESH_PRECIOUS_LIST {
    static constexpr PacketID ID{21091};
    int32 refresh_count;
    int32 refresh_end_time;
};

struct CS_OPEN_PRECIOUS {
    static constexpr PacketID ID{21092};
    int32 id;
};

struct SC_OPEN_PRECIOUS {
    static constexpr PacketID ID{21093};
    // Not the numbering of pt_guild_precious_data: helping is 2 here, while a treasure to help
    // with has type 3 there.
    int8 type;  // 1 open, 2 help
    int8 res;
    // What it counts depends on type: 1 means openings, as open_count in SC_GUILD_PRECIOUS_INFO,
    // and 2 means helps, as help_count. Storing it without looking at type would overwrite the
    // wrong counter.
    int32 count;  // of that kind
    int32 free_open_time;
};

struct CS_HELP_OPEN_PRECIOUS {
    static constexpr PacketID ID{21094};
    static constexpr auto KIND = RequestKind::CLAIMS;
    int32 id;
};

struct CS_HELP_SPEED_UP {
    static constexpr PacketID ID{21095};
    int32 id;
};

struct CS_GET_PRECIOUS {
    static constexpr PacketID ID{21096};
    static constexpr auto KIND = RequestKind::CLAIMS;
    int32 id;
};

struct CS_PRECIOUS_APPEAL {
    static constexpr PacketID ID{21097};
    static constexpr auto KIND = RequestKind::FREE;
    int32 id;
};

// Alliance shop.

struct pt_guild_shop_item {
    int32 id;
    int32 num;
    int32 sort;
    int32 item_tid;
    int32 price;        // in the player's alliance points
    // Two currencies stand side by side: a player who buys pays price from his own points, while
    // restocking costs union_price from the alliance funds. The two amounts must not be compared
    // or added.
    int32 union_price;  // of new stock, in alliance funds
};

struct SC_GUILD_SHOP_INFO {
    static constexpr PacketID ID{21098};
    std::vector<pt_guild_shop_item> item_list;
};

// Same layout as SC_GUILD_SHOP_INFO, so only the ID tells an update from the first list. It has no
// list of removals.
struct SC_UPDATE_SHOP_INFO {
    static constexpr PacketID ID{21099};
    std::vector<pt_guild_shop_item> item_list;
};

struct CS_GUILD_SHOP_BUY {
    static constexpr PacketID ID{21100};
    int32 id;
    int32 num;
};

// Has the fields of CS_GUILD_SHOP_BUY but orders new stock for the shop instead of goods for the
// player, so the two are easily confused where they are filled in.
struct CS_SHOP_REPLENISH {
    static constexpr PacketID ID{21101};
    int32 id;
    int32 num;
};

// Asks the leaders for new stock.
struct CS_TELL_GUILD_MEMBER {
    static constexpr PacketID ID{21102};
    static constexpr auto KIND = RequestKind::FREE;
    int32 id;
};

struct pt_guild_shop_record_data {
    int32 id;
    std::string buyer;
    int32 num;
    int32 time;
};

struct CS_RECORD_INFO {
    static constexpr PacketID ID{21103};
    static constexpr auto KIND = RequestKind::FREE;
};

struct SC_RECORD_INFO {
    static constexpr PacketID ID{21104};
    // The records do not say whether they are purchases or restockings; only the list they stand
    // in does, so merging the lists loses that.
    std::vector<pt_guild_shop_record_data> buy_list;
    std::vector<pt_guild_shop_record_data> replenish_list;
};

// War records and wanted players.

struct pt_guild_war_record_data {
    int32 id;
    std::string we_name;
    int32 we_head_id;
    std::string enemy_name;
    std::string enemy_guild_title;
    int32 enemy_head_id;
    int8 battle_state;  // 1 our member attacked
    // Seen from our side, as is battle_state, and independent of it: battle_state 1 with another
    // value here is an attack by our member that he did not win.
    int8 result_state;  // 1 our member won
    int32 battle_time;
    // One line can stand for several battles, so a total is the sum of count, not the number of
    // lines: lines with 1 and 4 make five battles.
    int32 count;  // battles that this line stands for
};

struct CS_GUILD_WAR_RECORD {
    static constexpr PacketID ID{21105};
    static constexpr auto KIND = RequestKind::FREE;
    // The request names no page number or last record, so the position in the list has to be
    // remembered by the side that answers, and 0 starts again from the top.
    int8 type;  // 0 first page, 1 next page, 2 no more
};

struct SC_GUILD_WAR_RECORD {
    static constexpr PacketID ID{21106};
    std::vector<pt_guild_war_record_data> record_list;
};

struct pt_wanted_data {
    int32 reward_money;
    std::string name;
    std::string guild_title;
    int32 head_id;
    Id64 player_id;
    int8 lvl;
    std::vector<Id64> member_list;  // whom he attacked
};

// A member who may strike back.
struct pt_wanted_actor_data {
    Id64 actor_id;
    int8 lvl;
};

struct CS_FIGHT_BACK_LIST {
    static constexpr PacketID ID{21107};
    static constexpr auto KIND = RequestKind::FREE;
};

struct SC_FIGHT_BACK_LIST {
    static constexpr PacketID ID{21108};
    std::vector<pt_wanted_data> wanted_list;
    std::vector<pt_wanted_actor_data> actor_list;
};

struct SC_UPDATE_FIGHT_BACK_LIST {
    static constexpr PacketID ID{21109};
    std::vector<pt_wanted_data> add_list;
    std::vector<pt_wanted_data> update_list;
    // Ids of the wanted players, matched with player_id in pt_wanted_data; the members in
    // member_list are Id64 too, but are those he attacked.
    std::vector<Id64> delete_list;
};

struct SC_UPDATE_ACTOR_LIST {
    static constexpr PacketID ID{21110};
    std::vector<pt_wanted_actor_data> add_list;
    std::vector<pt_wanted_actor_data> update_list;
    // These are actor_id values of members who may strike back, not wanted players as in the
    // delete_list of SC_UPDATE_FIGHT_BACK_LIST.
    std::vector<Id64> delete_list;
};

struct pt_wanted_reward_data {
    Id64 player_id;
    int32 money;
};

struct CS_FIGHT_BACK_INFO {
    static constexpr PacketID ID{21111};
    static constexpr auto KIND = RequestKind::FREE;
    Id64 player_id;
};

struct SC_FIGHT_BACK_INFO {
    static constexpr PacketID ID{21112};
    Id64 player_id;
    int32 cur_point;
    int32 max_point;
    std::vector<pt_wanted_reward_data> add_reward_list;
};

// Names the wanted player but no amount, so the sender cannot choose how much is added to the
// reward.
struct CS_FIGHT_BACK_ADD_REWARD {
    static constexpr PacketID ID{21113};
    Id64 player_id;
};

struct SC_FIGHT_BACK_ADD_MONEY {
    static constexpr PacketID ID{21114};
    int32 money;
};

struct CS_REQUEST_FIGHT_BACK {
    static constexpr PacketID ID{21115};
    static constexpr auto KIND = RequestKind::FREE;
    Id64 player_id;
};

struct SC_REQUEST_FIGHT_BACK {
    static constexpr PacketID ID{21116};
    int16 x;
    int16 y;
    int16 other_x;
    int16 other_y;
    // Any value besides 1 and 3, including 0 and 2, leads to the offer, and only then is the place
    // in other_x and other_y the target. With 1 or 3 the target is x and y.
    int8 type;  // 1 go to the first place and select it, 3 go there, else offer to go to the other
};

struct SC_MASTER_REPLACE {
    static constexpr PacketID ID{21119};
    int8 res;
};

}  // namespace corvanth
