// EmailController: which screen shows which mail, and how they slide in and out.
#include "core/GameMode.h"
#include "core/managers/UIManager.h"
#include "package/common/tips/TipsController.h"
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
#include "platform/scene/Actions.h"

namespace corvanth {
namespace {

using namespace EmailDefine;

// Seconds, and the x position from which a screen slides in and to which it leaves.
constexpr float SLIDE_TIME = 0.1f, OFF_SCREEN = 720;

void slideIn(nx::Widget& root, float from) {
    // A slide out that is still running would otherwise reach its last step and close the screen
    // that is being shown.
    root.stopAllActions();
    root.setX(from);
    root.runAction(nx::MoveTo(SLIDE_TIME, {0, root.getY()}));
}

// Checks each view type in turn and closes those that are open, in the order given.
template <class... Views>
void closeWhereOpen() {
    ((Game->UI.getOpenUI<Views>() ? Game->UI.closeUI<Views>() : void()), ...);
}

}  // namespace

// Queues a screen instead of opening it at once, with the wait sign up until the timer fires. The
// arguments are taken and captured by value, since the screen is built later, when a mail in the
// model may have changed or gone.
template <class View, class... Args>
void EmailController::showUIWithAnimation(Args... args) {
    // The sign of a lost connection is not ours to take down.
    if (const auto& tips = ctrl<TipsController>(); !tips.isWaiting()) {
        tips.showWaiting(true);
        // Remembers that the sign is ours, so that openWaitingScreens() takes down no one else's.
        _showsWaitSign = true;
    }
    _waitingScreens.push_back([args...] {
        // Asked before openUI(), which would change the answer. A screen already in front starts
        // at 0 and so refreshes in place instead of sliding in again.
        const bool isInFront = Game->UI.isTopingUI<View>();
        if (BaseView* view = Game->UI.openUI<View>(nullptr, args...)) slideIn(view->root(), isInFront ? 0 : OFF_SCREEN);
    });
    // Screens queued before the timer fires open together, in the order they were requested.
    _openTimer.after(0, [this] { openWaitingScreens(); });
}

void EmailController::openWaitingScreens() {
    if (std::exchange(_showsWaitSign, false)) ctrl<TipsController>().showWaiting(false);
    // The queue is swapped out before the loop. A screen that queues another while opening then
    // adds to the fresh vector and not to the one being walked.
    for (const auto& open : std::exchange(_waitingScreens, {})) open();
}

// The view is captured by reference, so it has to exist until the slide ends. It closes in the
// last step; if the actions are stopped earlier, it stays open.
void EmailController::hideUIWithAnimation(BaseView& view) const {
    nx::Widget& root = view.root();
    root.stopAllActions();
    root.runAction(nx::Sequence(nx::MoveTo(SLIDE_TIME, {OFF_SCREEN, root.getY()}), nx::CallFunc([&view] {
                                    // Put back to 0 before closing, so that the screen is not left
                                    // off to the side if it is next opened without a slide.
                                    view.root().setX(0);
                                    view.closeUI();
                                })));
}

void EmailController::openPersonMsg(Id64 player) {
    showUIWithAnimation<EmailPersonMsgView>(player);
    // The screen is queued either way. The room is requested just for a real player with whom the
    // model holds no conversation yet.
    if (player && !getModel().getPersonMsgByPlayerId(player)) CSRequestChatRoom(player);
}

void EmailController::openEmailView() const { Game->UI.openUI<EmailView>(); }

// Kinds without mail open nothing. The cases that break go on to load a first page if none is
// loaded, so their screen may open before its rows arrive. Those that return skip that step: the
// report openers check for themselves, and conversations are not requested here.
void EmailController::openMailList(int kind) {
    if (!hasMail(kind)) return;
    switch (kind) {
        case MSG_SELF:
            return showUIWithAnimation<EmailPersonMsgListView>();
        case MSG_UNION:
            showUIWithAnimation<EmailUnionListView>();
            break;
        case MSG_ACTIVITY:
            showUIWithAnimation<EmailActivityListView>();
            break;
        case MSG_SYS:
            showUIWithAnimation<EmailSystemListView>();
            break;
        case REPORT_BATTLE:
            showUIWithAnimation<EmailFightListView>();
            break;
        case REPORT_RES:
            return openResourceReport();
        case REPORT_WILD:
            return openMonsterReport();
        default:
            return;
    }
    if (getModel().getLoadedNum(kind) == 0) CSRequestMailList(kind);
}

// Returns the mail if the model has it in full, otherwise requests it and returns null. For
// openSysMsg(7) with nothing stored: CSRequestMail goes out, onSCMsg() stores mail 7 and calls
// openSysMsg(7) again, and this time it is found. That works as long as the answer is stored under
// the same kind, id and type.
template <class Vo>
const Vo* EmailController::cachedOrAsked(int kind, int id) const {
    const Vo* mail = getModel().getMail<Vo>(kind, id);
    if (!mail) CSRequestMail(kind, id);
    return mail;
}

void EmailController::openSysMsg(int id) {
    if (const auto* mail = cachedOrAsked<SysMsgVo>(MSG_SYS, id)) showUIWithAnimation<EmailSystemView>(*mail);
}

void EmailController::openActivityMsg(int id) {
    const auto* mail = cachedOrAsked<SysMsgVo>(MSG_ACTIVITY, id);
    if (!mail) return;
    // Boss mails are told apart by their template and have a screen of their own; the rest share
    // the general one.
    if (isBossTemplate(mail->tid)) return showUIWithAnimation<EmailActivityBossView>(*mail);
    showUIWithAnimation<EmailActivityView>(*mail);
}

void EmailController::openUnionMsg(int id) {
    const auto* mail = cachedOrAsked<UnionMsgVo>(MSG_UNION, id);
    if (!mail) return;
    // The type within the alliance mail picks the screen; a type not listed opens nothing.
    switch (mail->type) {
        case UNION_NOTICE:
            return showUIWithAnimation<EmailGuildPosChangeNoticeView>(*mail);
        case UNION_INVITATION:
            return showUIWithAnimation<EmailGuildInviteView>(*mail);
        case UNION_EXIT:
            return showUIWithAnimation<EmailGuildExitNoticeView>(*mail);
        case UNION_RANK:
            return showUIWithAnimation<EmailGuildRankView>(*mail);
    }
}

// The row is a summary, so its id goes on to the matching opener, which fetches the full report if
// needed. A row that fits none of the tests opens nothing.
void EmailController::openBattleReport(const BattleReportListVo& row) {
    if (row.isBattle()) openFightReport(row.id);
    if (row.isSpyType()) openSpyReport(row.id);
    if (row.subtype == HOSPITAL_REPORT) openHospitalReport(row.id);
}

void EmailController::openFightReport(int id) {
    if (const auto* report = cachedOrAsked<FightReportVo>(REPORT_BATTLE, id))
        showUIWithAnimation<EmailFightCityView>(*report);
}

void EmailController::openSpyReport(int id) {
    if (const auto* report = cachedOrAsked<SpyReportVo>(REPORT_BATTLE, id)) showUIWithAnimation<EmailSpyView>(*report);
}

void EmailController::openHospitalReport(int id) {
    if (const auto* report = cachedOrAsked<HospitalReportVo>(REPORT_BATTLE, id))
        showUIWithAnimation<EmailHospitalReportView>(*report);
}

void EmailController::openMonsterReport() {
    // Unlike the lists in openMailList(), this screen is not opened empty: without reports it just
    // requests a page. openResourceReport() does the same.
    if (getModel().getMonsterReports().empty()) return CSRequestMailList(REPORT_WILD);
    showUIWithAnimation<EmailFightMonsterView>();
}

void EmailController::openResourceReport() {
    if (getModel().getResReports().empty()) return CSRequestMailList(REPORT_RES);
    showUIWithAnimation<EmailResReportView>();
}

void EmailController::onSCFightReportShare(const SC_FIGHT_REPORT_SHARE& msg) {
    // A shared report goes straight to its screen and is not put in the model, so it does not mix
    // with the player's own mails.
    showUIWithAnimation<EmailFightCityShareView>(msg);
}

void EmailController::onSCSpyReportShare(const SC_SPY_REPORT_SHARE& msg) {
    showUIWithAnimation<EmailSpyShareView>(SpyReportShareVo(msg));
}

// Closes the screens that show the content of this kind. Lists such as EmailFightListView stay
// open, and so do the share screens, which do not depend on the model. MSG_SELF has no case, so
// conversations stay open too.
void EmailController::closeScreensOf(int kind) const {
    switch (kind) {
        case MSG_UNION:
            return closeWhereOpen<EmailGuildExitNoticeView, EmailGuildPosChangeNoticeView, EmailGuildInviteView,
                                  EmailGuildRankView>();
        case MSG_ACTIVITY:
            return closeWhereOpen<EmailActivityView, EmailActivityBossView>();
        case MSG_SYS:
            return closeWhereOpen<EmailSystemView>();
        case REPORT_BATTLE:
            return closeWhereOpen<EmailSpyView, EmailFightCityView, EmailHospitalReportView>();
        case REPORT_RES:
            return closeWhereOpen<EmailResReportView>();
        case REPORT_WILD:
            return closeWhereOpen<EmailFightMonsterView>();
    }
}

}  // namespace corvanth
