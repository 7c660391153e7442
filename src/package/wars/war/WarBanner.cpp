// WarController: the banner of a new report.
#include "core/GameMode.h"
#include "core/managers/UIManager.h"
#include "package/common/global/Guidance.h"
#include "package/common/global/model/GameData.h"
#include "package/people/email/EmailController.h"
#include "package/wars/war/WarController.h"
#include "package/wars/war/view/BattleResultView.h"

namespace corvanth {

class EmailActivityBossView;
class EmailFightCityView;
class EmailFightMonsterView;
class EmailSpyView;

namespace {

using namespace EmailDefine;

constexpr float REOPEN_DELAY = 0.1f;

// A wild report opens without its id, while an activity message is opened by it. Every other kind
// is looked up as a battle report, and nothing opens if the row is not found.
void openReport(int kind, int id) {
    EmailController& mailbox = ctrl<EmailController>();
    if (kind == REPORT_WILD) return mailbox.openMonsterReport();
    if (kind == MSG_ACTIVITY) return mailbox.openActivityMsg(id);
    if (const BattleReportListVo* row = mailbox.getModel().findBattleReport(id)) mailbox.openBattleReport(*row);
}

}  // namespace

// Runs at game start and again on reconnect, so reports from the time without a connection stay
// quiet too.
void WarController::noteLoginTime() { getModel().loginTime = gameData().getServerTime(); }

// Reports of what happened before this login stay quiet.
void WarController::onUpdateNewMailFight(const MailChange& added) {
    const std::optional<std::int64_t> loginTime = getModel().loginTime;
    // The empty check also guards front() below.
    if (added.idList.empty() || !loginTime || !guidance().mayOpen<BattleResultView>()) return;
    const std::optional<BattleBanner> banner = BattleBanner::of(added.type, added.idList.front());
    // Only the first id of a batch can raise a banner. A report whose time equals the login time
    // still counts as new.
    if (banner && banner->time >= *loginTime) openBattleResultView(*banner);
}

void WarController::openBattleResultView(const BattleBanner& banner) const {
    Game->UI.openUI<BattleResultView>(nullptr, banner);
}

// A report's screen that is open would go on showing the last one.
void WarController::openBannerReport(int kind, int id) {
    if (kind == REPORT_BATTLE)
        Game->UI.closeUI<EmailFightCityView, EmailSpyView>();
    else
        Game->UI.closeUI<EmailFightMonsterView>();
    if (kind != REPORT_BATTLE && kind != REPORT_WILD) Game->UI.closeUI<EmailActivityBossView>();
    // The report is looked up when the timer fires, not now, so kind and id are captured by value.
    // backLogin stops the timer, which keeps a report from opening after the player has left.
    _reportTimer.after(REOPEN_DELAY, [kind, id] { openReport(kind, id); });
}

}  // namespace corvanth
