#include "package/land/building/model/WorkPrice.h"

#include "package/common/global/model/KingData.h"
#include "package/land/building/model/BuildModel.h"

namespace corvanth {

std::optional<MoneyType> findLacking(const WorkCost& cost) {
    for (const MoneyType type : WorkCost::RESOURCES)
        if (static_cast<double>(kingData().getMoneyByType(type)) < cost[type]) return type;
    return {};
}

std::int64_t getCoinPrice(const WorkCost& cost) {
    return model<BuildModel>().getCoinCost(
        cost.missing([](MoneyType type) { return kingData().getMoneyByType(type); }));
}

}  // namespace corvanth
