/*
 * Gathers the player's own alliance from GuildModel into a Roster and lets GuildRosterView draw
 * it. Nothing is requested here: opening the view and each member update both run refresh, which
 * builds the roster from scratch. The overrides below supply what differs from other rosters,
 * namely colours, tags and the button beside an office. The guide uses the same class index twice,
 * to choose the open title and then to find the card.
 */
#include "package/people/guild/view/members/GuildMemberListView.h"

#include <algorithm>

#include "core/events/GuildEvents.h"
#include "core/utils/ColorUtil.h"
#include "package/common/global/model/KingData.h"
#include "package/people/guild/GuildController.h"
#include "package/people/guild/model/GuildModel.h"

namespace corvanth {
namespace {

using namespace GuildDefine;

}  // namespace

void GuildMemberListView::bindAllEvents() {
    GuildRosterView::bindAllEvents();
    bindClick("btn_guildInc", [] { ctrl<GuildController>().openGuildMemberAdditionView(); });
    bindClick("btn_authority", [] { ctrl<GuildController>().openGuildAccessView(); });
    bindClick("btn_guildInvitation", [] { ctrl<GuildController>().openGuildInvitationView(); });
}

void GuildMemberListView::addAllGlobalEventHandler() {
    addGlobalEventHandler(Event::UpdateGuildMember, &GuildMemberListView::refresh);
    addGlobalEventHandler(Event::GuildQuitSuccess, &GuildMemberListView::closeUI);
}

void GuildMemberListView::active(bool isGuide) {
    // Index 0 stands for the master, who has no title in the list, so the titles lie one lower.
    // Index 3 opens title 2, while index 0 or no index at all opens title 0.
    _defaultTitle = isGuide ? std::max(model<GuildModel>().getGuildMemberMaxClassIndex().value_or(0) - 1, 0) : 0;
    refresh();
}

nx::Widget* GuildMemberListView::getGuideGuildMemberItemUI() const {
    const std::optional<int> title = model<GuildModel>().getGuildMemberMaxClassIndex();
    // Without an index there is nothing to point at. Index 0 means the master's widget at the top;
    // otherwise it is the first card, which relies on active having opened the matching title.
    return !title ? nullptr : *title == 0 ? find("wt_top") : getFirstCard();
}

void GuildMemberListView::refresh() {
    const GuildModel& guild = model<GuildModel>();
    Roster roster{.titles = guild.getGuildMemberClassList()};
    if (const GuildMemberVo* master = guild.getGuildMasterVo()) roster.master = *master;
    // Members are appended class by class in the order of the titles. The roster is moved away
    // below, so it has to be complete by then.
    for (const GuildMemberClassVo& title : roster.titles)
        std::ranges::copy(guild.getGuildMemberListByClass(title.memberClass), std::back_inserter(roster.members));
    // _defaultTitle is passed on each refresh, not just the first, so it must keep its value after
    // active.
    showRoster(kingData().guildId, std::move(roster), _defaultTitle);
    setVisible("btn_guildInvitation", guild.getSelfIsAccess(ACCESS_GUILD_INVITATION));
}

void GuildMemberListView::decorateTitle(Cell title, const GuildMemberClassVo& memberClass) const {
    const bool isApplicants = memberClass.memberClass == MEMBER_CLASS_NEW;
    title.setTextColor("lab_titleName", ColorUtil::parseStr(isApplicants ? "#5dd55a" : "#ffc654"));
    title.setImage("img_bar", isApplicants ? "com_progress_green.png" : "com_progress_orange.png");
    const GuildMemberVo* self = model<GuildModel>().getSelfGuildMemberVo();
    // The player may have no entry of his own in the model, and then no title is tagged.
    title.setVisible("lab_selfTag", self && self->memberClass == memberClass.memberClass);
}

void GuildMemberListView::decorateCard(Cell card, const GuildMemberVo& member) const {
    // Offline members turn grey only for a player with the right to see who is online; for others
    // all cards look alike.
    card.root().setGray(!member.isOnline && model<GuildModel>().getSelfIsAccess(ACCESS_CHECK_MEMBER_LINE));
    card.setVisible("img_selfTag", member.getIsSelf());
}

// Names the widget to show beside an office, and the first test that holds decides. An office
// holder gets an empty name, the master may appoint, and anyone else sees either the button to
// apply or the mark that he has applied.
std::string_view GuildMemberListView::offerFor(int position) const {
    const GuildModel& guild = model<GuildModel>();
    if (guild.getSelfIsGuildOfficialPosition()) return {};
    if (guild.getSelfIsGuildMasert()) return "btn_appoint";
    return guild.getPlayerIsApplyPosition(position) ? "img_haveApply" : "btn_apply";
}

}  // namespace corvanth
