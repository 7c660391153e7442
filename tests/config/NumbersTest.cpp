/*
 * Pins the results of quotient and within at their edges: dividing by zero gives 0, the lowest
 * number divided by -1 stays itself, and an upper limit below the lower one yields the lower.
 */
#include "config/Numbers.h"

#include <gtest/gtest.h>

#include <limits>

namespace corvanth {
namespace {

TEST(Numbers, EveryDivisionAndLimitHasAResult) {
    constexpr std::int64_t LOWEST = std::numeric_limits<std::int64_t>::min();
    EXPECT_EQ(quotient(7, 2), 3);
    EXPECT_EQ(quotient(-7, std::int64_t{-1}), 7);
    // The -1 becomes the largest unsigned number, so 7 divided by it is 0.
    EXPECT_EQ(quotient(7u, -1), 0u) << "as C++ divides them";
    EXPECT_EQ(quotient(7, 0), 0);
    EXPECT_EQ(quotient(LOWEST, -1), LOWEST);
    EXPECT_EQ(within(5, 0, 3), 3);
    EXPECT_EQ(within(-5, 0, 3), 0);
    EXPECT_EQ(within(5, 0, -3), 0);
}

}  // namespace
}  // namespace corvanth
