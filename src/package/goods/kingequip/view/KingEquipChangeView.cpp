/*
 * Sets a worn piece beside a candidate of the same slot and lets the player wear, inherit from,
 * decompose or lock it. The view stores ids and looks the pieces up anew in refresh, so an update
 * can't leave it with outdated data. Taps, filter changes and equipment updates alter _chosenId or
 * _setting and then call refresh, which redraws both sides, the buttons and the list.
 */
#include "package/goods/kingequip/view/KingEquipChangeView.h"

#include "core/GameMode.h"
#include "core/events/KingEvents.h"
#include "core/managers/UIManager.h"
#include "package/goods/kingequip/KingEquipController.h"
#include "package/goods/kingequip/view/EquipWidgets.h"
#include "package/goods/kingequip/view/KingEquipFilterView.h"
#include "package/goods/kingequip/view/KingEquipInheritView.h"
#include "platform/widget/ListView.h"

namespace corvanth {
namespace {

constexpr int TEXT_HEADING = 59530, TEXT_CHOOSE_FIRST = 59568;
constexpr int TEXT_CHANGE = 509385, TEXT_INHERIT = 509386;

void showSide(Cell side, const KingEquipVo& piece) {
    side.setImage("img_tint", "kingequip_tab_bg_color" + std::to_string(piece.getColor()) + ".png");
    showEquipHeader(side, piece);
    showEquipAttrs(side, piece, BestMark::BEFORE);
    side.setText("rlab_suit", getSuitAttrListDesc(equipment().getSuitAttrList(&piece)));
}

}  // namespace

void KingEquipChangeView::bindAllEvents() {
    FullScreenViewMaster::bindAllEvents();
    bindClick("btn_change", &KingEquipChangeView::onChange);
    bindClick("btn_dipose", &KingEquipChangeView::onDecompose);
    bindClick("btn_sort", &KingEquipChangeView::onFilter);
    bindClick("wt_left/btn_lock", [this] { toggleLock(_wornId); });
    bindClick("wt_right/btn_lock", [this] { toggleLock(_chosenId); });
}

void KingEquipChangeView::addAllGlobalEventHandler() {
    FullScreenViewMaster::addAllGlobalEventHandler();
    addGlobalEventHandler(Event::UPDATE_KING_EQUIP, &KingEquipChangeView::onEquipChange);
}

// Throws std::invalid_argument if no piece has wornId, before any member is changed. After that it
// resets the whole state, so nothing is carried over from an earlier opening.
void KingEquipChangeView::active(Mode mode, int wornId) {
    const KingEquipVo* worn = equipment().getEquipVo(wornId);
    if (!worn) throw std::invalid_argument("no piece of equipment has the id " + std::to_string(wornId));
    _mode = mode;
    _wornId = wornId;
    _chosenId = 0;
    _type = worn->getType();
    // The list starts with the slot of the worn piece as its only condition.
    _setting = {.pos = {_type}};
    _isLockPending = false;
    setTitle(mode == CHANGE ? "com_titleName_kingequip_pictxt1.png" : "com_titleName_kingequip_pictxt3.png");
    setText("lab_heading", lang(TEXT_HEADING, getEquipTypeName(_type)));
    setText("btn_change", lang(mode == CHANGE ? TEXT_CHANGE : TEXT_INHERIT));
    refresh();
}

void KingEquipChangeView::refresh() {
    const KingEquipVo *worn = equipment().getEquipVo(_wornId), *chosen = equipment().getEquipVo(_chosenId);
    // The worn piece can vanish with an update, and without it there is nothing to compare.
    if (!worn) return closeUI();
    showSide(cell("wt_left"), *worn);
    if (chosen) showSide(cell("wt_right"), *chosen);
    for (const auto part : {"wt_right", "img_arrow"}) setVisible(part, chosen);
    // Grey is only the look; onChange and onDecompose test for a choice themselves and answer with
    // a hint.
    for (const auto button : {"btn_change", "btn_dipose"}) setGray(button, !chosen);

    std::vector<KingEquipVo> candidates = equipment().getEquipListBySetting(_setting, _chosenId);
    // Keeps the worn piece out of its own candidates, so it can't be chosen against itself.
    std::erase_if(candidates, [this](const KingEquipVo& piece) { return piece.id == _wornId; });
    // The waiting part needs something to choose from, so it is hidden both after a choice and
    // when the list is empty.
    setVisible("wt_waiting", !chosen && !candidates.empty());
    showList("lv_pieces", candidates, [this](Cell c, const KingEquipVo& piece) {
        showEquipCell(c, piece, piece.id == _chosenId);
        c.bindClick([this, id = piece.id] {
            _chosenId = id;
            refresh();
        });
    });
}

void KingEquipChangeView::onEquipChange() {
    // Reads and clears the flag in one step, so one lock request spares the choice for one update.
    // The next update without a request drops it.
    if (!std::exchange(_isLockPending, false)) _chosenId = 0;
    refresh();
}

void KingEquipChangeView::onChange() {
    if (!_chosenId) return showTips(lang(TEXT_CHOOSE_FIRST));
    // Inheriting goes on in another view and leaves this one open, whereas wearing sends the
    // request and closes it.
    if (_mode == INHERIT) return void(Game->UI.openUI<KingEquipInheritView>(nullptr, _wornId, _chosenId));
    ctrl<KingEquipController>().CSEquipOperation(KingEquipDefine::WEAR, _chosenId);
    closeUI();
}

void KingEquipChangeView::onDecompose() {
    if (!_chosenId) return showTips(lang(TEXT_CHOOSE_FIRST));
    // The id is fixed when the question is asked, so a choice that changes meanwhile doesn't alter
    // what is decomposed.
    confirm(lang(TEXT_SURE_TO_DECOMPOSE),
            [id = _chosenId] { ctrl<KingEquipController>().CSEquipOperation(KingEquipDefine::DECOMPOSE, id); });
}

void KingEquipChangeView::onFilter() {
    Game->UI.openUI<KingEquipFilterView>(nullptr, _setting, _type, opening().guard([this](const EquipFilter& setting) {
        _setting = setting;
        // The chosen piece might not pass the new filter, so the choice is given up.
        _chosenId = 0;
        refresh();
        get<nx::ListView>("lv_pieces").jumpToTop();
    }));
}

void KingEquipChangeView::toggleLock(int id) {
    ctrl<KingEquipController>().CSEquipOperation(KingEquipDefine::LOCK, id);
    _isLockPending = true;
}

}  // namespace corvanth
