/*
 * Keeps the ids of a report page current while the subclass settles their order and drawing.
 * Opening the page marks its kind as read and builds _shown; an update of that kind adds ids or,
 * after catchUp, builds the list anew.
 */
#include "package/people/email/view/reports/EmailReportsPage.h"

#include "config/Texts.h"
#include "package/people/email/EmailController.h"
#include "platform/widget/ListView.h"

namespace corvanth {
namespace {

constexpr int WHOLE_KIND = 0;

}  // namespace

void EmailReportsPage::bindAllEvents() {
    EmailPage::bindAllEvents();
    bindClick("btn_del", [this] {
        confirm(lang(Texts::DELETE_SURE), [this] {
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
    _beginsAnew = false;
    markRead();
    get<nx::ListView>("lv1").setItemCount(0);
    _shown = firstShown(0);
    refreshPanel();
}

void EmailReportsPage::markRead() const { mailbox().CSRequestMail(_kind, WHOLE_KIND); }

void EmailReportsPage::onUpdateMail(const MailChange& change) {
    if (change.type != _kind) return;
    const std::vector<int> before = _shown;
    // The exchange clears the flag, so one catchUp causes one rebuild, even if idList is empty.
    // Passing the old size keeps the list from shrinking to its first page.
    if (std::exchange(_beginsAnew, false))
        _shown = firstShown(before.size());
    else if (change.idList.empty())
        return;
    else
        addNew(change.idList);
    keepInSight(before, _shown);
    refreshPanel();
    markRead();
}

}  // namespace corvanth
