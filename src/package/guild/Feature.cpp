// What is built of the alliance.
#include "core/FeatureRegistry.h"
#include "package/guild/GuildController.h"

namespace corvanth {

void guildFeature(FeatureRegistry& game) { game.controller<GuildController>(); }

}  // namespace corvanth
