// Small sums that every feature does.
#pragma once

#include <algorithm>
#include <cstdint>
#include <limits>

namespace corvanth {

// An amount or a time as a message can carry it.
constexpr int fitted(std::int64_t value) {
    return static_cast<int>(std::min<std::int64_t>(value, std::numeric_limits<std::int32_t>::max()));
}

// Zero, or nothing, for a key that the map lacks.
template <class Map>
typename Map::mapped_type valueIn(const Map& map, const typename Map::key_type& key) {
    const auto found = map.find(key);
    return found == map.end() ? typename Map::mapped_type{} : found->second;
}

}  // namespace corvanth
