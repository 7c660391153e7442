// Well-formed messages with values that no sound peer would send, mixed with some that it might.
#pragma once

#include <cstdlib>
#include <string>
#include <vector>

#include "protocol/Catalogue.h"
#include "protocol/Schema.h"
#include "server/Random.h"

namespace corvanth {

// Tests by chance are short and always the same, unless CORVANTH_SEED and CORVANTH_LONGER (a factor) say otherwise.
inline int fromEnvironment(const char* name, int usual) {
    // A variable that is set but holds no number counts as 0, as atoi has it, so chanceSteps()
    // then gives 0 steps.
    return std::getenv(name) ? std::atoi(std::getenv(name)) : usual;
}
inline int chanceSeed() { return fromEnvironment("CORVANTH_SEED", 1); }
inline int chanceSteps(int usual) { return usual * fromEnvironment("CORVANTH_LONGER", 1); }

// next() picks a kind and record() walks its schema; value() and list() write the fields, calling
// record() again for nested ones, and group() puts the head before them.
class WildMessages {
public:
    // number() draws from knownIds, so the list must not be empty.
    WildMessages(bool fromServer, std::vector<std::int64_t> knownIds) : _known(std::move(knownIds)) {
        for (const ProtocolModule* module : protocolModules())
            for (const MessageInfo& message : module->messages)
                if (message.fromServer() == fromServer && !isLeftOut(*module, message)) _kinds.push_back(&message);
    }

    struct Message {
        const MessageInfo& kind;
        std::string payload;
        bool hasNegative;
    };
    Message next() {
        const MessageInfo& kind = *_random.pick(_kinds);
        // Cleared for each message, since number() sets it but does not take it back.
        _hasNegative = false;
        std::string payload = record(*kind.schema);
        return {kind, std::move(payload), _hasNegative};
    }

private:
    using Kind = wire::Kind;
    struct Written {
        // 0 for a record, 1 and 2 for that many bytes, 3 for four or eight. A text's 2 stands for
        // its length, a list's 1 for its count.
        int size;  // as the head says it
        std::string bytes;
    };

    // What never crosses the line, the echo by which played tests keep step, and logins and GM commands.
    static bool isLeftOut(const ProtocolModule& module, const MessageInfo& message) {
        if (&module == &ConnectProtocol) return true;
        if (message.fromServer()) return message.name == "SC_CHECK_VERSION";
        return &module == &AccountProtocol || &module == &SysProtocol;
    }

    static std::string bytesOf(std::int64_t value, int count) {
        // Low bytes first, as a little-endian machine keeps them: 300 in two bytes is 2C 01.
        return {reinterpret_cast<const char*>(&value), static_cast<std::size_t>(count)};
    }

    // Fields or list items behind their head.
    static std::string group(const std::vector<Written>& parts) {
        // Four sizes share a byte, the first in the lowest bits: 1, 2 and 3 give 1 + 8 + 48 = 57.
        // Five parts need two bytes of head, no parts need none.
        std::string head((parts.size() + 3) / 4, '\0'), body;
        for (std::size_t i = 0; i < parts.size(); ++i) {
            head[i / 4] = static_cast<char>(head[i / 4] | parts[i].size << 2 * (i % 4));
            body += parts[i].bytes;
        }
        return head + body;
    }

    std::int64_t number(int bytes) {
        // 127 for one byte, 32767 for two; eight count as seven, so ids reach up to 2^55 - 1.
        const std::int64_t most = (std::int64_t{1} << (8 * std::min(bytes, 7) - 1)) - 1;
        const std::int64_t extremes[] = {-1, -100, most, -most - 1, most / 2 + 1};
        if (_random.chance(1500)) {
            const std::int64_t value = _random.pick(extremes);
            _hasNegative |= value < 0;
            return value;
        }
        // A known id too large for the field is passed over: 1000 does not go into a single byte.
        const std::int64_t known = _random.pick(_known);
        return known <= most && _random.chance(5000) ? known : _random.below(_random.chance(6000) ? 4 : 50);
    }

    Written value(const wire::Field& field) {
        // \xff\xfe is not valid UTF-8, and 300 letters need both bytes of the length.
        static const std::string TEXTS[] = {"", "云长", "1", "<font size=", "{0}%s", "\xff\xfe", std::string(300, 'x')};
        switch (field.kind) {
            case Kind::INT8:
                return {1, bytesOf(number(1), 1)};
            case Kind::INT16:
                return {2, bytesOf(number(2), 2)};
            case Kind::INT32:
                return {3, bytesOf(number(4), 4)};
            case Kind::ID:
                return {3, bytesOf(number(8), 8)};
            case Kind::TEXT: {
                const std::string& text = _random.pick(TEXTS);
                return {2, bytesOf(std::ssize(text), 2) + text};
            }
            case Kind::RECORD:
                break;
        }
        return {0, record(*field.record)};
    }

    Written list(const wire::Field& field) {
        std::vector<Written> items(_random.below(4));
        for (Written& item : items) item = value(field);
        std::string bytes = bytesOf(std::ssize(items), 1);
        // Two one-byte items 8 and 9 come out as 02 05 08 09: count, shared head, items. Records
        // go without a shared head, as each brings its own.
        if (field.kind != Kind::RECORD) return {1, bytes + group(items)};
        for (const Written& item : items) bytes += item.bytes;
        return {1, bytes};
    }

    std::string record(const wire::Schema& schema) {
        std::vector<Written> fields;
        for (const wire::Field& field : schema.fields) fields.push_back(field.list ? list(field) : value(field));
        return group(fields);
    }

    // Objects made alike start from the same seed and so give the same messages.
    Random _random{static_cast<std::uint64_t>(chanceSeed())};
    std::vector<const MessageInfo*> _kinds;
    std::vector<std::int64_t> _known;
    bool _hasNegative = false;
};

}  // namespace corvanth
