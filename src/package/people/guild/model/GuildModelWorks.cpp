// What the members do together: sciences, help, news, the board and the buildings.
#include <algorithm>

#include "core/events/GuildEvents.h"
#include "core/utils/FindIn.h"
#include "package/common/global/model/GameData.h"
#include "package/people/guild/model/GuildModel.h"

namespace corvanth {

// Sciences

void GuildModel::setResearch(int id, std::int64_t endTime, const std::vector<int32>& recommended) {
    // The id and end time are replaced together, so the remaining time and progress never mix two
    // researches. An id of 0 is the member's starting value.
    _researchId = id;
    _endTime = endTime;
    // The new recommendations replace the old ones in the order they came. An id without an entry
    // in _guildScienceDic is dropped, so a lookup of a recommended id finds its science.
    _recommendList.clear();
    for (const int science : recommended)
        if (_guildScienceDic.contains(science)) _recommendList.push_back(science);
}

// Takes the complete state. The research is set first because updateGuildScienceData fires the
// event at its end, and listeners should then find both the research and the levels renewed.
void GuildModel::parseGuildScienceServerData(const SC_GUILD_SCIENCE_INFO& info) {
    setResearch(info.research_id, info.end_time, info.recommend_list);
    // A science that the list leaves out must end at level 0 with no donations. Without this reset
    // it would keep its former progress.
    for (auto& [id, science] : _guildScienceDic) science.setProgress(0, 0);
    updateGuildScienceData(info.science_list);
}

// Changes just the sciences named and skips unknown ids. The event is fired even for an empty
// list, which parseGuildScienceServerData relies on after its reset.
void GuildModel::updateGuildScienceData(std::span<const pt_guild_science_data> sciences) {
    for (const pt_guild_science_data& data : sciences)
        if (const auto found = _guildScienceDic.find(data.id); found != _guildScienceDic.end())
            found->second.setProgress(data.level, data.value);
    fireGlobalEvent(Event::UpdateGuildScience);
}

void GuildModel::parseOnResearchScience(const SC_RESEARCH_GUILD_SCIENCE& research) {
    // Any result but 1 leaves the current research and recommendations as they were, and fires no
    // event.
    if (research.res != 1) return;
    setResearch(research.research_id, research.end_time, research.recommend_list);
    fireGlobalEvent(Event::UpdateGuildScience);
}

const GuildScienceVo* GuildModel::getGuildScienceVoById(int id) const { return findIn(_guildScienceDic, id); }

// Goes rank by rank, in the order of the tables. Each id in the ranks must have its entry in
// _guildScienceDic, as at() throws otherwise.
std::vector<const GuildScienceVo*> GuildModel::getGuildScienceUnLockList() const {
    std::vector<const GuildScienceVo*> open;
    for (const auto& [rank, ids] : getGuildScienceRanks())
        for (const int id : ids)
            if (!_guildScienceDic.at(id).getIsLock()) open.push_back(&_guildScienceDic.at(id));
    return open;
}

std::vector<const GuildScienceVo*> GuildModel::getHaveStudyGuildSciences() const {
    std::vector<const GuildScienceVo*> studied;
    for (const auto& [id, science] : _guildScienceDic)
        if (science.getLv() > 0) studied.push_back(&science);
    return studied;
}

bool GuildModel::isRecommended(int id) const { return std::ranges::count(_recommendList, id) > 0; }

int GuildModel::getGuildScienceAllLv() const {
    int total = 0;
    for (const auto& [id, science] : _guildScienceDic) total += science.getLv();
    return total;
}

// Adds up the levels in the rank with the smallest key, which a std::map puts first. There must be
// at least one rank.
int GuildModel::getLowestRankLv() const {
    int total = 0;
    for (const int id : getGuildScienceRanks().begin()->second) total += _guildScienceDic.at(id).getLv();
    return total;
}

// Once the end has passed this stays at 0: with an end at 1300, server time 1000 gives 300 and
// 1400 gives 0.
std::int64_t GuildModel::getGuildScienceRemainTime() const {
    return std::max<std::int64_t>(_endTime - gameData().getServerTime(), 0);
}

double GuildModel::getGuildScienceProgress() const {
    const GuildScienceVo* science = getGuildScienceResearchVo();
    if (!science) return 0;
    // The share of the time still left, by the row of the science's present level: 150 of 600
    // gives 25. The cap holds it at 100 when more time remains than the row names.
    return std::min(100.0, 100.0 * static_cast<double>(getGuildScienceRemainTime()) / science->getCfg().time);
}

// Help

void GuildModel::updateHelpList(std::span<const pt_guild_help_data> requests) {
    _helpList.clear();
    for (const pt_guild_help_data& request : requests) _helpList.push_back({request});
    // A stable partition brings the player's own requests to the front and keeps the received
    // order within both groups.
    std::ranges::stable_partition(_helpList, &GuildHelpVo::getIsSelf);
    fireGlobalEvent(Event::UpdateGuildHelp);
}

void GuildModel::updateHelpSampleInfo(int count, bool refresh) {
    // The new count is stored before any event goes out, so a listener that calls getHelpNum reads
    // the new value. With refresh and an unchanged count, GuildHelpServerChange is fired but
    // GuildRed is not.
    const bool hasChanged = std::exchange(_helpNum, count) != count;
    if (hasChanged) fireGlobalEvent(Event::GuildRed);
    if (hasChanged || refresh) fireGlobalEvent(Event::GuildHelpServerChange, _helpNum);
}

// News and board

void GuildModel::addDynamics(std::span<const pt_guild_dynamic_data> news) {
    if (news.empty()) return;
    for (const pt_guild_dynamic_data& entry : news) _dynamicList.push_back({entry});
    // Sorted by falling id over old and new entries together, since getDynamicLastVo takes the
    // front one as the latest.
    std::ranges::stable_sort(_dynamicList, std::greater{}, [](const GuildDynamicVo& entry) -> int { return entry.id; });
    fireGlobalEvent(Event::UpdateGuildDynamicMsg);
}

void GuildModel::addAllMsgList(std::span<const pt_msg_chat_data> messages) {
    // One that was pushed while the whole board was on its way comes twice.
    for (const pt_msg_chat_data& message : messages)
        if (!std::ranges::count(_allMsgList, int{message.id}, &PersonMsgVo::id))
            _allMsgList.emplace_back().parseServerData(message);
    // A single message stays at the end, where it was just appended. A batch may hold messages
    // older than those already here, so the whole board is sorted by time, with equal times left
    // in order of arrival.
    if (messages.size() > 1) std::ranges::stable_sort(_allMsgList, {}, &PersonMsgVo::send_time);
}

// On the map

void GuildModel::parseBuildList(std::span<const pt_guild_build_data> builds) {
    // Replaces the entry of a building already known and leaves those not listed alone;
    // deleteBuildList takes one out. GuildManorVo has no default constructor, so operator[] could
    // not be used here.
    for (const pt_guild_build_data& build : builds) _buildList.insert_or_assign(build.build_id, GuildManorVo(build));
}

// The pointers lead into _buildList and hold until their entry is erased.
std::vector<const GuildManorVo*> GuildModel::getForterssList() const {
    std::vector<const GuildManorVo*> placed;
    for (const auto& [id, build] : _buildList)
        if (build.isFortress() && build.value > 0) placed.push_back(&build);
    return placed;
}

// Compares the index of the building's tile, not the build id that keys the map, hence the search
// through the entries.
bool GuildModel::isSelfAllianceBuild(int objectId) const {
    return std::ranges::any_of(_buildList,
                               [objectId](const auto& build) { return build.second.getObjId() == objectId; });
}

}  // namespace corvanth
