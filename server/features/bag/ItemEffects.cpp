/*
 * Looks up what an item does and runs it, both for items used from the bag and for items just
 * awarded. Features fill three maps, keyed by item, effect and awarded type, and the lookups only
 * read them. Using an item checks it, applies its effect, takes it and announces the deed, in that
 * order.
 */
#include "server/features/bag/ItemEffects.h"

#include "server/Content.h"
#include "server/Deeds.h"
#include "server/features/bag/Bag.h"
#include "server/features/king/King.h"

namespace corvanth {
namespace {

void addOnce(std::map<int, ItemEffects::Effect>& effects, int key, ItemEffects::Effect effect) {
    // try_emplace leaves an existing entry alone, so a second registration fails loudly and cannot
    // replace the first.
    if (!effects.try_emplace(key, std::move(effect)).second)
        throw std::logic_error("item effect " + std::to_string(key) + " is added twice");
}

}  // namespace

void ItemEffects::add(int effect, Effect does) { addOnce(_byEffect, effect, std::move(does)); }
void ItemEffects::addForItem(int item, Effect does) { addOnce(_byItem, item, std::move(does)); }
void ItemEffects::addForAwardedType(int type, Effect receive) { addOnce(_byAwardedType, type, std::move(receive)); }

void ItemEffects::apply(Player& player, const ItemRow& item, int num) const {
    if (const auto own = _byItem.find(item.key); own != _byItem.end()) return own->second(player, item, num);
    // Turns an unknown effect into a refusal, where `at` alone would throw out_of_range.
    refuseUnless(_byEffect.contains(item.effect), REFUSED::NOT_OPEN);
    _byEffect.at(item.effect)(player, item, num);
}

bool ItemEffects::receive(Player& player, const ItemRow& item, int num) const {
    if (const auto receiver = _byAwardedType.find(item.type); receiver != _byAwardedType.end()) {
        receiver->second(player, item, num);
        return true;
    }
    // Typed items without a receiver go to the bag.
    if (item.type) return false;
    try {
        apply(player, item, num);
        return true;
    } catch (const Refusal&) {  // the rest of the award must come, and this waits in the bag
        return false;
    }
}

void applyItem(Player& player, int item, int num) {
    const ItemRow& row = rowAsked<ItemRow>(player.world, item);
    checkCityLevel(player, row.lv_limit);
    player.world.state<ItemEffects>().apply(player, row, num);
}

void useItem(Player& player, int item, int num) {
    Bag& bag = player.state<Bag>();
    refuseUnless(num > 0 && content(player.world).getConfig<ItemRow>().find(item));
    refuseUnless(bag.count(item) >= num, REFUSED::NO_ITEMS);
    applyItem(player, item, num);
    // Taken last, so a refused effect costs nothing.
    bag.take(item, num);
    player.world.announce(Deed::ItemUsed{player, item, num});
}

}  // namespace corvanth
