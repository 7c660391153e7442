/*
 * Lays a text on a stretchable ground, both under one node, and works out how visible the plate
 * should be near the screen's sides or below panels. setText fits the ground to the text, and
 * shareInSight measures that ground on the screen, so the fading follows the present text.
 * fadeAtEdge turns the share into opacity.
 */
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
    getNode()->setCascadeOpacity(true);
    _ground.setParent(getNode(), 0);
    _label.setParent(getNode(), 1);
}

void BuildPlate::setText(std::string_view text, float roomBefore) {
    _label.setText(text);
    _label.setPosition(roomBefore / 2, 0);
    _ground.setVisible(!text.empty());  // some buildings have no name
    // With a text 100 wide and 28 of room the ground is 158 wide and the label sits 14 to the
    // right: 15 stay free after the text and 43 before it.
    _ground.setContentSize({_label.getContentSize().width + MARGIN + roomBefore, _ground.getContentSize().height});
}

float BuildPlate::getTextLeft() const { return _label.getPosition().x - _label.getContentSize().width / 2; }

void BuildPlate::fadeAtEdge(const std::vector<ScreenBox>& panels) { setOpacity(255 * shareInSight(panels)); }

float BuildPlate::shareInSight(const std::vector<ScreenBox>& panels) const {
    constexpr float GONE = 0.3f, WHOLE = 0.6f;         // shares of its width on the screen
    constexpr float COVERED = 0.3f, UNCOVERED = 0.1f;  // shares of it below a panel
    const nx::Affine onScreen = getNode()->worldTransform();
    const nx::Vec2 middle{onScreen.tx, onScreen.ty};
    const nx::Vec2 size = nx::Vec2{_ground.getContentSize().width, _ground.getContentSize().height} * onScreen.a;
    // Distance to the nearer side of the screen, negative once the middle is outside. Top and
    // bottom are not looked at.
    const float room = std::min(middle.x, static_cast<float>(Game->Settings.width) - middle.x);
    // For a plate 100 wide, a middle 10 inside the edge leaves 0.6 on the screen and gives 1; 10
    // outside leaves 0.4 and gives a third; 20 outside gives 0.
    float shown = (0.5f + room / size.x - GONE) / (WHOLE - GONE);
    const ScreenBox plate{middle - size / 2.f, middle + size / 2.f};
    for (const ScreenBox& panel : panels) {
        if (!plate.overlaps(panel)) continue;
        const ScreenBox below = plate.within(panel);
        const float share = (below.high.x - below.low.x) * (below.high.y - below.low.y) / (size.x * size.y);
        // Panels are not added up; the one that leaves least in sight decides. A fifth covered
        // gives 0.5.
        shown = std::min(shown, (COVERED - share) / (COVERED - UNCOVERED));
    }
    return std::clamp(shown, 0.f, 1.f);
}

}  // namespace corvanth
