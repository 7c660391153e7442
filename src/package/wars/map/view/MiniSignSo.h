// A marker on the mini map.
#pragma once

#include <optional>

#include "core/renderobject/SpriteRo.h"
#include "package/wars/map/model/MiniMapMemberVo.h"

namespace corvanth {

// Holds its own copy of the marker's data, so the one passed in need not outlive it.
class MiniSignSo {
public:
    MiniSignSo(const MiniMapMemberVo& marker, nx::Node& parent, nx::Vec2 at);

    const MiniMapMemberVo& getVo() const { return _vo; }
    nx::Vec2 getPosition() const { return _signSpr.getPosition(); }
    bool isVisible() const { return _signSpr.isVisible(); }
    void setVisible(bool visible);
    bool checkClick(nx::Vec2 screenPoint) const;

private:
    MiniMapMemberVo _vo;
    SpriteRo _signSpr;
    // Empty for the current position, so test it before use.
    std::optional<Sprite9Ro> _bgSpr;
};

}  // namespace corvanth
