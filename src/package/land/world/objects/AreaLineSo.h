// The border of an alliance's territory: blue for the player's own, where a wave also runs out to it, else red.
#pragma once

#include <deque>
#include <memory>

#include "core/base/EventDispatcher.h"
#include "core/renderobject/SpriteRo.h"

namespace nx {
class Shapes;
}

namespace corvanth {

class AreaLineVo;
class MapLayers;

class AreaLineSo : public EventListener {
public:
    AreaLineSo(AreaLineVo& area, MapLayers& layers);

    void createPicLines();
    const std::deque<SpriteRo>& getStrips() const { return _linePicList; }

private:
    void drawLines();  // the bare edges, for developers
    void startScaleAction();

    const std::shared_ptr<AreaLineVo> _area;
    BaseRo _node, _scaleNode;
    std::deque<SpriteRo> _linePicList, _scaleLinePicList;
    std::shared_ptr<nx::Shapes> _glNode;
};

}  // namespace corvanth
