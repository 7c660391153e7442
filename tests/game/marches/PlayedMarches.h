// A played game with a player's verbs for the map's menus and for marches.
#pragma once

#include <gmock/gmock.h>

#include <cstdio>

#include "config/rules/WorldTerrain.h"
#include "package/land/world/model/vo/MarchVo.h"
#include "package/wars/mapmenus/model/MenuOperations.h"
#include "protocol/GuildProtocol.h"
#include "server/features/king/Allegiance.h"
#include "server/features/lords/Lords.h"
#include "tests/game/scene/WorldNews.h"

namespace corvanth {

using namespace SceneMenuOpera::SCENE_OPER_TYPE;
using testing::ElementsAre, testing::HasSubstr;

// Gives the map tests a running game and the actions of a player in it: finding land, opening and
// reading menus, following marches and joining an alliance. Much of it depends on game time, so
// the helpers move the clock or settle the server before they look at a screen or a record. Tiles
// are counted from the player's own city, and other lords are reached through the server's world.
inline constexpr const char *SETUP = "TroopSelectSoldierView", *QUEUE = "MainUIBottomMrachQueueView",
                            *SIDE = "MainUIBottomRightWorldView";

struct PlayedMarches : WorldNews {
    using Operations = std::vector<MenuOperation>;
    static constexpr int SHIELDS = 1001, RIDERS = 1101, CARTS = 1301;

    static TilePos home() { return store().getSelfPos(); }
    static TilePos near(int x, int y) { return {home().x + x, home().y + y}; }

    template <class Condition>
    TilePos nearest(Condition fits) {
        // Each reach tries the rows at y = -reach and y = reach, for example 14 tiles at reach 3,
        // so tiles within two rows of the city are never chosen. There is no upper bound: the
        // condition must hold somewhere.
        for (int reach = 3;; ++reach)
            for (int x = -reach; x <= reach; ++x)
                for (const int y : {-reach, reach})
                    if (fits(near(x, y))) return near(x, y);
    }
    // Asks for open ground two tiles wide on which the client's store knows of nothing. What the
    // server has not told the client does not count as an obstacle.
    TilePos freeLand() {
        return nearest([](TilePos tile) {
            const Footprint ground = WorldGeometry::getFootprint(tile, 2);
            bool isFree = scene().getTerrain().isOpenLand(ground);
            ground.forEachTile([&](TilePos part) { isFree &= store().isEmptyArea(part); });
            return isFree;
        });
    }
    TilePos plant(int kind, int level = 1) {
        const std::string reply = gm("plant " + std::to_string(kind) + " " + std::to_string(level));
        TilePos tile;
        // The server picks the tile and names it in its reply as "(x,y)"; both numbers must be
        // read, else the reply is printed with the failure.
        EXPECT_EQ(std::sscanf(reply.c_str() + reply.find('('), "(%d,%d)", &tile.x, &tile.y), 2) << reply;
        return tile;
    }

    // ---- The menu
    std::string menu() {
        run(0.4f);  // it has opened, and the one before has gone
        for (const ScreenRow& row : UI_LIST())
            if (row.name.ends_with("MenuView") && isOpen(row.name)) return std::string(row.name);
        return "";
    }
    // Finds the button by the operation it carries and not by its place, which changes with what
    // is offered. Hidden buttons are passed over, and an operation that is missing ends the test
    // with its name.
    nx::Widget& menuButton(MenuOperation operation) {
        const std::string shown = menu();
        for (int place = 1; place <= SceneMenuOpera::MOST_BUTTONS; ++place) {
            nx::Widget& button = screen(shown).get("menu" + std::to_string(place));
            if (button.isVisible() && button.getIntParam("type") == operation) return button;
        }
        throw std::runtime_error("the menu does not offer " + SceneMenuOpera::getName(operation));
    }
    void choose(MenuOperation operation) { tap(menuButton(operation)); }

    // ---- Marches
    static const MarchVo& ownMarch() { return *store().getSelfMarchInfo().at(0); }
    static bool allAtHome() { return store().getSelfMarchInfo().empty(); }
    // Passes just the time left to the first of the player's marches, so one must be under way.
    void finishLeg() { pass(static_cast<double>(ownMarch().getResidueTime())); }
    nx::Widget& queueRow(int index = 0) { return row(QUEUE, "lv_lineList", index); }

    // ---- The other lords
    Player& lord(std::string_view name) {
        Lords& lords = player().world.state<Lords>();
        if (lords.all().empty()) lords.settle();
        settle();
        // The name must be that of an existing lord, since the result of the search is used
        // unchecked.
        return **std::ranges::find(lords.all(), name, &Player::name);
    }
    // Applies as a player would and gives the alliance a minute to answer. A failed assertion
    // leaves only this helper, and the test goes on after it.
    void joinAllianceOf(std::string_view name) {
        sendMsg(CS_GUILD_APPLY{lord(name).state<Allegiance>().guild});
        settle();
        pass(60);
        ASSERT_TRUE(kingData().getHasGuild());
        Game->UI.closeAllDialogOpenUI();
    }
};

}  // namespace corvanth
