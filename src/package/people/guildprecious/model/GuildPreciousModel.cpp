/*
 * Stores the treasures and counters that the server reports and answers the screens' questions
 * from them. Treasures of all groups share one map keyed by group and id, so the questions about a
 * group walk through it and filter. The server's messages first change the data and then fire
 * events, so that a listener asking back finds the new state. Nothing here advances a treasure by
 * itself when time passes.
 */
#include "package/people/guildprecious/model/GuildPreciousModel.h"

#include <algorithm>

#include "config/ConfigManager.h"
#include "config/Param.h"
#include "config/Params.h"
#include "core/GameMode.h"
#include "core/events/GuildEvents.h"
#include "core/utils/FindIn.h"
#include "package/common/global/model/GameData.h"
#include "package/common/global/model/KingData.h"
#include "protocol/GuildProtocol.h"

namespace corvanth {

using namespace GuildPreciousDefine;

// What the server says

void GuildPreciousModel::initGuildPreciousInfo(const SC_GUILD_PRECIOUS_INFO& info) {
    _refreshEndTime = info.refresh_end_time;
    _openCount = info.open_count;
    _freeOpenTime = info.free_open_time;
    _helpCount = info.help_count;
    _refreshCount = info.refresh_count;
    // The full report replaces the list, so treasures it no longer names disappear.
    _preciousList.clear();
    for (const pt_guild_precious_data& record : info.precious_list) addGuildPreciousVo(record);
    fireGlobalEvent(Event::UpdateGuildPreciousRed);
    fireGlobalEvent(Event::GuildRed);
    fireGlobalEvent(Event::UpdateGuildPreciousList, {});
    fireGlobalEvent(Event::UpdateGuildPreciousCount);
    fireGlobalEvent(Event::UpdateAutoRefreshPreciousCount);
}

void GuildPreciousModel::updateGuildPreciousList(const SC_UPDATE_PRECIOUS_LIST& change) {
    // The order matters: an update applies only to a treasure still held after the deletions and
    // additions, so it can't bring back one deleted by the same message.
    for (const pt_guild_precious_data& record : change.delete_list) _preciousList.erase({record.type, record.id});
    for (const pt_guild_precious_data& record : change.add_list) addGuildPreciousVo(record);
    for (const pt_guild_precious_data& record : change.update_list)
        if (getGuildPreciousVo(record.type, record.id)) addGuildPreciousVo(record);
    // Names the groups touched, with repeats: two changed treasures of one group list it twice.
    std::vector<int> groups;
    for (const auto* list : {&change.delete_list, &change.add_list, &change.update_list})
        for (const pt_guild_precious_data& record : *list) groups.push_back(record.type);
    fireGlobalEvent(Event::UpdateGuildPreciousList, groups);
    fireGlobalEvent(Event::UpdateGuildPreciousRed);
    fireGlobalEvent(Event::GuildRed);
}

void GuildPreciousModel::addGuildPreciousVo(const pt_guild_precious_data& record) {
    // A known treasure is replaced as a whole, so a record must carry all its fields.
    _preciousList.insert_or_assign({record.type, record.id}, GuildPreciousVo(record));
}

// The free time counts only for digs and is ignored for helps. Another kind changes no number,
// though the event is still fired.
void GuildPreciousModel::updateOpenPrecious(int kind, int count, std::int64_t freeOpenTime) {
    if (kind == HELPS) _helpCount = count;
    if (kind == DIGS) {
        _openCount = count;
        _freeOpenTime = freeOpenTime;
    }
    fireGlobalEvent(Event::UpdateGuildPreciousCount);
}

void GuildPreciousModel::setAutoRefreshPreciousCount(int refreshCount, std::int64_t refreshEndTime) {
    _refreshCount = refreshCount;
    _refreshEndTime = refreshEndTime;
    fireGlobalEvent(Event::UpdateAutoRefreshPreciousCount);
}

// No event is fired here, so screens are not told of the reset by this model.
void GuildPreciousModel::resetData() {
    _refreshEndTime = _freeOpenTime = _openCount = _helpCount = _refreshCount = 0;
    _preciousList.clear();
}

// Questions

std::vector<GuildPreciousVo> GuildPreciousModel::getGuildPreciousList(int group) const {
    std::vector<GuildPreciousVo> list;
    for (const auto& [key, treasure] : _preciousList)
        if (treasure.type == group) list.push_back(treasure);
    // State outweighs quality: state 2 with quality 1 comes before state 1 with quality 5. The
    // sort is stable, so equal treasures stay in the map's order, by rising id.
    std::ranges::stable_sort(list, std::greater{}, [](const GuildPreciousVo& treasure) {
        return std::pair{treasure.state, treasure.quality};
    });
    return list;
}

const GuildPreciousVo* GuildPreciousModel::getGuildPreciousVo(int group, int id) const {
    return findIn(_preciousList, {group, id});
}

bool GuildPreciousModel::holds(int group, int state) const {
    return std::ranges::any_of(
        _preciousList, [=](const auto& entry) { return entry.second.type == group && entry.second.state == state; });
}

int GuildPreciousModel::getPreciousRefreshNeedMoney() const { return getRefreshPrice(Game->Config, _refreshCount); }

bool GuildPreciousModel::isShowFreeOpenTime() const {
    // The end second itself still counts, but without an opening made the time is ignored.
    return _openCount > 0 && _freeOpenTime >= gameData().getServerTime();
}

bool GuildPreciousModel::getCanOpenPrecious() const {
    const int wait = Game->Config.getSystemParam(Params::TREASURE_MEMBER_SECONDS);
    // With a wait of 3600 seconds, a member who joined at 1000 may dig from 4600 on.
    return gameData().getServerTime() - kingData().guild.guildEnterTime >= wait;
}

bool GuildPreciousModel::getIsCanHelp() const { return !holds(HELP_PRECIOUS, HELPING); }

bool GuildPreciousModel::getIsCanTapPrecious() const {
    return holds(PRECIOUS_LIST, FREE_TO_DIG) || holds(PRECIOUS_LIST, PAID_TO_DIG);
}

int GuildPreciousModel::getCanReceiveAwardNum(std::optional<int> group) const {
    return static_cast<int>(std::ranges::count_if(_preciousList, [group](const auto& entry) {
        // Without a group, the awards of all groups are counted together.
        return (!group || entry.second.type == *group) && entry.second.isCanReceiveAward();
    }));
}

std::optional<int> GuildPreciousModel::getCanReceiveAwardTabIndex() const {
    // The order of this list is the order of preference when awards wait in several groups; with
    // none waiting, the result is empty.
    for (const int group : {PRECIOUS_LIST, SELF_PRECIOUS, HELP_PRECIOUS})
        if (getCanReceiveAwardNum(group) > 0) return group;
    return {};
}

int GuildPreciousModel::getSceneGuildPreciousTabIndex() const {
    // The help tab is chosen only when no free dig is left and somebody can be helped. A free dig
    // wins over helping, and with neither, the treasure list opens.
    return !holds(PRECIOUS_LIST, FREE_TO_DIG) && holds(HELP_PRECIOUS, CAN_BE_HELPED) ? HELP_PRECIOUS : PRECIOUS_LIST;
}

}  // namespace corvanth
