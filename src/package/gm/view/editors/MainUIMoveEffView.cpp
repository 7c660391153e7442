/*
 * Edits paths as lists of whole-number points held in _rows, which active fills from the config.
 * Choosing a row centres the city on its first point; clicks on the city then append points while
 * _isDrawing is on, and each change redraws both the line over the city and the point list through
 * refreshPtListView. The config gets the edits when apply replaces its table, and the reset event
 * follows.
 */
#include "package/gm/view/editors/MainUIMoveEffView.h"

#include <cmath>

#include "core/events/CityEvents.h"
#include "package/gm/view/editors/EditedTables.h"
#include "package/scene/SceneController.h"

namespace corvanth {
namespace {

using PathPoint = std::array<int, 2>;

// Floor, not a plain cast, so that negative coordinates also go down: -0.5 becomes -1, where a
// cast would give 0.
PathPoint roundedDown(float x, float y) { return {static_cast<int>(std::floor(x)), static_cast<int>(std::floor(y))}; }

void lookAt(const PathPoint& point) {
    ctrl<SceneController>().setScreenCenterInMainCityPt(nx::Vec2(point[0], point[1]));
}

}  // namespace

void MainUIMoveEffView::bindAllEvents() {
    RowEditor::bindAllEvents();
    bindClick("btn_start", [this] { setDrawing(!_isDrawing); });
}

void MainUIMoveEffView::addAllGlobalEventHandler() {
    addGlobalEventHandler(Event::CITYSCENE_CLICKED, &MainUIMoveEffView::onSceneClick);
}

void MainUIMoveEffView::active() {
    _rows = rowsOf<CityMoveEffectRow>();
    setVisible("wt_path", true);
    setVisible("wt_step", false);
    setDrawing(false);
    begin("动态特效");
}

void MainUIMoveEffView::deactive() { ctrl<SceneController>().mainCityShowLine({}); }

void MainUIMoveEffView::setDrawing(bool on) {
    _isDrawing = on;
    setText("btn_start", on ? "结束" : "开始");
}

CityMoveEffectRow MainUIMoveEffView::newRow(const CityMoveEffectRow* like) const {
    const nx::Vec2 centre = ctrl<SceneController>().getMainCityCenterPtInScreen();
    const auto [x, y] = roundedDown(centre.x, centre.y);
    CityMoveEffectRow row =
        like ? *like
             : CityMoveEffectRow{
                   .id = FIRST_EFFECT, .x = x, .y = y, .rotate = 1, .dir = 1, .posRand = 1, .moveSpeed = 100};
    // A copy keeps the place and settings of its model but not its path, which has to be drawn
    // anew.
    row.pt_list.clear();
    return row;
}

RowEditor::Boxes MainUIMoveEffView::boxesOf(int index) {
    // The boxes point straight into this row of _rows, so they hold only while the row stays where
    // it is.
    CityMoveEffectRow& row = _rows.at(index);
    Boxes boxes = placementBoxes(row);
    boxes.insert(boxes.end(), {{"num", &row.num},
                               {"born", &row.bornInterval},
                               {"waitId", &row.waitEffectId},
                               {"interval", &row.interval},
                               {"type", &row.moveType},
                               {"turns", &row.needRotate},
                               {"hasDir", &row.hasDir},
                               {"posRand", &row.posRand},
                               {"speed", &row.moveSpeed},
                               {"spread", &row.moveSpeedRand}});
    return boxes;
}

void MainUIMoveEffView::onChoose() {
    if (const auto row = chosenRow(); row && !_rows[*row].pt_list.empty()) lookAt(_rows[*row].pt_list.front());
    refreshPtListView();
}

void MainUIMoveEffView::onSceneClick(const CityClick& click) {
    if (!_isDrawing || !chosenRow()) return;
    _rows[*chosenRow()].pt_list.push_back(roundedDown(click.x, click.y));
    refreshPtListView();
}

void MainUIMoveEffView::refreshPtListView() {
    const std::vector<PathPoint> path = chosenRow() ? _rows[*chosenRow()].pt_list : std::vector<PathPoint>();
    std::vector<nx::Vec2> line;
    for (const auto& [x, y] : path) line.emplace_back(x, y);
    ctrl<SceneController>().mainCityShowLine(line);
    showList("lv_ptList", path, [this](Cell c, const PathPoint& point, int index) {
        c.setText("lab_point", std::to_string(point[0]) + "," + std::to_string(point[1]));
        c.bindClick([point] { lookAt(point); });
        c.bindClick("btn_del", [this, index] {
            // The row is looked up again at the click, but index dates from when the list was
            // built. Hence the refresh: once point 1 of 0 to 3 is gone, the old 2 and 3 have
            // become 1 and 2.
            auto& points = _rows.at(chosenRow().value()).pt_list;
            points.erase(points.begin() + index);
            refreshPtListView();
        });
    });
}

bool MainUIMoveEffView::apply() {
    // If completePlacements refuses, the config keeps its old rows and no reset is fired.
    if (!completePlacements()) return false;
    Game->Config.replace(numbered(_rows));
    fireGlobalEvent(Event::CITYSCENE_MOVEEFF_RESET);
    return true;
}

void MainUIMoveEffView::output() { writeTable<CityMoveEffectRow>(); }

}  // namespace corvanth
