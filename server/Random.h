// The world's only chance: `world.random.chance(2500)`. A seed gives the same numbers on every machine.
#pragma once

#include <cstdint>
#include <functional>
#include <iterator>
#include <stdexcept>

#include "server/Saved.h"

namespace corvanth {

// Draws pseudo-random numbers from one 64-bit state. Ranges, chances and picks go through `below`,
// which takes its number from `next` and so moves the state one step on. The state is saved, and a
// loaded world continues the sequence where it stopped.
class Random {
public:
    Random() = default;
    explicit Random(std::uint64_t seed) : _state(seed) {}

    std::uint64_t next() {  // SplitMix64
        std::uint64_t mixed = _state += 0x9e3779b97f4a7c15;
        mixed = (mixed ^ mixed >> 30) * 0xbf58476d1ce4e5b9;
        mixed = (mixed ^ mixed >> 27) * 0x94d049bb133111eb;
        return mixed ^ mixed >> 31;
    }

    // From 0 up to, but without, `count`.
    std::int64_t below(std::int64_t count) {
        if (count <= 0) throw std::logic_error("nothing to draw from");
        return static_cast<std::int64_t>(next() % static_cast<std::uint64_t>(count));
    }
    // Both ends can come up: 3 and 5 give 3 + below(3), so 3 to 5.
    int between(int least, int most) { return static_cast<int>(least + below(std::int64_t{most} - least + 1)); }
    bool chance(int perTenThousand) { return below(10'000) < perTenThousand; }

    template <class List>
    auto& pick(List& list) {
        return *std::next(std::begin(list), below(std::ssize(list)));
    }
    // pick(pool, &PoolEntry::weight)
    template <class List, class Weight>
    auto& pick(List& list, Weight weight) {
        std::int64_t sum = 0;
        for (auto& entry : list) sum += std::invoke(weight, entry);
        auto entry = std::begin(list);
        // Takes each weight off the draw until it falls below 0. Weights 2 and 3: draws 0 and 1
        // take the first entry, 2 to 4 the second.
        for (std::int64_t rest = below(sum); (rest -= std::invoke(weight, *entry)) >= 0;) ++entry;
        return *entry;
    }

private:
    std::uint64_t _state = 0;
    SAVED(_state)
};

}  // namespace corvanth
