/*
 * Holds an alliance's buildings by their config row and derives its land from the finished
 * fortresses among them. No map of the land is stored: each question goes over the fortresses
 * anew, so the answer is right as soon as _buildings has changed. Pulling down a finished fortress
 * also removes whatever the remaining ones no longer cover. onBordersMoved() then renews what
 * lookers see, the members' lists and their gathering bonus.
 */
#include "server/features/territory/Territory.h"

#include <algorithm>
#include <limits>

#include "config/Params.h"
#include "config/Texts.h"
#include "server/Content.h"
#include "server/Numbers.h"
#include "server/Saving.h"
#include "server/features/guild/Guilds.h"
#include "server/features/march/Troop.h"
#include "server/features/realm/ObjectKinds.h"
#include "server/features/realm/PlayerCity.h"
#include "server/features/realm/Realm.h"
#include "server/features/realm/RealmTexts.h"
#include "server/features/territory/ArrowTower.h"
#include "server/features/territory/Borders.h"
#include "server/features/territory/Fortification.h"
#include "server/features/territory/Storehouse.h"
#include "server/features/territory/SuperOre.h"
#include "server/features/territory/TerritoryTexts.h"

namespace corvanth {

namespace KIND = SceneDefine::GUILD_BUILD_SUB_TYPE;

void Territory::tidyAfterLoading() {
    // The other methods use each pointer without a check, so entries that came back without a
    // building have to go first.
    std::erase_if(_buildings, [](const auto& building) { return !building.second; });
}

// What there is

std::vector<GuildBuilding*> Territory::buildings() const {
    // A copy, so that callers can remove buildings while they go through it.
    std::vector<GuildBuilding*> all;
    for (const auto& [tid, building] : _buildings) all.push_back(building);
    return all;
}

std::vector<const GuildBuilding*> Territory::fortresses() const {
    std::vector<const GuildBuilding*> finished;
    for (const auto& [tid, building] : _buildings)
        if (building->isFortress() && building->isBuilt()) finished.push_back(building);
    return finished;
}

GuildBuilding* Territory::find(int tid) const { return valueIn(_buildings, tid); }

Storehouse* Territory::storehouse() const {
    // The cast rests on add(), which makes a Storehouse for this subtype and for no other.
    for (const auto& [tid, building] : _buildings)
        if (building->row.subtype == KIND::STOREHOUSE) return static_cast<Storehouse*>(building);
    return nullptr;
}

bool Territory::covers(TilePos tile) const {
    return std::ranges::any_of(fortresses(), [tile](const GuildBuilding* fortress) {
        return landOf(fortress->tile, fortress->row).contains(tile);
    });
}

bool Territory::covers(const Footprint& tiles) const {
    bool isInside = true;
    // Each tile is asked about by itself, so the ground may lie across the lands of two fortresses
    // that meet.
    tiles.forEachTile([&](TilePos tile) { isInside = isInside && covers(tile); });
    return isInside;
}

bool Territory::isOpen(const GuildBuildRow& row) const {
    // Until a fortress is finished, nothing but a fortress can be open.
    return _guild.meets(row) && (row.subtype == KIND::FORTRESS || !fortresses().empty());
}

// Where a tower stands does not matter: every finished one counts on all of the alliance's land.
// Two towers of 100 give 200 anywhere on it and 0 outside.
int Territory::towerAttackAt(TilePos tile) const {
    int attack = 0;
    for (const auto& [tid, building] : _buildings)
        if (building->row.subtype == KIND::TOWER && building->isBuilt() && covers(tile))
            attack += static_cast<const ArrowTower*>(building)->attack();
    return attack;
}

// Placing and pulling down

// A fortress stands on nobody's land; what it wins may reach into another's.
int Territory::objectionTo(const GuildBuildRow& row, TilePos tile) const {
    const Footprint ground = WorldGeometry::getFootprint(tile, row.range);
    if (!WorldGeometry::isOnMap(tile) || !_guild.world.state<Realm>().isFree(ground)) return REALM_TEXT::NO_ROOM;
    if (row.subtype != KIND::FORTRESS && !covers(ground)) return TERRITORY_TEXT::OUTSIDE_TERRITORY;
    // Covered ground may still be refused, since another alliance can have reached it earlier.
    if (row.subtype != KIND::FORTRESS) return isForeign(ground) ? TERRITORY_TEXT::FOREIGN_LAND : 0;
    // Only the ground under the new fortress is held against existing land, not the land it would
    // win. The alliance's own land is no exception.
    for (Guild* guild : _guild.world.state<Guilds>().all())
        for (const GuildBuilding* fortress : guild->state<Territory>().fortresses())
            if (overlap(landOf(fortress->tile, fortress->row), ground)) return TERRITORY_TEXT::TOO_NEAR;
    return 0;
}

// Land that several reach belongs to the alliance that had it first.
bool Territory::isForeign(const Footprint& ground) const {
    // The earliest finish among the fortresses whose land touches the ground. Infinity means that
    // none does, and it compares as later than any real time.
    const auto heldSince = [&](const Territory& territory) {
        double since = std::numeric_limits<double>::infinity();
        for (const GuildBuilding* fortress : territory.fortresses())
            if (overlap(landOf(fortress->tile, fortress->row), ground)) since = std::min(since, fortress->builtAt());
        return since;
    };
    // objectionTo() asks only about ground that our land covers, so this is finite. Were it
    // infinity, every alliance without a claim would count as holding the ground.
    const double ours = heldSince(*this);
    return std::ranges::any_of(_guild.world.state<Guilds>().all(), [&](Guild* guild) {
        // A tie goes to the other side: with ours at 500, one that has held the ground since 400
        // or 500 makes it foreign, one since 600 does not.
        return guild != &_guild && heldSince(guild->state<Territory>()) <= ours;
    });
}

bool Territory::hasRoom(const GuildBuildRow& row, TilePos tile) const { return objectionTo(row, tile) == 0; }

GuildBuilding& Territory::place(const GuildBuildRow& row, TilePos tile) {
    refuseUnless(!find(row.key), TERRITORY_TEXT::ALREADY_PLACED);
    refuseUnless(isOpen(row), TERRITORY_TEXT::NOT_OPEN);
    // The rule holds across resources: a mine of one kind keeps out those of the others as well.
    for (const auto& [tid, other] : _buildings)
        refuseUnless(!GuildDefine::isSuperOre(row.subtype) || !GuildDefine::isSuperOre(other->row.subtype),
                     Texts::ONE_ORE_AT_A_TIME);
    if (const int objection = objectionTo(row, tile)) throw Refusal{objection};
    // All refusals come before this, so a refused order leaves both the map and the list as they
    // were.
    GuildBuilding& building = add(row, tile);
    _buildings[row.key] = &building;
    building.refresh();
    return building;
}

// The subtype decides the class. Whatever is neither mine, storehouse nor tower becomes a
// Fortification, fortresses included.
GuildBuilding& Territory::add(const GuildBuildRow& row, TilePos tile) {
    Realm& realm = _guild.world.state<Realm>();
    if (GuildDefine::isSuperOre(row.subtype)) return realm.add<SuperOre>(tile, _guild, row);
    if (row.subtype == KIND::STOREHOUSE) return realm.add<Storehouse>(tile, _guild, row);
    if (row.subtype == KIND::TOWER) return realm.add<ArrowTower>(tile, _guild, row);
    return realm.add<Fortification>(tile, _guild, row);
}

void Territory::remove(GuildBuilding& building) {
    // Holds a share of the building, which realm.remove() might otherwise free before
    // onPulledDown() and the messages below have used it.
    const std::shared_ptr<MapObject> kept = building.shared_from_this();
    Realm& realm = _guild.world.state<Realm>();
    // From here on covers(), find() and the lists no longer count the building.
    _buildings.erase(building.row.key);
    realm.remove(building);
    building.onPulledDown();
    if (building.isFortress())
        for (const auto& [id, looker] : realm.lookers())
            if (isLandInSight(building, looker.area))
                looker.player->send(SC_UPDATE_MAP_LINE{{outlineOf(building, [](TilePos) { return true; })}});
    _guild.sendAll(SC_GUILD_BUILD_LIST_REMOVE{{building.row.key}});
    tellList(building.row.type);
}

void Territory::pullDown(GuildBuilding& building) {
    // Has to be read before the building is removed. An unfinished fortress had no land, so its
    // fall takes nothing else with it.
    const bool hadLand = building.isFortress() && building.isBuilt();
    remove(building);
    if (!hadLand) return;
    // covers() now asks only the fortresses that are left, so a tower that a second one also
    // reaches stays. remove() is enough, since these buildings hold no land of their own.
    for (GuildBuilding* other : buildings())
        if (!other->isFortress() && !covers(other->footprint())) remove(*other);
    onBordersMoved();
}

void Territory::pullDownAll() {
    // Nothing is to stay, so there is no need to ask after each one what the shrinking land still
    // covers.
    for (GuildBuilding* building : buildings()) remove(*building);
}

// The land

void Territory::onBordersMoved() {
    for (const auto& [id, looker] : _guild.world.state<Realm>().lookers()) tellBorders(*looker.player, looker.area);
    // Members need new lists too, because isOpen() depends on whether a finished fortress is left.
    for (const auto& [id, member] : _guild.members()) {
        grantBonus(member.player);
        tellLists(member.player);
    }
}

void Territory::grantBonus(Player& member) const {
    using enum MoneyType;
    Bonuses::List bonus;
    // An alliance without buildings is done before the city is looked up.
    if (!_buildings.empty() && covers(cityOf(member).tile))
        for (const MoneyType resource : {Wood, Food, Stone, Iron})
            bonus[gatherAttribute(resource)] = systemParam(_guild.world, Params::TERRITORY_GATHERING);
    // Set even when the list is empty, so that a city which has lost the land is not passed over.
    member.state<Bonuses>().set(BonusSource::Territory, bonus);
}

// What clients hear

SC_GUILD_BUILD_LIST_GET Territory::describeList(int type) const {
    SC_GUILD_BUILD_LIST_GET list;
    const ConfigManager& tables = content(_guild.world);
    // Goes through the table and not through _buildings, so that what is not placed is listed as
    // well, with whether it is open.
    for (const GuildBuildRow& row : tables.getConfig<GuildBuildRow>()) {
        if (row.type != type) continue;
        const std::string name = row.subtype == KIND::FORTRESS ? _guild.fortressName(row.key) : tables.text(row.name);
        list.build_list.push_back(
            find(row.key) ? find(row.key)->describeEntry()
                          : pt_guild_build_data{row.key, name, 0, 0, 0, int{MANOR_STATUS::NOT_PLACED}, isOpen(row)});
    }
    return list;
}

void Territory::tellList(int type) const {
    for (const auto& [id, member] : _guild.members())
        if (member.player.isOnline()) member.player.send(describeList(type));
}

void Territory::tellLists(Player& member) const {
    using namespace GuildDefine::GUILD_MANOR_BUILD_TYPE;
    if (!member.isOnline()) return;
    for (const int type : {FORTRESS, SUPER_ORE, DEFENCE, STOREHOUSE}) member.send(describeList(type));
}

void Territory::tellBorders(Player& looker, const Area& area) const {
    SC_UPDATE_MAP_LINE lines;
    // Tiles are tested against the alliance's whole land, not just that of the fortress being
    // outlined. A looker with no fortress in sight is sent nothing.
    for (const GuildBuilding* fortress : fortresses())
        if (isLandInSight(*fortress, area))
            lines.line_list.push_back(outlineOf(*fortress, [this](TilePos tile) { return covers(tile); }));
    if (!lines.line_list.empty()) looker.send(lines);
}

KEPT_OBJECT(ArrowTower)

KEPT(Guild, Territory)

}  // namespace corvanth
