/*
 * Runs the bar of buttons on the pages of single mails and reports. A page names its mail through
 * followMail or followReport, and from then on the kind and id lead to the row in the model, whose
 * state is read afresh each time. Clicks to lock, claim, delete or share only send requests. The
 * bar is redrawn when the update event reports a change to that row.
 */
#include "package/people/email/view/EmailLetterPage.h"

#include "config/Texts.h"
#include "core/utils/TimeUtil.h"
#include "package/common/global/model/KingData.h"
#include "package/common/items/widgets/Rewards.h"
#include "package/people/email/EmailController.h"
#include "package/people/email/model/MailBody.h"
#include "platform/widget/ListView.h"

namespace corvanth {
namespace {

using namespace EmailDefine;

constexpr int TEXT_CLAIM = 16021, TEXT_CLAIMED = 16022;

}  // namespace

void EmailLetterPage::bindAllEvents() {
    EmailPage::bindAllEvents();
    bindClick("btn_del", &EmailLetterPage::onBtnDel);
    bindClick("btn_attach", &EmailLetterPage::onBtnAttach);
    // Asks for the opposite of the row's state at the moment of the click. The star itself waits
    // for the update.
    bindClick("btn_collect", [this] { mailbox().CSLockMail(_kind, getRowState().isLocked ? UNLOCK : LOCK, _id); });
}

void EmailLetterPage::addAllGlobalEventHandler() {
    addGlobalEventHandler(Event::UpdateMail, &EmailLetterPage::onUpdateMail);
}

void EmailLetterPage::followMail(int kind, int id, bool hasAttachments) {
    _kind = kind;
    _id = id;
    _hasAttachments = hasAttachments;
    // Sharing is off until a page asks for it, so offerShare has to come after this call or its
    // button is hidden again.
    setVisible("btn_share", false);
    get<nx::ListView>("lv1").jumpToTop();
    // Reads the kind, the id and the attachment flag, which is why they are set first.
    refreshPanel();
}

// The result refers to the model's own row, not to a copy, so it should not be kept beyond the
// filling of the page.
const pt_battle_report_data& EmailLetterPage::followReport(int id) {
    const BattleReportListVo* row = model<EmailModel>().findBattleReport(id);
    if (!row) throw std::logic_error("report " + std::to_string(id) + " is not in the list");
    followMail(REPORT_BATTLE, id);
    return *row;
}

void EmailLetterPage::showAsShared() {
    for (Name button : {"btn_collect", "btn_del", "btn_share", "btn_attach"}) setVisible(button, false);
    get<nx::ListView>("lv1").jumpToTop();
}

void EmailLetterPage::offerShare(ReportType type) {
    setVisible("btn_share", true);
    bindClick("btn_share", [this, type] {
        if (!kingData().getHasGuild()) return confirm({.msg = lang(Texts::SHARING_NEEDS_GUILD)});
        // The type is fixed when the button is bound, but the id is read at the click.
        mailbox().CSReportShare(type, _id);
    });
}

// Mail rows are tried first, and battle reports only for their own kind. Reports have no gift and
// no answer, so those flags stay false. If no row is found, everything keeps its default, and the
// time of 0 tells onUpdateMail that the row is gone.
EmailLetterPage::RowState EmailLetterPage::getRowState() const {
    const EmailModel& mails = model<EmailModel>();
    if (const MsgListVo* row = mails.findMailRow(_kind, _id))
        return {row->lock == 1, row->hasGift(), row->dispose == 1, row->send_time};
    if (const BattleReportListVo* row = _kind == REPORT_BATTLE ? mails.findBattleReport(_id) : nullptr)
        return {.isLocked = row->lock == 1, .time = row->send_time};
    return {};
}

void EmailLetterPage::onUpdateMail(const MailChange& change) {
    const bool isListed = getRowState().time != 0;
    // A missing row closes the page on any change of its kind, even one that names other mails.
    if (change.type == _kind && !isListed) return closeUI();  // deleted while the line was down
    if (change.concerns(_kind, _id)) refreshPanel();
}

void EmailLetterPage::refreshPanel() {
    const RowState state = getRowState();
    setState("simg_star", state.isLocked);
    // The flag decides whether the button is there at all, the row whether it can be pressed.
    // After claiming it stays visible, disabled and with the other label.
    setVisible("btn_attach", _hasAttachments);
    setWidgetEnabled("btn_attach", state.hasGift);
    setText("btn_attach", lang(state.hasGift ? TEXT_CLAIM : TEXT_CLAIMED));
}

void EmailLetterPage::onBtnAttach() { mailbox().CSExtractMail(_kind, {_id}); }

void EmailLetterPage::onBtnDel() {
    const RowState state = getRowState();
    // An unclaimed gift blocks deletion, except in alliance mail. This is checked before the lock,
    // so a locked mail with a gift asks for the claim first.
    if (state.hasGift && _kind != MSG_UNION) return showTips(lang(Texts::CLAIM_ATTACHMENTS_FIRST));
    if (state.isLocked) return showTips(lang(Texts::MAIL_IS_LOCKED));
    confirm(lang(Texts::DELETE_SURE), [this] { mailbox().CSDeleteMail(_kind, {_id}); });
}

void EmailLetterPage::showLetterhead(std::string_view sender) {
    setTextOrHide("lab_des", sender);
    // The time comes from the row in the list, so the page must already follow its mail.
    setText("lab_time", TimeUtil::getTimeDescToMail(getRowState().time));
}

void EmailLetterPage::showAttachments(const std::vector<pt_item>& items) {
    // An empty list hides the frame, and the rows are still refilled so that none remain from
    // before.
    setVisible("wt_attachments", !items.empty());
    showList("lv_rewards", toItemGains(items), [](Cell row, const ItemGain& item) {
        showReward(row, item);
        row.setText("lab_rewardNum", item.num);
    });
}

void EmailLetterPage::showBody(const MailBody& body) {
    setText("lab_title", body.title);
    showLetterhead(body.sender);
    setText("rlab_content", body.text);
}

}  // namespace corvanth
