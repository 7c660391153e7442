#include "package/people/guild/view/joining/GuildAddTipsView.h"

#include "core/events/GuildEvents.h"
#include "package/people/guild/GuildController.h"

namespace corvanth {
void GuildAddTipsView::active(const GuildVo& guild) {
    addGlobalEventHandler(Event::GuildJoinSuccess, &GuildAddTipsView::closeUI);
    setText("lab_guildName", guild.getGuildTitle() + escapeMarkup(guild.name));
    setImage("img_head", guild.getGuildMasterHead());
    bindClick("btn_addGuild", [id = guild.id] { ctrl<GuildController>().reqGuildApply(id); });
    bindClick("btn_close", &GuildAddTipsView::closeUI);
}

}  // namespace corvanth
