// The alliance's treasure hall.
#include "core/FeatureRegistry.h"
#include "package/common/items/model/LinkDefine.h"
#include "package/people/guildprecious/GuildPreciousController.h"
#include "package/people/guildprecious/view/GuildPreciousView.h"

namespace corvanth {

void guildpreciousFeature(FeatureRegistry& game) {
    game.controller<GuildPreciousController>({.id = 38});
    game.screens<GuildPreciousView>(PANEL);
    game.link(LinkDefine::GuildTreasuresdig,
              [](const LinkParam&) { ctrl<GuildPreciousController>().openGuildPreciousView(); });
}

}  // namespace corvanth
