#include "package/wars/map/view/MiniSignSo.h"

#include <algorithm>
#include <glm/geometric.hpp>

namespace corvanth {
namespace {

constexpr float FRAME = 5, CURRENT_SCALE = 0.8f;

bool overlap(const nx::Rect& one, const nx::Rect& other) {
    return one.x < other.x + other.width && other.x < one.x + one.width && one.y < other.y + other.height &&
           other.y < one.y + one.height;
}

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

nx::Rect MiniSignSo::getBox() const {
    const auto [width, height] = _signSpr.getContentSize();
    const nx::Vec2 at = _signSpr.getPosition();
    if (!_bgSpr) return {at.x - width * CURRENT_SCALE / 2, at.y, width * CURRENT_SCALE, height * CURRENT_SCALE};
    return {at.x - (width + FRAME) / 2, at.y - (height + FRAME) / 2, width + FRAME, height + FRAME};
}

void MiniSignSo::keepClearOf(const std::vector<nx::Rect>& boxes) {
    const nx::Rect own = getBox();
    const auto isClear = [&](nx::Vec2 way) {
        const nx::Rect there{own.x + way.x, own.y + way.y, own.width, own.height};
        return std::ranges::none_of(boxes, [&there](const nx::Rect& box) { return overlap(there, box); });
    };
    if (isClear({})) return;
    std::vector<nx::Vec2> ways;
    for (const nx::Rect& box : boxes) {
        ways.insert(ways.end(), {{box.x - own.width - own.x, 0}, {box.x + box.width - own.x, 0}});
        ways.insert(ways.end(), {{0, box.y - own.height - own.y}, {0, box.y + box.height - own.y}});
    }
    std::erase_if(ways, [&](nx::Vec2 way) { return !isClear(way); });
    if (ways.empty()) return;
    const nx::Vec2 at =
        _signSpr.getPosition() + *std::ranges::min_element(ways, {}, [](nx::Vec2 way) { return glm::length(way); });
    _signSpr.setPosition(at.x, at.y);
    if (_bgSpr) _bgSpr->setPosition(at.x, at.y);
}

bool MiniSignSo::checkClick(nx::Vec2 screenPoint) const {
    const auto [width, height] = _signSpr.getContentSize();
    return isVisible() && nx::Rect{0, 0, width, height}.contains(_signSpr.getNode()->toLocal(screenPoint));
}

}  // namespace corvanth
