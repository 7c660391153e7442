/*
 * Fills a map object's sub-type and size from a monster table row, whose name column is a language
 * text id.
 */
#include "package/land/world/model/vo/MonsterBaseVo.h"

#include "config/Lang.h"

namespace corvanth {

MonsterBaseVo::MonsterBaseVo(const MonsterRow& row, int subType)
    : SceneBaseVo(SceneDefine::World_SCENE_OBJ_TYPE::MONSTER_TYPE), _cfg(row) {
    _subType = subType;
    _size = row.range;
}

std::string MonsterBaseVo::getName() const { return lang(_cfg.name); }

}  // namespace corvanth
