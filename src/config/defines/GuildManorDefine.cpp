/*
 * Takes the storehouse's weights and the treasures' prices from the system parameters.
 */
#include "config/defines/GuildManorDefine.h"

#include <algorithm>

#include "config/ConfigManager.h"
#include "config/Numbers.h"
#include "config/Param.h"
#include "config/Params.h"

namespace corvanth {

int Warehouse::weightOf(const ConfigManager& config, int resource) {
    // Resources count from 1 and the list from 0.
    return config.getSystemParam(Params::WAREHOUSE_WEIGHTS)[resource - 1];
}

int GuildPreciousDefine::getRefreshPrice(const ConfigManager& config, int refreshesMade) {
    const Param& prices = config.getSystemParam(Params::TREASURE_REFRESH_PRICES);
    return prices[within(refreshesMade, 0, static_cast<int>(prices.size()) - 1)];
}

int GuildPreciousDefine::getSpeedUpPrice(const ConfigManager& config, std::int64_t secondsLeft) {
    constexpr int PRICED_SECONDS = 10'000;
    const int price = config.getSystemParam(Params::TREASURE_SPEEDUP_PRICE);
    // Rounds up to whole coins: at a price of 5, 4000 seconds cost 2 and 4001 cost 3.
    return static_cast<int>((price * std::max<std::int64_t>(secondsLeft, 0) + PRICED_SECONDS - 1) / PRICED_SECONDS);
}

}  // namespace corvanth
