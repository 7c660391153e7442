// An order whose answer went down with the line: it is carried out once, and costs nothing that nobody was asked about.
#include "protocol/MiniProgramProtocol.h"
#include "server/features/march/Marches.h"
#include "tests/game/marches/PlayedMarches.h"

namespace corvanth {
namespace {

using namespace SceneDefine;

// The player's client and the local server are pulled apart here: the line is slowed or cut around
// an order, and marchesOut() then counts the marches on the server's side, whatever the client
// believes. The foe is a second player who can act while the line is down.
struct LostOrders : PlayedMarches {
    static constexpr float EACH_WAY = 0.5f;
    OtherPlayer& foe = join("孟德");

    LostOrders() {
        for (const char* command : {"city 10", "army 1001 30000"}) gm(command);  // for several troops
        foe.gm("army 1001 400");
        Game->UI.closeAllDialogOpenUI();
        enterWorld();
        // This uses up that first login, so the drops inside the tests are ordinary reconnections.
        dropLine();  // a new player's first is a whole login
    }
    std::size_t marchesOut() { return server.world().state<Marches>().of(player()).size(); }
};

// The client can't tell whether its order arrived, so it must show the same advice in both cases
// and never send the order again by itself. The first round lets the order reach the server, the
// second loses it.
TEST_F(LostOrders, AMarchThatHasLeftLeavesNoSecondTime) {
    plainServer();
    slowLine(EACH_WAY);
    std::size_t out = 0;
    for (const bool hasLeft : {true, false}) {
        SCOPED_TRACE(hasLeft);
        tapTile(plant(Search_Type::MONSTER));
        tap("MonsterInfoView", "btn_attack");
        settle();
        tap(SETUP, "btn_start");
        EXPECT_FALSE(isOpen(SETUP));
        out += hasLeft;
        // In the gap the server is handed the very order that the client sent, as if it had
        // arrived and just the answer was lost.
        dropLine([&] {
            if (hasLeft) player().ask(messages.last<CS_WORLD_MARCH>());
        });
        // One march after the first round and still one after the second: a repeated order would
        // make it two in either round.
        ASSERT_EQ(marchesOut(), out);
        EXPECT_THAT(lastToast(), HasSubstr("若未出发请重新出征"));
    }
}

TEST_F(LostOrders, NobodySetsOutBeforeHisMarchesAreKnown) {
    slowLine(EACH_WAY);
    tapTile(plant(Search_Type::MONSTER));
    tap("MonsterInfoView", "btn_attack");
    settle();
    dropLine();
    // Pressed before the reconnected client has been told its marches. The page must stay open
    // with a request to wait.
    tap(SETUP, "btn_start");
    EXPECT_THAT(lastToast(), HasSubstr("请稍候"));
    EXPECT_TRUE(isOpen(SETUP));
    settle();
    // The early tap must not be kept and carried out later; it takes a second tap to send the
    // march.
    EXPECT_EQ(marchesOut(), 0u);
    tap(SETUP, "btn_start");
    settle();
    EXPECT_EQ(marchesOut(), 1u);
}

TEST_F(LostOrders, AidThatTheLineStopsOnTheWayToTheWorldIsNotLostWithoutAWord) {
    joinAllianceOf("曹操");
    scene().enterScene(CITY_SCENE_TYPE);
    until([this] { return scene().isInCity() && !isOpen("LoadingView"); });
    scene().reqGetGuildMemberHelpInfo(lord("曹仁").id);
    settle();
    tap("MilitaryAidInfoView", "btn_ok");
    settle();
    slowLine(EACH_WAY);
    const nx::Widget& start = widget(SETUP, "btn_start");
    // The touch goes straight to the engine, at the middle of the button, and the line is cut in
    // the very next statement, while the client is still on its way from the city to the world.
    engine->tap(start.toWorld({start.getWidth() / 2, start.getHeight() / 2}));
    player().dropLine();
    until([this] { return lastToast() != ""; });
    EXPECT_THAT(lastToast(), HasSubstr("若未出发请重新出征"));
    EXPECT_TRUE(scene().isInWorld());
    EXPECT_EQ(marchesOut(), 0u);
}

TEST_F(LostOrders, AFoeWhoCameMeanwhileCostsNoShieldUnasked) {
    gm("buff 1001");
    const TilePos tile = plant(Search_Type::FOOD);
    tapTile(tile);
    choose(OCCUPY);
    dropLine([&] {
        // While the line is down the foe sets out for the same field, and the server's clock is
        // moved by exactly what is left of his way: if he arrives in 40 seconds, by 40 seconds.
        // The player chose a free field and comes back to an occupied one.
        foe.player().ask(
            CS_WORLD_MARCH{.id = idOf(tile), .type = int{MARCH_TYPE::COLLECT}, .army_list = {{SHIELDS, 100}}});
        server.advance(server.world().state<Marches>().of(foe.player()).at(0)->end - server.world().clock.now());
    });
    settle();
    // The start must judge the field as it is now, and ask about the shield before any order
    // leaves.
    tap(SETUP, "btn_start");
    EXPECT_THAT(question(), HasSubstr("免战失效"));
    EXPECT_EQ(marchesOut(), 0u);
}

}  // namespace
}  // namespace corvanth
