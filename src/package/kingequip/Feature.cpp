// The monarch's equipment.
#include "core/FeatureRegistry.h"
#include "package/kingequip/KingEquipController.h"
#include "package/kingequip/view/KingEquipAttrTipsView.h"
#include "package/kingequip/view/KingEquipBagView.h"
#include "package/kingequip/view/KingEquipBreakView.h"
#include "package/kingequip/view/KingEquipChangeView.h"
#include "package/kingequip/view/KingEquipComposeView.h"
#include "package/kingequip/view/KingEquipDecomposeTipsView.h"
#include "package/kingequip/view/KingEquipFilterView.h"
#include "package/kingequip/view/KingEquipInheritView.h"
#include "package/kingequip/view/KingEquipPutInView.h"
#include "package/kingequip/view/KingEquipSuitTipsView.h"
#include "package/kingequip/view/KingEquipView.h"
#include "package/props/model/LinkDefine.h"

namespace corvanth {

// Registers the controller, eleven screens and two links. Every screen is named in the list below
// as well as in an include, and both are kept in alphabetical order.
void kingequipFeature(FeatureRegistry& game) {
    game.controller<KingEquipController>();
    game.screens<KingEquipAttrTipsView, KingEquipBagView, KingEquipBreakView, KingEquipChangeView, KingEquipComposeView,
                 KingEquipDecomposeTipsView, KingEquipFilterView, KingEquipInheritView, KingEquipPutInView,
                 KingEquipSuitTipsView, KingEquipView>();
    // Opens the equipment screen without looking at the parameter.
    game.link(LinkDefine::KING_EQUIP, [](const LinkParam&) { ctrl<KingEquipController>().openKingEquipView(); });
    // Unlike the link above, this one needs its parameter: the tid of the link's item is passed to
    // openComposeView(). Whoever builds such a link must therefore put an item into it.
    game.link(LinkDefine::EQUIP_COMPOSE_VIEW,
              [](const LinkParam& param) { ctrl<KingEquipController>().openComposeView(param.item().tid); });
}

}  // namespace corvanth
