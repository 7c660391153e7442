// What it costs the game thread to open each screen of a played test: the touch or message that opens it, the answers
// to what it asks, and its first frame up to the finished draw list. With CORVANTH_TIME_SCREENS=file every opening adds
// a line there, for bench/screens to sum up: screen, "first" or "later" in its game, milliseconds, test.
#pragma once

#include <set>
#include <string>
#include <string_view>
#include <vector>

#include "tests/support/ThreadTime.h"

namespace corvanth {

class ScreenTimes {
public:
    static const char* file();  // nothing when no times are wanted

    void restart();  // the game's work begins here, unless an opening is being timed already
    void opened(std::string_view screen);
    void frameEnded();

    // For the server's work and the test's own.
    template <class Work>
    void leaveOut(const Work& work) {
        const double before = worked();
        work();
        _began += worked() - before;
    }

private:
    double _began = worked();
    std::vector<std::string> _opening;
    std::set<std::string> _known;
};

}  // namespace corvanth
