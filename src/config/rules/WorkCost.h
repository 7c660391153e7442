// What training, research or treatment takes. Fractions stay until somebody pays, so that game and server agree.
#pragma once

#include <algorithm>
#include <array>
#include <cmath>
#include <cstdint>
#include <limits>

#include "config/Numbers.h"
#include "config/defines/GameDefine.h"
#include "config/rules/BuildingTables.h"

namespace corvanth {

struct WorkCost {
    static constexpr int WHOLE = 10000;  // what bonuses and cuts are counted in
    static constexpr std::array RESOURCES{MoneyType::Wood, MoneyType::Food, MoneyType::Stone, MoneyType::Iron};

    std::array<double, RESOURCES.size()> amounts{};
    double seconds = 0;

    // From anything with the four resources as its fields.
    static WorkCost of(const auto& row) { return {{1. * row.wood, 1. * row.food, 1. * row.stone, 1. * row.iron}}; }

    double& operator[](MoneyType type) { return amounts.at(static_cast<int>(type) - 1); }
    double operator[](MoneyType type) const { return amounts.at(static_cast<int>(type) - 1); }

    WorkCost& operator+=(const WorkCost& more) {
        for (const MoneyType type : RESOURCES) (*this)[type] += more[type];
        seconds += more.seconds;
        return *this;
    }
    // It divides last: a result that is whole comes out whole.
    WorkCost times(double factor, double divisor = 1) const {
        WorkCost result = *this;
        for (double& amount : result.amounts) amount = amount * factor / divisor;
        result.seconds = seconds * factor / divisor;
        return result;
    }
    WorkCost roundedUp() const {
        WorkCost result = *this;
        for (double& amount : result.amounts) amount = std::ceil(amount);
        return result;
    }
    // What coins have to stand in for, to have it at once: the time, and what `held(type)` does not cover.
    BuildingTables::Missing missing(const auto& held) const {
        const auto lack = [&](MoneyType type) { return std::max((*this)[type] - static_cast<double>(held(type)), 0.); };
        return {lack(MoneyType::Wood), lack(MoneyType::Food), lack(MoneyType::Stone), lack(MoneyType::Iron), seconds};
    }
};

// How long work takes at a higher speed, which counts in ten-thousandths.
inline std::int64_t hastened(std::int64_t seconds, std::int64_t rate) {
    constexpr std::int64_t WHOLE = WorkCost::WHOLE;
    const std::int64_t speed = WHOLE + within<std::int64_t>(rate, 1 - WHOLE, std::numeric_limits<int>::max());
    return (seconds * WHOLE + speed - 1) / speed;
}

}  // namespace corvanth
