// The texts that several features show, named once: lang(Texts::LEVEL). A feature names its own where it uses them.
#pragma once

namespace corvanth::Texts {

// Buttons
inline constexpr int OK = 12026;             // 确定
inline constexpr int CANCEL = 12027;         // 取消
inline constexpr int FREE = 4268;            // 免费
inline constexpr int SPEED_UP = 4269;        // 加速
inline constexpr int LEVEL_UP = 4214;        // 升级
inline constexpr int BUY = 4530;             // 购买
inline constexpr int WAYS_TO_GET = 12028;    // 获取途径
inline constexpr int CONFIRM = 10136;        // 确定
inline constexpr int DECLINE = 10138;        // 取消
inline constexpr int BUY_GOODS = 14608;      // 购买
inline constexpr int DETAILS = 4213;         // 详情
inline constexpr int UPGRADE_NOW = 4222;     // 立即升级
inline constexpr int JOIN = 25029;           // 加入
inline constexpr int FLAUNT = 14740;         // 分享
inline constexpr int USE_ALL = 8020;         // 使用全部{0}
inline constexpr int AWARD_PREVIEW = 50205;  // 奖励预览

// Numbers and names
inline constexpr int LEVEL = 4217;              // 等级, before the number
inline constexpr int LEVEL_SUFFIX = 10061;      // 级, after it
inline constexpr int AT_LEVEL = 4225;           // " {0}级", after a name
inline constexpr int POWER = 4286;              // 战力
inline constexpr int PLUS = 12047;              // +
inline constexpr int MINUS = 12048;             // -
inline constexpr int PERCENT = 12049;           // %
inline constexpr int TEN_THOUSAND = 8101;       // 万
inline constexpr int HUNDRED_MILLION = 8102;    // 亿
inline constexpr int PER_HOUR = 10101;          // {0}/小时
inline constexpr int GUILD_TAG = 12045;         // [{0}]
inline constexpr int MINUTES = 8105;            // 分钟
inline constexpr int TIME_LEFT = 26019;         // 剩余时间
inline constexpr int NTH_PLACE = 14809;         // 第{0}名
inline constexpr int CITY_LEVEL = 8204;         // 王城等级
inline constexpr int VIP = 19001;               // 贵族
inline constexpr int GUILD_FORTRESS = 10185;    // 联盟堡垒
inline constexpr int MARCHING = 28009;          // 行军中
inline constexpr int RALLYING = 28008;          // 集结中
inline constexpr int EMPTY_SKILL_SLOT = 10161;  // 空战法栏

// Messages
inline constexpr int NOTHING_HERE = 12024;            // 这里空空如也
inline constexpr int UNLOCKED_AT = 4212;              // {0}级解锁
inline constexpr int OPENS_AT_CITY_LEVEL = 4519;      // 王城达到{0}级后解锁
inline constexpr int NOT_OPEN = 4522;                 // 暂未开放
inline constexpr int FEATURE_NOT_OPEN = 14407;        // 该功能暂未开放
inline constexpr int HIGHEST_LEVEL = 4226;            // 已达到最高等级
inline constexpr int FINISH_NOW_FOR_COINS = 4281;     // 确定花费{0}铜币立即完成吗？
inline constexpr int JOIN_A_GUILD_FIRST = 10240;      // 请先加入联盟
inline constexpr int COMPLETED = 25266;               // 已完成
inline constexpr int NO_TIMES_LEFT = 500050;          // 次数已用完
inline constexpr int ENERGY_FULL = 20012;             // 体力充足，无需购买
inline constexpr int DRESS_OWNED = 77112;             // 你已永久拥有该外观
inline constexpr int OPENS_AT_ACADEMY_LEVEL = 26012;  // 书院达到{0}级后解锁
inline constexpr int VIP_TOO_LOW = 71204;             // 贵族等级不足
inline constexpr int NAME_IS_EMPTY = 14402;           // 名称不能为空
inline constexpr int MESSAGE_IS_BLANK = 14417;        // 不能发送空白消息
inline constexpr int FORBIDDEN_WORD = 25136;          // 含有不可用的字词，请修改

}  // namespace corvanth::Texts
