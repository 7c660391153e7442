// The lines that clients draw around an alliance's land.
#pragma once

#include <functional>

#include "protocol/WorldProtocol.h"
#include "server/features/territory/GuildBuilding.h"

namespace corvanth {

struct Area;

Footprint landOf(TilePos tile, const GuildBuildRow& fortress);
bool overlap(const Footprint& one, const Footprint& other);
bool isLandInSight(const GuildBuilding& fortress, const Area& area);

// The edges of its land, but for those beyond which the land goes on. Without any, a client shows no border.
pt_map_line_info outlineOf(const GuildBuilding& fortress, const std::function<bool(TilePos)>& goesOn);

}  // namespace corvanth
