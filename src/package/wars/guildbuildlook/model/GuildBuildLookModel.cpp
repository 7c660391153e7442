/*
 * Keeps one set of details for each template, together with the object that was last looked at
 * under it.
 */
#include "package/wars/guildbuildlook/model/GuildBuildLookModel.h"

#include <utility>

#include "core/events/GuildEvents.h"

namespace corvanth {

void GuildBuildLookModel::lookAt(int buildId, int objectId) {
    // exchange stores the new object and returns the old. Under one template, looking at object 7
    // and then 9 drops the details; 9 again keeps them.
    if (std::exchange(_objects[buildId], objectId) != objectId) _details.erase(buildId);
}

void GuildBuildLookModel::initGuildBuildInfo(const SC_GUILD_BUILD_TROOPS& detail) {
    _details[detail.tid].parseServerData(detail);
    fireGlobalEvent(Event::UpdateGuildBuildTroops, detail.tid);
}

const GuildBuildInfoVo& GuildBuildLookModel::getBuildInfoVo(int buildId) const {
    // Uses find because an entry made by a mere question would count as told in isTold.
    const auto found = _details.find(buildId);
    return found == _details.end() ? _none : found->second;
}

}  // namespace corvanth
