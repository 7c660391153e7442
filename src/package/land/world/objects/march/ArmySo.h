// An army on the march: its leader, and behind him a block of figures for each kind of its soldiers, in their dust.
#pragma once

#include <deque>
#include <map>
#include <optional>
#include <random>
#include <vector>

#include "core/managers/OwnedTimer.h"
#include "core/renderobject/SpriteRo.h"
#include "package/land/world/objects/march/SoldierSo.h"

namespace corvanth {

class MarchVo;

class ArmySo {
public:
    struct Block {
        SceneDefine::TroopKind kind;
        int list, figures;  // the row of the formation table, and how many of its places are taken
        bool operator==(const Block&) const = default;
    };
    static std::vector<Block> planBlocks(const std::map<int, int>& soldiersByType, bool hasLeader);

    ArmySo(const MarchVo& march, Direction heading, nx::Node& parent, MapLayers& layers);

    void armyDoAttack(Point target);  // and goes on for as long as the army lives
    std::size_t getFigureCount() const { return _soList.size(); }

private:
    void addBlock(const Block& block);
    void addOneAsh(nx::Vec2 place, const Block& block);
    nx::Vec2 turned(nx::Vec2 slot) const;
    void showHero(std::size_t index);

    const float _rotation;
    BaseRo _node;
    SoldierSo::Army _army;
    std::deque<SoldierSo> _soList;
    std::deque<EffectAnimationRo> _ashList;
    std::vector<int> _heroHeads;
    std::optional<SpriteRo> _heroIcon;
    MapLayers::Effect _arrowEffect;
    OwnedTimer _heroTimer, _burstTimer;
    bool _hasArcher = false;
};

}  // namespace corvanth
