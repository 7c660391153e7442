/*
 * Lists the skills handed to active(), each with its icon, its name and a line on what it was made
 * of.
 */
#include "package/goods/hero/view/skills/HeroAwardSkillView.h"

#include "config/ConfigManager.h"
#include "config/rows/HeroRows.h"
#include "core/GameMode.h"
#include "core/utils/PathUtil.h"
#include "package/goods/hero/widgets/HeroWidgets.h"

namespace corvanth {

void HeroAwardSkillView::active(const NewSkills& skills) {
    constexpr int TEXT_MADE_OF = 20222;
    setImage("img_bg", PathUtil::getJpgPath("recruit_hero_bg2"));
    showList("lv_skills", skills.list, [](Cell card, const NewSkills::Entry& skill) {
        showSkillIcon(card, skill.id);
        card.setText("lab_skill", skillName(skill.id));
        // The num of the skill's row is the figure that the store page shows as the fragments
        // needed for that skill.
        card.setText("rlab_made",
                     lang(TEXT_MADE_OF, skillName(skill.id), Game->Config.getConfig<HeroSkillRow>(skill.id).num));
    });
}

}  // namespace corvanth
