// One figure of a marching army. All that it waits for runs as an action of its body, and so ends with it.
#pragma once

#include <random>

#include "config/defines/WorldDefine.h"
#include "package/land/world/sceneMap/MapLayers.h"

namespace corvanth {

class SoldierSo {
public:
    // What the figures of one army share.
    struct Army {
        nx::Node& node;
        MapLayers& layers;
        Direction heading;
        std::minstd_rand dice;
        Point target{};  // of its fight, on the map

        float roll(int least, int most) { return static_cast<float>(std::uniform_int_distribution(least, most)(dice)); }
        nx::Vec2 scatter(int most) { return {roll(-most, most), roll(-most, most)}; }
    };

    SoldierSo(Army& army, SceneDefine::TroopKind kind, nx::Vec2 home, nx::Vec2 attackPlace);
    void startAttack();

private:
    void createBody(int clip, nx::Vec2 place);
    void moveShow();
    nx::Vec2 getAttackPt();
    void playAttack();
    void playAttackSceneEffect();
    nx::Vec2 getCurBodyPosition() const { return _bodyRo->getNode()->getPosition(); }

    Army& _army;
    const SceneDefine::TroopKind _kind;
    const int _walkClip;
    const nx::Vec2 _home, _attackPlace;
    MapLayers::Effect _bodyRo;
    int _attacks = 0;
};

}  // namespace corvanth
