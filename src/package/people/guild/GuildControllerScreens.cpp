// How GuildController opens and closes its screens.
#include "config/Texts.h"
#include "core/GameMode.h"
#include "core/managers/UIManager.h"
#include "package/people/guild/GuildController.h"
#include "package/people/guild/view/GuildManorView.h"
#include "package/people/guild/view/hall/GuildHelpView.h"
#include "package/people/guild/view/hall/GuildMsgView.h"
#include "package/people/guild/view/hall/GuildView.h"
#include "package/people/guild/view/joining/GuildAddTipsView.h"
#include "package/people/guild/view/joining/GuildCreateSuccessView.h"
#include "package/people/guild/view/joining/GuildCreateTipsVliew.h"
#include "package/people/guild/view/joining/GuildCreateView.h"
#include "package/people/guild/view/joining/GuildInfoView.h"
#include "package/people/guild/view/joining/GuildListView.h"
#include "package/people/guild/view/joining/GuildSelectLabelView.h"
#include "package/people/guild/view/members/GuildAppointView.h"
#include "package/people/guild/view/members/GuildChangeClassView.h"
#include "package/people/guild/view/members/GuildDeteleMemberView.h"
#include "package/people/guild/view/members/GuildInvitationView.h"
#include "package/people/guild/view/members/GuildMemberListView.h"
#include "package/people/guild/view/members/GuildMemberOperationView.h"
#include "package/people/guild/view/members/GuildOtherMemberListView.h"
#include "package/people/guild/view/members/GuildQuitView.h"
#include "package/people/guild/view/science/GuildDonateView.h"
#include "package/people/guild/view/science/GuildMemberAdditionView.h"
#include "package/people/guild/view/science/GuildScienceInfo.h"
#include "package/people/guild/view/science/GuildScienceView.h"
#include "package/people/guild/view/science/GuildScoreTipInfoView.h"
#include "package/people/guild/view/settings/GuildAccessView.h"
#include "package/people/guild/view/settings/GuildManagerView.h"
#include "package/people/guild/view/settings/GuildStetingManagerView.h"

namespace corvanth {
namespace {

// For screens that make sense only inside an alliance. Others get a tip and no screen, so callers
// need no check of their own. It passes no arguments, so it suits views that open without any.
template <class View>
void openForMembers() {
    if (!model<GuildModel>().getIsHaveGuild()) return showTips(lang(Texts::JOIN_A_GUILD_FIRST));
    Game->UI.openUI<View>();
}

}  // namespace

// The help link and the option on a building both arrive here through Event::OpenGuildHelp, so
// this one check covers them both.
void GuildController::onOpenGuildHelp() { openForMembers<GuildHelpView>(); }

// Does not check membership. clickedMainGuildBtn() does so before calling, and onJoined() runs
// after the player has got in; a new caller has to make sure of it too.
void GuildController::openGuildView() const { Game->UI.openUI<GuildView>(); }

void GuildController::closeGuildView() const { Game->UI.closeUI<GuildView>(); }

void GuildController::openGuildManagerView() const { Game->UI.openUI<GuildManagerView>(); }

void GuildController::openGuildStetingManagerView() const { Game->UI.openUI<GuildStetingManagerView>(); }

void GuildController::openGuildCreateTipsVliew() const { Game->UI.openUI<GuildCreateTipsVliew>(); }

void GuildController::openGuildCreateView() const { Game->UI.openUI<GuildCreateView>(); }

void GuildController::closeGuildCreateView() const { Game->UI.closeUI<GuildCreateView>(); }

// In this file, whatever a view needs for opening follows a leading nullptr, and views without
// arguments get neither. The callback is moved on, as it is not needed here again; welcome() uses
// it to announce that the greeting is over.
void GuildController::openGuildCreateSuccessView(std::function<void()> callBack) const {
    Game->UI.openUI<GuildCreateSuccessView>(nullptr, std::move(callBack));
}

// The labels chosen so far go in, and the result comes back through the callback as a list of ids,
// so the caller's own vector is not changed.
void GuildController::openGuildSelectLabelView(const std::vector<int>& chosen, LabelsChosen callBack) const {
    Game->UI.openUI<GuildSelectLabelView>(nullptr, chosen, std::move(callBack));
}

// Callers that name no mode get GuildListMode::Join, as offerGuilds() does.
void GuildController::openGuildListView(GuildListMode mode) const { Game->UI.openUI<GuildListView>(nullptr, mode); }

void GuildController::closeGuildListView() const { Game->UI.closeUI<GuildListView>(); }

void GuildController::openGuildInfoView(Id64 guild) const { Game->UI.openUI<GuildInfoView>(nullptr, guild); }

void GuildController::openGuildQuitView() const { Game->UI.openUI<GuildQuitView>(); }

void GuildController::openGuildAddTipsView(const GuildVo& guild) const {
    Game->UI.openUI<GuildAddTipsView>(nullptr, guild);
}

// Also called from the reply to an application: when that fails, the recommended alliance is taken
// off the screen.
void GuildController::closeGuildAddTipsView() const { Game->UI.closeUI<GuildAddTipsView>(); }

// Unlike the help and science screens, this one sends a player without an alliance to the offers
// and not to a tip. That may set the flag of the first prompt, which is why the method is not
// const.
void GuildController::openGuildMemberListView(bool isGuide) {
    if (!getModel().getIsHaveGuild()) return offerGuilds();
    Game->UI.openUI<GuildMemberListView>(nullptr, isGuide);
}

nx::Widget* GuildController::getGuideGuildMemberItemUI() const {
    // Asks for the view only if it is open and does not open it. The guide must therefore expect
    // null, and should fetch the widget again after the list has been closed.
    const auto* list = Game->UI.getOpenUI<GuildMemberListView>();
    return list ? list->getGuideGuildMemberItemUI() : nullptr;
}

// For the members of any given alliance, so it takes an id and does without the membership check
// of the player's own list.
void GuildController::openGuildOtherMemberListView(Id64 guild) const {
    Game->UI.openUI<GuildOtherMemberListView>(nullptr, guild);
}

void GuildController::openGuildMemberOperationView(Id64 guild, const GuildMemberVo& member) const {
    Game->UI.openUI<GuildMemberOperationView>(nullptr, guild, member);
}

void GuildController::openGuildChangeClassView(const GuildMemberVo& member) const {
    Game->UI.openUI<GuildChangeClassView>(nullptr, member);
}

void GuildController::openGuildAppointView(int position) const { Game->UI.openUI<GuildAppointView>(nullptr, position); }

// Called once the server has confirmed an appointment; after a refusal the screen stays open.
void GuildController::closeGuildAppointView() const { Game->UI.closeUI<GuildAppointView>(); }

// Sends no request itself: choosing to expel a member leads to this screen first.
void GuildController::openGuildDeteleMemberView(Id64 player) const {
    Game->UI.openUI<GuildDeteleMemberView>(nullptr, player);
}

void GuildController::openGuildInvitationView() const { Game->UI.openUI<GuildInvitationView>(); }

void GuildController::openGuildAccessView() const { Game->UI.openUI<GuildAccessView>(); }

void GuildController::openGuildMemberAdditionView() const { Game->UI.openUI<GuildMemberAdditionView>(); }

// The donation link ends here as well, so the check must stay in this method and not move to the
// buttons that call it.
void GuildController::openGuildScienceView() const { openForMembers<GuildScienceView>(); }

void GuildController::openGuildDonateView(int science) const {
    const GuildScienceVo* record = getModel().getGuildScienceVoById(science);
    // The record is missing for an unknown id or before the sciences have arrived; then nothing
    // opens.
    if (!record) return;
    // A science whose experience is full, or which is at its highest level, takes no donation, so
    // its information is shown instead. With room left in both respects the donation screen opens.
    if (record->getIsFullExp() || record->getIsMaxLv()) return openGuildScienceInfo(science);
    Game->UI.openUI<GuildDonateView>(nullptr, science);
}

void GuildController::openGuildScienceInfo(int science) const { Game->UI.openUI<GuildScienceInfo>(nullptr, science); }

void GuildController::openGuildScoreTipInfoView() const { Game->UI.openUI<GuildScoreTipInfoView>(); }

void GuildController::openGuildManorView() const { Game->UI.openUI<GuildManorView>(nullptr, 1); }

void GuildController::openMsgView(Id64 guild) const { Game->UI.openUI<GuildMsgView>(nullptr, guild); }

}  // namespace corvanth
