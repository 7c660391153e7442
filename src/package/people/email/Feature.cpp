// The mailbox.
#include "core/FeatureRegistry.h"
#include "package/common/items/model/LinkDefine.h"
#include "package/people/email/EmailController.h"
#include "package/people/email/view/EmailActivityBossView.h"
#include "package/people/email/view/EmailListViews.h"
#include "package/people/email/view/EmailPersonMsgView.h"
#include "package/people/email/view/EmailSystemView.h"
#include "package/people/email/view/EmailView.h"
#include "package/people/email/view/guild/EmailGuildExitNoticeView.h"
#include "package/people/email/view/guild/EmailGuildInviteView.h"
#include "package/people/email/view/guild/EmailGuildPosChangeNoticeView.h"
#include "package/people/email/view/guild/EmailGuildRankView.h"
#include "package/people/email/view/reports/EmailFightListView.h"
#include "package/people/email/view/reports/EmailFightMonsterView.h"
#include "package/people/email/view/reports/EmailHospitalReportView.h"
#include "package/people/email/view/reports/EmailResReportView.h"
#include "package/people/email/view/reports/FightReportPage.h"
#include "package/people/email/view/reports/SpyReportPage.h"

namespace corvanth {

void emailFeature(FeatureRegistry& game) {
    game.controller<EmailController>({.id = 21, .protocol = {"MailProtocol"}});
    game.screens<EmailView, EmailPersonMsgListView, EmailPersonMsgView, EmailSystemListView, EmailSystemView,
                 EmailActivityListView, EmailActivityView, EmailActivityBossView, EmailUnionListView,
                 EmailGuildPosChangeNoticeView, EmailGuildInviteView, EmailGuildExitNoticeView, EmailGuildRankView,
                 EmailFightListView, EmailFightCityView, EmailFightCityShareView, EmailSpyView, EmailSpyShareView,
                 EmailHospitalReportView, EmailFightMonsterView, EmailResReportView>(PANEL);
    game.link(LinkDefine::MAIL_VIEW, [](const LinkParam&) { ctrl<EmailController>().openEmailView(); });
}

}  // namespace corvanth
