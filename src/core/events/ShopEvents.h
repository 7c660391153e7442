// Global events about shops and VIP, with what each carries.
#pragma once

#include "core/base/EventDispatcher.h"

namespace corvanth {

// The payload type is only declared here, so EventName has to accept an incomplete type. Code that
// reads the payload must include the full definition itself.
struct SC_PAY_DATA;

namespace Event {

// Being inline, the constants are one object each for the whole program, however many sources
// include the header.
inline constexpr EventName<> UpdateShopGoods{"UpdateShopGoods"};
inline constexpr EventName<> UpdateMerchantGoods{"UpdateMerchantGoods"};
inline constexpr EventName<> UpdateMerchantPanelInfo{"UpdateMerchantPanelInfo"};
inline constexpr EventName<> UpdateMerchantRefreshSuccess{"UpdateMerchantRefreshSuccess"};
inline constexpr EventName<bool> MerchantOutNotify{"MerchantOutNotify"};      // announce him
// True stands for absence, so a handler that shows him has to negate the flag.
inline constexpr EventName<bool> MerchantStateChange{"MerchantStateChange"};  // he is away
inline constexpr EventName<> UpdateSuperGiftInfo{"UpdateSuperGiftInfo"};
inline constexpr EventName<> UpdateHideGiftList{"UpdateHideGiftList"};
inline constexpr EventName<SC_PAY_DATA> UpdatePayWelfareData{"UpdatePayWelfareData"};
inline constexpr EventName<> UpdateDailyDealData{"UpdateDailyDealData"};
inline constexpr EventName<> VIP_DATA_UPDATE{"VIP_DATA_UPDATE"};
inline constexpr EventName<> InitVipShopDataList{"InitVipShopDataList"};
inline constexpr EventName<> UpdateVipShopData{"UpdateVipShopData"};
inline constexpr EventName<> UpdateWarmBuyState{"UpdateWarmBuyState"};
// Carries the difference, not the new total, so a handler that displays the total must get it
// elsewhere.
inline constexpr EventName<int> VIP_EXP_CHANGE{"VIP_EXP_CHANGE"};  // gained

}  // namespace Event
}  // namespace corvanth
