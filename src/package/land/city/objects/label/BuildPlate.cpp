#include "package/land/city/objects/label/BuildPlate.h"

#include <algorithm>

#include "core/GameMode.h"

namespace corvanth {
namespace {

constexpr float MARGIN = 30;

}  // namespace

BuildPlate::BuildPlate(nx::Node& parent, int order, const Look& look)
    : _ground(look.ground, {MARGIN, look.height}), _label(look.font, look.color) {
    setParent(&parent, order);
    _ground.setParent(getNode(), 0);
    _label.setParent(getNode(), 1);
}

void BuildPlate::setText(std::string_view text, float roomBefore) {
    _label.setText(text);
    _label.setPosition(roomBefore / 2, 0);
    _ground.setVisible(!text.empty());  // some buildings have no name
    _ground.setContentSize({_label.getContentSize().width + MARGIN + roomBefore, _ground.getContentSize().height});
}

float BuildPlate::getTextLeft() const { return _label.getPosition().x - _label.getContentSize().width / 2; }

void BuildPlate::fadeAtEdge() {
    constexpr float GONE = 0.3f, WHOLE = 0.6f;  // shares of its width on the screen
    const nx::Affine onScreen = getNode()->worldTransform();
    const float room = std::min(onScreen.tx, static_cast<float>(Game->Settings.width) - onScreen.tx);
    const float share = 0.5f + room / (_ground.getContentSize().width * onScreen.a);
    getNode()->setCascadeOpacity(true);
    setOpacity(255 * std::clamp((share - GONE) / (WHOLE - GONE), 0.f, 1.f));
}

}  // namespace corvanth
