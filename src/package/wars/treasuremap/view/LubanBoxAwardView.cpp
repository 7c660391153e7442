/*
 * Shows a box from the bag and lets the player pick the next map or the awards. Opening clears the
 * model, asks the server what the box holds and draws at once; the reply lands in the model, whose
 * event runs refresh again with the real contents. The pick stays in the view until the choose
 * button sends it with the item's id. The controller closes the screen after a successful choice.
 */
#include "package/wars/treasuremap/view/LubanBoxAwardView.h"

#include "config/Effects.h"
#include "config/rows/TreasureMapRows.h"
#include "core/GameMode.h"
#include "core/events/TaskEvents.h"
#include "core/utils/UIUtil.h"
#include "package/common/items/widgets/Rewards.h"
#include "package/wars/treasuremap/TreasureMapController.h"

namespace corvanth {
namespace {

using namespace TreasureMapDefine;

constexpr int TEXT_MAP_NAME = 17516;
constexpr float BOB_HEIGHT = 8;

void showChosen(Cell option, bool isChosen) {
    option.setVisible("img_select", isChosen);
    option.setGray("img_option", !isChosen);
    option.get("img_option").setAlpha(isChosen ? 1 : 0.5f);
}

}  // namespace

void LubanBoxAwardView::bindAllEvents() {
    TreasureItemView::bindAllEvents();
    bindClick("wt_map", [this] { select(NEXT_MAP); });
    bindClick("wt_awards", [this] { select(AWARDS); });
    bindClick("btn_choose", [this] { ctrl<TreasureMapController>().reqLubanBoxChoose(itemId(), _choice); });
}

void LubanBoxAwardView::addAllGlobalEventHandler() {
    TreasureItemView::addAllGlobalEventHandler();
    addGlobalEventHandler(Event::UpdateLubanBoxInfo, &LubanBoxAwardView::refresh);
}

void LubanBoxAwardView::active(const ItemVo& box) {
    model<TreasureMapModel>().initData();  // it may still hold what lay in another box
    showItem(box, BOB_HEIGHT);
    Game->UIUtil.addEffectRo(&get("wt_glow"), Effects::TREASURE_BOX);
    catchUp();
    // Sets a choice before the player can press the choose button, so the initial 0 of _choice is
    // never sent.
    select(NEXT_MAP);
    // Draws from the cleared model, so nothing of an earlier box stays on view while the reply is
    // under way.
    refresh();
}

void LubanBoxAwardView::catchUp() { ctrl<TreasureMapController>().reqLubanBoxLook(itemId()); }

void LubanBoxAwardView::deactive() {
    TreasureItemView::deactive();
    // Names the same widget and effect as the call in active, which it undoes.
    Game->UIUtil.removeEffect(&get("wt_glow"), Effects::TREASURE_BOX);
}

void LubanBoxAwardView::refresh() {
    const TreasureMapModel& box = model<TreasureMapModel>();
    const int layer = box.getTaskLayerNum();  // 0 until the server has answered
    setTextOrHide("lab_mapName", layer ? lang(TEXT_MAP_NAME, Game->UIUtil.chineseToNumber2(layer)) : Markup());
    setVisible("lab_lastFloor", layer == MAX_TASK_LAYER);
    showRewards(*this, "lv_awards", box.getAwardList());
}

void LubanBoxAwardView::select(int choice) {
    _choice = choice;
    showChosen(cell("wt_map"), choice == NEXT_MAP);
    showChosen(cell("wt_awards"), choice == AWARDS);
}

}  // namespace corvanth
