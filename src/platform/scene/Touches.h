// Turns single finger reports into the groups that a frame delivers, with ids from 0.
#pragma once

#include <cstdint>
#include <functional>
#include <span>
#include <vector>

#include "platform/scene/Touch.h"

namespace nx {

class Touches {
public:
    using Finger = std::int64_t;  // as the device numbers them
    static constexpr Finger MOUSE = -1;

    explicit Touches(TouchListener deliver) : _deliver(std::move(deliver)) {}

    void report(TouchPhase phase, Finger finger, Vec2 position);
    void flush();   // once a frame: began, then moved, then ended, each with all its fingers
    void endAll();  // the window lost them

private:
    struct Down {
        Finger finger;
        Touch touch;
        Vec2 reported;  // where it is by now
        enum State : std::uint8_t { LANDED, STILL, MOVED } state;
        bool lifted;
    };
    Down* find(Finger finger);
    int freeId() const;
    void deliver(TouchPhase phase, std::vector<Touch>& group);

    TouchListener _deliver;
    std::vector<Down> _down;  // by id
    std::vector<Touch> _group;
};

}  // namespace nx
