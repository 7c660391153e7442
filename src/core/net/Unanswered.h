// The requests that pay or claim and wait for their answer. They keep a second tap from paying twice, and from paying a
// price that the first one is about to change.
#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "protocol/Protocol.h"

namespace corvanth {

class Unanswered {
public:
    // Nobody acts upon an answer before he has seen it: until then no further payment leaves.
    static constexpr float SIGHT = 0.2f;
    // A server that answers the heartbeat, but not this after so many seconds, never will.
    static constexpr float PATIENCE = 10;

    void add(PacketID id, RequestKind kind, std::string_view payload);
    void hear(PacketID id, std::string_view payload);  // any message from the server
    void pass(float seconds);
    void clear() { _requests.clear(); }

    bool isEmpty() const { return _requests.empty(); }
    bool isPaying() const;  // a payment waits for its answer
    bool mayPay() const;
    bool holds(PacketID id, std::string_view payload) const;
    bool hasJustBegun() const;  // the latest left so lately that another tap belongs to the same gesture

private:
    struct Request {
        PacketID id;
        RequestKind kind;
        std::string payload;
        double left;
        double answered = 0;  // 0: not yet
    };

    static bool pays(const Request& sent) {
        return sent.kind == RequestKind::PAYS || sent.kind == RequestKind::REPEATS;
    }

    std::vector<Request> _requests;  // the oldest first
    double _now = 1;
};

}  // namespace corvanth
