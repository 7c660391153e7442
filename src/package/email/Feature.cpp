// The mailbox.
#include "core/FeatureRegistry.h"
#include "package/email/EmailController.h"
#include "package/email/view/EmailActivityBossView.h"
#include "package/email/view/EmailFightListView.h"
#include "package/email/view/EmailFightMonsterView.h"
#include "package/email/view/EmailGuildExitNoticeView.h"
#include "package/email/view/EmailGuildInviteView.h"
#include "package/email/view/EmailGuildPosChangeNoticeView.h"
#include "package/email/view/EmailGuildRankView.h"
#include "package/email/view/EmailHospitalReportView.h"
#include "package/email/view/EmailListViews.h"
#include "package/email/view/EmailPersonMsgView.h"
#include "package/email/view/EmailResReportView.h"
#include "package/email/view/EmailSystemView.h"
#include "package/email/view/EmailView.h"
#include "package/email/view/FightReportPage.h"
#include "package/email/view/SpyReportPage.h"
#include "package/props/model/LinkDefine.h"

namespace corvanth {

void emailFeature(FeatureRegistry& game) {
    game.controller<EmailController>();
    game.screens<EmailView, EmailPersonMsgListView, EmailPersonMsgView>();
    game.screens<EmailSystemListView, EmailSystemView, EmailActivityListView, EmailActivityView,
                 EmailActivityBossView>();
    game.screens<EmailUnionListView, EmailGuildPosChangeNoticeView, EmailGuildInviteView, EmailGuildExitNoticeView,
                 EmailGuildRankView>();
    game.screens<EmailFightListView, EmailFightCityView, EmailFightCityShareView, EmailSpyView, EmailSpyShareView,
                 EmailHospitalReportView>();
    game.screens<EmailFightMonsterView, EmailResReportView>();
    game.link(LinkDefine::MAIL_VIEW, [](const LinkParam&) { ctrl<EmailController>().openEmailView(); });
}

}  // namespace corvanth
