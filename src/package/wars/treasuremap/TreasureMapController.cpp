/*
 * Opens and closes the treasure map screens and routes the server's answers about maps and boxes.
 * The map and box details go straight into the model, which fires the events that the open screens
 * redraw on. The answer to a box choice is handled here instead, because it changes which screen
 * is up. The notice that a hunt has begun starts in the model too and reaches this controller as a
 * global event.
 */
#include "package/wars/treasuremap/TreasureMapController.h"

#include "config/rows/TreasureMapRows.h"
#include "core/GameMode.h"
#include "core/events/TaskEvents.h"
#include "core/managers/UIManager.h"
#include "package/wars/treasuremap/view/LubanBoxAwardView.h"
#include "package/wars/treasuremap/view/TreasureMapGetTipsView.h"
#include "package/wars/treasuremap/view/TreasureMapTaskView.h"
#include "package/wars/treasuremap/view/TreasureTaskOpenTipsView.h"

namespace corvanth {

void TreasureMapController::addAllGlobalEventHandler() {
    addGlobalEventHandler(Event::TreasureTaskOpen, &TreasureMapController::onTreasureTaskOpen);
}

void TreasureMapController::registerSocketHandler() {
    listen(&TreasureMapController::onSCTreasureMapInfo);
    listen(&TreasureMapController::onSCLubanBoxLook);
    listen(&TreasureMapController::onSCLubanBoxChoose);
}

void TreasureMapController::openTreasureMapTaskView(const ItemVo& map) const {
    Game->UI.openUI<TreasureMapTaskView>(nullptr, map);
}

void TreasureMapController::openLubanBoxAwardView(const ItemVo& box) const {
    Game->UI.openUI<LubanBoxAwardView>(nullptr, box);
}

void TreasureMapController::closeLubanBoxAwardView() const { Game->UI.closeUI<LubanBoxAwardView>(); }

void TreasureMapController::openTreasureMapGetTipsView(int itemTID) const {
    Game->UI.openUI<TreasureMapGetTipsView>(nullptr, itemTID);
}

void TreasureMapController::openTreasureTaskOpenTipsView() const { Game->UI.openUI<TreasureTaskOpenTipsView>(nullptr); }

// A result other than 1 leaves the box screen open with the player's choice intact. On success the
// box screen closes whichever option was taken, and the first award is announced as the new map
// only for NEXT_MAP.
void TreasureMapController::onSCLubanBoxChoose(const SC_LUBAN_BOX_CHOOSE& msg) {
    if (msg.result != 1) return;
    if (msg.choose_type == TreasureMapDefine::NEXT_MAP && !msg.award_list.empty())
        openTreasureMapGetTipsView(msg.award_list.front().tid);
    closeLubanBoxAwardView();
}

}  // namespace corvanth
