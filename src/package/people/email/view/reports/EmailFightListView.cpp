/*
 * Lists the battle reports that pass a filter. A filter button or a new opening sets it through
 * setFilter, and getLines then puts each report of the model to admits. Deleting by type starts
 * from the listed rows, while reading all takes every unread report.
 */
#include "package/people/email/view/reports/EmailFightListView.h"

#include "package/people/email/EmailController.h"
#include "platform/widget/ListView.h"

namespace corvanth {
namespace {

constexpr int TEXT_DELETE_LISTED = 514017;

// The layout's buttons must bear the numbers of Filter, as nothing else links the two.
std::string buttonOf(int filter) { return "btn" + std::to_string(filter); }

}  // namespace

void EmailFightListView::bindAllEvents() {
    EmailListPage::bindAllEvents();
    bindClick("btn_type", [this] { showPropPanel(get("img_tips")); });
    // The ids are gathered at the click and not when binding, so they fit the filter set by then.
    bindClick("btn_deltype",
              [this] { askToDelete(idsOf([](const MailLine&) { return true; }), lang(TEXT_DELETE_LISTED)); });
    for (Filter filter : {FIGHTS, SPYING, OTHERS, LOCKED, ALL})
        bindClick(buttonOf(filter), [this, filter] {
            hidePropPanel();
            setFilter(filter);
            // The place scrolled to belonged to the former rows, so it is dropped before the new
            // ones are shown.
            get<nx::ListView>("lv1").forgetPlace();
            refresh();
        });
}

void EmailFightListView::active() {
    hidePropPanel();
    // Each opening starts with all reports. This comes before the base page's active, so that rows
    // it asks for are not cut by the last filter.
    setFilter(ALL);
    EmailListPage::active();
}

void EmailFightListView::setFilter(Filter chosen) {
    _filter = chosen;
    // Counts on Filter running without gaps from FIGHTS to ALL, so that the former button loses
    // its highlight.
    for (int filter = FIGHTS; filter <= ALL; ++filter) cell(buttonOf(filter)).setVisible("img_hl", filter == chosen);
    // The caption is read from the chosen button, so the layout alone holds the filters' names.
    setText("btn_type", cell(buttonOf(chosen)).getText("lab_caption"));
}

bool EmailFightListView::admits(const BattleReportListVo& row) const {
    switch (_filter) {
        case FIGHTS:
            return row.isBattle();
        case SPYING:
            return row.isSpyType();
        case OTHERS:
            // Whatever is neither battle nor spying falls here, so these three cases together
            // leave no report out. LOCKED cuts across them.
            return !row.isBattle() && !row.isSpyType();
        case LOCKED:
            return row.lock == 1;
        // ALL ends up here, as would a filter added without a case of its own.
        default:
            return true;
    }
}

std::vector<MailLine> EmailFightListView::getLines() const {
    std::vector<MailLine> lines;
    for (const BattleReportListVo& row : model<EmailModel>().getBattleReports())
        if (admits(row)) lines.push_back(MailLine::ofReport(row));
    return lines;
}

void EmailFightListView::openMail(int id) {
    // A report that the model no longer holds opens nothing.
    if (const BattleReportListVo* row = model<EmailModel>().findBattleReport(id)) mailbox().openBattleReport(*row);
}

// Also those that the filter hides.
std::vector<int> EmailFightListView::getIdsToRead() const {
    std::vector<int> ids;
    for (const BattleReportListVo& row : model<EmailModel>().getBattleReports())
        if (row.isUnread()) ids.push_back(row.id);
    return ids;
}

}  // namespace corvanth
