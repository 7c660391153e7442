/*
 * Runs a list of mails of one kind, with a mode for choosing and deleting several at once. Opening
 * the page, switching the mode and changes from the server all end in refresh, which fetches the
 * lines anew, drops the choice and redraws the bar and the rows. Claiming, deleting and loading
 * more only send requests, and their results come back through the update event. The rows and
 * their click handlers work on _lines and _chosen, so these are set before anything is drawn.
 */
#include "package/people/email/view/EmailListPage.h"

#include "config/Effects.h"
#include "config/Texts.h"
#include "core/GameMode.h"
#include "core/utils/UIUtil.h"
#include "package/people/email/EmailController.h"
#include "platform/widget/ListView.h"

namespace corvanth {
namespace {

constexpr int TEXT_ALL = 16001, TEXT_NONE = 16002, TEXT_DELETE_CHOSEN = 16004;
constexpr float MARK_GLOW = 0.6f;

void showMark(Cell item, Cell::Name mark, bool isShown, int effect) {
    item.setVisible(mark, isShown);
    if (isShown) Game->UIUtil.addEffect(&item.get(mark), effect, {.scale = MARK_GLOW});
}

// Cut where the row has no more room.
void showSubtitle(Cell item, const Markup& subtitle) {
    // The label's width is read below, so the row must be laid out with its present contents
    // first.
    item.root().relayout();
    const auto& label = item.get<nx::Label>("rlab_subtitle");
    const float signs = label.getWidth() / label.getFontSize();
    // The limit counts two for each sign as wide as the font size: a width of 300 at size 20 holds
    // 15 signs and gives 30.
    item.setText("rlab_subtitle", ChatUtil::GetShortName(subtitle, static_cast<int>(2 * signs)));
}

}  // namespace

void EmailListPage::bindAllEvents() {
    EmailPage::bindAllEvents();
    bindClick("btn_attach", [this] { mailbox().CSExtractMail(_kind, getIdsToRead()); });
    bindClick("btn_manage", [this] { setManaging(true); });
    bindClick("btn_cancel", [this] { setManaging(false); });
    bindClick("btn_del", &EmailListPage::onBtnDel);
    bindClick("cb_del", &EmailListPage::onCBSelect);
}

void EmailListPage::addAllGlobalEventHandler() {
    addGlobalEventHandler(Event::UpdateMail, &EmailListPage::onUpdateMail);
}

void EmailListPage::initUI() {
    EmailPage::initUI();
    setTitle(_titlePicture);
    // An index behind the last line is the row that loads more. This test must match the one in
    // showRows, or a cell would be filled with the wrong layout.
    get<nx::ListView>("lv1").setItemKinds(
        [this](int index) { return index < std::ssize(_lines) ? "wt_item" : "wt_more"; });
}

void EmailListPage::active() {
    setManaging(false);
    get<nx::ListView>("lv1").jumpToTop();
}

void EmailListPage::onUpdateMail(const MailChange& change) {
    if (change.type != _kind) return;
    // Once no mail of this kind is left in the model, there is nothing to list and the page
    // closes.
    if (model<EmailModel>().getLoadedNum(_kind) == 0) return closeUI();
    const auto every = [](const MailLine&) { return true; };
    // The ids are taken before and after the lines are replaced, because keepInSight compares the
    // two. It runs before refresh redraws the rows.
    const std::vector<int> before = idsOf(every);
    _lines = getLines();
    keepInSight(before, idsOf(every));
    refresh();
}

void EmailListPage::setManaging(bool isManaging) {
    _isManaging = isManaging;
    refresh();
}

void EmailListPage::refresh() {
    _lines = getLines();
    _chosen.clear();
    // Unchecked before refreshBottom, which picks the label of the box by its state.
    setChecked("cb_del", false);
    refreshBottom();
    showRows();
}

void EmailListPage::showRows() {
    const int mails = static_cast<int>(_lines.size());
    // If the server has more mail, one cell is added: 20 lines make 21 cells, and a click on index
    // 20 requests the next ones.
    showCells("lv1", mails + mailbox().hasMoreMail(_kind), [this](Cell item, int index) {
        if (index < std::ssize(_lines)) return refreshItem(item, _lines[index]);
        item.bindClick([this] { mailbox().CSRequestMailList(_kind); });
    });
    // A kind without mail does not open: with none loaded it is still on its way.
    setEmptyText("lv1", model<EmailModel>().getLoadedNum(_kind) > 0 ? lang(Texts::NO_MAIL) : Markup());
}

void EmailListPage::refreshItem(Cell item, const MailLine& line) {
    // The handlers below keep the id by value, since `line` refers into _lines, which the next
    // refresh replaces.
    const int id = line.id;
    item.setImage("img_bg", line.isUnread || line.unreadNum > 0 ? "kit/row-on" : "kit/row");
    item.setImage("img_icon", line.icon);
    item.setGray("img_icon", line.isGrey);
    item.setVisible("img_reddot", line.isUnread);
    item.setVisible("img_unreadnum", line.unreadNum > 0);
    item.setText("lab_num", line.unreadNum);
    item.setText("rlab_title", line.title);
    item.setText("lab_time", line.time);
    showMark(item, "img_star", line.isLocked, Effects::MAIL_STAR);
    showMark(item, "img_gift", line.hasGift, Effects::MAIL_GIFT);
    item.setVisible("cb_select", _isManaging);
    item.setChecked("cb_select", _chosen.contains(id));
    // Comes after the marks and the check box, whose visibility can change the room left for the
    // subtitle.
    showSubtitle(item, line.subtitle);

    item.bindClick([this, id] { openMail(id); });
    item.bindClick("img_gift", [this, id] { mailbox().CSExtractMail(_kind, {id}); });
    item.bindClick("cb_select", [this, id] {
        // Toggles the choice: erase returns 0 if the id was not chosen, and only then is it
        // inserted.
        if (!_chosen.erase(id)) _chosen.insert(id);
    });
}

void EmailListPage::refreshBottom() {
    setState("sc_bottom", _isManaging);
    setVisible("btn_attach", offersReadAll());
    // The label names what the next click will do, so a checked box offers to choose none.
    setText("lab3", lang(isChecked("cb_del") ? TEXT_NONE : TEXT_ALL));
}

// The count comes from the mailbox, not from the lines shown here.
bool EmailListPage::offersReadAll() const { return mailbox().getUnreadNum(_kind) != 0; }

std::vector<int> EmailListPage::getIdsToRead() const {
    return idsOf([](const MailLine& line) { return line.isUnread; });
}

// Keeps the order of the list. The filter is a plain function pointer, so a lambda passed here
// cannot capture anything.
std::vector<int> EmailListPage::idsOf(bool (*isWanted)(const MailLine&)) const {
    std::vector<int> ids;
    for (const MailLine& line : _lines)
        if (isWanted(line)) ids.push_back(line.id);
    return ids;
}

// Chooses the lines loaded so far, not mail that is still to be fetched. It redraws without
// refresh, which would clear both the box and the choice again.
void EmailListPage::onCBSelect() {
    _chosen.clear();
    if (isChecked("cb_del"))
        for (const MailLine& line : _lines) _chosen.insert(line.id);
    refreshBottom();
    showRows();
}

void EmailListPage::onBtnDel() {
    std::vector<int> ids;
    // Walking the lines instead of the set sends the ids in the order of the list, and only those
    // still in it.
    for (const MailLine& line : _lines)
        if (_chosen.contains(line.id)) ids.push_back(line.id);
    askToDelete(std::move(ids), lang(TEXT_DELETE_CHOSEN));
}

void EmailListPage::askToDelete(std::vector<int> ids, std::string question) {
    // With nothing chosen no question is asked.
    if (ids.empty()) return;
    // The ids move into the handler, so the answer applies to the mails chosen when the question
    // was put. The page leaves the choosing mode right after sending, and the rows go when the
    // update arrives.
    confirm(std::move(question), [this, ids = std::move(ids)] {
        mailbox().CSDeleteMail(_kind, ids);
        setManaging(false);
    });
}

}  // namespace corvanth
