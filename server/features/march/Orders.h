// The order to march: everything that can speak against it, and what it costs.
#pragma once

#include "server/features/march/March.h"

namespace corvanth {

struct CS_WORLD_MARCH;

March& orderMarch(Player& player, const CS_WORLD_MARCH& order);  // refuses, or sets it going

// For the screens that ask beforehand.
Troop troopAsked(Player& player, int hero1, int hero2, const std::vector<pt_army_data>& soldiers);
March planMarch(Troop troop, int type, MapObject& target);
int scoutingFood(const March& march);

constexpr bool goesUnarmed(int type) {
    return type == SceneDefine::MARCH_TYPE::SPY || type == SceneDefine::MARCH_TYPE::STORED_RES;
}

}  // namespace corvanth
