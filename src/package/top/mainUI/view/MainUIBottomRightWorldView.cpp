/*
 * Adds search and collection to the shared buttons and lets its panel slide on MainUI_OutHide.
 * initUI must run before the first slide, as it gives _slide the panel and the distance, which is
 * the menu height less 35, so 100 gives 65. Activation resets the slide before the base refreshes
 * its signs, so that an earlier slide does not carry over.
 */
#include "package/top/mainUI/view/MainUIBottomRightWorldView.h"

#include "core/GameMode.h"
#include "core/events/MainUIEvents.h"
#include "core/utils/ScreenAdapter.h"
#include "package/wars/collection/CollectionController.h"
#include "package/wars/mapmenus/PopupController.h"

namespace corvanth {
namespace {

constexpr float STAYS_IN_SIGHT = 35;

}  // namespace

void MainUIBottomRightWorldView::bindAllEvents() {
    MainUIBottomRightView::bindAllEvents();
    bindClick("btn_search", [] { ctrl<PopupController>().openSearchView(); });
    bindClick("btn_collection", [] { ctrl<CollectionController>().openCollection(); });
}

void MainUIBottomRightWorldView::addAllGlobalEventHandler() {
    MainUIBottomRightView::addAllGlobalEventHandler();
    addGlobalEventHandler(Event::MainUI_OutHide, &MainUIBottomRightWorldView::onMainUIMoveOut);
}

void MainUIBottomRightWorldView::initUI() {
    MainUIBottomRightView::initUI();
    nx::Widget& panel = get("wt1");
    const float menuHeight = Game->ScreenAdapter.mainuiBottomHeight;
    panel.setY(menuHeight);
    _slide = PanelSlide(panel, menuHeight - STAYS_IN_SIGHT);
}

void MainUIBottomRightWorldView::active() {
    _slide.reset();
    MainUIBottomRightView::active();
}

}  // namespace corvanth
