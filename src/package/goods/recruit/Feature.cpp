// Recruiting.
#include "config/defines/BuildDefine.h"
#include "core/FeatureRegistry.h"
#include "package/common/items/model/LinkDefine.h"
#include "package/goods/recruit/RecruitController.h"
#include "package/goods/recruit/view/RecruitAwardPreviewView.h"
#include "package/goods/recruit/view/RecruitAwardView.h"
#include "package/goods/recruit/view/RecruitHeroSuccView.h"
#include "package/goods/recruit/view/RecruitSkillPreview.h"
#include "package/goods/recruit/view/RecruitView.h"

namespace corvanth {

// Ties the recruiting screens, links and building options to one controller. The handlers capture
// nothing and look the controller up when they run, so they hold no pointer that could go stale.
void recruitFeature(FeatureRegistry& game) {
    game.controller<RecruitController>({.id = 26});
    game.screens<RecruitAwardPreviewView, RecruitSkillPreview>(DIALOG);
    game.screens<RecruitAwardView, RecruitHeroSuccView>(FORM.leftInPeace());
    game.screens<RecruitView>(PANEL);
    // Heroes and skills share one screen, so the two links differ only in the tab that they pass.
    game.link(LinkDefine::RECRUIT_HERO,
              [](const LinkParam&) { ctrl<RecruitController>().openRecruitHeroView(RecruitController::HERO_TAB); });
    game.link(LinkDefine::RECRUIT_SKILL,
              [](const LinkParam&) { ctrl<RecruitController>().openRecruitHeroView(RecruitController::SKILL_TAB); });
    // Here the link's parameter matters: its number is the hero to show.
    game.link(LinkDefine::RecruitHeroSucc,
              [](const LinkParam& hero) { ctrl<RecruitController>().openRecruitHeroSuccView(hero.number()); });
    // The building itself is not used, since the kind of option alone decides the tab; the result
    // is the same as following the link.
    game.buildOption(BUILD_OPT_TYPE::HeroRecruit, [](CityBuildBaseVo&) {
        ctrl<RecruitController>().openRecruitHeroView(RecruitController::HERO_TAB);
    });
    game.buildOption(BUILD_OPT_TYPE::SkillResearch, [](CityBuildBaseVo&) {
        ctrl<RecruitController>().openRecruitHeroView(RecruitController::SKILL_TAB);
    });
}

}  // namespace corvanth
