// The heroes.
#include "core/FeatureRegistry.h"
#include "package/hero/HeroController.h"
#include "package/hero/view/DefenseHereDetailView.h"
#include "package/hero/view/HeroAwardSkillView.h"
#include "package/hero/view/HeroChooseView.h"
#include "package/hero/view/HeroInfoSmallView.h"
#include "package/hero/view/HeroInfoView.h"
#include "package/hero/view/HeroNotHaveInfoView.h"
#include "package/hero/view/HeroPropertyContentView.h"
#include "package/hero/view/HeroPropertyMaxView.h"
#include "package/hero/view/HeroPropertyView.h"
#include "package/hero/view/HeroSkillContentView.h"
#include "package/hero/view/HeroSkillForgetView.h"
#include "package/hero/view/HeroSkillSplitView.h"
#include "package/hero/view/HeroSkillStoreView.h"
#include "package/hero/view/HeroSkillUpLevelView.h"
#include "package/hero/view/HeroSoulExchangeView.h"
#include "package/hero/view/HeroSoulSourceView.h"
#include "package/hero/view/HeroStrategyView.h"
#include "package/hero/view/HeroUpLevelVeiw.h"
#include "package/hero/view/HeroUpStarSuccessView.h"
#include "package/hero/view/HeroUpStarView.h"
#include "package/hero/view/HeroUpStepSuccessView.h"
#include "package/hero/view/HeroUseSoldierBookView.h"
#include "package/hero/view/HeroView.h"
#include "package/props/model/LinkDefine.h"

namespace corvanth {

void heroFeature(FeatureRegistry& game) {
    game.controller<HeroController>();
    game.screens<DefenseHereDetailView, HeroAwardSkillView, HeroChooseView, HeroInfoSmallView, HeroInfoView,
                 HeroNotHaveInfoView, HeroPropertyContentView, HeroPropertyMaxView, HeroPropertyView,
                 HeroSkillContentView, HeroSkillForgetView, HeroSkillSplitView, HeroSkillStoreView,
                 HeroSkillUpLevelView, HeroSoulExchangeView, HeroSoulSourceView, HeroStrategyView, HeroUpLevelVeiw,
                 HeroUpStarSuccessView, HeroUpStarView, HeroUpStepSuccessView, HeroUseSoldierBookView, HeroView>();
    game.link(LinkDefine::HERO_VIEW, [](const LinkParam&) { ctrl<HeroController>().openHeroView(); });
}

}  // namespace corvanth
