#include "server/features/dress/CityDresses.h"

#include <algorithm>

#include "config/AttributeDefine.h"
#include "protocol/KingProtocol.h"
#include "server/World.h"
#include "server/features/king/King.h"

namespace corvanth {

bool CityDresses::gain(int dress, std::int64_t seconds) {
    std::int64_t& limit = _limits.try_emplace(dress, _player.world.clock.seconds()).first->second;
    if (limit == 0) return false;
    limit = seconds == 0 ? 0 : limit + seconds;
    if (limit) _player.world.clock.at(static_cast<double>(limit), [this, dress] { expire(dress); });
    tellAll();
    return true;
}

void CityDresses::expire(int dress) {
    const auto held = _limits.find(dress);
    if (held == _limits.end() || held->second == 0 || held->second > _player.world.clock.seconds()) return;
    _limits.erase(held);
    King& king = _player.state<King>();
    if (king.get(KING_MAINCITY_BODY) == dress) king.set(KING_MAINCITY_BODY, 0);
    tellAll();
}

bool CityDresses::wear(int dress) {
    if (!_limits.contains(dress)) return false;
    _player.state<King>().set(KING_MAINCITY_BODY, dress);
    return true;
}

void CityDresses::tellAll() const {
    SC_GET_CITY_DRESS all;
    for (const auto& [dress, limit] : _limits) all.dress_list.push_back({dress, limit});
    _player.send(all);
}

}  // namespace corvanth
