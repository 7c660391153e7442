// What a piece of work means for the player's purse.
#pragma once

#include <cstdint>
#include <optional>

#include "config/rules/WorkCost.h"
#include "core/mvc/TipsMessage.h"

namespace corvanth {

std::optional<MoneyType> findLacking(const WorkCost& cost);  // the first resource that he has too little of
std::int64_t getCoinPrice(const WorkCost& cost);             // to have it at once: its time, and what he lacks
CoinQuestion finishNow(std::string key, std::function<std::int64_t()> price, std::function<void()> onPaid);

}  // namespace corvanth
