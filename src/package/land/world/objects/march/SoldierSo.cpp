/*
 * Moves one figure of an army and runs its fight. While the army marches, the body shuffles about
 * its home place. Once startAttack is called it loops without end: startAttack sends the body to a
 * place, playAttack strikes and waits, then calls startAttack again. Both steps hang on actions of
 * _bodyRo, so swapping or dropping the body breaks off whatever was pending. The layers, the
 * target and the dice come from the shared Army, which must outlive the figure.
 */
#include "package/land/world/objects/march/SoldierSo.h"

#include <algorithm>
#include <glm/geometric.hpp>

#include "config/Effects.h"
#include "platform/scene/Actions.h"

namespace corvanth {
namespace {

using namespace SceneDefine;

constexpr float CHARIOT_SCALE = 0.75f, OUT_OF_STEP = 0.03f;
constexpr float SHUFFLE_SPEED = 5, CHARGE_SPEED = 150;  // pixels a second
constexpr int SHUFFLE_REACH = 7, ARCHER_STEPS = 2;
constexpr nx::Vec2 SHOULDER{0, 40};

// The kind must have a row in TROOP_EFFECT, as the found row is read straight away.
int walkClipOf(TroopKind kind) { return std::ranges::find(TROOP_EFFECT, kind, &TroopEffect::kind)->effects[0]; }

}  // namespace

SoldierSo::SoldierSo(Army& army, TroopKind kind, nx::Vec2 home, nx::Vec2 attackPlace)
    : _army(army), _kind(kind), _walkClip(walkClipOf(kind)), _home(home), _attackPlace(attackPlace) {
    createBody(_walkClip, home);
    if (kind == LEADER) return;
    // Drawn once, so each figure keeps its own rhythm: a roll of 3500 means a shuffle every 3.5
    // seconds.
    const float period = _army.roll(2000, 7000) / 1000;
    _bodyRo->runAction(nx::RepeatForever(nx::Sequence(nx::DelayTime(period), nx::CallFunc([this] { moveShow(); }))));
}

void SoldierSo::createBody(int clip, nx::Vec2 place) {
    _bodyRo = std::make_unique<EffectAnimationRo>(clip);
    _bodyRo->setIsCanFlipX(true);
    // The lower a figure stands, the higher its order, so it covers those behind it.
    _bodyRo->setParent(&_army.node, -static_cast<int>(place.y));
    moveTo(*_bodyRo, place);
    _bodyRo->playAnimation(_army.heading, true);
    if (_kind == BATTLECAR) return _bodyRo->setScale(CHARIOT_SCALE);
    // The clip is held for 0 to 0.12 seconds, so that the figures do not step as one.
    _bodyRo->pauseAction();
    _bodyRo->runAction(nx::Sequence(nx::DelayTime(OUT_OF_STEP * _army.roll(0, 4)),
                                    nx::CallFunc([body = _bodyRo.get()] { body->resumeAction(); })));
}

// Always from its place in the block, so that it never drifts.
void SoldierSo::moveShow() {
    const nx::Vec2 aside = _army.scatter(SHUFFLE_REACH);
    // The longest way, 7 pixels on both axes, is 9.9 pixels and takes 1.98 seconds, just under the
    // shortest period of 2, so one shuffle ends before the next begins.
    if (const float way = glm::length(aside); way >= 2)
        _bodyRo->runAction(nx::MoveTo(way / SHUFFLE_SPEED, _home + aside));
}

void SoldierSo::startAttack() {
    if (_kind == LEADER) return _bodyRo.reset();
    if (_attacks == 0) {
        _bodyRo->stopAllAction();
        // The stop above may have dropped the delayed resume from createBody, which would leave
        // the clip held.
        _bodyRo->resumeAction();
    }
    // Archers take a new place for their first two strikes, then shoot from where they stand; the
    // way is then 0 and the move takes no time.
    const bool stays = _kind == ARCHER && _attacks >= ARCHER_STEPS;
    const nx::Vec2 place = stays ? getCurBodyPosition() : getAttackPt();
    ++_attacks;
    _bodyRo->runAction(nx::Sequence(nx::MoveTo(glm::distance(getCurBodyPosition(), place) / CHARGE_SPEED, place),
                                    nx::CallFunc([this] { playAttack(); })));
}

nx::Vec2 SoldierSo::getAttackPt() {
    if (_kind == ARCHER || _kind == BATTLECAR) return _home + _army.scatter(10);
    // Read before startAttack counts the attack up, so 0 means the first charge. Cavalry goes a
    // tenth farther: (100, 50) becomes (110, 55).
    if (_attacks == 0) return _attackPlace * (_kind == CAVALRY ? 1.1f : 1);
    return getCurBodyPosition() + _army.scatter(_kind == CAVALRY ? 15 : 10);
}

void SoldierSo::playAttack() {
    // The new body has another clip, so this swap happens on the first strike only.
    if (_bodyRo->getEffectID() == _walkClip) createBody(_walkClip + 1, getCurBodyPosition());
    playAttackSceneEffect();
    const float pause = _kind == BATTLECAR ? 1 : _army.roll(300, 2300) / 1000;
    _bodyRo->runAction(nx::Sequence(nx::DelayTime(pause), nx::CallFunc([this] { startAttack(); })));
}

void SoldierSo::playAttackSceneEffect() {
    MapLayers& layers = _army.layers;
    // The body's place is in the army node's own space, so it is scaled: at scale 0.5 a body at
    // (20, 60) shoots from 10 right of the target and 50 above it.
    const nx::Vec2 target = _army.target, from = target + (getCurBodyPosition() + SHOULDER) * _army.node.getScaleX();
    if (_kind == ARCHER) layers.addCurveSceneEffect({Effects::ARROW, from, target + _army.scatter(20), 0, 90});
    if (_kind != BATTLECAR) return;
    // Holds the layers and a point but not the figure, so the stone may land after the figure is
    // gone.
    const auto burst = [&layers, at = target + _army.scatter(40)] { layers.addSceneEffect(Effects::IMPACT, at); };
    layers.addCurveSceneEffect(
        {.effectId = Effects::STONE, .from = from, .to = target, .jumpDivisor = 3, .angle = -30, .landed = burst});
}

}  // namespace corvanth
