// Treasure maps, and the boxes that they end in.
#include "config/defines/ItemDefine.h"
#include "config/rows/TreasureMapRows.h"
#include "protocol/TreasureMapProtocol.h"
#include "server/Content.h"
#include "server/GameServer.h"
#include "server/features/bag/Bag.h"
#include "server/features/bag/Trade.h"
#include "server/features/march/MarchDeeds.h"
#include "server/features/realm/Realm.h"
#include "server/features/treasure/Hunts.h"

namespace corvanth {
namespace {

using namespace TreasureMapDefine;

const TreasureMapRow& rowOfBox(Player& player, int item) {
    const int kind = player.state<Bag>().kindOf(item);
    // row.box is tested first, so that a row without a box cannot match an item of kind 0.
    for (const TreasureMapRow& row : content(player.world).getConfig<TreasureMapRow>())
        if (row.box && row.box == kind) return row;
    throw Refusal{REFUSED::NO_ITEMS};
}

void onCSTreasureMapLook(Player& player, const CS_TREASURE_MAP_LOOK& msg) {
    player.world.state<Hunts>().look(player, msg.item_id);
}

void onCSTreasureMapOpen(Player& player, const CS_TREASURE_MAP_OPEN& msg) {
    player.world.state<Hunts>().start(player, msg.item_id);
}

void onCSLubanBoxLook(Player& player, const CS_LUBAN_BOX_LOOK& msg) {
    const TreasureMapRow& row = rowOfBox(player, msg.item_id);
    // Names the row after this one, whose map onCSLubanBoxChoose() hands out for NEXT_MAP.
    player.send(SC_LUBAN_BOX_LOOK{row.key + 1, toItems(row.awards)});
}

void onCSLubanBoxChoose(Player& player, const CS_LUBAN_BOX_CHOOSE& msg) {
    const TreasureMapRow& row = rowOfBox(player, msg.item_id);
    // Checked before the box is used up. Any other value would be taken for AWARDS below.
    refuseUnless(msg.choose_type == NEXT_MAP || msg.choose_type == AWARDS);
    // Rows follow one another by key: the box of row 3 leads to the map of row 4.
    const ItemID nextMap = content(player.world).getConfig<TreasureMapRow>(row.key + 1).map;
    const auto chosen = msg.choose_type == NEXT_MAP ? Awards{{nextMap, 1}} : row.awards;
    // Paid by kind, not by msg.item_id, and before anything is awarded.
    useUp(player, {{row.box, 1}});
    award(player, chosen, SOURCE_TREASURE_MAP);
    player.send(SC_LUBAN_BOX_CHOOSE{SUCCESS, msg.choose_type, toItems(chosen)});
}

void followHunts(World& world) {
    // The listeners below keep this reference, so the hunts must live as long as they can be
    // called.
    Hunts& hunts = world.state<Hunts>();
    world.listen([&hunts](const Deed::BattleFought& deed) {
        if (!deed.result.attackersWon) return;
        // Every player on the winning side is reported with the site, and onMonsterBeaten() finds
        // out whether one of his hunts is there.
        for (const Party& winner : deed.result.attackers.parties)
            if (winner.player) hunts.onMonsterBeaten(*winner.player, deed.site);
    });
    world.listen([&hunts](const Deed::MarchChanged& deed) { hunts.onMarchChanged(deed.march); });
    world.listen([&hunts](const Deed::MarchEnded& deed) { hunts.onMarchEnded(deed.march); });
    // Nobody took a removed object, so no hunter is spared and every hunt on its tile moves.
    world.listen([&hunts](const Deed::ObjectRemoved& deed) { hunts.onPlaceLost(deed.object, nullptr); });
    world.listen([&hunts](const Deed::ObjectChanged& deed) {
        // A change that leaves the object without an owner is no loss. The new owner is passed on
        // so that his own hunt stays where it is.
        if (const Player* taker = deed.object.site().owner) hunts.onPlaceLost(deed.object, taker);
    });
}

}  // namespace

void treasureFeature(GameServer& server) {
    followHunts(server.world());
    server.on(onCSTreasureMapLook);
    server.on(onCSTreasureMapOpen);
    server.on(onCSLubanBoxLook);
    server.on(onCSLubanBoxChoose, SC_LUBAN_BOX_CHOOSE{FAILURE, 0, {}});
}

}  // namespace corvanth
