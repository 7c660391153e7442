/*
 * Draws gathering reports and stronghold stays as entries of one list. The ids come from the model
 * in its own order, and each is looked up again when its cell is drawn. The place then decides the
 * layout: a stay shows its begin, end and duration with all gains listed below, while a harvest
 * shows its first gain in the head and only the others below.
 */
#include "package/people/email/view/reports/EmailResReportView.h"

#include "config/ConfigManager.h"
#include "config/Texts.h"
#include "config/rows/ItemRows.h"
#include "core/GameMode.h"
#include "core/utils/PathUtil.h"
#include "core/utils/TimeUtil.h"
#include "package/people/email/model/EmailModel.h"
#include "package/people/email/model/MapLink.h"

namespace corvanth {
namespace {

using namespace EmailDefine;

constexpr int TEXT_NO_GAIN = 10347;

struct Yield {
    int text, icon;
};
// yieldOf uses the distance from GUILD_WOOD or RES_WOOD as the index, so the order here must match
// both runs of place constants. A distance of 2 picks the stone field.
constexpr Yield YIELDS[] = {{Texts::WOOD_FIELD, 110101},
                            {Texts::FOOD_FIELD, 110201},
                            {Texts::STONE_FIELD, 110301},
                            {Texts::IRON_FIELD, 110401},
                            {Texts::COIN_FIELD, 100501}};

// A place in neither run gets index 0, the wood entry, so the lookup stays inside the table.
const Yield& yieldOf(int place) {
    return YIELDS[isGuildResource(place) ? place - GUILD_WOOD : isResourceTile(place) ? place - RES_WOOD : 0];
}

// Only the first item decides: if its number is 0, the report counts as having no gains, whatever
// follows.
bool hasGains(const ResReportVo& report) { return !report.item_list.empty() && report.item_list.front().num > 0; }

std::string amountText(int amount) { return amount > 0 ? "+" + std::to_string(amount) : "0"; }

// An item id that the config doesn't have hides the whole line.
void showGain(Cell line, const pt_item& gain) {
    const ItemRow* item = Game->Config.getConfig<ItemRow>().find(gain.tid);
    line.root().setVisible(item);
    if (!item) return;
    line.setImage("img_icon", PathUtil::getItemIconPath(item->icon));
    line.setText("lab_name", (item->displayStr ? lang(item->displayStr) : Markup()) + lang(item->name1));
    line.setText("lab_num", amountText(gain.num));
}

void showHarvest(Cell entry, const ResReportVo& report) {
    const Yield& yield = yieldOf(report.subtype);
    // Without gains, or with an item unknown to the config, the head falls back to the icon of the
    // place and an amount of 0.
    const ItemRow* item = hasGains(report) ? Game->Config.getConfig<ItemRow>().find(report.item_list[0].tid) : nullptr;
    entry.setImage("img_main", PathUtil::getItemIconPath(item ? item->icon : yield.icon));
    entry.setText("lab_res", lang(yield.text));
    entry.setText("lab_amount", amountText(item ? +report.item_list[0].num : 0));
}

void showStay(Cell entry, const ResReportVo& report) {
    entry.setImage("img_main", "email_stronghold.png");
    entry.setText("wt_begin/lab_value", TimeUtil::getTimeDescToMail(report.begin_time));
    entry.setText("wt_end/lab_value", TimeUtil::getTimeDescToMail(report.end_time));
    entry.setText("wt_held/lab_value", TimeUtil::getRemainTime3(report.end_time - report.begin_time));
}

}  // namespace

// The minimum is ignored because every report is taken at once.
std::vector<int> EmailResReportView::firstShown(std::size_t) const {
    std::vector<int> ids;
    for (const ResReportVo& report : model<EmailModel>().getResReports()) ids.push_back(report.id);
    return ids;
}

void EmailResReportView::refreshPanel() {
    showCells("lv1", static_cast<int>(_shown.size()), [this](Cell entry, int index) {
        if (index >= std::ssize(_shown)) return;
        if (const ResReportVo* report = model<EmailModel>().findResReport(_shown[index])) showEntry(entry, *report);
    });
}

void EmailResReportView::showEntry(Cell entry, const ResReportVo& report) {
    const int place = report.subtype;
    const bool isStay = place == STRONG_HOLD;
    // The range check keeps the place within the part of MAP_NAME from RES_WOOD to CITY; other
    // places have an empty name.
    const Markup name = place >= RES_WOOD && place <= CITY ? lang(MAP_NAME[place]) : Markup();
    const Markup level(lang(Texts::LEVEL) + " " + std::to_string(report.lvl.value()));
    // A guild resource shows its name where the others show their level, so lab_place is hidden
    // for it to avoid naming it twice.
    entry.setText("lab_lv", isGuildResource(place) ? name : level);
    entry.setTextOrHide("lab_place", isGuildResource(place) ? Markup() : name);
    entry.setText("lab_time", TimeUtil::getTimeDescToMail(report.send_time));
    showMapLinks(entry, "rlab_pos", MapLink::to({report.x, report.y}));

    entry.setVisible("wt_harvest", !isStay);
    entry.setVisible("wt_stay", isStay);
    isStay ? showStay(entry, report) : showHarvest(entry, report);

    // The first gain of a harvest stands in its head.
    const auto gains =
        hasGains(report) ? std::span(report.item_list).subspan(isStay ? 0 : 1) : std::span<const pt_item>();
    // A harvest of three items has two lines here, one of a single item has none. hasGains has to
    // be asked before the list is cut, since an offset of 1 into an empty span is undefined.
    entry.setVisible("lv_gains", !gains.empty());
    entry.showList("lv_gains", gains, showGain);
    // Only a stay needs this text, as a harvest without gains already shows 0 in its head.
    entry.setTextOrHide("lab_noGain", isStay && gains.empty() ? lang(TEXT_NO_GAIN) : Markup());
}

}  // namespace corvanth
