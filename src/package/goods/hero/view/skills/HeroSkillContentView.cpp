/*
 * Draws the skill slots of the page's hero and binds each slot's buttons to the views for
 * learning, levelling and forgetting. refresh() fills all slots from the hero's state, and the new
 * mark on the store button also follows its own event.
 */
#include "package/goods/hero/view/skills/HeroSkillContentView.h"

#include "core/events/HeroEvents.h"
#include "package/goods/hero/HeroController.h"
#include "package/goods/hero/widgets/HeroWidgets.h"

namespace corvanth {

void HeroSkillContentView::bindAllEvents() {
    // Without a heroId the store opens for browsing only, on the tab of this hero's type.
    bindClick("btn_skillStore",
              [this] { ctrl<HeroController>().openHeroSkillStoreView({.tabIndex = hero().getType()}); });
    bindClick("wt_hint", [this] { hidePropPanel(); });
}

void HeroSkillContentView::addAllGlobalEventHandler() {
    HeroPageView::addAllGlobalEventHandler();
    addGlobalEventHandler(Event::UpdateStoreSkillNewTag, &HeroSkillContentView::showStoreTag);
}

void HeroSkillContentView::refresh() {
    // Cells count from 0 but slots from 1, so the first cell shows slot 1.
    showCells("wt_slots", HeroDefine::SKILL_SLOTS, [this](Cell cell, int index) { fillSlot(cell, index + 1); });
    showStoreTag();
}

void HeroSkillContentView::fillSlot(Cell cell, int slot) {
    const SkillSlotState state = hero().getSkillPositionState(slot);
    showSkillSlot(cell, hero(), slot);
    // A learned slot offers levelling and forgetting, an open one offers learning, and a locked
    // one offers none of the three.
    cell.setVisible("btn_upLevel", state == SkillSlotState::LEARNED);
    cell.setVisible("btn_forget", state == SkillSlotState::LEARNED);
    cell.setVisible("btn_study", state == SkillSlotState::OPEN);
    cell.bindClick("img_empty", [this, slot] { showHint(slot); });
    cell.bindClick("img_lock", [this, slot] { showHint(slot); });
    cell.bindClick("btn_upLevel", [this, slot] { ctrl<HeroController>().openHeroSkillUpLevelView(heroID(), slot); });
    cell.bindClick("btn_study", [this, slot] {
        // The heroId puts the store into learning mode, and the slot goes along so that the chosen
        // skill is learned in this place.
        ctrl<HeroController>().openHeroSkillStoreView(
            {.tabIndex = hero().getType(), .heroId = heroID(), .skillPosition = slot});
    });
    // Hero and skill ids are copied here, so the confirmation acts on the skill that was shown
    // even if the slot changes meanwhile.
    if (const HeroSkillVo* learned = hero().getHeroSkillVoByPosition(slot))
        cell.bindClick("btn_forget", [id = heroID(), skill = learned->getHeroSkillID()] {
            ctrl<HeroController>().openHeroSkillForgetView(id, skill,
                                                           [=] { ctrl<HeroController>().reqForgetSkill(id, skill); });
        });
}

void HeroSkillContentView::showHint(int slot) {
    constexpr int TEXT_OPENS_AT = 14774;
    setText("rlab_opens", lang(TEXT_OPENS_AT, hero().getSkillOpenLookLvl(slot)));
    // An empty slot that is already open gets the hint panel without the line about the opening
    // level.
    setVisible("rlab_opens", hero().getSkillPositionState(slot) == SkillSlotState::LOCKED);
    showPropPanel(get("wt_hint"));
}

void HeroSkillContentView::showStoreTag() { showNewTag(get("btn_skillStore"), model<HeroModel>().isCanNewSkill()); }

}  // namespace corvanth
