/*
 * Shows a band of monsters in its camp, and apart from that its fight. MonsterSo listens to its
 * record, hides the camp during a fight and puts up a second plate while rallies wait for an elite
 * band. MonsterFightSo stands on its own: it takes what it needs from the monster when made, and
 * sends an event when its time is up.
 */
#include "package/land/world/objects/MonsterSo.h"

#include "config/Lang.h"
#include "core/events/WorldEvents.h"
#include "package/land/world/model/SceneEvents.h"
#include "package/land/world/model/vo/MonsterVo.h"

namespace corvanth {
namespace {

using namespace SceneDefine;

constexpr int RALLIES_WAITING = 28070;
constexpr nx::Vec2 ABOVE_THE_BAND{0, 110};

// A band of two tiles to a side stands on the corner that they share.
nx::Vec2 middleOf(const MonsterVo& monster) {
    // Sizes 1 and 3, and a size of 0, give no shift; sizes 2 and 4 move the picture by half a
    // tile.
    return {0, monster.getSize() % 2 || !monster.getSize() ? 0 : HALF_TILE_SIZE_Y};
}

}  // namespace

MonsterSo::MonsterSo(MonsterVo& monster, MapLayers& layers)
    : SceneBaseSo(monster, layers), _monster(monster), _effect(addEffect(monster.getEffectId(), middleOf(monster))) {
    monster.addEventListener(EVENT::ATTACK, &MonsterSo::doAtk, this);
    monster.addEventListener(EVENT::UPDATE_TEAM_MARCH_NUM, &MonsterSo::onUpdateTeamNum, this);
    const bool elite = monster.isEliteMonseter();
    _plate.emplace(layers.build(), at(elite ? middleOf(monster) + 1.5f * UNDER_ONE_TILE : UNDER_ONE_TILE));
    // An activity band that is not elite shows both its name and its level. An elite one has the
    // icon where the level would be.
    if (elite || monster.isActivityType()) _plate->setWords({{monster.getName(), TITLE_COLOR}});
    if (elite)
        _plate->setIcon("com_elite.png");
    else
        _plate->setLevel(monster.getLv(), RelationColor::OTHER);
    // The events tell only of later changes, so what already holds is applied here by hand.
    doAtk(monster.isFighting());
    onUpdateTeamNum();
}

void MonsterSo::onUpdateTeamNum() {
    // Falling back to zero rallies removes the plate again.
    if (!_monster.isEliteMonseter() || _monster.getTeamNum() <= 0) return _teamNum.reset();
    _teamNum.emplace(_layers.build(), at(middleOf(_monster) + ABOVE_THE_BAND),
                     NamePlate::Style{.plate = "com_player_name_bg.png", .padding = 25});
    _teamNum->setWords({{lang(RALLIES_WAITING, _monster.getTeamNum()), TITLE_COLOR}});
}

MonsterFightSo::MonsterFightSo(const MonsterVo& monster, MapLayers& layers, Direction facing)
    : _fightEffect(layers.loopEffect(monster.getAtkEffectId(), monster.getViewPos(), MapOrder::BODY)) {
    _fightEffect->setIsCanFlipX(true);
    // A fight without a direction is shown facing down.
    _fightEffect->playAnimation(facing == DIRECTION_NIL ? DIRECTION_DOWN : facing, true);
    // The id is copied, since the record may be gone before the timer runs out.
    _timer.after(BATTLE_ANIMATION_TIME, [id = monster.getId()] { fireGlobalEvent(Event::Monster_Attack_End, id); });
}

}  // namespace corvanth
