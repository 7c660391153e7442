/*
 * Keeps the camera over the city, makes the building objects bit by bit and passes taps to what
 * lies under them. Drags, zooms, jumps and flights all end in setCamera, which holds the view
 * within the ground and tells the map, the labels and the screen UI. A timer that lives from enter
 * to exit drives flight, glide, panels and creation. Entering sorts the lands into those that need
 * an object and those that only resume, and createStep works off both queues. Leaving detaches the
 * root node but keeps the buildings, which clear drops.
 */
#include "package/land/city/view/CitySceneView.h"

#include <algorithm>
#include <cmath>
#include <numbers>

#include "config/Sounds.h"
#include "config/defines/BuildDefine.h"
#include "core/GameMode.h"
#include "core/GameScene.h"
#include "core/events/CityEvents.h"
#include "core/managers/Audio.h"
#include "core/managers/Timer.h"
#include "core/managers/UIManager.h"
#include "core/utils/PathUtil.h"
#include "core/utils/ScreenAdapter.h"
#include "package/common/global/model/GameData.h"
#include "package/land/building/model/BuildModel.h"
#include "package/land/city/objects/CityBuildBaseSo.h"
#include "package/land/city/objects/label/LabelStyle.h"
#include "package/land/city/objects/scenery/CityScenery.h"
#include "package/land/city/view/DrillGround.h"
#include "package/land/city/view/citymap/CityMapView.h"
#include "package/land/scene/SceneController.h"
#include "platform/ProtectedCall.h"
#include "platform/scene/Actions.h"
#include "platform/scene/Shapes.h"

namespace corvanth {

namespace {

using namespace SceneDefine;

constexpr float ENTER_SECONDS = 0.5f;
// Steps are sixtieths of a second, so a frame longer than a fifth of a second is not caught up in
// full.
constexpr int MOST_STEPS = 12;  // of a frame

nx::Vec2 screenSize() { return {Game->Settings.width, Game->Settings.height}; }

// Fast in the beginning, gentle on arrival.
float ease(float t) { return 1 - (1 - t) * (1 - t) * (1 - t); }

// The corners of a building's touch area are air, and a neighbour may stand there: the nearer middle wins.
bool isRatherMeant(const CityBuildBaseSo& one, const CityBuildBaseSo& other, nx::Vec2 point) {
    // The distance from the middle is compared first; the lower y decides only between equal
    // distances.
    return std::pair(one.offCenter(point), one.getVo().getPositionY()) <
           std::pair(other.offCenter(point), other.getVo().getPositionY());
}

}  // namespace

CitySceneView::CitySceneView() : _rootNode(std::make_shared<nx::Node>()), _scale(Game->Scene.CITY_INITSCALE) {
    using namespace SceneZOrders;
    // The layers come before the scenery and the drill ground, which receive this view and may ask
    // it for one.
    for (int order : {BackEffect, SceneRenderObjects, FrontEffect, SkyLayer, SeneUILayer}) {
        auto layer = std::make_unique<BaseRo>();
        layer->setParent(_rootNode.get(), order);
        _sceneLayersDic.emplace(order, std::move(layer));
    }
    _mapView = std::make_unique<CityMapView>(*_rootNode);
    _scenery = std::make_unique<CityScenery>(*this);
    _drillGround = std::make_unique<DrillGround>(*this);
    addGlobalEventHandler(Event::BUILD_SELECTED_CHANGE, &CitySceneView::onSelectedChange);
}

CitySceneView::~CitySceneView() {
    // The timer's callback holds this, so it has to be killed before the members go.
    if (_isIn) exit();
    clear();
}

int CitySceneView::getSceneType() const { return CITY_SCENE_TYPE; }

// An order for which the constructor made no layer throws.
nx::Node& CitySceneView::getSceneLayerByZorder(int order) const { return *_sceneLayersDic.at(order)->getNode(); }

// One batch serves all figures of the same effect on the same side, and is made on first demand.
// An effect used both in front and behind has two. The map owns them through pointers, so the
// returned reference outlasts later insertions.
EffectBatchRo& CitySceneView::getBatchRo(int effect, bool front) {
    auto& batch = _sceneLayerBatchs[{effect, front}];
    if (!batch) {
        batch = std::make_unique<EffectBatchRo>(effect);
        getSceneLayerByZorder(front ? SceneZOrders::FrontEffect : SceneZOrders::BackEffect).addChild(batch->getNode());
    }
    return *batch;
}

// --- entering and leaving -------------------------------------------------------------------------------------------

void CitySceneView::enter() {
    BaseSceneView::enter();
    _isIn = true;
    Game->Scene.getSceneRootLayer().addChild(_rootNode);
    const nx::Vec2 start = ctrl<SceneController>().getStartPoint();
    // Must come before createSceneObjs, which sorts the buildings by their distance from the
    // camera's centre.
    setCamera(positionFor(start, Game->Scene.CITY_MIN_SCALE), Game->Scene.CITY_MIN_SCALE);
    createSceneObjs();
    _scenery->enterScene();
    _drillGround->enterScene();
    _updateHandle = Game->Timer.setTimer(0, [this](float seconds) { update(seconds); });
}

void CitySceneView::exit() {
    BaseSceneView::exit();
    _isIn = false;
    resetScroll();
    Game->Timer.killTimer(_updateHandle);
    _rootNode->removeFromParent(false);  // what plays on it goes on with the next entry
    for (const auto& [land, build] : _buildDic) build->exitScene();
    // These icons are not taken up again on the next entry, unlike the buildings.
    _resItemHarvestAction.clear();
    _drillGround->exitScene();
}

void CitySceneView::clear() {
    // Lands still queued belong to the player who left and must not be built any more.
    _delayCreateSceneObjs.clear();
    _delayResumeSceneObjs.clear();
    _buildDic.clear();
    _selectedLand = 0;
    _scenery->setOnFire(false);
    _drillGround->clearAllArmySquare();
    _mapView->clear();
}

// A link may have sent the camera to its building already.
void CitySceneView::playEnterCityEffect() {
    // A flight under way, or a scale other than that of the entry, shows that something else has
    // moved the camera.
    const bool isUntouched = !_flight && _scale == Game->Scene.CITY_MIN_SCALE;
    if (_isIn && isUntouched) jumpToPos(getCenter(), Game->Scene.CITY_INITSCALE, ENTER_SECONDS);
}

void CitySceneView::update(float seconds) {
    updateFlight(seconds);
    stepGlide(seconds);
    followPanels(seconds);
    _mapView->update(seconds);
    // A frame of a thirtieth of a second makes 2 steps, half a second would make 30 and is held to
    // 12, and even the shortest frame makes 1.
    for (int steps = std::clamp(static_cast<int>(std::lround(seconds * 60)), 1, MOST_STEPS); steps > 0; --steps) {
        createStep();
        _scenery->createStep();
    }
}

// --- camera ---------------------------------------------------------------------------------------------------------

nx::Vec2 CitySceneView::getCenter() const { return (screenSize() / 2.f - _position) / _scale; }
// The inverse of getCenter. On a screen 1000 wide, centre 2000 at scale 0.5 gives 500 - 1000 =
// -500, and (500 + 500) / 0.5 leads back to 2000.
nx::Vec2 CitySceneView::positionFor(nx::Vec2 center, float scale) const { return screenSize() / 2.f - center * scale; }

void CitySceneView::setCamera(nx::Vec2 position, float scale) {
    // Has to be asked before _scale is overwritten.
    const bool scaled = scale != _scale;
    _scale = scale;
    // On a screen 1000 wide, a ground drawn 2500 wide may lie from -1500 to 0. Were the ground
    // narrower than the screen, the outer min would settle on 0; std::clamp does not allow bounds
    // that cross.
    _position.x = std::min(std::max(position.x, screenSize().x - CITY_WIDTH * scale), 0.f);
    _position.y = std::min(std::max(position.y, screenSize().y - CITY_HEIGHT * scale), 0.f);
    _rootNode->setPosition(_position);
    _rootNode->setScale(scale);
    _mapView->setMapPos(_position, scale);
    ctrl<SceneController>().reposSceneUI();
    // A new scale changes the size of every label, while a mere move matters only to the plates
    // near an edge.
    if (scaled) {
        refreshLabels();
        fireGlobalEvent(Event::SCENE_SCALE_CHANGE);
    } else {
        for (const auto& [land, build] : _buildDic) build->fadePlatesAtEdge();
    }
}

void CitySceneView::setSceneScale(float scale) {
    // Clamping comes first, so a pinch beyond the limit returns below and neither closes the build
    // options nor stops a flight.
    scale = std::clamp(scale, Game->Scene.CITY_MIN_SCALE, Game->Scene.CITY_MAX_SCALE);
    if (scale == _scale) return;
    ctrl<SceneController>().hideBuildOpt();
    resetScroll();
    setCamera(positionFor(getCenter(), scale), scale);
}

void CitySceneView::setSceneScaleDelta(float delta) { setSceneScale(_scale + delta); }

void CitySceneView::zoomAbout(nx::Vec2 point, float delta) {
    // The city point under the fingers, taken with the old scale. For a point at 600, a position
    // of -400 and a scale of 0.5 it is 2000; at scale 0.6 the position then becomes 600 - 1200 =
    // -600 and the point stays put. Near the edges setCamera may still shift it.
    const nx::Vec2 seen = (point - _position) / _scale;
    setSceneScaleDelta(delta);
    setCamera(point - seen * _scale, _scale);
}

void CitySceneView::flashToPos(nx::Vec2 center) {
    ctrl<SceneController>().hideBuildOpt();
    resetScroll();
    setCamera(positionFor(center, _scale), _scale);
}

void CitySceneView::jumpToPos(nx::Vec2 center, std::optional<float> scale, float seconds,
                              std::function<void()> arrived) {
    // Drops an earlier flight together with its callback, which then does not run.
    resetScroll();
    const float toScale = std::clamp(scale.value_or(_scale), Game->Scene.CITY_MIN_SCALE, Game->Scene.CITY_MAX_SCALE);
    // Nothing moves until the next update, even for zero seconds. The small minimum is there
    // because updateFlight divides by the duration.
    _flight = Flight{getCenter(), center, _scale, toScale, std::max(seconds, 0.001f), 0, std::move(arrived)};
}

void CitySceneView::updateFlight(float seconds) {
    if (!_flight) return;
    _flight->passed += seconds;
    // At half the time ease gives 0.875, so most of the way is already done.
    const float t = ease(std::min(_flight->passed / _flight->seconds, 1.f));
    // The scale changes by equal factors rather than equal amounts: from 0.5 to 2 it passes 1 at t
    // = 0.5. On arrival the exact target is taken, since pow may miss it by a rounding error.
    const float scale =
        t < 1 ? _flight->fromScale * std::pow(_flight->toScale / _flight->fromScale, t) : _flight->toScale;
    setCamera(positionFor(_flight->from + (_flight->to - _flight->from) * t, scale), scale);
    if (_flight->passed < _flight->seconds) return;
    // The callback may start a new flight, so the old one is put away before the call; a reset
    // afterwards would wipe out the new one.
    const auto arrived = std::move(_flight->arrived);
    _flight.reset();
    refreshLabels();  // a screen may have led here
    if (arrived) arrived();
}

void CitySceneView::resetScroll() {
    BaseSceneView::resetScroll();
    _flight.reset();
}

void CitySceneView::onSingleTouchMove(const nx::Touch& touch, double seconds) {
    const nx::Vec2 way = touch.delta();
    const float length = std::hypot(way.x, way.y);
    // Both values are divided by below, directly or through the speed.
    if (length == 0 || seconds <= 0) return;
    // The faster the finger, the more the city lags behind it.
    const float speed = length / static_cast<float>(seconds), power = 0.98f - Game->ScreenAdapter.UIScale / 100;
    // With a UIScale of 1 the power is 0.97, and at 1000 pixels a second the city follows by about
    // 81 percent. Below a speed of 1 the quotient would exceed 1, and the cap keeps the city from
    // overtaking the finger.
    moveBy(way * std::min(std::pow(speed, power) / speed, 1.f));
}

void CitySceneView::onSingleTouchEnd(const nx::Touch&) {
    fireGlobalEvent(Event::SCENE_OPERATE);
    startGlide({.lossGrowth = -0.02f});
}

void CitySceneView::onClicked(const nx::Touch& touch) {
    if (gameData().shieldSceneClick) return;
    // Undoes scale and position, so that all tests below work in city points.
    const nx::Vec2 point = (touch.position - _position) / _scale;
    // Head icons lie over all buildings.
    CityBuildBaseSo* best = nullptr;
    auto bestHit = CityBuildBaseSo::Hit::NONE;
    for (const auto& [land, build] : _buildDic) {
        const auto hit = build->clickTest(point);
        // The order of the Hit values is their rank: a higher one beats a lower one on whichever
        // building it falls, and isRatherMeant decides only between equals.
        if (hit == CityBuildBaseSo::Hit::NONE || hit < bestHit) continue;
        // best is set by the time this compares, because bestHit leaves NONE only together with
        // it.
        if (hit == bestHit && !isRatherMeant(*build, *best, point)) continue;
        best = build.get();
        bestHit = hit;
    }
    if (best) {
        // The drill ground is asked only when no building was hit, and that matters: a successful
        // clickArmyTest also starts its tap pause.
        best->clickCallback(bestHit);
    } else if (_drillGround->clickArmyTest(point)) {
        _drillGround->armySquareClicked();
        Game->Audio.play(Sounds::DRILL);
    }
    fireGlobalEvent(Event::CITYSCENE_CLICKED, {point.x, point.y});
}

// --- buildings ------------------------------------------------------------------------------------------------------

void CitySceneView::createSceneObjs() {
    // An earlier visit may have ended before its queues were worked off.
    _delayResumeSceneObjs.clear();
    _delayCreateSceneObjs.clear();
    const BuildModel& city = model<BuildModel>();
    for (const auto& [land, record] : city.getCityBuildDic())
        (_buildDic.contains(land) ? _delayResumeSceneObjs : _delayCreateSceneObjs).push_back(land);
    // Those that the player looks at first.
    std::ranges::sort(_delayCreateSceneObjs, {}, [&, center = getCenter()](int land) {
        // The lands come from the model's own dictionary, so a record is taken for granted here.
        const CityBuildBaseVo& record = *city.getBuildVo(land);
        const nx::Vec2 away = nx::Vec2{record.getPositionX(), record.getPositionY()} - center;
        return std::hypot(away.x, away.y);
    });
}

// A little at a time, so that entering the city never stutters. It takes no longer where frames do.
void CitySceneView::createStep() {
    if (!_delayCreateSceneObjs.empty()) {
        const int land = _delayCreateSceneObjs.front();
        // Leaves the queue before the attempt, so a land whose object fails to be made does not
        // block those behind it.
        _delayCreateSceneObjs.pop_front();
        // A rebuild may have made the object while the land was still waiting.
        if (!getBuildSo(land)) nx::protectedCall([&] { createBuildSo(land); });
        // Goes out as the last waiting land is dealt with; an entry that only resumes buildings
        // does not send it.
        if (_delayCreateSceneObjs.empty()) fireGlobalEvent(Event::ALL_BUILDSO_CREATED);
    }
    if (!_delayResumeSceneObjs.empty()) {
        // The building may have been removed since it was queued.
        if (CityBuildBaseSo* build = getBuildSo(_delayResumeSceneObjs.front())) build->reEnterScene();
        _delayResumeSceneObjs.pop_front();
    }
}

void CitySceneView::createBuildSo(int landId) {
    // emplace keeps an existing entry, so the old object has to go first. Without a record the
    // land is left with no object.
    _buildDic.erase(landId);
    if (CityBuildBaseVo* record = model<BuildModel>().getBuildVo(landId))
        _buildDic.emplace(landId, CityBuildBaseSo::make(record->shared_from_this(), *this));
}

void CitySceneView::rebuildOneBuild(const CityBuildBaseVo& record) {
    createBuildSo(record.getLandId());
    // Looked up afresh, because the object was replaced and may be missing if the model has no
    // record.
    if (CityBuildBaseSo* build = getBuildSo(record.getLandId())) build->playLevupEffect();
}

void CitySceneView::removeOneBuild(int landId) {
    if (const CityBuildBaseSo* build = getBuildSo(landId)) build->playUnlockEffect();
    _buildDic.erase(landId);
    // The object is gone by now, so this call merely clears the selection and refreshes the labels
    // of the others.
    if (landId == _selectedLand) onSelectedChange({landId, false});
}

CityBuildBaseSo* CitySceneView::getBuildSo(int landId) const {
    auto found = _buildDic.find(landId);
    return found == _buildDic.end() ? nullptr : found->second.get();
}

void CitySceneView::onSelectedChange(const BuildSelection& selection) {
    // Deselecting a land counts only if it is the selected one. When 5 is chosen and the farewell
    // of 3 arrives afterwards, 5 stays; a deselection of 5 gives 0.
    if (selection.flag || _selectedLand == selection.landId) _selectedLand = selection.flag ? selection.landId : 0;
    if (CityBuildBaseSo* build = getBuildSo(selection.landId)) build->onSelectedChange();
    refreshLabels();
}

LabelStyle CitySceneView::getLabelStyle() const {
    constexpr float NAME_SIZE = 1.1f, FAR_SHARE = 0.75f, FAR_SHRINKING = 0.6f;
    const GameScene& scene = Game->Scene;
    // With a smallest scale of 0.4 and a resting one of 0.8 the limit is 0.7, below which
    // onlySelected is set.
    const float rest = scene.CITY_INITSCALE, far = std::lerp(scene.CITY_MIN_SCALE, rest, FAR_SHARE);
    // Dividing by the scale cancels the zoom, so names stay equally large on the screen. Signs
    // give way a little: at half the resting scale they grow by about 1.52 in the city and so
    // appear at 0.76 of their usual size. Beyond the resting scale they grow along with the city.
    return {.nameScale = NAME_SIZE * scene.rootScale / _scale,
            .signScale = scene.rootScale / rest / std::pow(std::min(_scale / rest, 1.f), FAR_SHRINKING),
            .onlySelected = _scale < far || _selectedLand != 0,
            .isCovered = Game->UI.isAnyOpen(&ScreenKind::hidesSigns)};
}

void CitySceneView::refreshLabels() {
    const LabelStyle style = getLabelStyle();
    for (const auto& [land, build] : _buildDic) build->refreshUIShow(style);
}

// Builders and buttons come and go, and no name may show half below one.
void CitySceneView::followPanels(float seconds) {
    constexpr float PACE = 0.3f;
    // The boxes are gathered about three times a second, not on each frame.
    if ((_panelsAge += seconds) < PACE) return;
    _panelsAge = 0;
    std::vector<ScreenBox> panels = takenByPanels();
    if (panels == _panels) return;
    // Stored before the plates are refreshed, since getPanels hands out this list.
    _panels = std::move(panels);
    for (const auto& [land, build] : _buildDic) build->fadePlatesAtEdge();
}

// Thirty icons spring out of the building, fall around it, and vanish together.
void CitySceneView::palyGetResItemHarvestAction(const CityBuildBaseVo& record) {
    constexpr int COUNT = 30;
    constexpr float PACE = 0.02f, RISE = 40, REST = 1.1f, STEP = 30;
    const BuildDefine::ResBuildInfo* yield = BuildDefine::findResBuild(record.getBuildType());
    if (!yield) return;
    const std::string picture = PathUtil::getMoneyIcon(yield->money);
    for (int i = 1; i <= COUNT; ++i) {
        // Thirty steps of 30 degrees go round two and a half times, so the icons head for twelve
        // directions.
        const float delay = PACE * static_cast<float>(i),
                    angle = STEP * static_cast<float>(i) * std::numbers::pi_v<float> / 180;
        // Each icon has its own start, and its landing place is reckoned from there: on a flat
        // ring 200 wide and 40 high, whose middle lies 250 below.
        const nx::Vec2 start{record.getPositionX() + random(-50, 50), record.getPositionY() + random(0, 50) + 100};
        const std::pair key{record.getLandId(), i};
        auto turn = [this](float seconds, int most) {
            return nx::RotateTo(seconds, static_cast<float>(random(0, most)));
        };
        auto icon = std::make_unique<SpriteRo>(picture);
        icon->setParent(&getSceneLayerByZorder(SceneZOrders::SeneUILayer), CITY_BUILD_ZORDER::UI - 20);
        icon->setPosition(start.x, start.y);
        icon->setScale(0);
        icon->setRotation(static_cast<float>(random(0, 360)));
        // Each icon ends with REST less its own delay, which makes all of them finish together:
        // the first waits 0.02 and later 1.08 seconds, the last 0.6 and later 0.5. The final step
        // erases the icon from the map that owns it.
        icon->runAction(nx::Sequence(
            nx::DelayTime(delay), nx::ScaleTo(0, 0.1f),
            nx::Spawn(nx::EaseIn(nx::ScaleTo(0.15f, 1), 2), nx::EaseIn(nx::MoveBy(0.1f, {0, RISE}), 2)),
            nx::Spawn(nx::MoveTo(0.3f, start + nx::Vec2{std::cos(angle) * 100, std::sin(angle) * 20 - 250}),
                      turn(0.3f, 360)),
            nx::Spawn(nx::JumpBy(0.2f, {random(-10, 10), random(0, 10)}, 5), turn(0.2f, 180)),
            nx::Spawn(nx::JumpBy(0.1f, {random(-5, 5), random(0, 5)}, 2), turn(0.2f, 360)), nx::DelayTime(REST - delay),
            nx::CallFunc([this, key] { _resItemHarvestAction.erase(key); })));
        // A second harvest on the same land replaces icons of the first that are still about.
        _resItemHarvestAction[key] = std::move(icon);
    }
}

// --- for developers --------------------------------------------------------------------------------------------------

void CitySceneView::test() {
    constexpr int FIGURE = SceneDefine::TROOP_EFFECT[2].effects[0];  // a rider
    // Each call adds a figure, and clear does not touch them.
    auto& effect = _testEffects.emplace_back(getBatchRo(FIGURE, true).createEffectRo());
    effect->setPosition(getCenter().x, getCenter().y);
    effect->playAnimation(1, true);
}

void CitySceneView::showMoveLine(const std::vector<nx::Vec2>& points) {
    constexpr int ABOVE_ALL = 9999;
    if (_moveLine) _moveLine->removeFromParent();
    _moveLine.reset();
    // The old line is already gone here, so an empty list simply removes it.
    if (points.empty()) return;
    auto line = std::make_shared<nx::Shapes>();
    for (std::size_t i = 1; i < points.size(); ++i) line->segment(points[i - 1], points[i], 2, {0, 255, 255, 255});
    _moveLine = line;
    getSceneLayerByZorder(SceneZOrders::FrontEffect).addChild(_moveLine, ABOVE_ALL);
}

}  // namespace corvanth
