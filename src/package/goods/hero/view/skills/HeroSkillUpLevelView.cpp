/*
 * Shows one learned skill with its level and progress, and spends scrolls on it either singly or
 * all at once. The slot is fixed by active(), and refresh() looks up the skill in it whenever hero
 * information changes. The scroll strip calls back into this view for its state and its spending;
 * a bag update redraws just the strip.
 */
#include "package/goods/hero/view/skills/HeroSkillUpLevelView.h"

#include "config/Texts.h"
#include "core/events/BagEvents.h"
#include "core/events/HeroEvents.h"
#include "core/utils/ColorUtil.h"
#include "package/goods/hero/HeroController.h"
#include "package/goods/hero/widgets/HeroWidgets.h"

namespace corvanth {

using namespace HeroDefine;

namespace {

constexpr int TEXT_NEXT_LEVEL = 14777;

Markup nextLevelText(const HeroSkillVo& skill) {
    // The values are those of the level after the present one, so this is called only below the
    // top level; four of them are read.
    const auto values = HeroModel::getHeroSkillNextEffectValue(skill.getHeroSkillID(), skill.getHeroSkillLevel() + 1);
    return lang(TEXT_NEXT_LEVEL, heroTypeName(skill.getHeroSkillType()), values[0], values[1], values[2], values[3]);
}

}  // namespace

void HeroSkillUpLevelView::bindAllEvents() {
    bindClick("btn_close", &HeroSkillUpLevelView::closeUI);
    bindClick("btn_allUpLevel", [this] {
        // The spending is first shown in a view of its own. Its callback holds copies of the ids
        // and sends a scroll id of 0 with ONE_KEY, since no single scroll is chosen.
        ctrl<HeroController>().openUseHeroSoldierBookView(_heroID, _skillID, [hero = _heroID, skill = _skillID] {
            ctrl<HeroController>().reqUpSkillLevel(hero, skill, 0, ONE_KEY);
        });
    });
}

void HeroSkillUpLevelView::addAllGlobalEventHandler() {
    addGlobalEventHandler(Event::UpdateHeroInfo, &HeroSkillUpLevelView::refresh);
    addGlobalEventHandler(Event::bagUpdate, &HeroSkillUpLevelView::onBagUpdate);
}

void HeroSkillUpLevelView::initUI() {
    // The lambdas read the ids when they are called, so the strip can be set up here, before
    // active() has supplied them.
    _scrolls.setUse(
        {.items = &model<HeroModel>().getHeroSkillExpItemList(),
         .oneKey = "btn_allUpLevel",
         .state = [this] { return model<HeroModel>().getUpSkillLevelState(_heroID, _skillID); },
         .spend = [this](int tid) { ctrl<HeroController>().reqUpSkillLevel(_heroID, _skillID, tid, ONE_ITEM); }});
}

void HeroSkillUpLevelView::active(int hero, int slot) {
    _heroID = hero;
    _slot = slot;
    refresh();
}

void HeroSkillUpLevelView::refresh() {
    const HeroModel& heroes = model<HeroModel>();
    const HeroSkillVo* skill = heroes.getHero(_heroID).getHeroSkillVoByPosition(_slot);
    // Without a skill in the slot there is nothing to raise, for instance once it has been
    // forgotten, so the view closes.
    if (!skill) return closeUI();
    // Stored before the strip is shown, as the strip's state depends on it.
    _skillID = skill->getHeroSkillID();
    showSkillIcon(cell("wt_skill"), _skillID);
    setText("lab_skill", skill->getHeroSkillName());
    setText("rlab_des",
            describeSkill(_skillID, heroes.getSkillAttrIncValue(_heroID, _skillID, skill->getHeroSkillLevel())));
    showProgress(*skill);
    _scrolls.show(*this);
}

void HeroSkillUpLevelView::showProgress(const HeroSkillVo& skill) {
    const int level = skill.getHeroSkillLevel();
    const int needed = model<HeroModel>().getHeroSkillLevelMaxExp(skill.getHeroSkillQuality(), level);
    const bool isTop = level >= HERO_UP_SKILL_MAX_LEVEL;
    setText("lab_level", lang(Texts::NTH_LEVEL, level));
    setText("rlab_next", isTop ? Markup() : nextLevelText(skill));
    // At the top level the bar gets needed out of needed and is full, whatever experience is
    // stored; below it, 30 of 120 fills a quarter.
    setProgress("pb_exp", isTop ? needed : skill.getHeroSkillExp(), needed);
    setText("rlab_progress", isTop ? lang(Texts::SKILL_AT_TOP)
                                   : ColorUtil::getYellowTxt(skill.getHeroSkillExp()) + "/" + std::to_string(needed));
}

void HeroSkillUpLevelView::onBagUpdate(const BagUpdate& update) {
    // Scrolls do not alter the skill itself, so only their strip is drawn again.
    if (_scrolls.isTouchedBy(update)) _scrolls.show(*this);
}

}  // namespace corvanth
