/*
 * Shows who holds the two posts of the city's defence and lets the player fill, change or empty
 * them. A choice sends a request through BuildController and changes nothing on the screen itself;
 * the posts are read anew from HeroModel when UpdateHeroInfo fires. The same screen serves inside
 * the city and outside it, with a frame that active chooses. showPost fills one post and passes
 * its skill slots on to showSkill.
 */
#include "package/wars/mapmenus/view/defence/HeroDefenseView.h"

#include "config/Texts.h"
#include "core/events/HeroEvents.h"
#include "core/events/MainUIEvents.h"
#include "core/utils/ColorUtil.h"
#include "package/common/tips/TipsController.h"
#include "package/goods/hero/HeroController.h"
#include "package/goods/hero/widgets/HeroWidgets.h"
#include "package/land/army/model/ArmyModel.h"
#include "package/land/building/BuildController.h"
#include "package/land/scene/SceneController.h"

namespace corvanth {
namespace {

constexpr int POSTS[] = {1, 2}, SKILL_SLOTS = 4;

const HeroVo* defender(int post) { return model<HeroModel>().getDefenseHeroInfo(post); }

void chooseHero(int post) {
    HeroChoice choice{.type = HeroDefine::CHOOSE_ACT::Defend,
                      .title = lang(Texts::CHOOSE_DEFENDERS),
                      .soldier = model<ArmyModel>().getMaxInNumArmyId()};
    // 1 + 2 - post gives the other post: 1 yields 2, and 2 yields 1. Its hero is excluded so that
    // nobody can be chosen for both.
    if (const HeroVo* other = defender(POSTS[0] + POSTS[1] - post)) choice.excludeList.push_back(other->getID());
    // The assignment inside the call does two things: it names the present hero as the current
    // choice and excludes him from the list.
    if (const HeroVo* present = defender(post)) choice.excludeList.push_back(choice.id = present->getID());
    choice.callback = [post](int hero) {
        // 0 means that no hero was chosen; sent on, it would empty the post, as btn_remove does.
        if (hero) ctrl<BuildController>().reqWallDefense(post, hero);
    };
    ctrl<HeroController>().openHeroChooseView(std::move(choice));
}

Markup slotCaption(const HeroVo& hero, int position) {
    const HeroSkillVo* skill = hero.getHeroSkillVoByPosition(position);
    // MAIN and LEARNED read the skill, so the position must hold one in these states; the other
    // cases leave it alone.
    switch (hero.getSkillPositionState(position)) {
        case SkillSlotState::MAIN:
            return skillName(skill->getHeroSkillID());
        case SkillSlotState::LEARNED:
            return Markup(skillName(skill->getHeroSkillID()) +
                          ColorUtil::getYellowTxt(lang(Texts::AT_LEVEL, skill->getHeroSkillLevel())));
        case SkillSlotState::OPEN:
            return lang(Texts::EMPTY_SKILL_SLOT);
        default:
            return lang(Texts::UNLOCKED_AT, hero.getSkillOpenLookLvl(position));
    }
}

}  // namespace

void HeroDefenseView::bindAllEvents() {
    BuildPanelView::bindAllEvents();
    bindClick("btn_close", &HeroDefenseView::closeUI);
    bindClick("btn_detail", [] { ctrl<HeroController>().openDefenseHeroDetailView(); });
    for (const int post : POSTS) {
        for (const char* picture : {"wt_head", "btn_add"})
            postCell(post).bindClick(picture, [post] { chooseHero(post); });
        // Hero 0 clears the post.
        postCell(post).bindClick("btn_remove", [post] { ctrl<BuildController>().reqWallDefense(post, 0); });
    }
}

void HeroDefenseView::addAllGlobalEventHandler() {
    addGlobalEventHandler(Event::UpdateHeroInfo, &HeroDefenseView::refresh);
}

void HeroDefenseView::active() {
    const bool isInCity = ctrl<SceneController>().isInCity();
    setTitle(isInCity ? "com_titleName_HeroDefense_pictxt.png" : "");
    for (const char* part : {"fullScreen_img_bg", "fullScreen_btn_close"}) setVisible(part, isInCity);
    setVisible("btn_close", !isInCity);
    // The top bar is hidden just in the city; deactive shows it again in either case.
    if (isInCity) fireGlobalEvent(Event::Top_UI_Visible, false);
    refresh();
}

void HeroDefenseView::deactive() {
    BuildPanelView::deactive();
    fireGlobalEvent(Event::Top_UI_Visible, true);
}

void HeroDefenseView::refresh() {
    for (const int post : POSTS) showPost(post);
    // Disabled while no hero defends.
    setWidgetEnabled("btn_detail", !model<HeroModel>().getDefenseHeroInfoList().empty());
}

void HeroDefenseView::showPost(int post) {
    const Cell c = postCell(post);
    const HeroVo* hero = defender(post);
    c.setVisible("wt_hero", hero);
    c.setVisible("wt_empty", !hero);
    // The hidden hero part keeps its old texts; the call that shows it again also rewrites them.
    if (!hero) return;
    showHeroHead(c.cell("wt_head"), *hero);
    c.setText("lab_control", hero->getAttributeControl());
    c.setText("lab_politics", hero->getAttributePolitic());
    c.setText("lab_brain", hero->getAttributeIntelligent());
    c.setText("lab_fight", hero->getFight());
    // Positions count from 1, so index 0 is position 1. The hero is copied into the lambda, which
    // thus does not hold the model's pointer.
    c.showCells("wt_skills", SKILL_SLOTS,
                [this, hero = *hero](Cell slot, int index) { showSkill(slot, hero, index + 1); });
}

void HeroDefenseView::showSkill(Cell slot, const HeroVo& hero, int position) {
    const HeroSkillVo* skill = hero.getHeroSkillVoByPosition(position);
    slot.setVisible("wt_skill", skill);
    slot.setVisible("img_empty", !skill);
    // A locked slot without a skill shows the lock and the empty picture together.
    slot.setVisible("img_lock", hero.getSkillPositionState(position) == SkillSlotState::LOCKED);
    if (skill) showSkillIcon(slot.cell("wt_skill"), skill->getHeroSkillID());
    slot.setText("lab_caption", lang(Texts::CAPTION, slotCaption(hero, position)));

    nx::Widget* area = &slot.root();
    // The id is captured and the hero looked up at the touch, because the reference belongs to the
    // caller and may have ended by then.
    bindEvent(area, &nx::Widget::TouchBegan, [id = hero.getID(), position, area] {
        ctrl<TipsController>().openSkillTips(model<HeroModel>().getHero(id), position, HeroDefine::SkillType::NorType,
                                             area->getScreenPosition());
    });
    // The tip lasts as long as the press: lifting the finger or sliding off the slot closes it.
    for (const auto end : {&nx::Widget::TouchEnded, &nx::Widget::TouchLeaved})
        bindEvent(area, end, [] { ctrl<TipsController>().closeSkillTips(); });
}

}  // namespace corvanth
