// The imperial palace or a famous city. Nobody marches against them.
#pragma once

#include "config/rows/WorldRows.h"
#include "protocol/WorldProtocol.h"
#include "server/features/realm/MapObject.h"

namespace corvanth {

class Palace : public MapObject {
public:
    Palace(World& world, const MapBuildRow& row) : MapObject(world, {row.x, row.y}, row.range), _row(row) {}

    Site site() const override { return {.tile = tile, .type = _row.type, .subType = _row.sub_type, .tid = _row.key}; }
    void addTo(SC_WORLD_MAP_INFO& area) const override {
        area.map_imperial_build_list.push_back({id(), tile.x, tile.y, _row.key});
    }

private:
    const MapBuildRow& _row;
};

}  // namespace corvanth
