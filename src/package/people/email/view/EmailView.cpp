/*
 * Draws the hub's tiles, one for each kind from 1 to KIND_COUNT. initUI sets their pictures,
 * captions and clicks, while refreshPanel sets what depends on the mailbox, on opening and at both
 * mail events. Both find a tile through tileOf, so the layout's names must agree with it.
 */
#include "package/people/email/view/EmailView.h"

#include "config/Texts.h"
#include "core/utils/PathUtil.h"
#include "package/people/email/EmailController.h"

namespace corvanth {
namespace {

using namespace EmailDefine;

constexpr int TEXT_NO_REPORTS = 16018;
// The text ids follow the order of the kinds: kind 1 has 16009 and kind 3 has 16011.
constexpr int TEXT_FIRST_KIND = 16009, TILES_A_GROUP = 4;
constexpr float CONTENT_PADDING = 16;

// Relies on the reports being numbered after all the other kinds.
bool isReport(int kind) { return kind >= REPORT_BATTLE; }

}  // namespace

void EmailView::addAllGlobalEventHandler() {
    addGlobalEventHandler(Event::UpdateMail, &EmailView::refreshPanel);
    addGlobalEventHandler(Event::UpdateMailCounts, &EmailView::refreshPanel);
}

Cell EmailView::tileOf(int kind) const {
    // Kinds 1 to 4 give wt_item1 to wt_item4, and kind 5 starts again at wt_item1. Kinds four
    // apart must therefore lie in different groups, or they would share a tile.
    return cell(isReport(kind) ? "wt_report" : "wt_msg")
        .cell("wt_item" + std::to_string((kind - 1) % TILES_A_GROUP + 1));
}

void EmailView::initUI() {
    FullScreenViewMaster::initUI();
    setTitle("com_titlename_mail_pictxt.png");
    setTitleDes(PathUtil::getJpgPath("email_titlebg"));
    // The room below takes the banner's scaled height less the padding: 200 at a scale of 1.5
    // leaves 284.
    const nx::Widget& banner = get("fullScreen_img_titleDes");  // it grows with the screen's width
    get("wt_bannerRoom").setHeight(banner.getHeight() * banner.getScaleY() - CONTENT_PADDING);
    for (int kind = 1; kind <= KIND_COUNT; ++kind) {
        const Cell tile = tileOf(kind);
        tile.setImage("img_icon", "email_kind_" + std::to_string(kind) + ".png");
        tile.setText("lab_title", lang(TEXT_FIRST_KIND + kind - 1));
        // Written here once; refreshPanel merely shows it while the kind has no mail.
        tile.setText("lab_subtitle", lang(isReport(kind) ? TEXT_NO_REPORTS : Texts::NO_MAIL));
        tile.bindClick([kind] { ctrl<EmailController>().openMailList(kind); });
    }
}

void EmailView::refreshPanel() {
    const EmailController& mailbox = ctrl<EmailController>();
    for (int kind = 1; kind <= KIND_COUNT; ++kind) {
        const Cell tile = tileOf(kind);
        const int unread = mailbox.getUnreadNum(kind);
        tile.setVisible("img_tag", unread != 0);
        tile.setText("lab_num", unread);
        tile.setVisible("lab_subtitle", !mailbox.hasMail(kind));
        tile.setVisible("img_arrow", mailbox.hasMail(kind));
    }
}

}  // namespace corvanth
