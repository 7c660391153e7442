/*
 * Fills the pair of hero slots and the resource grid, and formats percentages, for both the fight
 * and the spy reports. The callers pass the cell that holds the elements, and choose how amounts
 * are written and whether empty slots stay visible.
 */
#include "package/people/email/view/reports/ReportWidgets.h"

#include <algorithm>

#include "config/Texts.h"
#include "config/rows/HeroRows.h"
#include "core/utils/BonusText.h"
#include "core/utils/Common.h"
#include "core/utils/PathUtil.h"
#include "package/goods/hero/HeroController.h"
#include "package/goods/hero/widgets/HeroWidgets.h"
#include "protocol/MailProtocol.h"

namespace corvanth {
namespace {

constexpr int MAIN_GENERAL = 1, VICE_GENERAL = 2;
constexpr int TEXT_WOOD = 4105;  // food, stone and iron follow

void showReportHero(Cell slot, const pt_troop_hero_data& entry) {
    showHeroHead(slot.cell("wt_hero"), entry.id, entry.lvl, HeroController::stepToStar(entry.step));
    slot.setVisible("img_posbg", entry.type == MAIN_GENERAL || entry.type == VICE_GENERAL);
    slot.setImage("img_posbg", entry.type == MAIN_GENERAL ? "com_hero_type.png" : "com_vice_hero_type.png");
    slot.setText("lab_pos",
                 Common::stringInsert(lang(entry.type == MAIN_GENERAL ? Texts::MAIN_HERO : Texts::DEPUTY), "\n"));
    // The entry is captured by copy, because the list it comes from is a parameter of
    // showReportHeroes and is gone by the time of a tap.
    slot.bindClick("wt_filled", [entry] {
        HeroVo hero;
        hero.parseTroopHeroInfo(entry);
        ctrl<HeroController>().showHeroInfoByInfo(hero);
    });
}

}  // namespace

std::string percentText(int hundredths) { return twoDecimalPercent(hundredths / 100.0); }

// Sorts its own copy, so the caller's list keeps its order. The main general, type 1, comes before
// the vice general, type 2, and equal types stay as they were. There are two slots, so a third
// hero is not shown.
void showReportHeroes(Cell pair, std::vector<pt_troop_hero_data> heroes, bool showsEmptySlots) {
    std::ranges::stable_sort(heroes, {}, &pt_troop_hero_data::type);
    std::size_t index = 0;
    for (Cell::Name name : {"wt_slot1", "wt_slot2"}) {
        const Cell slot = pair.cell(name);
        const bool isFilled = index < heroes.size();
        pair.setVisible(name, isFilled || showsEmptySlots);
        slot.setVisible("wt_filled", isFilled);
        slot.setVisible("img_empty", !isFilled);
        if (isFilled) showReportHero(slot, heroes[index]);
        ++index;
    }
}

void showReportResources(Cell grid, const pt_report_resource_data& amounts, std::string (*format)(std::int64_t)) {
    // The order must match both the MoneyType values from 1 on and the run of text ids. Wood at
    // index 0 gets type 1 and text 4105, iron at index 3 gets type 4 and text 4108.
    const std::array<int, 4> inOrder{amounts.wood, amounts.food, amounts.stone, amounts.iron};
    grid.showList("lv_resources", inOrder, [format](Cell resource, int amount, int index) {
        resource.setImage("img_icon", PathUtil::getMoneyIcon(static_cast<MoneyType>(index + 1)));
        resource.setText("lab_name", lang(TEXT_WOOD + index));
        resource.setText("lab_num", format(amount));
    });
}

}  // namespace corvanth
