#include "package/people/guild/view/joining/GuildAddTipsView.h"

#include "core/events/GuildEvents.h"
#include "package/people/guild/GuildController.h"

namespace corvanth {
namespace {

constexpr float UNREAD = 0.3f;

}  // namespace

void GuildAddTipsView::active(const GuildVo& guild) {
    addGlobalEventHandler(Event::GuildJoinSuccess, &GuildAddTipsView::closeUI);
    setText("lab_guildName", guild.getGuildTitle() + escapeMarkup(guild.name));
    setImage("img_head", guild.getGuildMasterHead());
    bindClick("btn_close", &GuildAddTipsView::closeUI);
    after(UNREAD, [this, id = guild.id] {  // it opens by itself, and a tap at first was meant for something else
        bindClick("btn_addGuild", [id] { ctrl<GuildController>().reqGuildApply(id); });
    });
}

}  // namespace corvanth
