// The alliance's treasures, its storehouse's limits and its shop's goods.
#pragma once

#include "config/Row.h"

namespace corvanth {

struct TreasureAward {
    ItemID tid;
    int open_num = 0, help_num = 0;  // for the member who digs, and for him who helps
};
BOOST_DESCRIBE_STRUCT(TreasureAward, (), (tid, open_num, help_num))

struct TreasureLevel {
    std::vector<TreasureAward> award;
};
BOOST_DESCRIBE_STRUCT(TreasureLevel, (), (award))

struct TreasureQualityRow {
    static constexpr std::string_view TABLE = "union_treasure_quality_config";
    int key = 0;
    int quality_times = 1;  // multiplies every award
    int open_time = 0, help_time = 0;
    int weight = 0;  // among the treasures on offer
};
BOOST_DESCRIBE_STRUCT(TreasureQualityRow, (), (quality_times, open_time, help_time, weight))

struct TreasureRow {
    static constexpr std::string_view TABLE = "union_treasure_award_config";
    int key = 0;
    TextID name;
    std::vector<TreasureLevel> lv;  // from level 1

    std::vector<AwardLine> awards(int level, const TreasureQualityRow& quality, bool forHelper) const;
};
BOOST_DESCRIBE_STRUCT(TreasureRow, (), (name, lv))

// By the member's city level; in weighted amounts.
struct GuildWarehouseRow {
    static constexpr std::string_view TABLE = "guild_warehouse_config";
    int key = 0;
    int day_limit = 0, total_limit = 0;
};
BOOST_DESCRIBE_STRUCT(GuildWarehouseRow, (), (day_limit, total_limit))

// The server's; clients are sent the goods.
struct GuildGoodsRow {
    static constexpr std::string_view TABLE = "union_shop_goods";
    int key = 0;
    ItemID tid;
    int price = 0, union_price = 0;  // in a member's points; of new stock, in the alliance's funds
    int stock = 0;                   // that the other lords' alliances start with
};
BOOST_DESCRIBE_STRUCT(GuildGoodsRow, (), (tid, price, union_price, stock))

}  // namespace corvanth
