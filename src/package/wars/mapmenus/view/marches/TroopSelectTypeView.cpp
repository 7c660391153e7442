/*
 * Lists the soldier-choosing rules with the current one highlighted, and hands a tapped rule on as
 * a global event before closing, so this dialog changes no troop itself.
 */
#include "package/wars/mapmenus/view/marches/TroopSelectTypeView.h"

#include "config/Lang.h"
#include "core/events/WorldEvents.h"
#include "core/utils/ColorUtil.h"
#include "package/wars/mapmenus/model/PopupDefine.h"

namespace corvanth {

void TroopSelectTypeView::active(int current) {
    showList("wt_rules", PopupDefine::SELECT_SOLDIER_TYPE_INFO,
             [this, current](Cell row, const PopupDefine::RuleLook& look) {
                 const bool chosen = look.rule == current;
                 row.setImage("img_bg", chosen ? "kit/button-coin" : "kit/row");
                 row.setImage("img_icon", chosen ? look.selImg : look.norImg);
                 row.setText("lab_name", lang(look.text), chosen ? ColorUtil::rgb(1, 1, 1) : ColorUtil::WHITE);
                 // The rule is captured by value, so the tap does not depend on the row reference
                 // after the list is filled.
                 row.bindClick([this, rule = look.rule] {
                     fireGlobalEvent(Event::CHANE_SELECT_TROOP_TYPE, rule);
                     closeUI();
                 });
             });
}

}  // namespace corvanth
