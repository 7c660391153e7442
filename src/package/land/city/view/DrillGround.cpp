/*
 * Turns the number of soldiers of each troop type into figures on the drill ground, lets a tap
 * make them attack, and marches recruits from their barracks towards the squares. A square keeps
 * the figures it has made and shows as many from the front as the army needs, so changing numbers
 * hide and reuse them. Marching recruits are separate figures that vanish at the end of their walk
 * or when the scene is left; they do not change a square's count.
 */
#include "package/land/city/view/DrillGround.h"

#include "config/ConfigManager.h"
#include "config/Numbers.h"
#include "config/Param.h"
#include "config/Params.h"
#include "config/defines/AttributeDefine.h"
#include "config/rows/EffectRows.h"
#include "config/rows/FigureRows.h"
#include "core/GameMode.h"
#include "core/SceneDefine.h"
#include "core/events/CityEvents.h"
#include "core/utils/MathUtil.h"
#include "package/land/army/model/ArmyModel.h"
#include "package/land/building/BuildController.h"
#include "package/land/city/view/CitySceneView.h"
#include "platform/scene/Actions.h"

namespace corvanth {
namespace {

struct Kind {
    int type, stepParam;
};
constexpr Kind KINDS[] = {{BUILD_TYPE::FootArmy, Params::INFANTRY_PER_FIGURE},
                          {BUILD_TYPE::Cavalry, Params::CAVALRY_PER_FIGURE},
                          {BUILD_TYPE::Archer, Params::ARCHERS_PER_FIGURE},
                          {BUILD_TYPE::Chariot, Params::CHARIOTS_PER_FIGURE}};

constexpr float ATTACK_SECONDS = 1.5f, TAP_PAUSE = 2;
constexpr int FIGURES_A_LINE = 6, FIGURES_A_BLOCK = 18, MOST_RECRUITS = 3;

int blockSize(int type) { return type == BUILD_TYPE::Chariot ? 1 : FIGURES_A_BLOCK; }
// Rounds up, so a started group gets its figure: at 20 soldiers a figure, 41 give 60 / 20 = 3, 40
// give 2, and 0 gives none.
int divideUp(int amount, int by) { return quotient(amount + by - 1, by); }
nx::Vec2 placeOf(const EffectPlacement& slot) { return {slot.x, slot.y}; }

}  // namespace

DrillGround::DrillGround(CitySceneView& view) : _view(view) {
    // The squares merely point to the slots in the config, and the figures refer into them too, so
    // those rows must outlive this object.
    for (const Kind& kind : KINDS)
        _squares.emplace(kind.type, Square{&Game->Config.getConfig<ArmySquareRow>(kind.type).figures,
                                           Game->Config.getSystemParam(kind.stepParam),
                                           {},
                                           0});
    addGlobalEventHandler(Event::ARMY_SQUARE_CHANGE, &DrillGround::refreshAllArmySquare);
    addGlobalEventHandler(Event::TRAIN_SOLDIER_COMP, &DrillGround::playTrainSoldierCompAction);
}

DrillGround::~DrillGround() = default;

void DrillGround::enterScene() {
    _isShown = true;
    // Comes before the loop, which needs the present count and the figures made for it.
    refreshAllArmySquare();
    for (const auto& [type, square] : _squares)
        for (int i = 0; i < square.shown; ++i) square.figures[i]->reEnterScene();
}

void DrillGround::exitScene() {
    _isShown = false;
    _marching.clear();
}

// The squares

void DrillGround::refreshAllArmySquare() {
    // Types without a square are passed over, and a square whose type the model does not list
    // keeps its figures.
    for (const auto& [type, soldiers] : model<ArmyModel>().getArmyTypeNumDic())
        if (const auto square = _squares.find(type); square != _squares.end())
            showFigures(square->second, divideUp(soldiers, square->second.stepNum));
}

void DrillGround::clearAllArmySquare() {
    for (auto& [type, square] : _squares) showFigures(square, 0);
}

void DrillGround::showFigures(Square& square, int count) {
    // An army larger than the ground shows no more figures than there are slots.
    square.shown = std::clamp<int>(count, 0, std::ssize(*square.slots));
    // The next figure takes the slot of its own index, so figure i stands in slot i. Figures are
    // never removed here, only hidden.
    while (std::ssize(square.figures) < square.shown)
        square.figures.push_back(std::make_unique<CitySoldierShowSo>(square.slots->at(square.figures.size()), _view));
    for (int i = 0; i < std::ssize(square.figures); ++i) square.figures[i]->setShown(i < square.shown);
}

std::optional<nx::Vec2> DrillGround::getCurSquarePt(int type) const {
    if (!model<ArmyModel>().getArmyTypeNumDic().contains(type)) return {};
    const Square& square = _squares.at(type);
    // The place of the last figure shown, or the first slot while the square is empty.
    return placeOf(square.slots->at(std::max(square.shown, 1) - 1));
}

// Taps

bool DrillGround::hitsBlock(int type, int block, nx::Vec2 point) const {
    constexpr float MARGIN = 60, CHARIOT_MARGIN = 300, CHARIOT_HALF_WIDTH = 150, CHARIOT_HEIGHT = 50;
    const bool isChariot = type == BUILD_TYPE::Chariot;
    // Block 1 of the foot soldiers begins at slot 18. The block must begin within the slots, which
    // holds for clickArmyTest, as it counts blocks from the figures shown.
    auto slots = std::span(*_squares.at(type).slots).subspan(block * blockSize(type));
    slots = slots.first(std::min<std::size_t>(slots.size(), blockSize(type)));  // the last one may not be full
    const auto slotAt = [&](std::size_t place) { return slots[std::min(place, slots.size() - 1)]; };
    // Slots run in lines of six, so these are index 5, the end of the first line, and index 12,
    // the start of the third. In a shorter block both fall back to its last slot, and for a
    // chariot to its single one.
    const EffectPlacement leftmost = slotAt(FIGURES_A_LINE - 1), rightmost = slotAt(FIGURES_A_BLOCK - FIGURES_A_LINE);
    const EffectRow& effect = Game->Config.getConfig<EffectRow>(rightmost.id);
    const nx::Vec2 at = point - nx::Vec2{effect.offsetX, effect.offsetY} / 2.f;
    const float margin = isChariot ? CHARIOT_MARGIN : MARGIN;
    // A chariot is hit within 450 to either side, 300 below and 350 above its place; other blocks
    // have 60 all round.
    const float beside = margin + (isChariot ? CHARIOT_HALF_WIDTH : 0),
                above = margin + (isChariot ? CHARIOT_HEIGHT : 0);
    return placeOf(leftmost).x - beside < at.x && at.x < placeOf(rightmost).x + beside &&
           placeOf(slots.front()).y - margin < at.y && at.y < placeOf(slots.back()).y + above;
}

bool DrillGround::clickArmyTest(nx::Vec2 point) {
    constexpr float BOTTOM = 950, TOP = 2000, RIGHT = 1900;
    if (point.y < BOTTOM || point.y > TOP || point.x > RIGHT || _tapPause.isRunning()) return false;
    for (const auto& [type, square] : _squares)
        for (int block = 0; block < divideUp(square.shown, blockSize(type)); ++block)
            if (hitsBlock(type, block, point)) {
                // The pause begins with the successful test, not with the attack. Its callback is
                // empty because only isRunning is asked, and its 2 seconds outlast the attack's
                // 1.5.
                _tapPause.after(TAP_PAUSE, [] {});
                return true;
            }
    return false;
}

void DrillGround::armySquareClicked() {
    // All squares join in, not just the one that was tapped.
    setAttacking(true);
    _attack.after(ATTACK_SECONDS, [this] { setAttacking(false); });
    ctrl<BuildController>().reqArmySquareAward();
}

void DrillGround::setAttacking(bool isAttacking) {
    // Chariots are left out. Figures hidden during an attack need no call, since setShown has
    // ended theirs.
    for (const auto& [type, square] : _squares)
        for (int i = 0; i < square.shown && type != BUILD_TYPE::Chariot; ++i)
            isAttacking ? square.figures[i]->playAttack() : square.figures[i]->destroyAttack();
}

// Recruits

void DrillGround::playTrainSoldierCompAction(int landId) {
    const CityBuildBaseVo* barracks = model<BuildModel>().getBuildVo(landId);
    // A land without a record ends up like a building that trains no troops: nothing marches.
    const Kind* kind = barracks ? std::ranges::find(KINDS, barracks->getBuildType(), &Kind::type) : std::end(KINDS);
    if (!_isShown || kind == std::end(KINDS)) return;
    const float pace = kind->type == BUILD_TYPE::Chariot ? 0.5f : 0.3f;
    // At most three set out, for most troops after 0, 0.3 and 0.6 seconds.
    const auto count = std::min<std::int64_t>(barracks->getBuildAttrValue(BUILD_TRAIN_ARMYNUM), MOST_RECRUITS);
    // Used without a check, so TROOP_EFFECT must have an entry for each type in KINDS.
    const auto troop = std::ranges::find(SceneDefine::TROOP_EFFECT, kind->type, &SceneDefine::TroopEffect::kind);
    for (int i = 0; i < count; ++i) startRecruit(*barracks, troop->effects.front(), pace * static_cast<float>(i));
}

void DrillGround::startRecruit(const CityBuildBaseVo& barracks, int effect, float delay) {
    constexpr float FADE_SECONDS = 1, BESIDE_THE_DOOR = 100;
    const int land = barracks.getLandId();
    const bool isChariot = barracks.getBuildType() == BUILD_TYPE::Chariot;
    // Lands 17 and 19 start their recruits 100 to the right, except chariots; at 18 and 20 the
    // recruits are drawn behind the building instead of before it.
    const bool leavesAtTheSide = !isChariot && (land == 17 || land == 19), leavesBehind = land == 18 || land == 20;
    nx::Vec2 from =
        nx::Vec2{barracks.getPositionX(), barracks.getPositionY()} + nx::Vec2{leavesAtTheSide ? BESIDE_THE_DOOR : 0, 0};

    EffectAnimationRo& figure = *_marching.emplace_back(std::make_unique<EffectAnimationRo>(effect));
    figure.setIsCanFlipX(true);
    figure.setParent(&_view.getSceneLayerByZorder(SceneDefine::SceneZOrders::SceneRenderObjects),
                     SceneDefine::CITY_BUILD_ZORDER::Body + barracks.getOrder() + (leavesBehind ? -1 : 1));
    figure.setPosition(from.x, from.y);
    figure.setScale(isChariot ? 0.48f : 0.39f);  // marching figures are drawn for the world map
    figure.setOpacity(0);
    // Runs beside the walk below; both wait for the same delay, so the figure fades in as it sets
    // out.
    figure.runAction(nx::Sequence(nx::DelayTime(delay), nx::FadeIn(FADE_SECONDS)));

    std::optional<CityBuildBaseVo::Position> end;
    // The march leads to the last figure shown in the square; without an entry for the troop the
    // path gets no end point.
    if (const auto slot = getCurSquarePt(barracks.getBuildType())) end = {int(slot->x), int(slot->y)};
    std::vector<nx::ActionRef> steps{nx::DelayTime(delay)};
    for (const CityBuildBaseVo::WalkPoint& point : barracks.getTrainSoldierPtList(end)) {
        const nx::Vec2 to{point.x, point.y};
        // exchange hands over the previous point and moves from on, so each leg is compared with
        // the one before. Between equal points the figure keeps its present animation.
        if (const int way = MathUtil::getDirectionByPoint(std::exchange(from, to), to); way != DIRECTION_NIL)
            steps.push_back(nx::CallFunc([&figure, way] { figure.playAnimation(way, true); }));
        steps.push_back(nx::MoveTo(static_cast<float>(point.t), to + figure.getOffset()));
    }
    // The figure was just added at the back, so this is its own entry. The iterator has to survive
    // the erasing of other recruits, who may arrive earlier.
    steps.push_back(nx::CallFunc([this, self = std::prev(_marching.end())] { _marching.erase(self); }));
    figure.runAction(nx::SequenceOf(std::move(steps)));
}

}  // namespace corvanth
