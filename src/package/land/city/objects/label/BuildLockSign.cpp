/*
 * Draws a lock with its opening condition below, both under one node so that they move and fade
 * together. show takes the words and the glow from the record and can be called again whenever
 * that changes. The unlock effect is played in a layer from outside, at a place reckoned from the
 * sign's position.
 */
#include "package/land/city/objects/label/BuildLockSign.h"

#include "config/Effects.h"
#include "config/Texts.h"
#include "core/SceneDefine.h"
#include "package/land/building/model/vo/CityBuildBaseVo.h"

namespace corvanth {
namespace {

using SceneDefine::CITY_BUILD_ZORDER::UI;

constexpr int HIGHEST_LEVEL = 50;  // a plot that asks for more never opens
constexpr BuildPlate::Look CONDITION_LOOK{"com_icon_bg_3.png", 32, 20, {222, 214, 196, 255}};
constexpr float LOCK_Y = 40, CONDITION_Y = -14, UNLOCK_EFFECT_Y = 100;

}  // namespace

// The base class is built before the members, so its node can already be the parent of the
// condition plate.
BuildLockSign::BuildLockSign(nx::Node& layer) : _lock("scene/landLock.png"), _condition(*getNode(), 2, CONDITION_LOOK) {
    setParent(&layer, UI + 15);
    // Without this the opacity set in fadeAtEdge would not reach the lock and the plate.
    getNode()->setCascadeOpacity(true);
    _lock.setParent(getNode(), 0);
    _lock.setPosition(0, LOCK_Y);
    _condition.setPosition(0, CONDITION_Y);
}

void BuildLockSign::show(const CityBuildBaseVo& record) {
    const int level = record.getUnLockLv();
    // Level 50 is still named as a condition; 51 reads as not open.
    _condition.setText(level > HIGHEST_LEVEL ? lang(Texts::NOT_OPEN) : lang(Texts::OPENS_AT_CITY_LEVEL, level));
    if (!record.getCanUnlockFlag()) return _unlockEff.reset();
    // A glow that already runs is left alone, so repeated calls do not start it afresh.
    if (_unlockEff) return;
    _unlockEff = std::make_unique<EffectAnimationRo>(Effects::TAP_HERE);
    _unlockEff->setParent(getNode(), 1);
    _unlockEff->setPosition(0, LOCK_Y);
    _unlockEff->playAnimation(1, true);
}

void BuildLockSign::fadeAtEdge(const std::vector<ScreenBox>& panels) {
    setOpacity(255 * _condition.shareInSight(panels));
}

void BuildLockSign::playUnlockEffect(nx::Node& layer) const {
    playEffectOnce(layer, Effects::UNLOCKED, getPosition() + nx::Vec2{0, UNLOCK_EFFECT_Y}, UI + 30);
}

}  // namespace corvanth
