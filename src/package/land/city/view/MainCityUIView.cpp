#include "package/land/city/view/MainCityUIView.h"

#include <algorithm>

#include "config/defines/BuildDefine.h"
#include "config/rows/BuildingRows.h"
#include "core/GameMode.h"
#include "core/events/CityEvents.h"
#include "core/utils/ScreenAdapter.h"
#include "core/utils/UIUtil.h"
#include "package/common/global/model/GameData.h"
#include "package/goods/bag/model/InBag.h"
#include "package/goods/shop/model/ShopModel.h"
#include "package/land/building/BuildController.h"
#include "package/land/scene/SceneController.h"
#include "platform/scene/Actions.h"
#include "platform/widget/Widgets.h"

namespace corvanth {
namespace {

constexpr float RING_SCALE = 0.9f, POP_TIME = 0.12f;
constexpr nx::Vec2 POP_FROM{275, 200}, GROUND_PLACE{275, 210};
constexpr float GROUND_POP_TIME = 0.1f;
constexpr float BUTTON_DROP = 48;  // below the places of the list
constexpr float BESIDE = 200;      // room at both sides of a chosen building, in the city's pixels
constexpr float NAME = 24;

std::string buttonName(int option) { return "buildOpt" + std::to_string(option); }

std::vector<int> optionsOf(const CityBuildBaseVo& record) {
    std::vector<int> options = record.getIsEmptyLand() ? std::vector<int>() : record.getBuildOptList();
    if (options.size() > BuildDefine::MOST_OPTIONS) options.resize(BuildDefine::MOST_OPTIONS);
    return options;
}

void popUp(nx::Widget& button, BuildDefine::Point place) {
    button.setPosition(POP_FROM);
    button.setScale(0.5f);
    button.setAlpha(0);
    button.runAction(nx::Spawn(nx::MoveTo(POP_TIME, nx::Vec2{place.x, place.y - BUTTON_DROP}),
                               nx::Sequence(nx::ScaleTo(POP_TIME, 1.12f), nx::ScaleTo(0.06f, 1)),
                               nx::AlphaTo(POP_TIME, 1)));
}

}  // namespace

void MainCityUIView::addAllGlobalEventHandler() {
    addGlobalEventHandler(Event::SCENE_OPERATE, &MainCityUIView::closeUI);
    addGlobalEventHandler(Event::REBUILD_BUILD_SO, &MainCityUIView::onPlotChange);
}

void MainCityUIView::active(const std::shared_ptr<CityBuildBaseVo>& record) {
    _cityBuildVo = record;
    nx::Widget& ring = get("wt_buildOpt");
    ring.setVisible(true);
    ring.setScale(RING_SCALE);
    createCurBuildMenu();
    setLayerPosition();
    record->setSelected(true);
    lookAtBuilding();
    watch(*record, Event::UPDATE_BUILD_STATE, &MainCityUIView::onStateChange);
}

void MainCityUIView::deactive() {
    BaseView::deactive();
    gameData().shieldSceneClick = false;
    removeButtons();
    setVisible("wt_buildOpt", false);
    if (const auto record = std::exchange(_cityBuildVo, nullptr)) record->setSelected(false);
}

// Left over from work that has ended, the button that speeds up would buy the next level.
void MainCityUIView::onStateChange() {
    if (optionsOf(*_cityBuildVo) != _options) createCurBuildMenu();
}

void MainCityUIView::onPlotChange(const CityBuildBaseVo& plot) {
    if (&plot == _cityBuildVo.get()) closeUI();
}

void MainCityUIView::removeButtons() {
    for (const int option : std::exchange(_options, {})) get(buttonName(option)).removeSelf();
}

void MainCityUIView::setLayerPosition() {
    if (!_cityBuildVo) return;
    const nx::Vec2 at =
        ctrl<SceneController>().getScreenPtByScenePt({_cityBuildVo->getPositionX(), _cityBuildVo->getPositionY()});
    get("wt_buildOpt").setPosition(at / Game->ScreenAdapter.UIScale);
}

// Moves the city just as far as the building and its ring need to be seen, between the builders and the bottom menu.
void MainCityUIView::lookAtBuilding() const {
    const SceneController& scene = ctrl<SceneController>();
    const ScreenAdapter& screen = Game->ScreenAdapter;
    const nx::Rect visible = scene.getSceneRectInScreen();
    const float unit = screen.UIScale / scene.getMainCityScale();
    const float above = screen.moneyBarHeight + screen.mainuiTopHeight + screen.buildersHeight + NAME;
    CityBuildBaseVo::Offset out =
        _cityBuildVo->getSelectedOffset({visible.x, visible.y + screen.mainuiBottomHeight * unit,
                                         visible.x + visible.width, visible.y + visible.height - above * unit});
    // The palace may be wider than the screen. Then its ring is all that has to be seen.
    if (static_cast<float>(_cityBuildVo->getTouchArea()[2]) + BESIDE > visible.width) {
        const double ring = get("wt_buildOpt").getWidth() * RING_SCALE / 2 * unit, x = _cityBuildVo->getPositionX();
        out.x = std::max(visible.x - (x - ring), 0.) + std::min(visible.x + visible.width - (x + ring), 0.);
    }
    if (out.x != 0 || out.y != 0) ctrl<SceneController>().mainCityJumpToOffset(-out.x, -out.y);
}

void MainCityUIView::createCurBuildMenu() {
    removeButtons();
    _options = optionsOf(*_cityBuildVo);
    for (const int option : _options) addButton(option);
    get("wt_buildOpt").relayout();
    Game->UIUtil.playNodePSOAction(&get("img_bg"), GROUND_POP_TIME, {.position = GROUND_PLACE, .scale = 1, .alpha = 1},
                                   {.position = POP_FROM, .scale = 0.5f, .alpha = 0});
    for (std::size_t i = 0; i < _options.size(); ++i)
        popUp(*getBtn(_options[i]), BuildDefine::BUILD_OPT_POSLIST[_options.size()][i]);
}

void MainCityUIView::addButton(int option) {
    const nx::WidgetRef button = get("btn_opt_temp").clone(buttonName(option));
    get("wt_buildOpt").addChild(button);
    button->setVisible(true);
    const Cell c(*button);
    c.setText("lab_optname", lang(BuildDefine::optionName(option)));
    c.setImage("img_icon", "maincity_opt" + std::to_string(option) + ".png");
    showCost(c, option);
    c.bindClick([this, option] { onOption(option); });
}

void MainCityUIView::showCost(Cell button, int option) const {
    auto show = [&](std::int64_t number) { button.setText("lab_cost", number); };
    if (option == BUILD_OPT_TYPE::CoinSpeedUp) show(_cityBuildVo->getBuildCurCoinCostByState());
    const BuildDefine::ResBuildInfo* yield = BuildDefine::findResBuild(_cityBuildVo->getBuildType());
    if (option == BUILD_OPT_TYPE::ResItemIncrease && yield) show(inBag(yield->increaseItem));
    if (option == BUILD_OPT_TYPE::ResCoinIncrease && yield) show(model<ShopModel>().getCoinPrice(yield->increaseItem));
}

nx::Widget* MainCityUIView::getBtn(int option) const { return find(buttonName(option)); }

void MainCityUIView::onOption(int option) {
    if (!_cityBuildVo || gameData().shieldSceneClick) return;
    // A second tap must not reach the city while the ring is still there. Closing it ends that.
    gameData().shieldSceneClick = true;
    nextFrame([this] { closeUI(); });
    const auto record = _cityBuildVo;
    ctrl<BuildController>().runOption(option, *record);
}

}  // namespace corvanth
