// Answers what members ask about their alliance's buildings and cities, and keeps the buildings in step with it.
#include "server/Content.h"
#include "server/Deeds.h"
#include "server/GameServer.h"
#include "server/features/guild/GuildDeeds.h"
#include "server/features/guild/Guilds.h"
#include "server/features/king/Allegiance.h"
#include "server/features/march/Marches.h"
#include "server/features/realm/PlayerCity.h"
#include "server/features/realm/Realm.h"
#include "server/features/realm/RealmTexts.h"
#include "server/features/realm/Wilds.h"
#include "server/features/territory/LordsTerritory.h"
#include "server/features/territory/Storehouse.h"
#include "server/features/territory/Territory.h"
#include "server/features/territory/TerritoryTexts.h"
#include "server/features/wall/Wall.h"

namespace corvanth {
namespace {

using namespace GuildDefine;

// What `type` in a build request may be; any other value is refused.
enum Operation { PLACE = 1, DEMOLISH };

void onCSGuildBuildListGet(Player& player, const CS_GUILD_BUILD_LIST_GET& msg) {
    player.send(guildAsked(player).state<Territory>().describeList(msg.type));
}

// The right to demolish depends on the kind of building. Row and tile both have to match, so a
// request made for a building that has since been replaced elsewhere is refused.
void demolish(Player& player, const GuildBuildRow& row, TilePos tile) {
    Territory& territory = guildAsked(player, getGuildBuildRecoverAccessBySubType(row.subtype)).state<Territory>();
    GuildBuilding* building = territory.find(row.key);
    refuseUnless(building && building->tile == tile, REALM_TEXT::TARGET_GONE);
    // While foes hold it, the alliance cannot rob them of it by pulling it down.
    refuseUnless(!building->isHeldByFoes(), TERRITORY_TEXT::HELD_BY_FOES);
    for (March* march : building->visitors())  // the others hear that their target is gone
        if (&march->owner() == &player) player.world.state<Marches>().sendHome(*march);
    territory.pullDown(*building);
}

// Placing and demolishing need different rights, so each branch asks for the alliance with its
// own. The row is looked up first because both rights follow from its subtype.
void onCSGuildBuildBuild(Player& player, const CS_GUILD_BUILD_BUILD& msg) {
    const GuildBuildRow& row = rowAsked<GuildBuildRow>(player.world, msg.tid);
    if (msg.type == DEMOLISH) return demolish(player, row, {msg.x, msg.y});
    refuseUnless(msg.type == PLACE);
    guildAsked(player, getGuildBuildPlaceAccessBySubType(row.subtype)).state<Territory>().place(row, {msg.x, msg.y});
}

// An open screen asks whenever a march there changes, also when the marches leave because the building is gone.
void onCSGuildBuildGet(Player& player, const CS_GUILD_BUILD_GET& msg) {
    // The cast gives null when nothing is found and when the id is that of another kind of object;
    // either way no answer is sent.
    if (const auto* building = dynamic_cast<GuildBuilding*>(player.world.state<Realm>().find(msg.id)))
        player.send(building->describeInside(player));
}

void onCSGuildMarchRetreat(Player& player, const CS_GUILD_MARCH_RETREAT& msg) {
    const Guild& guild = guildAsked(player, ACCESS_GUILD_BUILD_TROOP_RECALL);
    Marches& marches = player.world.state<Marches>();
    March& march = marches.marchAsked(msg.march_id);
    const auto* building = dynamic_cast<GuildBuilding*>(march.target.get());
    refuseUnless(building, REALM_TEXT::MARCH_MOVED_ON);
    // The owner of the march has to be a member, so foes in the fortress cannot be sent away like
    // this. A march still on its way can be recalled only if it comes to build or guard; one that
    // stays can be whatever its type.
    refuseUnless(building->isFortress() && guild.find(march.owner().id) &&
                     (march.isStaying() || march.type == SceneDefine::MARCH_TYPE::GUILD_BUILD),
                 REFUSED::NO_RIGHT);
    marches.turnAway(march, REALM_TEXT::SENT_BACK, &player);
}

void onCSRequestStorePanel(Player& player, const CS_REQUEST_STORE_PANEL&) {
    // Any member may look, without a special right, but there has to be a storehouse.
    const Storehouse* storehouse = guildAsked(player).state<Territory>().storehouse();
    refuseUnless(storehouse, REALM_TEXT::TARGET_GONE);
    player.send(storehouse->describePanel(player));
}

// Where the members live

void onCSGuildMemberPos(Player& player, const CS_GUILD_MEMBER_POS&) {
    SC_GUILD_MEMBER_POS marks;
    // The right is checked before the first mark is made, so a member without it gets a refusal
    // and no partial list.
    for (const auto& [id, member] : guildAsked(player, ACCESS_CHECK_MINMAP_MEMBER).members()) {
        const TilePos tile = cityOf(member.player).tile;
        marks.pos_list.push_back({tile.x, tile.y, MAP_MARK::CITY, id});
    }
    player.send(marks);
}

// Suggests a place for a city near the master's. If there is no room within reach, the answer is
// the master's own tile, so the client gets a position in any case.
void onCSGuildMovecityPos(Player& player, const CS_GUILD_MOVECITY_POS&) {
    constexpr int REACH = 8;
    const TilePos master = cityOf(guildAsked(player).master()).tile;
    const TilePos room = player.world.state<Wilds>().findRoom(master, REACH, PlayerCity::SIZE).value_or(master);
    player.send(SC_GUILD_MOVECITY_POS{room.x, room.y});
}

// What others change

void refreshBuildings(Guild& guild) {
    // A building that looks the same as when it was last told stays silent, so this may be called
    // for a change that touches only some of them.
    for (GuildBuilding* building : guild.state<Territory>().buildings()) building->refresh();
}

// Serves every deed that has a `player`. In an alliance the territory decides on his bonus;
// without one he gets an empty bonus, so that nothing of his former alliance's land stays with
// him.
template <class D>
void reviewBonus(const D& deed) {
    if (Guild* guild = guildOf(deed.player)) return guild->template state<Territory>().grantBonus(deed.player);
    deed.player.template state<Bonuses>().set(BonusSource::Territory, {});
}

// Troops leave first, then the bonus is reviewed, and the buildings of his present alliance are
// refreshed last, so that they show who is left and under which tag.
void onAllegianceChanged(const Deed::AllegianceChanged& deed) {
    Marches& marches = deed.player.world.state<Marches>();
    for (March* march : marches.of(deed.player)) {
        // This shared pointer keeps the building alive while its march is sent home, even if the
        // march lets go of its target.
        const auto building = std::dynamic_pointer_cast<GuildBuilding>(march->target);
        if (building && !building->mayStay(*march)) marches.sendHome(*march);
    }
    reviewBonus(deed);
    if (Guild* guild = guildOf(deed.player)) refreshBuildings(*guild);
}

void onParted(const Deed::PartedFromGuild& deed) {
    // What he stored goes back to him as he parts; without a storehouse there is nothing to
    // return.
    if (Storehouse* storehouse = deed.guild.state<Territory>().storehouse()) storehouse->giveBack(deed.player);
}

void onAreaShown(const Deed::AreaShown& deed) {
    // The land of any alliance may reach into what he sees, not just that of his own, so all of
    // them are asked.
    for (Guild* guild : deed.player.world.state<Guilds>().all())
        guild->state<Territory>().tellBorders(deed.player, deed.area);
}

}  // namespace

// Ties the territory to the world's deeds and to the clients' requests. A new day puts each
// player's `StoredToday` back to its initial state. The bonus is reviewed directly after three
// deeds, and through `onAllegianceChanged` after a fourth, where the marches have to be dealt with
// first.
void territoryFeature(GameServer& server) {
    World& world = server.world();
    world.listen([](const Deed::GuildTold& deed) { deed.guild.state<Territory>().tellLists(deed.player); });
    world.listen([](const Deed::GuildDisbanded& deed) { deed.guild.state<Territory>().pullDownAll(); });
    world.listen([](const Deed::FortressesRenamed& deed) { refreshBuildings(deed.guild); });
    world.listen([](const Deed::NewDay& deed) { deed.player.state<StoredToday>() = {}; });
    world.listen(reviewBonus<Deed::Restored>);
    world.listen(reviewBonus<Deed::Relocated>);
    world.listen(reviewBonus<Deed::WallFell>);
    world.listen(onAllegianceChanged);
    world.listen(onParted);
    world.listen(onAreaShown);
    addLordsTerritory(world);

    server.on(onCSGuildBuildListGet);
    server.on(onCSGuildBuildBuild);
    server.on(onCSGuildBuildGet);
    server.on(onCSGuildMarchRetreat);
    server.on(onCSRequestStorePanel);
    server.on(onCSGuildMemberPos);
    server.on(onCSGuildMovecityPos);
}

}  // namespace corvanth
