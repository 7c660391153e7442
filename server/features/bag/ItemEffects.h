// What items do. Each feature adds the effects that are its own.
//
//     world.state<ItemEffects>().add(ITEM_USE_EFFECT_TYPE::BUFF, [](Player& player, const ItemRow& item, int num)
//     {...});
#pragma once

#include <functional>
#include <map>

namespace corvanth {

class Player;
struct ItemRow;

class ItemEffects {
public:
    using MadeAnew = void;

    // Refuses before it changes anything. Whoever calls it takes the items afterwards.
    using Effect = std::function<void(Player& player, const ItemRow& item, int num)>;

    void add(int effect, Effect does);       // ITEM_USE_EFFECT_TYPE
    void addForItem(int item, Effect does);  // holds over its row's effect
    // Items of this ITEM_TYPE never lie in the bag: an award hands them over here, and this must not refuse.
    void addForAwardedType(int type, Effect receive);

    void apply(Player& player, const ItemRow& item, int num) const;  // refuses what has no effect
    // False for what belongs in the bag. Items without a type, such as money and experience, take effect at once.
    bool receive(Player& player, const ItemRow& item, int num) const;

private:
    std::map<int, Effect> _byEffect, _byItem, _byAwardedType;
};

// Uses items from the bag, or refuses.
void useItem(Player& player, int item, int num);
// The same for items that never lay in the bag; the caller takes their price and announces the deed.
void applyItem(Player& player, int item, int num);

}  // namespace corvanth
