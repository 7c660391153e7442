// What is built of the alliance's treasure hall.
#include "core/FeatureRegistry.h"
#include "package/guildprecious/GuildPreciousController.h"

namespace corvanth {

void guildpreciousFeature(FeatureRegistry& game) { game.controller<GuildPreciousController>(); }

}  // namespace corvanth
