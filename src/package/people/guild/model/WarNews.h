// What the hall shows of the alliance's wars. Those lie above it, and answer in their Feature.cpp.
#pragma once

namespace corvanth {

struct WarNews {
    int (*getWarNum)();      // that are under way
    bool (*hasNewWanted)();  // since the player last looked at the wanted list
    void (*openWantedView)();
};

}  // namespace corvanth
