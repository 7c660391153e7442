/*
 * Compares the cost of some work with what the king holds now, to name a resource that is short or
 * to have the build model turn the shortage into coins.
 */
#include "package/land/building/model/WorkPrice.h"

#include "config/Texts.h"
#include "package/common/global/model/KingData.h"
#include "package/land/building/model/BuildModel.h"

namespace corvanth {

std::optional<MoneyType> findLacking(const WorkCost& cost) {
    // The order of RESOURCES decides which one is named when several are short. Holding exactly
    // the cost is enough.
    for (const MoneyType type : WorkCost::RESOURCES)
        if (static_cast<double>(kingData().getMoneyByType(type)) < cost[type]) return type;
    return {};
}

std::int64_t getCoinPrice(const WorkCost& cost) {
    return model<BuildModel>().getCoinCost(
        cost.missing([](MoneyType type) { return kingData().getMoneyByType(type); }));
}

CoinQuestion finishNow(std::string key, std::function<std::int64_t()> price, std::function<void()> onPaid) {
    return {.key = std::move(key),
            .price = std::move(price),
            .text = [](std::int64_t coins) { return lang(Texts::FINISH_NOW_FOR_COINS, coins); },
            .onPaid = std::move(onPaid)};
}

}  // namespace corvanth
