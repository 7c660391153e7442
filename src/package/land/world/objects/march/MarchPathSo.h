// The way of a march: a band of arrows that run towards its goal, in the colour of what the march is to the player.
#pragma once

#include <memory>
#include <optional>

#include "core/base/EventDispatcher.h"
#include "core/renderobject/SpriteRo.h"
#include "core/utils/MathUtil.h"

namespace corvanth {

class MapLayers;
class MarchVo;

class MarchPathSo : public EventListener {
public:
    MarchPathSo(MarchVo& march, MapLayers& layers);

    MarchVo& getVo() const { return *_march; }
    nx::Color getColor() const { return _band.getNode()->getColor(); }
    void updateColor();
    bool checkTouch(Point point);  // of the map; the arrow of a selection stands where this was last asked

private:
    void onSelect(bool selected);

    const std::shared_ptr<MarchVo> _march;
    BaseRo _band;
    std::optional<SpriteRo> _arrow, _arrowText;
    float _touchedAt = 0;  // pixels from its start
};

}  // namespace corvanth
