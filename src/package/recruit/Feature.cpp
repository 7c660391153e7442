// What is built of recruiting.
#include "core/FeatureRegistry.h"
#include "package/props/model/LinkDefine.h"
#include "package/recruit/RecruitController.h"

namespace corvanth {

void recruitFeature(FeatureRegistry& game) {
    game.controller<RecruitController>();
    game.link(LinkDefine::RECRUIT_HERO,
              [](const LinkParam&) { ctrl<RecruitController>().openRecruitHeroView(RecruitController::HERO_TAB); });
    game.link(LinkDefine::RECRUIT_SKILL,
              [](const LinkParam&) { ctrl<RecruitController>().openRecruitHeroView(RecruitController::SKILL_TAB); });
    game.link(LinkDefine::RecruitHeroSucc,
              [](const LinkParam& hero) { ctrl<RecruitController>().openRecruitHeroSuccView(hero.number()); });
}

}  // namespace corvanth
