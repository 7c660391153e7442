// What an item still brings the player. Whoever lets him use or buy one asks here first.
//
//     if (checkBenefit(goods.tid)) openBuyBox(goods, mostOfBenefit(goods.tid));
#pragma once

#include "config/Lang.h"

namespace corvanth {

struct ItemVo;

struct OwnBuildings {
    bool (*has)(int type);  // BUILD_TYPE
};

Markup whyUseless(int tid);          // empty for an item that brings something
bool checkBenefit(int tid);          // tells the player why there is none
int mostOfBenefit(int tid);          // the last step to a highest level takes as many as it needs
int mostToUse(const ItemVo& stack);  // of it, at once

}  // namespace corvanth
