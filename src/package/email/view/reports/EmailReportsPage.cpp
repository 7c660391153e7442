/*
 * Keeps a page of reports of one kind in step with the mail model. active marks the kind as read
 * and fills the list afresh; each later change of that kind drops the ids that the model no longer
 * holds and takes in the new ones.
 */
#include "package/email/view/reports/EmailReportsPage.h"

#include "package/email/EmailController.h"
#include "platform/widget/ListView.h"

namespace corvanth {
namespace {

constexpr int TEXT_DELETE = 16019, WHOLE_KIND = 0;

}  // namespace

void EmailReportsPage::bindAllEvents() {
    EmailPage::bindAllEvents();
    bindClick("btn_del", [this] {
        confirm(lang(TEXT_DELETE), [this] {
            mailbox().CSDeleteMail(_kind, {});
            slideOut();
        });
    });
}

void EmailReportsPage::addAllGlobalEventHandler() {
    addGlobalEventHandler(Event::UpdateMail, &EmailReportsPage::onUpdateMail);
}

void EmailReportsPage::initUI() {
    EmailPage::initUI();
    setTitle(_titlePicture);
}

void EmailReportsPage::active() {
    markRead();
    // Emptied first, so that no cells of an earlier opening stay in the list.
    get<nx::ListView>("lv1").setItemCount(0);
    _shown = firstShown();
    refreshPanel();
}

// A kind other than REPORT_RES is looked up among the monster reports.
bool EmailReportsPage::isHeld(int id) const {
    const EmailModel& mails = model<EmailModel>();
    return _kind == EmailDefine::REPORT_RES ? mails.findResReport(id) != nullptr
                                            : mails.findMonsterReport(id) != nullptr;
}

void EmailReportsPage::markRead() const { mailbox().CSRequestMail(_kind, WHOLE_KIND); }

void EmailReportsPage::onUpdateMail(const MailChange& change) {
    if (change.type != _kind) return;
    const bool haveSomeGone = std::erase_if(_shown, [this](int id) { return !isHeld(id); }) > 0;
    // No new ids means that mail can only have gone, so the page is drawn again only if one of its
    // own reports was among it.
    if (change.idList.empty()) return haveSomeGone ? refreshPanel() : void();
    addNew(change.idList);
    refreshPanel();
    // Mail that arrives while the page is open counts as read at once.
    markRead();
}

}  // namespace corvanth
