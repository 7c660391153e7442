/*
 * Owns the world's alliances by id, founds them, finds them and carries them through saving and
 * loading. An alliance without members counts as disbanded: it stays in the map, but find(),
 * asked() and all() pass over it. Loading first makes every alliance empty and then fills them in
 * the order in which write() put them down, so the two methods must change together.
 */
#include "server/features/guild/Guilds.h"

#include "config/Params.h"
#include "config/rows/GuildRows.h"
#include "server/Content.h"
#include "server/Saving.h"
#include "server/features/guild/GuildDeeds.h"
#include "server/features/guild/GuildNews.h"
#include "server/features/guild/GuildRules.h"

namespace corvanth {

// Holds a pointer where Guild::Member takes a reference, because a list being read needs entries
// that can exist before they are filled.
struct SavedMember {
    Player* player = nullptr;
    int memberClass = 0, position = 0, enterTime = 0;
};

std::int64_t savedName(const Guild& guild) { return guild.id.value; }

// Looks in the map itself and not through find(): during loading an alliance may have no members
// yet, and find() would take it for disbanded. The last parameter has no name and merely selects
// the overload.
Guild* findSaved(SaveReader& in, std::int64_t name, const Guild*) {
    const auto& guilds = in.state<Guilds>()._guilds;
    const auto found = guilds.find({name});
    return found == guilds.end() ? nullptr : found->second.get();
}

void Guilds::write(SaveWriter& out) const {
    std::vector<Id64> ids;
    for (const auto& [id, guild] : _guilds) ids.push_back(id);
    // One entry for the ids and three for each alliance (itself, its members, its kept states), so
    // two alliances make 7. Another put() in the loop has to be counted here.
    out.list(1 + 3 * ids.size());
    out.put(ids);
    for (const auto& [id, guild] : _guilds) {
        std::vector<SavedMember> members;
        for (const auto& [player, member] : guild->members())
            members.push_back({&member.player, member.memberClass, member.position, member.enterTime});
        out.put(*guild);
        out.put(members);
        KeptStates<Guild>::write(*guild, out);
    }
}

// All are there before any of them is read, since what one holds may name another.
void Guilds::read(SaveReader& in) {
    in.list();
    const auto ids = in.take<std::vector<Id64>>();
    for (const Id64 id : ids) _guilds[id] = std::make_unique<Guild>(_world, id, Guild::Settings{});
    for (const Id64 id : ids) {
        Guild& guild = *_guilds.at(id);
        in.get(guild);
        for (const SavedMember& member : in.take<std::vector<SavedMember>>())
            guild._members.emplace(member.player->id, Guild::Member{*member.player, member.memberClass, member.position,
                                                                    member.enterTime});
        KeptStates<Guild>::read(guild, in);
    }
}

void Guilds::tidyAfterLoading() {
    for (const auto& [id, guild] : _guilds) KeptStates<Guild>::tidy(*guild);
}

// Returns null both for an unknown id and for a disbanded alliance.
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
    // Zero in the settings means not chosen: the limit then comes from the system parameter and
    // the flag is drawn at random.
    if (!settings.mostMembers) settings.mostMembers = tables.getSystemParam(Params::GUILD_MOST_MEMBERS);
    if (!settings.flag) settings.flag = _world.random.pick(tables.getConfig<GuildFlagRow>()).key;
    // Disbanded alliances stay in the map, so its size only grows and no id is given twice: with
    // three in it, the next is 5004. Erasing one would break this.
    const Id64 id{FIRST_ID + std::ssize(_guilds)};
    Guild& guild = *(_guilds[id] = std::make_unique<Guild>(_world, id, std::move(settings)));
    guild.state<GuildNews>().add(GuildDefine::NEWS_TYPE::FOUNDED);
    // Until the master is admitted the alliance counts as disbanded, so this must come before the
    // announcement, whose listeners may look it up.
    guild.admit(master, GuildDefine::MEMBER_CLASS_MASERT);
    _world.announce(Deed::GuildFounded{master, guild});
    return guild;
}

KEPT(World, Guilds)

}  // namespace corvanth
