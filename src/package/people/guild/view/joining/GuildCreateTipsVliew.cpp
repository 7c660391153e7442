/*
 * Both buttons close through doPropClose, which also opens the list of guilds, while a successful
 * join closes the view without it.
 */
#include "package/people/guild/view/joining/GuildCreateTipsVliew.h"

#include "core/events/GuildEvents.h"
#include "package/people/guild/GuildController.h"

namespace corvanth {

void GuildCreateTipsVliew::addAllGlobalEventHandler() {
    addGlobalEventHandler(Event::GuildJoinSuccess, &GuildCreateTipsVliew::closeUI);  // the controller opens the hall
}

void GuildCreateTipsVliew::active() {
    bindClick("btn_close", &GuildCreateTipsVliew::doPropClose);
    bindClick("btn_createGuild", [this] {
        // Opens the list first, so that the creation view is opened after it.
        doPropClose();
        ctrl<GuildController>().openGuildCreateView();
    });
}

void GuildCreateTipsVliew::doPropClose() {
    closeUI();
    ctrl<GuildController>().openGuildListView();
}

}  // namespace corvanth
