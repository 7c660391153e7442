/*
 * Shows one piece and sends wear, decompose or lock requests for it by id. The piece is looked up
 * anew on each refresh() and no pointer to it is kept. The server's answer comes back as an
 * equipment change, and onEquipChange() then closes the dialog or redraws it.
 */
#include "package/goods/kingequip/view/KingEquipPutInView.h"

#include <algorithm>

#include "core/events/KingEvents.h"
#include "package/goods/kingequip/KingEquipController.h"
#include "package/goods/kingequip/view/EquipWidgets.h"

namespace corvanth {

using namespace KingEquipDefine;

void KingEquipPutInView::bindAllEvents() {
    bindClick("btn_close", &KingEquipPutInView::closeUI);
    bindClick("btn_putin", &KingEquipPutInView::onPutIn);
    bindClick("btn_decompose", [this] {
        // The id is captured by value, so the confirmation acts on the piece it was asked for.
        confirm(lang(TEXT_SURE_TO_DECOMPOSE),
                [id = _id] { ctrl<KingEquipController>().CSEquipOperation(DECOMPOSE, id); });
    });
    bindClick("btn_lock", [this] {
        ctrl<KingEquipController>().CSEquipOperation(LOCK, _id);
        _isLockPending = true;
    });
}

void KingEquipPutInView::addAllGlobalEventHandler() {
    addGlobalEventHandler(Event::UPDATE_KING_EQUIP, &KingEquipPutInView::onEquipChange);
}

void KingEquipPutInView::active(int id, std::function<void()> putInCallBack) {
    _id = id;
    _putInCallBack = std::move(putInCallBack);
    _isLockPending = false;
    refresh();
}

void KingEquipPutInView::refresh() {
    const KingEquipVo* piece = equipment().getEquipVo(_id);
    // A piece the model no longer finds closes the dialog, even if its id is not in
    // update_id_list.
    if (!piece) return closeUI();
    showEquipHeader(*this, *piece);
    showEquipAttrs(*this, *piece);
    showSuitLines(*this, equipment().getSuitAttrList(piece));
    setWidgetEnabled("btn_putin", !piece->isWear);
}

// With a callback, it runs before the request and the dialog closes at once; without one, the
// dialog waits for onEquipChange().
void KingEquipPutInView::onPutIn() {
    if (_putInCallBack) _putInCallBack();
    ctrl<KingEquipController>().CSEquipOperation(WEAR, _id);
    if (_putInCallBack) closeUI();
}

void KingEquipPutInView::onEquipChange(const KingEquipChange& change) {
    // Reading the flag also clears it, so it spares the dialog from closing once.
    const bool wasLocking = std::exchange(_isLockPending, false);
    if (!wasLocking && std::ranges::count(change.update_id_list, _id)) return closeUI();
    refresh();
}

}  // namespace corvanth
