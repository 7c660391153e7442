/*
 * Finds alliance sciences by id and level, and turns the experience donated to one into stars. The
 * stars then decide which resource the next donation takes.
 */
#include "config/rules/GuildScienceTables.h"

#include <algorithm>
#include <numeric>

#include "config/ConfigManager.h"

namespace corvanth {

GuildScienceTables::GuildScienceTables(const ConfigManager& config) {
    for (const GuildScienceRow& row : config.getConfig<GuildScienceRow>()) {
        _rows[{row.id, row.level}] = &row;
        // Only the row of level 0 lists the id, so further levels do not repeat it.
        if (row.level == 0) _ranks[row.rank].push_back(row.id);
    }
}

const GuildScienceRow* GuildScienceTables::find(int id, int level) const {
    const auto found = _rows.find({id, level});
    return found == _rows.end() ? nullptr : found->second;
}

const GuildScienceRow& GuildScienceTables::require(int id, int level) const {
    if (const GuildScienceRow* row = find(id, level)) return *row;
    throw std::out_of_range("no alliance science " + std::to_string(id) + " of level " + std::to_string(level));
}

StarProgress getStarProgress(const GuildScienceRow& row, int exp) {
    StarProgress progress{.exp = exp};
    // Thresholds are what each star takes, not running totals: with 10, 20 and 30, an exp of 35
    // gives 2 stars and 5 of 30. Any surplus beyond the last star stays in exp.
    for (const int threshold : row.value) {
        progress.next = threshold;
        if (threshold > progress.exp) break;
        progress.exp -= threshold;
        ++progress.stars;
    }
    return progress;
}

int getFullExp(const GuildScienceRow& row) { return std::accumulate(row.value.begin(), row.value.end(), 0); }

MoneyType getDonatedResource(const GuildScienceRow& row, int exp) {
    // Once the stars outnumber the resources, the last resource stays in use.
    const auto star = std::min<std::size_t>(getStarProgress(row, exp).stars, row.resource.size() - 1);
    return static_cast<MoneyType>(row.resource.at(star));
}

}  // namespace corvanth
