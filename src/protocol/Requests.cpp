#include "protocol/Requests.h"

#include <algorithm>
#include <array>

#include "protocol/AccountProtocol.h"
#include "protocol/ActivityProtocol.h"
#include "protocol/BuffProtocol.h"
#include "protocol/Catalogue.h"
#include "protocol/ChatProtocol.h"
#include "protocol/Codec.h"
#include "protocol/EquipProtocol.h"
#include "protocol/GuildProtocol.h"
#include "protocol/HeroProtocol.h"
#include "protocol/ItemProtocol.h"
#include "protocol/KingProtocol.h"
#include "protocol/MailProtocol.h"
#include "protocol/MainCityProtocol.h"
#include "protocol/MiniProgramProtocol.h"
#include "protocol/RankProtocol.h"
#include "protocol/SysProtocol.h"
#include "protocol/TaskProtocol.h"
#include "protocol/TreasureMapProtocol.h"
#include "protocol/VipProtocol.h"
#include "protocol/WorldProtocol.h"

namespace corvanth {
namespace {

template <class... M>
constexpr std::array<PacketID, sizeof...(M)> IDS{M::ID...};

// And a donation of resources.
constexpr auto REPEATING = IDS<CS_QUEUE_SPEED_ITEM, CS_HERO_UP_LEVEL, CS_UP_SKILL_LEVEL, CS_PLAYER_TALENT_UPGRADE>;

constexpr auto CLAIMING =
    IDS<CS_GET_BUILD_AWARD, CS_USER_KING_SKILL, CS_DAILY_DEAL_GET,                                     //
        CS_SUBMIT_TASK, CS_SUBMIT_STORY_TASK, CS_GET_ACTIVENESS_AWARD, CS_ACTIVITY_YUNYING_AWARD,      //
        CS_WEEK_MONTH_AWARD, CS_OPEN_SERVER_CHARGE_AWARD, CS_KING_ROAD_AWARD, CS_KING_ROAD_BOX_AWARD,  //
        CS_RESCUE_GAIN_REWARD, CS_ACTIVATION_CODE_EXCHANGE, CS_GET_PRECIOUS, CS_HELP_OPEN_PRECIOUS>;

constexpr auto ASKING = IDS<CS_GET_WORLD_MAP_INFO_BY_POS, CS_WORLD_SEARCH>;

constexpr auto FREE = IDS<
    // the session
    CS_SYS_PING, CS_SYS_DATE, CS_CHECK_VERSION, CS_GM_COMMAND, CS_GM_LIST, CS_UPDATE_BULLETIN, CS_ACCOUNT_LOGIN,
    CS_ACCOUNT_PLAYER_LIST, CS_CREATE_PLAYER, CS_ACCOUNT_SELECT_PLAYER, CS_ACCOUNT_RELOGIN, CS_GUIDE_INFO,
    CS_GUIDE_COMPLETE, CS_GUIDE_DETAIL,
    // the player and his things
    CS_REQUEST_KING_ATTR, CS_BUY_MANUAL_PANEL, CS_CHECK_NAME, CS_GET_PLAYER_KING_INFO, CS_GET_PLAYER_BLACK_LIST,
    CS_CHANGE_PLAYER_BLACK_LIST, CS_UPDATE_CITY_SIGN, CS_GET_CITY_DRESS, CS_SET_CITY_DRESS, CS_VIP_INFO, CS_HERO_INFO,
    CS_USE_ITEM_LIST, CS_FORGET_SKILL_ITEM, CS_HERO_DISPLAY, CS_EQUIP_ONE_KEY_LOCK, CS_TREASURE_MAP_LOOK,
    CS_LUBAN_BOX_LOOK, CS_TASK_INFO,
    // the city
    CS_ARMY_PROMOTE_PANEL, CS_SCIENCE_TIME, CS_CITY_WALL_INFO, CS_WALL_DEFENSE, CS_PRODUCE_ADD_INFO,
    CS_CLICK_DRILL_GROUND, CS_APPOINT_INFO, CS_APPOINT_HERO, CS_CANCEL_APPOINT_HERO, CS_ONE_KEY_APPOINT,
    // shops and events
    CS_SHOP_INFO, CS_SUPER_GIFT_INFO, CS_PAY_GOODS_LIST, CS_PAY_DATA, CS_VIP_SHOP_INFO, CS_DAILY_DEAL_INFO,
    CS_ACTIVITY_YUNYING_THEME_INFO, CS_MONARCH_RANK_HISTORY, CS_MONARCH_STAGE_RANK, CS_MONARCH_RANK, CS_MY_MONARCH_RANK,
    CS_RISING_AWARD, CS_EXCHANGE_INFO, CS_EXCHANGE_WARN, CS_RESCUE_PLAYER_RANK, CS_RESCUE_GUILD_RANK,
    CS_RESCUE_GAIN_REWARD_LIST, CS_RESCUE_RANK_REWARD,
    // the world map
    CS_PLAYER_LEAVE_WORLD_MAP, CS_TROOP_ATTR, CS_GET_PLAYER_MARCH_INFO, CS_GET_GRID_INFO_BY_ID, CS_GET_SPY_INFO_BY_ID,
    CS_GET_MAP_HELP_INFO, CS_GET_GUILD_MEMBER_HELP_INFO, CS_GET_PLAYER_HELP_MARCH, CS_GET_HELP_INFO, CS_MILITARY_LIST,
    CS_MILITARY_IGNORE, CS_GET_GUILD_WAR_INFO, CS_GET_GUILD_WAR_INFO_BY_ID, CS_GET_TEAM_MARCH_INFO,
    CS_WORLD_MARCH_RETREAT, CS_REPATRIATE_HELP_MARCH, CS_TEAM_MARCH_REMOVE, CS_TEAM_MARCH_REPATRIATE,
    CS_GUILD_MARCH_RETREAT,
    // mail, chat, lists and what the server keeps
    CS_REQUEST_MAIL_LIST, CS_DELETE_MAIL, CS_LOCK_MAIL, CS_REQUEST_MAIL, CS_REQUEST_CHAT_ROOM, CS_MSG_CHAT_SEND,
    CS_REPORT_SHARE, CS_CHAT_SEND, CS_CHAT_REQUEST, CS_PLAYER_RANK_LIST, CS_GUILD_RANK_LIST, CS_RANK_PANEL,
    CS_GUILD_MEMBER_RANK_LIST, CS_FAVORITE_INFO, CS_FAVORITE, CS_UPDATE_FAVORITE, CS_DELETE_FAVORITE,
    CS_BATCH_DELETE_FAVORITE, CS_SHARE_FAVORITE, CS_GET_FORMATION, CS_SAVE_FORMATION, CS_GAME_SETTING,
    // the alliance
    CS_GUILD_LIST, CS_GUILD_APPLY, CS_GUILD_APPLY_DISPOSE, CS_MEMBER_LIST, CS_GUILD_QUIT, CS_GUILD_INFO,
    CS_MEMBER_LIST_INFO, CS_MEMBER_DELETE, CS_INVITATION_LIST, CS_MEMBER_INVITE, CS_GUILD_INVITATION_DISPOSE,
    CS_MEMBER_CLASS, CS_MEMBER_POSITION, CS_POSITION_APPLY, CS_MASTER_MAKE_OVER, CS_SETTING_GUILD_TITLE,
    CS_SETTING_GUILD_DECLARATION, CS_SETTING_LABEL, CS_SETTING_GUILD_OPENRECRUIT, CS_SETTING_GUILD_OPENRECRUIT_LIMIT,
    CS_SETTING_GUILD_CLASS_NAME, CS_SETTING_GUILD_ACCESS, CS_GUILD_FORTRESS_LIST, CS_SETTING_GUILD_FORTRESS_NAME,
    CS_GUILD_ALL_MSG_LIST, CS_SEND_GUILD_ALL_MSG, CS_GUILD_DYNAMIC, CS_ASK_HELP, CS_HELP_OTHERS, CS_HELP_ALL,
    CS_HELP_DETAIL_INFO, CS_GUILD_SCIENCE_INFO, CS_REQUEST_GUILD_ATTR, CS_GUILD_BUILD_LIST_GET, CS_GUILD_BUILD_GET,
    CS_REQUEST_STORE_PANEL, CS_GUILD_MEMBER_POS, CS_GUILD_MOVECITY_POS, CS_PRECIOUS_APPEAL, CS_TELL_GUILD_MEMBER,
    CS_RECORD_INFO, CS_GUILD_WAR_RECORD, CS_FIGHT_BACK_LIST, CS_FIGHT_BACK_INFO, CS_REQUEST_FIGHT_BACK>;

// SC_BUILD_OPERATION answers CS_BUILD_OPERATION. Those without such a reply are known by what they change: the purse or
// the bag at least, and what is named here.
struct Answers {
    PacketID request;
    std::array<PacketID, 6> messages;
};
template <class Request, class... M>
constexpr Answers ANSWERED_BY{Request::ID, {M::ID...}};

constexpr Answers FURTHER_ANSWERS[] = {
    ANSWERED_BY<CS_QUEUE_SPEED_ITEM, SC_BUILD_DATA>,
    ANSWERED_BY<CS_QUEUE_SPEED_COIN, SC_BUILD_DATA>,
    ANSWERED_BY<CS_QUEUE_SPEED_FREE, SC_BUILD_DATA>,
    ANSWERED_BY<CS_COIN_RECRUIT, SC_ARMY_RECRUIT, SC_ARMY_PANEL>,
    ANSWERED_BY<CS_COIN_PROMOTE, SC_ARMY_PROMOTE, SC_ARMY_PANEL>,
    ANSWERED_BY<CS_UNLOCK_QUEUE_COIN, SC_BUILD_QUEUE>,
    ANSWERED_BY<CS_CURE_WOUND, SC_WOUND_LIST, SC_BUILD_DATA>,
    ANSWERED_BY<CS_COIN_SCIENCE, SC_RESEARCH_SCIENCE, SC_SCIENCE_INFO>,
    ANSWERED_BY<CS_RECOVER_CITY_DEFENCE, SC_CITY_WALL_INFO, SC_BUILD_DATA>,
    ANSWERED_BY<CS_STOP_BY_COIN, SC_CITY_WALL_INFO, SC_BUFF_REMOVE>,
    ANSWERED_BY<CS_PLAYER_TALENT_UPGRADE, SC_TALENT_OPERATION, SC_PLAYER_TALENT_PANEL>,
    ANSWERED_BY<CS_ACTIVATE_TALENT_PAGE, SC_TALENT_OPERATION, SC_PLAYER_TALENT_PANEL>,
    ANSWERED_BY<CS_RESET_TALENT_PAGE, SC_TALENT_OPERATION, SC_PLAYER_TALENT_PANEL>,
    ANSWERED_BY<CS_USER_KING_SKILL, SC_UPDATE_KING_SKILL_CD>,
    ANSWERED_BY<CS_RECRUIT_HERO, SC_RECRUIT_ITEM>,
    ANSWERED_BY<CS_RECRUIT_SKILL, SC_RECRUIT_ITEM>,
    ANSWERED_BY<CS_COMPOUND_HERO, SC_COMPOUND_RESULT>,
    ANSWERED_BY<CS_SPLIT_SKILL_ONE, SC_UPDATE_SKILL_BANK_INFO>,
    ANSWERED_BY<CS_STUDY_SKILL, SC_UPDATE_SKILL_BANK_INFO, SC_HERO_UP_SKILL_INFO>,
    ANSWERED_BY<CS_UP_SKILL_LEVEL, SC_HERO_UP_SKILL_INFO>,
    ANSWERED_BY<CS_FORGET_SKILL, SC_HERO_UP_SKILL_INFO>,
    ANSWERED_BY<CS_EQUIP_OPERATION, SC_UPDATE_PLAYER_EQUIP_LIST>,
    ANSWERED_BY<CS_EQUIP_ATTR_INHERIT, SC_UPDATE_PLAYER_EQUIP_LIST>,
    ANSWERED_BY<CS_EQUIP_BATCH_SPLIT, SC_UPDATE_PLAYER_EQUIP_LIST>,
    ANSWERED_BY<CS_GET_WORLD_MAP_INFO_BY_POS, SC_WORLD_MAP_INFO>,
    ANSWERED_BY<CS_WORLD_MOVE_MAIN_CITY, SC_MAIN_CITY_CHANGE>,
    ANSWERED_BY<CS_WORLD_MARCH, SC_UPDATE_WORLD_MARCH_INFO, SC_GET_PLAYER_MARCH_INFO, SC_ARMY_PANEL>,
    ANSWERED_BY<CS_TREASURE_MAP_OPEN, SC_TREASURE_MAP_INFO>,
    ANSWERED_BY<CS_EXTRACT_MAIL, SC_UPDATE_MSG, SC_UPDATE_GUILD_MSG, SC_UPDATE_PRIVATE_MSG, SC_UPDATE_REPORT_BATTLE,
                SC_UPDATE_REPORT_MONSTER, SC_UPDATE_REPORT_RESOURCE>,
    ANSWERED_BY<CS_SUBMIT_TASK, SC_UPDATE_MAIN_TASK>,
    ANSWERED_BY<CS_GET_ACTIVENESS_AWARD, SC_DAILY_TASK_INFO>,
    ANSWERED_BY<CS_BUY_LEVEL, SC_RISING_DATA>,
    ANSWERED_BY<CS_REFRESH_TASK, SC_RISING_DATA>,
    ANSWERED_BY<CS_SETTING_GUILD_NAME, SC_SELF_GUILD_DATA>,
    ANSWERED_BY<CS_GUILD_BUILD_BUILD, SC_UPDATE_GUILD_ASSET, SC_GUILD_BUILD_LIST_GET, SC_GUILD_BUILD_LIST_REMOVE,
                SC_UPDATE_MAP_GUILD_BUILD_INFO, SC_REMOVE_WORLD_MAP_INFO>,
    ANSWERED_BY<CS_HELP_OPEN_PRECIOUS, SC_OPEN_PRECIOUS, SC_UPDATE_PRECIOUS_LIST>,
    ANSWERED_BY<CS_GET_PRECIOUS, SC_UPDATE_PRECIOUS_LIST>,
    ANSWERED_BY<CS_SHOP_REPLENISH, SC_UPDATE_GUILD_ASSET, SC_UPDATE_SHOP_INFO>,
    ANSWERED_BY<CS_FIGHT_BACK_ADD_REWARD, SC_FIGHT_BACK_ADD_MONEY>};

constexpr auto HOLDINGS = IDS<SC_KING_UPDATEATTR_INT, SC_KING_UPDATE_64_ATTR, SC_PACKAGE_UPDATE>;

// What these do depends on what they say.
RequestKind kindOf(const CS_SCIENCE_DONATE& donation) {
    constexpr int RESOURCES = 2;
    return donation.type == RESOURCES ? RequestKind::REPEATS : RequestKind::PAYS;
}
RequestKind kindOf(const CS_EQUIP_OPERATION& order) {
    constexpr int DISMANTLE = 3, UPGRADE = 4, BREAK_THROUGH = 5;
    if (order.type == UPGRADE || order.type == BREAK_THROUGH) return RequestKind::PAYS;
    return order.type == DISMANTLE ? RequestKind::CLAIMS : RequestKind::FREE;
}
// Reading what is read already changes nothing, so no answer need come.
RequestKind kindOf(const CS_EXTRACT_MAIL& order) {
    constexpr int CONVERSATIONS = 1;
    return order.type == CONVERSATIONS ? RequestKind::FREE : RequestKind::CLAIMS;
}
template <class M>
RequestKind readKind(std::string_view payload) {
    M message;
    decode(payload, message);
    return kindOf(message);
}

bool contains(const auto& ids, PacketID id) { return std::ranges::count(ids, id) > 0; }

// SC_BUILD_OPERATION is the reply to CS_BUILD_OPERATION.
bool isReply(const MessageInfo& message, const MessageInfo& request) {
    return message.fromServer() && message.name.substr(3) == request.name.substr(3);
}

bool hasReply(const MessageInfo& request) {
    return std::ranges::any_of(protocolModules(), [&](const ProtocolModule* module) {
        return std::ranges::any_of(module->messages, [&](const MessageInfo& told) { return isReply(told, request); });
    });
}

}  // namespace

RequestKind kindOf(PacketID request, std::string_view payload) {
    if (contains(FREE, request)) return RequestKind::FREE;
    if (contains(ASKING, request)) return RequestKind::ASKS;
    if (contains(CLAIMING, request)) return RequestKind::CLAIMS;
    if (contains(REPEATING, request)) return RequestKind::REPEATS;
    if (request == CS_SCIENCE_DONATE::ID) return readKind<CS_SCIENCE_DONATE>(payload);
    if (request == CS_EQUIP_OPERATION::ID) return readKind<CS_EQUIP_OPERATION>(payload);
    if (request == CS_EXTRACT_MAIL::ID) return readKind<CS_EXTRACT_MAIL>(payload);
    return RequestKind::PAYS;
}

bool isAnswer(PacketID message, PacketID request) {
    const auto further = std::ranges::find(FURTHER_ANSWERS, request, &Answers::request);
    if (further != std::end(FURTHER_ANSWERS) && contains(further->messages, message)) return true;
    const MessageInfo *told = findMessage(message), *asked = findMessage(request);
    if (!told || !asked) return false;
    return isReply(*told, *asked) || (contains(HOLDINGS, message) && !contains(ASKING, request) && !hasReply(*asked));
}

}  // namespace corvanth
