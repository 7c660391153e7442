/*
 * Lets the player tick qualities and sends them as one batch request. The ticks live only in the
 * check boxes: onTick keeps the purple boxes consistent, and tickedTiers reads them all when the
 * button state or the request needs them. An equipment update starts the whole view again with the
 * same slots and colours.
 */
#include "package/goods/kingequip/view/KingEquipDecomposeTipsView.h"

#include <algorithm>

#include "core/events/KingEvents.h"
#include "package/common/items/model/PropsDefine.h"
#include "package/common/tips/TipsController.h"
#include "package/goods/kingequip/KingEquipController.h"
#include "package/goods/kingequip/view/EquipWidgets.h"

namespace corvanth {
namespace {

// The first two are bases for offsets: stars 1 to 3 read 59551 to 59553, and the colours count up
// from green. The ids must stay consecutive.
constexpr int TEXT_GREEN = 59547, TEXT_ONE_STAR = 59551, TEXT_COUNT = 59554;
constexpr EquipTier ALL_PURPLE{ITEM_PURPLE}, PURPLE_STARS[] = {{ITEM_PURPLE, 1}, {ITEM_PURPLE, 2}, {ITEM_PURPLE, 3}};
constexpr EquipTier ROWS[] = {{ITEM_GREEN},    {ITEM_BLUE},     ALL_PURPLE,   PURPLE_STARS[0],
                              PURPLE_STARS[1], PURPLE_STARS[2], {ITEM_ORANGE}};

// Must match the names in the layout: colour 4 with 2 stars gives wt_row3_2, and without a star
// wt_row3.
std::string rowName(EquipTier quality) {
    return "wt_row" + std::to_string(quality.color - 1) + (quality.star ? "_" + std::to_string(quality.star) : "");
}
std::string boxOf(EquipTier quality) { return rowName(quality) + "/cb_tick"; }

}  // namespace

void KingEquipDecomposeTipsView::addAllGlobalEventHandler() {
    addGlobalEventHandler(Event::UPDATE_KING_EQUIP, &KingEquipDecomposeTipsView::beginAnew);
}

void KingEquipDecomposeTipsView::active(const EquipFilter& setting) {
    // Takes over slots and colours but replaces the states, so worn pieces are never counted here.
    _setting = {setting.pos, setting.color, {EquipFilter::NOT_WORN}};
    // The slots are also sent with the request, so an empty choice is spelled out as all types.
    if (_setting.pos.empty()) _setting.pos = {std::begin(KingEquipDefine::TYPES), std::end(KingEquipDefine::TYPES)};
    for (const EquipTier quality : ROWS) {
        const int text = quality.star ? TEXT_ONE_STAR + quality.star - 1 : TEXT_GREEN + quality.color - ITEM_GREEN;
        cell(rowName(quality))
            .setText("lab_quality", lang(text) + lang(TEXT_COUNT, countOf(quality)), qualityLook(quality.color).text);
        setChecked(boxOf(quality), false);
        bindClick(boxOf(quality), [this, quality] { onTick(quality); });
    }
    setWidgetEnabled("btn_decompose", false);
    bindClick("btn_close", &KingEquipDecomposeTipsView::closeUI);
    bindClick("btn_decompose", [this] {
        confirm(lang(TEXT_SURE_TO_DECOMPOSE), [this] {
            // The ticks are read when the player agrees, not when the question opens.
            ctrl<KingEquipController>().CSEquipBatchSplit(tickedTiers(), _setting.pos);
            closeUI();
        });
    });
}

// He agrees to qualities, and the server takes all pieces of them: also one that came after he had counted them.
void KingEquipDecomposeTipsView::beginAnew() {
    ctrl<TipsController>().closeTipsMessageView();
    // Passes a copy, because active overwrites the member that its argument would otherwise refer
    // to.
    active(EquipFilter(_setting));
}

int KingEquipDecomposeTipsView::countOf(EquipTier quality) const {
    return static_cast<int>(std::ranges::count_if(equipment().getEquipList(), [&](const KingEquipVo& piece) {
        return _setting.passes(piece) && piece.getColor() == quality.color &&
               (!quality.star || piece.getStar() == quality.star);
    }));
}

void KingEquipDecomposeTipsView::onTick(EquipTier quality) {
    // A click on the purple box passes its new state on to the three star boxes.
    if (quality == ALL_PURPLE)
        for (const EquipTier star : PURPLE_STARS) setChecked(boxOf(star), isChecked(boxOf(ALL_PURPLE)));
    // Then the purple box follows the stars: it is ticked only while all three are, so unticking 2
    // stars clears it too.
    setChecked(boxOf(ALL_PURPLE),
               std::ranges::all_of(PURPLE_STARS, [this](EquipTier star) { return isChecked(boxOf(star)); }));
    setWidgetEnabled("btn_decompose", !tickedTiers().empty());
}

std::vector<EquipTier> KingEquipDecomposeTipsView::tickedTiers() const {
    std::vector<EquipTier> tiers;
    for (const EquipTier quality : ROWS) {
        // The star rows already stand for all purple, so adding that box would send them twice.
        // Rows without pieces are left out, so ticking only those keeps the button disabled.
        if (quality == ALL_PURPLE || !isChecked(boxOf(quality)) || !countOf(quality)) continue;
        // A row without a star is sent as 1 star, and colours below purple get a second entry.
        // Green thus becomes green 1 and green 2, purple with 3 stars stays one entry, and orange
        // becomes orange 1.
        tiers.push_back({quality.color, std::max(quality.star, 1)});
        if (quality.color < ITEM_PURPLE) tiers.push_back({quality.color, 2});
    }
    return tiers;
}

}  // namespace corvanth
