/*
 * Shows where one resource's output comes from: totals at the top, one tab with the increase split
 * by source, one with a line per building. Opening the dialog draws what getProduction yields at
 * once and sends a request through the controller; the split by source comes in with
 * Event::Update_Production. Changes to a watched building go through refreshSoon, which redraws on
 * the next frame and asks again. _buildType is set on opening, and the later redraws read it.
 */
#include "package/land/building/view/production/ProductionDetailInfoView.h"

#include <numeric>

#include "config/Texts.h"
#include "core/events/CityEvents.h"
#include "core/utils/ColorUtil.h"
#include "core/utils/PathUtil.h"
#include "package/land/building/BuildController.h"
#include "package/land/building/model/Production.h"
#include "package/land/scene/SceneController.h"

namespace corvanth {
namespace {

constexpr int TEXT_BY_VIP = 12556, TEXT_BY_SCIENCE = 12557, TEXT_BY_HEROES = 12558, TEXT_BY_PLATFORM = 12559,
              TEXT_BY_ITEMS = 12560, TEXT_BY_TERRITORY = 12562, TEXT_BY_OTHERS = 12563;
// The position in this table is the position in ProductionBonuses::values, so both must keep the
// same order: the value at index 2 gets TEXT_BY_HEROES. The ids skip 12561, so the text can't be
// had by adding the index to the first id.
constexpr int SOURCE_TEXTS[] = {TEXT_BY_VIP,   TEXT_BY_SCIENCE,   TEXT_BY_HEROES, TEXT_BY_PLATFORM,
                                TEXT_BY_ITEMS, TEXT_BY_TERRITORY, TEXT_BY_OTHERS};
constexpr int BUILDINGS_TAB = 1;

Markup perHour(const TextArg& amount) { return lang(Texts::PER_HOUR, amount); }

}  // namespace

void ProductionDetailInfoView::addAllGlobalEventHandler() {
    addGlobalEventHandler(Event::Update_Production, &ProductionDetailInfoView::onBonuses);
    addGlobalEventHandler(Event::REBUILD_BUILD_SO, &ProductionDetailInfoView::refreshSoon);
}

void ProductionDetailInfoView::active(int buildType) {
    const auto resource =
        std::ranges::find(BuildDefine::PRODUCTION_DETAILS, buildType, &BuildDefine::ProductionDetail::type);
    // An unknown type is refused before _buildType changes, so nothing is requested or drawn for
    // it.
    if (resource == BuildDefine::PRODUCTION_DETAILS.end()) throw std::invalid_argument("no resource building");
    _buildType = buildType;
    catchUp();
    setTitle(lang(resource->name));
    setImage("img_top", PathUtil::getJpgPath(resource->topBackground));
    setImage("img_increase", resource->icon);
    setText("lab_outputTitle", lang(resource->title));

    showOutput();
    setText("lab_increase", perHour(getProduction(buildType).increase));
    // The split isn't known yet, so the list starts from default values; onBonuses fills it in and
    // also replaces the lab_increase set just above.
    showSources({});
    showTabs({"tab_sources", "tab_buildings"}, 0, [this](int tab) {
        setState("sc_tab", tab);
        if (tab == BUILDINGS_TAB) showBuildings();
    });
    for (CityBuildBaseVo* building : model<BuildModel>().getBuildVosByBuildType(buildType)) {
        watch(*building, Event::UPDATE_BUILD_ATTR, &ProductionDetailInfoView::refreshSoon);
        watch(*building, Event::UPDATE_BUILD_BUILDLVL, &ProductionDetailInfoView::refreshSoon);
    }
}

void ProductionDetailInfoView::showOutput() {
    const Production all = getProduction(_buildType);
    setText("lab_output", perHour(all.output()));
    setText("lab_base", perHour(all.base));
}

// One message may tell of many buildings.
void ProductionDetailInfoView::refreshSoon() {
    // Dropping the call still waiting leaves one per frame: five buildings reported in the same
    // frame lead to one redraw and one request.
    killTimer(_refreshing);
    _refreshing = nextFrame([this] {
        showOutput();
        if (get<nx::StateContainer>("sc_tab").getState() == BUILDINGS_TAB) showBuildings();
        catchUp();
    });
}

void ProductionDetailInfoView::catchUp() { ctrl<BuildController>().reqProductionInfo(_buildType); }

void ProductionDetailInfoView::showSources(const ProductionBonuses& bonuses) {
    showList("wt_sources", bonuses.values, [](Cell line, int value, int index) {
        line.setVisible("img_stripe", index % 2 == 1);
        line.setText("lab_source", lang(SOURCE_TEXTS[index]));
        line.setText("lab_value", perHour(ColorUtil::getYellowTxt(value)));
    });
}

void ProductionDetailInfoView::onBonuses(const ProductionBonuses& bonuses) {
    showSources(bonuses);
    // The 64-bit start value makes the whole sum 64-bit; two sources of 2,000,000,000 each would
    // overflow an int.
    const auto sum = std::accumulate(bonuses.values.begin(), bonuses.values.end(), std::int64_t{0});
    setText("lab_increase", perHour(ColorUtil::getYellowTxt(sum)));
}

void ProductionDetailInfoView::showBuildings() {
    struct Line {
        int land, level;
        Production yield;
    };
    std::vector<Line> lines;
    for (const CityBuildBaseVo* building : model<BuildModel>().getBuildVosByBuildType(_buildType))
        lines.push_back({building->getLandId(), building->getBuildLev(), getProduction(*building)});
    showList("lv_buildings", lines, [this](Cell row, const Line& line) {
        const Markup increase = ColorUtil::getGreenTxt(lang(Texts::PLUS) + std::to_string(line.yield.increase));
        row.setText("lab_level", lang(Texts::SCIENCE_LEVEL) + ColorUtil::getYellowTxt(line.level));
        row.setText("lab_yield", perHour(Markup(ColorUtil::getYellowTxt(line.yield.base) + increase)));
        // The tap comes after the row has been filled, so the land id is copied rather than read
        // through line.
        row.bindClick("btn_go", [this, land = line.land] { goTo(land); });
    });
}

void ProductionDetailInfoView::goTo(int landId) {
    constexpr float ABOVE_THE_RING = -200;
    closeUI();
    ctrl<BuildController>().closeProductionDetailsView();
    ctrl<SceneController>().mainCityJumpToBuild(landId, ABOVE_THE_RING, {}, true);
}

}  // namespace corvanth
