// Fills the kit's elements for heroes and skills, on whichever screen they stand.
//
//     showHeroHead(cell("wt_leader"), hero);          // <HeroHead name="wt_leader"/>
//     showSkillSlots(*this, "wt_skills", hero);       // <Row name="wt_skills"><SkillSlot/></Row>
#pragma once

#include <functional>
#include <initializer_list>
#include <string>
#include <utility>

#include "package/goods/hero/model/HeroCard.h"
#include "package/goods/hero/model/HeroModel.h"

namespace corvanth {

// HeroHead. Level and stars are left out where they are 0.
void showHeroHead(Cell head, const HeroVo& hero);
void showHeroHead(Cell head, int hero, int level, int stars);
nx::ColourValue heroColor(int quality);
std::string heroBackground(int quality);

// By HeroDefine::TYPE.
Markup heroTypeName(int type);
std::string heroTypeIcon(int type);
// Three AttributeBars in a column.
void showAttributeBars(Cell parent, Cell::Name bars, const HeroAttributes& values, const HeroAttributes& most);

// A HeroBonusRow: what an attribute or a skill brings. One without an icon continues the row above.
struct HeroBonus {
    std::string icon, source, label, value;
};
void showHeroBonus(Cell row, const HeroBonus& bonus);
HeroBonus attributeBonus(int type, int attribute, int label, int parameter);

// SkillIcon
void showSkillIcon(Cell icon, int skill, bool isFragment = false);
Markup skillName(int skill);
Markup describeSkill(int skill, const HeroModel::SkillTexts& values);
Markup describeSkillBriefly(int skill, const HeroModel::SkillTexts& values);  // where no hero gives it a size

// The description shows while the finger rests on the widget: above the widget, or at the finger.
struct SkillTip {
    int skill = 0;
    Markup text;
    bool atFinger = false;
    float reach = 20;  // that the finger may stray
};
void bindSkillTip(nx::Widget& widget, SkillTip tip);
SkillTip skillTip(int skill, int level, int mainAttribute);

// SkillSlot
void showSkillSlot(Cell slot, const HeroVo& hero, int position);
void showSkillSlot(Cell slot, const HeroCard& hero, int position);
void showSkillSlots(Cell parent, Cell::Name slots, const HeroVo& hero);

// A grid of four columns in two parts; the second begins a new row, below a copy of the heading. Each cell holds a
// "wt_cell", which is hidden where the first part leaves its last row short.
struct GridPart {
    int count = 0;
    std::function<void(Cell, int index)> fill;
};
template <class Row, class Fill>
GridPart gridPart(std::vector<Row> rows, Fill fill) {
    return {static_cast<int>(rows.size()), [rows, fill](Cell cell, int index) { fill(cell, rows[index]); }};
}
void showGridParts(Cell parent, Cell::Name list, GridPart first, const nx::Widget& heading, GridPart second);

void showNewTag(nx::Widget& widget, bool isNew);
std::string outOf(std::int64_t part, std::int64_t whole);  // "7/30"
void breathe(nx::Widget& picture, float scale, float in, float rest, float out);

}  // namespace corvanth
