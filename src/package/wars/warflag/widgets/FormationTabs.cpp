/*
 * Numbers the formations in one run across two lists and hands the clicked number to onChoose from
 * either. Formations beyond the team number that WarFlagController gives show a lock yet stay
 * clickable, so onChoose can receive a locked one.
 */
#include "package/wars/warflag/widgets/FormationTabs.h"

#include "config/Lang.h"
#include "package/wars/warflag/WarFlagController.h"

namespace corvanth {
namespace {

constexpr int TEXT_MORE_FORMATIONS = 10046, TEXT_FORMATION = 10062;

}  // namespace

void showFormationTabs(Cell view, int chosen, int named, std::function<void(int)> onChoose) {
    const int usable = ctrl<WarFlagController>().getTeamNum();
    view.showCells("wt_formations", FORMATION_TABS, [=](Cell tab, int index) {
        const int number = index + 1;
        tab.setImage("img_bg", number == chosen ? "kit/row-on" : "kit/row");
        tab.setImage("img_head", number == chosen ? "com_icon_head.png" : "com_icon_head2.png");
        tab.setText("lab_number", number);
        tab.setVisible("img_lock", number > usable);
        // Captures by value, because clicks come after this function has returned.
        tab.bindClick([=] { onChoose(number); });
    });
    view.showCells("wt_moreFormations", WarFlagModel::FORMATIONS - FORMATION_TABS, [=](Cell entry, int index) {
        // Goes on where the tabs end: index 0 is formation 5.
        const int number = FORMATION_TABS + index + 1;
        entry.setText("lab_name", lang(TEXT_FORMATION, number));
        entry.setImage("img_icon", number > usable ? "com_gold_lock.png" : "com_icon_twoman_white.png");
        entry.bindClick([=] { onChoose(number); });
    });
    view.setText("btn_more", named ? lang(TEXT_FORMATION, named) : lang(TEXT_MORE_FORMATIONS));
}

}  // namespace corvanth
