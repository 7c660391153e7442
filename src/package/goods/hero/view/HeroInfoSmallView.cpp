/*
 * Draws the head, attribute bars and skill slots from the card alone, asking the model only for
 * the attribute maximums.
 */
#include "package/goods/hero/view/HeroInfoSmallView.h"

#include "package/goods/hero/widgets/HeroWidgets.h"

namespace corvanth {

using namespace HeroDefine;

void HeroInfoSmallView::active(const HeroCard& card) {
    // A given star wins; otherwise it is derived from the step, and with neither it is 0.
    showHeroHead(cell("wt_head"), card.id, card.lvl, card.star.value_or(card.step ? stepToStar(*card.step) : 0));
    showAttributeBars(*this, "wt_attrs", {card.control, card.politics, card.brain},
                      model<HeroModel>().getHeroMaxLvAttr(card.id, card.star.value_or(MAX_STAR)));
    showCells("wt_skills", SKILL_SLOTS, [card](Cell slot, int index) { showSkillSlot(slot, card, index + 1); });
}

}  // namespace corvanth
