// The world with all its features and one player in it, without a client. Whatever the server logs fails the test.
//
//     TEST_F(ArmyServer, Trains) {
//         EXPECT_EQ(me.ask(CS_ARMY_RECRUIT{1001, 10}), 0);
//         server.advance(60);
//         EXPECT_EQ(me.last<SC_BUILD_DATA>().build_list.at(0).is_get, 1);
//     }
#pragma once

#include <gtest/gtest.h>

#include "server/GameServer.h"
#include "tests/server/Guest.h"

namespace corvanth {

struct PlayedWorld : testing::Test {
    static constexpr int START = 1'800'000'000;

    explicit PlayedWorld(bool hasLords = false, std::uint64_t seed = 1)
        : server({.startTime = START,
                  .log = [](std::string_view text) { ADD_FAILURE() << text; },
                  .hasLords = hasLords,
                  .seed = seed}),
          world((addFeatures(server), server.world())) {}

    template <class T>
    T& my() {
        return player.state<T>();
    }

    GameServer server;
    World& world;
    Guest me{world, "无名氏"};
    Player& player = me.player;
};

}  // namespace corvanth
