/*
 * Keeps what the server sends about wars, battle records, wanted lords and members who have fought
 * back in maps keyed by id, and gives it out as sorted copies or as pointers to single entries. A
 * full list replaces what was held, while pages of records add up until they are cleared. Changes
 * to wanted lords and to those who fought back fire global events once the map has changed, so
 * that a listener who asks at once gets the new state. Wars and records change without an event.
 */
#include "package/wars/war/model/WarModel.h"

#include <algorithm>

#include "core/events/WarEvents.h"
#include "core/utils/FindIn.h"

namespace corvanth {
namespace {

// Copies the values, so the caller's list outlives later changes to the map. The rank is used as a
// projection and may be a lambda or a getter. The sort is stable, so equal ranks stay in key
// order.
template <class Key, class Vo, class Rank>
std::vector<Vo> sortedBy(const std::map<Key, Vo>& records, Rank rank) {
    std::vector<Vo> list;
    for (const auto& [key, record] : records) list.push_back(record);
    std::ranges::stable_sort(list, {}, rank);
    return list;
}

}  // namespace

void WarModel::resetData() {
    _wars.clear();
    _rally.reset();
    _records.clear();
    _wanted.clear();
    _actors.clear();
    _wantedRedDoc = false;
    _warNum = 0;
}

// Wars

void WarModel::parseTeamServerData(std::span<const pt_guild_build_war_info> builds,
                                   std::span<const pt_war_info> marches) {
    _buildWars.clear();
    _wars.clear();
    // Should two entries share an id, the later one wins.
    for (const auto& attack : builds) _buildWars.insert_or_assign(attack.target_obj_id, GuildBuildWarVo(attack));
    for (const pt_war_info& war : marches) _wars.insert_or_assign(war.march_id, WarDataVo(war));
}

void WarModel::updateWarData(std::span<const pt_war_info> marches) {
    // The check for an empty span must come before front(). A march that is not held is ignored,
    // not added.
    if (!marches.empty() && _wars.contains(marches.front().march_id))
        _wars.at(marches.front().march_id) = WarDataVo(marches.front());
}

void WarModel::updateWarMarchEndTime(Id64 march, std::int64_t time) {
    if (_wars.contains(march)) _wars.at(march).setEndTime(time);
}

std::vector<WarDataVo> WarModel::getWarList() const {
    // The type is negated to put higher types first within an ascending sort: types 2 and 5 rank
    // as -2 and -5, so 5 leads. The start time decides between equal types.
    return sortedBy(_wars, [](const WarDataVo& war) { return std::pair(-war.getMarchType(), war.getStartTime()); });
}

const WarDataVo* WarModel::getWarInfoById(Id64 march) const { return findIn(_wars, march); }

// Records

void WarModel::parseWarRecordList(std::span<const pt_guild_war_record_data> page) {
    for (const pt_guild_war_record_data& record : page) _records.insert_or_assign(record.id, WarRecordVo(record));
}

std::vector<WarRecordVo> WarModel::getWarRecord() const {
    std::vector<WarRecordVo> list = sortedBy(_records, &WarRecordVo::getTime);
    // Turning the whole list round also turns ties: of records 1 and 2 with the same time, 2 comes
    // first.
    std::ranges::reverse(list);
    return list;
}

// Wanted lords

void WarModel::parseWantedList(std::span<const pt_wanted_data> all) {
    // Else one who was struck off while the line was down would stay wanted.
    for (const auto& [id, wanted] : std::exchange(_wanted, {})) tellStateChange(wanted);
    // The former entries are gone by now, and their players were told while the map was empty. A
    // lord who stays on the list is told of again here, with his entry back in place.
    for (const pt_wanted_data& data : all) addWantedPlayer(data);
    // An empty list puts the mark out, but a filled one leaves it as it was; lighting it is left
    // to setWantedRedDoc.
    if (_wanted.empty()) _wantedRedDoc = false;
    fireGlobalEvent(Event::WANTED_NUM_CHANGE);
}

// Additions come first and deletions last, so a lord named in both lists ends up removed. The
// number counts as changed when add_list has entries or a deletion found its lord; new rewards
// alone do not change it.
void WarModel::updateWantList(const SC_UPDATE_FIGHT_BACK_LIST& change) {
    bool isNumChanged = !change.add_list.empty();
    for (const pt_wanted_data& data : change.add_list) addWantedPlayer(data);
    for (const pt_wanted_data& data : change.update_list) {
        if (_wanted.contains(data.player_id)) _wanted.at(data.player_id) = WantedVo(data);
        fireGlobalEvent(Event::WANTED_REWARD_CHANGE, data.player_id);
    }
    // Unlike a short-circuiting ||, |= still calls the removal when the flag is already true.
    for (const Id64 player : change.delete_list) isNumChanged |= removeWantedPlayer(player);
    if (_wanted.empty()) _wantedRedDoc = false;
    if (isNumChanged) fireGlobalEvent(Event::WANTED_NUM_CHANGE);
}

void WarModel::addWantedPlayer(const pt_wanted_data& data) {
    tellStateChange(_wanted.insert_or_assign(data.player_id, WantedVo(data)).first->second);
}

bool WarModel::removeWantedPlayer(Id64 player) {
    // extract keeps the entry alive outside the map, so its hit members can still be told after
    // the lord has gone.
    const auto removed = _wanted.extract(player);
    if (removed) tellStateChange(removed.mapped());
    return !removed.empty();
}

// Tells the members he hit as well as the lord himself, since the state of both depends on this
// entry: with hits on 7 and 9 by lord 4, the event carries 7, 9, 4.
void WarModel::tellStateChange(const WantedVo& wanted) {
    std::vector<Id64> players = wanted.getHitMember();
    players.push_back(wanted.getWantedPlayerId());
    fireGlobalEvent(Event::REFRESH_WANTED_STATE_CHANGD, players);
}

std::vector<WantedVo> WarModel::getWantedList() const {
    // Widened before the negation, so that even the lowest int can be negated without overflow.
    return sortedBy(_wanted, [](const WantedVo& wanted) { return -std::int64_t{wanted.getRewardMoney()}; });
}

const WantedVo* WarModel::getWantedInfoById(Id64 player) const { return findIn(_wanted, player); }

// Goes through the lords in id order and stops at the first who hit this member. The empty id
// stands for none, which isInFightBackState turns into false.
Id64 WarModel::getWantedAttacker(Id64 member) const {
    for (const auto& [id, wanted] : _wanted)
        if (wanted.checkInHitList(member)) return id;
    return {};
}

// Members who have fought back

void WarModel::parseActorList(std::span<const pt_wanted_actor_data> all) {
    while (!_actors.empty()) removeActor(_actors.begin()->first);
    for (const pt_wanted_actor_data& data : all) addOneActor(data);
}

void WarModel::updateActorList(const SC_UPDATE_ACTOR_LIST& change) {
    for (const pt_wanted_actor_data& data : change.add_list) addOneActor(data);
    for (const pt_wanted_actor_data& data : change.update_list) addOneActor(data);
    for (const Id64 member : change.delete_list) removeActor(member);
}

// Serves additions and updates alike, as the assignment replaces the whole entry. The head is not
// filled in and stays 0.
void WarModel::addOneActor(const pt_wanted_actor_data& data) {
    _actors[data.actor_id] = {.playerId = data.actor_id, .lv = data.lvl};
    fireGlobalEvent(Event::REFRESH_WANTED_STATE_CHANGD, std::vector{data.actor_id});
}

void WarModel::removeActor(Id64 member) {
    _actors.erase(member);
    fireGlobalEvent(Event::REFRESH_WANTED_STATE_CHANGD, std::vector{member});
}

// Empty for a member who has not fought back, so a caller can tell that from a level.
std::optional<int> WarModel::checkBeatBackSuccess(Id64 member) const {
    const TeamMemberVo* actor = findIn(_actors, member);
    return actor ? std::optional(actor->lv) : std::nullopt;
}

}  // namespace corvanth
