// What is built of the alliance.
#include "core/FeatureRegistry.h"
#include "core/events/GuildEvents.h"
#include "package/guild/GuildController.h"
#include "package/props/model/LinkDefine.h"

namespace corvanth {

// Ties five links to alliance actions. The controller is looked up when a link is followed, not
// while the features are being registered.
void guildFeature(FeatureRegistry& game) {
    game.controller<GuildController>();
    game.link(LinkDefine::GUILD_VIEW, [](const LinkParam&) { ctrl<GuildController>().clickedMainGuildBtn(); });
    game.link(LinkDefine::GUILD_MOVE, [](const LinkParam&) { ctrl<GuildController>().reqGuildMovePos(); });
    game.link(LinkDefine::GUILD_ASS, [](const LinkParam&) { ctrl<GuildController>().openGuildMemberListView(); });
    game.link(LinkDefine::GuildDonate, [](const LinkParam&) { ctrl<GuildController>().openGuildScienceView(); });
    // Only fires an event: what the player sees depends on whoever handles OpenGuildHelp.
    game.link(LinkDefine::GuildHelp, [](const LinkParam&) { fireGlobalEvent(Event::OpenGuildHelp); });
}

}  // namespace corvanth
