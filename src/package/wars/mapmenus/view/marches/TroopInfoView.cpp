/*
 * Lists the troops of a march with their survivors and wounded. It goes through them twice,
 * because every section has to know whether any troop at all has wounded.
 */
#include "package/wars/mapmenus/view/marches/TroopInfoView.h"

#include "core/utils/FitList.h"
#include "package/land/world/model/vo/TroopVo.h"
#include "package/wars/mapmenus/widgets/TroopWidgets.h"

namespace corvanth {

void TroopInfoView::bindAllEvents() { bindClick("btn_close", &TroopInfoView::closeUI); }

void TroopInfoView::active(std::span<const TroopVo> troops) {
    constexpr int TEXT_TOTAL = 10031;
    int survivors = 0, wounded = 0;
    for (const TroopVo& troop : troops) {
        survivors += troop.getSurviveNum();
        wounded += troop.getWoundedNum();
    }
    setText("lab_total", lang(TEXT_TOTAL, survivors));
    setText("lab_allWounded", wounded);
    setVisible("wt_allWounded", wounded > 0);
    // The total decides, not the troop's own count: with 0 and 5 wounded in two troops, both
    // sections are told true.
    showList("lv_troops", troops, [wounded](Cell section, const TroopVo& troop) {
        showTroopSection(section, troop, troop.getName(), wounded > 0);
    });
    fitListHeight(*this, "lv_troops", 200, 720);
}

}  // namespace corvanth
