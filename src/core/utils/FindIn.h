// What a map holds under a key, for the queries of models that answer "nothing" with a null pointer.
#pragma once

namespace corvanth {

template <class Map>
auto* findIn(Map& map, const typename Map::key_type& key) {
    const auto found = map.find(key);
    return found == map.end() ? nullptr : &found->second;
}

}  // namespace corvanth
