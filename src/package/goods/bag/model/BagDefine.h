// The tabs of the bag, and the ways in which its items are used.
#pragma once

#include "config/Texts.h"
#include "config/defines/ItemDefine.h"

namespace corvanth::BagDefine {

enum DirectUse : int { BY_EFFECT, NO_BUTTON, LINK, COMPOSE };  // the last two open the item's link

enum BAG_TAB_INDEX : int { ALL = 1, RESOURCE, PLUS, SPEED_UP, OTHN };

struct BagTab {
    int name;      // text
    int itemType;  // 0: every one
};
inline constexpr BagTab BAG_TAB_LIST[] = {{Texts::ALL, 0},
                                          {Texts::RESOURCES, ITEM_TYPE::RESOURCE},
                                          {Texts::BOOSTS, ITEM_TYPE::PLUS},
                                          {80, ITEM_TYPE::SPEED_UP},
                                          {Texts::OTHERS, ITEM_TYPE::OTHN}};

}  // namespace corvanth::BagDefine
