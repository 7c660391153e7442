#include "tests/game/played/ScreenTimes.h"

#include <gtest/gtest.h>

#include <algorithm>
#include <cstdlib>
#include <fstream>

namespace corvanth {

const char* ScreenTimes::file() {
    static const char* const chosen = std::getenv("CORVANTH_TIME_SCREENS");
    return chosen;
}

void ScreenTimes::restart() {
    if (_opening.empty()) _began = worked();
}

void ScreenTimes::opened(std::string_view screen) {
    if (file() && std::ranges::count(_opening, screen) == 0) _opening.emplace_back(screen);
}

// Screens that open together, as a page and its tab, each have the time of all. Beside one that opens for the first
// time, the others have none.
void ScreenTimes::frameEnded() {
    if (_opening.empty()) return;
    const double spent = worked() - _began;
    const testing::TestInfo* test = testing::UnitTest::GetInstance()->current_test_info();
    std::ofstream lines(file(), std::ios::app);
    const auto isKnown = [this](const std::string& screen) { return _known.contains(screen); };
    const bool areAllKnown = std::ranges::all_of(_opening, isKnown);
    for (const std::string& screen : _opening)
        if (_known.insert(screen).second || areAllKnown)
            lines << screen << (areAllKnown ? " later " : " first ") << spent << ' ' << (test ? test->name() : "")
                  << '\n';
    _opening.clear();
}

}  // namespace corvanth
