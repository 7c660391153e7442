// One of the alliance's sciences, with its level and the donations towards the next.
#pragma once

#include <string>

#include "config/Lang.h"
#include "config/rules/GuildScienceTables.h"

namespace corvanth {

class GuildScienceVo {
public:
    GuildScienceVo(const GuildScienceTables& tables, int id) : _tables(&tables), _row(&tables.require(id)) {}
    void setProgress(int level, int exp);

    const GuildScienceRow& getCfg() const { return *_row; }  // of its level
    int getId() const { return _row->id; }
    int getLv() const { return _row->level; }
    int getExp() const { return _exp; }
    Markup getName() const { return lang(_row->name); }
    Markup getDes() const { return lang(_row->des); }
    std::string getIcon() const;

    bool getIsLock() const;
    bool getIsMaxLv() const { return _row->level >= _row->max_lv; }
    int getUpgradeExp() const { return getFullExp(*_row); }
    bool getIsFullExp() const { return _exp >= getUpgradeExp(); }
    double getExpProgress() const { return 100.0 * _exp / getUpgradeExp(); }

    int getStarCount() const { return static_cast<int>(_row->value.size()); }
    StarProgress getStarExp() const { return getStarProgress(*_row, _exp); }
    float getStar() const;  // as shown: one that is begun counts half, and at the top all are full
    MoneyType getResType() const { return getDonatedResource(*_row, _exp); }

    std::string getEffValue() const;      // "0.5%"
    std::string getNextEffValue() const;  // only below the top

private:
    const GuildScienceTables* _tables;
    const GuildScienceRow* _row;
    int _exp = 0;
};

}  // namespace corvanth
