// The monarch's equipment: what he asks to do with it, what monsters drop, and what the lords wear.
#include <algorithm>

#include "config/defines/ItemDefine.h"
#include "protocol/EquipProtocol.h"
#include "server/Content.h"
#include "server/Deeds.h"
#include "server/GameServer.h"
#include "server/features/bag/ItemEffects.h"
#include "server/features/bag/Trade.h"
#include "server/features/equipment/Armoury.h"
#include "server/features/lords/Lords.h"
#include "server/features/realm/MonsterLooted.h"

namespace corvanth {
namespace {

using namespace KingEquipDefine;

constexpr int TIERS = 8, LEVELS_A_TIER = 4;  // of monsters and cities

// Slot 2 and tier 3 make 130203.
int itemOf(int slot, int tier) { return 130000 + 100 * slot + tier; }
// Levels 1 to 3 give tier 1, level 4 gives tier 2, and from 28 on it stays at 8.
int tierAt(int level) { return std::min(1 + level / LEVELS_A_TIER, TIERS); }

void onCSEquipOperation(Player& player, const CS_EQUIP_OPERATION& msg) {
    Armoury& armoury = player.state<Armoury>();
    switch (msg.type) {
        case WEAR:
            return armoury.wear(msg.id);
        case TAKE_OFF:
            return armoury.takeOff(msg.id);
        case DECOMPOSE:
            return armoury.decompose(msg.id);
        case UPGRADE:
            return armoury.upgrade(msg.id);
        case BREAK:
            return armoury.breakThrough(msg.id);
        case LOCK:
            return armoury.toggleLock(msg.id);
    }
    // Reached by a type that none of the cases knows, as each of them returns.
    throw Refusal{REFUSED::BAD_REQUEST};
}

void onCSEquipAttrInherit(Player& player, const CS_EQUIP_ATTR_INHERIT& msg) {
    // The piece that receives comes first, the one that gives second. Both positions are attribute
    // ids within their piece, not indexes.
    player.state<Armoury>().inherit(msg.target_id, msg.target_pos, msg.inherit_id, msg.inherit_pos);
}

void onCSEquipBatchSplit(Player& player, const CS_EQUIP_BATCH_SPLIT& msg) {
    std::set<EquipTier> tiers;
    for (const pt_equip_split_data& tier : msg.list) {
        // One bad tier or slot refuses the whole request before a single piece is gone.
        refuseUnless(tier.color > 0 && tier.star > 0, REFUSED::BAD_REQUEST);
        tiers.insert({tier.color, tier.star});
    }
    for (const int slot : msg.equip_split_pos) refuseUnless(std::ranges::count(TYPES, slot), REFUSED::BAD_REQUEST);
    player.state<Armoury>().decomposeAll(tiers, {msg.equip_split_pos.begin(), msg.equip_split_pos.end()});
}

void onCSEquipOneKeyLock(Player& player, const CS_EQUIP_ONE_KEY_LOCK& msg) {
    player.state<Armoury>().lock({msg.equip_ids.begin(), msg.equip_ids.end()});
}

// Always stones for upgrades; now and then a piece and a book, of an elite every time, and a stone for breaking
// through.
void dropLoot(const Deed::MonsterLooted& hunt) {
    constexpr int PIECE_CHANCE = 3500, BREAK_ITEM_CHANCE = 3000, BOOK_CHANCE = 1500;
    constexpr int LEVELS_A_BOOK = 12;
    Random& random = hunt.player.world.random;
    const int slot = random.pick(TYPES);
    // Up to two tiers below the monster's: level 20 is tier 6 and gives 4 to 6, while level 1
    // gives nothing but 1. The item is drawn even if no piece drops, because the breaking stone
    // below depends on it.
    const int item = itemOf(slot, random.between(std::max(tierAt(hunt.level) - 2, 1), tierAt(hunt.level)));
    // A monster of level 7 leaves 1 + 3 = 4 stones.
    hunt.drops.push_back({UPGRADE_ITEM_ID, 1 + hunt.level / 2});
    if (hunt.isElite || random.chance(PIECE_CHANCE)) hunt.drops.push_back({item, 1});
    const ItemID breakItem = equipRowOf(content(hunt.player.world), item).break_item;
    // Has its own chance, so the stone may come without the piece, and an elite does not guarantee
    // it. A piece that cannot break through has 0 here and gives none.
    if (breakItem && random.chance(BREAK_ITEM_CHANCE)) hunt.drops.push_back({breakItem, 1});
    // The book gets better at levels 12 and 24; above that the index stays at 2, the last one
    // used.
    if (hunt.isElite || random.chance(BOOK_CHANCE))
        hunt.drops.push_back({EXP_BOOKS[std::min(hunt.level / LEVELS_A_BOOK, 2)], 1});
}

void armLord(Player& player, const Lord& lord) {
    Armoury& armoury = player.state<Armoury>();
    for (const int slot : TYPES) {
        // Wearing a piece in a slot that is closed at his level would be refused, so none is made
        // for it. His level must therefore be set before this runs.
        if (player.state<King>().get(KING_LEVEL) < slotLevelOf(content(player.world), slot)) continue;
        armoury.gain(itemOf(slot, tierAt(lord.cityLevel)), 1);
        // The piece just gained has the highest id and so stands last in the map. It is put on by
        // the same request a player would send, with the same checks.
        player.ask(CS_EQUIP_OPERATION{WEAR, armoury.all().rbegin()->first});
    }
}

}  // namespace

void equipmentFeature(GameServer& server) {
    World& world = server.world();
    world.onEnter(Entering::Equipment, [](Player& player) { player.state<Armoury>().tellAll(); });
    world.state<ItemEffects>().addForAwardedType(ITEM_TYPE::EQUIPE, [](Player& player, const ItemRow& item, int num) {
        player.state<Armoury>().gain(item.key, num);
    });
    world.listen(dropLoot);
    // The armoury saves its pieces but not what they add up to, so bonuses and power are counted
    // again here.
    world.listen([](const Deed::Restored& deed) { deed.player.state<Armoury>().countWorn(); });
    world.state<Lords>().onSetUp(Settling::Forces, armLord);
    server.on(onCSEquipOperation);
    server.on(onCSEquipAttrInherit);
    server.on(onCSEquipBatchSplit);
    server.on(onCSEquipOneKeyLock);
}

}  // namespace corvanth
