/*
 * Edits two table rows together: the figure of a building's type and level, and the plot it stands
 * on. active gathers the effect lists of the four states into one list of rows, each marked with
 * its state, and sortIntoStates deals them out again before anything is stored. apply then
 * replaces the tables, updates the building and has it rebuilt.
 */
#include "package/top/gm/view/editors/MainUIBuildPosView.h"

#include "core/events/CityEvents.h"
#include "package/land/building/model/BuildModel.h"
#include "package/land/building/model/vo/CityBuildBaseVo.h"
#include "package/top/gm/view/editors/EditedTables.h"

namespace corvanth {
namespace {

constexpr std::pair<int, std::vector<EffectPlacement> BuildFigureRow::*> STATES[] = {
    {0, &BuildFigureRow::State0EffectList},
    {2, &BuildFigureRow::State2EffectList},
    {3, &BuildFigureRow::State3EffectList},
    {5, &BuildFigureRow::State5EffectList}};

// A level's row stands behind that of level 1, from which it takes what it leaves out.
std::vector<BuildFigureRow> withFigure(const BuildFigureRow& figure) {
    // The edited row takes the place of the one with the same type and level, or is added if there
    // is none. Sorting by type and then level puts it in order before the keys are given anew:
    // with type 3 at levels 1 and 5, a new level 3 lands between them, as key 2 if no other types
    // come first.
    std::vector<BuildFigureRow> rows = rowsOf<BuildFigureRow>();
    const auto place = [](const BuildFigureRow& row) { return std::pair(row.type.id, row.level); };
    std::erase_if(rows, [&](const BuildFigureRow& row) { return place(row) == place(figure); });
    rows.push_back(figure);
    std::ranges::stable_sort(rows, {}, place);
    return numbered(std::move(rows));
}

}  // namespace

void MainUIBuildPosView::active(int landId) {
    const CityBuildBaseVo& building = *model<BuildModel>().getBuildVo(landId);
    _land = building.getLandConfigData();
    _figure = building.getFigure() ? *building.getFigure() : BuildFigureRow{};
    // Type and level come from the building, whatever the copied row says, so that apply stores a
    // row for exactly this pair. Level 0 is edited as level 1.
    _figure.type = building.getBuildType();
    _figure.level = std::max(1, building.getBuildLev());
    _bodyEffect = building.getBuildEffId();
    _rows.clear();
    for (const auto& [state, list] : STATES)
        for (const EffectPlacement& placement : _figure.*list) _rows.emplace_back(placement).state = state;
    begin("建筑 " + std::to_string(landId) + "(t:" + std::to_string(_figure.type) + ")");
}

RowEditor::Boxes MainUIBuildPosView::headBoxes() {
    // References into TouchArea, so that the boxes write to the draft and not to copies.
    auto& [left, bottom, width, height] = _figure.TouchArea;
    return {{"body", &_bodyEffect},       {"x", &_land.site_x},       {"y", &_land.site_y},
            {"level", &_figure.level},    {"order", &_land.deep},     {"nameX", &_figure.NamePosX},
            {"nameY", &_figure.NamePosY}, {"barY", &_figure.BarPosY}, {"left", &left},
            {"bottom", &bottom},          {"width", &width},          {"height", &height}};
}

EffectPlacement MainUIBuildPosView::newRow(const EffectPlacement* like) const {
    return like ? *like : EffectPlacement{.id = FIRST_EFFECT, .order = 1};
}

RowEditor::Boxes MainUIBuildPosView::boxesOf(int row) {
    Boxes boxes = placementBoxes(_rows.at(row));
    boxes.push_back({"state", &_rows[row].state});
    return boxes;
}

bool MainUIBuildPosView::sortIntoStates() {
    // Counts the rows that found a list. With states 0, 2 and 4, two of three are sorted, so the
    // tip is shown and apply stops. _rows keeps all three to be corrected.
    std::size_t sorted = 0;
    for (const auto& [state, list] : STATES) {
        (_figure.*list).clear();
        std::ranges::copy_if(_rows, std::back_inserter(_figure.*list),
                             [&](const EffectPlacement& row) { return row.state == state; });
        sorted += (_figure.*list).size();
    }
    if (sorted != _rows.size()) showTips("state 只能是 0、2、3 或 5");
    return sorted == _rows.size();
}

bool MainUIBuildPosView::apply() {
    CityBuildBaseVo* building = model<BuildModel>().getBuildVo(_land.key);
    if (!building || !completePlacements() || !knowsEffect(_bodyEffect) || !sortIntoStates()) return false;
    // An empty plot has no figure to store; only its place and order are changed.
    if (!building->getIsEmptyLand()) {
        if (!model<BuildModel>().getCityBuildConfigByLev(_figure.type, _figure.level))
            return showTips("没有这个等级"), false;
        // The effect goes into the row only if it was changed, so that an untouched box does not
        // fix the present one there.
        if (_bodyEffect != building->getBuildEffId()) _figure.BodyEffectId = _bodyEffect;
        Game->Config.replace(withFigure(_figure));
        building->setBuildLev(_figure.level);
    }
    std::vector<CityLandRow> lands = rowsOf<CityLandRow>();
    *std::ranges::find(lands, _land.key, &CityLandRow::key) = _land;
    Game->Config.replace(std::move(lands));
    building->setPosition(_land.site_x, _land.site_y);
    fireGlobalEvent(Event::REBUILD_BUILD_SO, *building);
    return true;
}

void MainUIBuildPosView::output() {
    writeTable<BuildFigureRow>();
    writeTable<CityLandRow>();
}

}  // namespace corvanth
