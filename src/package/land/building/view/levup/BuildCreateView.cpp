/*
 * Offers the building types that an empty plot can take, previews the chosen one on the land and
 * leads on to the level-up view. active() resets the choice and picks a first type,
 * chooseOneBuild() keeps list, texts, button and preview in step with _chooseBuildType, and
 * onCreateClick() tests the choice again before moving on. The view stays open while
 * BuildLevUpView lies above it, hidden by the screen events, and deactive() takes the preview
 * down.
 */
#include "package/land/building/view/levup/BuildCreateView.h"

#include <algorithm>

#include "config/defines/BuildDefine.h"
#include "config/rows/BuildingRows.h"
#include "config/rows/FigureRows.h"
#include "core/GameMode.h"
#include "core/events/SessionEvents.h"
#include "core/managers/UIManager.h"
#include "core/mvc/TipsMessage.h"
#include "core/utils/ColorUtil.h"
#include "package/common/global/Guidance.h"
#include "package/land/building/BuildController.h"
#include "package/land/building/view/BuildTexts.h"
#include "package/land/building/view/levup/BuildLevUpView.h"
#include "platform/widget/ListView.h"
#include "platform/widget/SpriteWidget.h"
#include "platform/widget/Widgets.h"

namespace corvanth {
namespace {

constexpr int TEXT_MOST_BUILT = 4315, TEXT_LOCKED = 4316, TEXT_BUILT = 4318, TEXT_MORE_AT_LEVEL = 4319;
constexpr float CHOSEN_ALPHA = 0.7f, PLAIN_ALPHA = 0.5f;
constexpr float SMALL_SCALE = 0.52f, LARGE_SCALE = 0.45f;
constexpr int SMALL_GRID = 1;
constexpr const char* CAP_COLOR = "#f8f993";

// Reaching the cap counts as full: 2 of 2 is, 1 of 2 is not.
bool isFull(int type) {
    const auto num = model<BuildModel>().getBuildCreateNum(type);
    return num.cap <= num.owned;
}

std::string count(int type) {
    const auto num = model<BuildModel>().getBuildCreateNum(type);
    return std::to_string(num.owned) + "/" + ColorUtil::getColorTxt(num.cap, CAP_COLOR);
}

int figureOf(int type) {  // of a new building; 0 for none
    const BuildFigureRow* figure = model<BuildModel>().getBuildFigureCfg(type, 1);
    return figure && figure->BodyEffectId ? int(*figure->BodyEffectId) : 0;
}

// For locked types alone: the callers test getBuildCreateIsLock() first, because need is read
// without a check.
std::string lockText(int type) {
    const BuildModel& buildings = model<BuildModel>();
    const PreBuilding* need = buildings.getBuildCreateLockLev(type);
    return BuildTexts::needsLevel(buildings.getBuildNameByType(need->building_id), need->building_level);
}

}  // namespace

void BuildCreateView::bindAllEvents() {
    BuildPanelView::bindAllEvents();
    bindClick("btn_create", &BuildCreateView::onCreateClick);
}

void BuildCreateView::addAllGlobalEventHandler() {
    BuildPanelView::addAllGlobalEventHandler();
    addGlobalEventHandler(Event::UI_OPEN, &BuildCreateView::onScreensChange);
    addGlobalEventHandler(Event::UI_CLOSE, &BuildCreateView::onScreensChange);
}

// It waits unseen beneath the screen that takes the next step.
void BuildCreateView::onScreensChange() {
    const BaseView* next = Game->UI.getOpenUI<BuildLevUpView>();
    // returns is worked out before the root is shown again, so flyToBuild() runs on the change
    // from hidden to shown and not whenever some other screen opens or closes.
    const bool shows = !next || next->getOrder() < getOrder(), returns = shows && !root().isVisible();
    root().setVisible(shows);
    if (returns && _buildVo) flyToBuild();
}

void BuildCreateView::initUI() {
    BuildPanelView::initUI();
    setTitle("com_titleName_buildcreate_pictxt.png");
}

void BuildCreateView::active(const std::shared_ptr<CityBuildBaseVo>& plot, int type) {
    _buildVo = plot;
    _buildTypeList = model<BuildModel>().getLandCanCreateList(plot->getLandId());
    _chooseBuildType = 0;
    setText("lab_des", "");
    setText("lab_condition", "");
    showTypes();
    // With 0 nothing is chosen: the list shows, the texts stay empty and onCreateClick() answers
    // with a tip.
    if (const int first = firstChoice(type)) {
        chooseOneBuild(first);
        get<nx::ListView>("pgv_buildList")
            .jumpToItem(static_cast<int>(std::ranges::find(_buildTypeList, first) - _buildTypeList.begin()));
    }
    jumpToBuild();
    offerToGuide(*this, "btn_create", [this] {
        // Read when the guide acts, not when the view opens, so it is the current choice and not
        // the type passed to active(). A locked or full type would end at a tip, so the view
        // closes and the guidance is given up instead.
        const int type = _chooseBuildType;
        if (type && !model<BuildModel>().getBuildCreateIsLock(type) && !isFull(type)) return onCreateClick();
        closeUI();
        guidance().giveUp();
    });
}

void BuildCreateView::deactive() {
    // Ends the preview with figure 0, the value that figureOf() gives for none.
    if (_buildVo) ctrl<BuildController>().previewBuildModel(_buildVo->getLandId(), 0);
    BuildPanelView::deactive();
}

// The one asked for, whatever its state, else the first that the city has room for.
int BuildCreateView::firstChoice(int preferred) const {
    // A type asked for that the land does not offer gives 0; the search for one with room is made
    // just when none is asked for.
    const auto found =
        preferred ? std::ranges::find(_buildTypeList, preferred) : std::ranges::find_if_not(_buildTypeList, isFull);
    return found == _buildTypeList.end() ? 0 : *found;
}

void BuildCreateView::showTypes() { showList("pgv_buildList", _buildTypeList, &BuildCreateView::showType); }

void BuildCreateView::showType(Cell c, int type) {
    const BuildModel& buildings = model<BuildModel>();
    const bool isLocked = buildings.getBuildCreateIsLock(type), isChosen = type == _chooseBuildType;
    c.setState("img_bg", isChosen ? 1 : 0);
    c.get("img_bg").setAlpha(isChosen ? CHOSEN_ALPHA : PLAIN_ALPHA);
    c.setText("lab_name", buildings.getBuildNameByType(type));
    c.setState("sc_state", isLocked ? 0 : 1);
    if (isLocked) c.setText("lab_lock", lockText(type));
    c.setText("lab_count", count(type));
    showFigure(c, type, isLocked || isFull(type));
    c.bindClick([this, type] { chooseOneBuild(type); });
}

void BuildCreateView::showFigure(Cell c, int type, bool isGray) {
    auto& sprite = c.get<nx::SpriteWidget>("spr_model");
    const int figure = figureOf(type);
    sprite.setVisible(figure);
    if (!figure) return;
    const std::string id = std::to_string(figure);
    // Figure 3012 is read from effect/3012/3012.csprite.
    sprite.setSprite("effect/" + id + "/" + id + ".csprite");
    sprite.setScale(model<BuildModel>().getBuildTypeCfg(type)->grid == SMALL_GRID ? SMALL_SCALE : LARGE_SCALE);
    sprite.setGray(isGray);
    sprite.play(true);
}

void BuildCreateView::chooseOneBuild(int type) {
    const BuildModel& buildings = model<BuildModel>();
    const bool isLocked = buildings.getBuildCreateIsLock(type);
    // Set before showTypes(), because showType() marks the chosen cell by it.
    _chooseBuildType = type;
    showTypes();
    setText("lab_des", lang(buildings.getBuildTypeCfg(type)->des));
    setText("lab_condition", isLocked ? lockText(type) : lang(TEXT_BUILT) + count(type),
            isLocked ? ColorUtil::RED : ColorUtil::WHITE);
    // Grey for the same two reasons that make onCreateClick() refuse with a tip.
    setGray("btn_create", isLocked || isFull(type));
    if (const int figure = figureOf(type)) ctrl<BuildController>().previewBuildModel(_buildVo->getLandId(), figure);
}

void BuildCreateView::onCreateClick() {
    const BuildModel& buildings = model<BuildModel>();
    if (!_chooseBuildType) return showTips(lang(TEXT_MOST_BUILT));
    if (buildings.getBuildCreateIsLock(_chooseBuildType)) return showTips(lang(TEXT_LOCKED));
    const auto num = buildings.getBuildCreateNum(_chooseBuildType);
    // At the cap, the tip names the next level that allows more: with 2 of 2 built and nextLevel
    // 10 it speaks of level 10. With nextLevel 0, or a cap of 1, it says that the most are built.
    if (num.cap <= num.owned)
        return showTips(num.nextLevel && num.cap != 1 ? lang(TEXT_MORE_AT_LEVEL, num.nextLevel)
                                                      : lang(TEXT_MOST_BUILT));
    // Works on a copy, so the plot's own record stays as it is while the level-up view gets a
    // building of the chosen type at level 0, not yet created.
    const auto building = std::make_shared<CityBuildBaseVo>(*_buildVo);
    building->setBuildType(_chooseBuildType);
    building->setBuildLev(0);
    building->setLevupTotalTime(buildings.getCreateTime(_chooseBuildType));
    ctrl<BuildController>().openLevupView(building.get(), true);
}

}  // namespace corvanth
