/*
 * Fills the screen once per opening from the hero's record: name, history, traits and recommended
 * skills. The height is fitted last, since it depends on the content put in before.
 */
#include "package/goods/hero/view/HeroStrategyView.h"

#include "core/utils/FitList.h"
#include "package/goods/hero/widgets/HeroWidgets.h"

namespace corvanth {

void HeroStrategyView::active(int hero) {
    const HeroVo& record = model<HeroModel>().getHero(hero);
    setText("lab_title", record.getName());
    setText("rlab_history", record.getDesHistory());
    setText("rlab_traits", record.getFeatures());
    showList("wt_skills", record.getRecommondSkillList(), [](Cell cell, int skill) {
        showSkillIcon(cell, skill);
        cell.setText("lab_skill", skillName(skill));
    });
    fitListHeight(*this, "lv_content", 200, 800);
}

}  // namespace corvanth
