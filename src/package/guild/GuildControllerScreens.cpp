/*
 * Gives the screen methods of the alliance controller their bodies. The open methods pass a
 * screen's name to notBuiltYet and do nothing else, and the close methods are empty, so callers
 * may open and close in any order. Parameters stay unnamed because none is used, and no state of
 * the controller is read or changed here.
 */
#include "core/mvc/TipsMessage.h"
#include "package/guild/GuildController.h"

namespace corvanth {

void GuildController::openGuildView() const { notBuiltYet("GuildView"); }
// Empty because openGuildView() leaves no GuildView to take down; the other close methods match
// their open methods in the same way.
void GuildController::closeGuildView() const {}
void GuildController::openGuildManagerView() const { notBuiltYet("GuildManagerView"); }
void GuildController::openGuildStetingManagerView() const { notBuiltYet("GuildStetingManagerView"); }
void GuildController::openGuildCreateTipsVliew() const { notBuiltYet("GuildCreateTipsVliew"); }
void GuildController::openGuildCreateView() const { notBuiltYet("GuildCreateView"); }
void GuildController::closeGuildCreateView() const {}
// The callback is neither kept nor called, so work put into it does not run.
void GuildController::openGuildCreateSuccessView(std::function<void()>) const { notBuiltYet("GuildCreateSuccessView"); }
// Both the labels and the LabelsChosen callback are ignored, so the caller gets no choice back.
void GuildController::openGuildSelectLabelView(const std::vector<int>&, LabelsChosen) const {
    notBuiltYet("GuildSelectLabelView");
}
void GuildController::openGuildListView(GuildListMode) const { notBuiltYet("GuildListView"); }
void GuildController::closeGuildListView() const {}
void GuildController::openGuildInfoView(Id64) const { notBuiltYet("GuildInfoView"); }
void GuildController::openGuildQuitView() const { notBuiltYet("GuildQuitView"); }
void GuildController::openGuildAddTipsView(const GuildVo&) const { notBuiltYet("GuildAddTipsView"); }
void GuildController::closeGuildAddTipsView() const {}
// The GUILD_ASS link comes here without passing the bool.
void GuildController::openGuildMemberListView(bool) { notBuiltYet("GuildMemberListView"); }
void GuildController::openGuildOtherMemberListView(Id64) const { notBuiltYet("GuildOtherMemberListView"); }
void GuildController::openGuildMemberOperationView(Id64, const GuildMemberVo&) const {
    notBuiltYet("GuildMemberOperationView");
}
void GuildController::openGuildChangeClassView(const GuildMemberVo&) const { notBuiltYet("GuildChangeClassView"); }
void GuildController::openGuildAppointView(int) const { notBuiltYet("GuildAppointView"); }
void GuildController::closeGuildAppointView() const {}
void GuildController::openGuildDeteleMemberView(Id64) const { notBuiltYet("GuildDeteleMemberView"); }
void GuildController::openGuildInvitationView() const { notBuiltYet("GuildInvitationView"); }
void GuildController::openGuildAccessView() const { notBuiltYet("GuildAccessView"); }
void GuildController::openGuildMemberAdditionView() const { notBuiltYet("GuildMemberAdditionView"); }
// Two ways lead here by name: a direct call and the GuildDonate link, which does not use
// openGuildDonateView().
void GuildController::openGuildScienceView() const { notBuiltYet("GuildScienceView"); }
void GuildController::openGuildDonateView(int) const { notBuiltYet("GuildDonateView"); }
void GuildController::openGuildScienceInfo(int) const { notBuiltYet("GuildScienceInfo"); }
void GuildController::openGuildScoreTipInfoView() const { notBuiltYet("GuildScoreTipInfoView"); }
void GuildController::openGuildManorView() const { notBuiltYet("GuildManorView"); }
void GuildController::openMsgView(Id64) const { notBuiltYet("MsgView"); }
void GuildController::onOpenGuildHelp() { notBuiltYet("GuildHelpView"); }

}  // namespace corvanth
