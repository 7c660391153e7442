// The bag.
#include "core/FeatureRegistry.h"
#include "core/GameMode.h"
#include "core/managers/UIManager.h"
#include "package/common/items/model/LinkDefine.h"
#include "package/goods/bag/BagController.h"
#include "package/goods/bag/view/AwardBoxChooseView.h"
#include "package/goods/bag/view/BagBatchUseItemTips.h"
#include "package/goods/bag/view/BagItemDesView.h"
#include "package/goods/bag/view/BagView.h"
#include "package/goods/bag/view/ExchangeCoinView.h"
#include "package/goods/bag/view/TipsGetPowrByItemView.h"

namespace corvanth {
namespace {

// Item cards get their own kind, in the tip order, while the other bag screens use PANEL or
// DIALOG.
constexpr ScreenKind ITEM_CARD{.style = UIStyle::PROP, .order = UI_ORDER_TIP, .audio = 0};

}  // namespace

void bagFeature(FeatureRegistry& game) {
    game.controller<BagController>({.id = 10, .protocol = {"ItemProtocol"}});
    game.screens<BagView>(PANEL);
    game.screens<BagItemDesView>(ITEM_CARD);
    game.screens<BagBatchUseItemTips, ExchangeCoinView, AwardBoxChooseView, TipsGetPowrByItemView>(DIALOG);
    // The link's parameter is ignored, so the bag opens on its default tab, ALL.
    game.link(LinkDefine::BAG_VIEW, [](const LinkParam&) { ctrl<BagController>().openBagView(); });
    // Here the parameter matters: gift.item() is handed to the view, which opens without a parent,
    // so whoever follows this link must give the item.
    game.link(LinkDefine::AWARDBOX_CHOOSE,
              [](const LinkParam& gift) { Game->UI.openUI<AwardBoxChooseView>(nullptr, gift.item()); });
}

}  // namespace corvanth
