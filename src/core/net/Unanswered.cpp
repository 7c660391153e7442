#include "core/net/Unanswered.h"

#include <algorithm>

#include "platform/Log.h"
#include "protocol/Catalogue.h"
#include "protocol/Codec.h"
#include "protocol/Requests.h"
#include "protocol/SysProtocol.h"

namespace corvanth {
namespace {

constexpr float DOUBLE_TAP = 0.3f;

}  // namespace

bool Unanswered::isPaying() const {
    return std::ranges::any_of(_requests, [](const Request& sent) { return pays(sent) && !sent.answered; });
}

bool Unanswered::mayPay() const { return std::ranges::none_of(_requests, pays); }

bool Unanswered::hasJustBegun() const {
    return std::ranges::any_of(_requests,
                               [this](const Request& sent) { return pays(sent) && _now - sent.left < DOUBLE_TAP; });
}

bool Unanswered::holds(PacketID id, std::string_view payload) const {
    return std::ranges::any_of(_requests,
                               [&](const Request& sent) { return sent.id == id && sent.payload == payload; });
}

void Unanswered::add(PacketID id, RequestKind kind, std::string_view payload) {
    _requests.push_back({id, kind, std::string(payload), _now});
}

void Unanswered::hear(PacketID id, std::string_view payload) {
    // The line carries messages both ways, so the server has had these.
    if (id == SC_SYS_PING::ID)
        std::erase_if(_requests, [this](const Request& sent) {
            const bool isHopeless = _now - sent.left > PATIENCE;
            if (isHopeless)
                nx::logEvent(nx::LogLevel::LL_WARN, "no answer to " + std::string(findMessage(sent.id)->name));
            return isHopeless;
        });
    if (_requests.empty()) return;
    SC_SYS_ERROR refusal;
    if (id == SC_SYS_ERROR::ID) decode(payload, refusal);
    // One answer ends one request, and the server takes them in order.
    const auto ended = std::ranges::find_if(_requests, [&](const Request& sent) {
        return !sent.answered && (static_cast<int>(sent.id) == refusal.cmd || isAnswer(id, sent.id));
    });
    if (ended != _requests.end()) ended->answered = _now;
}

void Unanswered::pass(float seconds) {
    _now += seconds;
    std::erase_if(_requests, [this](const Request& sent) { return sent.answered && _now - sent.answered >= SIGHT; });
}

}  // namespace corvanth
