/*
 * Shows the bonuses of a march in two sections, one for assisting and one for fighting, from a
 * single reply. Both are filled by the same helper, and the list is fitted to its height
 * afterwards.
 */
#include "package/wars/mapmenus/view/marches/TroopAttrDetailView.h"

#include "core/utils/FitList.h"
#include "package/common/global/model/KingData.h"
#include "package/wars/mapmenus/widgets/MapTexts.h"
#include "protocol/WorldProtocol.h"

namespace corvanth {
namespace {

void showSection(Cell section, int title, const std::vector<pt_attr32>& bonuses) {
    // A section without bonuses disappears together with its title.
    section.root().setVisible(!bonuses.empty());
    section.setText("lab_section", lang(title));
    section.showList("wt_rows", bonuses, [](Cell row, const pt_attr32& bonus, int index) {
        // Rows 0, 2, 4 and so on get the stripe.
        row.setVisible("img_stripe", index % 2 == 0);
        row.setText("lab_name", kingData().getAttrName(bonus.type));
        // A value of 1250 is passed on as 12.5; the divisor is a double so that the fraction
        // survives.
        row.setText("lab_value", MapTexts::percent(bonus.value.value() / 100.0));
    });
}

}  // namespace

void TroopAttrDetailView::bindAllEvents() { bindClick("btn_close", &TroopAttrDetailView::closeUI); }

void TroopAttrDetailView::active(const SC_TROOP_ATTR& bonuses) {
    constexpr int TEXT_ASSISTING = 10289, TEXT_FIGHTING = 10290;
    showSection(cell("wt_assist"), TEXT_ASSISTING, bonuses.assist_list);
    showSection(cell("wt_fight"), TEXT_FIGHTING, bonuses.attr_list);
    fitListHeight(*this, "lv_bonuses", 60, 720);
}

}  // namespace corvanth
