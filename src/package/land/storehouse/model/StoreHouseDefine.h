// How much of a resource is safe from robbers, and which packs of it the storehouse lists.
#pragma once

#include <cstdint>
#include <vector>

#include "config/defines/GameDefine.h"

namespace corvanth {

struct ItemRow;

// Of the part that could be plundered.
struct Protection {
    std::int64_t capacity = 0, covered = 0, exposed = 0;
};
Protection getProtection(MoneyType resource);

std::vector<const ItemRow*> getStoreHouseItems(MoneyType resource);  // the player's, and those that coins buy

}  // namespace corvanth
