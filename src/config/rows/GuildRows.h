// The alliance's rights, flags, offices and sciences. Its buildings stand in WorldRows.h.
#pragma once

#include "config/Row.h"

namespace corvanth {

// By class: the rights that it starts with, and never loses.
struct GuildAccessRow {
    static constexpr std::string_view TABLE = "union_access";
    int key = 0;
    std::vector<int> access;
};
BOOST_DESCRIBE_STRUCT(GuildAccessRow, (), (access))

// By right: those that players see.
struct GuildAccessBaseRow {
    static constexpr std::string_view TABLE = "union_access_1";
    int key = 0;
    TextID access_name;
    int icon = 0, order = 0;
    int change = 0;  // 1: the master may grant it to further classes
};
BOOST_DESCRIBE_STRUCT(GuildAccessBaseRow, (), (access_name, icon, order, change))

struct GuildFlagRow {
    static constexpr std::string_view TABLE = "union_flag";
    int key = 0;
    int price = 0;
};
BOOST_DESCRIBE_STRUCT(GuildFlagRow, (), (price))

struct GuildEffect {
    static constexpr int PERCENT = 1, PLAIN = 2;
    int parm_type = 0;  // a percent counts in hundredths
    int type = 0;       // the KingAttribute that it raises
    int value = 0;
    TextID des;  // for an office
};
BOOST_DESCRIBE_STRUCT(GuildEffect, (), (parm_type, type, value, des))

// By position: what its holder gains.
struct GuildRankAttrRow {
    static constexpr std::string_view TABLE = "union_rank_attr_config";
    int key = 0;
    int condition = 0;  // levels of the sciences of the lowest rank, together
    std::vector<GuildEffect> effect;
};
BOOST_DESCRIBE_STRUCT(GuildRankAttrRow, (), (condition, effect))

// A science at one level: what that level gives, and what the step to the next one takes.
struct GuildScienceRow {
    static constexpr std::string_view TABLE = "union_science_config";
    int key = 0;
    int id = 0, level = 0, max_lv = 0;
    TextID name, des;
    int icon = 0;
    int rank = 0;
    int point = 0;              // levels of all sciences together that open it
    int time = 0;               // seconds of research
    std::vector<int> value;     // the experience that fills each star
    std::vector<int> resource;  // the MoneyType given for each star
    int donate = 0;             // of that resource, each time
    int schedule = 0;           // experience for a donation
    int contribution = 0;       // the giver's points for it, and as many funds
    std::vector<GuildEffect> effect_id;
};
BOOST_DESCRIBE_STRUCT(GuildScienceRow, (),
                      (id, level, max_lv, name, des, icon, rank, point, time, value, resource, donate, schedule,
                       contribution, effect_id))

}  // namespace corvanth
