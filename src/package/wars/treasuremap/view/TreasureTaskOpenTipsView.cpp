/*
 * Plays an effect behind the notice and bobs its picture with the helper that the map and box
 * screens share.
 */
#include "package/wars/treasuremap/view/TreasureTaskOpenTipsView.h"

#include "config/Effects.h"
#include "core/GameMode.h"
#include "core/utils/UIUtil.h"
#include "package/wars/treasuremap/view/TreasureItemView.h"

namespace corvanth {
namespace {

constexpr float BOB_HEIGHT = 10;

}  // namespace

void TreasureTaskOpenTipsView::active() {
    Game->UIUtil.addEffectRo(&get("img_bg"), Effects::TREASURE_TASK, {.offsetX = 20, .offsetY = 20, .scale = 2});
    playBobbing(get("img_item"), BOB_HEIGHT);
}

// Undoes both parts of active; the bobbing has no end of its own and has to be stopped here.
void TreasureTaskOpenTipsView::deactive() {
    Game->UIUtil.removeEffect(&get("img_bg"), Effects::TREASURE_TASK);
    get("img_item").stopAllActions();
}

}  // namespace corvanth
