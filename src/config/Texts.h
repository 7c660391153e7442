// The texts that several features show, named once: lang(Texts::LEVEL). A feature names its own where it uses them.
#pragma once

namespace corvanth::Texts {

// Buttons
inline constexpr int OK = 12026;          // 确定
inline constexpr int CANCEL = 12027;      // 取消
inline constexpr int FREE = 4268;         // 免费
inline constexpr int SPEED_UP = 4269;     // 加速
inline constexpr int LEVEL_UP = 4214;     // 升级
inline constexpr int BUY = 4530;          // 购买
inline constexpr int CONFIRM = 10136;     // 确定
inline constexpr int BUY_GOODS = 14608;   // 购买
inline constexpr int UPGRADE_NOW = 4222;  // 立即升级
inline constexpr int USE_ALL = 8020;      // 使用全部{0}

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

// What one does
inline constexpr int BUILD = 4378;              // 建造
inline constexpr int GO_LEVEL_UP = 4270;        // 前往升级
inline constexpr int GET_MORE = 4271;           // 获取更多
inline constexpr int RETREAT = 10004;           // 撤回
inline constexpr int ATTACK = 10009;            // 攻击
inline constexpr int SCOUT = 10011;             // 侦察
inline constexpr int RECALL = 10026;            // 召回
inline constexpr int HASTEN = 10027;            // 加速
inline constexpr int GATHER = 10137;            // 采集
inline constexpr int SOLDIER_AID = 10198;       // 士兵援助
inline constexpr int RALLY = 10200;             // 集结
inline constexpr int CHOOSE_DEFENDERS = 10010;  // 守城武将
inline constexpr int LOOK = 25271;              // 查看
inline constexpr int DISSOLVE_RALLY = 28006;    // 解散集结
inline constexpr int DISSOLVE_RALLY_SURE = 28026;  // 解散后，所有参加集结的部队都将返回。确定解散吗？
inline constexpr int DELETE_SURE = 16019;          // 确定删除吗？删除后无法恢复。
inline constexpr int FINISH_AT_ONCE = 505250;  // 立即完成
inline constexpr int REFILL_ENERGY = 12549;    // 补充体力
inline constexpr int FOUND_GUILD = 25020;      // 创建联盟

// Kinds of goods
inline constexpr int ALL = 8002;        // 全部
inline constexpr int RESOURCES = 8003;  // 资源
inline constexpr int BOOSTS = 8004;     // 增益
inline constexpr int OTHERS = 8006;     // 其他
inline constexpr int SPEED_UPS = 80;    // 加速

// Places
inline constexpr int FARM = 4023;              // 农田
inline constexpr int LUMBER_MILL = 4024;       // 伐木场
inline constexpr int QUARRY = 4025;            // 采石场
inline constexpr int IRON_MINE = 4026;         // 铁矿场
inline constexpr int WOOD_FIELD = 10064;       // 伐木场
inline constexpr int FOOD_FIELD = 10065;       // 农田
inline constexpr int STONE_FIELD = 10066;      // 采石场
inline constexpr int IRON_FIELD = 10067;       // 铁矿场
inline constexpr int COIN_FIELD = 10068;       // 铜矿场
inline constexpr int MY_CITY = 10028;          // 我的城池
inline constexpr int FIELD = 10042;            // 资源点
inline constexpr int STRONGHOLD = 10125;       // 据点
inline constexpr int BATTLE_AT_CITY = 16028;   // 城池
inline constexpr int BATTLE_AT_FIELD = 16029;  // 资源点

// States
inline constexpr int LOCKED = 4520;           // 未解锁
inline constexpr int PROMOTION = 4346;        // （晋升）
inline constexpr int GATHERING = 10082;       // 采集中
inline constexpr int DEFENDING = 10110;       // 驻防中
inline constexpr int SOLD_OUT = 14006;        // 已售罄
inline constexpr int COOLING_DOWN = 15084;    // 冷却中
inline constexpr int CLAIMED = 19010;         // 已领取
inline constexpr int STATE_UNKNOWN = 25188;   // 状态未知
inline constexpr int GARRISONED = 25197;      // 驻防中
inline constexpr int NO_GARRISON = 25198;     // 未驻防
inline constexpr int WORKING = 25201;         // 工作中
inline constexpr int STORING = 25203;         // 存储中
inline constexpr int UNFINISHED = 25206;      // 未完成
inline constexpr int NOT_GATHERED = 25264;    // 未采集
inline constexpr int NOTHING_STORED = 25265;  // 未存储
inline constexpr int RAZING = 25320;          // 摧毁中
inline constexpr int DAMAGED = 25321;         // 已损坏
inline constexpr int REPAIRING = 25322;       // 修复中
inline constexpr int BEING_RAZED = 25336;     // 摧毁中
inline constexpr int NOT_RANKED = 27139;      // 未上榜
inline constexpr int NOBODY_RANKED = 75025;   // 暂无人上榜
inline constexpr int NO_RECORDS = 12578;      // 暂无记录

// Labels
inline constexpr int HOURS = 8104;                 // 小时
inline constexpr int SECONDS = 8106;               // 秒
inline constexpr int NOBILITY = 8220;              // 贵族
inline constexpr int GOODS_NAME = 8304;            // {0}
inline constexpr int FREE_IN = 8305;               // {0}后免费
inline constexpr int HELP = 10003;                 // 说明
inline constexpr int EXPLANATION = 506002;         // 说明
inline constexpr int NTH_LEVEL = 10015;            // {0}级
inline constexpr int PET = 10056;                  // 战宠
inline constexpr int DRAGON = 10057;               // 神龙
inline constexpr int GATHERING_SPEED = 10069;      // 采集速度
inline constexpr int QUEUE = 10079;                // 队列
inline constexpr int PRICE = 10087;                //  {1}
inline constexpr int HERO_STRENGTH = 10170;        // 攻防生命提升
inline constexpr int HERO_DEFENCE = 10171;         // 守城防御提升
inline constexpr int HERO_GATHERING = 15585;       // 采集速度
inline constexpr int FIRST_HERO_TYPE = 14703;      // 统率; 政治 and 智力 follow
inline constexpr int CAPTION = 10172;              // {0}
inline constexpr int NAME = 28016;                 // {0}
inline constexpr int TIME_UNKNOWN = 10242;         // 时间未知
inline constexpr int MARCH_TARGET = 10243;         // 目标：{0}{1}
inline constexpr int WORTH = 14504;                // 原价 {0}
inline constexpr int FIRST_KING_RANKING = 14801;   // 君主战力
inline constexpr int FIRST_GUILD_RANKING = 14805;  // 联盟战力
inline constexpr int MY_PLACE = 14808;             // 我的排名
inline constexpr int FIRST_GUILD_CLASS = 25042;    // 官员
inline constexpr int LEADER = 25094;               // 盟主
inline constexpr int MEMBERS = 25098;              // 成员：{0}/{1}
inline constexpr int POSITION = 25205;             // X:{0} Y:{1}
inline constexpr int POWER_IS = 26008;             // 战力：
inline constexpr int SCIENCE_LEVEL = 27088;        // 等级
inline constexpr int RENEWED_IN = 27111;           // {0}后刷新
inline constexpr int ABOUT_EVENT = 70008;          // 活动说明
inline constexpr int GOLD_AT_ONCE = 71110;         // 购买立得{0}元宝
inline constexpr int ABOUT_GUILD_STOREHOUSE = 25195;  // 联盟仓库替成员保管资源，存入的资源不会被掠夺，可…

// What stands in the way
inline constexpr int TRAINS_AT = 4227;                 // {0}达到{1}级后可训练
inline constexpr int NO_WOOD = 4277;                   // 木材不足; food, stone and iron follow
inline constexpr int HIGHEST_SOLDIER = 4282;           // 已是最高级兵种
inline constexpr int NO_SUCH_SOLDIER = 4283;           // 城中没有该兵种
inline constexpr int NO_TRAP_ROOM = 505302;            // 陷阱已达上限，请先升级陷阱工坊
inline constexpr int PLACE_IS_COLLECTED = 10204;       // 该坐标已在收藏中
inline constexpr int NAME_RULE = 10208;                // 名称不能过长，也不能包含符号
inline constexpr int NAME_TOO_SHORT = 10209;           // 名称太短，或含有不可用的字符
inline constexpr int NAME_UNUSABLE = 10211;            // 名称不可用
inline constexpr int NO_FREE_MARCH = 10346;            // 行军队列已达上限
inline constexpr int TOO_FAST = 12034;                 // 操作太快，请稍候
inline constexpr int MARCH_LOST = 500065;              // 断线前的出征未获答复，若未出发请重新出征
inline constexpr int SPEAKS_TOO_FAST = 14403;          // 发言太快，请稍候
inline constexpr int LEVEL_TOO_LOW_TO_SPEAK = 14408;   // 君主等级不足，暂时不能发言
inline constexpr int STAR_LIMIT = 14761;               // 已达当前星级的等级上限，请先升星
inline constexpr int SKILL_AT_TOP = 14762;             // 已满级
inline constexpr int NO_MAIL = 16017;                  // 暂无邮件
inline constexpr int CLAIM_ATTACHMENTS_FIRST = 16003;  // 请先领取邮件中的附件
inline constexpr int MAIL_IS_LOCKED = 16020;           // 已收藏的邮件不能删除
inline constexpr int SHARING_NEEDS_GUILD = 16056;      // 加入联盟后可将战报分享给盟友。
inline constexpr int SHARED_WITH_GUILD = 514006;       // 已分享至联盟频道
inline constexpr int HIGHEST_VIP = 19009;              // 已达到最高贵族等级
inline constexpr int SOLD_FROM_VIP = 19011;            // 达到贵族{0}后可购买
inline constexpr int OFFER_GONE = 503001;              // 该商品已下架
inline constexpr int TOO_FEW_ITEMS = 20001;            // 道具不足
inline constexpr int NO_RIGHT = 25207;                 // 你没有这项权限
inline constexpr int ONE_ORE_AT_A_TIME = 25269;  // 同一时间只能有一座超级矿，采完或拆除后才能再放置
inline constexpr int NOTHING_CHOSEN = 25327;       // 请先选择资源数量
inline constexpr int STOREHOUSE_IS_EMPTY = 25340;  // 仓库中没有可取出的资源
inline constexpr int RALLY_IS_FULL = 28028;        // 集结已满，无法出征
inline constexpr int ELITES_NEED_A_GUILD = 28060;  // 精英野怪须由联盟集结讨伐，请先加入联盟。
inline constexpr int NO_WAR_HALL = 28064;          // 建造战争大厅后才能发起集结
inline constexpr int NO_PLOT = 58061;              // 没有可用的空地
inline constexpr int POST_IS_BUSY = 59523;         // 建筑工作期间不能更换武将
inline constexpr int HERO_IS_BUSY = 59524;         // 该武将所在的建筑正在工作，不能调动。
inline constexpr int EVENT_NOT_RUNNING = 60277;    // 活动尚未开启

// Looks and controls
inline constexpr int RETRY = 501009;       // 重试
inline constexpr int NO_VERSION = 501022;  // 无版本信息
inline constexpr int USE = 12029;          // 使 用
inline constexpr int NOT_LOCKED = 509382;  // 未锁定
inline constexpr int WHITE = 509395;       // 白色
inline constexpr int GREEN = 509391;       // 绿色
inline constexpr int BLUE = 509392;        // 蓝色
inline constexpr int PURPLE = 509393;      // 紫色
inline constexpr int ORANGE = 509394;      // 橙色
inline constexpr int RED = 509396;         // 红色
inline constexpr int FOLD = 514024;        // 收起
inline constexpr int MAIN_HERO = 10038;    // 主将
inline constexpr int DEPUTY = 10039;       // 副将
inline constexpr int YUAN = 75112;         // {0}元
inline constexpr int LEVEL_LIMIT = 14744;  // 等级上限
inline constexpr int VIP_LEVEL = 10157;    // 贵族{0}

}  // namespace corvanth::Texts
