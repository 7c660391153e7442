// The treasure map.
#include "core/FeatureRegistry.h"
#include "package/common/items/model/LinkDefine.h"
#include "package/wars/treasuremap/TreasureMapController.h"
#include "package/wars/treasuremap/view/LubanBoxAwardView.h"
#include "package/wars/treasuremap/view/TreasureMapGetTipsView.h"
#include "package/wars/treasuremap/view/TreasureMapTaskView.h"
#include "package/wars/treasuremap/view/TreasureTaskOpenTipsView.h"

namespace corvanth {

// Registers the treasure map's controller with its protocol, four dialogs and two links. Each link
// hands its item to the controller: TREASURE_MAP opens the task view and LUBAN_BOX the box's award
// view. The two tips views are registered as screens but get no link here.
void treasuremapFeature(FeatureRegistry& game) {
    game.controller<TreasureMapController>({.id = 44, .protocol = {"TreasureMapProtocol"}});
    game.screens<TreasureMapTaskView, LubanBoxAwardView, TreasureMapGetTipsView, TreasureTaskOpenTipsView>(DIALOG);
    game.link(LinkDefine::TREASURE_MAP,
              [](const LinkParam& map) { ctrl<TreasureMapController>().openTreasureMapTaskView(map.item()); });
    game.link(LinkDefine::LUBAN_BOX,
              [](const LinkParam& box) { ctrl<TreasureMapController>().openLubanBoxAwardView(box.item()); });
}

}  // namespace corvanth
