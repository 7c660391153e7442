// Whom a newcomer picks for his first raid: of the lords nearby whom he may attack, the one with the smallest city; of
// those, the nearest.
#pragma once

#include <algorithm>

#include "server/features/king/Allegiance.h"
#include "server/features/realm/PlayerCity.h"
#include "server/features/realm/Realm.h"

namespace corvanth {

inline const MapObject* weakestLordNear(Player& player) {
    constexpr int NEIGHBOURHOOD = 40;
    const TilePos home = cityOf(player).tile;
    std::vector<MapObject*> cities = player.world.state<Realm>().objectsIn(Area::around(home, NEIGHBOURHOOD));
    std::erase_if(cities, [&](const MapObject* object) {
        const Site site = object->site();
        return !site.isCity() || !site.owner->isLord() || !site.isFoeOf(player) || isShielded(*site.owner);
    });
    const auto weakest = std::ranges::min_element(cities, {}, [&](const MapObject* city) {
        return std::pair(city->site().level, WorldGeometry::getDistance(home, city->tile));
    });
    return weakest == cities.end() ? nullptr : *weakest;
}

}  // namespace corvanth
