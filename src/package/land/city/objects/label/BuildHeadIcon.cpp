/*
 * Shows a picture that stands on its point over a building, and can draw attention to itself with
 * a looping glow or a wobble. The glow is a child of the icon and so moves and scales with it,
 * while the tap effect goes into the layer that the caller gives. contains tests a point given in
 * the same coordinates as the icon's position.
 */
#include "package/land/city/objects/label/BuildHeadIcon.h"

#include <cmath>

#include "config/Effects.h"
#include "core/SceneDefine.h"
#include "platform/scene/Actions.h"

namespace corvanth {
namespace {

constexpr int ORDER = SceneDefine::CITY_BUILD_ZORDER::UI + 100;
constexpr float TAP_EFFECT_Y = 40;

}  // namespace

BuildHeadIcon::BuildHeadIcon(nx::Node& layer, std::string_view picture) : SpriteRo(picture) {
    setParent(&layer, ORDER);
    // The position is the middle of the lower edge; contains relies on this when it counts height
    // from 0 upwards.
    setAnchorPoint(0.5f, 0);
}

void BuildHeadIcon::shine(bool isNew) {
    const nx::Vec2 middle{getContentSize().width / 2, getContentSize().height / 2};
    _loopEff = std::make_unique<EffectAnimationRo>(Effects::HEAD_ICON);
    _loopEff->setParent(getNode(), 1);
    _loopEff->setPosition(middle.x, middle.y);
    _loopEff->playAnimation(1, true);
    if (isNew) playEffectOnce(*getNode(), Effects::NEW_HEAD_ICON, middle, 2);
}

void BuildHeadIcon::wobble() {
    // The swings take 1.25 seconds and end upright, so the icon rests straight for the 3 seconds
    // before the next round.
    runAction(nx::RepeatForever(nx::Sequence(nx::RotateTo(0.2f, -20), nx::RotateTo(0.3f, 20), nx::RotateTo(0.2f, -10),
                                             nx::RotateTo(0.2f, 10), nx::RotateTo(0.2f, -10), nx::RotateTo(0.15f, 0),
                                             nx::DelayTime(3))));
}

bool BuildHeadIcon::contains(nx::Vec2 point) const {
    // Dividing by the scale brings the distance back to the picture's own size. At scale 0.5, a
    // point 30 to the side becomes 60 and misses a picture 80 wide. One scale serves both axes,
    // and the tilt of a wobble is not counted.
    const nx::Vec2 at = (point - getPosition()) / getNode()->getScaleX();
    return std::abs(at.x) <= getContentSize().width / 2 && at.y >= 0 && at.y <= getContentSize().height;
}

void BuildHeadIcon::playTapEffect(nx::Node& layer) const {
    playEffectOnce(layer, Effects::HEAD_ICON_TAPPED, getPosition() + nx::Vec2{0, TAP_EFFECT_Y}, ORDER + 1);
}

}  // namespace corvanth
