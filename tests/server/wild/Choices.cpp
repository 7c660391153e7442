/*
 * Draws keys and objects from the game tables, the player's own state and the shared world. Most
 * methods gather the candidates that fit and leave the draw to of or keyOf, whose empty value goes
 * on to the caller as 0 or null. Nothing is kept between calls, so a draw reflects the state of
 * that moment. What he owns is mixed with what he may not own, so that requests which must be
 * refused turn up as well.
 */
#include "tests/server/wild/Choices.h"

#include "config/defines/ItemDefine.h"
#include "config/rows/ActivityRows.h"
#include "config/rows/ArmyRows.h"
#include "config/rows/BuildingRows.h"
#include "server/features/army/Army.h"
#include "server/features/bag/Bag.h"
#include "server/features/city/City.h"
#include "server/features/equipment/Armoury.h"
#include "server/features/guild/Guilds.h"
#include "server/features/guildtreasure/Treasures.h"
#include "server/features/hero/Heroes.h"
#include "server/features/mail/Mailbox.h"
#include "server/features/march/Marches.h"
#include "server/features/realm/PlayerCity.h"
#include "server/features/realm/Realm.h"
#include "server/features/shop/Shop.h"
#include "server/features/territory/Territory.h"

namespace corvanth {

// What is his

int Choices::item(const ItemFilter& isWanted) {
    std::vector<int> items;
    for (const ItemRow& item : content(world).getConfig<ItemRow>())
        if (isWanted(item)) items.push_back(item.key);
    return of(items);
}

int Choices::otherItem(int subtype) {
    return item([subtype](const ItemRow& item) { return item.type == ITEM_TYPE::OTHN && item.subtype == subtype; });
}

int Choices::stackOf(int item) {
    std::vector<int> stacks;
    for (const pt_item& stack : player.state<Bag>().items())
        if (stack.tid == item) stacks.push_back(stack.id);
    return of(stacks);
}

int Choices::goodsOf(int item) {
    const ShopGoodsRow* goods = findCoinGoods(world, item);
    return goods ? goods->key : 0;
}

// More often one of the few buildings of a new city.
int Choices::land() {
    // Takes the lands of one building type, itself drawn from 1 to Iron. If he has none of that
    // type, a land from the whole table is used, so the result is a key of the table and not 0.
    const std::vector<int> built = player.state<City>().lands(upTo(BUILD_TYPE::Iron));
    return built.empty() || random.chance(3000) ? any<CityLandRow>() : of(built);
}

// Asks for the job of each land in the table, since an idle land has none. isOver chooses between
// finished work and work still running.
int Choices::busyLand(bool isOver) {
    std::vector<int> lands;
    for (const CityLandRow& land : content(world).getConfig<CityLandRow>())
        if (const Job* job = player.state<City>().jobAt(land.key); job && job->isOver == isOver)
            lands.push_back(land.key);
    return of(lands);
}

int Choices::soldier() { return random.chance(5000) ? keyOf(player.state<Army>().defenders()) : any<SoldierRow>(); }

// The first kind is taken without a draw, so the list is empty only if he has no soldiers. Counts
// must be at least 1: of 1000 soldiers it names 1 to 400, of 30 it names 1 to 30.
std::vector<pt_army_data> Choices::someOf(const std::map<int, int>& soldiers) {
    constexpr int MOST = 400;
    std::vector<pt_army_data> list;
    for (const auto& [soldier, num] : soldiers)
        if (list.empty() || random.chance(3000)) list.push_back({soldier, upTo(std::min(num, MOST)), 0});
    return list;
}

int Choices::hero() { return keyOf(player.state<Heroes>().all()); }

// Gives a hero together with a skill he really has, or {0, 0}. Main skills are left out.
std::pair<int, int> Choices::heroWithSkill() {
    std::vector<std::pair<int, int>> learned;
    for (const auto& [id, hero] : player.state<Heroes>().all())
        for (const auto& [slot, skill] : hero.skills)
            if (slot != HeroDefine::MAIN_SKILL_SLOT) learned.emplace_back(id, skill.id);
    return of(learned);
}

int Choices::equipment() { return keyOf(player.state<Armoury>().all()); }

int Choices::mail(int kind) { return keyOf(player.state<Mailbox>().letters(kind)); }

// The table must have a row with this panel, as the result of the search is dereferenced at once.
int Choices::event(int panel) {
    const auto& events = content(world).getConfig<ActivityRow>();
    return std::ranges::find(events, panel, &ActivityRow::panel)->key;
}

// Looks through the offers, those he helped with and the own treasures of each member, so the id
// may belong to an ally.
int Choices::treasure(int state) {
    const Guild* guild = guildOf(player);
    if (!guild) return 0;
    std::vector<const Treasures::List*> lists{&player.state<Treasures>().offers(), &player.state<Treasures>().helped()};
    for (const auto& [id, member] : guild->members()) lists.push_back(&member.player.state<Treasures>().own());

    std::vector<int> ids;
    for (const Treasures::List* list : lists)
        for (const auto& [id, treasure] : *list)
            if (treasure.state == state) ids.push_back(id);
    return of(ids);
}

// The others, and the map

// Those who play come first.
Id64 Choices::somebody() {
    // The world must hold at least this many players, as the iterator is moved up to three places
    // from the first.
    constexpr int PLAYERS = 4;
    return random.chance(6000) ? std::next(world.players().begin(), random.below(PLAYERS))->first
                               : keyOf(world.players());
}

Id64 Choices::ally() {
    const Guild* guild = guildOf(player);
    return guild ? keyOf(guild->members()) : player.id;
}

// Needs at least one alliance in the world, since the drawn pointer is followed without a check.
Id64 Choices::alliance() { return of(world.state<Guilds>().all())->id; }

// May be null, for instance when he has no march under way; callers have to check.
const March* Choices::march() {
    Marches& marches = world.state<Marches>();
    return random.chance(6000) ? of(marches.of(player)) : marches.find(keyOf(marches.all()));
}

Id64 Choices::marchId() {
    const March* some = march();
    return some ? some->id : Id64{};
}

// A draw of 4 has no case, and the others may find nothing; all of these end at the city of some
// player, so there is a place to return in the end.
const MapObject& Choices::place() {
    constexpr int REACH = 10;
    const MapObject* place = nullptr;
    switch (upTo(4)) {
        case 1:
            place = of(world.state<Realm>().objectsIn(Area::around(cityOf(player).tile, REACH)));
            break;
        case 2:
            place = of(world.state<Guilds>().asked(alliance()).state<Territory>().buildings());
            if (Guild* own = guildOf(player); own && !place) place = of(own->state<Territory>().buildings());
            break;
        case 3:
            if (const March* some = march()) place = some->target.get();
    }
    return place ? *place : cityOf(world.playerAsked(somebody()));
}

// Stays within REACH of a place: from x = 50 it gives 44 to 56. The map's edges are not looked at
// here.
TilePos Choices::tile() {
    constexpr int REACH = 6;
    const TilePos near = place().tile;
    const int x = near.x + random.between(-REACH, REACH);
    return {x, near.y + random.between(-REACH, REACH)};
}

}  // namespace corvanth
