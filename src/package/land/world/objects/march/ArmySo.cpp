/*
 * Turns a march's soldier counts into an army of figures. planBlocks decides how many figures each
 * family gets and which formation row it stands in; the constructor then builds the blocks and
 * starts the heroes' heads taking turns above them. Places come from a table with one fixed
 * heading, so turned rotates them to the way of the march. armyDoAttack changes the marching
 * picture into a fight through the Army struct that the figures were given.
 */
#include "package/land/world/objects/march/ArmySo.h"

#include <algorithm>
#include <cmath>
#include <glm/trigonometric.hpp>

#include "config/ConfigManager.h"
#include "config/Effects.h"
#include "config/defines/ArmyDefine.h"
#include "config/rows/WorldFigureRows.h"
#include "core/GameMode.h"
#include "core/utils/PathUtil.h"
#include "package/land/world/model/vo/MarchVo.h"

namespace corvanth {
namespace {

using namespace SceneDefine;

constexpr float ARMY_SCALE = 0.7f;
constexpr int FULL_BLOCK = 5000;  // soldiers who fill all of its places
constexpr int DUST_ORDER = -1000, ICON_ORDER = 1000;
constexpr float BURST_DELAY = 2.6f, BURST_HEIGHT = 50;
constexpr float ICON_HEIGHT = 110, ICON_SCALE = 0.7f, ICON_TIME = 3;

struct Family {
    TroopKind kind;
    int firstType;  // and the one after it
    int fewest, most;
    float dustDivisor;
};
constexpr int ALL_PLACES = 99;
constexpr Family FAMILIES[] = {{INFANTRY, SOLDIERTYPE::INFANTRY, 3, ALL_PLACES, 5},
                               {CAVALRY, SOLDIERTYPE::CAVALRY, 3, ALL_PLACES, 3},
                               {ARCHER, SOLDIERTYPE::ARCHER, 3, ALL_PLACES, 4},
                               {BATTLECAR, SOLDIERTYPE::BATTERCAR, 1, 3, 3}};

const auto& slotsOf(int list) { return Game->Config.getConfig<MarchFormationRow>(list).slots; }

}  // namespace

std::vector<ArmySo::Block> ArmySo::planBlocks(const std::map<int, int>& soldiersByType, bool hasLeader) {
    std::vector<Block> blocks;
    for (const Family& family : FAMILIES) {
        std::int64_t soldiers = 0;
        for (const auto& [type, count] : soldiersByType)
            if (type == family.firstType || type == family.firstType + 1) soldiers += count;
        if (soldiers <= 0) continue;
        // Rows are numbered by the blocks made so far, so a family without soldiers leaves no gap:
        // cavalry alone takes row 1.
        const int list = static_cast<int>(blocks.size()) + 1;
        const int places = std::min(family.most, static_cast<int>(slotsOf(list).size()));
        // Rounds up: with 9 places, 3000 infantry earn (27000 + 4999) / 5000 = 6 figures, made odd
        // below as 5; 100 infantry earn 1 and are raised to 3.
        const std::int64_t earned = (places * soldiers + FULL_BLOCK - 1) / FULL_BLOCK;
        // The cap is applied last, so a short row wins over the family's fewest and addBlock stays
        // within the row's slots.
        const auto figures =
            static_cast<int>(std::min<std::int64_t>(std::max<std::int64_t>(earned, family.fewest), places));
        blocks.push_back({family.kind, list, figures % 2 ? figures : figures - 1});  // one in the middle, and pairs
    }
    if (hasLeader) blocks.push_back({LEADER, MarchFormationRow::LEADER, 1});
    return blocks;
}

// The generator is seeded by the march's id, so it starts alike each time the figures of the same
// march are made again.
ArmySo::ArmySo(const MarchVo& march, Direction heading, nx::Node& parent, MapLayers& layers)
    : _rotation(static_cast<float>(march.getRotation())),
      _army{*_node.getNode(), layers, heading,
            std::minstd_rand(static_cast<unsigned>(std::hash<Id64>()(march.getId())))} {
    _node.setParent(&parent);
    _node.setScale(ARMY_SCALE);
    const MarchVo::SoldierShow show = march.getSoldierShowNum();
    for (const Block& block : planBlocks(show.soldiers, show.captainNum > 0)) addBlock(block);
    for (const HeroVo& hero : show.captains) _heroHeads.push_back(hero.getHeadIcon());
    if (!_heroHeads.empty()) showHero(0);
}

// The table's army heads up the screen.
nx::Vec2 ArmySo::turned(nx::Vec2 slot) const {
    // At rotation 0 the turn is 90 degrees and slot (0, 10) becomes (10, 0), to the right; at
    // rotation 90 it becomes (0, -10), down.
    const float turn = glm::radians(_rotation + 90), cos = std::cos(turn), sin = std::sin(turn);
    return {slot.x * cos + slot.y * sin, slot.y * cos - slot.x * sin};
}

void ArmySo::addBlock(const Block& block) {
    const auto& slots = slotsOf(block.list);
    for (int i = 0; i < block.figures; ++i) {
        // To fight he closes up to the leader's place, now and then on the other flank.
        const nx::Vec2 slot(slots[i][0], slots[i][1]);
        const float flank = _army.roll(0, 10) > 0 ? 1 : -1;
        // Slot (40, -50) with flank 1 and rolls of 60 and 20 closes up to (24, -10); on the other
        // flank it would be (-24, -10).
        const nx::Vec2 closer = slot * nx::Vec2{flank * _army.roll(50, 90), _army.roll(0, 40)} / 100.f;
        _soList.emplace_back(_army, block.kind, turned(slot), turned(closer));
    }
    // addOneAsh looks up its divisor in FAMILIES, which has no entry for the leader, so he must be
    // kept out of it.
    if (block.kind != LEADER) addOneAsh(turned(nx::Vec2(slots[0][0], slots[0][1])), block);
    _hasArcher = _hasArcher || block.kind == ARCHER;
}

void ArmySo::addOneAsh(nx::Vec2 place, const Block& block) {
    const float size =
        static_cast<float>(block.figures) / std::ranges::find(FAMILIES, block.kind, &Family::kind)->dustDivisor;
    EffectAnimationRo& dust = _ashList.emplace_back(Effects::DUST);
    dust.setParent(_node.getNode(), DUST_ORDER);
    moveTo(dust, place);
    // Nine cavalry give size 3 and a scale of 1.5 by 3; nine infantry give size 1.8, whose half is
    // raised to 1.
    dust.getNode()->setScale(std::max(1.f, size / 2), size);
    dust.setRotation(_rotation + 180);
    dust.playAnimation(DIRECTION_UP, true);
}

void ArmySo::showHero(std::size_t index) {
    _heroIcon.emplace(PathUtil::getHeroHeadIcon2(_heroHeads[index]), PRIORITY_UI)
        .setParent(_node.getNode(), ICON_ORDER);
    _heroIcon->setAnchorPoint(.5f, 0);
    _heroIcon->setScale(ICON_SCALE);
    _heroIcon->setPosition(0, ICON_HEIGHT);
    // A lone head stays without a timer; three heads go 0, 1, 2, 0.
    if (_heroHeads.size() > 1)
        _heroTimer.after(ICON_TIME, [this, index] { showHero((index + 1) % _heroHeads.size()); });
}

void ArmySo::armyDoAttack(Point target) {
    _ashList.clear();
    _heroTimer.stop();
    // Set before the first figure starts, since the figures were all given this same _army.
    _army.target = target;
    for (SoldierSo& figure : _soList) figure.startAttack();
    _army.layers.addSceneEffect(Effects::CLASH, target);
    _burstTimer.after(BURST_DELAY, [this, target] {
        _army.layers.addSceneEffect(Effects::BATTLE_SMOKE, {target.x, target.y + BURST_HEIGHT});
    });
    // The rain loops, so it is held in a member and ends with the army.
    if (_hasArcher) _arrowEffect = _army.layers.loopEffect(Effects::ARROW_RAIN, target, MapOrder::STATE);
}

}  // namespace corvanth
