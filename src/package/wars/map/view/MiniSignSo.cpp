/*
 * Draws one marker as an icon, with a frame behind it unless it is the current position, and tests
 * taps against the icon.
 */
#include "package/wars/map/view/MiniSignSo.h"

namespace corvanth {
namespace {

constexpr float FRAME = 5, CURRENT_SCALE = 0.8f;

}  // namespace

MiniSignSo::MiniSignSo(const MiniMapMemberVo& marker, nx::Node& parent, nx::Vec2 at)
    : _vo(marker), _signSpr(marker.getRes()) {
    using MapDefine::MapSignType;
    constexpr int ABOVE_CITIES = 23;
    // In a crowd of members the rarer kinds lie on top.
    const int order = ABOVE_CITIES + (marker.kind == MapSignType::Member ? 0 : static_cast<int>(marker.kind));
    if (marker.kind == MapSignType::CurPos) {
        _signSpr.setScale(CURRENT_SCALE);
        _signSpr.setAnchorPoint(.5f, 0);  // a pin
    } else {
        const nx::Size size = _signSpr.getContentSize();
        // Frame and icon share one order, so the frame is attached first to lie underneath; a 40
        // wide icon gets a 45 wide frame.
        _bgSpr.emplace("com_icon_bg_3.png", nx::Size{size.width + FRAME, size.height + FRAME})
            .setParent(&parent, order);
        _bgSpr->setPosition(at.x, at.y);
    }
    _signSpr.setParent(&parent, order);
    _signSpr.setPosition(at.x, at.y);
}

void MiniSignSo::setVisible(bool visible) {
    _signSpr.setVisible(visible);
    if (_bgSpr) _bgSpr->setVisible(visible);
}

bool MiniSignSo::checkClick(nx::Vec2 screenPoint) const {
    // toLocal undoes the sprite's scale, so the unscaled size is right even for the pin at 0.8.
    // The frame does not count.
    const auto [width, height] = _signSpr.getContentSize();
    return isVisible() && nx::Rect{0, 0, width, height}.contains(_signSpr.getNode()->toLocal(screenPoint));
}

}  // namespace corvanth
