/*
 * Keeps two lists of the same length and order: _rows with what is being typed, and _confirmed
 * with what the running game's table holds. Adding and removing change both lists, OK copies the
 * chosen row from the first to the second, and taps lengthen the path in the second directly. Each
 * of these ends in keep, which replaces the table without telling the city. apply only sends the
 * event that makes the city start over with it.
 */
#include "package/top/gm/view/editors/MainUIMoveEffView.h"

#include <cmath>

#include "core/events/CityEvents.h"
#include "package/land/scene/SceneController.h"
#include "package/top/gm/view/editors/EditedTables.h"

namespace corvanth {
namespace {

using PathPoint = std::array<int, 2>;

// floor and not a plain cast, which would round negative values towards zero: -3.2 gives -4.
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
    // Both lists start as the same copy of the table, and must be filled before begin, which draws
    // the rows and the path.
    _rows = _confirmed = rowsOf<CityMoveEffectRow>();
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
    // A copy takes the numbers of its model but starts without a path, to be drawn afresh.
    row.pt_list.clear();
    return row;
}

RowEditor::Boxes MainUIMoveEffView::boxesOf(int index) {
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

void MainUIMoveEffView::addRow(std::optional<int> like) {
    EditorOf::addRow(like);
    // The same row goes to the same place in both lists, since chosenPath and confirm use one
    // index for both.
    _confirmed.push_back(_rows.back());
    keep();
}

void MainUIMoveEffView::removeRow(int row) {
    EditorOf::removeRow(row);
    _confirmed.erase(_confirmed.begin() + row);
    keep();
}

void MainUIMoveEffView::confirm() {
    const auto row = chosenRow();
    if (!row || !knowsEffect(_rows[*row].id)) return;
    // The numbers come from the typed row but the path from the confirmed one, because taps and
    // deletions change only the latter. A row with an unknown effect is not taken over.
    CityMoveEffectRow typed = _rows[*row];
    typed.isBack = typed.order < 0;
    typed.pt_list = *chosenPath();
    _confirmed[*row] = std::move(typed);
    keep();
}

// Keys are given from 1 in list order to a copy, so a removed row leaves no gap in the table.
void MainUIMoveEffView::keep() const { Game->Config.replace(numbered(_confirmed)); }

std::vector<PathPoint>* MainUIMoveEffView::chosenPath() {
    // Points into _confirmed, so it must be fetched again after rows are added or removed.
    return chosenRow() ? &_confirmed.at(*chosenRow()).pt_list : nullptr;
}

void MainUIMoveEffView::onChoose() {
    if (const auto* path = chosenPath(); path && !path->empty()) lookAt(path->front());
    refreshPtListView();
}

void MainUIMoveEffView::onSceneClick(const CityClick& click) {
    auto* path = chosenPath();
    if (!_isDrawing || !path) return;
    path->push_back(roundedDown(click.x, click.y));
    keep();
    refreshPtListView();
}

void MainUIMoveEffView::refreshPtListView() {
    // With no row chosen the path is empty, which clears both the drawn line and the list of
    // points.
    const std::vector<PathPoint> path = chosenPath() ? *chosenPath() : std::vector<PathPoint>();
    std::vector<nx::Vec2> line;
    for (const auto& [x, y] : path) line.emplace_back(x, y);
    ctrl<SceneController>().mainCityShowLine(line);
    showList("lv_ptList", path, [this](Cell c, const PathPoint& point, int index) {
        c.setText("lab_point", std::to_string(point[0]) + "," + std::to_string(point[1]));
        c.bindClick([point] { lookAt(point); });
        c.bindClick("btn_del", [this, index] {
            // The index holds only for the list as it was shown. After point 1 of four is deleted,
            // the former point 2 is point 1, so the list is built anew at once.
            chosenPath()->erase(chosenPath()->begin() + index);
            keep();
            refreshPtListView();
        });
    });
}

bool MainUIMoveEffView::apply() {
    fireGlobalEvent(Event::CITYSCENE_MOVEEFF_RESET);
    return true;
}

void MainUIMoveEffView::output() { writeTable<CityMoveEffectRow>(); }

}  // namespace corvanth
