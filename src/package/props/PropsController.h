// Leads to the places of the game that tasks, events and items name by number.
#pragma once

#include "core/mvc/BaseController.h"

namespace corvanth {

struct ItemVo;

class PropsController : public BaseController {
public:
    // The item is the one that leads there, if any. What the game has not got yet says so.
    void openSkipLink(int link, const ItemVo* item = nullptr) const;
};

}  // namespace corvanth
