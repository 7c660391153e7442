// An update may change any number while much is under way in a saved world.
#include <gmock/gmock.h>

#include "config/rows/HeroRows.h"
#include "protocol/HeroProtocol.h"
#include "protocol/ItemProtocol.h"
#include "protocol/MainCityProtocol.h"
#include "server/Journal.h"
#include "server/features/city/City.h"
#include "server/features/guild/GuildSciences.h"
#include "server/features/hero/Heroes.h"
#include "server/features/realm/Monster.h"
#include "server/features/wall/Wall.h"
#include "tests/server/OtherTables.h"
#include "tests/server/features/PlayedAlliance.h"

namespace corvanth {
namespace {

using namespace SceneDefine;

constexpr int HERO = 5005, SKILL = 1001, SKILL_SLOT = 2, ELITE = 30005, SCIENCE = 101;
constexpr int FARM = 26, MILL = 27;  // plots

// Brings a world into a state with much under way: a guild research, a rally, finished recruits
// not yet collected, a treatment, a building being pulled down and a burning wall. These rest on
// table rows that the cases below shrink or remove, so the steps here and the cases belong
// together.
struct ChangedTables : PlayedAlliance {
    ChangedTables() {
        me.command("level 30");
        guild.state<GuildSciences>().set(SCIENCE, 4, 1'000'000);
        EXPECT_EQ(me.ask(CS_RESEARCH_GUILD_SCIENCE{SCIENCE}), 0);
        me.command("hero 5005 120");
        my<Heroes>().setSkill(HERO, SKILL_SLOT, {{40, 500}, SKILL});

        my<Army>().gain({{RIDERS, 10}});
        // Sent away without a march of their own, so that the save holds absent soldiers of a type
        // that a case removes.
        my<Army>().sendOut({{RIDERS, 10}});
        EXPECT_EQ(me.ask(CS_ARMY_RECRUIT{SHIELDMEN, 10}), 0);

        const TilePos tile = world.state<Wilds>().findRoom(home(), 6, 2).value();
        realm.add<Monster>(tile, content(world).getConfig<MonsterRow>(ELITE));
        const int elite = WorldGeometry::getTileIndexByPos(tile);
        EXPECT_EQ(send(me, MARCH_TYPE::TEAM_CREATE, elite, 1000, Id64{1}), 0);
        EXPECT_EQ(send(ally, MARCH_TYPE::TEAM_JOIN, cityOf(player).id(), 1000, marchOf(me).id), 0);
        // Waits until the rally has set out; by then the recruits ordered above are trained but,
        // uncollected, still sit in the barracks.
        await(me);
        EXPECT_TRUE(marchOf(me).isOutbound() && marchOf(ally).isFollowing());
        EXPECT_TRUE(my<City>().jobAt(my<City>().landOf(BUILD_TYPE::FootArmy))->isOver);

        me.command("hidegift 1");
        me.command("wound 100");
        EXPECT_EQ(me.ask(CS_CURE_WOUND{1, {{SHIELDMEN, 100, 0}}}), 0);
        // Keeps a builder busy, which the cases that ask for MILL to be removed rely on: he must
        // be free again when the farm's row is gone.
        EXPECT_EQ(me.ask(CS_BUILD_OPERATION{FARM, BUILD_OPERATION::Remove}), 0);
        my<Wall>().setOnFire();
        my<Wall>().damage(1);
    }
};

TEST_F(ChangedTables, EndNoWorld) {
    // One case is a change to the tables and what must hold after a day with them; what names it
    // in a failure.
    const struct {
        std::string what;
        std::function<void(OtherTables&)> change;
        std::function<void(Guest&)> expect;
    } cases[] = {
        {"skills end sooner", [](OtherTables& tables) { tables.raise("hero_chip_cdata", "skill_limit", -50); },
         [](Guest& later) {
             EXPECT_EQ(later.player.state<Heroes>().get(HERO).skills.at(SKILL_SLOT).level, 20);
             EXPECT_EQ(later.ask(CS_FORGET_SKILL_ITEM{HERO, SKILL}), 0);
         }},
        {"heroes end sooner",
         [](OtherTables& tables) {
             tables.raise("hero_chip_cdata", "level_limit", -50);
             tables.cut("hero_level_data", "level", 60);
         },
         [](Guest& later) { EXPECT_EQ(later.player.state<Heroes>().get(HERO).progress.level, 60); }},
        {"so do their ranks", [](OtherTables& tables) { tables.cut("hero_chip_cdata", "rank", 16); },
         [](Guest& later) {
             EXPECT_EQ(later.player.state<Heroes>().rankOf(HERO).rank, 16);
             // Even with plenty of items in the bag there is no rank above the last one left, so
             // the rise must be refused.
             later.command("item 141805 1000");
             EXPECT_NE(later.ask(CS_HERO_UP_STAR{HERO}), 0);
         }},
        {"and monarchs", [](OtherTables& tables) { tables.cut("level_config", "talent_point", 62); },
         [](Guest& later) { EXPECT_EQ(later.player.state<King>().get(KING_LEVEL), 18); }},
        {"and the alliance's sciences", [](OtherTables& tables) { tables.cut("union_science_config", "level", 2); },
         [](Guest& later) {
             // Set to 4 with a research under way; the level drops to the new end, 2, and the
             // research is called off.
             EXPECT_EQ(guildOf(later.player)->state<GuildSciences>().totalLevel(), 2);
             EXPECT_EQ(later.last<SC_GUILD_SCIENCE_INFO>().research_id, 0);
         }},
        {"no fragments make a skill", [](OtherTables& tables) { tables.raise("hero_skill_cdata", "num", -100); },
         [](Guest& later) {
             // The item must stay in the bag instead of turning into a skill for nothing.
             later.command("item 161001 1");
             EXPECT_EQ(later.player.state<Bag>().count(161001), 1);
         }},
        {"gifts lack the price that they are worth",
         [](OtherTables& tables) { tables.raise("limit_gift_config", "cost", -100); },
         [](Guest& later) { EXPECT_EQ(later.heard<SC_HIDE_GIFT_INFO>().at(0).hide_gift_list.size(), 1u); }},
        {"the rally's monster is gone", [](OtherTables& tables) { tables.drop("monster_config", ELITE); },
         [](Guest& later) { EXPECT_EQ(atHome(later), GARRISON); }},
        {"and the riders, and the barracks where others wait",
         [](OtherTables& tables) {
             // The rally's men return, since its monster is gone, the riders are lost with their
             // row, and the 10 on top are the recruits whom the missing barracks set free.
             tables.drop("monster_config", ELITE);
             tables.drop("army_config", RIDERS);
             tables.drop("building_type", BUILD_TYPE::FootArmy);
         },
         [](Guest& later) { EXPECT_EQ(atHome(later), GARRISON + 10); }},
        {"so is the building under the builder's hands",
         [this](OtherTables& tables) { tables.drop("building_type", my<City>().typeAt(FARM)); },
         [](Guest& later) {
             EXPECT_EQ(later.ask(CS_BUILD_OPERATION{MILL, BUILD_OPERATION::Remove}), 0);
         }},
        {"so is its plot", [](OtherTables& tables) { tables.drop("main_city_config", FARM); },
         [](Guest& later) {
             EXPECT_EQ(later.ask(CS_BUILD_OPERATION{MILL, BUILD_OPERATION::Remove}), 0);
         }},
        {"the hospital at work", [](OtherTables& tables) { tables.drop("building_type", BUILD_TYPE::Hospital); },
         [](Guest& later) { EXPECT_EQ(inHospital(later), 100); }},
        {"buildings end sooner", [](OtherTables& tables) { tables.cut("building_config", "level", 5); },
         [](Guest& later) {
             EXPECT_EQ(later.player.state<City>().levelAt(MILL), 5);
             EXPECT_GT(later.player.state<Wall>().durability(), 0);
         }},
        {"and the wall that burns", [](OtherTables& tables) { tables.drop("building_type", BUILD_TYPE::Wall); },
         [this](Guest& later) {
             EXPECT_EQ(cityOf(later.player).tile, home());
             // The command tries to light a wall that no longer exists; it must stay unlit.
             later.command("fire 0");
             EXPECT_FALSE(later.player.state<Wall>().isBurning());
         }},
    };
    // Written once: each case loads the same text, and the fixture's own world stays as it was for
    // the lambdas that read it.
    const std::string saved = world.write();
    for (const auto& [what, change, expect] : cases) {
        SCOPED_TRACE(what);
        const TemporaryFolder folder;
        const std::string file = folder.path() + "world";
        Journal(file).begin({world.clock.now()}, saved);
        OtherTables tables;
        // Changed before the server is made, so that it loads the saved world with the new tables.
        change(tables);
        std::vector<std::string> logged;
        GameServer server({.startTime = START, .log = [&](auto text) { logged.emplace_back(text); }, .saveFile = file});
        addFeatures(server);
        Guest later(server.world().playerAsked(player.id));
        // A day lets the work that was under way come due under the new tables before anything is
        // checked.
        server.advance(Calendar::DAY);
        expect(later);
        // Losses may be told, but any other message fails the case. An empty log passes.
        EXPECT_THAT(logged, testing::Each(testing::HasSubstr("lost from the saved world")));
    }
}

TEST(FreeGoods, AreRestockedByALordToo) {
    OtherTables tables;
    for (const char* field : {"union_price", "stock"}) tables.raise("union_shop_goods", field, -100);
    GameServer server({.startTime = PlayedWorld::START, .log = [](auto text) { ADD_FAILURE() << text; }});
    addFeatures(server);
    World& world = server.world();
    Guest me(world, "无名氏");
    // A lord leads this guild and the player is only a member who asks, so the goods in stock at
    // the end come from the lord.
    Guild& guild = world.state<Guilds>().found(world.createLord("孙权"), {.name = "江东"});
    guild.admit(me.player);
    guild.addFunds(100);
    EXPECT_EQ(me.ask(CS_TELL_GUILD_MEMBER{1}), 0);
    server.advance(60);
    EXPECT_GT(me.last<SC_UPDATE_SHOP_INFO>().item_list.at(0).num, 0);
}

}  // namespace
}  // namespace corvanth
