// What grows on the map by itself: fields, monsters and strongholds. A region is sown when somebody first comes near
// it, and what is taken from it grows again, so the land costs nothing where nobody goes.
#pragma once

#include <optional>
#include <vector>

#include "server/Random.h"
#include "server/features/realm/Realm.h"

namespace corvanth {

class Wilds {
public:
    static constexpr int REGROW_SECONDS = 600;

    explicit Wilds(World& world);

    void wake(const Area& area);  // before anybody looks there
    void regrowLater(TilePos tile);

    // The nth nearest of a Search_Type and level that is free for him, counted from 1 and round again.
    MapObject* search(Player& player, int type, int level, int nth);
    MapObject* plantNear(TilePos tile, int type, int level);  // nothing for what does not exist

    // A free anchor within the reach, or as little beyond it as can be.
    std::optional<TilePos> findRoom(TilePos middle, int reach, int size);

private:
    struct Region {
        int monsterLevel = 0;  // the world's highest when it was sown; 0 until then
        bool isRegrowing = false;
    };

    void sow(int region);
    void regrow(int region);
    void sowField(TilePos tile, Random& random);
    int drawLevel(TilePos tile, int highest, Random& random) const;
    int highestMonsterLevel() const;

    World& _world;
    Realm& _realm;
    std::uint64_t _seed;
    Random _random;
    std::vector<Region> _regions;
    SAVED(_seed, _random, _regions)
};

}  // namespace corvanth
