// The parts of the kit's GiftOffer, which super gifts and hidden gifts share.
#pragma once

#include "core/mvc/Cell.h"
#include "package/goods/shop/model/vo/ShopVos.h"

namespace corvanth {

inline constexpr float SHINE_PAUSE = 2;

// Its name, contents, discount and price, and the time that is left to buy it.
void showGiftOffer(Cell in, const GiftOfferVo& gift, double discount, std::int64_t endTime);
void shineBuyButton(Cell in);  // once

}  // namespace corvanth
