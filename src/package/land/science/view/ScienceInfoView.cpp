/*
 * Draws a tree of sciences by cloning a template for each science and a line for each prerequisite
 * onto a scrolling page. active() builds the grid once and then calls refresh(), which rewrites
 * the items from the model whenever science data or the academy's research changes. tick() renews
 * just the remaining time, each second. Clicks go to the controller, and SCIENCE_GOTO scrolls to a
 * science and marks it.
 */
#include "package/land/science/view/ScienceInfoView.h"

#include <cmath>
#include <numbers>

#include "config/Effects.h"
#include "config/defines/AttributeDefine.h"
#include "core/GameMode.h"
#include "core/events/ArmyEvents.h"
#include "core/events/CityEvents.h"
#include "core/mvc/ShowEffect.h"
#include "core/utils/PathUtil.h"
#include "core/utils/UIUtil.h"
#include "package/land/building/model/vo/CityBuildBaseVo.h"
#include "package/land/science/ScienceController.h"
#include "package/land/science/view/ScienceWidgets.h"
#include "platform/widget/ListView.h"

namespace corvanth {
namespace {

// Column numbers start at 1, so column 3 is the middle. The outer columns stand half a step from
// their neighbours.
constexpr float COLUMNS[] = {0.125f, 0.25f, 0.5f, 0.75f, 0.875f};  // of the width
constexpr float ROOM_BELOW = 50, ROOM_ABOVE_GOAL = 90;

}  // namespace

void ScienceInfoView::addAllGlobalEventHandler() {
    addGlobalEventHandler(Event::SCIENCE_DATA_UPDATE, &ScienceInfoView::refresh);
    addGlobalEventHandler(Event::SCIENCE_GOTO, &ScienceInfoView::goTo);
}

void ScienceInfoView::active(int tree) {
    ScienceModel& sciences = model<ScienceModel>();
    // requireAcademy throws when the city has no academy, so the screen must not be opened without
    // one.
    watch(sciences.requireAcademy(), Event::UPDATE_BUILD_ATTR, &ScienceInfoView::onAcademyChange);
    setTitle(ScienceDefine::getTreeData(tree).title);
    setPanelBg(PathUtil::getJpgPath("science_bg2"));

    int rows = 0;
    for (const int id : sciences.getScienceConfigListByType(tree)) {
        const ScienceVo& science = sciences.requireScience(id);
        rows = std::max(rows, science.getPosition()[1]);
        addItem(science);
        // The lines follow the conditions of level 0, so they stay the same however far the player
        // has come.
        for (const ScienceCondition& needed : science.getScienceCondition(0))
            addLine(science, sciences.requireScience(needed.science_id));
    }
    // The page grows with the lowest row but is never shorter than the list: items 200 high in 6
    // rows give 1250. The height has to be set before the list lays itself out and jumps to the
    // top.
    auto& list = get<nx::ListView>("lv_tree");
    get("wt_page").setHeight(
        std::max(get("wt_item").getHeight() * static_cast<float>(rows) + ROOM_BELOW, list.getHeight()));
    list.relayoutItems();
    list.jumpToTop();

    refresh();
    setTimer(1, [this] { tick(); });
    nextFrame([this] { showEffect(get("wt_effect"), Effects::SCIENCE_PAGE, true, 2); });
    // A tree without the guided science ends the guide.
    if (!_items.contains(ScienceDefine::GUIDED_SCIENCE)) sciences.setScienceGuide({});
}

void ScienceInfoView::deactive() {
    // std::exchange empties the member before the loop, so no removed widget stays listed when the
    // next tree is built.
    for (const auto& [id, item] : std::exchange(_items, {})) item->removeSelf();
    for (const nx::WidgetRef& line : std::exchange(_lines, {})) line->removeSelf();
}

// The grid

nx::Vec2 ScienceInfoView::placeOf(const ScienceVo& science) const {
    // Rows go down in negative y, and the half centres an item in its row: with a list 640 wide
    // and items 200 high, column 3 of row 2 is at (320, -300). The clamp keeps a column outside 1
    // to 5 from reading past COLUMNS.
    const auto [column, row] = science.getPosition();
    return {get("lv_tree").getWidth() * COLUMNS[std::clamp<int>(column, 1, std::size(COLUMNS)) - 1],
            -get("wt_item").getHeight() * (static_cast<float>(row) - 0.5f)};
}

void ScienceInfoView::addItem(const ScienceVo& science) {
    const nx::WidgetRef item = get("wt_item").clone("science" + std::to_string(science.getId()));
    get("wt_page").addChild(item);
    item->setVisible(true);
    item->setPosition(placeOf(science));
    // The handler keeps the id, not the science, and looks the state up when clicked.
    Cell(*item).bindClick([this, id = science.getId()] { onItemClick(id); });
    _items[science.getId()] = item;
}

void ScienceInfoView::addLine(const ScienceVo& science, const ScienceVo& before) {
    const nx::Vec2 from = placeOf(science), way = placeOf(before) - from;
    const nx::WidgetRef line = get("img_line").clone("line");
    get("wt_page").addChild(line);
    line->setVisible(true);
    line->setHeight(std::hypot(way.x, way.y));
    line->setPosition(from);
    // With x given first, the angle is measured from the upward axis: a science straight above
    // gives 0 degrees, one 100 to the right and 100 up gives 45.
    line->setRotation(std::atan2(way.x, way.y) * 180 / std::numbers::pi_v<float>);
    _lines.push_back(line);
}

void ScienceInfoView::refresh() {
    constexpr float RUNNING_SCALE = 0.9f;
    const ScienceModel& sciences = model<ScienceModel>();
    for (const auto& [id, widget] : _items) {
        const ScienceVo& science = sciences.requireScience(id);
        const bool isRunning = sciences.getUpgradingId() == id;
        const Cell item(*widget);
        item.setImage("img_icon", science.getIconPath());
        item.setText("lab_name", science.getName());
        item.setText("lab_level", science.getLvStr());
        // A science at level 0 is grey, unless its first level is being researched.
        item.setGray("wt_card", science.getLv() == 0 && !isRunning);
        item.setVisible("wt_time", isRunning);
        showEffect(item.get("wt_itemEffect"), Effects::RESEARCH_RING, isRunning, RUNNING_SCALE);
        showEffect(item.get("img_icon"), Effects::RESEARCH_SPARKS, isRunning);
    }
    tick();
}

void ScienceInfoView::tick() {
    const ScienceModel& sciences = model<ScienceModel>();
    // The running science may belong to another tree, or there may be none; then no item is found
    // and nothing is written.
    if (const auto running = _items.find(sciences.getUpgradingId()); running != _items.end())
        Cell(*running->second).setText("lab_time", sciences.requireAcademy().getRemainderTimeStr());
}

void ScienceInfoView::onItemClick(int science) {
    // Clears the mark that goTo may have left on an item.
    for (const auto& [id, item] : _items) showEffect(item->get("wt_itemEffect"), Effects::SCIENCE_CHOSEN, false);
    ctrl<ScienceController>().openScienceUpLevelOrSpeedup(science);
}

void ScienceInfoView::goTo(int science) {
    const auto found = _items.find(science);
    // The goal may lie in a tree other than the one on show.
    if (found == _items.end()) return;
    // y is negative down the page, so the sign is turned: an item at -700 scrolls to 610, which
    // leaves 90 above its position.
    get<nx::ListView>("lv_tree").scrollTo(-found->second->getY() - ROOM_ABOVE_GOAL, 0);
    showEffect(found->second->get("wt_itemEffect"), Effects::SCIENCE_CHOSEN, true);
}

void ScienceInfoView::onAcademyChange(const BuildAttrChange& change) {
    // Changes to the academy's other attributes do not touch the grid.
    if (change.type == BUILD_RESEARCH_SCIENCE_ID) refresh();
}

}  // namespace corvanth
