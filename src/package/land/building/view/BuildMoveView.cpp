#include "package/land/building/view/BuildMoveView.h"

#include "core/GameMode.h"
#include "core/events/CityEvents.h"
#include "core/events/SessionEvents.h"
#include "package/land/building/BuildController.h"

namespace corvanth {
namespace {

constexpr float OPENING_TIME = 1;  // screens that open together with the bar leave it alone

}  // namespace

void BuildMoveView::bindAllEvents() {
    BaseView::bindAllEvents();
    bindClick("btn_close", [] { ctrl<BuildController>().endMoveBuildOpt(); });
}

void BuildMoveView::addAllGlobalEventHandler() {
    addGlobalEventHandler(Event::BUILD_MOVE_STATE, &BuildMoveView::onMoveState);
}

void BuildMoveView::active() {
    after(OPENING_TIME, [this] { addGlobalEventHandler(Event::UI_OPEN, &BuildMoveView::onOpenUI); });
}

// However the bar closes, the move ends with it.
void BuildMoveView::deactive() {
    BaseView::deactive();
    auto& buildings = model<BuildModel>();
    if (!isShow() && buildings.getMoveBuildVoOpt()) buildings.setMoveBuildOpt(0);
}

void BuildMoveView::onMoveState() {
    if (isShow() && !model<BuildModel>().getMoveBuildVoOpt()) closeUI();
}

void BuildMoveView::onOpenUI() { ctrl<BuildController>().endMoveBuildOpt(); }

}  // namespace corvanth
