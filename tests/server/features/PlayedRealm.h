// The world with a player who has a grown city and an army, and the verbs of the map.
#pragma once

#include "config/rows/WorldRows.h"
#include "protocol/WorldProtocol.h"
#include "server/Content.h"
#include "server/features/army/Hospital.h"
#include "server/features/bag/Bag.h"
#include "server/features/buff/Buffs.h"
#include "server/features/king/Allegiance.h"
#include "server/features/march/MarchDeeds.h"
#include "server/features/march/Marches.h"
#include "server/features/realm/PlayerCity.h"
#include "server/features/realm/RealmTexts.h"
#include "server/features/realm/Wilds.h"
#include "server/features/shop/Shop.h"
#include "tests/server/PlayedWorld.h"

namespace corvanth {

// Fixtures derive from this one and add guests of their own. The references to realm and marches
// are bound once the base has built the world, and before any constructor body runs.
struct PlayedRealm : PlayedWorld {
    static constexpr int SHIELDMEN = 1001, RIDERS = 1101, GARRISON = 2000;
    static constexpr int QUARTER_FASTER = 120401, RECALL_ORDER = 141301, DISSOLVING_ORDER = 141401,
                         MOVING_ORDER = 140902;

    // Battles are collected from here on in the order in which they are announced, so
    // battles.at(0) is the first one of a test.
    explicit PlayedRealm(bool hasLords = false) : PlayedWorld(hasLords) {
        arm(me);
        world.listen([this](const Deed::BattleFought& deed) { battles.push_back(deed.result); });
    }

    // Gives a guest a city of level 10 and 2000 shieldmen. Tests compare with GARRISON to see that
    // no soldier was lost, so whoever sends troops should be armed exactly once.
    static void arm(Guest& guest) {
        guest.command("city 10");
        guest.player.state<Army>().gain({{SHIELDMEN, GARRISON}});
    }
    // Writes the allegiance first and announces it afterwards, so that listeners find the new one.
    // Guild 0 takes the member out of his alliance. No Guild is founded here; tests which need its
    // news or its wanted list use Guilds.
    void setAlliance(Player& member, int guild) {
        member.state<Allegiance>() = {Id64{guild}, "义军", guild ? "义" : "", 1};
        world.announce(Deed::AllegianceChanged{member});
    }

    TilePos home() { return cityOf(player).tile; }
    // The id it returns is the index of the tile as well, so getPosByTileIndex turns it back into
    // a place.
    int plant(int searchType, int level) { return world.state<Wilds>().plantNear(home(), searchType, level)->id(); }
    static void look(Guest& guest) { guest.ask(CS_GET_WORLD_MAP_INFO_BY_POS{999, 999}); }

    // The text of the refusal; 0 when it is on its way.
    static int send(Guest& guest, int type, int target, int soldiers, Id64 value = {}, int hero = 0) {
        // The meaning of value depends on the type: joining a rally passes the rally's id, while
        // opening one passes a small number such as 1.
        return guest.ask(CS_WORLD_MARCH{
            .id = target, .type = type, .hero_id1 = hero, .army_list = {{SHIELDMEN, soldiers, 0}}, .value = value});
    }
    // Throws when he has no march, so a refused send ends the test with his name instead of a bad
    // reference.
    March& marchOf(Guest& guest) {
        const std::vector<March*> his = marches.of(guest.player);
        if (his.empty()) throw std::runtime_error(guest.player.name + " has no march");
        return *his.back();
    }
    // Until his latest march has done what it does now.
    void await(Guest& guest) { server.advance(marchOf(guest).end - world.clock.now()); }
    // The end of a march may only be the end of one leg, so the loop goes on until no march is
    // left at all. It waits for the marches of everybody, hence it suits worlds in which no lord
    // keeps setting out.
    void awaitAllHome() {
        while (!marches.all().empty()) server.advance(marches.all().begin()->second.end - world.clock.now());
    }

    // Only for items that are sold for coins, since the goods found are read at once.
    int goodsOf(int item) { return findCoinGoods(world, item)->key; }
    static int atHome(Guest& guest) { return guest.player.state<Army>().atHome(SHIELDMEN); }
    // Counts the wounded of all kinds together, whereas atHome counts shieldmen alone.
    static std::int64_t inHospital(Guest& guest) { return countOf(guest.player.state<Hospital>().wounded()); }
    static std::int64_t owned(Guest& guest, MoneyType type) { return guest.player.state<King>().amount(type); }
    static std::int64_t energy(Guest& guest) { return guest.player.state<King>().get(KING_ENERGY); }

    Realm& realm = world.state<Realm>();
    Marches& marches = world.state<Marches>();
    std::vector<FightResult> battles;
};

}  // namespace corvanth
