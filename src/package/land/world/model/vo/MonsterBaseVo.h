// What monsters and strongholds share: their row of the monster table.
#pragma once

#include "config/rows/WorldRows.h"
#include "package/land/world/model/vo/SceneBaseVo.h"

namespace corvanth {

class MonsterBaseVo : public SceneBaseVo {
public:
    const MonsterRow& getCfg() const { return _cfg; }
    int getLv() const override { return _cfg.level; }
    int getUsePower() const override { return _cfg.usePower; }
    std::string getName() const;
    const std::string& getIcon() const { return _cfg.head; }
    int getFight() const { return _cfg.fight; }
    int getEffectId() const { return _cfg.monster_stand; }

protected:
    // The caller chooses the sub-type; MonsterVo passes the row's type column.
    MonsterBaseVo(const MonsterRow& row, int subType);

    // A reference, not a copy, so the row must outlive the object; it also rules out assigning one
    // such object to another.
    const MonsterRow& _cfg;
};

}  // namespace corvanth
