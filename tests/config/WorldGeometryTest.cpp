/*
 * Pins down the arithmetic of the world map with numbers worked out by hand: tile ids, footprints,
 * land levels and the time a march takes. A march is cut into legs where it crosses the palace
 * square, and its cost is the sum of their seconds.
 */
#include "config/rules/WorldGeometry.h"

#include <gtest/gtest.h>

namespace corvanth {
namespace {

using namespace WorldGeometry;

TEST(WorldGeometry, IdsAreTilesAndFootprintsStartHalfTheirSizeBack) {
    // Ids count from 1 along rows of 381 tiles: 380 * 381 + 380 + 1 = 145161.
    EXPECT_EQ(getTileIndexByPos({380, 380}), 145161);
    EXPECT_EQ(getPosByTileIndex(382), (TilePos{0, 1}));
    EXPECT_EQ(getFootprint({100, 50}, 2).first, (TilePos{99, 49}));
    // Half of 5 is cut to 2, so the tile lies in the middle of 188 to 192.
    EXPECT_EQ(getFootprint({190, 190}, 5).first, (TilePos{188, 188}));
    EXPECT_TRUE(getFootprint({7, 7}, 0).contains({7, 7}));
    EXPECT_EQ(getLandLevel({0, 380}), 1);
    EXPECT_EQ(getLandLevel({200, 170}), RICHEST_LAND);
}

TEST(WorldGeometry, MarchesSlowDownInThePalaceSquare) {
    constexpr MarchRules RULES{.timeFactor = 35, .palaceSpeed = 5000, .palaceRadius = 10};
    const struct {
        const char* way;
        TilePos from, to;
        std::vector<int> seconds;
    } CASES[] = {
        {"nowhere", {20, 20}, {20, 20}, {0}},
        {"far from it", {20, 20}, {23, 24}, {17}},
        {"through it", {150, 190}, {230, 190}, {105, 140, 105}},
        {"back through it", {190, 230}, {190, 150}, {105, 140, 105}},
        {"into it", {150, 190}, {190, 190}, {105, 70}},
        {"away from its edge", {180, 190}, {170, 190}, {0, 35}},
    };
    for (const auto& march : CASES) {
        std::vector<int> seconds;
        for (const MarchLeg& leg : RULES.getLegs(march.from, march.to, 10)) seconds.push_back(leg.seconds);
        EXPECT_EQ(seconds, march.seconds) << march.way;
    }
    EXPECT_EQ(RULES.calcuMarchCostTime({150, 190}, {230, 190}, 10), 350);
    // Speed 0 gives 0 instead of a division by zero, and a start far outside counts as one on the
    // map's edge.
    EXPECT_EQ(RULES.calcuMarchCostTime({150, 190}, {230, 190}, 0), 0);
    EXPECT_EQ(RULES.calcuMarchCostTime({-2'000'000'000, 10}, {20, 10}, 10),
              RULES.calcuMarchCostTime({0, 10}, {20, 10}, 10));
}

}  // namespace
}  // namespace corvanth
