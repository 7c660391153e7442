/*
 * Changes the skin, level and figure placement of the player's own city in the running game.
 * Opening copies the placement row of the figure now shown into a draft, which the boxes then
 * edit. apply checks the draft before it touches anything, puts it into the table, changes the
 * city, and loads another row if the city now shows another figure.
 */
#include "package/top/gm/view/editors/EditView.h"

#include "config/rows/BuildingRows.h"
#include "core/events/WorldEvents.h"
#include "package/land/building/model/BuildModel.h"
#include "package/land/world/model/SceneModel.h"
#include "package/land/world/model/vo/PlayerCityVo.h"
#include "package/top/gm/view/editors/EditedTables.h"

namespace corvanth {

PlayerCityVo* EditView::findOwnCity() {
    const SceneModel& world = model<SceneModel>();
    return world.getWorldObjVoById<PlayerCityVo>(world.getSelfBuildId());
}

void EditView::active() {
    const PlayerCityVo* city = findOwnCity();
    if (!city) return closeUI();
    _skin = city->getDress();
    _level = city->getLv();
    load(shownFigure(*city));
    showMarks();
    begin("世界城池");
}

void EditView::deactive() { fireGlobalEvent(Event::MoveBuild, {.state = false}); }

void EditView::showMarks() const {
    // The marked size stays within 1 to 9, whatever was typed: 0 marks 1 and 12 marks 9, while
    // _size keeps the typed number.
    constexpr int LARGEST = 9;
    fireGlobalEvent(
        Event::MoveBuild,
        {.state = true, .size = std::clamp(_size, 1, LARGEST), .buildId = model<SceneModel>().getSelfBuildId()});
}

int EditView::shownFigure(const PlayerCityVo& city) const {
    // A skin decides the figure; with skin 0 it is the dress of the main building's row for the
    // city's level.
    return city.getDress() ? city.getDress()
                           : +model<BuildModel>().getCityBuildConfigByLev(BUILD_TYPE::King, city.getLv())->dress;
}

void EditView::load(int figure) {
    _placement = *model<SceneModel>().getPlayerCityOffsetById(figure);
    _rows = _placement.effectList;
}

RowEditor::Boxes EditView::headBoxes() {
    return {{"skin", &_skin},           {"level", &_level},         {"scale", &_placement.scale},
            {"x", &_placement.offsetx}, {"y", &_placement.offsety}, {"size", &_size}};
}

RowEditor::Boxes EditView::boxesOf(int index) {
    CityOffsetEntry& row = _rows.at(index);
    return {{"id", &row.id}, {"scale", &row.scale},   {"x", &row.x},
            {"y", &row.y},   {"rotate", &row.rotate}, {"isBase", &row.isBase}};
}

bool EditView::apply() {
    constexpr int LAST_ANCHOR = 2;
    // The city is looked up anew for each apply, as it may have left the world map since the
    // editor opened.
    PlayerCityVo* city = findOwnCity();
    if (!city || !std::ranges::all_of(
                     _rows, [](const CityOffsetEntry& row) { return row.id <= LAST_ANCHOR || knowsEffect(row.id); }))
        return false;
    // Both checks come before any change, because shownFigure and load below use the level's and
    // the skin's rows without testing them for null.
    if (!model<BuildModel>().getCityBuildConfigByLev(BUILD_TYPE::King, _level)) return showTips("没有这个等级"), false;
    if (_skin && !model<SceneModel>().getPlayerCityOffsetById(_skin)) return showTips("没有这个外观"), false;
    std::vector<PlayerCityOffsetRow> placements = rowsOf<PlayerCityOffsetRow>();
    PlayerCityOffsetRow& kept = *std::ranges::find(placements, _placement.key, &PlayerCityOffsetRow::key);
    // A scale of 0 means that the scale already in the table stays.
    if (_placement.scale == 0) _placement.scale = kept.scale;
    _placement.effectList = _rows;
    kept = _placement;
    Game->Config.replace(std::move(placements));

    city->setDress(_skin);
    city->setLevel(_level);
    city->dispatchEvent(SceneDefine::EVENT::DRESS_CHANGE);
    showMarks();
    if (shownFigure(*city) == _placement.dress) return true;
    load(shownFigure(*city));  // another skin or level shows another figure, which has its own row
    refresh();
    return true;
}

void EditView::output() { writeTable<PlayerCityOffsetRow>(); }

}  // namespace corvanth
