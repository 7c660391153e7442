// Numbers that the whole game shares: money, login, limits.
#pragma once

#include <array>
#include <string_view>

namespace corvanth {

enum LoginStatus { LOGIN_STATUS_OFFLINE = 1, LOGIN_STATUS_ONLINE, LOGIN_STATUS_DISCONNECT };
enum KickReason {
    KICKED_ELSEWHERE = 1,  // somebody logged in with the same account
    KICKED_BY_KEEPER,
    KICKED_SERVERS_CHANGE = 5,  // for maintenance, as is the last one; up to 7 the list of servers changes too
    KICKED_SERVERS_CHANGE_LAST = 7,
    KICKED_BANNED,
    KICKED_FOR_MAINTENANCE
};
enum Sex { SEX_MAN = 1, SEX_WOMAN };
enum ServerStatus { STATUS_FULL, STATUS_HOT, STATUS_SMOOTH, STATUS_MAINTAIN };

enum class MoneyType { Wood = 1, Food, Stone, Iron, Coin, Gold };  // gold is bought with real money
struct MoneyTypeInfo {
    MoneyType type;
    int name;  // text
    int item;  // whose icon stands for it
};
inline constexpr std::array<MoneyTypeInfo, 6> MONEY_TYPES{{
    {MoneyType::Wood, 1, 110101},
    {MoneyType::Food, 2, 110201},
    {MoneyType::Stone, 3, 110301},
    {MoneyType::Iron, 4, 110401},
    {MoneyType::Coin, 219, 100501},
    {MoneyType::Gold, 5, 100601},
}};
constexpr const MoneyTypeInfo& getMoneyType(MoneyType type) { return MONEY_TYPES.at(static_cast<int>(type) - 1); }
inline constexpr int GUILD_TAG_LENGTH = 3;  // the start of its name stands for an alliance without a tag
inline constexpr int AWARD_EXP = 0;         // awards count experience beside the kinds of money

// How far a login has come, for the web log.
enum LoginStep {
    LOGIN_STEP_OPEN = 1,
    LOGIN_STEP_UPDATE_URL = 10,
    LOGIN_STEP_UPDATE_VERSION = 20,
    LOGIN_STEP_UPDATE_DOWNLOAD = 30,
    LOGIN_STEP_UPDATE = 40,
    LOGIN_STEP_ENTER_LOGIN = 50,
    LOGIN_STEP_SDK_LOGIN = 60,
    LOGIN_STEP_WEB_LOGIN = 70,
    LOGIN_STEP_SERVER = 80,
    LOGIN_STEP_CONNECT_START = 86,
    LOGIN_STEP_CONNECT = 90,
    LOGIN_STEP_ENTER_CREATE = 100,
    LOGIN_STEP_CREATE = 110,
    LOGIN_STEP_ENTER_GAME_FIRST = 120,
    LOGIN_STEP_TASK_FIRST = 130,
    LOGIN_STEP_ENTER_GAME = 200,
};

namespace ERROR_CODE {
inline constexpr std::string_view LOGIN_NOTICE = "c101";
inline constexpr std::string_view CONNECT = "c102";
inline constexpr std::string_view KICK_LOGIN = "c103";
inline constexpr std::string_view ENTER_GAME = "c104";
inline constexpr std::string_view CREATE_PLAYER = "c105";
inline constexpr std::string_view LOGIN_TIMEOUT = "c106";
inline constexpr std::string_view LOGIN_UPDATE = "c107";
inline constexpr std::string_view WEB_UPDATE1 = "c201";
inline constexpr std::string_view WEB_UPDATE2 = "c202";
inline constexpr std::string_view WEB_UPDATE3 = "c203";
inline constexpr std::string_view WEB_UPDATE4 = "c204";
inline constexpr std::string_view WEB_LOGIN1 = "c301";
inline constexpr std::string_view WEB_LOGIN2 = "c302";
inline constexpr std::string_view WEB_LOGIN3 = "c303";
inline constexpr std::string_view WEB_SERVER1 = "c401";
inline constexpr std::string_view WEB_SERVER2 = "c402";
inline constexpr std::string_view WEB_SERVER3 = "c403";
inline constexpr std::string_view WEB_GOODS1 = "c501";
inline constexpr std::string_view WEB_GOODS2 = "c502";
inline constexpr std::string_view WEB_GOODS3 = "c503";
inline constexpr std::string_view WEB_GOLD1 = "c601";
inline constexpr std::string_view WEB_GOLD2 = "c602";
inline constexpr std::string_view WEB_GOLD3 = "c603";
}  // namespace ERROR_CODE

// Seconds
inline constexpr int RELOIN_TIMEOUT = 30, RELOIN_AUTO_TIME = 10, RELOIN_TIME = 10, RELOGIN_DELAY = 1,
                     RELOIN_TIPS_TIME = 3;
inline constexpr int LOGIN_TIMEOUT = 30, LOGIN_WAIT_SHIW_TIME = 3, LOGIN_UPDATE_TIME = 600, LOGIN_SERVER_TIME = 600;

struct ScreenOffset {
    float x, y;
};
inline constexpr ScreenOffset RELOGIN_TIPS_POS{0, 150};
inline constexpr int DEFAULT_AVATR_ID_MAN = 1, DEFAULT_AVATR_ID_WOMAN = 9;
inline constexpr int MAX_REQUEST_TIMES = 3;
inline constexpr int MB_SIZE = 1048576;

}  // namespace corvanth
