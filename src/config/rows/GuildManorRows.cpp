/*
 * Sets up the alliance's treasure, storehouse and shop tables, and works out treasure awards.
 */
#include "config/rows/GuildManorRows.h"

#include "config/TableLoader.h"

CORVANTH_TABLE(TreasureQualityRow);
CORVANTH_TABLE(TreasureRow);
CORVANTH_TABLE(GuildWarehouseRow);
CORVANTH_TABLE(GuildGoodsRow);

namespace corvanth {

std::vector<AwardLine> TreasureRow::awards(int level, const TreasureQualityRow& quality, bool forHelper) const {
    std::vector<AwardLine> lines;
    // Levels count from 1, so level 1 reads lv[0]; level 0 or one past the end makes at() throw.
    // An open_num of 3 at quality_times 2 gives 6.
    for (const TreasureAward& line : lv.at(level - 1).award)
        lines.push_back({line.tid, (forHelper ? line.help_num : line.open_num) * quality.quality_times});
    return lines;
}

}  // namespace corvanth
