// The processor time of one thread, which a busy machine changes much less than the time on the wall.
#pragma once

#include <ctime>

namespace corvanth {

inline double worked() {  // by this thread so far, in milliseconds
    timespec time{};
    clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
    return static_cast<double>(time.tv_sec) * 1e3 + static_cast<double>(time.tv_nsec) * 1e-6;
}

}  // namespace corvanth
