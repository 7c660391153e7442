// The alliance.
#include "config/defines/BuildDefine.h"
#include "core/FeatureRegistry.h"
#include "core/events/GuildEvents.h"
#include "package/common/items/model/LinkDefine.h"
#include "package/land/world/model/Relations.h"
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

// Each of these three predicates looks the GuildModel up when called, so the answers follow the
// player's current alliance and not the state at registration.
bool isAlly(Id64 player) { return model<GuildModel>().getIsSelfMember(player); }
// Wider than isAlly: an id passes as soon as the model can return a record for it, whatever that
// record says. The null check is the whole test.
bool isAllyOrApplicant(Id64 player) { return model<GuildModel>().getGuildMemberVoByID(player) != nullptr; }
bool isSelfAllianceBuild(int objectId) { return model<GuildModel>().isSelfAllianceBuild(objectId); }

}  // namespace

// Ties the alliance package to the rest of the game. The lambdas below fetch the controller when a
// link is followed, so nothing here needs it at registration time.
void guildFeature(FeatureRegistry& game) {
    game.controller<GuildController>({.id = 27, .protocol = {"GuildProtocol"}});
    // A view belongs in exactly one of the three lists, which set its kind. A new screen that
    // GuildController opens needs its entry here as well.
    game.screens<GuildAccessView, GuildAppointView, GuildHelpView, GuildInfoView, GuildInvitationView, GuildListView,
                 GuildMemberAdditionView, GuildMemberListView, GuildMsgView, GuildOtherMemberListView, GuildScienceView,
                 GuildStetingManagerView, GuildView, GuildManorView>(PANEL);
    game.screens<GuildAddTipsView, GuildChangeClassView, GuildCreateTipsVliew, GuildDeteleMemberView, GuildDonateView,
                 GuildManagerView, GuildMemberOperationView, GuildQuitView, GuildScienceInfo, GuildScoreTipInfoView,
                 GuildSelectLabelView>(DIALOG);
    game.screens<GuildCreateSuccessView, GuildCreateView>(FORM);
    // Takes the same path as the main button: a member gets the hall, another player the offers of
    // offerGuilds().
    game.link(LinkDefine::GUILD_VIEW, [](const LinkParam&) { ctrl<GuildController>().clickedMainGuildBtn(); });
    game.link(LinkDefine::GUILD_MOVE, [](const LinkParam&) { ctrl<GuildController>().reqGuildMovePos(); });
    // Without an alliance this link also ends in offerGuilds(), because openGuildMemberListView()
    // checks membership itself.
    game.link(LinkDefine::GUILD_ASS, [](const LinkParam&) { ctrl<GuildController>().openGuildMemberListView(); });
    // Leads to the list of sciences, not to GuildDonateView: that view needs the id of one
    // science, and the link's parameter is not read.
    game.link(LinkDefine::GuildDonate, [](const LinkParam&) { ctrl<GuildController>().openGuildScienceView(); });
    // Goes through the event because the controller's handler is private. That handler also tells
    // a player without an alliance to join one first.
    game.link(LinkDefine::GuildHelp, [](const LinkParam&) { fireGlobalEvent(Event::OpenGuildHelp); });
    game.buildOption(BUILD_OPT_TYPE::Help, [](CityBuildBaseVo&) { fireGlobalEvent(Event::OpenGuildHelp); });
    // The order of the three functions counts. The first two have the same signature, so swapping
    // them would still compile and quietly mix up the two relations.
    game.answers(AllianceRelations{isAlly, isAllyOrApplicant, isSelfAllianceBuild});
}

}  // namespace corvanth
