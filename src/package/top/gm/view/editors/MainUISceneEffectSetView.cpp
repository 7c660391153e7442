/*
 * Edits a draft copy of the scenery table; apply numbers it from 1, puts it into the running game
 * and then tells the city to reset its effects.
 */
#include "package/top/gm/view/editors/MainUISceneEffectSetView.h"

#include "core/events/CityEvents.h"
#include "package/land/scene/SceneController.h"
#include "package/top/gm/view/editors/EditedTables.h"

namespace corvanth {

void MainUISceneEffectSetView::active() {
    _rows = rowsOf<CityEffectRow>();
    begin("场景特效");
}

CityEffectRow MainUISceneEffectSetView::newRow(const CityEffectRow* like) const {
    return like ? *like : CityEffectRow{.id = FIRST_EFFECT, .dir = 1};
}

RowEditor::Boxes MainUISceneEffectSetView::boxesOf(int row) {
    Boxes boxes = placementBoxes(_rows.at(row));
    boxes.push_back({"state", &_rows[row].state});
    return boxes;
}

void MainUISceneEffectSetView::onChoose() {
    // Brings the chosen scenery to the middle of the screen; with no row chosen the view stays
    // where it is.
    if (const auto row = chosenRow())
        ctrl<SceneController>().setScreenCenterInMainCityPt(nx::Vec2(_rows[*row].x, _rows[*row].y));
}

bool MainUISceneEffectSetView::apply() {
    // An unknown effect id stops here, before the table or the city has changed.
    if (!completePlacements()) return false;
    Game->Config.replace(numbered(_rows));
    fireGlobalEvent(Event::MAINCITYEFFECT_RESET);
    return true;
}

void MainUISceneEffectSetView::output() { writeTable<CityEffectRow>(); }

}  // namespace corvanth
