/*
 * Moves a ring of skill icons along an ellipse. Each update works out the orbit from the phase and
 * the time spent in it, advances the shared turn, and derives every icon's place, depth and size
 * from that turn. widen, collapse and vanish are meant to be called in this order, and reset leads
 * back to rest. Actions on the icon roots add the scaling and fading.
 */
#include "package/goods/recruit/view/SkillRing.h"

#include <algorithm>
#include <cmath>
#include <numbers>

#include "core/utils/PathUtil.h"
#include "platform/scene/Actions.h"

namespace corvanth {
namespace {

constexpr int SKILL_ICONS[] = {1003, 1009, 2003, 2008, 3001};
constexpr int IN_FRONT = 20, BEHIND = 10;

}  // namespace

void SkillRing::create(Cell parent, Cell::Name ring) {
    _icons.clear();
    parent.showCells(ring, std::size(SKILL_ICONS), [this](Cell icon, int index) {
        icon.setImage("img_skill", PathUtil::getSkillIcon(SKILL_ICONS[index]));
        _icons.push_back(icon);
    });
    reset();
}

SkillRing::Orbit SkillRing::orbit() const {
    constexpr Orbit AT_REST{0.03f, 240, 50}, WIDEST{1.6f, 528, 220}, A_POINT{4, 0, 0};
    const auto between = [](Orbit from, Orbit to, float share) {
        return Orbit{std::lerp(from.speed, to.speed, share), std::lerp(from.longAxis, to.longAxis, share),
                     std::lerp(from.shortAxis, to.shortAxis, share)};
    };
    const float widened = std::min(_clock / WIDENING, 1.f);
    // Squared, the change starts slowly: 1.2 seconds in, half of WIDENING, the share is 0.25 and
    // the long axis 240 + 0.25 * 288 = 312.
    if (_phase == Phase::WIDE) return between(AT_REST, WIDEST, widened * widened);
    if (_phase == Phase::NARROW) return between(WIDEST, A_POINT, std::min(_clock / COLLAPSING, 1.f));
    return AT_REST;
}

void SkillRing::update(float seconds) {
    // From here on the MoveTo of vanish places the icons; setting positions would undo it.
    if (_phase == Phase::GONE) return;
    const Orbit now = orbit();
    _turn = std::fmod(_turn + seconds * now.speed, 1.f);
    _clock += seconds;
    for (std::size_t i = 0; i < _icons.size(); ++i) {
        const float turn = std::fmod(_turn + static_cast<float>(i) / static_cast<float>(_icons.size()), 1.f);
        const float angle = 2 * std::numbers::pi_v<float> * turn;
        _icons[i].root().setPosition({now.longAxis * std::cos(angle), now.shortAxis * std::sin(angle)});
        _icons[i].root().setOrder(turn > 0.5f ? IN_FRONT : BEHIND);
        // At three quarters of a turn the sine is -1 and the icon, in front, is largest at 0.8 +
        // 0.2 = 1.0; at one quarter, behind, it is 0.6.
        _icons[i].get("img_skill").setScale(0.8f - 0.2f * std::sin(angle));
    }
}

void SkillRing::enter(Phase phase) {
    _phase = phase;
    _clock = 0;
}

void SkillRing::widen() {
    enter(Phase::WIDE);
    for (const Cell icon : _icons) icon.root().runAction(nx::ScaleTo(WIDENING, 1.3f));
}

void SkillRing::collapse() {
    enter(Phase::NARROW);
    for (const Cell icon : _icons) icon.root().runAction(nx::ScaleTo(COLLAPSING, 0));
}

void SkillRing::vanish() {
    enter(Phase::GONE);
    for (const Cell icon : _icons) icon.root().runAction(nx::Spawn(nx::MoveTo(0.08f, {0, 0}), nx::AlphaTo(0.06f, 0)));
}

void SkillRing::reset() {
    enter(Phase::RESTING);
    _turn = 0;
    for (const Cell icon : _icons) {
        // Running actions would go on changing the scale and alpha set below.
        icon.root().stopAllActions();
        icon.root().setAlpha(1);
        icon.root().setScale(1);
    }
    // Places the icons at once without moving time on. It needs the phase set above, as update
    // skips a ring that is GONE.
    update(0);
}

}  // namespace corvanth
