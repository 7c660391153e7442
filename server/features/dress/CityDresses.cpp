/*
 * Keeps a city's skins as a map from dress to the second it ends, where 0 means for good, while
 * the one worn is an attribute of the king. Gaining sets a timer, and the timer takes the dress
 * away if its time is really over. Gaining, wearing and expiring all end in a recount of the
 * bonuses.
 */
#include "server/features/dress/CityDresses.h"

#include <algorithm>
#include <ranges>

#include "config/defines/AttributeDefine.h"
#include "config/rows/BuildingRows.h"
#include "protocol/KingProtocol.h"
#include "server/Content.h"
#include "server/Numbers.h"
#include "server/Saving.h"
#include "server/features/king/Bonuses.h"
#include "server/features/king/King.h"

namespace corvanth {

bool CityDresses::gain(int dress, std::int64_t seconds) {
    // A new dress counts from now, one he holds from its present end: at second 1000, 3600 more
    // make 4600 for a new one, but 8600 for one that lasts until 5000.
    std::int64_t& limit = _limits.try_emplace(dress, _player.world.clock.seconds()).first->second;
    if (limit == 0) return false;
    limit = seconds == 0 ? 0 : fitted(limit + seconds);
    if (limit) _player.world.clock.at(static_cast<double>(limit), errand<&CityDresses::expire>(_player, dress));
    countBonuses();
    tellAll();
    return true;
}

void CityDresses::expire(int dress) {
    const auto held = _limits.find(dress);
    // Earlier timers stay set when a dress is prolonged or gained for good, so one that comes too
    // early must find this out and do nothing.
    if (held == _limits.end() || held->second == 0 || held->second > _player.world.clock.seconds()) return;
    _limits.erase(held);
    King& king = _player.state<King>();
    const auto isForGood = [](const auto& owned) { return owned.second == 0; };
    // Falls back to the highest dress he has for good. The search needs one to exist; the plain
    // one, 0, is in the map from the start.
    if (king.get(KING_MAINCITY_BODY) == dress)
        king.set(KING_MAINCITY_BODY, std::ranges::find_if(_limits | std::views::reverse, isForGood)->first);
    countBonuses();
    tellAll();
}

bool CityDresses::wear(int dress) {
    if (!_limits.contains(dress)) return false;
    _player.state<King>().set(KING_MAINCITY_BODY, dress);
    countBonuses();
    return true;
}

void CityDresses::countBonuses() const {
    Bonuses::List bonuses;
    const auto add = [&](const std::vector<DressAttr>& lines) {
        for (const DressAttr& line : lines)
            for (const int attribute : line.attributes) bonuses[attribute] += line.value;
    };
    // Every dress he owns adds its own_attr, the one he wears its wear_attr as well. The list is
    // built from nothing, so an expired dress leaves no trace in it.
    for (const auto& [dress, limit] : _limits) {
        const CityDressRow& row = content(_player.world).getConfig<CityDressRow>(dress);
        add(row.own_attr);
        if (_player.state<King>().get(KING_MAINCITY_BODY) == dress) add(row.wear_attr);
    }
    _player.state<Bonuses>().set(BonusSource::CityDress, std::move(bonuses));
    _player.world.announce(Deed::DressChanged{_player});
}

void CityDresses::tellAll() const {
    SC_GET_CITY_DRESS all;
    for (const auto& [dress, limit] : _limits) all.dress_list.push_back({dress, limit});
    _player.send(all);
}

void CityDresses::tidyAfterLoading() {
    dropUnknown<CityDressRow>(_player.world, _limits);
    King& king = _player.state<King>();
    // Comes after the unknown dresses are dropped, as the worn one may have been among them.
    if (!_limits.contains(static_cast<int>(king.get(KING_MAINCITY_BODY)))) king.set(KING_MAINCITY_BODY, 0);
}

KEPT(Player, CityDresses)

}  // namespace corvanth
