/*
 * Fills the named parts of a Cell from hero and skill data, looking up config rows by id as it
 * goes. Both showSkillSlot overloads, one for a HeroVo and one for a HeroCard, choose between a
 * skill and an empty slot and then end in showSlotSkill or showSlotEmpty. A filled slot also gets
 * its long-press tip, built by skillTip and wired by bindSkillTip. showGridParts stands apart: it
 * lays out two lists in one grid and leaves the filling of the cells to its callers.
 */
#include "package/goods/hero/widgets/HeroWidgets.h"

#include "config/ConfigManager.h"
#include "config/Texts.h"
#include "config/defines/GameDefine.h"
#include "config/rows/HeroRows.h"
#include "core/GameMode.h"
#include "core/managers/UIDefine.h"
#include "core/utils/BonusText.h"
#include "core/utils/PathUtil.h"
#include "core/utils/UIUtil.h"
#include "package/common/items/model/PropsDefine.h"
#include "package/common/tips/TipsController.h"
#include "platform/scene/Ornament.h"
#include "platform/widget/ListView.h"
#include "platform/widget/Widgets.h"

namespace corvanth {

using namespace HeroDefine;

namespace {

constexpr int GRID_COLUMNS = 4;
// These values go to "sc_slot" as its state numbers, 0 to 2, so a new order here would change
// which look a slot shows.
enum SlotLook { SKILL, EMPTY, LOCKED };

const HeroRow& heroRow(int id) { return Game->Config.getConfig<HeroRow>(id); }
const HeroSkillRow& skillRow(int id) { return Game->Config.getConfig<HeroSkillRow>(id); }

// Sets the visibility of both labels, as showSlotEmpty does, so that a slot filled a second time
// can change from one look to the other.
void showSlotSkill(Cell slot, int skill, int level, bool isHisOwn, int mainAttribute) {
    slot.setState("sc_slot", SKILL);
    showSkillIcon(slot.cell("wt_skill"), skill);
    // The level is added only to skills that are not his own. The text behind c_str() is a
    // temporary that lives until the whole statement ends, long enough for the concatenation.
    slot.setText("lab_skill", skillName(skill) + (isHisOwn ? "" : lang(Texts::AT_LEVEL, level).c_str()));
    bindSkillTip(slot.get("wt_skill"), skillTip(skill, level, mainAttribute));
    slot.setVisible("lab_skill", true);
    slot.setVisible("lab_locked", false);
}

// A level equal to openLevel counts as open: with openLevel 20, a hero of level 19 sees the locked
// look and one of level 20 the empty look.
void showSlotEmpty(Cell slot, int heroLevel, int openLevel) {
    const bool isLocked = heroLevel < openLevel;
    slot.setState("sc_slot", isLocked ? LOCKED : EMPTY);
    slot.setText("lab_locked", isLocked ? lang(Texts::UNLOCKED_AT, openLevel) : lang(Texts::EMPTY_SKILL_SLOT));
    slot.setVisible("lab_skill", false);
    slot.setVisible("lab_locked", true);
}

}  // namespace

// Heroes

void showHeroHead(Cell head, const HeroVo& hero) { showHeroHead(head, hero.getID(), hero.getLv(), hero.getStar()); }

void showHeroHead(Cell head, int hero, int level, int stars) {
    const HeroRow& row = heroRow(hero);
    head.setText("lab_name", lang(row.name1), heroColor(row.quality));
    head.setImage("img_head", PathUtil::getHeroHeadIcon(row.icon));
    // States count from 0, so the lowest quality shown, ITEM_GREEN, is state 0; the type below is
    // shifted by CONTROL in the same way.
    head.setState("img_quality", row.quality - ITEM_GREEN);
    head.setState("img_type", row.type - TYPE::CONTROL);
    head.setText("lab_level", std::to_string(level) + lang(Texts::LEVEL_SUFFIX));
    head.setVisible("wt_level", level > 0);
    head.setStars("star", stars);
    head.setVisible("star", stars > 0);
}

nx::ColourValue heroColor(int quality) { return qualityLook(quality).text; }
std::string heroBackground(int quality) { return PathUtil::getJpgPath("hero_color_bg" + std::to_string(quality)); }

// The names must lie in the texts in the order of the types, with CONTROL's at FIRST_HERO_TYPE.
Markup heroTypeName(int type) { return lang(Texts::FIRST_HERO_TYPE + type - TYPE::CONTROL); }

// A type that is neither CONTROL nor POLITIC falls through to the last icon, so no value is
// refused here.
std::string heroTypeIcon(int type) {
    return type == TYPE::CONTROL   ? "hero_tab_icon1.png"
           : type == TYPE::POLITIC ? "hero_tab_icon6.png"
                                   : "hero_tab_icon4.png";
}

void showAttributeBars(Cell parent, Cell::Name bars, const HeroAttributes& values, const HeroAttributes& most) {
    // INTELLIGENT serves as the number of cells, which relies on the types being numbered from 1
    // with INTELLIGENT last. The lambda copies both sets of values, so it does not depend on the
    // caller's references when a cell is filled.
    parent.showCells(bars, TYPE::INTELLIGENT, [=](Cell bar, int index) {
        const int type = TYPE::CONTROL + index;
        bar.setImage("img_attr", heroTypeIcon(type));
        bar.setText("lab_attr", heroTypeName(type));
        bar.setProgress("pb_attr", values.of(type), most.of(type));
        bar.setText("lab_value", values.of(type));
    });
}

void showHeroBonus(Cell row, const HeroBonus& bonus) {
    row.setImage("img_source", bonus.icon);
    row.setText("lab_source", bonus.source);
    row.setText("lab_bonus", bonus.label);
    row.setText("lab_value", bonus.value);
}

// The label is a text id, and the parameter selects what heroBonus works out from the attribute's
// points. The source joins the type's name and those points.
HeroBonus attributeBonus(int type, int attribute, int label, int parameter) {
    const std::string percent = twoDecimalPercent(heroBonus(parameter, attribute));
    return {heroTypeIcon(type), heroTypeName(type) + " " + std::to_string(attribute), lang(label), percent};
}

// Skills

void showSkillIcon(Cell icon, int skill, bool isFragment) {
    icon.setImage("img_skill", PathUtil::getSkillIcon(skillRow(skill).icon));
    icon.setVisible("img_rare", skillRow(skill).quality == SkillDefine::RARE);
    icon.setVisible("img_chip", isFragment);
}

Markup skillName(int skill) { return lang(skillRow(skill).name1); }

// Reads entries 0 to 3 of the values, so they must hold at least four, even for a description that
// uses fewer.
Markup describeSkill(int skill, const HeroModel::SkillTexts& values) {
    const TextArg filled[] = {values[0], values[1], values[2], values[3]};
    return strArgSub(storedText(skillRow(skill).describe), filled);
}

Markup describeSkillBriefly(int skill, const HeroModel::SkillTexts& values) {
    Markup text = describeSkill(skill, values);
    // Without a 'b' find() gives npos, and min() then keeps the whole length. "+5%<br/>more" is
    // cut to "+5%<", and the next line takes off the bracket.
    text.resize(std::min(text.size(), text.find('b')));
    if (text.ends_with('<')) text.pop_back();  // of <br/>
    return text;
}

// Leaves atFinger and reach at their defaults, so a tip made here opens at the icon and not at the
// finger.
SkillTip skillTip(int skill, int level, int mainAttribute) {
    return {skill, describeSkill(skill, HeroModel::getSkillAttrIncValueByMainAttrValue(mainAttribute, skill, level))};
}

void bindSkillTip(nx::Widget& widget, SkillTip tip) {
    // Shared by the three handlers below and kept alive by them: the point where the finger came
    // down, or nothing once it has strayed.
    const auto restsAt = std::make_shared<std::optional<nx::Vec2>>();
    widget.setParam(UIDefine::UI_PARAM::ScaleDisable, 1);
    widget.TouchBegan.bind([restsAt](const nx::TouchEvent& event) { *restsAt = event.touch.position; });
    // The larger of the two axes counts: with a reach of 20, a move of (15, 18) keeps the point
    // and (21, 0) clears it. The reach is copied here because the tip itself is moved into the
    // next handler.
    widget.TouchMoved.bind([restsAt, reach = tip.reach](const nx::TouchEvent& event) {
        if (std::max(std::abs(event.moved.x), std::abs(event.moved.y)) > reach) restsAt->reset();
    });
    widget.LongPressed.bind([restsAt, tip = std::move(tip)](nx::Widget& icon) {
        // Once cleared, the point returns only with the next TouchBegan, so a finger that strays
        // and comes back opens no tip.
        if (!*restsAt) return;
        // At the finger the tip takes the stored point without an offset; otherwise it takes the
        // icon's position and the icon's height as the offset.
        ctrl<TipsController>().openItemDesTips(skillName(tip.skill), tip.text,
                                               tip.atFinger ? **restsAt : icon.getScreenPosition(),
                                               {0, tip.atFinger ? 0 : icon.getHeight()});
    });
    // Bound to both ways a touch can end, lifting and leaving; it also runs when the touch was too
    // short to open a tip.
    const auto close = [](const nx::TouchEvent&) { ctrl<TipsController>().closeItemDesTips(); };
    widget.TouchEnded.bind(close);
    widget.TouchLeaved.bind(close);
}

// Whether there is a skill decides first; the hero's level only matters for a slot without one.
// The main slot's skill counts as his own by its position, whereas the HeroCard overload compares
// skill ids.
void showSkillSlot(Cell slot, const HeroVo& hero, int position) {
    const HeroSkillVo* skill = hero.getHeroSkillVoByPosition(position);
    if (!skill) return showSlotEmpty(slot, hero.getLv(), hero.getSkillOpenLookLvl(position));
    showSlotSkill(slot, skill->getHeroSkillID(), skill->getHeroSkillLevel(), position == MAIN_SKILL_SLOT,
                  hero.getHeroMainAttr());
}

void showSkillSlot(Cell slot, const HeroCard& hero, int position) {
    const HeroRow& row = heroRow(hero.id);
    const int openLevel = HeroTables::slotOpenLevel(row, position);
    // A card without a skill list is shown with the hero's own skill at level 1 in the main slot.
    // A list that is present but empty is taken as it is and leaves the slots empty.
    const auto skills = hero.skill.value_or(std::vector<HeroCard::Skill>{{MAIN_SKILL_SLOT, row.skill_id, 1}});
    const auto skill = std::ranges::find(skills, position, &HeroCard::Skill::position);
    // The level is tested first, so a slot that is not open yet looks locked even if the card
    // lists a skill for it. The test against end() must come before the skill is read; a skill_id
    // of 0 means an empty slot.
    if (hero.lvl < openLevel || skill == skills.end() || skill->skill_id == 0)
        return showSlotEmpty(slot, hero.lvl, openLevel);
    // The tip's values depend on the attribute of the hero's own type, picked here from the card's
    // three.
    showSlotSkill(slot, skill->skill_id, skill->lvl, skill->skill_id == row.skill_id,
                  HeroAttributes{hero.control, hero.politics, hero.brain}.of(row.type));
}

void showSkillSlots(Cell parent, Cell::Name slots, const HeroVo& hero) {
    // Positions count from 1 and cells from 0. The hero is captured by value, so the fill function
    // does not rely on the caller's object.
    parent.showCells(slots, SKILL_SLOTS, [hero](Cell slot, int index) { showSkillSlot(slot, hero, index + 1); });
}

// Arrangements

void showGridParts(Cell parent, Cell::Name list, GridPart first, const nx::Widget& heading, GridPart second) {
    // Rounds up to whole rows so that the second part starts in the first column: 5 cells become
    // 8, and index 8 is the second part's item 0.
    const int firstCells = (first.count + GRID_COLUMNS - 1) / GRID_COLUMNS * GRID_COLUMNS;
    auto& grid = parent.get<nx::ListView>(list);
    parent.showCells(list, firstCells + second.count, [=](Cell cell, int index) {
        // Indices between first.count and firstCells are only padding. With 5 in the first part,
        // cells 5 to 7 hide their content and neither fill function is called for them.
        cell.setVisible("wt_cell", index < first.count || index >= firstCells);
        if (index < first.count) first.fill(cell, index);
        if (index >= firstCells) second.fill(cell, index - firstCells);
    });
    if (second.count == 0) return grid.hideInsertedRow();
    // The heading already stands at the right place, so a refresh with the same number of rows
    // does not clone it again.
    if (grid.getInsertedCell() == firstCells - 1) return;
    const nx::WidgetRef row = heading.clone("wt_divider");
    row->setVisible(true);
    // The row is tied to the last cell of the first part, padding included: cell 7 when that part
    // holds 5.
    grid.setInsertedRow(firstCells - 1, row);
}

void showNewTag(nx::Widget& widget, bool isNew) {
    Game->UIUtil.setCustomTagVisible(&widget, isNew, "com_icon_new_pictxt");
}

std::string outOf(std::int64_t part, std::int64_t whole) { return std::to_string(part) + "/" + std::to_string(whole); }

void breathe(nx::Widget& picture, float scale, float in, float rest, float out) {
    // Grows to the given scale, rests, and ends at scale 1, so a picture that normally stands at
    // another size would not return to it.
    picture.runAction(nx::Ornament(nx::Sequence(nx::ScaleTo(in, scale), nx::DelayTime(rest), nx::ScaleTo(out, 1))));
}

}  // namespace corvanth
