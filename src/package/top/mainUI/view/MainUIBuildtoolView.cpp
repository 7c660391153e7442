/*
 * Shows two builder lines and one research line, with a name, a state text, a progress bar and
 * small animations. Events, activation and a one-second timer lead to refresh, which draws the
 * lines from BuildModel and, on the way, learns through _isCounting whether something still runs
 * down; that decides if the timer lives on. showBuilder and showResearch choose between showWork
 * and an idle or locked look, and setLook starts animations only when a look changes. initUI has
 * to run first, since it gives the lines their widgets.
 */
#include "package/top/mainUI/view/MainUIBuildtoolView.h"

#include "config/ConfigManager.h"
#include "config/Lang.h"
#include "config/Param.h"
#include "config/Params.h"
#include "config/Texts.h"
#include "config/defines/AttributeDefine.h"
#include "config/defines/BuildDefine.h"
#include "core/GameMode.h"
#include "core/events/ArmyEvents.h"
#include "core/events/CityEvents.h"
#include "core/events/PlayerEvents.h"
#include "core/events/TaskEvents.h"
#include "core/utils/ColorUtil.h"
#include "core/utils/ScreenAdapter.h"
#include "core/utils/TimeUtil.h"
#include "package/common/global/model/KingData.h"
#include "package/land/building/BuildController.h"
#include "package/land/scene/SceneController.h"
#include "platform/scene/Actions.h"
#include "platform/widget/Widgets.h"

namespace corvanth {
namespace {

constexpr int FIRST = 1, SECOND = 2;
enum QueueState { QUEUE_IDLE, QUEUE_BUILDING, QUEUE_LOCKED };  // as a builder tells it, and the states of its icon
constexpr int TEXT_IDLE = 4273, TEXT_NO_RESEARCH = 8807, TEXT_NOT_HIRED = 4343, TEXT_RENT_LEFT = 4340;
constexpr float GAP = 6, RENT_TIP_TIME = 3;
constexpr float CAMERA_OFFSET = -200;

using nx::CallFunc, nx::DelayTime, nx::RepeatForever, nx::RotateTo, nx::ScaleTo, nx::Sequence, nx::Spawn;

nx::ActionRef breathing() { return RepeatForever(Sequence(ScaleTo(1, 1.1f), ScaleTo(1, 1))); }

nx::ActionRef swinging() {
    return RepeatForever(
        Sequence(RotateTo(0.1f, 20), RotateTo(0.3f, 0), RotateTo(0.08f, 20), RotateTo(0.15f, 0), DelayTime(0.4f)));
}

nx::ActionRef heartbeat() {
    return RepeatForever(
        Sequence(ScaleTo(0.2f, 1.1f), ScaleTo(0.15f, 1), ScaleTo(0.15f, 1.1f), ScaleTo(0.2f, 1), DelayTime(0.4f)));
}

// Stopping an action leaves a widget wherever it was, so place, size, alpha and turn are put back
// by hand.
void rest(nx::Widget& widget, nx::Vec2 home) {
    widget.setPosition(home);
    widget.setScale(1);
    widget.setAlpha(1);
    widget.setRotation(0);
}

// Drifts up and away, leaning left and right in turn.
nx::ActionRef sleeping(nx::Widget& z, nx::Vec2 home) {
    auto drift = [&z, home](float lean) {
        // The four changes share the same 2 seconds; then rest brings the widget back to its
        // start, without which the next drift would begin faded out, small and turned.
        return Sequence(
            Spawn(nx::MoveTo(2, home + nx::Vec2{34, 40}), ScaleTo(2, 0.7f), nx::AlphaTo(2, 0), RotateTo(2, lean)),
            CallFunc([&z, home] { rest(z, home); }));
    };
    return RepeatForever(Sequence(drift(-45), drift(45)));
}

}  // namespace

void MainUIBuildtoolView::bindAllEvents() {
    bindClick("wt_build1", [this] { onBuilderClick(FIRST); });
    bindClick("wt_build2", [this] { onBuilderClick(SECOND); });
    bindClick("wt_research", &MainUIBuildtoolView::onResearchClick);
}

void MainUIBuildtoolView::addAllGlobalEventHandler() {
    addGlobalEventHandler(Event::BUILDER_QUEUE_CHANGE, &MainUIBuildtoolView::refresh);
    addGlobalEventHandler(Event::SCIENCE_DATA_UPDATE, &MainUIBuildtoolView::refresh);
    addGlobalEventHandler(Event::UPDATE_BUILD_STATE, &MainUIBuildtoolView::refresh);  // of the academy
    addGlobalEventHandler(Event::UPDATE_MAINCITY_LEVEL, &MainUIBuildtoolView::refresh);
}

void MainUIBuildtoolView::initUI() {
    const ScreenAdapter& screen = Game->ScreenAdapter;
    nx::Widget& container = get("wt_container");
    screen.scaleToWith(container);
    // The minus sign puts it below the top by the height of both bars and the gap: bars of 40 and
    // 60 with the gap of 6 give -106.
    container.setY(-(GAP + screen.moneyBarHeight + screen.mainuiTopHeight));
    _first.widget = &get("wt_build1");
    _second.widget = &get("wt_build2");
    _research.widget = &get("wt_research");
    for (std::string_view button : {"btn_stateFree", "btn_stateBuilding"})
        cell("wt_research").cell(button).setImage("img_chuizi", "mainui_study.png");
    // Taken before an animation can move it. This one place serves img_z in all three lines.
    _sleepFrom = get("wt_build1/img_z").getPosition();
}

void MainUIBuildtoolView::active() { refresh(); }

void MainUIBuildtoolView::deactive() {
    _tick = 0;
    setVisible("wt_remainTime", false);
}

void MainUIBuildtoolView::refresh() {
    // Cleared first, because the show methods set it again when they find something running. Left
    // true from the last round, it would keep the timer going for good.
    _isCounting = false;
    const BuildModel& city = model<BuildModel>();
    showBuilder(_first, city.getBuilderQueueVo(FIRST));
    showBuilder(_second, city.getBuilderQueueVo(SECOND));
    showResearch();
    if (get("wt_remainTime").isVisible()) showRent();
    // _tick is 0 while no timer is held, so a refresh does not start a second one. The exchange
    // below clears the handle as the timer is killed, which lets a later refresh start another.
    if (_isCounting && !_tick) _tick = setTimer(1, [this] { refresh(); });
    if (!_isCounting && _tick) killTimer(std::exchange(_tick, 0));
}

void MainUIBuildtoolView::showBuilder(Line& line, const BuilderVo* builder) {
    const bool isLocked = builder && builder->getQueueState() == QUEUE_LOCKED;
    const int offeredFrom = Game->Config.getSystemParam(Params::SECOND_BUILDER_LEVEL);
    const bool isOffered = kingData().mainCityLevel >= offeredFrom;
    // A locked builder is hidden until the main city reaches the configured level: with 5
    // configured, it is hidden at 4 and shown as locked at 5. One that is building is shown
    // regardless.
    line.widget->setVisible(builder && (!isLocked || isOffered || builder->getIsBuilding()));
    if (!line.widget->isVisible()) return;
    if (builder->getEndTime() && !isLocked) _isCounting = true;  // a rent ends without a word from the server
    if (builder->getIsBuilding()) return showWork(line, builder->getBuildVo());
    setLook(line, isLocked ? Look::LOCKED : Look::IDLE);
    showText(line, lang(Texts::QUEUE), lang(isLocked ? TEXT_NOT_HIRED : TEXT_IDLE));
}

void MainUIBuildtoolView::showResearch() {
    const CityBuildBaseVo* academy = model<BuildModel>().getBuildVoByBuildType(BUILD_TYPE::Academy);
    _research.widget->setVisible(academy != nullptr);
    if (!academy) return;
    if (academy->getBuildAttrValue(BUILD_RESEARCH_SCIENCE_ID) > 0) return showWork(_research, academy);
    setLook(_research, Look::IDLE);
    showText(_research, academy->getBuildName(), lang(TEXT_NO_RESEARCH));
}

void MainUIBuildtoolView::showWork(Line& line, const CityBuildBaseVo* building) {
    _isCounting = true;
    // A null building is let through: it gives an empty name, a remaining time of 0 and an empty
    // bar.
    const bool isFree = building && building->getIsFreeTimeNow();
    setLook(line, isFree ? Look::FREE : Look::WORKING);
    std::string name;
    if (building) {
        name = building->getBuildName();
        // Names the level being built: a building of level 4 reads 5. A removal leads to no new
        // level, and the research line is about a science and not the academy's own level, so both
        // go without.
        if (&line != &_research && !building->isRemoving())
            name += " " + std::to_string(building->getBuildLev() + 1) + lang(Texts::LEVEL_SUFFIX);
    }
    showText(line, name, TimeUtil::getBuildRemainTime(building ? building->getRemainderTime() : 0));
    line.widget->get<nx::ProgressBar>("pb_build").setValue(building ? building->getProgress() : 0);
}

void MainUIBuildtoolView::showText(Line& line, const std::string& name, const std::string& state) {
    const Cell c(*line.widget);
    c.setText("lab_name", name);
    c.setText("lab_state", state);
}

void MainUIBuildtoolView::setLook(Line& line, Look look) {
    // refresh comes by every second while something counts; without this return the animations
    // would start over each time and not get far.
    if (line.look == look) return;
    line.look = look;
    const bool isWorking = look == Look::WORKING || look == Look::FREE;
    auto& icon = line.widget->get<nx::StateContainer>("scon_build");
    icon.setState(look == Look::LOCKED ? QUEUE_LOCKED : isWorking ? QUEUE_BUILDING : QUEUE_IDLE);
    line.widget->get("pb_build").setVisible(isWorking);

    nx::Widget& idleHammer = icon.get("btn_stateFree/img_chuizi");
    nx::Widget& hammer = icon.get("btn_stateBuilding/img_chuizi");
    nx::Widget& z = line.widget->get("img_z");
    for (nx::Widget* moving : {static_cast<nx::Widget*>(&icon), &idleHammer, &hammer, &z}) {
        // Stop before rest, or a running action would write over the values. Of these four just
        // img_z is moved by its action, so the others can take their present position as home.
        moving->stopAllActions();
        rest(*moving, moving == &z ? _sleepFrom : moving->getPosition());
    }
    z.setVisible(look == Look::IDLE);
    hammer.setVisible(look == Look::WORKING);
    icon.get("img_free").setVisible(look == Look::FREE);
    if (look == Look::IDLE) {
        idleHammer.runAction(breathing());
        z.runAction(sleeping(z, _sleepFrom));
    }
    if (look == Look::WORKING) hammer.runAction(&line == &_research ? breathing() : swinging());
    if (look == Look::FREE) icon.runAction(heartbeat());
}

// The order matters: a busy builder leads to its site, and a locked one to unlocking before any
// rent is considered. What is left at the end is an idle second builder that is not held forever,
// and its remaining time is shown.
void MainUIBuildtoolView::onBuilderClick(int queueId) {
    const BuilderVo* builder = model<BuildModel>().getBuilderQueueVo(queueId);
    if (!builder) return;
    if (builder->getIsBuilding()) return jumpToBuild(builder->getBuildId());
    if (builder->getQueueState() == QUEUE_LOCKED) return ctrl<BuildController>().reqUnlockQuene();
    if (queueId == FIRST || builder->getIsForever()) return fireGlobalEvent(Event::RecommandTaskLink);
    nx::Widget& tip = get("wt_remainTime");
    tip.setVisible(true);
    // After a second click at 2 seconds, the first delay would still hide the tip at 3; restarted,
    // it stays until 5.
    tip.stopAllActions();
    tip.runAction(Sequence(DelayTime(RENT_TIP_TIME), CallFunc([&tip] { tip.setVisible(false); })));
    showRent();
}

void MainUIBuildtoolView::onResearchClick() {
    if (const CityBuildBaseVo* academy = model<BuildModel>().getBuildVoByBuildType(BUILD_TYPE::Academy))
        jumpToBuild(academy->getLandId());
}

void MainUIBuildtoolView::showRent() {
    if (const BuilderVo* builder = model<BuildModel>().getBuilderQueueVo(SECOND))
        setText("rlab_txt", lang(TEXT_RENT_LEFT) + ColorUtil::getRedTxt(builder->getRemainTimeStr()));
}

void MainUIBuildtoolView::jumpToBuild(int landId) {
    ctrl<SceneController>().mainCityJumpToBuild(landId, CAMERA_OFFSET, {}, true);
}

}  // namespace corvanth
