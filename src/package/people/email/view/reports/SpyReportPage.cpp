/*
 * Shows a spy report as one list: a head cell followed by the rows that getSpyRows makes from the
 * report. Each row's kind picks both the item template and the way showRow fills it. The outcome,
 * read from the mail template's extra_param, decides title, banner, position line and sharing. The
 * own and the shared screen differ only in what they do before calling showReport, which keeps
 * report and rows as members for the list's callbacks.
 */
#include "package/people/email/view/reports/SpyReportPage.h"

#include "config/ConfigManager.h"
#include "config/Param.h"
#include "config/Params.h"
#include "config/rows/ArmyRows.h"
#include "config/rows/MailRows.h"
#include "core/GameMode.h"
#include "core/utils/Common.h"
#include "core/utils/PathUtil.h"
#include "core/utils/TimeUtil.h"
#include "package/common/global/model/GameData.h"
#include "package/common/global/model/KingData.h"
#include "package/land/army/widgets/SoldierWidgets.h"
#include "package/people/email/EmailController.h"
#include "package/people/email/model/MapLink.h"
#include "package/people/email/view/reports/ReportWidgets.h"
#include "platform/widget/ListView.h"

namespace corvanth {
namespace {

using namespace EmailDefine;
using Kind = SpyRow::Kind;

constexpr int TEXT_IS_OLD = 16026, TEXT_OWN_PLACE = 16043;
// By SpyRow::Kind.
constexpr std::array TEMPLATES{"item_flag", "item_subarmy", "item_res",  "item_email1", "item_def",  "item_title",
                               "item_hero", "item_army",    "item_tech", "item_blank",  "item_empty"};

const MailRow& templateOf(const SpyReportShareVo& report) { return Game->Config.getConfig<MailRow>(report.tid); }

// In these two outcomes the reader was the target, so the head names his own place and the report
// can't be shared.
bool wasSpiedOn(int outcome) { return outcome == CITY_SPIED_ON || outcome == TROOPS_SPIED_ON; }

// An empty result means there is no picture and showTitle has to write the title as text. That is
// the case for a failed attempt on anything but a city, and for outcomes not named here.
std::string_view titlePicture(int outcome, int place) {
    if (wasSpiedOn(outcome)) return "com_titleName_mail1_pictxt.png";
    if (outcome != SPY_SUCCEEDED) return outcome == SPY_FAILED && place == CITY ? "com_titleName_mail4_pictxt.png" : "";
    return place == CITY             ? "com_titleName_mail3_pictxt.png"
           : place == STRONG_HOLD    ? "com_titleName_mail6_pictxt.png"
           : place == GUILD_FORTRESS ? "com_titlename_mail12_pictxt.png"
                                     : "com_titleName_mail7_pictxt.png";
}

void showSoldier(Cell cell, const pt_spy_army_data& troop) {
    showSoldierTile(cell.cell("wt_soldier"), troop.id);
    cell.setText("lab_name", lang(Game->Config.getConfig<SoldierRow>(troop.id).name));
    cell.setText("lab_num", troop.num.value());
}

// A row has two halves, and the right or left one may be empty. It then shows a dash and no
// number.
void showScience(Cell cell, const std::optional<pt_attr>& science) {
    cell.setText("lab_name", science ? kingData().getAttrName(science->type) : Markup("——————"));
    cell.setTextOrHide("lab_num", science ? "+" + percentText(science->value) : "");
}

}  // namespace

void SpyReportPage::showReport(SpyReportShareVo report, bool isOld) {
    auto& list = get<nx::ListView>("lv1");
    // The list is emptied before _rows changes, because the callback for the item kinds looks rows
    // up by index. Items left from a longer report could otherwise ask for rows that no longer
    // exist.
    list.setItemCount(0);
    _report = std::move(report);
    _rows = getSpyRows(_report);
    showTitle();
    // Item 0 is the head, so item 3 belongs to row 2. The kind serves as index into TEMPLATES;
    // at() throws for a kind that has no entry there.
    list.setItemKinds([this](int index) {
        return index == 0 ? "item_head" : TEMPLATES.at(static_cast<std::size_t>(_rows.at(index - 1).kind));
    });
    // One more than the rows, for the head: six rows make seven items.
    showCells("lv1", static_cast<int>(_rows.size()) + 1, [this, isOld](Cell item, int index) {
        index == 0 ? showHead(item, isOld) : showRow(item, _rows.at(index - 1));
    });
}

// Sets both the picture and the text each time, one of them hidden or empty, so nothing of an
// earlier title remains beside the new one.
void SpyReportPage::showTitle() {
    const MailRow& mail = templateOf(_report);
    const std::string_view picture = titlePicture(mail.extra_param, _report.map_type);
    setVisible("fullScreen_img_titleName_pictxt", !picture.empty());
    if (!picture.empty()) setTitle(picture);
    setText("lab_title", picture.empty() ? mail.content_title : "");
}

void SpyReportPage::showHead(Cell head, bool isOld) {
    const MailRow& mail = templateOf(_report);
    head.setImage("img_banner", mail.extra_param == SPY_SUCCEEDED ? "email_spy_found.png" : "email_spy_missed.png");
    head.setText("lab_des", mail.sender);
    head.setText("lab_time", TimeUtil::getTimeDescToMail(_report.send_time));
    head.setImage("img_head", PathUtil::getHeadIcon(1));
    head.setText("lab_name", _report.name);

    const Markup link = MapLink::to({_report.pos_x, _report.pos_y});
    // The target of spying sees the name of his place with the link, other outcomes show the link
    // alone, and an extra_param of 0 shows no position.
    showMapLinks(head, "rlab_pos",
                 wasSpiedOn(mail.extra_param) ? lang(TEXT_OWN_PLACE, EmailController::toMapName(_report.map_type), link)
                 : mail.extra_param != 0      ? link
                                              : Markup());
    head.setText("rlab_content",
                 EmailController::getDes_SpyContentTitle(_report) + (isOld ? "<br/>" + lang(TEXT_IS_OLD) : ""));
}

void SpyReportPage::showRow(Cell item, const SpyRow& row) const {
    switch (row.kind) {
        case Kind::Resources:
            // The lambda captures nothing, so it converts to the plain function pointer that
            // showReportResources takes.
            return showReportResources(item, _report.resource_res,
                                       [](std::int64_t amount) { return Common::getMoneyUnit(amount); });
        case Kind::Heroes:
            // Unlike in a fight report, slots without a hero are hidden.
            return showReportHeroes(item, row.heroes, false);
        case Kind::Soldiers:
            return item.showList("lv_soldiers", row.soldiers, showSoldier);
        case Kind::Science:
            showScience(item.cell("wt_left"), row.sciences[0]);
            return showScience(item.cell("wt_right"), row.sciences[1]);
        case Kind::Spacer:
        case Kind::NoBody:
            return;
        // Fills the value and then falls through for the text, so it must stay directly above
        // default. Kinds without a case of their own get the text only.
        case Kind::Value:
            item.setText("lab_value", row.value);
            [[fallthrough]];
        default:
            item.setText("rlab_text", row.text);
    }
}

void EmailSpyView::active(const SpyReportVo& report) {
    SpyReportShareVo whole = report.withRow(followReport(report.id));
    const int outcome = templateOf(whole).extra_param;
    // A failed attempt and a report of being spied on are not offered for sharing.
    if (outcome != SPY_FAILED && !wasSpiedOn(outcome)) offerShare(SPY_REPORT);
    // Worked out before the report is moved into showReport, as send_time is read from it. An age
    // equal to the limit already counts as old.
    const std::int64_t age = gameData().getServerTime() - whole.send_time;
    showReport(std::move(whole), age >= static_cast<int>(Game->Config.getSystemParam(Params::SPY_REPORT_OLD_SECONDS)));
}

void EmailSpyShareView::active(const SpyReportShareVo& report) {
    showAsShared();
    // A shared report is passed as not old, so it never carries the note on its age.
    showReport(report, false);
}

}  // namespace corvanth
