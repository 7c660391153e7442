/*
 * Turns the global event OpenOverviewView into an opened OverviewView, so whoever wants the
 * overview needs neither this controller nor the view.
 */
#include "package/top/overview/OverviewController.h"

#include "core/GameMode.h"
#include "core/events/WorldEvents.h"
#include "core/managers/UIManager.h"
#include "package/top/overview/view/OverviewView.h"

namespace corvanth {

void OverviewController::addAllGlobalEventHandler() {
    addGlobalEventHandler(Event::OpenOverviewView, &OverviewController::openOverviewView);
}

void OverviewController::openOverviewView() { Game->UI.openUI<OverviewView>(); }

}  // namespace corvanth
