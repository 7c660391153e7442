/*
 * Shows the guild's battle records, which WarModel holds and GuildController asks for page by
 * page. Reaching the end of the list asks for the next page, and the update event redraws the list
 * from the model. The model's records are cleared at opening and closing, so this view is their
 * only time of use here.
 */
#include "package/wars/war/view/WarRecordView.h"

#include "core/events/GuildEvents.h"
#include "core/events/WarEvents.h"
#include "core/utils/ColorUtil.h"
#include "core/utils/FitList.h"
#include "package/common/global/model/KingData.h"
#include "package/people/guild/GuildController.h"
#include "package/wars/war/model/WarModel.h"
#include "platform/widget/Widgets.h"

namespace corvanth {
namespace {

constexpr int TEXT_TIMES = 28063;
constexpr float LEAST_HEIGHT = 168, MOST_HEIGHT = 872;  // one record, and five

void showLord(Cell side, const std::string& guildTitle, const std::string& name, const std::string& icon, bool won) {
    // A lord without a guild gets no empty brackets; the title ABC shows as [ABC].
    side.setText("lab_guild", guildTitle.empty() ? "" : "[" + guildTitle + "]");
    side.setText("lab_name", name);
    side.setImage("img_head", icon);
    side.setImage("img_result", won ? "win.png" : "failed.png");
}

void showRecord(Cell row, const WarRecordVo& record) {
    // The result is seen from the member's side, so the enemy's block gets the opposite one.
    const bool won = record.isWin();
    showLord(row.cell("wt_ours"), kingData().guild.guildTitle, record.getMemberName(), record.getMemberIcon(), won);
    showLord(row.cell("wt_theirs"), record.getEnemyGuldName(), record.getEnemyName(), record.getEnemyIcon(), !won);
    row.setImage("img_kind", record.isAttack() ? "attack_pictxt.png" : "defense_pictxt2.png");
    row.setImage("img_kindArrow", record.isAttack() ? "attackArrow2.png" : "defenseArrow2.png");
    row.setImage("img_outcome", won ? "attackwin.png" : "battleFailed.png");
    for (const Cell::Name arrow : {"img_arrow1", "img_arrow2"}) {
        row.setImage(arrow, won ? "winArrow.png" : "failedarrow.png");
        // The arrow keeps its direction for an attack won or a defence lost, and is mirrored for
        // an attack lost or a defence won.
        row.get(arrow).setScale(record.isAttack() == won ? 1 : -1, 1);
    }
    const int battles = record.getBattleCount();
    // A count is worth showing from two battles on; a single one leaves the label hidden.
    row.setTextOrHide("lab_count", battles > 1 ? lang(TEXT_TIMES, battles) : Markup());
    row.setTextColor("lab_count", won ? ColorUtil::YELLOW : ColorUtil::GRAY);
    row.setText("lab_age", record.getBattleTime());
}

}  // namespace

void WarRecordView::bindAllEvents() {
    bindClick("btn_close", &WarRecordView::closeUI);
    bindEvent("lv_record", &nx::ListView::ReachedEnd,
              [] { ctrl<GuildController>().reqWarRecord(GuildController::NEXT_PAGE); });
}

void WarRecordView::addAllGlobalEventHandler() {
    addGlobalEventHandler(Event::UPDATE_GUILD_WAR_RECORD, &WarRecordView::refresh);
    addGlobalEventHandler(Event::GuildQuitSuccess, &WarRecordView::closeUI);
}

void WarRecordView::active() {
    model<WarModel>().clearRecord();  // a page may have come after the last closing
    ctrl<GuildController>().reqWarRecord(GuildController::FIRST_PAGE);
    // Drawing the cleared list at once removes the old rows before the first page comes.
    refresh();
}

void WarRecordView::deactive() {
    model<WarModel>().clearRecord();
    ctrl<GuildController>().reqWarRecord(GuildController::NO_MORE_PAGES);
}

void WarRecordView::refresh() {
    showList("lv_record", model<WarModel>().getWarRecord(), showRecord);
    // The height depends on the rows, so it is fitted after they are filled.
    fitListHeight(*this, "lv_record", LEAST_HEIGHT, MOST_HEIGHT);
}

}  // namespace corvanth
