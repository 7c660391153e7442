/*
 * Decides whether a message counts as the answer to a request, by three tests from the surest to
 * the weakest. First comes the table of answers named by hand, then the reply of the same name,
 * and last a change of the purse or the bag. That last test holds only for requests without a
 * reply of their own name, as such changes can have other causes. Nothing is remembered between
 * calls: the two ids and the constant tables decide.
 */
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

// Sized by its arguments, so unlike the fixed array in Answers it has no spare slots for contains
// to compare.
template <class... M>
constexpr std::array<PacketID, sizeof...(M)> IDS{M::ID...};

// SC_BUILD_OPERATION answers CS_BUILD_OPERATION. Those without such a reply are known by what they change: the purse or
// the bag at least, and what is named here.
struct Answers {
    PacketID request;
    // Room for the longest row, CS_EXTRACT_MAIL with six; a seventh message doesn't compile until
    // this grows. Shorter rows leave value-initialized ids behind, which contains compares too, so
    // no real message may have that id.
    std::array<PacketID, 6> messages;
};
// Takes the message types rather than numbers: a renumbered message is followed by itself, and a
// misspelt one doesn't compile.
template <class Request, class... M>
constexpr Answers ANSWERED_BY{Request::ID, {M::ID...}};

// The lookup stops at the first row of a request, so all its messages belong in one row. A row
// adds to the reply of the same name and doesn't replace it: CS_WORLD_MARCH is answered by
// SC_ARMY_PANEL, but also by SC_WORLD_MARCH.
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

bool contains(const auto& ids, PacketID id) { return std::ranges::count(ids, id) > 0; }

// SC_BUILD_OPERATION is the reply to CS_BUILD_OPERATION.
bool isReply(const MessageInfo& message, const MessageInfo& request) {
    // Without the check of the sender a request would match itself, as the names are compared
    // without their first three characters. Names must have at least those three, or substr
    // throws.
    return message.fromServer() && message.name.substr(3) == request.name.substr(3);
}

// Searches the messages of all modules, since nothing ties a reply to the module of its request.
bool hasReply(const MessageInfo& request) {
    return std::ranges::any_of(protocolModules(), [&](const ProtocolModule* module) {
        return std::ranges::any_of(module->messages, [&](const MessageInfo& told) { return isReply(told, request); });
    });
}

}  // namespace

bool isAnswer(PacketID message, PacketID request) {
    const auto further = std::ranges::find(FURTHER_ANSWERS, request, &Answers::request);
    // A request with a row goes on to the other tests when the row doesn't name the message.
    if (further != std::end(FURTHER_ANSWERS) && contains(further->messages, message)) return true;
    const MessageInfo *told = findMessage(message), *asked = findMessage(request);
    // An id that the catalogue doesn't know answers nothing, and nothing answers it, unless the
    // table has matched already.
    if (!told || !asked) return false;
    // CS_GET_WORLD_MAP_INFO_BY_POS is only a question and has no reply of its own name, so without
    // the exception any change of the purse would pass for its answer. hasReply stands last
    // because it walks through every module.
    return isReply(*told, *asked) ||
           (contains(HOLDINGS, message) && request != CS_GET_WORLD_MAP_INFO_BY_POS::ID && !hasReply(*asked));
}

}  // namespace corvanth
