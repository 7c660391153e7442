/*
 * Draws the blocks from getOverviewBlocks() and slides the panel in and out at the left. active()
 * fills the list, starts the timer that refreshes it and begins the slide. The close button goes
 * through slideOut(), while a row's button closes at once and then follows its lead.
 */
#include "package/top/overview/view/OverviewView.h"

#include "config/Lang.h"
#include "core/events/CityEvents.h"
#include "core/utils/TimeUtil.h"
#include "package/top/overview/view/OverviewBlock.h"
#include "platform/scene/Actions.h"

namespace corvanth {
namespace {

constexpr float WAY = 570, SLIDING = 0.5f;

}  // namespace

void OverviewView::bindAllEvents() { bindClick("btn_close", &OverviewView::slideOut); }

void OverviewView::addAllGlobalEventHandler() {
    addGlobalEventHandler(Event::BUILDER_QUEUE_CHANGE, &OverviewView::refresh);
}

void OverviewView::active() {
    refresh();
    // The rows carry fixed times, so the bars move only because the whole list is built again.
    setTimer(1, [this] { refresh(); });
    nx::Widget& panel = get("wt_panel");
    // A slide-out still running would otherwise reach its end and close the view that has just
    // been opened.
    panel.stopAllActions();
    panel.setX(-WAY);
    panel.runAction(nx::EaseExponentialOut(nx::MoveTo(SLIDING, {0, panel.getY()})));
}

// closeUI() comes last in the sequence, so the panel stays alive until it has left the screen.
void OverviewView::slideOut() {
    nx::Widget& panel = get("wt_panel");
    panel.stopAllActions();
    panel.runAction(
        nx::Sequence(nx::EaseSineIn(nx::MoveTo(SLIDING, {-WAY, panel.getY()})), nx::CallFunc([this] { closeUI(); })));
}

void OverviewView::refresh() {
    showList("wt_blocks", getOverviewBlocks(), [this](Cell block, const OverviewBlock& part) {
        block.setImage("img_titleIcon", part.icon);
        block.setText("lab_title", part.title);
        block.showList("wt_rows", part.rows, [this](Cell row, const OverviewRow& line) { showRow(row, line); });
    });
}

void OverviewView::showRow(Cell row, const OverviewRow& line) {
    row.setImage("img_icon", line.icon);
    row.setText("lab_name", line.name);
    row.setTextOrHide("lab_des", line.description);
    row.setVisible("wt_time", line.remaining > 0);
    row.setText("lab_time", TimeUtil::getBuildRemainTime(line.remaining));
    // A row without work has a total of 0; the bar gets at least 1 as its maximum.
    row.setProgress("pb_time", static_cast<double>(line.remaining),
                    static_cast<double>(std::max<std::int64_t>(line.total, 1)));
    row.setState("scon_action", line.face);
    row.setText("lab_status", line.status);
    // A STATUS row also binds btn_go. The lead is captured as a copy, because the list of rows is
    // gone once refresh() returns.
    row.bindClick(line.face == OverviewRow::GET ? "btn_get" : "btn_go",
                  [this, lead = line.face == OverviewRow::GET ? line.get : line.go] {
                      closeUI();
                      lead();
                  });
}

}  // namespace corvanth
