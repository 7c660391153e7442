// The texts that several features show, named once: lang(Texts::LEVEL). A feature names its own where it uses them.
#pragma once

namespace corvanth::Texts {

// Buttons
inline constexpr int OK = 12026;           // 确定
inline constexpr int CANCEL = 12027;       // 取消
inline constexpr int FREE = 4268;          // 免费
inline constexpr int SPEED_UP = 4269;      // 加速
inline constexpr int LEVEL_UP = 4214;      // 升级
inline constexpr int BUY = 4530;           // 购买
inline constexpr int WAYS_TO_GET = 12028;  // 获取途径

// Numbers and names
inline constexpr int LEVEL = 4217;            // 等级, before the number
inline constexpr int LEVEL_SUFFIX = 10061;    // 级, after it
inline constexpr int AT_LEVEL = 4225;         // " {0}级", after a name
inline constexpr int POWER = 4286;            // 战力
inline constexpr int PLUS = 12047;            // +
inline constexpr int MINUS = 12048;           // -
inline constexpr int PERCENT = 12049;         // %
inline constexpr int TEN_THOUSAND = 8101;     // 万
inline constexpr int HUNDRED_MILLION = 8102;  // 亿
inline constexpr int PER_HOUR = 10101;        // {0}/小时
inline constexpr int GUILD_TAG = 12045;       // [{0}]

// Messages
inline constexpr int NOTHING_HERE = 12024;         // 这里空空如也
inline constexpr int UNLOCKED_AT = 4212;           // {0}级解锁
inline constexpr int OPENS_AT_CITY_LEVEL = 4519;   // 王城达到{0}级后解锁
inline constexpr int NOT_OPEN = 4522;              // 暂未开放
inline constexpr int FEATURE_NOT_OPEN = 14407;     // 该功能暂未开放
inline constexpr int HIGHEST_LEVEL = 4226;         // 已达到最高等级
inline constexpr int FINISH_NOW_FOR_COINS = 4281;  // 确定花费{0}铜币立即完成吗？
inline constexpr int JOIN_A_GUILD_FIRST = 10240;   // 请先加入联盟
inline constexpr int COMPLETED = 25266;            // 已完成
inline constexpr int NO_TIMES_LEFT = 500050;       // 次数已用完
inline constexpr int ENERGY_FULL = 20012;          // 体力充足，无需购买
inline constexpr int DRESS_OWNED = 77112;          // 你已永久拥有该外观

}  // namespace corvanth::Texts
