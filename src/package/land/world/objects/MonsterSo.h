// A band in the wild: its camp, its level or name, and how many rallies gather against it.
#pragma once

#include "package/land/world/objects/SceneBaseSo.h"

namespace corvanth {

class MonsterVo;

class MonsterSo : public SceneBaseSo {
public:
    MonsterSo(MonsterVo& monster, MapLayers& layers);

private:
    void doAtk(bool fighting) { _effect->setVisible(!fighting); }
    void onUpdateTeamNum();

    MonsterVo& _monster;
    Effect _effect;
    std::optional<NamePlate> _teamNum;
};

// The same band while it fights. This goes on when the monster has fallen meanwhile, and ends with Monster_Attack_End.
class MonsterFightSo {
public:
    MonsterFightSo(const MonsterVo& monster, MapLayers& layers, Direction facing);

private:
    MapLayers::Effect _fightEffect;
    OwnedTimer _timer;
};

}  // namespace corvanth
