/*
 * Shows a lord's city on the map and decides what marches may do to it. Level, power, troops and
 * goods are read from the lord's own state, while _told and _buffs remember what clients were last
 * shown, so that refresh() and refreshBuffs() send differences. checkMarch() judges a march before
 * it is paid for, and receive() looks at shield and friendship again on arrival, as both may have
 * changed on the way. A city does not move: moveCity() removes the object and adds another, so a
 * reference to the old one must not be used afterwards.
 */
#include "server/features/realm/PlayerCity.h"

#include <algorithm>

#include "config/Params.h"
#include "config/defines/DuelDefine.h"
#include "server/Content.h"
#include "server/Deeds.h"
#include "server/Numbers.h"
#include "server/Saving.h"
#include "server/features/buff/Buffs.h"
#include "server/features/city/City.h"
#include "server/features/guild/Guilds.h"
#include "server/features/march/Battle.h"
#include "server/features/march/MarchDeeds.h"
#include "server/features/march/Marches.h"
#include "server/features/realm/ObjectKinds.h"
#include "server/features/realm/RealmTexts.h"
#include "server/features/realm/Wilds.h"
#include "server/features/wall/Wall.h"

namespace corvanth {
namespace {

using namespace SceneDefine;

constexpr int CRADLE_REACH = 3;
constexpr int AID_LOG_LENGTH = 50;
constexpr int WALL_DAMAGE_PERCENT = 10;  // by a lost siege

bool shows(Player& player, PLAYER_STATE::State state) {
    return std::ranges::any_of(player.state<Buffs>().all(),
                               [state](const auto& buff) { return buff.second.row->show_type == state; });
}

// The end time counts too, so a renewed buff differs from the one before it.
bool isSame(const pt_map_buff_data& one, const pt_map_buff_data& other) {
    return one.id == other.id && one.end_time == other.end_time;
}

}  // namespace

// shownBuffs() reads _lord, so _lord must be declared before _buffs. Noting the first description
// gives refresh() something to compare with.
PlayerCity::PlayerCity(World& world, TilePos tile, Player& lord)
    : MapObject(world, tile, SIZE), _lord(lord), _buffs(shownBuffs()) {
    _told.note(SC_UPDATE_MAP_PLAYER_MAIN_INFO{describe()});
}

// How it looks

Site PlayerCity::site() const {
    Site site{.tile = tile,
              .type = World_SCENE_OBJ_TYPE::PLAYER_CITY,
              .level = static_cast<int>(_lord.state<King>().get(KING_MAINCITY_LEVEL))};
    site.setOwner(&_lord);
    return site;
}

pt_map_player_main_info PlayerCity::describe() const {
    const Site here = PlayerCity::site();
    const King& king = _lord.state<King>();
    return {.id = id(),
            .x = tile.x,
            .y = tile.y,
            .owner_id = _lord.id,
            .owner_name = _lord.name,
            .level = here.level,
            .dress = king.get(KING_MAINCITY_BODY),
            .guild_id = here.guild,
            .guild_title = here.guildTag,
            .flag_name = king.text(KING_FLAG_NAME),
            .special_sign = _lord.state<Home>().sign};
}

// The slowdown is shown even when its row has no show_type.
std::vector<pt_map_buff_data> PlayerCity::shownBuffs() const {
    std::vector<pt_map_buff_data> shown;
    for (const auto& [family, buff] : _lord.state<Buffs>().all())
        if (buff.row->show_type || family == BuffDefine::SlowDownBuffType) shown.push_back({buff.row->key, buff.end});
    return shown;
}

void PlayerCity::addTo(SC_WORLD_MAP_INFO& area) const {
    // Sends the remembered buffs, not fresh ones, so a client that has just looked here agrees
    // with those that follow the updates of refreshBuffs().
    area.map_player_main_list.emplace_back(describe()).buffs = _buffs;
}

void PlayerCity::tellDetails(Player& player) const {
    player.send(SC_GET_MAIN_CITY_INFO{id(), fitted(_lord.state<King>().get(KING_FIGHT))});
}

void PlayerCity::refresh() {
    if (_told.isNews(SC_UPDATE_MAP_PLAYER_MAIN_INFO{describe()})) changed();
}

// A client keeps the buff that it holds, so a renewed one is taken away first.
void PlayerCity::refreshBuffs() {
    // If buff 7 ending at 100 is renewed to end at 200, neither list holds the other's entry: the
    // first loop removes 7 and the second sends it with 200. Buffs found in both lists cause no
    // message.
    const std::vector<pt_map_buff_data> before = std::exchange(_buffs, shownBuffs());
    const auto isIn = [](const auto& list, const pt_map_buff_data& buff) {
        return std::ranges::any_of(list, [&](const pt_map_buff_data& held) { return isSame(held, buff); });
    };
    for (Player* player : world.state<Realm>().lookersAt(tile)) {
        for (const pt_map_buff_data& buff : before)
            if (!isIn(_buffs, buff)) player->send(SC_REMOVE_MAP_BUFF{id(), buff.id});
        for (const pt_map_buff_data& buff : _buffs)
            if (!isIn(before, buff)) player->send(SC_UPDATE_MAP_BUFF{id(), buff});
    }
}

// Who may come

void PlayerCity::checkMarch(const March& march) const {
    using namespace MARCH_TYPE;
    // Must come before the test for hostility, which would refuse an ally.
    if (march.type == SOLDIER_AID) return checkAid(march);
    refuseUnless(march.type == SPY || march.type == CITY || march.type == DUEL || march.type == TEAM_CREATE,
                 REALM_TEXT::TARGET_GONE);
    refuseUnless(march.isHostile, REALM_TEXT::FRIENDS_THERE);
    // Comes before the shield test because a shield does not stop duels; receive() keeps the same
    // rule.
    if (march.type == DUEL) return checkDuel(march.owner());
    refuseUnless(!isShielded(_lord), REALM_TEXT::SHIELDED);
    const int least = systemParam(world, Params::RALLY_TARGET_LEVEL);
    // With a least level of 10, a city of level 9 can be rallied against only if isWantedBy() says
    // so; level 10 needs no such reason.
    if (march.type == TEAM_CREATE && march.site.level < least &&
        !world.state<Guilds>().isWantedBy(march.owner(), _lord))
        throw Refusal{REALM_TEXT::TOO_SMALL_FOR_RALLY, {std::to_string(least)}};
}

void PlayerCity::checkAid(const March& march) const {
    refuseUnless(&march.owner() != &_lord && march.site.isFriendOf(march.owner()), REALM_TEXT::ALLIES_ONLY);
    // One aid march for each ally, whether under way or already here. The march being checked must
    // not be among the visitors yet, or it would refuse itself.
    for (const March* other : visitors())
        refuseUnless(other->type != MARCH_TYPE::SOLDIER_AID || &other->owner() != &march.owner(),
                     REALM_TEXT::ALREADY_SENT);
    // With 700 of 1,000 taken, 300 soldiers may come and 301 are refused. If the limit has sunk
    // below what is taken, the message says 0 instead of a negative number.
    const Room room = aidRoom();
    if (countOf(march.troop.soldiers) > room.most - room.taken)
        throw Refusal{REALM_TEXT::TOO_MANY_SOLDIERS,
                      {std::to_string(std::max<std::int64_t>(room.most - room.taken, 0))}};
}

void PlayerCity::checkDuel(Player& challenger) const {
    const King& king = _lord.state<King>();
    // Positive when the challenger's city is the higher one: 20 against 17 is a lead of 3. A lower
    // challenger has a negative lead and passes this test.
    const std::int64_t lead = challenger.state<King>().get(KING_MAINCITY_LEVEL) - king.get(KING_MAINCITY_LEVEL);
    refuseUnless(challenger.state<Home>().mayDuelUntil > world.clock.seconds() &&
                     king.get(KING_FIGHT) >= DUEL_LEAST_POWER && lead <= DUEL_MOST_LEAD,
                 REALM_TEXT::NO_DUEL);
}

// Aid that is still on its way has its room too.
MapObject::Room PlayerCity::aidRoom() const {
    // Wounded allies keep their places, so room comes back only when they leave or the lord's
    // limit grows.
    Room room{0, _lord.state<Bonuses>().get(KING_HELP_ARMY_NUM)};
    for (const March* march : visitors())
        if (march->type == MARCH_TYPE::SOLDIER_AID)
            room.taken += countOf(march->troop.soldiers) + countOf(march->troop.wounded);
    return room;
}

// What they do here

void PlayerCity::receive(March& march) {
    if (march.type == MARCH_TYPE::SOLDIER_AID) return admitAid(march);
    const Site here = site();
    // The order of the tests below matters: a foe without a shield before him starts a siege,
    // anyone else who is not repelled has found a friend, and what remains has met the shield.
    const bool isRepelled = march.type != MARCH_TYPE::DUEL && isShielded(_lord);
    if (here.isFoeOf(march.owner()) && !isRepelled) return standSiege(march);
    if (!isRepelled) return world.state<Marches>().turnAway(march, REALM_TEXT::FRIENDS_THERE);
    // Each member of a rally is announced, not just its leader.
    for (const March* member : world.state<Marches>().rallyOf(march))
        world.announce(Deed::Repelled{member->owner(), here});
    world.state<Marches>().sendHome(march);
}

void PlayerCity::admitAid(March& march) {
    Player& ally = march.owner();
    std::vector<pt_help_record_data>& log = _lord.state<Home>().aidLog;
    // Newest first, so when a 51st entry comes in, pop_back() drops the oldest.
    log.insert(log.begin(), {ally.id, ally.state<King>().get(KING_HEAD), ally.name, countOf(march.troop.soldiers),
                             world.clock.seconds()});
    if (log.size() > AID_LOG_LENGTH) log.pop_back();
    world.state<Marches>().stay(march, MARCH_STATE::ARRIVE, world.clock.seconds());
    world.announce(Deed::Aided{ally, _lord});
}

void PlayerCity::standSiege(March& march) {
    const bool isDuel = march.type == MARCH_TYPE::DUEL;
    Battle battle(march, Ground::Siege);
    battle.defendWith(_lord, !isDuel);
    if (!isDuel)
        for (March* aid : garrison()) battle.defendWith(*aid, Ground::AllysCity);
    // The fight stands on the left of && so that it is fought in a duel too. A won duel is not a
    // sack: it brings no plunder, fire or wall damage, and the allies' garrison takes no part in
    // it.
    const bool isSacked = battle.fight(isDuel ? Battle::DUEL : Battle::SIEGE) && !isDuel;
    if (isSacked)
        for (const auto& [resource, amount] : battle.plunder(unguarded()))
            _lord.state<King>().loseUnguarded(resource, amount);
    battle.announce();

    Marches& marches = world.state<Marches>();
    marches.sendHome(march);
    // Aid with no healthy soldiers left goes home, and the rest stays on. garrison() returns its
    // own list, so sending marches away does not disturb the loop.
    for (March* aid : garrison())
        if (countOf(aid->troop.soldiers) == 0) marches.sendHome(*aid);
    if (!isSacked) return;
    Wall& wall = _lord.state<Wall>();
    wall.setOnFire();
    // A wall of 5,000 loses 500.
    wall.damage(wall.most() * WALL_DAMAGE_PERCENT / 100);  // last, since a fallen wall moves the city
}

// What lies neither in safe packs nor within the storehouse's protection.
Money PlayerCity::unguarded() const {
    // Stays empty under Res_Safe. Otherwise 1,500 loose wood with 1,000 guarded leaves 500 to
    // take, and 800 leaves 0, not a negative amount. Coin is not in the list, so a siege cannot
    // take it. scout() reports the same figures that standSiege() offers for plunder.
    Money goods;
    if (shows(_lord, PLAYER_STATE::Res_Safe)) return goods;
    for (const auto resource : {MoneyType::Wood, MoneyType::Food, MoneyType::Stone, MoneyType::Iron})
        goods[resource] =
            std::max<std::int64_t>(_lord.state<King>().unguarded(resource) - _lord.state<City>().guarded(resource), 0);
    return goods;
}

Findings PlayerCity::scout() const {
    Findings findings = MapObject::scout();
    // The lord's own troop goes ahead of the allies that MapObject::scout() has listed.
    findings.troops.insert(findings.troops.begin(), Troop::atHomeOf(_lord));
    findings.traps = _lord.state<Army>().traps();
    findings.resources = unguarded();
    return findings;
}

// Where it stands

bool isShielded(Player& player) { return player.state<Buffs>().has(BuffDefine::AvoidWar); }

// Founds a city near the cradle on the first call, so asking for a city can change the map.
PlayerCity& cityOf(Player& player) {
    if (!player.state<Home>().city) moveCityNear(player, Home::CRADLE, CRADLE_REACH);
    return *player.state<Home>().city;
}

void moveCity(Player& player, TilePos tile) {
    Realm& realm = player.world.state<Realm>();
    Home& home = player.state<Home>();
    if (home.city) {
        // Comes before the removal, while the marches still have a city to return to.
        player.world.state<Marches>().bringAllHome(player);
        realm.remove(*home.city);
    }
    home.city = &realm.add<PlayerCity>(tile, player);
    King& king = player.state<King>();
    // The id is derived from the tile, so each move changes it, and these three values must be
    // written together.
    king.set(KING_CITY_COORDSX, tile.x);
    king.set(KING_CITY_COORDSY, tile.y);
    king.set(KING_WORLD_OBJID, home.city->id());
}

void moveCityNear(Player& player, TilePos middle, int reach) {
    // The room is found before moveCity() touches anything. If there is none, value() throws and
    // the old city still stands.
    moveCity(player, player.world.state<Wilds>().findRoom(middle, reach, PlayerCity::SIZE).value());
}

KEPT_OBJECT(PlayerCity)

KEPT(Player, Home)

}  // namespace corvanth
