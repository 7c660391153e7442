// The monarch's equipment.
#include "core/FeatureRegistry.h"
#include "package/common/items/model/LinkDefine.h"
#include "package/goods/kingequip/KingEquipController.h"
#include "package/goods/kingequip/view/KingEquipAttrTipsView.h"
#include "package/goods/kingequip/view/KingEquipBagView.h"
#include "package/goods/kingequip/view/KingEquipBreakView.h"
#include "package/goods/kingequip/view/KingEquipChangeView.h"
#include "package/goods/kingequip/view/KingEquipComposeView.h"
#include "package/goods/kingequip/view/KingEquipDecomposeTipsView.h"
#include "package/goods/kingequip/view/KingEquipFilterView.h"
#include "package/goods/kingequip/view/KingEquipInheritView.h"
#include "package/goods/kingequip/view/KingEquipPutInView.h"
#include "package/goods/kingequip/view/KingEquipSuitTipsView.h"
#include "package/goods/kingequip/view/KingEquipView.h"

namespace corvanth {

// Ties the equipment feature into the game: its controller, its screens and one link. Whether a
// screen is a DIALOG or a PANEL is settled here alone, since the controller's openUI calls name
// only the view and its arguments. A view that changes its kind therefore moves from one list to
// the other.
void kingequipFeature(FeatureRegistry& game) {
    game.controller<KingEquipController>({.id = 37, .protocol = {"EquipProtocol"}});
    game.screens<KingEquipAttrTipsView, KingEquipBreakView, KingEquipComposeView, KingEquipDecomposeTipsView,
                 KingEquipFilterView, KingEquipInheritView, KingEquipPutInView, KingEquipSuitTipsView>(DIALOG);
    game.screens<KingEquipBagView, KingEquipChangeView, KingEquipView>(PANEL);
    // The link's item is the one to be made, not a piece already owned. openComposeView looks for
    // an exchange that yields it and shows a short text when there is none.
    game.link(LinkDefine::EQUIP_COMPOSE_VIEW,
              [](const LinkParam& param) { ctrl<KingEquipController>().openComposeView(param.item().tid); });
}

}  // namespace corvanth
