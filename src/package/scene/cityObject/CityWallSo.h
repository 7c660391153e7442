// Asks for repair while it is damaged.
#pragma once

#include "core/events/CityEvents.h"
#include "package/scene/cityObject/CityBuildBaseSo.h"

namespace corvanth {

// Extends the base plot with one repair icon that it owns, and overrides creation, state and
// attribute changes, hit test and tap, the points where such an icon can matter.
class CityWallSo : public CityBuildBaseSo {
public:
    using CityBuildBaseSo::CityBuildBaseSo;
    void createRo() override;
    Hit clickTest(nx::Vec2 point) const override;
    bool clickCallback(Hit hit) override;

protected:
    void onStateChange() override;
    void onBuildAttrChange(const BuildAttrChange& change) override;

private:
    bool getNeedFix() const;
    void refreshWallFixIcon();

    std::unique_ptr<SpriteRo> _wallFixIcon;
};

}  // namespace corvanth
