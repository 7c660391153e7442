// The messages that exist, for whoever needs them by number or by name: the packet layer, the log, the local server.
#pragma once

#include <span>
#include <string>
#include <string_view>

#include "protocol/Codec.h"
#include "protocol/Protocol.h"

namespace corvanth {

struct MessageInfo {
    PacketID id;
    std::string_view name;
    const wire::Schema* schema;
    RequestKind (*kindOf)(std::string_view bytes);

    constexpr bool fromServer() const { return name.starts_with("SC_"); }
    // What the bytes of such a message say, for the log.
    std::string toText(std::string_view bytes) const { return wire::toText(*schema, bytes); }
};

struct ProtocolModule {
    std::string_view name;
    std::span<const MessageInfo> messages;
};

extern const ProtocolModule ConnectProtocol, SysProtocol, AccountProtocol, KingProtocol, MainCityProtocol, ItemProtocol,
    WorldProtocol, HeroProtocol, MailProtocol, VipProtocol, BuffProtocol, ChatProtocol, GuildProtocol,
    MiniProgramProtocol, RankProtocol, TaskProtocol, EquipProtocol, ActivityProtocol, TreasureMapProtocol;

// Every module that may be registered.
std::span<const ProtocolModule* const> protocolModules();

// Nothing when no module has such a message.
const MessageInfo* findMessage(PacketID id);

// SC_BUILD_OPERATION is the reply to CS_BUILD_OPERATION. Nothing when a request has none of its own.
const MessageInfo* findReply(const MessageInfo& request);

}  // namespace corvanth
