/*
 * Follows each request by time stamps on a clock of its own, which only pass moves. A named reply
 * or a refusal ends a request in hear, the echo of its heartbeat in hearEcho, and pass then takes
 * it off the list. A stamp of 0 means not yet, so the clock starts at 1.
 */
#include "core/net/Unanswered.h"

#include <algorithm>
#include <functional>

#include "platform/widget/WidgetManager.h"
#include "protocol/Codec.h"
#include "protocol/SysProtocol.h"

namespace corvanth {

bool Unanswered::Request::pays() const { return kind == RequestKind::PAYS || kind == RequestKind::REPEATS; }

// Searches from the newest back. An answered payment still counts until pass removes it, unlike in
// payments().
const Unanswered::Request* Unanswered::latestPayment() const {
    const auto latest = std::find_if(_requests.rbegin(), _requests.rend(), std::mem_fn(&Request::pays));
    return latest == _requests.rend() ? nullptr : &*latest;
}

const MessageInfo* Unanswered::payment() const { return latestPayment() ? latestPayment()->message : nullptr; }

bool Unanswered::hasJustBegun() const {
    return latestPayment() && _now - latestPayment()->left < nx::WidgetManager::DOUBLE_TAP;
}

std::vector<PacketID> Unanswered::payments() const {
    std::vector<PacketID> payments;
    for (const Request& sent : _requests)
        if (sent.pays() && !sent.answered) payments.push_back(sent.message->id);
    return payments;
}

bool Unanswered::isLineDead() const {
    return std::ranges::any_of(_requests, [this](const Request& sent) {
        // Silence is counted from the sending or the last sign of life, whichever is later: sent
        // at 5 and last heard at 8, the line is dead at 18. An echoed request no longer counts.
        return !sent.answered && !sent.echoed && _now - std::max(sent.left, _heard) >= LONGEST_SILENCE;
    });
}

bool Unanswered::holds(PacketID id, std::string_view payload) const {
    return std::ranges::any_of(_requests,
                               [&](const Request& sent) { return sent.message->id == id && sent.payload == payload; });
}

bool Unanswered::awaits(PacketID request) const {
    return std::ranges::any_of(_requests,
                               [=](const Request& sent) { return sent.message->id == request && !sent.answered; });
}

int Unanswered::add(const MessageInfo& message, RequestKind kind, std::string_view payload) {
    const MessageInfo* reply = findReply(message);
    _requests.push_back({&message, reply, kind, std::string(payload), ++_latest, _now});
    return _latest;
}

void Unanswered::hear(PacketID id, std::string_view payload) {
    _heard = _now;
    if (_requests.empty()) return;
    SC_SYS_ERROR refusal;
    if (id == SC_SYS_ERROR::ID) decode(payload, refusal);
    // One reply ends one request, and the server takes them in order.
    const auto ended = std::ranges::find_if(_requests, [&](const Request& sent) {
        return !sent.answered && !sent.isTold &&
               (static_cast<int>(sent.message->id) == refusal.cmd || (sent.reply && sent.reply->id == id));
    });
    if (ended == _requests.end()) return;
    // What is asked for may also be told unasked: only behind the echo is it all there.
    if (ended->kind == RequestKind::ASKS && !ended->echoed)
        ended->isTold = true;
    else
        ended->answered = _now;
}

void Unanswered::hearEcho(int number) {
    _heard = _now;
    // Where a reply is still due, the echo only starts the wait for it. Where none exists, or it
    // has been told already, the echo is the answer.
    for (Request& sent : _requests)
        if (sent.number == number && !sent.answered) (sent.reply && !sent.isTold ? sent.echoed : sent.answered) = _now;
}

void Unanswered::pass(float seconds) {
    _now += seconds;
    // Answered at 7, a request goes at 7.2; echoed at 7 without a reply, it is given up at 8.
    std::erase_if(_requests, [this](const Request& sent) {
        return sent.answered ? _now - sent.answered >= SIGHT : sent.echoed && _now - sent.echoed >= PATIENCE;
    });
}

}  // namespace corvanth
