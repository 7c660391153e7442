// The server's time: the device's clock, corrected by what the server last told.
#pragma once

#include <cstdint>

namespace nx {
class Clock;
}

namespace corvanth {

class ServerClock {
public:
    explicit ServerClock(const nx::Clock& device) : _device(device) {}

    std::int64_t now() const;  // whole seconds since 1970
    void setNow(std::int64_t serverTime);

private:
    const nx::Clock& _device;
    std::int64_t _offset = 0;
};

}  // namespace corvanth
