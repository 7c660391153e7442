/*
 * Puts a ring of buttons around the tapped building and hands the chosen option to
 * BuildController. active() takes the record, builds the buttons from its options, then moves the
 * city or the ring to get both clear of the main screen's panels. From then on setLayerPosition()
 * holds the ring at the building plus the offset kept in _aside, and a change of the record's
 * state rebuilds the buttons if the options differ. deactive() takes away the buttons and lets go
 * of the record.
 */
#include "package/land/city/view/MainCityUIView.h"

#include <algorithm>
#include <glm/common.hpp>
#include <optional>
#include <utility>

#include "config/defines/BuildDefine.h"
#include "config/rows/BuildingRows.h"
#include "core/GameMode.h"
#include "core/events/CityEvents.h"
#include "core/utils/ScreenAdapter.h"
#include "core/utils/ScreenRoom.h"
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
constexpr nx::Vec2 NAME{80, 24};   // half as wide, and as high as its plate
constexpr float SIGN = 96;         // what may wait above it

std::string buttonName(int option) { return "buildOpt" + std::to_string(option); }

// An empty plot has no options, whatever its list holds. A long list loses its tail, because
// placeInRing() uses the count as an index into a table.
std::vector<int> optionsOf(const CityBuildBaseVo& record) {
    std::vector<int> options = record.getIsEmptyLand() ? std::vector<int>() : record.getBuildOptList();
    if (options.size() > BuildDefine::MOST_OPTIONS) options.resize(BuildDefine::MOST_OPTIONS);
    return options;
}

nx::Vec2 placeInRing(std::size_t count, std::size_t button) {
    const BuildDefine::Point place = BuildDefine::BUILD_OPT_POSLIST[count][button];
    return {place.x, place.y - BUTTON_DROP};
}

void popUp(nx::Widget& button, nx::Vec2 place) {
    button.setPosition(POP_FROM);
    button.setScale(0.5f);
    button.setAlpha(0);
    // The three run side by side. The size overshoots to 1.12 in 0.12 seconds and settles at 1 in
    // another 0.06, when the button has already arrived.
    button.runAction(nx::Spawn(nx::MoveTo(POP_TIME, place),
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
    // Comes before makeRoom(), which measures the ring by _options. setLayerPosition() in turn
    // needs the _aside that makeRoom() leaves.
    createCurBuildMenu();
    record->setSelected(true);
    makeRoom();
    setLayerPosition();
    watch(*record, Event::UPDATE_BUILD_STATE, &MainCityUIView::onStateChange);
}

void MainCityUIView::deactive() {
    BaseView::deactive();
    gameData().shieldSceneClick = false;
    removeButtons();
    setVisible("wt_buildOpt", false);
    // The member is emptied before the record hears of it, so if setSelected() leads back here,
    // setLayerPosition() finds no building and returns.
    if (const auto record = std::exchange(_cityBuildVo, nullptr)) record->setSelected(false);
}

// Left over from work that has ended, the button that speeds up would buy the next level.
void MainCityUIView::onStateChange() {
    // With the same options the buttons stay, and the pop-up does not play again.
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
    get("wt_buildOpt").setPosition((getBuildingPlace() + _aside) / Game->ScreenAdapter.UIScale);
}

// Moves the city just as far as the building and its ring need to be clear of the main screen's panels. Where the city
// ends, the ring goes beside its building instead.
void MainCityUIView::makeRoom() {
    const float scale = ctrl<SceneController>().getMainCityScale();
    std::vector<ScreenBox> taken = takenByPanels();
    const ScreenBox buttons = getButtonBox(), building = getBuildingBox();
    const nx::Vec2 way = findWayOfCity(buttons, building, taken);
    // `way` is in screen pixels, the offset is free of zoom and has the opposite sign: at a scale
    // of 0.5, 100 pixels to the right become -200.
    if (way != nx::Vec2{0, 0}) ctrl<SceneController>().mainCityJumpToOffset(-way.x / scale, -way.y / scale);

    // The boxes were measured before the jump, hence the added way. The first try avoids the
    // panels alone, and a ring that is clear stays where it is. Otherwise the building is to be
    // avoided too; if there is no room for that, the first offset holds.
    _aside = wayToRoom(buttons + way, wholeScreen(), taken).value_or(nx::Vec2{0, 0});
    if (_aside == nx::Vec2{0, 0}) return;
    taken.push_back(building + way);
    _aside = wayToRoom(buttons + way, wholeScreen(), taken).value_or(_aside);
}

nx::Vec2 MainCityUIView::findWayOfCity(const ScreenBox& buttons, const ScreenBox& building,
                                       const std::vector<ScreenBox>& taken) const {
    const SceneController& scene = ctrl<SceneController>();
    const ScreenBox screen = wholeScreen();
    const nx::Vec2 beyondLow = scene.getScreenPtByScenePt({0, 0});
    const nx::Vec2 beyondHigh =
        scene.getScreenPtByScenePt({SceneDefine::CITY_WIDTH, SceneDefine::CITY_HEIGHT}) - screen.high;
    const nx::Vec2 middle = getBuildingPlace();
    for (const float share : {1.f, 0.75f, 0.5f, 0.25f, 0.f}) {  // of the building, which may be larger than the screen
        // Shrinks the building towards its middle: whole at 1, a bare point at 0. The first share
        // that finds room wins.
        const ScreenBox part{glm::mix(middle, building.low, share), glm::mix(middle, building.high, share)};
        // `reach` is how far the box can go before the city's edge enters the screen. With a
        // screen 1000 wide and a city from -300 to 1500, beyondLow is -300 and beyondHigh 500, so
        // the box may move 500 to the left and 300 to the right.
        const ScreenBox box = buttons.with(part), reach{box.low - beyondHigh, box.high - beyondLow};
        if (const auto way = wayToRoom(box, screen.within(reach), taken)) return *way;
    }
    return {0, 0};
}

nx::Vec2 MainCityUIView::getBuildingPlace() const {
    return ctrl<SceneController>().getScreenPtByScenePt({_cityBuildVo->getPositionX(), _cityBuildVo->getPositionY()});
}

// With its name and sign.
ScreenBox MainCityUIView::getBuildingBox() const {
    // The touch area and the name's place are relative to the building and grow with the city's
    // zoom. Plate and sign belong to the interface, so their sizes go by UIScale instead.
    const auto [x, y, width, height] = _cityBuildVo->getTouchArea();
    const float scale = ctrl<SceneController>().getMainCityScale();
    const ScreenBox body{nx::Vec2{x, y} * scale, nx::Vec2{x + width, y + height} * scale};
    const nx::Vec2 at = nx::Vec2{_cityBuildVo->getNamePosX(), _cityBuildVo->getNamePosY()} * scale;
    const float unit = Game->ScreenAdapter.UIScale, sign = _cityBuildVo->getHeadStateImg().image.empty() ? 0 : SIGN;
    return body.with({at - nx::Vec2{NAME.x, 0} * unit, at + nx::Vec2{NAME.x, NAME.y + sign} * unit}) +
           getBuildingPlace();
}

ScreenBox MainCityUIView::getButtonBox() const {
    const nx::Widget &ring = get("wt_buildOpt"), &button = get("btn_opt_temp");
    const nx::Vec2 half = nx::Vec2{button.getWidth(), button.getHeight()} / 2.f;
    const float scale = RING_SCALE * Game->ScreenAdapter.UIScale;
    // Starts as the ring's own point, so the box is valid without buttons. That point is the
    // middle of the ring's top edge, which is why half the width and the whole height come off
    // each place.
    ScreenBox box{{0, 0}, {0, 0}};
    for (std::size_t i = 0; i < _options.size(); ++i) {
        const nx::Vec2 place = placeInRing(_options.size(), i) - nx::Vec2{ring.getWidth() / 2, ring.getHeight()};
        box = box.with({(place - half) * scale, (place + half) * scale});
    }
    return box + getBuildingPlace();
}

void MainCityUIView::createCurBuildMenu() {
    removeButtons();
    _options = optionsOf(*_cityBuildVo);
    for (const int option : _options) addButton(option);
    get("wt_buildOpt").relayout();
    Game->UIUtil.playNodePSOAction(&get("img_bg"), GROUND_POP_TIME, {.position = GROUND_PLACE, .scale = 1, .alpha = 1},
                                   {.position = POP_FROM, .scale = 0.5f, .alpha = 0});
    for (std::size_t i = 0; i < _options.size(); ++i) popUp(*getBtn(_options[i]), placeInRing(_options.size(), i));
}

void MainCityUIView::addButton(int option) {
    // getBtn() and removeButtons() find the button by this name, so an option may stand in the
    // list once.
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
    // A reference of its own: if the option changes the plot, onPlotChange() may close the ring
    // and drop the member while runOption() still works with the record.
    const auto record = _cityBuildVo;
    ctrl<BuildController>().runOption(option, *record);
}

}  // namespace corvanth
