/*
 * Stores what the server tells of wars, the rally last looked at and the wanted list, and answers
 * lookups on them. A new wanted list also fires an event; the war and rally setters fire none.
 */
#include "package/war/model/WarModel.h"

#include <algorithm>

#include "core/events/WarEvents.h"

namespace corvanth {

void WarModel::parseTeamServerData(std::span<const pt_guild_build_war_info> builds,
                                   std::span<const pt_war_info> marches) {
    buildWars.assign(builds.begin(), builds.end());
    // Only the full list clears first, so a march that it lacks disappears. updateWarData alone
    // overwrites or adds by march id and leaves the others.
    wars.clear();
    updateWarData(marches);
}

void WarModel::updateWarData(std::span<const pt_war_info> marches) {
    for (const pt_war_info& war : marches) wars[war.march_id] = war;
}

void WarModel::setTeamTroopInfo(const SC_GET_TEAM_MARCH_INFO& rally) {
    // Starts from the limit and takes off each soldier count: a limit of 1000 with armies of 300
    // and 200 leaves 500.
    _rallyRoom = rally.max_limit;
    for (const pt_march_info& march : rally.marchList)
        for (const pt_troop_data& troop : march.troops_list)
            for (const pt_troop_army_data& soldiers : troop.army_list) _rallyRoom -= soldiers.num;
}

void WarModel::setWantedList(const SC_FIGHT_BACK_LIST& list) {
    _fightBack = list;
    fireGlobalEvent(Event::WANTED_NUM_CHANGE);
}

const pt_wanted_data* WarModel::getWantedInfoById(Id64 player) const {
    const auto found = std::ranges::find(_fightBack.wanted_list, player, &pt_wanted_data::player_id);
    // Points into _fightBack, so the next setWantedList makes it invalid.
    return found == _fightBack.wanted_list.end() ? nullptr : &*found;
}

bool WarModel::isInFightBackState(Id64 player) const { return static_cast<bool>(getWantedAttacker(player)); }

// The first lord in list order whose member_list holds the player; a default id means nobody.
Id64 WarModel::getWantedAttacker(Id64 player) const {
    for (const pt_wanted_data& wanted : _fightBack.wanted_list)
        if (std::ranges::count(wanted.member_list, player) > 0) return wanted.player_id;
    return {};
}

bool WarModel::checkBeatBackSuccess(Id64 player) const {
    return std::ranges::count(_fightBack.actor_list, player, &pt_wanted_actor_data::actor_id) > 0;
}

}  // namespace corvanth
