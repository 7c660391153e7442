/*
 * Carries a march over the map and makes or drops its figures as it enters or leaves the camera's
 * view. Position events drive this: each one moves the node first and then decides about the
 * figures. An attack starts a battle timer if an army shows; when it runs out, endBattle drops the
 * figures and either lets the march go home or asks for its removal.
 */
#include "package/land/world/objects/march/MarchSo.h"

#include <cmath>
#include <random>

#include "config/Effects.h"
#include "config/Sounds.h"
#include "core/GameMode.h"
#include "core/events/WorldEvents.h"
#include "core/managers/Audio.h"
#include "package/land/world/model/SceneEvents.h"
#include "package/land/world/model/vo/MarchVo.h"
#include "package/land/world/objects/march/ArmySo.h"
#include "package/land/world/sceneMap/WorldCamera.h"

namespace corvanth {
namespace {

using namespace SceneDefine;

constexpr int MARCH_ORDER = 10;
constexpr float CARRIAGE_SCALE = 0.7f, SOUND_DELAY = 3;
constexpr double TOUCH_REACH = 150;

// Its rear may show while its head does not: half a tile for two types of soldiers, and one for a figure's own size.
float marginOf(const MarchVo& march) {
    const std::size_t types = march.getSoldierShowNum().soldiers.size();
    // Types are rounded up to pairs: one type gives 2 half tiles, three give 3, and four also give
    // 3.
    return static_cast<float>(((types + 1) / 2 + 1) * HALF_TILE_SIZE_X);
}

}  // namespace

MarchSo::MarchSo(MarchVo& march, MapLayers& layers)
    : _march(shareOf(march)), _layers(layers), _margin(marginOf(march)) {
    march.addEventListener(EVENT::ChANGE_STATE, &MarchSo::onChangeState, this);
    march.addEventListener(EVENT::ATTACK, &MarchSo::onDoAtk, this);
    march.addEventListener(EVENT::MARCH_POSITION_UPTATE, &MarchSo::onUpdatePos, this);
    _animationNode.setParent(&layers.road(), MARCH_ORDER);
    moveTo(_animationNode, march.getViewPos());
}

// Defined here, where ArmySo is a complete type, as its unique_ptr needs for deletion.
MarchSo::~MarchSo() = default;

bool MarchSo::checkTouchMarch(Point point) const {
    const nx::Vec2 at = _animationNode.getPosition();
    return std::abs(point.x - at.x) < TOUCH_REACH && std::abs(point.y - at.y) < TOUCH_REACH;
}

void MarchSo::onUpdatePos() {
    moveTo(_animationNode, _march->getViewPos());
    const WorldCamera& camera = _layers.camera();
    // The margin is in map pixels, so at a camera scale of 0.5 a margin of 300 is passed as 150.
    if (!camera.shows(_march->getViewPos(), nx::Vec2(_margin * camera.getScale()))) return destroyAnimation();
    if (!_armySo && !_effect) createAnimation();
}

void MarchSo::createAnimation() {
    const Direction heading = _march->getDir() == DIRECTION_NIL ? DIRECTION_DOWN : _march->getDir();
    if (_march->isShowArmy()) {
        _armySo = std::make_unique<ArmySo>(*_march, heading, *_animationNode.getNode(), _layers);
        return;
    }
    const bool scout = _march->isShowSPY();
    _effect = std::make_unique<EffectAnimationRo>(scout ? SPY_EFFECTID : Effects::OX_CART);
    _effect->setScale(scout ? 1 : CARRIAGE_SCALE);
    _effect->setIsCanFlipX(true);
    _effect->playAnimation(heading, true);
    _effect->setParent(_animationNode.getNode());
}

void MarchSo::destroyAnimation() {
    _armySo.reset();
    _effect.reset();
}

// The next step makes the figures anew, facing home. A fight that shows is let finish.
void MarchSo::onChangeState() {
    // While the battle timer runs, the clearing is left to endBattle.
    if (_march->isHomeward() && !_battleTimer.isRunning()) destroyAnimation();
}

void MarchSo::onDoAtk() {
    const int sound = Sounds::BATTLES[std::random_device()() % std::size(Sounds::BATTLES)];
    _soundTimer.after(SOUND_DELAY, [sound] { Game->Audio.play(sound); });
    // A carriage, a scout or an army out of view has no fight to show, so no battle timer starts
    // here and endBattle does not follow. The event below goes out all the same.
    if (_armySo) {
        _armySo->armyDoAttack(_march->getViewPos());
        _battleTimer.after(BATTLE_ANIMATION_TIME, [this] { endBattle(); });
    }
    fireGlobalEvent(Event::Player_Attack, _march->getId());
}

void MarchSo::endBattle() {
    destroyAnimation();
    _march->setBattleEnd();
    // Stays last, as no member may be touched after it. A homeward march lives on instead, and its
    // next position update builds new figures if it is in view.
    if (!_march->isHomeward()) fireGlobalEvent(Event::RemoveMarch, _march->getId());  // which ends this object
}

}  // namespace corvanth
