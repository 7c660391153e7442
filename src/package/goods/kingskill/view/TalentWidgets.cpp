/*
 * Holds the drawing that the talent views share, so that page tabs, talents and levels look the
 * same in each of them. The functions keep no state: the caller passes the cell to fill and, for
 * taps and answers, the callback to run.
 */
#include "package/goods/kingskill/view/TalentWidgets.h"

#include "config/Lang.h"
#include "config/Texts.h"
#include "core/utils/PathUtil.h"

namespace corvanth {

void showTalentPages(Cell in, int chosen, std::function<void(int)> onTap) {
    in.showList("lv_pages", model<KingSkillModel>().getKingSkillPageList(), [=](Cell c, const KingSkillVo& page) {
        c.setState("wt_tab", page.getID() == chosen ? 0 : 1);
        // A locked page shows the lock in place of its name.
        c.setText("wt_tab", page.getKingSkillIsLocking() ? Markup() : lang(page.getCfg().name));
        c.setVisible("img_lock", page.getKingSkillIsLocking());
        // The callback and the id are copied, as both are needed at the tap, when the page
        // reference may be gone.
        c.bindClick("btn_up", [onTap, id = page.getID()] { onTap(id); });
    });
}

// Only builds the message; the caller passes it to confirm, and onVip runs if the player agrees.
TipsMessage explainLock(int page, std::function<void()> onVip) {
    constexpr int TEXT_UNLOCKS_WITH = 8219;
    const TalentPageRow& row = talentPage(page).getCfg();
    return {.msg = lang(TEXT_UNLOCKS_WITH, row.main_city_lvl, row.vip, page),
            .okCallBack = std::move(onVip),
            .okLabel = lang(Texts::NOBILITY)};
}

void showTalent(Cell cell, const TalentRow& talent, bool isGray) {
    cell.setText("lab_name", lang(talent.name));
    cell.setImage("img_icon", PathUtil::getKingSkillIcon(talent.icon));
    cell.setGray("img_icon", isGray);
}

void showTalentLevel(Cell cell, const KingSkillVo& page, const TalentRow& talent, std::string_view separator) {
    const std::string level = std::to_string(page.getActivateSkillCurLevel(talent.key));
    cell.setText("lab_level", level + std::string(separator) + std::to_string(talent.level));
    // The level reads as current, separator, highest, such as 3/5, and the mark appears once both
    // are equal.
    cell.setVisible("img_max", page.isAtHighest(talent));
}

}  // namespace corvanth
