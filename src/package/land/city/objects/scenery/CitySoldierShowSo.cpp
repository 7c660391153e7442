/*
 * Shows one drill figure in its slot and swaps it for a separate attacking figure while an attack
 * lasts. Both go through the same placement, so the attacker appears exactly where the other
 * stood.
 */
#include "package/land/city/objects/scenery/CitySoldierShowSo.h"

#include "config/rows/FigureRows.h"
#include "package/land/city/view/CitySceneView.h"

namespace corvanth {

CitySoldierShowSo::CitySoldierShowSo(const EffectPlacement& slot, CitySceneView& view)
    : SceneEffectSo(slot.id, 0, view), _slot(slot) {
    standInSlot(*_bodyRo);
}

void CitySoldierShowSo::standInSlot(EffectAnimationRo& figure) const {
    figure.setIsCanFlipX(true);
    figure.getNode()->setScale(static_cast<float>(_slot.scaleX), static_cast<float>(_slot.scaleY));
    figure.setRotation(static_cast<float>(_slot.rotate));
    figure.setPosition(static_cast<float>(_slot.x), static_cast<float>(_slot.y));
    figure.setZOrder(-_slot.y);  // the nearer over the farther
    figure.playAnimation(std::max(_slot.dir, 1), true);
}

void CitySoldierShowSo::setShown(bool isShown) {
    // An unchanged state ends here, so a refresh that alters nothing leaves a running attack
    // alone.
    if (std::exchange(_isShown, isShown) == isShown) return;
    // Reads the new _isShown, already set above, so the standing figure comes back only if it is
    // to be seen.
    destroyAttack();
    isShown ? _bodyRo->resumeAction() : _bodyRo->pauseAction();
}

// A soldier's attack is the effect before that of his standing.
void CitySoldierShowSo::playAttack() {
    _bodyRo->setVisible(false);
    if (_attackRo) return;
    _attackRo = _citySceneView.getBatchRo(_slot.id - 1, false).createEffectRo();
    standInSlot(*_attackRo);
}

void CitySoldierShowSo::destroyAttack() {
    _attackRo.reset();
    _bodyRo->setVisible(_isShown);
}

}  // namespace corvanth
