// While a city or a building is being placed: marks the tiles under the camera green or red, and tells the dialog
// whether all of them will do.
#pragma once

#include <deque>

#include "core/events/WorldEvents.h"
#include "core/renderobject/SpriteRo.h"

namespace corvanth {

class MapLayers;

class PlacementMarks : public EventListener {
public:
    PlacementMarks(MapLayers& layers, TilePos center);

    void showMoveBuildEffect(TilePos center);
    std::size_t getMarkCount() const { return _marks.size(); }

private:
    void setMoveBuild(const MoveBuildState& placing);
    void onLandChange() { showMoveBuildEffect(_center); }
    bool isUsable(TilePos tile) const;
    void mark(std::size_t index, TilePos tile, bool usable);

    MapLayers& _layers;
    TilePos _center;
    MoveBuildState _placing;
    std::deque<SpriteRo> _marks;
};

}  // namespace corvanth
