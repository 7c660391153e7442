// What the buy box needs of anything that is sold. It is taken as a copy, so later news cannot change an open offer.
#pragma once

#include <cstdint>

#include "config/defines/GameDefine.h"

namespace corvanth {

struct GoodsVo {
    int id = 0;   // by which requests name it
    int tid = 0;  // the item that stands for it
    MoneyType payType = MoneyType::Coin;
    std::int64_t price = 0;  // of one
    int maxBuyNum = 1;
    int num = 0;  // items in a bundle; 0 for goods that are sold by the piece

    bool operator==(const GoodsVo&) const = default;

    int getID() const { return id; }
    int getTID() const { return tid; }
    MoneyType getPayType() const { return payType; }
    std::int64_t getPrice() const { return price; }
    int getMaxBuyNum() const { return maxBuyNum; }
};

}  // namespace corvanth
