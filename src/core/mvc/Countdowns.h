// The countdowns of all screens. They step together, in the frame in which the server's clock shows a new second.
#pragma once

#include <cstdint>
#include <memory>
#include <vector>

#include "core/managers/OwnedTimer.h"
#include "core/mvc/Cell.h"

namespace nx {
class Label;
class ProgressBar;
}  // namespace nx

namespace corvanth {

class Countdowns {
public:
    void start(nx::Label* label, nx::ProgressBar* bar, std::int64_t end, Countdown how);  // on one of them, or both
    void stopWithin(const nx::Widget& widget);

private:
    struct Entry;

    void step();

    std::vector<std::shared_ptr<Entry>> _running;
    std::int64_t _shownSecond = 0;
    OwnedTimer _timer;
};

}  // namespace corvanth
