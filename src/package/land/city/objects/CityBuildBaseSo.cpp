/*
 * Draws one plot of the city from its record, with body, effects, labels and marks, and tells what
 * a tap on it hits. make builds the right subclass, draws it with createRo and then subscribes to
 * the record's events. From then on the events call the refresh methods, which compare the record
 * with what is on screen and create, change or drop the pieces. Body and effects hang on
 * buildLayer, labels on uiLayer. refreshUIShow belongs after the labels have been made, as it sets
 * their scale and visibility.
 */
#include "package/land/city/objects/CityBuildBaseSo.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "config/ConfigManager.h"
#include "config/Effects.h"
#include "config/Sounds.h"
#include "config/defines/BuildDefine.h"
#include "config/rows/BuildingRows.h"
#include "config/rows/FigureRows.h"
#include "core/GameMode.h"
#include "core/SceneDefine.h"
#include "core/managers/Audio.h"
#include "package/land/building/BuildController.h"
#include "package/land/city/objects/CityDockSo.h"
#include "package/land/city/objects/CityLockLandSo.h"
#include "package/land/city/objects/CityResBaseSo.h"
#include "package/land/city/objects/CityTraderSo.h"
#include "package/land/city/objects/CityWallSo.h"
#include "package/land/city/objects/label/BuildHeadIcon.h"
#include "package/land/city/objects/label/BuildLockSign.h"
#include "package/land/city/objects/label/BuildNamePlate.h"
#include "package/land/city/objects/label/BuildTimeBar.h"
#include "package/land/city/objects/label/LabelStyle.h"
#include "package/land/city/view/CitySceneView.h"
#include "platform/scene/Actions.h"
#include "platform/scene/Shapes.h"

namespace corvanth {
namespace {

using namespace SceneDefine;

constexpr float GLOW_HALF_TIME = 1, GLOW_LIGHT = 70;
constexpr float BUILD_TOP_SCALE = 1.2f;  // of the head icon, in the city at rest
constexpr float REST_SCALE = 0.64f;      // of the city on the design screen

// A plot is a diamond, twice as wide as high, and a little wider than the widest building that may stand on it.
float groundHalfWidth(const CityBuildBaseVo& plot) {
    constexpr float MARGIN = 1.1f;
    // Starts from the plot's own area and widens to the figures of the types that may stand here;
    // types without a figure are skipped. A greatest width of 200 gives 1.1 * 200 / 2 = 110.
    int width = plot.getTouchArea()[2];
    for (const int type : Game->Config.getConfig<CityLandRow>(plot.getLandId()).select_type)
        if (const BuildFigureRow* figure = Game->Config.getBuildFigureCfg(type, 1))
            width = std::max(width, figure->TouchArea[2]);
    return MARGIN * static_cast<float>(width) / 2;
}

// The record's touch area is relative to the plot's position; this is the same area in scene
// coordinates.
nx::Rect touchRect(const CityBuildBaseVo& record) {
    const auto [x, y, width, height] = record.getTouchArea();
    return {static_cast<float>(record.getPositionX() + x), static_cast<float>(record.getPositionY() + y),
            static_cast<float>(width), static_cast<float>(height)};
}

float headIconScale(const LabelStyle& style) { return BUILD_TOP_SCALE * REST_SCALE * style.signScale; }

bool showsProduction(const CityBuildBaseVo& record) {
    // isAddRes comes first and decides alone; otherwise army buildings count while training and
    // the others while producing.
    if (record.isAddRes()) return true;
    return record.isArmyBuildType() ? record.isTraining() : record.isProduce();
}

std::unique_ptr<CityBuildBaseSo> construct(std::shared_ptr<CityBuildBaseVo> record, CitySceneView& view) {
    using namespace BUILD_TYPE;
    const int type = record->getBuildType();
    if (BuildDefine::isResBuildType(type)) return std::make_unique<CityResBaseSo>(std::move(record), view);
    if (type == Trader) return std::make_unique<CityTraderSo>(std::move(record), view);
    if (type == Wall) return std::make_unique<CityWallSo>(std::move(record), view);
    if (type == Dock) return std::make_unique<CityDockSo>(std::move(record), view);
    if (type == LandBlock) return std::make_unique<CityLockLandSo>(std::move(record), view);
    return std::make_unique<CityBuildBaseSo>(std::move(record), view);
}

}  // namespace

std::unique_ptr<CityBuildBaseSo> CityBuildBaseSo::make(std::shared_ptr<CityBuildBaseVo> record, CitySceneView& view) {
    // createRo and registerEvents run on the finished object rather than in the constructor, where
    // a virtual call wouldn't reach the subclass yet. Drawing comes before subscribing, so the
    // handlers find the pieces already made.
    auto build = construct(std::move(record), view);
    build->createRo();
    build->registerEvents();
    return build;
}

CityBuildBaseSo::CityBuildBaseSo(std::shared_ptr<CityBuildBaseVo> record, CitySceneView& view)
    : CityBaseSo(view), _vo(std::move(record)) {}

CityBuildBaseSo::~CityBuildBaseSo() {
    // buildLayer shares ownership of the marks, so letting go of the pointer alone would leave
    // them on the screen.
    if (_developerMarks) _developerMarks->removeFromParent();
}

void CityBuildBaseSo::registerEvents() {
    _vo->addEventListener(Event::UPDATE_BUILD_STATE, &CityBuildBaseSo::onStateChange, this);
    _vo->addEventListener(Event::BUILD_ALLOW_LEVUP, &CityBuildBaseSo::refreshNameLv, this);
    _vo->addEventListener(Event::BUILD_UNLOCK_FLAG, &CityBuildBaseSo::refreshLockShow, this);
    _vo->addEventListener(Event::UPDATE_BUILD_ATTR, &CityBuildBaseSo::onBuildAttrChange, this);
    _vo->addEventListener(Event::ASK_HELP_STATE_CHANGE, &CityBuildBaseSo::onHeadStateChange, this);
    _vo->addEventListener(Event::UPDATE_BUILD_BUILDLVL, &CityBuildBaseSo::onLevChange, this);
    _vo->addEventListener(Event::BUILD_HELP_ALL_FLAG, &CityBuildBaseSo::onHeadStateChange, this);
    addGlobalEventHandler(Event::BUILD_MASK_VIEW_CHANGE, &CityBuildBaseSo::onBuildMaskChange);
    addGlobalEventHandler(Event::BUILD_MOVE_STATE, &CityBuildBaseSo::refreshMovingEffect);
    if (_vo->isHospital()) addGlobalEventHandler(Event::HURT_LIST_CHANGE, &CityBuildBaseSo::refreshHasHurtArmyEff);
}

nx::Node& CityBuildBaseSo::buildLayer() const {
    return _citySceneView.getSceneLayerByZorder(SceneZOrders::SceneRenderObjects);
}
nx::Node& CityBuildBaseSo::uiLayer() const { return _citySceneView.getSceneLayerByZorder(SceneZOrders::SeneUILayer); }
nx::Vec2 CityBuildBaseSo::position() const { return {_vo->getPositionX(), _vo->getPositionY()}; }
nx::Vec2 CityBuildBaseSo::namePosition() const { return position() + nx::Vec2{_vo->getNamePosX(), _vo->getNamePosY()}; }

void CityBuildBaseSo::createRo() {
    // Idle effects are made here and in onLevChange, not in refreshPieces, so a change of state
    // doesn't restart them.
    _idleBodyEffects = makeEffects(BUILD_STATE::Normal);
    refreshPieces();
    refreshMovingEffect();
    refreshBuildHeadStateIcon(false);
    refreshUIShow(_citySceneView.getLabelStyle());
}

void CityBuildBaseSo::onStateChange() {
    refreshPieces();
    refreshBuildHeadStateIcon(true);
    // The time bar and perhaps other labels are new after refreshPieces, so scale and visibility
    // are set again at the end.
    refreshUIShow(_citySceneView.getLabelStyle());
}

void CityBuildBaseSo::refreshPieces() {
    refreshBody();
    refreshLevupStateEffect();
    refreshProduceEff();
    refreshHasHurtArmyEff();
    refreshNameLv();
    refreshTimeBar();
    refreshLockShow();
    showDeveloperMarks();
}

void CityBuildBaseSo::reEnterScene() {
    for (EffectList* effects : {&_idleBodyEffects, &_produceStateEffects, &_levupStateEffects})
        for (const auto& effect : *effects) effect->replayAnimation();
    if (_bodyRo) _bodyRo->replayAnimation();
    if (_hasHurtArmyEff) _hasHurtArmyEff->replayAnimation();
}

// --- the building ----------------------------------------------------------------------------------------------------

std::unique_ptr<EffectAnimationRo> CityBuildBaseSo::makeBody(int effect, int order) const {
    auto body = std::make_unique<EffectAnimationRo>(effect);
    body->setParent(&buildLayer(), CITY_BUILD_ZORDER::Body + order);
    body->playAnimation(1, true);
    return body;
}

void CityBuildBaseSo::refreshBody() {
    const int effect = _vo->getBuildEffId();
    // exchange stores the new id and hands back the old one, so an unchanged id returns here and
    // the running animation goes on; only a change, say from 101 to 102, rebuilds the body.
    if (std::exchange(_bodyEffId, effect) == effect) return;
    _bodyRo.reset();
    if (effect <= 0) return;
    _bodyRo = makeBody(effect, _vo->getOrder());
    _bodyRo->setPosition(position().x, position().y);
    // A new node starts without the highlight, so a selected building needs it put on again.
    if (_vo->getSelected()) refreshGlow();
}

std::unique_ptr<EffectAnimationRo> CityBuildBaseSo::makeEffect(const EffectPlacement& placement) const {
    auto effect = std::make_unique<EffectAnimationRo>(placement.id);
    effect->setParent(&buildLayer(), CITY_BUILD_ZORDER::Body + _vo->getOrder() + placement.order);
    effect->setPosition(position().x + static_cast<float>(placement.x), position().y + static_cast<float>(placement.y));
    effect->getNode()->setScale(static_cast<float>(placement.scaleX), static_cast<float>(placement.scaleY));
    effect->setRotation(static_cast<float>(placement.rotate));
    return effect;
}

CityBuildBaseSo::EffectList CityBuildBaseSo::makeEffects(int state) const {
    EffectList effects;
    const auto* placements = _vo->getStateEffectIdList(state);
    // No configuration for the state, or bare ground, gives an empty list, so callers can assign
    // the result without a check.
    if (!placements || _vo->getIsEmptyLand()) return effects;
    for (const EffectPlacement& placement : *placements) {
        effects.push_back(makeEffect(placement));
        effects.back()->playAnimation(placement.dir, true);
    }
    return effects;
}

void CityBuildBaseSo::refreshLevupStateEffect() {
    // The flag remembers whether the effects are up. A change of state that leaves it true keeps
    // them running; otherwise assigning a new or empty list drops the old ones.
    if (std::exchange(_isLevupStateFlag, _vo->isLevup()) == _vo->isLevup()) return;
    _levupStateEffects = _isLevupStateFlag ? makeEffects(BUILD_STATE::Levup) : EffectList();
}

void CityBuildBaseSo::refreshHasHurtArmyEff() {
    constexpr EffectPlacement WOUNDED{.id = Effects::WOUNDED, .x = 10, .y = 50};
    if (!_vo->isHospital() || model<BuildModel>().getHurtList().empty()) return _hasHurtArmyEff.reset();
    // Already showing: a longer or shorter list of wounded doesn't restart the animation.
    if (_hasHurtArmyEff) return;
    _hasHurtArmyEff = makeEffect(WOUNDED);
    _hasHurtArmyEff->playAnimation(1, true);
}

void CityBuildBaseSo::refreshProduceEff() {
    const bool produces = showsProduction(*_vo);
    if (std::exchange(_isProduceFlag, produces) == produces) return;
    _produceStateEffects = produces ? makeEffects(BUILD_STATE::Produce) : EffectList();
}

void CityBuildBaseSo::onBuildAttrChange(const BuildAttrChange&) {
    if (_vo->isResBuildType()) refreshProduceEff();
}

void CityBuildBaseSo::playLevupEffect() {
    const auto* placements = _vo->getLevupEffectCfg();
    if (!placements || placements->empty()) return;
    for (const EffectPlacement& placement : *placements) playEffectOnce(makeEffect(placement), placement.dir);
    Game->Audio.play(Sounds::LEVEL_UP);
}

void CityBuildBaseSo::onLevChange() {
    _idleBodyEffects = makeEffects(BUILD_STATE::Normal);  // a higher level may be decorated otherwise
    playLevupEffect();
}

// Where the plot stands, and what of it takes taps.
void CityBuildBaseSo::showDeveloperMarks() {
    constexpr int ABOVE_ALL = 9999;
    constexpr nx::Color RED{255, 0, 0, 125}, BLUE{0, 0, 255, 125};
    const auto& settings = Game->Settings;
    if (!settings.Debug || !(settings.ShowBuildRedPt || settings.ShowBuildArea)) return;
    // refreshPieces comes here on each change of state, and without this the marks would pile up.
    if (_developerMarks) _developerMarks->removeFromParent();
    const auto marks = std::make_shared<nx::Shapes>();
    if (settings.ShowBuildRedPt) marks->circle(position(), 5, RED);
    if (settings.ShowBuildArea) marks->rectangle(touchRect(*_vo), 2, BLUE);
    _developerMarks = marks;
    buildLayer().addChild(marks, ABOVE_ALL);
}

// --- selecting and moving --------------------------------------------------------------------------------------------

void CityBuildBaseSo::onSelectedChange() {
    refreshNameLv();
    refreshGlow();
}

void CityBuildBaseSo::refreshGlow() {
    // With no body there is nothing to light; refreshBody calls again when it makes one for a
    // selected plot.
    if (!_bodyRo) return;
    nx::Node& body = *_bodyRo->getNode();
    if (!_vo->getSelected()) {
        // The update goes as well, or it would set the colour again on the next frame.
        body.setUpdate(nullptr);
        body.setEffect();
        body.setColor({});
        return;
    }
    body.setEffect(nx::Shader::TYPE_HIGHLIGHT);
    // The closure belongs to the node it refers to, so body stays valid while it runs. Time starts
    // at 1, which gives phase 1 and light 0; at 1.5 the light is 35, at 2 the phase wraps to 0 and
    // the light peaks at 70, and at 3 it is back to 0.
    body.setUpdate([&body, time = GLOW_HALF_TIME](float seconds) mutable {
        time += seconds;
        const float phase = time / GLOW_HALF_TIME - 2 * std::floor(time / GLOW_HALF_TIME / 2);  // 0 to 2
        const auto light = static_cast<std::uint8_t>(GLOW_LIGHT * std::abs(1 - phase));
        body.setColor({light, light, light, 255});
    });
}

void CityBuildBaseSo::refreshMovingEffect() {
    const bool moving = _vo->getIsMoving();
    if (!moving && !_vo->getLandCanMoveTo()) return _movingStateImg.reset();
    if (_movingStateImg) return;
    _movingStateImg = std::make_unique<SpriteRo>(moving ? "com_red_block.png" : "com_green_block.png");
    _movingStateImg->setParent(&buildLayer(), CITY_BUILD_ZORDER::Back);
    _movingStateImg->setPosition(position().x, position().y);
    constexpr std::pair<float, float> PULSE[] = {{1.4f, 1.1f}, {1.8f, 1.5f}, {3.3f, 3}};
    // The table has three sizes, so the grid is clamped: 0 counts as 1 and 5 as 3. The first
    // number is the starting scale, and one pulse down to the second and back lasts 0.5 + 0.5 +
    // 0.1 = 1.1 seconds.
    const auto [wide, narrow] = PULSE[std::clamp(_vo->getGrid(), 1, 3) - 1];
    _movingStateImg->setScale(wide);
    _movingStateImg->runAction(
        nx::RepeatForever(nx::Sequence(nx::ScaleTo(0.5f, narrow), nx::ScaleTo(0.5f, wide), nx::DelayTime(0.1f))));
}

// --- taps ------------------------------------------------------------------------------------------------------------

CityBuildBaseSo::Hit CityBuildBaseSo::clickTest(nx::Vec2 point) const {
    // The order matters: locked bare ground takes no taps at all, and the head icon goes before
    // the body so that it wins where the two overlap. Bare ground is hit inside its diamond or,
    // failing that, inside its touch rectangle.
    if (_vo->isLocked() && _vo->getIsEmptyLand()) return Hit::NONE;
    if (_headIcon && _headIcon->contains(point)) return Hit::HEAD;
    if (_vo->getIsEmptyLand() && offCenter(point) <= 1) return Hit::BODY;
    const nx::Rect area = touchRect(*_vo);
    const bool isInside =
        point.x >= area.x && point.x <= area.x + area.width && point.y >= area.y && point.y <= area.y + area.height;
    return isInside ? Hit::BODY : Hit::NONE;
}

float CityBuildBaseSo::offCenter(nx::Vec2 point) const {
    const nx::Vec2 at = point - position();
    // Bare ground is measured by its diamond, with height counted double. For a half width of 110,
    // a point 55 to the side and 27.5 up gives (55 + 55) / 110 = 1, which is on the edge.
    if (_vo->getIsEmptyLand()) return (std::abs(at.x) + 2 * std::abs(at.y)) / groundHalfWidth(*_vo);
    const auto [x, y, width, height] = _vo->getTouchArea();
    // A building is measured from the centre of its touch area in half widths and half heights: 0
    // in the middle, 1 at the middle of a side, about 1.41 at a corner.
    const nx::Vec2 half = nx::Vec2{width, height} / 2.f, way = (at - nx::Vec2{x, y} - half) / half;
    return std::hypot(way.x, way.y);
}

void CityBuildBaseSo::clickCallback(Hit hit) {
    auto& control = ctrl<BuildController>();
    if (hit == Hit::HEAD) {
        showBuildHeadClickEff();  // first, as the tap may take the icon away
        control.clickOneBuildHeadIcon(*_vo);
    } else if (control.clickOneBuild(*_vo)) {
        // On the building itself the effect waits for the controller's answer and plays only if
        // that is true.
        showBuildHeadClickEff();
    }
}

void CityBuildBaseSo::showBuildHeadClickEff() const {
    if (_headIcon && (_headIcon->shines() || _vo->isResBuildType())) _headIcon->playTapEffect(uiLayer());
}

nx::Vec2 CityBuildBaseSo::getBuildPositionInStage(bool aboveName) const {
    constexpr float ABOVE = 30, RES_HEIGHT = 95, HEIGHT = 119, MIDDLE = 0.6f;
    nx::Vec2 at = position() + nx::Vec2{_vo->getNamePosX(), 0};
    // The point lies above the name by 30 plus a scaled height: 95 * 1.2 * 0.6 = 68.4 for a
    // resource building, 85.68 for the others. These are scene units, so the sum comes before the
    // conversion to the screen.
    if (aboveName)
        at.y = namePosition().y + ABOVE + (_vo->isResBuildType() ? RES_HEIGHT : HEIGHT) * BUILD_TOP_SCALE * MIDDLE;
    return _citySceneView.getScreenPtByScenePt(at);
}

// --- labels ----------------------------------------------------------------------------------------------------------

void CityBuildBaseSo::refreshNameLv() {
    if (_vo->getIsEmptyLand()) return _name.reset();
    if (!_name) _name = std::make_unique<BuildNamePlate>(uiLayer());
    _name->setPosition(namePosition().x, namePosition().y);
    _name->show(*_vo);
}

void CityBuildBaseSo::refreshLockShow() {
    if (!_vo->isLocked() || _vo->getIsEmptyLand()) {
        // exchange empties _lock before the effect plays, so calls that follow find no sign and
        // play nothing.
        if (_lock) std::exchange(_lock, nullptr)->playUnlockEffect(uiLayer());
        return;
    }
    if (!_lock) _lock = std::make_unique<BuildLockSign>(uiLayer());
    _lock->setPosition(namePosition().x, position().y);
    _lock->show(*_vo);
}

void CityBuildBaseSo::playUnlockEffect() const {
    if (_lock) _lock->playUnlockEffect(uiLayer());
}

void CityBuildBaseSo::refreshTimeBar() {
    _timeBar.reset();
    if (_vo->getIsEmptyLand() || !_vo->hasWork()) return;
    // The bar belongs to this object, so the captured pointer is good for as long as the bar
    // exists.
    _timeBar = std::make_unique<BuildTimeBar>(uiLayer(), *_vo, [this] { refreshBuildHeadStateIcon(true); });
    _timeBar->setPosition(position().x, position().y + static_cast<float>(_vo->getBarPosY()));
}

void CityBuildBaseSo::refreshBuildHeadStateIcon(bool isNew) {
    const CityBuildBaseVo::HeadIcon icon = _vo->getHeadStateImg();
    if (icon.image.empty()) return destroyBuildHeadStateImg();
    if (_headIcon) {
        _headIcon->changeTextureName(icon.image);  // it shines and wobbles as before
    } else {
        _headIcon = std::make_unique<BuildHeadIcon>(uiLayer(), icon.image);
        // A new icon takes the current scale here, since refreshUIShow doesn't follow on each
        // path, for instance not after onHeadStateChange.
        _headIcon->setScale(headIconScale(_citySceneView.getLabelStyle()));
        if (icon.action) _headIcon->shine(isNew);
        if (!_vo->getCanGet() || BuildDefine::isBuildHeadIconIsAction(_vo->getBuildType())) _headIcon->wobble();
    }
    _headIcon->setPosition(namePosition().x, namePosition().y + BuildDefine::BUILD_HEAD_ICON_OFFSET_Y);
}

void CityBuildBaseSo::destroyBuildHeadStateImg() { _headIcon.reset(); }

void CityBuildBaseSo::onHeadStateChange() { refreshBuildHeadStateIcon(false); }

void CityBuildBaseSo::refreshUIShow(const LabelStyle& style) {
    const bool isShown = !style.hides(_vo->getSelected());
    if (_name) {
        _name->setVisible(isShown);
        _name->setScale(style.nameScale);
    }
    if (_lock) {
        _lock->setVisible(isShown);
        _lock->setScale(style.signScale);
    }
    // The style scales the time bar and the head icon but doesn't hide them, unlike the two plates
    // above.
    if (_timeBar) _timeBar->setScale(style.signScale);
    if (_headIcon) _headIcon->setScale(headIconScale(style));
    // Last, because only the plates left visible above are faded.
    fadePlatesAtEdge();
}

void CityBuildBaseSo::fadePlatesAtEdge() {
    if (_name && _name->isVisible()) _name->fadeAtEdge(_citySceneView.getPanels());
    if (_lock && _lock->isVisible()) _lock->fadeAtEdge(_citySceneView.getPanels());
}

// The labels come back one after the other when a building's screen has closed.
void CityBuildBaseSo::onBuildMaskChange() {
    constexpr float PACE = 0.1f;
    // A second event during the wait is ignored, so the wait isn't prolonged. It grows with the
    // land id: plot 5 follows after 0.5 seconds, plot 20 after 2. The style is read when the wait
    // ends, not when it starts.
    if (_refreshUITimer.isRunning()) return;
    _refreshUITimer.after(static_cast<float>(_vo->getLandId()) * PACE,
                          [this] { refreshUIShow(_citySceneView.getLabelStyle()); });
}

}  // namespace corvanth
