// The border of an alliance's territory: blue for the player's own, where a wave also runs out to it, else red.
#pragma once

#include <deque>
#include <memory>

#include "core/base/EventDispatcher.h"
#include "core/renderobject/SpriteRo.h"

namespace corvanth {

class AreaLineVo;
class MapLayers;

class AreaLineSo : public EventListener {
public:
    AreaLineSo(AreaLineVo& area, MapLayers& layers);

    void createPicLines();
    const std::deque<SpriteRo>& getStrips() const { return _linePicList; }

private:
    void startScaleAction();

    const std::shared_ptr<AreaLineVo> _area;
    BaseRo _node, _scaleNode;
    std::deque<SpriteRo> _linePicList, _scaleLinePicList;
};

}  // namespace corvanth
