// What an item still brings the player. Whoever lets him use or buy one asks here first.
//
//     if (checkSale(goods.tid)) openBuyBox(goods, mostOfBenefit(goods.tid));
#pragma once

namespace corvanth {

struct ItemVo;

struct OwnBuildings {
    bool (*has)(int type);  // BUILD_TYPE
};

bool checkSale(int tid);             // refuses what he could never use, and tells him why
bool checkBenefit(int tid);          // on use: also what he cannot use yet
int mostOfBenefit(int tid);          // the last step to a highest level takes as many as it needs
int mostToUse(const ItemVo& stack);  // of it, at once

}  // namespace corvanth
