/*
 * Turns one hero's attributes and skills into rows of bonuses. active stores the hero and calls
 * refresh, which builds both lists anew through attributeRows and skillRows and shows them with
 * the same cell function. The hero update event also ends in refresh, and since that is virtual, a
 * derived screen's own version runs in both cases.
 */
#include "package/goods/hero/view/HeroPropertyView.h"

#include "config/ConfigManager.h"
#include "config/Params.h"
#include "config/Texts.h"
#include "config/rows/HeroRows.h"
#include "config/rows/TextRows.h"
#include "core/GameMode.h"
#include "core/events/HeroEvents.h"
#include "core/utils/BonusText.h"
#include "package/goods/hero/widgets/HeroWidgets.h"
#include "platform/widget/ListView.h"

namespace corvanth {

using namespace HeroDefine::TYPE;

namespace {

constexpr int TEXT_PRODUCTION = 15584, TEXT_PROTECTION = 15586, TEXT_RESEARCH = 15589, TEXT_TRAINING = 15587,
              TEXT_HEALING = 15588;
constexpr int TEXT_FULL_LEVEL = 504615;
constexpr int TEXT_FIRST_MEANING = 14730;

// Rows appear in this order. Entries of one type must stay next to each other, because
// attributeRows compares a type only with the one just above it.
constexpr struct {
    int type, label, parameter;
} BONUSES[] = {
    {CONTROL, Texts::HERO_STRENGTH, Params::HERO_COMMAND},    {POLITIC, TEXT_PRODUCTION, Params::HERO_PRODUCTION},
    {POLITIC, Texts::HERO_GATHERING, Params::HERO_GATHERING}, {POLITIC, TEXT_PROTECTION, Params::HERO_PROTECTION},
    {POLITIC, TEXT_RESEARCH, Params::HERO_RESEARCH},          {INTELLIGENT, TEXT_TRAINING, Params::HERO_TRAINING},
    {INTELLIGENT, TEXT_HEALING, Params::HERO_HEALING},        {INTELLIGENT, Texts::HERO_DEFENCE, Params::HERO_DEFENCE},
};

std::vector<HeroBonus> attributeRows(const HeroAttributes& attributes) {
    std::vector<HeroBonus> rows;
    int above = 0;
    for (const auto& [type, label, parameter] : BONUSES) {
        HeroBonus& row = rows.emplace_back(attributeBonus(type, attributes.of(type), label, parameter));
        row.value.insert(0, "+");
        // Only the first row of a type keeps its icon and source. Of the four POLITIC rows, the
        // first finds CONTROL in above and the next three find POLITIC, so those three are
        // blanked.
        if (std::exchange(above, type) == type) row.icon = row.source = "";
    }
    return rows;
}

// A plain value is rounded down for a skill's first attribute and up for later ones, so 12.5 reads
// +12 or +13. Percentages skip this rounding and go in divided by 100.
std::string gainText(SkillValue value, bool isPercent, bool isFirst) {
    if (!isPercent) return "+" + std::to_string(isFirst ? value.roundedDown() : value.roundedUp());
    return "+" + twoDecimalPercent(value.exact() / 100);
}

std::vector<HeroBonus> skillRows(const HeroVo& hero) {
    std::vector<HeroBonus> rows;
    for (const auto& [slot, skill] : hero.getSkillList()) {
        bool isFirst = true;
        for (const SkillAttr& attr : Game->Config.getConfig<SkillRow>(skill.getHeroSkillID()).attr) {
            const AttributeRow& attribute = Game->Config.getConfig<AttributeRow>(attr.type);
            const SkillValue value = SkillValue::of(attr, skill.getHeroSkillLevel(), hero.getHeroMainAttr());
            // Icon and name go on the skill's first row only; a skill with no attributes yields no
            // row at all.
            rows.push_back({isFirst ? skill.getHeroSkillIcon() : "", isFirst ? skill.getHeroSkillName() : Markup(),
                            lang(attribute.name), gainText(value, attribute.isPercent == 1, isFirst)});
            isFirst = false;
        }
    }
    return rows;
}

}  // namespace

void HeroPropertyView::bindAllEvents() { bindClick("btn_close", &HeroPropertyView::closeUI); }

void HeroPropertyView::initUI() {
    showCells("wt_meanings", INTELLIGENT, [](Cell meaning, int index) {
        meaning.setText("lab_type", heroTypeName(CONTROL + index));
        // The meanings lie at consecutive text numbers in the order of the types, so index 2 reads
        // 14732.
        meaning.setText("lab_meaning", lang(TEXT_FIRST_MEANING + index));
    });
}

void HeroPropertyView::addAllGlobalEventHandler() {
    addGlobalEventHandler(Event::UpdateHeroInfo, &HeroPropertyView::refresh);
}

void HeroPropertyView::active(int hero) {
    _heroID = hero;
    refresh();
    // Scrolling belongs to opening only; a refresh caused by an update leaves the player's place
    // in the list alone.
    get<nx::ListView>("lv_content").jumpToTop();
}

void HeroPropertyView::refresh() {
    const HeroModel& heroes = model<HeroModel>();
    const HeroVo& record = heroes.getHero(_heroID);
    const bool isOwned = heroes.hasHero(_heroID);
    setText("lab_name", record.getName(), heroColor(record.getQuality()));
    setText("lab_level", isOwned ? std::to_string(record.getLv()) + lang(Texts::LEVEL_SUFFIX) : lang(TEXT_FULL_LEVEL));
    setStars("star", record.getStar());
    // A hero not owned is shown with full-level attributes, matching the full-level text above,
    // while his star and skills still come from the record.
    showList("wt_bonuses", attributeRows(isOwned ? record.getAttributes() : heroes.getHeroMaxLvAttr(_heroID)),
             showHeroBonus);
    showList("wt_skills", skillRows(record), showHeroBonus);
}

}  // namespace corvanth
