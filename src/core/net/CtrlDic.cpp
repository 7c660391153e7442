/*
 * Joins two tables: the module names each loaded feature lists, and the messages the catalogue has
 * under each module. Where two features list one module, the first keeps its messages, since
 * emplace never overwrites.
 */
#include "core/net/CtrlDic.h"

#include <algorithm>

#include "core/FeatureRegistry.h"
#include "core/GameMode.h"
#include "protocol/Catalogue.h"

namespace corvanth {

std::map<PacketID, BaseController*> getCtrlDic() {
    std::map<PacketID, BaseController*> controllers;
    for (const auto& [id, feature] : Game->features().getModules()) {
        BaseController* controller = Game->findController(*feature.ctrl);
        if (!controller) continue;
        for (const ProtocolModule* module : protocolModules())
            if (std::ranges::count(feature.protocol, module->name))
                for (const MessageInfo& message : module->messages) controllers.emplace(message.id, controller);
    }
    return controllers;
}

}  // namespace corvanth
