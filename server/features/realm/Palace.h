// The imperial palace or a famous city. Nobody marches against them.
#pragma once

#include "config/rows/WorldRows.h"
#include "protocol/WorldProtocol.h"
#include "server/Saved.h"
#include "server/features/realm/MapObject.h"

namespace corvanth {

// Inherits checkMarch() from MapObject, which refuses every march.
class Palace : public MapObject {
public:
    void saveKind(SaveWriter& out) const override;
    MADE_OF(_row)

    Palace(World& world, TilePos tile, const MapBuildRow& row) : MapObject(world, tile, row.range), _row(row) {}

    Site site() const override { return {.tile = tile, .type = _row.type, .subType = _row.sub_type, .tid = _row.key}; }
    void addTo(SC_WORLD_MAP_INFO& area) const override {
        area.map_imperial_build_list.push_back({id(), tile.x, tile.y, _row.key});
    }

private:
    // A reference into the configuration, which must outlive the palace. It is saved through
    // MADE_OF, so SAVED_KIND has no members of its own to list.
    const MapBuildRow& _row;
    SAVED_KIND(MapObject)
};

}  // namespace corvanth
