// The world as it is shipped: its map, and the tables of what lives on it.
#include <gtest/gtest.h>

#include <set>

#include "config/ConfigManager.h"
#include "config/rows/BuildingRows.h"
#include "config/rows/WorldFigureRows.h"
#include "config/rules/WorldTerrain.h"
#include "tools/Monsters.h"
#include "tools/Soldiers.h"

namespace corvanth {
namespace {

// Loads the shipped tables and map afresh for each test and checks that they fit together: figures
// have scales, provinces have room, cities stand on tiles named for them. The source is declared
// before the config because the config is built from it, and file() reads raw assets such as the
// terrain through the same source. The last test leaves the shipped data aside and writes a small
// map of its own to pin down how layers are read.
struct WorldContent : testing::Test {
    const ConfigSource source = configFolder(CORVANTH_SOURCE_DIR "/assets");
    const ConfigManager config{source};
    std::string file(const std::string& name) const { return source.read(name).value(); }
};

TEST_F(WorldContent, EveryTargetOfARallyHasAScale) {
    const auto& scales = config.getConfig<WarEffectScaleRow>();
    const auto& fortress = config.getConfig<GuildBuildFigureRow>(SceneDefine::GUILD_BUILD_SUB_TYPE::FORTRESS);
    std::set<int> figures{fortress.BodyEffectId, fortress.BodyBrokenEffectId};
    // Level 0 of the palace is left out, so only the figures of its real levels need a scale.
    for (const BuildingLevelRow& level : config.getConfig<BuildingLevelRow>())
        if (level.id == BUILD_TYPE::King && level.level > 0) figures.insert(level.dress);
    for (const MonsterRow& monster : config.getConfig<MonsterRow>())
        if (monster.type == SceneDefine::MONSTER_TYPE::ELITE) figures.insert(monster.monster_stand);
    for (const int figure : figures) EXPECT_NE(scales.find(figure), nullptr) << figure;
}

TEST_F(WorldContent, EveryProvinceHasRoomForCitiesAndEveryTileAName) {
    constexpr int SIDE = 38;
    const WorldTerrain terrain(file(WorldTerrain::FILE));
    // Ten by ten provinces of 38 tiles a side cover the tiles 0 to 379 on both axes.
    Footprint{{0, 0}, 10}.forEachTile([&](TilePos province) {
        int sites = 0, nameless = 0;
        Footprint{{province.x * SIDE, province.y * SIDE}, SIDE}.forEachTile([&](TilePos tile) {
            // Counts the tiles on which a footprint of size 2 is open land; more than 361 of a
            // province's 1444 must be. Such a footprint begins one tile back, so at a province's
            // first column it reaches into the neighbour.
            sites += terrain.isOpenLand(WorldGeometry::getFootprint(tile, 2));
            nameless += terrain.getName(tile).empty();
        });
        EXPECT_GT(sites, SIDE * SIDE / 4) << province.x << " " << province.y;
        EXPECT_EQ(nameless, 0);
    });
    for (const MapBuildRow& city : config.getConfig<MapBuildRow>())
        WorldGeometry::getFootprint({city.x, city.y}, city.range).forEachTile([&](TilePos tile) {
            EXPECT_EQ(terrain.getName(tile), "城郭") << city.key;
        });
    // The radius comes from the tables and the zone from the map file, so changing one without the
    // other fails here. The edge itself still belongs to the zone.
    const int edge = WorldGeometry::PALACE_TILE.x + MarchRules::of(config).palaceRadius;
    EXPECT_TRUE(terrain.isNeutralZone({edge, edge}));
    EXPECT_FALSE(terrain.isNeutralZone({edge + 1, edge}));
}

TEST_F(WorldContent, MonstersGrowWithTheServerAndAllianceBuildingsHaveFigures) {
    // The level holds at 6 up to day 2, rises on day 3 and stays at 28 from day 186 on.
    for (const auto& [days, level] : {std::pair{0, 6}, {2, 6}, {3, 7}, {186, 28}, {201, 28}, {1200, 28}})
        EXPECT_EQ(getMaxMonsterLv(config, days), level) << days;
    for (const GuildBuildRow& building : config.getConfig<GuildBuildRow>())
        EXPECT_NE(config.getConfig<GuildBuildFigureRow>().find(building.subtype), nullptr) << building.key;
}

TEST(WorldTerrain, AnObstacleHidesTheGroundAndWhatIsMissingIsEmpty) {
    TiledMap map{4, 1, 254, 128};
    map.tiles = {{{"type", "land"}, {"type_name", "平原"}}, {{"type", "stop"}, {"type_name", "河流"}}, {{"look", "x"}}};
    // Tile numbers count from 1. At x = 1 the river of the second layer covers the plain; at x = 0
    // that layer's tile has no type, so the plain shows through. Number 9 has no tile and 0 is
    // none, which leaves x = 3 nameless but passable, whereas outside the map everything stops.
    map.layers = {{"glass", {1, 1, 3, 9}}, {"ele1_dibiao", {3, 2, 0, 0}}};
    const WorldTerrain terrain(map.write());
    const struct {
        int x;
        bool stop;
        std::string_view name;
    } CASES[] = {{-1, true, ""}, {0, false, "平原"}, {1, true, "河流"}, {2, false, ""}, {3, false, ""}, {4, true, ""}};
    for (const auto& tile : CASES) {
        EXPECT_EQ(terrain.isStopZone({tile.x, 0}), tile.stop) << tile.x;
        EXPECT_EQ(terrain.getName({tile.x, 0}), tile.name) << tile.x;
    }
    // Three numbers are left for a layer of four tiles, which parse must refuse.
    map.layers[0].gids.pop_back();
    EXPECT_THROW(TiledMap::parse(map.write()), std::runtime_error);
    EXPECT_THROW(TiledMap::parse(""), std::runtime_error);
}

}  // namespace
}  // namespace corvanth
