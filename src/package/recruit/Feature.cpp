// Recruiting.
#include "core/FeatureRegistry.h"
#include "package/props/model/LinkDefine.h"
#include "package/recruit/RecruitController.h"
#include "package/recruit/view/RecruitAwardPreviewView.h"
#include "package/recruit/view/RecruitAwardView.h"
#include "package/recruit/view/RecruitHeroSuccView.h"
#include "package/recruit/view/RecruitSkillPreview.h"
#include "package/recruit/view/RecruitView.h"

namespace corvanth {

// Registers recruiting: its controller, its screens and the links that lead into it from
// elsewhere. Each link goes through the controller, looked up only when the link is followed.
void recruitFeature(FeatureRegistry& game) {
    game.controller<RecruitController>();
    game.screens<RecruitAwardPreviewView, RecruitAwardView, RecruitHeroSuccView, RecruitSkillPreview, RecruitView>();
    // Two links share one screen and differ only in the tab they open.
    game.link(LinkDefine::RECRUIT_HERO,
              [](const LinkParam&) { ctrl<RecruitController>().openRecruitHeroView(RecruitController::HERO_TAB); });
    game.link(LinkDefine::RECRUIT_SKILL,
              [](const LinkParam&) { ctrl<RecruitController>().openRecruitHeroView(RecruitController::SKILL_TAB); });
    // The number that comes with this link is the hero to show.
    game.link(LinkDefine::RecruitHeroSucc,
              [](const LinkParam& hero) { ctrl<RecruitController>().openRecruitHeroSuccView(hero.number()); });
}

}  // namespace corvanth
