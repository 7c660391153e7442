/*
 * Runs text notices from right to left in two lanes, each with its own waiting list. A lane's
 * visibility doubles as its running state: a new message starts a hidden lane, while a visible one
 * picks it up when its current notice has passed. showNext repeats through the callback at the end
 * of each run until the list is empty, then closeLane hides the lane. Each start and close calls
 * place, because the lanes' sizes depend on which of them are visible.
 */
#include "package/top/mainUI/view/MainUIRunningView.h"

#include "config/Lang.h"
#include "core/GameMode.h"
#include "core/events/MainUIEvents.h"
#include "core/events/SessionEvents.h"
#include "core/managers/UIManager.h"
#include "core/utils/ScreenAdapter.h"
#include "platform/scene/Actions.h"

namespace corvanth {
namespace {

constexpr float SPEED = 130;  // design units a second
constexpr float SIDE_BUTTONS_WIDTH = 120, CLOSE_BUTTON_WIDTH = 100;
constexpr float BELOW_TITLE = 66;
constexpr float LANE_HEIGHT = 24, LANE_GAP = 4;

}  // namespace

Cell MainUIRunningView::laneOf(int lane) const { return cell("wt_content" + std::to_string(lane + 1)); }

void MainUIRunningView::bindAllEvents() {
    for (int lane = 0; lane < LANES; ++lane) laneOf(lane).bindClick("btn_close", [this, lane] { closeLane(lane); });
}

void MainUIRunningView::addAllGlobalEventHandler() {
    addGlobalEventHandler(Event::AddRunningMsg, &MainUIRunningView::onRunningMsg);
    // Opening or closing a view can change the answer of isDialogOpen, on which the whole
    // placement rests.
    addGlobalEventHandler(Event::UI_OPEN, &MainUIRunningView::place);
    addGlobalEventHandler(Event::UI_CLOSE, &MainUIRunningView::place);
}

void MainUIRunningView::active() {
    for (int lane = 0; lane < LANES; ++lane) showNext(lane);
}

// Over a scene they run below the builders; over a page or a dialog along the lower edge of the title band,
// where neither has words. There is room for one strip there, so two lanes share it.
void MainUIRunningView::place() {
    if (!isRunning(0) && !isRunning(1)) return;
    const ScreenAdapter& screen = Game->ScreenAdapter;
    const bool isInBand = Game->UI.isDialogOpen();
    nx::Widget& lanes = get("wt_lanes");
    const float width = screen.adjustDesignSize.width - (isInBand ? CLOSE_BUTTON_WIDTH : SIDE_BUTTONS_WIDTH);
    // On a design width of 640 with a dialog open, 540 remain, so each half is (540 - 4) / 2 = 268
    // and the second lane starts at 272.
    const float half = (width - LANE_GAP) / 2;
    const bool sharesStrip = isInBand && isRunning(0) && isRunning(1);
    for (int lane = 0; lane < LANES; ++lane) laneOf(lane).root().setWidth(sharesStrip ? half : width);
    laneOf(1).root().setPosition(sharesStrip ? nx::Vec2{half + LANE_GAP, 0} : nx::Vec2{0, -LANE_HEIGHT - LANE_GAP});
    lanes.setY(-screen.moneyBarHeight - (isInBand ? BELOW_TITLE : screen.mainuiTopHeight + screen.buildersHeight));
}

void MainUIRunningView::onRunningMsg(const RunningMsg& notice) {
    // Message types count from 1 and lanes from 0, so types 1 and 2 are shown and others are
    // dropped.
    const int lane = notice.msgType - 1;
    if (lane < 0 || lane >= LANES) return;
    const std::vector<TextArg> values(notice.params.begin(), notice.params.end());
    // A ready text wins; only an empty one is replaced by the stored text with its parameters
    // filled in.
    _waiting[lane].push_back(notice.strMsg.empty() ? strArgSub(storedText(notice.langID), values) : notice.strMsg);
    if (!isRunning(lane)) showNext(lane);
}

void MainUIRunningView::showNext(int lane) {
    if (_waiting[lane].empty()) return closeLane(lane);
    const Cell strip = laneOf(lane);
    strip.root().setVisible(true);
    // The lane must be visible before this call to be counted, and the window's width is measured
    // only after it.
    place();
    strip.setText("rlab", _waiting[lane].back());
    _waiting[lane].pop_back();

    nx::Widget& notice = strip.get("wt_notice");
    // Measured after the text is set, since the way covers the window plus the notice. A window of
    // 400 and a notice of 250 give 650 units, which take 5 seconds.
    const float width = strip.get("wt_window").getWidth(), way = width + notice.getWidth();
    notice.stopAllActions();
    notice.setX(width);
    notice.runAction(nx::Sequence(nx::MoveBy(way / SPEED, {-way, 0}), nx::CallFunc([this, lane] { showNext(lane); })));
}

// Waiting messages are kept when the player closes a lane; they follow after the next message that
// starts it.
void MainUIRunningView::closeLane(int lane) {
    laneOf(lane).root().setVisible(false);
    laneOf(lane).get("wt_notice").stopAllActions();
    place();
}

}  // namespace corvanth
