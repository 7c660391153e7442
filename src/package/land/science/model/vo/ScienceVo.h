// One science and how far the player has researched it. A level that is left out is his own.
#pragma once

#include <cstdint>
#include <optional>

#include "config/Lang.h"
#include "config/rows/ScienceRows.h"

namespace corvanth {

class ScienceTables;

class ScienceVo {
public:
    using Level = std::optional<int>;

    ScienceVo(const ScienceTables& tables, int id) : _tables(&tables), _id(id) {}
    void setLv(int level) { _level = level; }

    int getId() const { return _id; }
    int getLv() const { return _level; }
    int getMaxLv() const { return getCfg(0).max_lv; }
    bool getIsMaxLv() const { return _level >= getMaxLv(); }
    std::string getLvStr() const;  // 3/10
    int getType() const { return getCfg(0).type; }
    int getIcon() const { return getCfg(0).icon; }
    std::string getIconPath() const;
    std::array<int, 2> getPosition() const { return getCfg(0).position; }  // column and row
    Markup getName() const;
    Markup getEffName() const;

    // What a level gives, and what the step from it takes
    const ScienceRow& getCfg(Level level = {}) const;
    int getFight(Level level = {}) const { return getCfg(level).fight; }
    Markup getEffValue(Level level = {}, bool plain = false) const;
    int getBuildingCondition(Level level = {}) const { return getCfg(level).building_condition; }
    const std::vector<ScienceCondition>& getScienceCondition(Level level = {}) const {
        return getCfg(level).science_condition;
    }
    int getResearchTime(Level level = {}) const { return getCfg(level).research_time; }
    // In coins, which stand in for all that is missing of the listed resources; by the row's time if none is given.
    std::int64_t getCost(Level level = {}, std::optional<int> seconds = {}) const;

private:
    const ScienceTables* _tables;
    int _id, _level = 0;
};

}  // namespace corvanth
