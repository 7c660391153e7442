// The messages that went over one connection, in both directions.
#pragma once

#include <map>
#include <stdexcept>
#include <string>
#include <string_view>
#include <vector>

#include "protocol/Codec.h"
#include "protocol/Protocol.h"

namespace corvanth {

// Payloads stay encoded, sorted by packet ID and in order of arrival, and are decoded only when a
// test asks. That way one map can hold messages of unrelated types.
class MessageLog {
public:
    void add(PacketID id, std::string_view payload) { _payloads[id].emplace_back(payload); }
    void clear() { _payloads.clear(); }

    template <class M>
    std::size_t count() const {
        const auto found = _payloads.find(M::ID);
        return found == _payloads.end() ? 0 : found->second.size();
    }
    template <class M>
    std::vector<M> all() const {
        // An ID that never came counts 0, so the loop does not run and at() never meets a missing
        // key.
        std::vector<M> messages(count<M>());
        for (std::size_t i = 0; i < messages.size(); ++i) decode(_payloads.at(M::ID)[i], messages[i]);
        return messages;
    }
    template <class M>
    M last() const {
        // Checked first, so that a missing message is reported with its number and not as a bare
        // map error.
        if (!count<M>()) throw std::runtime_error("no message " + std::to_string(static_cast<int>(M::ID)) + " so far");
        M message;
        decode(_payloads.at(M::ID).back(), message);
        return message;
    }

private:
    std::map<PacketID, std::vector<std::string>> _payloads;
};

}  // namespace corvanth
