/*
 * Lists the owned pieces that pass the filter and opens the views for filtering, decomposing,
 * suits and wearing. The filter and the chosen id are the only state of its own, and refresh
 * rebuilds the count and the list from them and the model. Whatever changes either of them must
 * therefore call refresh afterwards.
 */
#include "package/goods/kingequip/view/KingEquipBagView.h"

#include "core/GameMode.h"
#include "core/events/KingEvents.h"
#include "core/managers/UIManager.h"
#include "package/goods/bag/BagController.h"
#include "package/goods/kingequip/KingEquipController.h"
#include "package/goods/kingequip/view/EquipWidgets.h"
#include "package/goods/kingequip/view/KingEquipDecomposeTipsView.h"
#include "package/goods/kingequip/view/KingEquipFilterView.h"
#include "package/goods/kingequip/view/KingEquipPutInView.h"
#include "package/goods/kingequip/view/KingEquipSuitTipsView.h"
#include "platform/widget/ListView.h"

namespace corvanth {
namespace {

constexpr int TEXT_ALL = 509384;

}  // namespace

void KingEquipBagView::bindAllEvents() {
    FullScreenViewMaster::bindAllEvents();
    bindClick("btn_filter", [this] {
        // The 0 fixes no slot, so the filter view also offers the slots and the worn states.
        Game->UI.openUI<KingEquipFilterView>(nullptr, _setting, 0, opening().guard([this](const EquipFilter& setting) {
            _setting = setting;
            refresh();
            // Only a new filter returns to the top. A tap or a model update goes through refresh
            // without this jump.
            get<nx::ListView>("lv_pieces").jumpToTop();
        }));
    });
    bindClick("btn_decompose", [this] { Game->UI.openUI<KingEquipDecomposeTipsView>(nullptr, _setting); });
    bindClick("btn_suit", [] { Game->UI.openUI<KingEquipSuitTipsView>(nullptr); });
    bindClick("btn_lock", [] { ctrl<KingEquipController>().CSEquipOneKeyLock(equipment().getMaxAttrEquipIdList()); });
    bindClick("btn_bag", [this] {
        closeUI();
        ctrl<BagController>().openBagView();
    });
}

void KingEquipBagView::addAllGlobalEventHandler() {
    FullScreenViewMaster::addAllGlobalEventHandler();
    addGlobalEventHandler(Event::UPDATE_KING_EQUIP, &KingEquipBagView::onEquipChange);
}

void KingEquipBagView::active() {
    setTitle("com_titleName_kingequip_pictxt2.png");
    refresh();
}

void KingEquipBagView::onEquipChange() {
    // The chosen piece may no longer exist after an update, so its mark is dropped, while the
    // filter stays.
    _chosen = 0;
    refresh();
}

void KingEquipBagView::refresh() {
    const std::vector<KingEquipVo> pieces = equipment().getEquipListBySetting(_setting);
    setText("lab_count", lang(TEXT_ALL, pieces.size()));
    showList("lv_pieces", pieces, [this](Cell c, const KingEquipVo& piece) {
        showEquipCell(c, piece, piece.id == _chosen);
        // Must follow showEquipCell, which hides the mark on unlocked pieces. Here both states are
        // to be seen.
        c.setVisible("img_lock", true);
        // Keeps the id and not the reference, since the pieces sit in a vector local to refresh.
        c.bindClick([this, id = piece.id] {
            // Set before refresh, which compares each id with it to place the selection mark.
            _chosen = id;
            refresh();
            Game->UI.openUI<KingEquipPutInView>(nullptr, id, [] { ctrl<KingEquipController>().openKingEquipView(); });
        });
    });
}

}  // namespace corvanth
