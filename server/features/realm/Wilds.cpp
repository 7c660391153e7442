/*
 * Fills the map with fields, monsters and strongholds, region by region, as areas are woken.
 * wake() compares the monster level a region was last sown at with today's highest and has sow()
 * fill up those that differ; 0 stands for a region not sown yet. regrowLater() fills a region
 * again after a delay. search() wakes the land around a city before it looks there, and
 * plantNear() puts down a single object of the wanted sort and level.
 */
#include "server/features/realm/Wilds.h"

#include <algorithm>

#include "config/rows/WorldRows.h"
#include "server/Content.h"
#include "server/Saving.h"
#include "server/features/realm/Field.h"
#include "server/features/realm/Monster.h"
#include "server/features/realm/PlayerCity.h"
#include "server/features/realm/Stronghold.h"

namespace corvanth {
namespace {

using namespace SceneDefine;
using namespace WorldGeometry;

// Rounded up, so the last region of a row may reach over the edge: 100 tiles would make 7 regions,
// the last with 4 tiles on the map.
constexpr int REGION_SIZE = 16, REGIONS_A_ROW = (TILE_COUNT_X + REGION_SIZE - 1) / REGION_SIZE;
constexpr int FIELDS = 19, MONSTERS = 14, STRONGHOLDS = 2;  // in a region
constexpr int TRIES = 5;                                    // to find a tile for one of them
constexpr int EVENT_MONSTER_CHANCE = 2500;                  // at the levels that have one
constexpr int SEARCH_REACHES[] = {20, 45, 80}, PLANTING_REACH = 4;
// A common monster of level 7 has row 10007, one of an event 11007.
constexpr int COMMON_MONSTERS = 10000, EVENT_MONSTERS = 11000, STRONGHOLD_ROWS = 20000;  // plus the level

struct FieldShare {
    MoneyType resource;
    int weight;
};
// The weights add up to 100, so each is a share in percent.
constexpr FieldShare FIELD_SHARES[] = {
    {MoneyType::Wood, 34}, {MoneyType::Food, 34}, {MoneyType::Stone, 18}, {MoneyType::Iron, 12}, {MoneyType::Coin, 2}};

// areaOf() turns this around: tile (35,20) is in column 2 of row 1, whose area runs from (32,16)
// to (47,31).
int regionOf(TilePos tile) { return tile.y / REGION_SIZE * REGIONS_A_ROW + tile.x / REGION_SIZE; }

Area areaOf(int region) {
    const TilePos first{region % REGIONS_A_ROW * REGION_SIZE, region / REGIONS_A_ROW * REGION_SIZE};
    return {first, {first.x + REGION_SIZE - 1, first.y + REGION_SIZE - 1}};
}

TilePos drawTile(const Area& area, Random& random) {
    const int x = random.between(area.first.x, area.last.x);
    return {x, random.between(area.first.y, area.last.y)};
}

std::optional<MoneyType> resourceSought(int type) {
    switch (type) {
        case Search_Type::FOOD:
            return MoneyType::Food;
        case Search_Type::WOOD:
            return MoneyType::Wood;
        case Search_Type::STONE:
            return MoneyType::Stone;
        case Search_Type::IRON:
            return MoneyType::Iron;
        default:
            return {};
    }
}

bool isSought(const Site& site, int type, int level) {
    // An owner rules out fields where somebody gathers and strongholds that are held.
    if (site.level != level || site.owner) return false;
    if (const auto resource = resourceSought(type))
        return site.isField() && site.subType == static_cast<int>(*resource);
    if (type == Search_Type::STRONGHOLD) return site.isMonster(MONSTER_TYPE::STRONGHOLD);
    // The row alone tells event monsters from common ones: at level 5 it is 11005. A search for
    // all takes both, any other only its own sort.
    const bool isOfEvent = site.tid == EVENT_MONSTERS + level;
    return site.isMonster(MONSTER_TYPE::NORMAL) &&
           (type == Search_Type::ALL_MONSTER || isOfEvent == (type == Search_Type::ACITIVITY_MONSTER));
}

}  // namespace

// _random is made from _seed, so _seed has to be declared before it.
Wilds::Wilds(World& world)
    : _world(world),
      _realm(world.state<Realm>()),
      _seed(world.random.next()),
      _random(_seed),
      _regions(REGIONS_A_ROW * REGIONS_A_ROW) {}

int Wilds::highestMonsterLevel() const {
    return getMaxMonsterLv(content(_world), _world.calendar.daysOpen() + 1);  // the opening day is day 1
}

void Wilds::wake(const Area& area) {
    // Serves rows as well as columns, as the regions form a square. Parts of the area beyond the
    // edge are drawn in to the outermost regions.
    const auto column = [](int tile) { return std::clamp(tile, 0, TILE_COUNT_X - 1) / REGION_SIZE; };
    const int highest = highestMonsterLevel();
    for (int y = column(area.first.y); y <= column(area.last.y); ++y)
        for (int x = column(area.first.x); x <= column(area.last.x); ++x)
            if (_regions[y * REGIONS_A_ROW + x].monsterLevel != highest) sow(y * REGIONS_A_ROW + x);
}

void Wilds::regrowLater(TilePos tile) {
    const int region = regionOf(tile);
    // A region not sown yet is filled when it is first woken. One waiting errand is enough for all
    // that goes missing meanwhile, and later calls do not put it off.
    if (!_regions[region].monsterLevel || std::exchange(_regions[region].isRegrowing, true)) return;
    _world.clock.after(REGROW_SECONDS, errand<&Wilds::regrow>(_world, region));
}

void Wilds::regrow(int region) {
    sow(region);
    // Lowered only after sow(), so a regrowLater() for this region during the sowing sets no
    // second errand.
    _regions[region].isRegrowing = false;
}

// Fills up what is missing. When the world's monsters have grown, those whom nobody marches against make way.
void Wilds::sow(int region) {
    const Area area = areaOf(region);
    const int highest = highestMonsterLevel();
    const int levelBefore = std::exchange(_regions[region].monsterLevel, highest);
    Random first(_seed + region);  // the land looks the same wherever a player goes first
    Random& random = levelBefore ? _random : first;

    int fields = FIELDS, monsters = MONSTERS, strongholds = STRONGHOLDS;
    for (MapObject* object : _realm.objectsIn(area)) {
        const Site site = object->site();
        const bool isMonster = site.isMonster(MONSTER_TYPE::NORMAL),
                   isStronghold = site.isMonster(MONSTER_TYPE::STRONGHOLD);
        // Holds only when the level has changed since the last sowing; at the same level just the
        // gaps are filled. If 2 of 14 monsters have visitors, 12 go and 12 new ones are sown.
        if ((isMonster || isStronghold) && levelBefore && levelBefore != highest && !object->hasVisitors()) {
            _realm.remove(*object);
            continue;
        }
        fields -= site.isField();
        monsters -= isMonster;
        strongholds -= isStronghold;
    }

    const auto sowEach = [&](int count, const auto& put) {
        // Gives up in a crowded region: 19 missing fields get 95 tries, and what finds no tile by
        // then stays missing until the next sowing.
        for (int tries = count * TRIES; count > 0 && tries > 0; --tries) {
            const TilePos tile = drawTile(area, random);
            if (!isOnMap(tile) || !_realm.isFree({tile}, 1)) continue;
            put(tile);
            --count;
        }
    };
    const auto& rows = content(_world).getConfig<MonsterRow>();
    // The order of the three sowings and of the draws within them decides what grows from a seed.
    // Changing it changes the land.
    sowEach(strongholds, [&](TilePos tile) {
        _realm.add<Stronghold>(tile, rows.require(STRONGHOLD_ROWS + drawLevel(tile, highest, random)));
    });
    sowEach(fields, [&](TilePos tile) { sowField(tile, random); });
    sowEach(monsters, [&](TilePos tile) {
        const int level = drawLevel(tile, highest, random);
        // Levels without an event row give nothing here and get a common monster.
        const MonsterRow* ofEvent = random.chance(EVENT_MONSTER_CHANCE) ? rows.find(EVENT_MONSTERS + level) : nullptr;
        _realm.add<Monster>(tile, ofEvent ? *ofEvent : rows.require(COMMON_MONSTERS + level));
    });
}

void Wilds::sowField(TilePos tile, Random& random) {
    const MoneyType resource = random.pick(FIELD_SHARES, &FieldShare::weight).resource;
    _realm.add<Field>(tile, resource, getLandLevel(tile) + random.between(0, FIELD_LEVEL_SPREAD));
}

// Half of them suit the land. The others are of any level, so that everybody finds the next one to beat.
int Wilds::drawLevel(TilePos tile, int highest, Random& random) const {
    if (random.below(2)) return random.between(1, highest);
    // With highest at 20, on land half as rich as the richest, top is 10 and the level lies
    // between 4 and 10. On the poorest land both ends stay at 1 or above.
    const int top = std::max(highest * getLandLevel(tile) / RICHEST_LAND, 1);
    return random.between(std::max(top - highest / 3, 1), top);
}

MapObject* Wilds::search(Player& player, int type, int level, int nth) {
    const TilePos home = cityOf(player).tile;
    std::vector<std::pair<double, MapObject*>> found;
    for (const int reach : SEARCH_REACHES) {
        // Has to come before the listing, since land not yet sown has nothing to find.
        wake(Area::around(home, reach));
        found.clear();
        for (MapObject* object : _realm.objectsIn(Area::around(home, reach))) {
            if (object->hasVisitors() || !isSought(object->site(), type, level)) continue;
            const double distance = getDistance(home, object->tile);
            // The area is a square, the reach a circle: a corner 20 tiles off both ways is some 28
            // away and waits for the next reach.
            if (distance <= reach) found.emplace_back(distance, object);
        }
        // Looks further only while there are fewer matches than asked for.
        if (std::ssize(found) >= nth) break;
    }
    if (found.empty()) return nullptr;
    std::ranges::stable_sort(found, {}, &std::pair<double, MapObject*>::first);
    // Counts from 1 and starts over past the end: with 3 found, the 5th is index 4 % 3 = 1, the
    // second nearest. The stable sort keeps equal distances in map order, so asking for one after
    // another repeats none before the end.
    return found[(std::max(nth, 1) - 1) % found.size()].second;
}

MapObject* Wilds::plantNear(TilePos tile, int type, int level) {
    const auto room = findRoom(tile, PLANTING_REACH, 1);
    if (!room) return nullptr;
    // Fields may be as high as sowField() can make them, whatever the monsters' level of the day.
    if (const auto resource = resourceSought(type))
        return level <= RICHEST_LAND + FIELD_LEVEL_SPREAD ? &_realm.add<Field>(*room, *resource, level) : nullptr;
    if (level > highestMonsterLevel()) return nullptr;
    const auto& rows = content(_world).getConfig<MonsterRow>();
    if (type == Search_Type::STRONGHOLD) return &_realm.add<Stronghold>(*room, rows.require(STRONGHOLD_ROWS + level));
    return &_realm.add<Monster>(*room, rows.require(COMMON_MONSTERS + level));
}

std::optional<TilePos> Wilds::findRoom(TilePos middle, int reach, int size) {
    constexpr int TRIES_A_RING = 60;
    // After 60 misses the square grows by one tile each way, from 9 by 9 at reach 4 to 11 by 11.
    // Nearer tiles can still be drawn, so the result is close by but not the closest.
    for (; reach < TILE_COUNT_X; ++reach)
        for (int tries = 0; tries < TRIES_A_RING; ++tries) {
            const TilePos tile = drawTile(Area::around(middle, reach), _random);
            if (isOnMap(tile) && _realm.isFree(getFootprint(tile, size), 1)) return tile;
        }
    return {};
}

KEPT(World, Wilds)

}  // namespace corvanth
