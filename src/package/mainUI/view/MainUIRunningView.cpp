/*
 * Runs notices across the main screen in separate lanes, each with its own waiting messages. An
 * incoming notice is turned into text and stored; a hidden lane starts at once, while a visible
 * one goes on when its present notice has crossed the window. A lane with nothing waiting hides
 * itself.
 */
#include "package/mainUI/view/MainUIRunningView.h"

#include "config/Lang.h"
#include "core/events/MainUIEvents.h"
#include "platform/scene/Actions.h"

namespace corvanth {

Cell MainUIRunningView::laneOf(int lane) const { return cell("wt_content" + std::to_string(lane + 1)); }

void MainUIRunningView::bindAllEvents() {
    for (int lane = 0; lane < LANES; ++lane) laneOf(lane).bindClick("btn_close", [this, lane] { closeLane(lane); });
}

void MainUIRunningView::addAllGlobalEventHandler() {
    addGlobalEventHandler(Event::AddRunningMsg, &MainUIRunningView::onRunningMsg);
}

void MainUIRunningView::active() {
    for (int lane = 0; lane < LANES; ++lane) showNext(lane);
}

void MainUIRunningView::onRunningMsg(const RunningMsg& notice) {
    // Message types count from 1 and lanes from 0, so type 1 runs in lane 0; a type without a lane
    // is dropped.
    const int lane = notice.msgType - 1;
    if (lane < 0 || lane >= LANES) return;
    const std::vector<TextArg> values(notice.params.begin(), notice.params.end());
    _waiting[lane].push_back(notice.strMsg.empty() ? strArgSub(storedText(notice.langID), values) : notice.strMsg);
    // A visible lane is still running, and starting it here would cut its notice short.
    if (!laneOf(lane).root().isVisible()) showNext(lane);
}

void MainUIRunningView::showNext(int lane) {
    constexpr float SPEED = 130;  // design units a second
    if (_waiting[lane].empty()) return closeLane(lane);
    const Cell strip = laneOf(lane);
    strip.root().setVisible(true);
    strip.setText("rlab", _waiting[lane].back());
    _waiting[lane].pop_back();

    nx::Widget& notice = strip.get("wt_notice");
    // With a window 400 wide and a notice of 250 the way is 650, which takes 5 seconds and ends at
    // x = -250.
    const float width = strip.get("wt_window").getWidth(), way = width + notice.getWidth();
    notice.stopAllActions();
    notice.setX(width);
    notice.runAction(nx::Sequence(nx::MoveBy(way / SPEED, {-way, 0}), nx::CallFunc([this, lane] { showNext(lane); })));
}

void MainUIRunningView::closeLane(int lane) {
    laneOf(lane).root().setVisible(false);
    // This also drops the pending CallFunc, which could otherwise open the lane again.
    laneOf(lane).get("wt_notice").stopAllActions();
}

}  // namespace corvanth
