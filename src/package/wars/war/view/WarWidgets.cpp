/*
 * Holds what several war screens share: drawing a target's figure at its scale, wording a position
 * or a bounty, and leaving the dialogs for a tile on the map.
 */
#include "package/wars/war/view/WarWidgets.h"

#include "config/ConfigManager.h"
#include "config/Texts.h"
#include "config/rows/WorldFigureRows.h"
#include "core/GameMode.h"
#include "core/managers/UIManager.h"
#include "core/utils/UIUtil.h"
#include "package/land/scene/SceneController.h"

namespace corvanth {
namespace {

constexpr int TEXT_BOUNTY = 28041;

}  // namespace

void showWarFigure(nx::Widget& holder, int effect) {
    holder.removeAllChildren();
    if (!effect) return;
    const WarEffectScaleRow* row = Game->Config.getConfig<WarEffectScaleRow>().find(effect);
    // An effect without a row in the scale table is still shown, at its plain size of 1.
    const float scale = row ? static_cast<float>(row->detailScale) : 1;
    Game->UIUtil.addEffectRo(&holder, effect, {.offsetX = 0, .offsetY = 0, .scale = scale});
}

Markup warPositionText(TilePos tile) { return lang(Texts::POSITION, tile.x, tile.y); }

Markup bountyText(int gold) { return lang(TEXT_BOUNTY, gold); }

void leaveForTile(TilePos tile, bool select) {
    Game->UI.closeAllDialogOpenUI();
    ctrl<SceneController>().gotoTilePoint(tile, select);
}

}  // namespace corvanth
