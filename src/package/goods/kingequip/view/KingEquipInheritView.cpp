/*
 * Trades one random attribute of the target piece for one of the source piece. Clicks in the two
 * lists set _given and _replaced, and refresh() redraws both sides, the cost and the button from
 * these and the model. onInherit() checks the choice and sends only ids; the pieces change when
 * the server's update arrives. That update reaches onEquipChange(), which starts over with nothing
 * chosen or closes the view if the source is gone.
 */
#include "package/goods/kingequip/view/KingEquipInheritView.h"

#include <algorithm>

#include "core/events/BagEvents.h"
#include "core/events/KingEvents.h"
#include "package/goods/bag/model/InBag.h"
#include "package/goods/kingequip/KingEquipController.h"
#include "package/goods/kingequip/view/EquipWidgets.h"

namespace corvanth {
namespace {

using namespace KingEquipDefine;

constexpr int TEXT_SOURCE_GONE = 59538;
constexpr int TEXT_NO_MATERIAL = 59569, TEXT_CHOOSE_BOTH = 59570, TEXT_TAKES_LAST = 509411;

void showChoice(Cell row, const EquipAttr& attribute, const std::optional<EquipAttr>& chosen) {
    showEquipAttr(row, attribute, false);
    row.setVisible("img_select", chosen && chosen->id == attribute.id);
}

}  // namespace

void KingEquipInheritView::bindAllEvents() {
    bindClick("btn_close", &KingEquipInheritView::closeUI);
    bindClick("btn_decompose", &KingEquipInheritView::onInherit);
}

// A bag change only redraws, so the choices stay; an equipment change goes through start() and
// drops them, since the chosen attributes are copies that may no longer match the pieces.
void KingEquipInheritView::addAllGlobalEventHandler() {
    addGlobalEventHandler(Event::UPDATE_KING_EQUIP, &KingEquipInheritView::onEquipChange);
    addGlobalEventHandler(Event::bagUpdate, &KingEquipInheritView::refresh);
}

void KingEquipInheritView::active(int targetId, int sourceId) {
    _targetId = targetId;
    _sourceId = sourceId;
    start();
}

// A source without random attributes has nothing left to give, so its decomposing is requested at
// once. As onEquipChange() comes back here, this also follows the transfer of its last attribute.
void KingEquipInheritView::start() {
    _replaced = _given = std::nullopt;
    _isTargetFixed = false;
    refresh();
    const KingEquipVo* source = equipment().getEquipVo(_sourceId);
    if (source && source->randAttr.empty()) ctrl<KingEquipController>().CSEquipOperation(DECOMPOSE, _sourceId);
}

void KingEquipInheritView::refresh() {
    const KingEquipVo *target = equipment().getEquipVo(_targetId), *source = equipment().getEquipVo(_sourceId);
    setVisible("wt_left", target);
    setVisible("wt_right", target && source);
    if (target) showTarget(*target);
    if (target && source) showSource(*source, *target);

    setVisible("img_cost", _given.has_value());
    // The icon's number is one below the attribute's colour: colour 4 shows
    // kingequip_icon_inherit_3.png.
    if (_given) setImage("img_cost", "kingequip_icon_inherit_" + std::to_string(_given->color - 1) + ".png");
    setText("rlab_cost", materialText(heldMaterial(), INHERIT_COST));
    setGray("btn_decompose", !_replaced || heldMaterial() < INHERIT_COST);
}

void KingEquipInheritView::showTarget(const KingEquipVo& target) {
    showEquipHeader(cell("wt_left"), target);
    setVisible("wt_left/img_wear", target.isWear);
    cell("wt_left").showList("lv_choices", target.randAttr, [this](Cell c, const EquipAttr& attribute) {
        showChoice(c, attribute, _replaced);
        c.bindClick([this, attribute] {
            // While the target is fixed, a click changes nothing and the list is just redrawn.
            if (!_isTargetFixed) _replaced = attribute;
            refresh();
        });
    });
}

void KingEquipInheritView::showSource(const KingEquipVo& source, const KingEquipVo& target) {
    showEquipHeader(cell("wt_right"), source);
    setVisible("wt_right/img_wear", source.isWear);
    // The target is captured by value because held points into it while a row is filled. The click
    // handler outlives that, so it takes its own copy, twin.
    cell("wt_right").showList("lv_choices", source.randAttr, [this, target](Cell c, const EquipAttr& attribute) {
        const EquipAttr* held = target.findRandAttr(attribute.key);
        // An equal value is no gain either: with 30 on the target, a source value of 30 is
        // disabled and 31 can be picked.
        const bool isNoGain = held && held->value >= attribute.value;
        showChoice(c, attribute, _given);
        c.root().setEnabled(!isNoGain);
        c.root().setAlpha(isNoGain ? 0.4f : 1);
        c.bindClick([this, attribute, twin = held ? std::optional(*held) : std::nullopt] {
            _given = attribute;
            _isTargetFixed = twin.has_value();
            if (twin) _replaced = twin;
            refresh();
        });
    });
}

// The material depends on the colour of the given attribute, so without one the count is 0.
int KingEquipInheritView::heldMaterial() const { return _given ? inBag(inheritItemOf(_given->color)) : 0; }

void KingEquipInheritView::onInherit() {
    // Asked only once something is given; otherwise the count of 0 would report missing material
    // instead of a missing choice.
    if (_given && heldMaterial() < INHERIT_COST) return showTips(lang(TEXT_NO_MATERIAL));
    if (!_given || !_replaced) return showTips(lang(TEXT_CHOOSE_BOTH));
    // The ids are copied now, because the confirmation may be answered after start() has cleared
    // the choices.
    const auto inherit = [target = _targetId, replaced = _replaced->id, source = _sourceId, given = _given->id] {
        ctrl<KingEquipController>().CSEquipAttrInherit(target, replaced, source, given);
    };
    const KingEquipVo* source = equipment().getEquipVo(_sourceId);
    if (source && source->randAttr.size() == 1 && !source->isLock) return confirm(lang(TEXT_TAKES_LAST), inherit);
    inherit();
}

void KingEquipInheritView::onEquipChange(const KingEquipChange& change) {
    if (!std::ranges::count(change.delete_id_list, _sourceId)) return start();
    openTipsMessage({.msg = lang(TEXT_SOURCE_GONE), .isShowCancel = false});
    closeUI();
}

}  // namespace corvanth
