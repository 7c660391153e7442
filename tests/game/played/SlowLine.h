// What travels between the game and its server once a test has made the line slow or the server plain. Time is counted
// in frames, so that a test goes the same way on any machine.
#pragma once

#include <cstdint>
#include <deque>
#include <functional>
#include <string_view>

#include "protocol/Protocol.h"
#include "server/Random.h"

namespace corvanth {

class SlowLine {
public:
    ~SlowLine();

    void delay(float there, float back);  // seconds
    void makePlain(std::uint64_t seed);

    bool isInUse() const { return _isInUse; }
    bool isBusy() const { return !_out.empty() || !_heard.empty() || !_in.empty(); }
    bool hasNews() const { return !_heard.empty(); }

    void allIsHeard();  // that the server has said up to now, or to the request that has arrived
    enum class Arrived { NOTHING, REQUEST, ANSWER };
    Arrived moveOn();  // lets the next message arrive that is due
    void passFrame() { ++_frame; }

private:
    struct Message {
        PacketID id;
        std::function<void()> arrive;
        long due = 0;
    };
    using Messages = std::deque<Message>;

    void take(PacketID id, std::function<void()> arrive);
    void leaveOut(PacketID request);
    void mix();

    long _frame = 0, _there = 0, _back = 0;
    Messages _out, _heard, _in;  // `_heard` until all is that belongs together
    bool _isInUse = false, _isPlain = false;
    PacketID _request{};  // whose answers are heard
    Random _random{1};
};

}  // namespace corvanth
