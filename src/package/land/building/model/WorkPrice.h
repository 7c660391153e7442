// What a piece of work means for the player's purse.
#pragma once

#include <cstdint>
#include <optional>

#include "config/rules/WorkCost.h"

namespace corvanth {

std::optional<MoneyType> findLacking(const WorkCost& cost);  // the first resource that he has too little of
std::int64_t getCoinPrice(const WorkCost& cost);             // to have it at once: its time, and what he lacks

}  // namespace corvanth
