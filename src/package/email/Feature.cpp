// The mailbox.
#include "core/FeatureRegistry.h"
#include "package/email/EmailController.h"
#include "package/email/view/EmailActivityBossView.h"
#include "package/email/view/EmailListViews.h"
#include "package/email/view/EmailPersonMsgView.h"
#include "package/email/view/EmailSystemView.h"
#include "package/email/view/EmailView.h"
#include "package/email/view/guild/EmailGuildExitNoticeView.h"
#include "package/email/view/guild/EmailGuildInviteView.h"
#include "package/email/view/guild/EmailGuildPosChangeNoticeView.h"
#include "package/email/view/guild/EmailGuildRankView.h"
#include "package/email/view/reports/EmailFightListView.h"
#include "package/email/view/reports/EmailFightMonsterView.h"
#include "package/email/view/reports/EmailHospitalReportView.h"
#include "package/email/view/reports/EmailResReportView.h"
#include "package/email/view/reports/FightReportPage.h"
#include "package/email/view/reports/SpyReportPage.h"
#include "package/props/model/LinkDefine.h"

namespace corvanth {

// Enters the mailbox in the registry: its controller, its screens and the link that leads to it.
// The screens are entered in several calls, grouped by subject, and a new mail screen belongs in
// the group it fits.
void emailFeature(FeatureRegistry& game) {
    game.controller<EmailController>();
    game.screens<EmailView, EmailPersonMsgListView, EmailPersonMsgView>();
    // Mail from the system and about activities, the lists next to the screens for a single mail.
    game.screens<EmailSystemListView, EmailSystemView, EmailActivityListView, EmailActivityView,
                 EmailActivityBossView>();
    // Alliance mail: the list, the invitation and the notices about posts, leaving and rank.
    game.screens<EmailUnionListView, EmailGuildPosChangeNoticeView, EmailGuildInviteView, EmailGuildExitNoticeView,
                 EmailGuildRankView>();
    // Fight and spy reports, each with a second screen for a shared report, and the hospital's.
    game.screens<EmailFightListView, EmailFightCityView, EmailFightCityShareView, EmailSpyView, EmailSpyShareView,
                 EmailHospitalReportView>();
    game.screens<EmailFightMonsterView, EmailResReportView>();
    // The controller is looked up when the link is followed, not while the features are being
    // entered. The link's parameter is not used.
    game.link(LinkDefine::MAIL_VIEW, [](const LinkParam&) { ctrl<EmailController>().openEmailView(); });
}

}  // namespace corvanth
