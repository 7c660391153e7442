// What a march is sent against, and all that follows from that alone. It keeps its target, whatever the map does
// meanwhile.
#pragma once

#include <memory>
#include <optional>

#include "config/Lang.h"
#include "config/defines/HeroDefine.h"
#include "package/land/world/model/vo/SceneBaseVo.h"

namespace corvanth {

struct CS_WORLD_MARCH;

class MarchGoal {
public:
    enum DetailType { Collect = 1, Monster, Battle };

    // Takes the room for aid and the mark of a duel off the record: they hold for this one march.
    MarchGoal(SceneBaseVo& target, int rallyChoice);

    const SceneBaseVo& getTarget() const { return *_target; }
    const MarchVo* getRally() const;  // that the march is to join
    bool startsRally() const { return _rallyChoice != 0; }
    bool isMonster() const { return _target->isNormalMonster() || _target->isEliteMonseter(); }
    bool isAllyCity() const { return _marchType == SceneDefine::MARCH_TYPE::SOLDIER_AID; }
    bool isEnemyCity() const { return isCity() && !isAllyCity(); }
    bool endsShield() const;
    bool isGathering() const;  // nobody has to be driven off first
    bool yieldsResources() const { return _target->isResType() || isGathering(); }

    Markup getName() const;
    TilePos getDestination() const;
    int getEnergyCost() const;
    std::optional<int> getDefenderPower() const;  // where it is known
    std::optional<int> getRoom() const;           // for soldiers, where it has a limit
    int getAmount() const;                        // that can be gathered
    double getLoadRatio() const;
    double getSlowDown() const;
    int getSpeedAttribute() const;  // that counts beside the general one; 0 for none

    int getFirstRule() const;  // SELECT_SOLDIER_TYPE
    HeroDefine::CHOOSE_ACT getHeroAct() const;
    DetailType getDetailType() const;
    std::optional<CS_WORLD_MARCH> getOrder() const;  // without its troops; none for what cannot be marched against

private:
    bool isCity() const { return _target->getType() == SceneDefine::World_SCENE_OBJ_TYPE::PLAYER_CITY; }
    std::optional<int> findMarchType() const;

    std::shared_ptr<SceneBaseVo> _target;
    int _rallyChoice, _aidRoom;
    bool _isDuel = false;
    std::optional<int> _marchType;  // stays: aid must not become an attack when he leaves his alliance
};

}  // namespace corvanth
