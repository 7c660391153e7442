/*
 * Shows an alliance notice whose attachment button has two uses: claiming, or leading to the
 * guild's science screen to donate. active settles which in _asksToDonate, and refreshPanel and
 * onBtnAttach both go by it, so caption and action agree.
 */
#include "package/people/email/view/guild/EmailGuildPosChangeNoticeView.h"

#include "core/GameMode.h"
#include "core/managers/UIManager.h"
#include "package/land/scene/SceneController.h"
#include "package/people/email/EmailController.h"
#include "package/people/email/model/MailBody.h"
#include "package/people/guild/GuildController.h"
#include "platform/widget/Widgets.h"

namespace corvanth {
namespace {

constexpr int TEXT_DONATE = 514021;

}  // namespace

void EmailGuildPosChangeNoticeView::bindAllEvents() {
    EmailLetterPage::bindAllEvents();
    bindEvent("rlab_content", &nx::Label::ElementClicked, [this](const std::string& value) {
        // closeForMap is handed over as a callback. Here it also closes the alliance list and the
        // hub, which screensBelow names.
        EmailController::handleEmailTouchEvent(value, [this] { closeForMap(); });
    });
}

void EmailGuildPosChangeNoticeView::active(const UnionMsgVo& mail) {
    const bool isAboutDonations = mail.tid == MAIL::GUILD_DONATION;
    // A donation mail that brings attachments is one to claim from, not a call to donate.
    _asksToDonate = isAboutDonations && mail.attach_list.empty();
    followMail(EmailDefine::MSG_UNION, mail.id, !mail.attach_list.empty());

    const MailBody body = MailBody::of(mail);
    showBody(body);
    // A donation mail's attachments are not listed, though the button can still claim them.
    showAttachments(isAboutDonations ? std::vector<pt_item>() : mail.attach_list);
    setVisible("btn_place", body.place.has_value());
    // Bound anew for each mail with its own place. value() throws when there is none, so the
    // button has to be hidden then.
    bindClick("btn_place", [place = body.place] {
        Game->UI.closeAllDialogOpenUI();
        ctrl<SceneController>().gotoTilePoint(place.value(), true);
    });
}

void EmailGuildPosChangeNoticeView::refreshPanel() {
    EmailLetterPage::refreshPanel();
    setVisible("btn_attach", _asksToDonate || (_hasAttachments && getRowState().hasGift));
    setWidgetEnabled("btn_attach", true);
    if (_asksToDonate) setText("btn_attach", lang(TEXT_DONATE));
}

void EmailGuildPosChangeNoticeView::onBtnAttach() {
    if (!_asksToDonate) return EmailLetterPage::onBtnAttach();
    ctrl<GuildController>().openGuildScienceView();
    closeUI();
}

}  // namespace corvanth
