// The alliance's treasure hall.
#include "core/FeatureRegistry.h"
#include "package/guildprecious/GuildPreciousController.h"
#include "package/guildprecious/view/GuildPreciousView.h"
#include "package/props/model/LinkDefine.h"

namespace corvanth {

// Registers the hall's controller and its single screen, and makes one link lead there.
void guildpreciousFeature(FeatureRegistry& game) {
    game.controller<GuildPreciousController>();
    game.screens<GuildPreciousView>();
    // The parameter is ignored: the hall opens alike whatever the link carried.
    game.link(LinkDefine::GuildTreasuresdig,
              [](const LinkParam&) { ctrl<GuildPreciousController>().openGuildPreciousView(); });
}

}  // namespace corvanth
