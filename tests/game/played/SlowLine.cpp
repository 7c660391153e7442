/*
 * Holds messages between game and server back and delivers them frame by frame. The hook in
 * Network::line gives them to take(), which lets some through at once and queues the rest:
 * requests in _out, the server's in _heard. When the caller knows that an answer is complete,
 * allIsHeard() thins out and mixes it on a plain server and moves it to _in with a common due
 * frame. moveOn() then hands over one due message per call.
 */
#include "tests/game/played/SlowLine.h"

#include <algorithm>
#include <cmath>
#include <vector>

#include "core/net/Network.h"
#include "protocol/AccountProtocol.h"
#include "protocol/Catalogue.h"
#include "protocol/ConnectProtocol.h"
#include "protocol/GuildProtocol.h"
#include "protocol/ItemProtocol.h"
#include "protocol/KingProtocol.h"
#include "protocol/SysProtocol.h"
#include "protocol/WorldProtocol.h"

namespace corvanth {
namespace {

// Turns seconds into frames, rounded to the nearest: 0.25 seconds are 15 frames.
constexpr float FRAMES_A_SECOND = 60;

bool isOf(const ProtocolModule& module, PacketID id) {
    return std::ranges::count(module.messages, id, &MessageInfo::id) > 0;
}

// News of the socket itself, and the echo by which played tests keep step.
bool isImmediate(PacketID id) {
    // A disconnect is news of the socket too, but it queues, or it would overtake the answers said
    // before it.
    return (isOf(ConnectProtocol, id) && id != SC_DISCONNECT::ID) || id == CS_CHECK_VERSION::ID ||
           id == SC_CHECK_VERSION::ID;
}

// All that a server promises of the order in which it answers.
bool comesFirst(PacketID first, PacketID then) {
    // Messages of one kind keep their order, account messages precede others, and a disconnect
    // comes last.
    return first == then || isOf(AccountProtocol, first) || then == SC_DISCONNECT::ID ||
           (first == SC_KING_BASEDATA::ID && isOf(KingProtocol, then));
}

// What the game asks for whenever it needs it, nobody has to tell it otherwise.
bool isAnswerOnly(PacketID said, PacketID request) {
    constexpr std::pair<PacketID, PacketID> ANSWERS[] = {{SC_GUILD_ALL_MSG_LIST::ID, CS_GUILD_ALL_MSG_LIST::ID},
                                                         {SC_GUILD_BUILD_LIST_GET::ID, CS_GUILD_BUILD_LIST_GET::ID},
                                                         {SC_BUY_MANUAL_PANEL::ID, CS_BUY_MANUAL_PANEL::ID},
                                                         {SC_PAY_DATA::ID, CS_PAY_DATA::ID}};
    // A listed answer counts as one only beside a different request; to its own request it stays.
    return std::ranges::any_of(ANSWERS, [&](auto one) { return one.first == said && one.second != request; });
}

}  // namespace

// The hook captures this object and must not outlive it.
SlowLine::~SlowLine() { Network::line = {}; }

void SlowLine::delay(float there, float back) {
    _there = std::lround(there * FRAMES_A_SECOND);
    _back = std::lround(back * FRAMES_A_SECOND);
    _isInUse = true;
    Network::line = [this](PacketID id, std::string_view, std::function<void()> arrive) {
        take(id, std::move(arrive));
    };
}

// Mixing needs the hook, so without a delay one of zero is set up; an existing delay stays.
void SlowLine::makePlain(std::uint64_t seed) {
    if (!_isInUse) delay(0, 0);
    _isPlain = true;
    _random = Random(seed);
}

void SlowLine::take(PacketID id, std::function<void()> arrive) {
    // A ping that answers no request would otherwise sit in _heard and make the line look busy.
    const bool isByTheClock = id == SC_SYS_PING::ID && _request != CS_SYS_PING::ID;
    if (isImmediate(id) || isByTheClock) return arrive();
    const MessageInfo* message = findMessage(id);
    const bool isRequest = message && !message->fromServer();
    (isRequest ? _out : _heard).push_back({id, std::move(arrive), _frame + _there});
}

void SlowLine::allIsHeard() {
    // The request is taken away here, so later news without a request is neither thinned out nor
    // mixed.
    if (const PacketID request = std::exchange(_request, {}); _isPlain && request != PacketID{}) {
        leaveOut(request);
        mix();
    }
    for (Message& message : _heard) {
        // The way back starts when the answer is complete, and replaces the due frame that take()
        // entered.
        message.due = _frame + _back;
        _in.push_back(std::move(message));
    }
    _heard.clear();
}

void SlowLine::leaveOut(PacketID request) {
    std::erase_if(_heard, [request](const Message& said) {
        return isAnswerOnly(said.id, request) ||
               (isOf(AccountProtocol, request) && said.id == SC_GET_PLAYER_MARCH_INFO::ID) ||
               (request == CS_ACCOUNT_RELOGIN::ID && said.id == SC_KING_ENDDATA::ID);
    });
}

// Draws again and again among the messages that no earlier one must precede. Of A, A, B, with no
// rule between A and B, the first A and B may be drawn, but not the second A. The front message
// always qualifies, so pick() never gets an empty list.
void SlowLine::mix() {
    Messages mixed;
    while (!_heard.empty()) {
        std::vector<Messages::iterator> next;
        for (auto one = _heard.begin(); one != _heard.end(); ++one)
            if (std::none_of(_heard.begin(), one, [&](const Message& said) { return comesFirst(said.id, one->id); }))
                next.push_back(one);
        const Messages::iterator chosen = _random.pick(next);
        mixed.push_back(std::move(*chosen));
        _heard.erase(chosen);
    }
    _heard = std::move(mixed);
}

SlowLine::Arrived SlowLine::moveOn() {
    for (Messages* messages : {&_in, &_out}) {
        if (messages->empty() || messages->front().due > _frame) continue;
        // Taken off the queue before it arrives, since its arrival may queue further messages.
        const Message message = std::move(messages->front());
        messages->pop_front();
        if (messages == &_out) _request = message.id;
        message.arrive();
        return messages == &_out ? Arrived::REQUEST : Arrived::ANSWER;
    }
    return Arrived::NOTHING;
}

}  // namespace corvanth
