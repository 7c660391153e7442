// Leads to the places of the game that tasks, events and items name by number.
#pragma once

#include <vector>

#include "core/mvc/BaseController.h"

namespace corvanth {

struct ItemRow;
struct ItemVo;

class PropsController : public BaseController {
public:
    // The item is the one that leads there, if any. What the game has not got yet says so.
    void openSkipLink(int link, const ItemVo* item = nullptr) const;

    // Every item there is of that kind, in the order that bags and shops use.
    std::vector<const ItemRow*> getItemListByType(int type, int subType) const;
};

}  // namespace corvanth
