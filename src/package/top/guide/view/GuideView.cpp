/*
 * Adds to FingerView what a blocking finger needs in order not to lock the player in. onUpdate
 * skips a step that has had nothing to point at for a while, onTouch accepts a touch anywhere when
 * the finger lies off the screen, and onLogClick writes the guide's state to the runtime log and
 * opens it. active sets both counters back, so each finger starts afresh.
 */
#include "package/top/guide/view/GuideView.h"

#include <cmath>

#include "core/GameMode.h"
#include "core/managers/UIManager.h"
#include "core/net/Network.h"
#include "package/common/global/model/GameData.h"
#include "package/top/guide/GuideController.h"
#include "package/top/login/LoginController.h"

namespace corvanth {

// Serves only as a template argument below, so the declaration is enough.
class LoadingView;

namespace {

constexpr float SHOW_DELAY = 0.3f;
constexpr float PATIENCE = 5;  // for a screen, with nothing to tap and no answer to come
constexpr int TAPS_FOR_LOG = 10;

std::string word(bool value) { return value ? "true" : "false"; }
// Floors before the cast: -0.5 gives -1, where the cast alone would give 0.
std::string whole(float value) { return std::to_string(static_cast<int>(std::floor(value))); }

}  // namespace

void GuideView::bindAllEvents() {
    FingerView::bindAllEvents();
    bindEvent("bleed_stage", &nx::Widget::TouchBegan, [this] { onTouch(); });
    bindClick("btn_log", &GuideView::onLogClick);
}

void GuideView::active(const Finger& finger) {
    gameData().addRuntimeLog("GuideView.active");
    _idleTime = 0;
    _clickNum = 0;
    show(finger, SHOW_DELAY);
}

void GuideView::deactive() {
    FingerView::deactive();
    gameData().addRuntimeLog("GuideView.deactive");
}

void GuideView::onUpdate(float seconds) {
    FingerView::onUpdate(seconds);
    const bool isAlive =
        isWaiting() || isPointing() || !Game->Network.isAnswered() || Game->UI.getIsOpenUI<LoadingView>();
    // Any sign of life sets the time back to zero, so the five seconds must pass without a break.
    _idleTime = isAlive ? 0 : _idleTime + seconds;
    if (_idleTime > PATIENCE) guide().skipStep("there is nothing to point at");
}

// A finger that nobody can reach takes any touch.
void GuideView::onTouch() {
    const nx::Rect screen{0, 0, root().getWidth(), root().getHeight()};
    // Goes on only for a finger that shows but is placed outside the screen. A forced step then
    // counts as tapped, and any other is given up.
    if (!isPointing() || screen.contains(get("wt_container").getPosition())) return;
    guide().getForcedStep() ? onTap() : guide().giveUp();
}

void GuideView::onLogClick() {
    // Opens at the tenth tap exactly; later taps do nothing until active sets the count back.
    if (++_clickNum != TAPS_FOR_LOG) return;
    std::string line;
    // Without a current guide the log line simply begins with the finger's position.
    if (const GuideVo* entry = guide().getCurGuideVo()) {
        line = "引导id:" + std::to_string(entry->getId()) + ", ";
        if (const GuideSubVo* step = guide().getCurStep())
            line += "子引导:" + std::to_string(step->getStepIndex()) + ", ";
        line += "guideVo.getHasFinish:" + word(entry->getHasFinish()) + ", ";
    }
    const nx::Vec2 at = get("wt_container").getPosition();
    gameData().addRuntimeLog(line + "pos:(" + whole(at.x) + "," + whole(at.y) + "), visible:" + word(isPointing()) +
                             ",_emptyUI:" + word(isEmpty()) + ",");
    if (BaseView* log = ctrl<LoginController>().openRuntimeLogView())
        log->root().setOrder(getOrder() + 1);  // over the finger
}

}  // namespace corvanth
