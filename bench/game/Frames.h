// Times frames by the game thread's own work, and reports the slow ones beside the mean.
#pragma once

#include <benchmark/benchmark.h>

#include <algorithm>
#include <vector>

#include "tests/support/ThreadTime.h"

namespace corvanth {

inline void asFrames(benchmark::internal::Benchmark* run) { run->UseManualTime()->Unit(benchmark::kMillisecond); }

// `frame` takes the frame's number.
template <class Frame>
void timeFrames(benchmark::State& state, const Frame& frame) {
    std::vector<double> times;
    for (auto _ : state) {
        const double start = worked();
        frame(static_cast<int>(times.size()));
        times.push_back(worked() - start);
        state.SetIterationTime(times.back() * 1e-3);
    }
    std::ranges::sort(times);
    state.counters["ms_99_of_100"] = times[times.size() * 99 / 100];
    state.counters["longest_ms"] = times.back();
}

}  // namespace corvanth
