#include "server/features/guild/Guilds.h"

#include "config/Params.h"
#include "config/rows/GuildRows.h"
#include "server/Content.h"
#include "server/features/guild/GuildDeeds.h"
#include "server/features/guild/GuildNews.h"
#include "server/features/guild/GuildRules.h"

namespace corvanth {

Guild* Guilds::find(Id64 id) const {
    const auto found = _guilds.find(id);
    return found == _guilds.end() || found->second->members().empty() ? nullptr : found->second.get();
}

Guild& Guilds::asked(Id64 id) const {
    Guild* guild = find(id);
    refuseUnless(guild, GUILD_TEXT::DISBANDED);
    return *guild;
}

std::vector<Guild*> Guilds::all() const {
    std::vector<Guild*> all;
    for (const auto& [id, guild] : _guilds)
        if (!guild->members().empty()) all.push_back(guild.get());
    return all;
}

Guild& Guilds::found(Player& master, Guild::Settings settings) {
    const ConfigManager& tables = content(_world);
    if (!settings.mostMembers) settings.mostMembers = tables.getSystemParam(Params::GUILD_MOST_MEMBERS);
    if (!settings.flag) settings.flag = _world.random.pick(tables.getConfig<GuildFlagRow>()).key;
    const Id64 id{FIRST_ID + std::ssize(_guilds)};
    Guild& guild = *(_guilds[id] = std::make_unique<Guild>(_world, id, std::move(settings)));
    guild.state<GuildNews>().add(GuildDefine::NEWS_TYPE::FOUNDED);
    guild.admit(master, GuildDefine::MEMBER_CLASS_MASERT);
    _world.announce(Deed::GuildFounded{master, guild});
    return guild;
}

}  // namespace corvanth
