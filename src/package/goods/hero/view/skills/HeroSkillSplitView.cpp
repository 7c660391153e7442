/*
 * Lets the player choose how many copies of a skill to break down and previews the items that this
 * yields. active() sets up the picker, each change of the count runs showCount(), and OK passes
 * the count to the caller's callback.
 */
#include "package/goods/hero/view/skills/HeroSkillSplitView.h"

#include "config/ConfigManager.h"
#include "config/rows/HeroRows.h"
#include "core/GameMode.h"
#include "package/common/items/widgets/PropItem.h"
#include "package/goods/hero/widgets/HeroWidgets.h"
#include "platform/widget/CountPicker.h"

namespace corvanth {

void HeroSkillSplitView::bindAllEvents() {
    bindClick("btn_close", &HeroSkillSplitView::closeUI);
    bindClick("btn_cancel", &HeroSkillSplitView::closeUI);
    bindEvent("wt_count", &nx::CountPicker::CountChanged, [this] { showCount(); });
}

void HeroSkillSplitView::active(int skill, std::function<void(int)> callback) {
    // Set first, because showCount() looks up the skill's row by it.
    _skillID = skill;
    const HeroSkillVo* stack = model<HeroModel>().getSkillBankVoBySkillID(skill);
    showSkillIcon(cell("wt_skill"), skill);
    setText("lab_skill", skillName(skill));
    // The upper limit is the number of copies in the skill bank, or 0 if there is no stack.
    get<nx::CountPicker>("wt_count").show(1, 1, stack ? stack->getHeroSkillNum() : 0);
    showCount();
    bindClick("btn_ok", [this, callback = std::move(callback)] {
        // The count is read at the click, so it is the latest choice.
        callback(get<nx::CountPicker>("wt_count").getCount());
        closeUI();
    });
}

void HeroSkillSplitView::showCount() {
    const auto& picker = get<nx::CountPicker>("wt_count");
    const HeroSkillRow& skill = Game->Config.getConfig<HeroSkillRow>(_skillID);
    // With an item_num of 5, choosing 3 copies previews 15 items.
    const ItemVo result = createBaseItemVo(skill.split_item, picker.getCount() * skill.item_num);
    PropItem::create(get("wt_result"), result);
    setText("lab_result", result.getName());
    setText("lab_skillNum", picker.getCount());
    setText("lab_chosen", outOf(picker.getCount(), picker.getMost()));
}

}  // namespace corvanth
