/*
 * Fills a tip with the state of one skill slot and places it at the height the caller asks for.
 * active() has showSlot() write the texts, then lays the view out and moves the panel.
 */
#include "package/goods/hero/view/skills/TipSkillInfoView.h"

#include "config/Texts.h"
#include "package/goods/hero/widgets/HeroWidgets.h"

namespace corvanth {

void TipSkillInfoView::active(const HeroVo& hero, int slot, HeroDefine::SkillType type, std::optional<nx::Vec2> pos) {
    // Other types get no slot texts but are still laid out and placed.
    if (type == HeroDefine::SkillType::NorType) showSlot(hero, slot);
    root().relayout();
    nx::Widget& panel = get("wt_panel");
    // Only the height is taken over: a panel at x 200 given {50, 300} ends at {200, 300}.
    if (pos) panel.setScreenPosition({panel.getScreenPosition().x, pos->y});
}

void TipSkillInfoView::showSlot(const HeroVo& hero, int slot) {
    constexpr int TEXT_NOT_LEARNED = 10162, TEXT_OPENS_AT = 10163, TEXT_BODY = 10164;
    const SkillSlotState state = hero.getSkillPositionState(slot);
    setVisible("rlab_lookDes", state == SkillSlotState::LOCKED);
    setText("rlab_lookDes", lang(TEXT_OPENS_AT, hero.getSkillOpenLookLvl(slot)));
    const HeroSkillVo* skill = hero.getHeroSkillVoByPosition(slot);
    // An empty slot gets a caption and a text of its own, and no skill is looked up.
    if (!skill) {
        setText("lab_skillName", lang(Texts::CAPTION, lang(Texts::EMPTY_SKILL_SLOT)));
        return setText("rlab_nullDes", lang(TEXT_NOT_LEARNED));
    }
    const int id = skill->getHeroSkillID(), level = skill->getHeroSkillLevel();
    // The level is added to the name only if the slot counts as learned.
    setText("lab_skillName", lang(Texts::CAPTION, skillName(id)) +
                                 (state == SkillSlotState::LEARNED ? lang(Texts::AT_LEVEL, level) : Markup()));
    setText("rlab_nullDes",
            lang(TEXT_BODY, describeSkill(id, model<HeroModel>().getSkillAttrIncValue(hero.getID(), id, level))));
}

}  // namespace corvanth
