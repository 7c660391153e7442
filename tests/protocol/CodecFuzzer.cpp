// Feeds any bytes to the codec. The first byte picks a message, the others are what arrives. To look for new faults,
// compile this file and src/protocol/*.cpp with clang++ -std=c++20 -O1 -g -fsanitize=fuzzer,address,undefined -Isrc.
#include <cstdint>
#include <cstdio>
#include <cstdlib>
#include <string>

#include "protocol/AccountProtocol.h"
#include "protocol/ActivityProtocol.h"
#include "protocol/Codec.h"
#include "protocol/GuildProtocol.h"
#include "protocol/KingProtocol.h"
#include "protocol/MailProtocol.h"
#include "protocol/MainCityProtocol.h"
#include "protocol/WorldProtocol.h"

namespace corvanth {
namespace {

void demand(bool held, const char* what) {
    if (held) return;
    std::fprintf(stderr, "%s\n", what);
    std::abort();  // what a fuzzer takes for a find
}

// Bytes that make a message must make the same one again after a trip.
template <class M>
void tryAs(std::string_view bytes) {
    M message;
    try {
        decode(bytes, message);
    } catch (const CodecError&) {
        return;
    }
    std::string again;
    encode(message, again);
    demand(again.size() <= bytes.size(), "the codec wastes bytes");
    const std::string text = toText(message);
    decode(again, message);
    demand(toText(message) == text, "a message changed on its way");
    demand(wire::toText(wire::codecOf<M>().schema, bytes) == text, "the log reads bytes differently from the game");
}

}  // namespace
}  // namespace corvanth

extern "C" int LLVMFuzzerTestOneInput(const std::uint8_t* data, std::size_t size) {
    using namespace corvanth;
    static constexpr void (*MESSAGES[])(std::string_view) = {
        tryAs<SC_BUILD_DATA>,      tryAs<SC_WORLD_MAP_INFO>,        tryAs<SC_SPY_REPORT_SHARE>,
        tryAs<SC_GUILD_MSG>,       tryAs<SC_GET_GUILD_WAR_INFO>,    tryAs<SC_KING_ROAD_DATA>,
        tryAs<CS_GUILD_LIST>,      tryAs<SC_GET_PLAYER_BLACK_LIST>, tryAs<SC_DELETE_BUILD_KEY>,
        tryAs<CS_ACCOUNT_LOGIN>,   tryAs<SC_MILITARY_LIST>,         tryAs<SC_GET_PLAYER_KING_INFO>,
        tryAs<SC_MY_MONARCH_RANK>, tryAs<CS_SETTING_GUILD_ACCESS>,  tryAs<CS_NOTICE_INVITATION>,
    };
    if (size > 0) MESSAGES[data[0] % std::size(MESSAGES)]({reinterpret_cast<const char*>(data) + 1, size - 1});
    return 0;
}
