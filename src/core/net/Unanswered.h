// The requests that pay or claim and wait for their answer. They keep a second tap from paying twice, and from paying a
// price that the first one is about to change.
//
// A request ends with the reply that is named like it. Where there is none, what it causes may be told by any message,
// or by none. So a heartbeat follows each request, and by its echo the server has answered.
#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "protocol/Catalogue.h"

namespace corvanth {

class Unanswered {
public:
    // Nobody acts upon an answer before he has seen it: until then no further payment leaves.
    static constexpr float SIGHT = 0.2f;
    // A reply that has not come so many seconds after the echo never will.
    static constexpr float PATIENCE = 1;
    // While an echo is due, a line on which nothing comes for so long is dead.
    static constexpr float LONGEST_SILENCE = 10;

    // Gives its number, which `hearEcho` takes.
    int add(const MessageInfo& message, RequestKind kind, std::string_view payload);
    void hear(PacketID id, std::string_view payload);  // any message from the server
    void hearPart() { _heard = _now; }                 // of one that is still on its way
    void hearEcho(int number);
    void pass(float seconds);
    void clear() { _requests.clear(); }

    bool isEmpty() const { return _requests.empty(); }
    bool holds(PacketID id, std::string_view payload) const;
    bool awaits(PacketID request) const;
    const MessageInfo* payment() const;  // the latest, while it stands in the way of another
    bool hasJustBegun() const;           // it left so lately that another tap belongs to the same gesture
    std::vector<PacketID> payments() const;
    bool isLineDead() const;

private:
    struct Request {
        const MessageInfo* message;
        const MessageInfo* reply;
        RequestKind kind;
        std::string payload;
        int number;
        double left;
        double echoed = 0, answered = 0;  // 0: not yet
        bool isTold = false;              // the reply has come, or news of the same name
        bool pays() const;
    };

    const Request* latestPayment() const;

    std::vector<Request> _requests;  // the oldest first
    int _latest = 0;
    double _now = 1, _heard = 0;
};

}  // namespace corvanth
