// How long a test waits for other threads and programs: so many turns, whatever the clock says. On a busy machine each
// takes longer, as does what the test waits for.
#pragma once

#include <chrono>
#include <stdexcept>
#include <string>
#include <string_view>
#include <thread>

class Patience {
public:
    // Leaves the processor to the others for a moment; false once it has run out.
    bool goesOn() {
        using namespace std::chrono_literals;
        constexpr int AT_ONCE = 10, BRISK = 1000, MOST = 10'000;  // what is on its way is mostly here at once
        if (++_turns > AT_ONCE) std::this_thread::sleep_for(_turns < BRISK ? 50us : 2ms);
        return _turns < MOST;
    }
    void wait(std::string_view forWhat) {
        if (!goesOn()) throw std::runtime_error("waited in vain for " + std::string(forWhat));
    }

private:
    int _turns = 0;
};
