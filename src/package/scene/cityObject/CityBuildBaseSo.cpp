/*
 * Draws one building or plot of the city and keeps it in step with its record: body, looping
 * effects, name, lock, head icon and timers. make picks the class by building type, and the
 * constructor subscribes to the record and to global events. Drawing waits for createRo, which
 * sets the _created flag that many handlers test. After that an event leads to refresh methods,
 * which compare the record with the pieces that stand and make, change or drop them. refreshUIShow
 * then sizes and hides the labels for the present zoom and selection. Taps come in through
 * clickTest and leave through clickCallback to BuildController.
 */
#include "package/scene/cityObject/CityBuildBaseSo.h"
#include "package/army/model/vo/ArmySoldierBaseVo.h"
#include "package/science/model/ScienceModel.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "config/ConfigManager.h"
#include "config/Texts.h"
#include "config/defines/AttributeDefine.h"
#include "config/defines/BuildDefine.h"
#include "config/rows/ArmyRows.h"
#include "config/rows/BuildingRows.h"
#include "config/rows/FigureRows.h"
#include "core/GameMode.h"
#include "core/GameScene.h"
#include "core/events/CityEvents.h"
#include "core/managers/Audio.h"
#include "core/managers/UIManager.h"
#include "core/utils/Common.h"
#include "core/utils/TimeUtil.h"
#include "core/utils/Utility.h"
#include "package/building/BuildController.h"
#include "package/scene/cityObject/CityDockSo.h"
#include "package/scene/cityObject/CityLockLandSo.h"
#include "package/scene/cityObject/CityResBaseSo.h"
#include "package/scene/cityObject/CityTraderSo.h"
#include "package/scene/cityObject/CityWallSo.h"
#include "package/scene/model/SceneDefine.h"
#include "package/scene/view/CitySceneView.h"
#include "platform/scene/Actions.h"

namespace corvanth {
namespace {

using namespace SceneDefine;

constexpr int LEVUP_SOUND = 2229;
constexpr int HEAD_LOOP_EFFECT = 1121, HEAD_NEW_EFFECT = 1123, HEAD_TAP_EFFECT = 1124, CAN_UNLOCK_EFFECT = 1168,
              UNLOCK_EFFECT = 1169;
constexpr float GLOW_HALF_TIME = 1, GLOW_LIGHT = 70;
constexpr float BUILD_TOP_SCALE = 1.2f;
constexpr nx::Color WHITE{255, 255, 255, 255}, NAME_COLOR{248, 248, 148, 255}, LOCK_COLOR{222, 214, 196, 255},
    TRAIN_COLOR{255, 198, 85, 255}, OUTLINE{0, 6, 40, 255};

// City pixels to a design unit of the screen, so that a piece keeps one size whatever the zoom.
float screenScale(const CitySceneView& view) { return Game->Scene.rootScale / view.getSceneScale(); }
// The same, but growing with the city once it is nearer than at rest, and a little smaller where it is far.
float cityScale(const CitySceneView& view) {
    // Nearer than at rest, away stays 1, so the piece keeps its size in city units and grows with
    // the zoom. Farther out the power makes up for part of the shrinking: at half the resting
    // scale 0.5 to the power 0.6 is about 0.66, so the piece shows at about 0.5 / 0.66, or 76%, of
    // its resting size instead of 50%.
    const float rest = Game->Scene.CITY_INITSCALE, away = std::min(view.getSceneScale() / rest, 1.f);
    return Game->Scene.rootScale / rest / std::pow(away, 0.6f);
}

// A plot is a diamond, twice as wide as high, and a little wider than the widest building that may stand on it.
float groundHalfWidth(const CityBuildBaseVo& plot) {
    constexpr float MARGIN = 1.1f;
    int width = plot.getTouchArea()[2];
    // The building types allowed on the plot are measured by their level 1 figures, and a type
    // without a figure is skipped. With a widest touch area of 200 the result is 1.1 * 200 / 2 =
    // 110.
    for (const int type : Game->Config.getConfig<CityLandRow>(plot.getLandId()).select_type)
        if (const BuildFigureRow* figure = Game->Config.getBuildFigureCfg(type, 1))
            width = std::max(width, figure->TouchArea[2]);
    return MARGIN * static_cast<float>(width) / 2;
}

std::string_view timeBarFlag(const CityBuildBaseVo& record) {
    // The first state that holds wins, so a removal is shown as such even if another state holds
    // too. The upgrade picture is what remains when none of the four does.
    return record.isRemoving()   ? "maincity_buildstate_remove.png"
           : record.isTraining() ? "maincity_buildstate_train.png"
           : record.isCuring()   ? "maincity_buildstate_crue.png"
           : record.isStudying() ? "maincity_buildstate_science.png"
                                 : "maincity_buildstate_levup.png";
}

}  // namespace

CityBuildBaseSo::Plate::Plate(nx::Node& layer, int order, std::string_view picture, nx::Size size, float font,
                              nx::Color color)
    : ground(picture, size), label(font, color) {
    // Ground and label both hang on root, so a caller moves, scales, hides or fades the whole
    // plate through root alone.
    root.setParent(&layer, order);
    ground.setParent(root.getNode(), 0);
    label.setParent(root.getNode(), 1);
    label.setPosition(0, 0);
}

void CityBuildBaseSo::Plate::setText(std::string_view text) {
    label.setText(text);
    // Leaves 15 on either side of the text and keeps the height: a label 80 wide gets a ground of
    // 110. Any width set by hand before is lost, so extra room has to be added after this call.
    ground.setContentSize({label.getContentSize().width + 30, ground.getContentSize().height});
}

void CityBuildBaseSo::Plate::fadeAtEdge() {
    constexpr float GONE = 0.3f, WHOLE = 0.6f;  // shares of its width on the screen
    nx::Node& node = *root.getNode();
    // Reads the place really taken on the screen, so the plate must already have its position and
    // scale; refreshUIShow therefore fades last.
    const nx::Affine onScreen = node.worldTransform();
    const float room = std::min(onScreen.tx, static_cast<float>(Game->Settings.width) - onScreen.tx);
    // The share of the width still inside the nearer side edge, counted from the plate's middle;
    // room turns negative once the middle has left the screen. For a plate 100 pixels wide with
    // its middle 5 inside the edge the share is 0.55 and the opacity 255 * 0.25 / 0.3, about 212.
    // With the middle 20 outside, the share is 0.3 and the plate is gone.
    const float share = 0.5f + room / (ground.getContentSize().width * onScreen.a);
    // Without the cascade the opacity would stay on root, which has no picture of its own, and
    // ground and label would not fade.
    node.setCascadeOpacity(true);
    node.setOpacity(255 * std::clamp((share - GONE) / (WHOLE - GONE), 0.f, 1.f));
}

struct CityBuildBaseSo::TimeBar {
    static constexpr float WIDTH = 144, HEIGHT = 16;
    TimeBar(nx::Node& layer, std::string_view state)
        : ground("com_tips_opacity_bg_1.png", {WIDTH + 6, HEIGHT + 4}),
          bar("com_progress_bule.png", {0, HEIGHT}),
          flag(state),
          time(15, WHITE) {
        root.setParent(&layer, CITY_BUILD_ZORDER::UI);
        ground.setParent(root.getNode(), 0);
        bar.setParent(root.getNode(), 1);
        // Anchored at its left end, so that setProgress makes the bar grow to the right while this
        // end stays put.
        bar.setAnchorPoint(0, 0.5f);
        bar.setPosition(-WIDTH / 2, 0);
        flag.setParent(root.getNode(), 2);
        flag.setScale(0.8f);
        flag.setPosition(-WIDTH / 2 - 10, 2);
        time.setParent(root.getNode(), 3);
        time.setPosition(0, 0);
        time.label().setOutline({0, 0, 0, 200}, 1.5f);
    }
    void setProgress(double part) {
        // The clamp keeps the bar within its frame when the time left exceeds the total or has run
        // below zero. A part of 0.25 gives a width of 36.
        bar.setContentSize({WIDTH * static_cast<float>(std::clamp(part, 0., 1.)), HEIGHT});
    }

    BaseRo root;
    Sprite9Ro ground, bar;
    SpriteRo flag;
    LabelRo time;
};

struct CityBuildBaseSo::LockSign {
    explicit LockSign(nx::Node& layer)
        : picture("scene/landLock.png"), condition(*root.getNode(), 2, "com_icon_bg_3.png", {93, 32}, 20, LOCK_COLOR) {
        root.setParent(&layer, CITY_BUILD_ZORDER::UI + 15);
        picture.setParent(root.getNode(), 0);
        picture.setPosition(0, 40);
        condition.root.setPosition(0, -14);
    }
    // May be called on every refresh: an effect that already plays is left running rather than
    // started over.
    void showCanUnlock(bool can) {
        if (!can) return canUnlock.reset();
        if (canUnlock) return;
        canUnlock = std::make_unique<EffectAnimationRo>(CAN_UNLOCK_EFFECT);
        canUnlock->setParent(root.getNode(), 1);
        canUnlock->setPosition(0, 40);
        canUnlock->playAnimation(1, true);
    }

    // The order of these members matters. condition is built on root's node, so root must be
    // declared before it, and canUnlock, which hangs on root too, comes last and is destroyed
    // first.
    BaseRo root;
    SpriteRo picture;
    Plate condition;
    std::unique_ptr<EffectAnimationRo> canUnlock;
};

std::unique_ptr<CityBuildBaseSo> CityBuildBaseSo::make(std::shared_ptr<CityBuildBaseVo> record, CitySceneView& view) {
    using namespace BUILD_TYPE;
    // Read before the record is moved into the new object, since the pointer is empty afterwards.
    const int type = record->getBuildType();
    if (BuildDefine::isResBuildType(type)) return std::make_unique<CityResBaseSo>(std::move(record), view);
    if (type == Trader) return std::make_unique<CityTraderSo>(std::move(record), view);
    if (type == Wall) return std::make_unique<CityWallSo>(std::move(record), view);
    if (type == Dock) return std::make_unique<CityDockSo>(std::move(record), view);
    if (type == LandBlock) return std::make_unique<CityLockLandSo>(std::move(record), view);
    return std::make_unique<CityBuildBaseSo>(std::move(record), view);
}

// Subscribes at once, though nothing is drawn yet, so events can arrive before createRo. Any
// handler that draws has to cope with that, which is what the tests of _created are for.
CityBuildBaseSo::CityBuildBaseSo(std::shared_ptr<CityBuildBaseVo> record, CitySceneView& view)
    : CityBaseSo(view), _vo(std::move(record)) {
    _vo->addEventListener(Event::UPDATE_BUILD_STATE, &CityBuildBaseSo::onStateChange, this);
    _vo->addEventListener(Event::BUILD_ALLOW_LEVUP, &CityBuildBaseSo::onAllowLevupChange, this);
    _vo->addEventListener(Event::BUILD_UNLOCK_FLAG, &CityBuildBaseSo::refreshLockShow, this);
    _vo->addEventListener(Event::UPDATE_BUILD_ATTR, &CityBuildBaseSo::onBuildAttrChange, this);
    _vo->addEventListener(Event::ASK_HELP_STATE_CHANGE, &CityBuildBaseSo::onHeadStateChange, this);
    _vo->addEventListener(Event::UPDATE_BUILD_BUILDLVL, &CityBuildBaseSo::onLevChange, this);
    _vo->addEventListener(Event::BUILD_HELP_ALL_FLAG, &CityBuildBaseSo::onHeadStateChange, this);
    addGlobalEventHandler(Event::SCENE_SCALE_CHANGE, &CityBuildBaseSo::onSceneScaleChange);
    addGlobalEventHandler(Event::BUILD_SELECTED_CHANGE, &CityBuildBaseSo::onSelectedChange);
    addGlobalEventHandler(Event::BUILD_MASK_VIEW_CHANGE, &CityBuildBaseSo::onBuildMaskChange);
    addGlobalEventHandler(Event::BUILD_MOVE_STATE, &CityBuildBaseSo::onMoveOptHandler);
    addGlobalEventHandler(Event::HURT_LIST_CHANGE, &CityBuildBaseSo::refreshHasHurtArmyEff);
}

// Defined here because TimeBar and LockSign are complete types only in this file, and the
// unique_ptr members that hold them need that to delete them.
CityBuildBaseSo::~CityBuildBaseSo() = default;

nx::Node& CityBuildBaseSo::buildLayer() const {
    return _citySceneView.getSceneLayerByZorder(SceneZOrders::SceneRenderObjects);
}
nx::Node& CityBuildBaseSo::uiLayer() const { return _citySceneView.getSceneLayerByZorder(SceneZOrders::SeneUILayer); }
nx::Vec2 CityBuildBaseSo::position() const { return {_vo->getPositionX(), _vo->getPositionY()}; }
nx::Vec2 CityBuildBaseSo::namePosition() const { return position() + nx::Vec2{_vo->getNamePosX(), _vo->getNamePosY()}; }

void CityBuildBaseSo::createRo() {
    // Set before the calls below, because onStateChange and refreshMovingEffect return at once
    // without it.
    _created = true;
    _idleBodyEffects = makeEffects(BUILD_STATE::Normal);
    // The qualified name runs this class's own refresh, whatever a derived class does under the
    // same name.
    CityBuildBaseSo::onStateChange();
    refreshMovingEffect();
    // Comes after onStateChange, which makes the body; setBodyGlow does nothing while there is
    // none.
    _selectedFlag = _vo->getSelected();
    if (_selectedFlag) setBodyGlow(true);
}

// The order matters. The name plate must stand before its upgrade flag, which hangs on it, and the
// time bar before the free time plate, which shows only beside a bar. The training text comes
// after both, since it gives way to the free time plate. refreshUIShow is last, so that it sizes
// and places whatever the others have just made.
void CityBuildBaseSo::onStateChange() {
    if (!_created) return;
    refreshBody();
    refreshLevupStateEffect();
    refreshProduceEff();
    refreshHasHurtArmyEff();
    refreshNameLv();
    refreshNameHeadStateIcon();
    refreshTimeBar();
    refreshFreeTimer();
    refreshTrainInfo();
    refreshBuildHeadStateIcon(true);
    refreshLockShow();
    refreshUIShow();
}

void CityBuildBaseSo::reEnterScene() {
    // Pictures that were let go meanwhile come back with a new play.
    for (Effects* effects : {&_idleBodyEffects, &_produceStateEffects, &_levupStateEffects})
        for (const auto& effect : *effects) effect->replayAnimation();
    if (_bodyRo) _bodyRo->replayAnimation();
    // Starts the swing of the head icon from the upright position again and replays its loop.
    startHeadImgAction();
}

// --- the building ---------------------------------------------------------------------------------------------------

std::unique_ptr<EffectAnimationRo> CityBuildBaseSo::makeBody(int effect, int order) const {
    auto body = std::make_unique<EffectAnimationRo>(effect);
    body->setParent(&buildLayer(), CITY_BUILD_ZORDER::Body + order);
    body->playAnimation(1, true);
    return body;
}

void CityBuildBaseSo::refreshBody() {
    const int effect = _vo->getBuildEffId();
    // The body is made anew only when its effect id changes, so an ordinary refresh does not
    // restart its animation. An id of 0 or less leaves the building without a body.
    if (effect != _bodyEffId) {
        _bodyEffId = effect;
        _bodyRo.reset();
        if (effect > 0) _bodyRo = makeBody(effect, _vo->getOrder());
        // The glow lives on the node of the old body and went with it, so a selected building
        // needs it on the new one.
        if (_selectedFlag) setBodyGlow(true);
    }
    if (_bodyRo) _bodyRo->setPosition(position().x, position().y);
}

// Places the effect relative to the building but does not start it; the caller plays it, as a loop
// or once, with the direction from the placement.
std::unique_ptr<EffectAnimationRo> CityBuildBaseSo::makeEffect(const EffectPlacement& placement) const {
    auto effect = std::make_unique<EffectAnimationRo>(placement.id);
    effect->setParent(&buildLayer(), CITY_BUILD_ZORDER::Body + _vo->getOrder() + placement.order);
    effect->setPosition(position().x + static_cast<float>(placement.x), position().y + static_cast<float>(placement.y));
    effect->getNode()->setScale(static_cast<float>(placement.scaleX), static_cast<float>(placement.scaleY));
    effect->setRotation(static_cast<float>(placement.rotate));
    return effect;
}

CityBuildBaseSo::Effects CityBuildBaseSo::makeEffects(int state) const {
    Effects effects;
    const auto* placements = _vo->getStateEffectIdList(state);
    // An empty plot gets no effects in any state, nor does a state without a list.
    if (!placements || _vo->getIsEmptyLand()) return effects;
    for (const EffectPlacement& placement : *placements) {
        effects.push_back(makeEffect(placement));
        effects.back()->playAnimation(placement.dir, true);
    }
    return effects;
}

void CityBuildBaseSo::refreshLevupStateEffect() {
    // exchange stores the new flag and returns the old one. If they are equal the effects stay as
    // they are, so a loop that runs is not restarted by each state change.
    if (std::exchange(_isLevupStateFlag, _vo->isLevup()) == _vo->isLevup()) return;
    _levupStateEffects = _isLevupStateFlag ? makeEffects(BUILD_STATE::Levup) : Effects();
}

void CityBuildBaseSo::refreshHasHurtArmyEff() {
    constexpr EffectPlacement WOUNDED{.id = 1082, .x = 10, .y = 50};
    // Every building hears the change of the hurt list, and those that are no hospital leave here.
    // A hospital loses the effect as soon as the list is empty.
    if (!_created || !_vo->isHospital() || model<BuildModel>().getHurtList().empty()) return _hasHurtArmyEff.reset();
    if (_hasHurtArmyEff) return;
    _hasHurtArmyEff = makeEffect(WOUNDED);
    _hasHurtArmyEff->playAnimation(1, true);
}

void CityBuildBaseSo::refreshProduceEff() {
    if (!_created) return;
    // A resource building that is gaining resources counts as producing straight away. An army
    // building does so only while it produces and has nothing ready to collect. Everything else,
    // including a resource building that gains nothing, goes by isProduce.
    const bool produce = _vo->isResBuildType() && _vo->isAddRes() ? true
                         : _vo->isArmyBuildType()                 ? _vo->isProduce() && !_vo->getCanGet()
                                                                  : _vo->isProduce();
    if (std::exchange(_isProduceFlag, produce) == produce) return;
    _produceStateEffects = produce ? makeEffects(BUILD_STATE::Produce) : Effects();
}

void CityBuildBaseSo::playLevupEffect() {
    const auto* placements = _vo->getLevupEffectCfg();
    // Without placements the sound is left out too. With several, each effect plays once but the
    // sound is heard a single time.
    if (!_created || !placements || placements->empty()) return;
    for (const EffectPlacement& placement : *placements) playEffectOnce(makeEffect(placement), placement.dir);
    Game->Audio.play(LEVUP_SOUND);
}

void CityBuildBaseSo::onLevChange() {
    if (!_created) return;
    _idleBodyEffects = makeEffects(BUILD_STATE::Normal);  // a higher level may be decorated otherwise
    playLevupEffect();
}

// --- selecting and moving -------------------------------------------------------------------------------------------

void CityBuildBaseSo::onSelectedChange(const BuildSelection& selection) {
    // Told to the view before the test of _created, so the selection is known there even if this
    // building is not drawn yet.
    _citySceneView.noteSelection(selection.landId, selection.flag);
    if (!_created) return;
    // A building of the outer wall shows its name only while selected, so its text changes with
    // the selection.
    if (selection.landId == _vo->getLandId() && _vo->isOutWallBuildType()) refreshNameLv();
    // A selection anywhere in the city hides the names of the other buildings; its end brings them
    // back.
    refreshUIShow(selection.flag);
    if (std::exchange(_selectedFlag, _vo->getSelected()) != _selectedFlag) setBodyGlow(_selectedFlag);
}

void CityBuildBaseSo::setBodyGlow(bool on) {
    if (!_bodyRo) return;
    nx::Node& body = *_bodyRo->getNode();
    // Takes off all three parts of the glow, since the update would go on setting the colour on
    // every frame.
    if (!on) {
        body.setUpdate(nullptr);
        body.setEffect();
        body.setColor({});
        return;
    }
    body.setEffect(nx::Shader::TYPE_HIGHLIGHT);
    // Time starts at half a period, where the light is 0, so the glow rises gently instead of
    // jumping in. After 1 second phase is 0 and the light is 70, after 2 seconds it is 0 again.
    // The body is held by reference, which is sound because the update belongs to that same node.
    body.setUpdate([&body, time = GLOW_HALF_TIME](float seconds) mutable {
        time += seconds;
        const float phase = time / GLOW_HALF_TIME - 2 * std::floor(time / GLOW_HALF_TIME / 2);  // 0 to 2
        const auto light = static_cast<std::uint8_t>(GLOW_LIGHT * std::abs(1 - phase));
        body.setColor({light, light, light, 255});
    });
}

void CityBuildBaseSo::refreshMovingEffect() {
    if (!_created) return;
    const bool moving = _vo->getIsMoving();
    if (!moving && !_vo->getLandCanMoveTo()) return _movingStateImg.reset();
    if (_movingStateImg) return;
    _movingStateImg = std::make_unique<SpriteRo>(moving ? "com_red_block.png" : "com_green_block.png");
    _movingStateImg->setParent(&buildLayer(), CITY_BUILD_ZORDER::Back);
    _movingStateImg->setPosition(position().x, position().y);
    constexpr std::pair<float, float> PULSE[] = {{1.4f, 1.1f}, {1.8f, 1.5f}, {3.3f, 3}};
    // A grid outside 1 to 3 is taken as the nearest of them, which keeps the index inside the
    // table. A grid of 2 pulses between 1.8 and 1.5.
    const auto [wide, narrow] = PULSE[std::clamp(_vo->getGrid(), 1, 3) - 1];
    _movingStateImg->setScale(wide);
    _movingStateImg->runAction(
        nx::RepeatForever(nx::Sequence(nx::ScaleTo(0.5f, narrow), nx::ScaleTo(0.5f, wide), nx::DelayTime(0.1f))));
}

// --- taps -----------------------------------------------------------------------------------------------------------

CityBuildBaseSo::Hit CityBuildBaseSo::clickTest(nx::Vec2 point) const {
    // A locked plot with nothing on it takes no taps at all, not even on its ground.
    if (_vo->isLocked() && _vo->getIsEmptyLand()) return Hit::NONE;
    auto inside = [&](float x, float y, float width, float height) {
        return point.x >= x && point.x <= x + width && point.y >= y && point.y <= y + height;
    };
    // Tested before the building, so where the two overlap the icon gets the tap.
    if (_buildHeadStateImg) {
        const float scale = _buildHeadStateImg->getNode()->getScaleX();
        const nx::Vec2 at = _buildHeadStateImg->getPosition();
        const nx::Size size = _buildHeadStateImg->getContentSize();
        // The icon is anchored at the middle of its lower edge, so its box reaches half the width
        // to each side and the full height upwards. At 80 wide and a scale of 1.5 that is 60 to
        // the left and 60 to the right.
        if (inside(at.x - size.width * scale / 2, at.y, size.width * scale, size.height * scale)) return Hit::HEAD;
    }
    // Inside the diamond of the empty plot. A point outside it may still hit the touch rectangle
    // tested below.
    if (_vo->getIsEmptyLand() && offCenter(point) <= 1) return Hit::BODY;
    const auto [x, y, width, height] = _vo->getTouchArea();
    return inside(position().x + static_cast<float>(x), position().y + static_cast<float>(y), static_cast<float>(width),
                  static_cast<float>(height))
               ? Hit::BODY
               : Hit::NONE;
}

// How far a point lies from the middle, as a share of the size, so that plots and buildings of
// different sizes can be compared. 0 is the middle. On an empty plot 1 is the edge of the diamond:
// with a half width of 110, a point 50 to the side and 30 up gives (50 + 60) / 110 = 1. For a
// building 1 is the middle of a side of the touch area, and a corner gives about 1.41.
float CityBuildBaseSo::offCenter(nx::Vec2 point) const {
    const nx::Vec2 at = point - position();
    if (_vo->getIsEmptyLand()) return (std::abs(at.x) + 2 * std::abs(at.y)) / groundHalfWidth(*_vo);
    const auto [x, y, width, height] = _vo->getTouchArea();
    const nx::Vec2 half = nx::Vec2{width, height} / 2.f, way = (at - nx::Vec2{x, y} - half) / half;
    return std::hypot(way.x, way.y);
}

bool CityBuildBaseSo::clickCallback(Hit hit) {
    const auto record = _vo;  // the answer may take this object away
    // A tap on the body returns the controller's answer, whereas one on the head icon always
    // counts as handled.
    if (hit == Hit::BODY) return ctrl<BuildController>().clickOneBuild(*record);
    ctrl<BuildController>().clickOneBuildHeadIcon(*record);
    return true;
}

void CityBuildBaseSo::showBuildHeadClickEff() {
    if (!_buildHeadStateImg || (!_buildHeadStateEff && !_vo->isResBuildType())) return;
    const nx::Vec2 at = _buildHeadStateImg->getPosition();
    // Hung on the layer and not on the icon, so it does not depend on an icon that a refresh may
    // remove.
    playEffectOnce(uiLayer(), HEAD_TAP_EFFECT, {at.x, at.y + 40}, CITY_BUILD_ZORDER::UI + 101);
}

nx::Vec2 CityBuildBaseSo::getBuildPositionInStage(bool aboveName) const {
    constexpr float ABOVE = 30, RES_HEIGHT = 95, HEIGHT = 119, MIDDLE = 0.6f;
    nx::Vec2 at = position() + nx::Vec2{_vo->getNamePosX(), 0};
    // Above the name means 30 plus 0.6 of the enlarged icon height: 30 + 119 * 1.2 * 0.6, about
    // 116, or about 98 for a resource building. This is in city units and becomes a point of the
    // screen only in the last step.
    if (aboveName)
        at.y = namePosition().y + ABOVE + (_vo->isResBuildType() ? RES_HEIGHT : HEIGHT) * BUILD_TOP_SCALE * MIDDLE;
    return _citySceneView.getScreenPtByScenePt(at);
}

// --- name and marks -------------------------------------------------------------------------------------------------

void CityBuildBaseSo::refreshNameLv() {
    constexpr int LOCKED = 4520, LEVEL = 4225;
    constexpr float HEIGHT = 30, FLAG_ROOM = 14;
    if (_vo->getIsEmptyLand()) return _name.reset();
    if (!_name)
        _name = std::make_unique<Plate>(uiLayer(), CITY_BUILD_ZORDER::UI + 10, "com_icon_bg_3.png",
                                        nx::Size{93, HEIGHT}, 20, NAME_COLOR);
    _name->root.setPosition(namePosition().x, namePosition().y);
    std::string text;
    // An unselected building of the outer wall starts with an empty text and so shows its level
    // alone. The spaces this leaves in front are trimmed below.
    if (!_vo->isOutWallBuildType() || _vo->getSelected()) text = _vo->getBuildName();
    if (_vo->isLocked())
        text += " " + lang(LOCKED);
    else if (!_vo->getIsNoLevBuild())
        text += lang(LEVEL, _vo->getBuildLev());
    while (text.starts_with(' ')) text.erase(0, 1);
    _name->setText(text);
    const bool flag = _vo->getAllowedLevup();
    // Has to follow setText, which sets the width from the text alone. For a text 80 wide the
    // ground grows from 110 to 138, and the label moves 14 to the right to make room for the flag
    // on its left.
    if (flag) _name->ground.setContentSize({_name->ground.getContentSize().width + 2 * FLAG_ROOM, HEIGHT});
    _name->label.setPosition(flag ? FLAG_ROOM : 0, 0);
    if (_nameHeadStateImg) _nameHeadStateImg->setPosition(-_name->label.getContentSize().width / 2 - 2, 1);
}

void CityBuildBaseSo::refreshNameHeadStateIcon() {
    if (!_name || !_vo->getAllowedLevup()) return _nameHeadStateImg.reset();
    if (_nameHeadStateImg) return;
    _nameHeadStateImg = std::make_unique<SpriteRo>("maincity_levupflag.png");
    _nameHeadStateImg->setParent(_name->root.getNode(), 2);
    _nameHeadStateImg->setPosition(-_name->label.getContentSize().width / 2 - 2, 1);
}

void CityBuildBaseSo::onAllowLevupChange() {
    if (!_created) return;
    // The name goes first, because the flag is placed by the width of its label.
    refreshNameLv();
    refreshNameHeadStateIcon();
}

void CityBuildBaseSo::refreshLockShow() {
    constexpr int HIGHEST_LEVEL = 50;
    if (!_created) return;
    if (!_vo->isLocked() || _vo->getIsEmptyLand()) {
        // The opening effect plays only if a lock was standing, so a building that was never
        // locked does not show it when it is first drawn.
        if (!_lock) return;
        _lock.reset();
        playEffectOnce(uiLayer(), UNLOCK_EFFECT, position() + nx::Vec2{0, 100}, CITY_BUILD_ZORDER::UI + 30);
        return;
    }
    if (!_lock) {
        _lock = std::make_unique<LockSign>(uiLayer());
        _lock->root.setPosition(position().x, position().y);
    }
    const int level = _vo->getUnLockLv();
    // A level above 50 is treated as out of reach: 50 still names the level required, 51 says that
    // the plot is not open.
    _lock->condition.setText(level > HIGHEST_LEVEL ? lang(Texts::NOT_OPEN) : lang(Texts::OPENS_AT_CITY_LEVEL, level));
    _lock->showCanUnlock(_vo->getCanUnlockFlag());
}

// --- head icon ------------------------------------------------------------------------------------------------------

void CityBuildBaseSo::refreshBuildHeadStateIcon(bool isNew) {
    if (!_created) return;
    const CityBuildBaseVo::HeadIcon icon = _vo->getHeadStateImg();
    if (icon.image.empty()) return destroyBuildHeadStateImg();
    // Noted before the icon is made. Only an icon that has just appeared starts its swing at the
    // end, so repeated refreshes, such as those from refreshFreeTimer, do not keep throwing it
    // back to the start.
    const bool appears = !_buildHeadStateImg;
    if (appears) {
        _buildHeadStateImg = std::make_unique<SpriteRo>();
        _buildHeadStateImg->setParent(&uiLayer(), CITY_BUILD_ZORDER::UI + 100);
        _buildHeadStateImg->setAnchorPoint(0.5f, 0);
    }
    _buildHeadStateImg->setPosition(namePosition().x, namePosition().y + BuildDefine::BUILD_HEAD_ICON_OFFSET_Y);
    // The new picture must be in place before the size is read below, since the effects are
    // centred by that size.
    _buildHeadStateImg->changeTextureName(icon.image);
    // refreshUIShow uses the same product. If the two differed, the icon would change size at the
    // next zoom.
    _buildHeadStateImg->setScale(BUILD_TOP_SCALE * cityScale(_citySceneView) * 0.64f);
    const nx::Size size = _buildHeadStateImg->getContentSize();
    const nx::Vec2 middle{size.width / 2, size.height / 2};
    if (!icon.action) _buildHeadStateEff.reset();
    if (icon.action && !_buildHeadStateEff) {
        _buildHeadStateEff = std::make_unique<EffectAnimationRo>(HEAD_LOOP_EFFECT);
        _buildHeadStateEff->setParent(_buildHeadStateImg->getNode(), 1);
        _buildHeadStateEff->setPosition(middle.x, middle.y);
        _buildHeadStateEff->playAnimation(1, true);
        // The burst goes with a loop that has just been made, so passing true again and again does
        // not repeat it.
        if (isNew) playEffectOnce(*_buildHeadStateImg->getNode(), HEAD_NEW_EFFECT, middle, 2);
    }
    if (appears) startHeadImgAction();
}

void CityBuildBaseSo::destroyBuildHeadStateImg() {
    // The effect hangs on the icon's node, so it is let go first.
    _buildHeadStateEff.reset();
    _buildHeadStateImg.reset();
}

void CityBuildBaseSo::startHeadImgAction() {
    // An icon with something to collect stays still unless its building type is one whose icon
    // moves.
    if (!_buildHeadStateImg || (_vo->getCanGet() && !BuildDefine::isBuildHeadIconIsAction(_vo->getBuildType()))) return;
    // Stopped and set upright first, or a second swing would run on top of the one already going.
    // One round is 1.25 seconds of swinging, ending at 0, and 3 seconds of rest.
    _buildHeadStateImg->stopAllAction();
    _buildHeadStateImg->setRotation(0);
    _buildHeadStateImg->runAction(nx::RepeatForever(
        nx::Sequence(nx::RotateTo(0.2f, -20), nx::RotateTo(0.3f, 20), nx::RotateTo(0.2f, -10), nx::RotateTo(0.2f, 10),
                     nx::RotateTo(0.2f, -10), nx::RotateTo(0.15f, 0), nx::DelayTime(3))));
    if (_buildHeadStateEff) _buildHeadStateEff->replayAnimation();
}

// --- times ----------------------------------------------------------------------------------------------------------

void CityBuildBaseSo::refreshTimeBar() {
    // The bar is built anew on every call because its state picture is given only at construction.
    // The timer stops first and starts again only if one of the four states calls for a bar.
    _barTimer.stop();
    _timeBar.reset();
    if (_vo->getIsEmptyLand() || !(_vo->isTraining() || _vo->isLevup() || _vo->isCuring() || _vo->isStudying())) return;
    _timeBar = std::make_unique<TimeBar>(uiLayer(), timeBarFlag(*_vo));
    _timeBar->root.setPosition(position().x, position().y + static_cast<float>(_vo->getBarPosY()));
    _barTimer.every(1, [this] { refreshTimer(); });
    // Fills in the time and the progress at once instead of leaving the bar blank until the first
    // tick.
    refreshTimer();
}

void CityBuildBaseSo::refreshTimer() {
    if (_timeBar) {
        const auto left = _vo->getRemainderTime(), total = _vo->getStateTotalTime();
        _timeBar->time.setText(TimeUtil::getBuildRemainTime(left));
        // With a total of 600 and 150 left the bar is at 0.75. A total of 0 shows an empty bar and
        // avoids the division.
        _timeBar->setProgress(total > 0 ? static_cast<double>(total - left) / static_cast<double>(total) : 0);
    }
    refreshFreeTimer();
}

// When it will cost nothing to finish the rest.
void CityBuildBaseSo::refreshFreeTimer() {
    constexpr int FREE_IN = 8305, SOON = 3, SHOWN_BEFORE = 1800;
    const auto left = _vo->getRemainderFreeTime();
    // Close to the free moment the head icon is asked for again on each tick, because no state
    // change need arrive to announce it.
    if (_timeBar && left < SOON) refreshBuildHeadStateIcon(true);
    // The plate shows from 1799 down to 1, and only beside a time bar.
    if (!_timeBar || left <= 0 || left >= SHOWN_BEFORE) {
        // exchange empties the member before refreshTrainInfo looks at it, so the training text
        // can return to the place. If no plate stood there, nothing is refreshed.
        if (std::exchange(_freeTime, nullptr)) refreshTrainInfo();
        return;
    }
    if (!_freeTime) {
        // Both plates take the same spot below the bar, so only one may stand.
        _train.reset();
        _freeTime = std::make_unique<Plate>(uiLayer(), CITY_BUILD_ZORDER::UI - 1, "com_item_numbg_1.png",
                                            nx::Size{150, 24}, 16, WHITE);
        _freeTime->label.label().setOutline(OUTLINE, 2);
        // A new plate has neither position nor scale until refreshUIShow gives them. Passing the
        // present selection keeps hidden names hidden.
        refreshUIShow(_citySceneView.isBuildSelected());
    }
    _freeTime->setText(lang(FREE_IN, utility::formatAboutTime(static_cast<double>(left))));
}

void CityBuildBaseSo::refreshTrainInfo() {
    constexpr int PROMOTION = 4346, CURING = 10182, RESEARCH = 26202;
    std::string text;
    if (_vo->isTraining()) {
        const auto soldier = static_cast<int>(_vo->getBuildAttrValue(BUILD_TRAIN_ARMYID));
        // The soldier is looked up first; an id without a row leaves the text empty, and then no
        // plate is shown.
        if (Game->Config.getConfig<SoldierRow>().find(soldier))
            text = ArmySoldierBaseVo(soldier).getFullName() +
                   (_vo->getBuildAttrValue(BUILD_UPGRADE_ARMYID) > 0 ? lang(PROMOTION) : Markup()) + " " +
                   std::to_string(_vo->getBuildAttrValue(BUILD_TRAIN_ARMYNUM));
    } else if (_vo->isCuring()) {
        if (const auto count = _vo->getBuildAttrValue(BUILD_CURING_NUM); count > 0)
            text = lang(CURING) + " " + Common::getMoneyUnit(static_cast<double>(count));
    } else if (_vo->isStudying()) {
        const auto science = static_cast<int>(_vo->getBuildAttrValue(BUILD_RESEARCH_SCIENCE_ID));
        if (const ScienceVo* record = model<ScienceModel>().getScienceVoById(science))
            text = lang(RESEARCH, record->getName());
    }
    // An empty text removes the plate, and so does a standing free time plate, which has
    // precedence.
    if (text.empty() || _freeTime) return _train.reset();
    if (!_train) {
        _train = std::make_unique<Plate>(uiLayer(), CITY_BUILD_ZORDER::UI - 1, "com_item_numbg_1.png",
                                         nx::Size{150, 24}, 17, TRAIN_COLOR);
        refreshUIShow(_citySceneView.isBuildSelected());
    }
    _train->setText(text);
}

// --- what shows -----------------------------------------------------------------------------------------------------

void CityBuildBaseSo::refreshUIShow(bool othersHidden) {
    constexpr float NAME_SIZE = 1.1f, BAR_SIZE = 1, BELOW_BAR = 24;
    const GameScene& scene = Game->Scene;
    // Three quarters of the way from the smallest scale to the resting one. With 0.4 and 0.8 the
    // names vanish below 0.7.
    const float least = scene.CITY_MIN_SCALE + 0.75f * (scene.CITY_INITSCALE - scene.CITY_MIN_SCALE);
    const bool far = _citySceneView.getSceneScale() < least;
    // The selected building keeps its name at any zoom and while others are hidden, but an open
    // building screen hides that one too.
    const bool hidden = (!_vo->getSelected() && (far || othersHidden)) || _citySceneView.isBuildScreenOpen();
    const float name = NAME_SIZE * screenScale(_citySceneView), bar = BAR_SIZE * cityScale(_citySceneView);
    if (_name) {
        _name->root.setVisible(!hidden);
        _name->root.setScale(name);
    }
    if (_lock) {
        // The lock ignores the zoom and the open screen and gives way only to a selection.
        _lock->root.setVisible(!othersHidden);
        _lock->root.setScale(bar);
    }
    fadePlatesAtEdge();
    if (_timeBar) _timeBar->root.setScale(bar);
    // The gap below the bar is scaled like the bar itself, so the plates keep their distance from
    // it at every zoom.
    const float below = position().y + static_cast<float>(_vo->getBarPosY()) - BELOW_BAR * bar;
    for (Plate* plate : {_freeTime.get(), _train.get()}) {
        if (!plate) continue;
        plate->root.setPosition(position().x, below);
        plate->root.setScale(bar);
    }
    if (_buildHeadStateImg) _buildHeadStateImg->setScale(BUILD_TOP_SCALE * cityScale(_citySceneView) * 0.64f);
}

void CityBuildBaseSo::fadePlatesAtEdge() {
    if (_name) _name->fadeAtEdge();
    if (_lock) _lock->condition.fadeAtEdge();
}

void CityBuildBaseSo::onSceneScaleChange() {
    // Hands on the present selection, so that zooming does not bring back names that a selection
    // has hidden.
    if (_created) refreshUIShow(_citySceneView.isBuildSelected());
}

// The labels come back one after the other when a building's screen closes.
void CityBuildBaseSo::onBuildMaskChange() {
    constexpr float PACE = 0.01f;
    // A wait already under way is enough, because refreshUIShow reads the state when the timer
    // fires and not when it was set. Plot 25 follows after 0.25.
    if (_refreshUITimer.isRunning() || !_created) return;
    _refreshUITimer.after(static_cast<float>(_vo->getLandId()) * PACE, [this] { refreshUIShow(); });
}

void CityBuildBaseSo::onBuildAttrChange(const BuildAttrChange&) {
    // Only a resource building's production depends on an attribute here; refreshProduceEff itself
    // checks whether the building is drawn.
    if (_vo->isResBuildType()) refreshProduceEff();
}

}  // namespace corvanth
