/*
 * Shows what the player gets back for a skill and runs the caller's callback once he confirms.
 * active() stores the ids and the level and sends the request through catchUp(); onReturns()
 * writes the question and the list when the answer event arrives.
 */
#include "package/goods/hero/view/skills/HeroSkillForgetView.h"

#include "core/events/HeroEvents.h"
#include "package/common/items/widgets/PropItem.h"
#include "package/goods/hero/HeroController.h"
#include "package/goods/hero/view/growth/ExpItemStrip.h"
#include "package/goods/hero/widgets/HeroWidgets.h"

namespace corvanth {
namespace {

constexpr int TEXT_QUESTION = 14778, TEXT_NOTHING_BACK = 14779, TEXT_COMES_BACK = 14780;

}  // namespace

void HeroSkillForgetView::bindAllEvents() {
    bindClick("btn_close", &HeroSkillForgetView::closeUI);
    bindClick("btn_cancel", &HeroSkillForgetView::closeUI);
}

void HeroSkillForgetView::addAllGlobalEventHandler() {
    addGlobalEventHandler(Event::UpdateHeroForgeReturnItem, &HeroSkillForgetView::onReturns);
}

void HeroSkillForgetView::active(int hero, int skill, std::function<void()> callback) {
    const HeroSkillVo* learned = model<HeroModel>().getHero(hero).getHeroSkillVoBySkillID(skill);
    _heroID = hero;
    _skillID = skill;
    // The level is noted now for the question that onReturns() writes later; it is 0 if the hero
    // does not have the skill.
    _level = learned ? learned->getHeroSkillLevel() : 0;
    // The list stays hidden until the answer is there, so no items from before are seen.
    setVisible("wt_items", false);
    // This button is bound here and not in bindAllEvents(), because the callback is known only
    // now.
    bindClick("btn_forget", [this, callback = std::move(callback)] {
        callback();
        closeUI();
    });
    catchUp();
}

void HeroSkillForgetView::catchUp() { ctrl<HeroController>().reqForgetSkillItem(_heroID, _skillID); }

void HeroSkillForgetView::onReturns(const ForgottenSkill& answer) {
    setText("rlab_question", lang(TEXT_QUESTION, _level, skillName(_skillID)));
    // An empty answer is a valid one: the text says that nothing comes back, and the list stays
    // hidden.
    setText("lab_returns", lang(answer.itemList.empty() ? TEXT_NOTHING_BACK : TEXT_COMES_BACK));
    setVisible("wt_items", !answer.itemList.empty());
    showList("wt_items", answer.itemList, [](Cell cell, const ItemGain& item) {
        PropItem::create(cell.get("wt_icon"), createBaseItemVo(item.tid, static_cast<int>(item.num)));
        cell.setText("lab_exp", ExpItemStrip::expText(item.tid));
    });
}

}  // namespace corvanth
