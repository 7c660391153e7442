/*
 * Tests names and labels that come in requests and refuses the request at the first one that
 * breaks a rule, so callers run these checks before they take payment or change anything.
 */
#include "server/features/guild/GuildRules.h"

#include <algorithm>

#include "config/Params.h"
#include "server/Content.h"
#include "server/Words.h"
#include "server/features/guild/Guilds.h"

namespace corvanth {

void checkName(const std::string& name, int longest) {
    const int length = lengthOf(name);
    // Bytes above 127 are negative where char is signed and would count as control characters,
    // hence the unsigned parameter.
    const bool isPrintable = std::ranges::none_of(name, [](unsigned char c) { return c < ' '; });
    // The length test stands before front() and back(), which must not be called on an empty name.
    refuseUnless(length >= GuildDefine::GUILD_NAME_MIN_STR_LEN && length <= longest && isPrintable &&
                     name.front() != ' ' && name.back() != ' ',
                 GUILD_TEXT::BAD_NAME);
}

void checkGuildName(World& world, const std::string& name) {
    checkName(name, GuildDefine::LONGEST_NAME);
    // all() skips alliances without members, so the name of a disbanded one can be taken again.
    for (const Guild* guild : world.state<Guilds>().all()) refuseUnless(guild->name() != name, GUILD_TEXT::NAME_TAKEN);
}

std::vector<int> labelsAsked(World& world, const std::vector<int8>& labels) {
    refuseUnless(labels.size() <= GuildDefine::MOST_LABELS);
    const Param& known = systemParam(world, Params::GUILD_LABELS);
    std::vector<int> chosen;
    for (const int label : labels) {
        refuseUnless(std::any_of(known.begin(), known.end(), [&](const Param& pair) { return pair[0] == label; }));
        // A repeated label refuses the whole request; it isn't dropped quietly.
        refuseUnless(!std::ranges::count(chosen, label));
        chosen.push_back(label);
    }
    return chosen;
}

}  // namespace corvanth
