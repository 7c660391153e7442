/*
 * Draws a stronghold as held by a player, held by its own garrison or empty, which decides the
 * words on its plate and the flag on its roof, both redone on each refresh or change of state.
 */
#include "package/land/world/objects/StrongHoldSo.h"

#include "config/Lang.h"
#include "package/land/world/model/SceneEvents.h"
#include "package/land/world/model/vo/StrongHoldVo.h"

namespace corvanth {
namespace {

using namespace SceneDefine;

constexpr int NOBODY_HOLDS_IT = 10103, ITS_GARRISON = 10106;
constexpr nx::Vec2 ON_THE_ROOF{0, 92};

}  // namespace

StrongHoldSo::StrongHoldSo(StrongHoldVo& stronghold, MapLayers& layers)
    : SceneBaseSo(stronghold, layers),
      _stronghold(stronghold),
      _effect(addEffect(stronghold.getEffectId(), {0, 0}, SCENE_STRONGHOLD_SCALAE)) {
    stronghold.addEventListener(EVENT::REFRESH_MONSTER, &StrongHoldSo::updateState, this);
    stronghold.addEventListener(EVENT::ChANGE_STATE, &StrongHoldSo::updateState, this);
    _plate.emplace(layers.build(), at(UNDER_ONE_TILE), NamePlate::Style{.leastWidth = 100});
    updateState();
}

std::string StrongHoldSo::getHolderName() const {
    if (_stronghold.isPlayerOn()) return _stronghold.getPlayerName();
    if (_stronghold.isEmpty()) return lang(NOBODY_HOLDS_IT);
    return _stronghold.getName() + "(" + std::string(lang(ITS_GARRISON)) + ")";
}

void StrongHoldSo::updateState() {
    _plate->setWords({{getHolderName(), getRelationColor()}});
    _plate->setLevel(_stronghold.getLv(), getRelationColor());
    const std::string garrison = "icons/monster/strong_icon" + _stronghold.getIcon() + ".png";
    // Chosen in the same order as in getHolderName, so name and flag agree: a player's relation
    // flag, none when empty, otherwise the garrison's icon.
    showFlag(_stronghold.isPlayerOn() ? getRelationFlag() : _stronghold.isEmpty() ? "" : garrison, ON_THE_ROOF);
    updateEnemyEffect();
    setSelect();
}

void StrongHoldSo::setSelect() {
    _plate->setVisible(!_stronghold.isSelect());
    // While selected, a player's flag hides with the plate, but a garrison's icon stays.
    if (_flag) _flag->setVisible(!_stronghold.isSelect() || !_stronghold.isPlayerOn());
}

}  // namespace corvanth
