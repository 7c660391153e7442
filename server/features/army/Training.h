// Training and promotion: what an order costs, and the work that it is for a building.
#pragma once

#include <vector>

#include "config/rules/ArmyTables.h"
#include "protocol/ProtocolType.h"

namespace corvanth {

class Player;

// The largest order that the player may give, with his bonuses, in whole numbers.
FullOrder trainingOrder(Player& player, const SoldierRow& soldier);
std::vector<pt_assets_list> assetsOf(const WorkCost& cost);
std::int64_t trapRoom(Player& player);  // what is left of it

struct Promotion {
    int target = 0;
    FullOrder order;
};
Promotion promotionOf(Player& player, int soldier);  // refuses when there is none, or nobody to promote

enum class Paying { Resources, Coins };  // coins have it done at once
void train(Player& player, int soldier, int num, Paying paying);
void promote(Player& player, int soldier, int num, Paying paying);

}  // namespace corvanth
