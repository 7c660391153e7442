/*
 * Runs the bar shown while a building is moved, and ends the move when it is closed or another
 * screen opens. active notes the opening time for onOpenUI: a screen opening 0.5 seconds later is
 * ignored, one after 1.5 seconds ends the move.
 */
#include "package/building/view/BuildMoveView.h"

#include "core/GameMode.h"
#include "core/events/SessionEvents.h"
#include "core/managers/TimerManager.h"
#include "package/building/BuildController.h"

namespace corvanth {
namespace {

constexpr double OPENING_TIME = 1;  // screens that open together with the bar leave it alone

}  // namespace

void BuildMoveView::bindAllEvents() {
    BaseView::bindAllEvents();
    bindClick("btn_close", [] { ctrl<BuildController>().endMoveBuildOpt(); });
}

void BuildMoveView::addAllGlobalEventHandler() {
    BaseView::addAllGlobalEventHandler();
    addGlobalEventHandler(Event::UI_OPEN, &BuildMoveView::onOpenUI);
}

void BuildMoveView::active() { _openTime = Game->TimerManager.getCurrentTime(); }

void BuildMoveView::onOpenUI() {
    if (isShow() && Game->TimerManager.getCurrentTime() - _openTime > OPENING_TIME)
        ctrl<BuildController>().endMoveBuildOpt();
}

}  // namespace corvanth
