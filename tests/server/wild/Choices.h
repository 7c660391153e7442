// What a player could name in a request just now, drawn by chance. 0 stands in for what he has none of.
#pragma once

#include <functional>
#include <initializer_list>
#include <vector>

#include "config/rules/TilePos.h"
#include "protocol/ProtocolType.h"
#include "server/Content.h"

namespace corvanth {

class MapObject;
struct March;

class Choices {
public:
    using ItemFilter = std::function<bool(const ItemRow&)>;

    Choices(Player& player, Random& random) : player(player), world(player.world), random(random) {}

    int upTo(int most) { return random.between(1, most); }
    // Small counts come more often, as he can afford them; large ones try the limits.
    int count() { return random.chance(7000) ? upTo(2) : upTo(200); }
    std::string name() { return "名号" + std::to_string(upTo(99)); }
    // An empty list gives T{}: 0 for a key, null for a pointer, {0, 0} for a pair. The draws in
    // Choices.cpp rely on it.
    template <class T>
    T of(const std::vector<T>& all) {
        return all.empty() ? T{} : random.pick(all);
    }
    // Takes lists in braces, which the template above cannot deduce. The entries are worked out
    // before one is picked, so a draw inside them uses up chance even if it loses. The list must
    // not be empty.
    int of(std::initializer_list<int> all) { return random.pick(all); }
    template <class Map>
    typename Map::key_type keyOf(const Map& map) {
        return map.empty() ? typename Map::key_type{} : random.pick(map).first;
    }
    // The table must have rows, as there is no empty value to fall back on.
    template <class Row>
    const Row& row() {
        return random.pick(content(world).getConfig<Row>());
    }
    template <class Row>
    int any() {
        return row<Row>().key;
    }

    int item(const ItemFilter& isWanted);
    int otherItem(int subtype);  // of the type OTHN
    int stackOf(int item);
    int goodsOf(int item);
    int land();
    int busyLand(bool isOver = false);
    int soldier();
    std::vector<pt_army_data> someOf(const std::map<int, int>& soldiers);
    int hero();
    std::pair<int, int> heroWithSkill();
    int equipment();
    int mail(int kind);
    int event(int panel);
    int treasure(int state);

    Id64 somebody();
    Id64 ally();
    Id64 alliance();
    const March* march();
    Id64 marchId();
    const MapObject& place();
    TilePos tile();

    Player& player;
    World& world;
    Random& random;
};

}  // namespace corvanth
