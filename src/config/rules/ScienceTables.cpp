/*
 * Arranges the research rows by id and level and the ids by tree, and prices a step of research.
 * The indexes hold pointers to the config's rows. findLevel gives null for whatever has no row,
 * and getLevel turns that into an exception.
 */
#include "config/rules/ScienceTables.h"

#include "config/ConfigManager.h"
#include "config/rows/ScienceRows.h"

namespace corvanth {

ScienceTables::ScienceTables(const ConfigManager& config) {
    for (const ScienceRow& row : config.getConfig<ScienceRow>()) {
        Levels& levels = _levels[row.id];
        // An empty list means the id is new, so this has to come before the resize; otherwise the
        // id would never enter its tree.
        if (levels.empty()) _trees[row.type].push_back(row.id);
        if (row.lv >= std::ssize(levels)) levels.resize(row.lv + 1);
        levels[row.lv] = &row;
    }
}

const ScienceRow* ScienceTables::findLevel(int id, int level) const {
    const auto found = _levels.find(id);
    return found == _levels.end() || level < 0 || level >= std::ssize(found->second) ? nullptr : found->second[level];
}

const ScienceRow& ScienceTables::getLevel(int id, int level) const {
    if (const ScienceRow* row = findLevel(id, level)) return *row;
    throw std::out_of_range("can't find the science: " + std::to_string(id) + " ,lv = " + std::to_string(level));
}

const std::vector<int>& ScienceTables::getTree(int type) const {
    static const std::vector<int> NONE;
    const auto found = _trees.find(type);
    return found == _trees.end() ? NONE : found->second;
}

WorkCost researchCost(const ScienceRow& row, int costCut) {
    // Only the first need counts; without one, the step takes nothing but time.
    const ResearchNeed need = row.research_need.empty() ? ResearchNeed{} : row.research_need.front();
    WorkCost cost = WorkCost::of(need).times(WorkCost::WHOLE - costCut, WorkCost::WHOLE);
    // Set after the cut, which therefore leaves the time alone.
    cost.seconds = row.research_time;
    return cost;
}

}  // namespace corvanth
