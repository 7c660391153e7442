/*
 * Fills one grid with the pool of the skill draw, skills first and items after them, and gives
 * each skill a tip.
 */
#include "package/goods/recruit/view/RecruitSkillPreview.h"

#include "package/goods/hero/widgets/HeroWidgets.h"
#include "package/goods/recruit/model/RecruitModel.h"
#include "package/goods/recruit/widgets/RecruitWidgets.h"

namespace corvanth {
namespace {

void bindTip(Cell cell, int skill) {
    bindSkillTip(cell.get("wt_skill"),
                 {.skill = skill,
                  .text = describeSkillBriefly(skill, HeroModel::getHeroSkillEffectValue(skill, 1)),
                  .atFinger = true,
                  .reach = 5});
}

void fillSkill(Cell cell, int skill) {
    showSkillPrize(cell, skill);
    bindTip(cell, skill);
}

void fillItem(Cell cell, int tid) {
    // showItemPrize returns the skill of a fragment, whose tip then describes that skill, and 0
    // for other items, which get their own tips through the last argument.
    if (const int skill = showItemPrize(cell, tid, 0, true)) bindTip(cell, skill);
}

}  // namespace

void RecruitSkillPreview::active() {
    const RecruitModel::Pool pool = RecruitModel::getPreviewDataByType(RecruitDefine::RECRUIT_TYPE::Skill);
    showGridParts(*this, "lv_pool", gridPart(pool.prizes, fillSkill), get("wt_heading"),
                  gridPart(pool.items, fillItem));
}

}  // namespace corvanth
