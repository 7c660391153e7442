/*
 * Joins the message tables of the modules into one list sorted by packet id. The first lookup by
 * number builds that list, and later ones search it by halves. Replies are found by name instead,
 * in a walk through the modules.
 */
#include "protocol/Catalogue.h"

#include <algorithm>
#include <stdexcept>
#include <vector>

namespace corvanth {

namespace {

std::vector<const MessageInfo*> messagesById() {
    std::vector<const MessageInfo*> all;
    for (const ProtocolModule* module : protocolModules())
        for (const MessageInfo& message : module->messages) all.push_back(&message);
    std::ranges::sort(all, {}, &MessageInfo::id);
    // Sorting has put equal ids side by side, so comparing neighbours is enough to find one that
    // two messages share.
    const auto twice = std::ranges::adjacent_find(all, {}, &MessageInfo::id);
    if (twice != all.end())
        throw std::logic_error("Repeat register packetId " + std::to_string(static_cast<int>((*twice)->id)));
    return all;
}

}  // namespace

std::span<const ProtocolModule* const> protocolModules() {
    static constexpr const ProtocolModule* MODULES[] = {
        &ConnectProtocol, &SysProtocol,   &AccountProtocol,  &KingProtocol,        &MainCityProtocol,
        &ItemProtocol,    &WorldProtocol, &HeroProtocol,     &MailProtocol,        &VipProtocol,
        &BuffProtocol,    &ChatProtocol,  &GuildProtocol,    &MiniProgramProtocol, &RankProtocol,
        &TaskProtocol,    &EquipProtocol, &ActivityProtocol, &TreasureMapProtocol};
    return MODULES;
}

const MessageInfo* findMessage(PacketID id) {
    // Built once, at the first call. When an id is taken twice that call throws, and the next one
    // tries again.
    static const std::vector<const MessageInfo*> ALL = messagesById();
    const auto found = std::ranges::lower_bound(ALL, id, {}, &MessageInfo::id);
    return found != ALL.end() && (*found)->id == id ? *found : nullptr;
}

// Compares what follows the first three letters, so CS_CREATE_PLAYER finds SC_CREATE_PLAYER.
const MessageInfo* findReply(const MessageInfo& request) {
    for (const ProtocolModule* module : protocolModules())
        for (const MessageInfo& message : module->messages)
            if (message.fromServer() && message.name.substr(3) == request.name.substr(3)) return &message;
    return nullptr;
}

}  // namespace corvanth
