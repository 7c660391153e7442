// The wall: asks for repair while it is damaged or the city burns.
#pragma once

#include "core/events/CityEvents.h"
#include "package/land/city/objects/CityBuildBaseSo.h"

namespace corvanth {

class CityWallSo : public CityBuildBaseSo {
public:
    CityWallSo(std::shared_ptr<CityBuildBaseVo> record, CitySceneView& view);
    Hit clickTest(nx::Vec2 point) const override;
    void clickCallback(Hit hit) override;

protected:
    void refreshPieces() override;
    void onBuildAttrChange(const BuildAttrChange& change) override;

private:
    bool getNeedFix() const;
    void refreshWallFixIcon();

    std::unique_ptr<SpriteRo> _wallFixIcon;
};

}  // namespace corvanth
