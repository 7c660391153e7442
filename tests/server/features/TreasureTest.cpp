// Treasure maps on the server's map: what finishes them, what does not, and what ends them.
#include "protocol/TreasureMapProtocol.h"
#include "tests/server/features/PlayedRealm.h"

namespace corvanth {
namespace {

using namespace SceneDefine;

constexpr int FIRST_MAP = 150101, GATHERING_MAP = 150102, LAST_MAP = 150105, FIRST_BOX = 150201, SECOND_BOX = 150202;
constexpr int HIGH_DRAW = 142002;

struct TreasureServer : PlayedRealm {
    // Adds up the stacks, as one kind of item may lie in several.
    int owned(int tid) {
        int num = 0;
        for (const pt_item& item : my<Bag>().items()) num += item.tid == tid ? item.num.value() : 0;
        return num;
    }
    // Returns the id of the last stack, which is the right one only if the gain opened a new stack
    // at the end of the bag.
    int give(int tid, int num = 1) {
        my<Bag>().gain(tid, num, 0);
        return my<Bag>().items().back().id;
    }
    int start(int tid, int num = 1) {
        const int item = give(tid, num);
        EXPECT_EQ(me.ask(CS_TREASURE_MAP_OPEN{item}), 0);
        return item;
    }
    // Does not check the answer, so it is meant for maps still held; after a refusal the last
    // message would be an older one.
    SC_TREASURE_MAP_INFO info(int item) {
        me.ask(CS_TREASURE_MAP_LOOK{item});
        return me.last<SC_TREASURE_MAP_INFO>();
    }
    int placeOf(int item) {
        const SC_TREASURE_MAP_INFO map = info(item);
        return WorldGeometry::getTileIndexByPos({map.pos_x, map.pos_y});
    }
    // The seconds count from arrival, and the troop stays on the spot until recall().
    void gather(int item, int seconds) {
        ASSERT_EQ(send(me, MARCH_TYPE::COLLECT, placeOf(item), GARRISON), 0);
        await(me);
        server.advance(seconds);
    }
    void recall() {
        marches.sendHome(marchOf(me));
        awaitAllHome();
    }
};

// The deadline is tested to the second: one second before it there are 3 maps, at it 2, and no box
// is given for the lost one.
TEST_F(TreasureServer, OnlyTheStartedMapOfAStackExpires) {
    const int item = start(FIRST_MAP, 3);
    EXPECT_NE(me.ask(CS_TREASURE_MAP_OPEN{item}), 0);
    server.advance(info(item).task_duration - 1);
    EXPECT_EQ(owned(FIRST_MAP), 3);
    server.advance(1);
    EXPECT_EQ(owned(FIRST_MAP), 2);
    EXPECT_EQ(owned(FIRST_BOX), 0);
    EXPECT_EQ(me.ask(CS_TREASURE_MAP_LOOK{item}), REFUSED::NO_ITEMS);
}

TEST_F(TreasureServer, AnotherMonsterIsNoTreasureAndAStolenOneLiesElsewhere) {
    // The first place is remembered because the treasure moves once the thief has beaten its
    // monster.
    const int item = start(FIRST_MAP), first = placeOf(item);
    ASSERT_EQ(send(me, MARCH_TYPE::MONSTER, plant(Search_Type::MONSTER, 1), GARRISON), 0);
    Guest thief{world, "盗墓贼"};
    arm(thief);
    ASSERT_EQ(send(thief, MARCH_TYPE::MONSTER, first, GARRISON), 0);
    awaitAllHome();
    // Neither the other monster nor the stolen one pays a box to anybody.
    EXPECT_EQ(owned(FIRST_BOX) + thief.player.state<Bag>().count(FIRST_BOX), 0);

    // Asks for the place again, as the old one is empty now.
    ASSERT_EQ(send(me, MARCH_TYPE::MONSTER, placeOf(item), atHome(me)), 0);
    awaitAllHome();
    EXPECT_EQ(owned(FIRST_BOX), 1);
    EXPECT_EQ(owned(FIRST_MAP), 0);
    server.advance(3 * Calendar::HOUR);  // the expiry has gone with the map
}

TEST_F(TreasureServer, GatheringAddsUpOverStaysAndOutlastsTheExpiryOnceItIsEnough) {
    const int item = start(GATHERING_MAP), need = info(item).need_duration;
    // The stays add up exactly: need - 30, then 30. The state is still 0 after the first.
    gather(item, need - 30);
    recall();
    EXPECT_EQ(info(item).finished_duration, need - 30);
    EXPECT_EQ(info(item).task_state, 0);
    gather(item, 30);
    recall();
    EXPECT_EQ(owned(SECOND_BOX), 1);

    const int late = start(GATHERING_MAP);
    // Leaves need + 200 seconds until the expiry. The way there takes part of them, so the expiry
    // falls within the stay, when enough has been gathered.
    server.advance(info(late).task_duration - need - 200);
    gather(late, need + 200);
    // The troop is still out when the second box arrives, so payment did not wait for its return.
    EXPECT_FALSE(marches.all().empty());
    EXPECT_EQ(owned(SECOND_BOX), 2);
}

TEST_F(TreasureServer, ABoxGivesOneOfItsTwoAndTheLastMapPaysAtOnce) {
    const int box = give(FIRST_BOX);
    EXPECT_EQ(me.ask(CS_LUBAN_BOX_CHOOSE{box, 3}), REFUSED::BAD_REQUEST);
    // The first stack in the bag is not the box, so its id is refused.
    EXPECT_EQ(me.ask(CS_LUBAN_BOX_CHOOSE{my<Bag>().items().front().id, 1}), REFUSED::NO_ITEMS);
    EXPECT_EQ(me.ask(CS_LUBAN_BOX_CHOOSE{box, 2}), 0);
    EXPECT_EQ(me.ask(CS_LUBAN_BOX_CHOOSE{box, 1}), REFUSED::NO_ITEMS);
    EXPECT_EQ(owned(GATHERING_MAP), 0);

    // The last map pays its reward directly instead of a box that has to be opened.
    ASSERT_EQ(send(me, MARCH_TYPE::MONSTER, placeOf(start(LAST_MAP)), GARRISON), 0);
    awaitAllHome();
    EXPECT_EQ(owned(HIGH_DRAW), 1);
}

}  // namespace
}  // namespace corvanth
