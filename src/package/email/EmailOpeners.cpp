// EmailController: which screen shows which mail, and how they slide in and out.
#include "core/GameMode.h"
#include "core/managers/UIManager.h"
#include "package/email/EmailController.h"
#include "package/email/view/EmailPersonMsgView.h"
#include "package/login/view/DisconnectView.h"
#include "platform/scene/Actions.h"

namespace corvanth {
namespace {

using namespace EmailDefine;

constexpr float SLIDE_TIME = 0.1f, OFF_SCREEN = 720;

void slideIn(nx::Widget& root) {
    // A slide-out that is still under way would otherwise go on and close the screen that has just
    // been opened.
    root.stopAllActions();
    root.setX(OFF_SCREEN);
    root.runAction(nx::MoveTo(SLIDE_TIME, {0, root.getY()}));
}

}  // namespace

// Puts up the wait sign at once, but queues the screen itself for openWaitingScreens, which the
// timer calls. A screen that is open already is left as it is, without a new slide.
template <class View, class... Args>
void EmailController::showUIWithAnimation(Args... args) {
    if (Game->UI.getOpenUI<View>()) return;
    // The sign of a lost connection is not ours to take down.
    if (!Game->UI.getOpenUI<DisconnectView>()) _showsWaitSign = Game->UI.openUI<DisconnectView>();
    _waitingScreens.push_back([args...]() -> BaseView* {
        // Asked again at this point, since the same screen may have been queued twice before the
        // timer ran. The second opener then returns null and nothing slides. The arguments are
        // copied, because the caller has returned by now.
        return Game->UI.getOpenUI<View>() ? nullptr : Game->UI.openUI<View>(nullptr, args...);
    });
    // One run opens all that is queued, so a further run finds an empty list and does nothing.
    _openTimer.after(0, [this] { openWaitingScreens(); });
}

void EmailController::openWaitingScreens() {
    // The flag is set only if the sign was opened here, and it is cleared as it is read, so the
    // sign is closed once.
    if (std::exchange(_showsWaitSign, false)) Game->UI.closeUI<DisconnectView>();
    // The list is taken out before the walk, so a screen that queues another while it opens adds
    // to a fresh list and not to the one being walked.
    for (const auto& open : std::exchange(_waitingScreens, {}))
        if (BaseView* view = open()) slideIn(view->root());
}

// Closes the view only when the slide has ended, so the view must live until then. Its x goes back
// to 0 first, so that a later opening without a slide finds it in place.
void EmailController::hideUIWithAnimation(BaseView& view) const {
    nx::Widget& root = view.root();
    root.stopAllActions();
    root.runAction(nx::Sequence(nx::MoveTo(SLIDE_TIME, {OFF_SCREEN, root.getY()}), nx::CallFunc([&view] {
                                    view.root().setX(0);
                                    view.closeUI();
                                })));
}

void EmailController::openPersonMsg(Id64 player) {
    showUIWithAnimation<EmailPersonMsgView>(player);
    // The chat room is asked for only when the model holds nothing for this player yet. An id of
    // zero opens the screen without a request.
    if (player && !getModel().getPersonMsgByPlayerId(player)) CSRequestChatRoom(player);
}

// REST
void EmailController::openEmailView() const { notBuiltYet("EmailView"); }
void EmailController::openSysMsg(int) { notBuiltYet("EmailSystemView"); }
void EmailController::openActivityMsg(int) { notBuiltYet("EmailActivityView"); }
void EmailController::openUnionMsg(int) { notBuiltYet("EmailGuildInviteView"); }
void EmailController::openFightReport(int) { notBuiltYet("EmailFightCityView"); }
void EmailController::openSpyReport(int) { notBuiltYet("EmailSpyView"); }
void EmailController::openHospitalReport(int) { notBuiltYet("EmailHospitalReportView"); }
void EmailController::onSCFightReportShare(const SC_FIGHT_REPORT_SHARE&) { notBuiltYet("EmailFightCityShareView"); }
void EmailController::onSCSpyReportShare(const SC_SPY_REPORT_SHARE&) { notBuiltYet("EmailSpyShareView"); }
void EmailController::closeScreensOf(int) const {}

}  // namespace corvanth
