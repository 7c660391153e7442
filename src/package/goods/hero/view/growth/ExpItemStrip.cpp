/*
 * Shows a row of experience items and turns taps and holds on them into calls of the screen's
 * spend function. The screen supplies items, state and spending through setUse, which must come
 * before show, since show dereferences the item list. A tap spends one after check; a long press
 * claims the strip in _heldItem, and each repeat then spends one more until the finger lifts. The
 * strip does not redraw itself after spending: the screen asks isTouchedBy about a bag update and
 * calls show again.
 */
#include "package/goods/hero/view/growth/ExpItemStrip.h"

#include "config/ConfigManager.h"
#include "config/Sounds.h"
#include "config/Texts.h"
#include "core/GameMode.h"
#include "core/managers/Audio.h"
#include "package/common/items/widgets/PropItem.h"
#include "package/common/tips/TipsController.h"
#include "package/goods/bag/model/InBag.h"

namespace corvanth {
namespace {

constexpr int TEXT_GIVES = 14757;

}  // namespace

Markup ExpItemStrip::expText(int tid) {
    return lang(TEXT_GIVES, Game->Config.getConfig<ItemRow>(tid).effect_param.at(0));
}

void ExpItemStrip::show(Cell screen) {
    screen.showList("wt_items", *_use.items, [this](Cell cell, const ItemRow* item) { fill(cell, item->key); });
    const UpLevelState state = _use.state();
    // With no items the one key stays in view but disabled; at the top level or the star limit it
    // is hidden.
    screen.setVisible(_use.oneKey, state == UpLevelState::CAN_UP || state == UpLevelState::NO_ITEM);
    screen.setWidgetEnabled(_use.oneKey, state == UpLevelState::CAN_UP);
    screen.setText("lab13", lang(Texts::STAR_LIMIT));
    screen.setVisible("lab13", state == UpLevelState::STAR_LIMIT);
}

void ExpItemStrip::fill(Cell cell, int tid) {
    PropItem::create(cell.get("wt_icon"), createBaseItemVo(tid, inBag(tid)),
                     {.isShowTips = false, .isShowPackageNum = false});
    cell.setVisible("img_none", inBag(tid) == 0);
    cell.setText("lab_exp", expText(tid));
    nx::Widget& item = cell.get("btn_item");
    item.Clicked.bind([this, tid](nx::Widget&) {
        // While one item is held, taps are ignored, on that item and on the others.
        if (*_heldItem || !check(tid)) return;
        Game->Audio.play(Sounds::LEVEL_UP);
        _use.spend(tid);
    });
    // The repeats do not wait for answers: the server refuses what is too much.
    item.LongPressed.bind([this, tid](nx::Widget&) {
        // The long press only claims the hold and spends nothing itself. Zero means that no item
        // is held.
        if (!*_heldItem && check(tid)) *_heldItem = tid;
    });
    item.HoldRepeated.bind([this, tid](nx::Widget&) {
        if (*_heldItem == tid) _use.spend(tid);
    });
    for (auto* lifted : {&item.TouchEnded, &item.TouchLeaved})
        lifted->bind([held = _heldItem, tid](const nx::TouchEvent&) {
            if (*held == tid) *held = 0;
        });
}

bool ExpItemStrip::check(int tid) const {
    // The bag is asked first: with none of this item the player is shown where to get it, whatever
    // the level state is.
    if (inBag(tid) == 0) {
        ctrl<TipsController>().openItemSourceTips(tid);
        return false;
    }
    const UpLevelState state = _use.state();
    if (state == UpLevelState::CAN_UP) return true;
    showTips(lang(state == UpLevelState::MAX_LEVEL    ? Texts::SKILL_AT_TOP
                  : state == UpLevelState::STAR_LIMIT ? Texts::STAR_LIMIT
                                                      : Texts::TOO_FEW_ITEMS));
    return false;
}

bool ExpItemStrip::isTouchedBy(const BagUpdate& update) const {
    return std::ranges::any_of(update.updateList, [&](const auto& entry) {
        return std::ranges::count(*_use.items, entry.second.tid, &ItemRow::key) > 0;
    });
}

}  // namespace corvanth
