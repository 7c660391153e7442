/*
 * Requests the members of an alliance by id and draws them through GuildRosterView when the answer
 * arrives. The content stays hidden between active and onMembers, so no earlier roster shows in
 * the meantime. The id is kept for catchUp, which repeats the request.
 */
#include "package/people/guild/view/members/GuildOtherMemberListView.h"

#include "config/Texts.h"
#include "core/events/GuildEvents.h"
#include "package/people/guild/GuildController.h"

namespace corvanth {
namespace {}  // namespace

void GuildOtherMemberListView::addAllGlobalEventHandler() {
    addGlobalEventHandler(Event::UpdateOtherGuildMemberList, &GuildOtherMemberListView::onMembers);
    addGlobalEventHandler(Event::GuildJoinSuccess, &GuildOtherMemberListView::closeUI);
    addGlobalEventHandler(Event::GuildQuitSuccess, &GuildOtherMemberListView::closeUI);
}

void GuildOtherMemberListView::active(Id64 guild) {
    // An empty id keeps the one from before, so the view can be opened again for the same
    // alliance.
    if (guild) _guildId = guild;
    setVisible("wt_bottom", false);
    setVisible("fullScreen_wt_content", false);
    catchUp();
}

void GuildOtherMemberListView::catchUp() { ctrl<GuildController>().reqMemberListInfo(_guildId); }

void GuildOtherMemberListView::onMembers(const OtherGuildMembers& members) {
    Roster roster{.titles = members.titleList, .members = members.memberList};
    // The answer names the master only by id, so he is looked up among the members. If none
    // matches, the roster goes on without a master.
    for (const GuildMemberVo& member : roster.members)
        if (member.playerID == members.guildMasertID) roster.master = member;
    setVisible("fullScreen_wt_content", true);
    showRoster(_guildId, std::move(roster), 0);
}

void GuildOtherMemberListView::decorateTitle(Cell title, const GuildMemberClassVo&) const {
    title.setVisible("img_bar", false);
    title.setVisible("lab_selfTag", false);
}

// The same text for each member, whatever the data says about being online.
std::string GuildOtherMemberListView::statusOf(const GuildMemberVo&) const { return lang(Texts::STATE_UNKNOWN); }

}  // namespace corvanth
