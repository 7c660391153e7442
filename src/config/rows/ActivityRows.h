// Events and welfare. The game reads the three tables of the contest; all else it learns from its server.
#pragma once

#include <array>

#include "config/Row.h"

namespace corvanth {

// ---- The strongest monarch

struct MonarchTarget {
    int target = 0;  // points
    AwardLine reward;
};
BOOST_DESCRIBE_STRUCT(MonarchTarget, (), (target, reward))

struct MonarchTargets {
    std::vector<MonarchTarget> stage;
};
BOOST_DESCRIBE_STRUCT(MonarchTargets, (), (stage))

// A stage of the contest.
struct MonarchRow {
    static constexpr std::string_view TABLE = "monarch";
    int key = 0;
    std::string name;
    int type = 0, random = 0, ratio = 0;
    std::vector<std::array<int, 2>> activity_time;  // the last one ends in the stage's seconds
    std::vector<int> event;
    std::vector<MonarchTargets> target_list;  // from the highest cities down, five levels each
};
BOOST_DESCRIBE_STRUCT(MonarchRow, (), (name, type, random, ratio, activity_time, event, target_list))

struct ScoringRule {
    int integral = 0;  // points for each
    int type = 0;      // TaskDefine::FEAT
    int value = 0;     // the level or money type that it is for
};
BOOST_DESCRIBE_STRUCT(ScoringRule, (), (integral, type, value))

struct RankAward {
    int rank = 0;
    std::vector<AwardLine> award;
};
BOOST_DESCRIBE_STRUCT(RankAward, (), (rank, award))

struct MonarchRankRow {
    static constexpr std::string_view TABLE = "monarch_rank";
    int key = 0;
    TextWith<1> name;
    std::vector<ScoringRule> integral;
    std::vector<RankAward> stage_reward;
};
BOOST_DESCRIBE_STRUCT(MonarchRankRow, (), (name, integral, stage_reward))

// What a rank in the whole contest wins.
struct RankingRow {
    static constexpr std::string_view TABLE = "ranking";
    int key = 0;
    int rank = 0;
    std::vector<AwardLine> award;
};
BOOST_DESCRIBE_STRUCT(RankingRow, (), (rank, award))

// ---- What the local server runs

struct ActivityRow {
    static constexpr std::string_view TABLE = "activity_config";
    int key = 0;
    int type = 0, panel = 0, order = 0;
    TextID name, desc;
    int days = 0;  // then it begins anew, except for the mission; 0: it has no end
    int time_place = 1;
    std::string time_colour;
};
BOOST_DESCRIBE_STRUCT(ActivityRow, (), (type, panel, order, name, desc, days, time_place, time_colour))

// A target of a list, of the fund, of the pass or of the mission.
struct ActivityTargetRow {
    static constexpr std::string_view TABLE = "activity_target";
    int key = 0;
    Ref<ActivityRow> activity;
    TextWith<1> name;
    int goal = 0, subject = 0, num = 0;  // TaskDefine::FEAT, and how much of it
    std::vector<AwardLine> awards;
    int jump = 0, parameter = 0;
    int points = 0;         // for the pass, or for the mission's box
    int day = 0, page = 0;  // of the mission
    int secret = 0;         // 1: its amount is hidden until it is reached
};
BOOST_DESCRIBE_STRUCT(ActivityTargetRow, (),
                      (activity, name, goal, subject, num, awards, jump, parameter, points, day, page, secret))

// The next three are keyed by their event.

struct MissionRow {
    static constexpr std::string_view TABLE = "activity_mission";
    int key = 0;
    std::vector<TextID> pages;  // every day has them all
    ItemID box_item;            // one for each point
    TextID box_text;
    int box_day = 0;
};
BOOST_DESCRIBE_STRUCT(MissionRow, (), (pages, box_item, box_text, box_day))

struct PassLevel {
    AwardLine free, premium;
};
BOOST_DESCRIBE_STRUCT(PassLevel, (), (free, premium))

struct LotteryPrize {
    ItemID tid;
    int num = 0, weight = 0;
};
BOOST_DESCRIBE_STRUCT(LotteryPrize, (), (tid, num, weight))

struct PassRow {
    static constexpr std::string_view TABLE = "activity_pass";
    int key = 0;
    int level_points = 0;
    int level_price = 0, step_price = 0;  // gold
    int tasks = 0, refreshes = 0;         // a day
    int refresh_price = 0;                // coins
    Ref<struct PayGoodsRow> goods;
    std::vector<AwardLine> unlock_awards;
    std::vector<PassLevel> levels;
    AwardLine extra_award;
    ItemID ticket;
    std::vector<LotteryPrize> lottery;
};
BOOST_DESCRIBE_STRUCT(PassRow, (),
                      (level_points, level_price, step_price, tasks, refreshes, refresh_price, goods, unlock_awards,
                       levels, extra_award, ticket, lottery))

struct RescueBox {
    int kills = 0;
    std::vector<AwardLine> awards;
};
BOOST_DESCRIBE_STRUCT(RescueBox, (), (kills, awards))

struct RankRange {
    int first = 0, last = 0;
    std::vector<AwardLine> awards;
};
BOOST_DESCRIBE_STRUCT(RankRange, (), (first, last, awards))

struct RescueRow {
    static constexpr std::string_view TABLE = "activity_rescue";
    int key = 0;
    int least_level = 1;           // of the monsters that count
    std::vector<RescueBox> boxes;  // the page has room for four
    std::vector<RankRange> ranks, guild_ranks;
};
BOOST_DESCRIBE_STRUCT(RescueRow, (), (least_level, boxes, ranks, guild_ranks))

struct WeekCardRow {
    static constexpr std::string_view TABLE = "week_card";
    int key = 0;
    TextID name, desc;
    Ref<struct PayGoodsRow> goods;
    int days = 0;
    std::vector<AwardLine> awards;  // of each
};
BOOST_DESCRIBE_STRUCT(WeekCardRow, (), (name, desc, goods, days, awards))

// The gifts for the first money spent, one after the other. The key is the page's face.
struct FirstPayRow {
    static constexpr std::string_view TABLE = "first_pay";
    int key = 0;
    TextID name;
    int yuan = 0;   // paid in all
    int worth = 0;  // gold
    std::vector<AwardLine> awards;
};
BOOST_DESCRIBE_STRUCT(FirstPayRow, (), (name, yuan, worth, awards))

struct ActivityExchangeRow {
    static constexpr std::string_view TABLE = "activity_exchange";
    int key = 0;
    int vip = 0, limit = 0;  // 0: no limit
    std::vector<AwardLine> needs, gives;
};
BOOST_DESCRIBE_STRUCT(ActivityExchangeRow, (), (vip, limit, needs, gives))

struct GiftCodeRow {
    static constexpr std::string_view TABLE = "gift_code";
    int key = 0;
    std::string code;         // in capitals
    int days = 0, limit = 0;  // from the world's opening, and players in all; 0: any
    std::vector<AwardLine> awards;
};
BOOST_DESCRIBE_STRUCT(GiftCodeRow, (), (code, days, limit, awards))

}  // namespace corvanth
