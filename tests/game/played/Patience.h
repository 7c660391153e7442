// How long a test waits in real time for other threads. Generous: the machine may be busy.
#pragma once

#include <chrono>
#include <stdexcept>
#include <string>
#include <thread>

namespace corvanth {

class Patience {
public:
    // Leaves the processor to the others for a moment. Throws once it has run out.
    void wait(const std::string& forWhat) {
        using namespace std::chrono_literals;
        const auto waited = std::chrono::steady_clock::now() - _began;
        if (waited > 20s) throw std::runtime_error("waited in vain for " + forWhat);
        std::this_thread::sleep_for(waited < 100ms ? 50us : 2000us);
    }

private:
    const std::chrono::steady_clock::time_point _began = std::chrono::steady_clock::now();
};

}  // namespace corvanth
