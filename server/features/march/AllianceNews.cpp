/*
 * Listens for launched rallies and fought battles and writes them into the alliance news of the
 * players involved. Both handlers go through addNews, which finds the member's alliance and lays
 * out the parameters.
 */
#include "server/features/march/AllianceNews.h"

#include "config/defines/GuildDefine.h"
#include "server/features/guild/Guild.h"
#include "server/features/guild/GuildNews.h"
#include "server/features/king/Allegiance.h"
#include "server/features/march/MarchDeeds.h"

namespace corvanth {
namespace {

using namespace GuildDefine;

void addNews(int type, Player& member, const Site& site, const std::string& foesTag, const std::string& foe) {
    // A member without an alliance has no news to add to, so nothing is written for him.
    if (Guild* guild = guildOf(member))
        guild->state<GuildNews>().add(type, {member.name, std::to_string(site.tile.x), std::to_string(site.tile.y),
                                             foesTag, foe, std::to_string(mapTypeOf(site))});
}

void onRallyLaunched(const Deed::RallyLaunched& deed) {
    const Site& site = deed.leader.site;
    addNews(NEWS_TYPE::RALLY, deed.leader.owner(), site, site.guildTag, site.name);
}

void onBattleFought(const Deed::BattleFought& deed) {
    const std::vector<Party>& defenders = deed.result.defenders.parties;
    // Monsters take part without a player, and an empty place has no defenders; neither makes
    // news. The attackers need no such check, as a Battle musters them from marches.
    if (defenders.empty() || !defenders.front().player) return;
    Player &attacker = *deed.result.attackers.parties.front().player, &defender = *defenders.front().player;
    // Each side's news names the other as the foe. Just the first party of a side is named,
    // however many have joined.
    addNews(NEWS_TYPE::BATTLE, attacker, deed.site, defender.state<Allegiance>().tag, defender.name);
    addNews(NEWS_TYPE::BATTLE, defender, deed.site, attacker.state<Allegiance>().tag, attacker.name);
}

}  // namespace

void reportToAlliances(World& world) {
    world.listen(onRallyLaunched);
    world.listen(onBattleFought);
}

}  // namespace corvanth
