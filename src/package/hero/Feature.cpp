// The heroes.
#include "core/FeatureRegistry.h"
#include "package/hero/HeroController.h"
#include "package/hero/view/DefenseHereDetailView.h"
#include "package/hero/view/HeroChooseView.h"
#include "package/hero/view/HeroInfoSmallView.h"
#include "package/hero/view/HeroInfoView.h"
#include "package/hero/view/HeroNotHaveInfoView.h"
#include "package/hero/view/HeroPropertyContentView.h"
#include "package/hero/view/HeroPropertyMaxView.h"
#include "package/hero/view/HeroPropertyView.h"
#include "package/hero/view/HeroStrategyView.h"
#include "package/hero/view/HeroView.h"
#include "package/hero/view/growth/HeroSoulExchangeView.h"
#include "package/hero/view/growth/HeroSoulSourceView.h"
#include "package/hero/view/growth/HeroUpLevelVeiw.h"
#include "package/hero/view/growth/HeroUpStarSuccessView.h"
#include "package/hero/view/growth/HeroUpStarView.h"
#include "package/hero/view/growth/HeroUpStepSuccessView.h"
#include "package/hero/view/growth/HeroUseSoldierBookView.h"
#include "package/hero/view/skills/HeroAwardSkillView.h"
#include "package/hero/view/skills/HeroSkillContentView.h"
#include "package/hero/view/skills/HeroSkillForgetView.h"
#include "package/hero/view/skills/HeroSkillSplitView.h"
#include "package/hero/view/skills/HeroSkillStoreView.h"
#include "package/hero/view/skills/HeroSkillUpLevelView.h"
#include "package/props/model/LinkDefine.h"

namespace corvanth {

// Registers the controller, 23 screens and one link. The screens match the includes one to one:
// ten from the view folder, seven from growth and six from skills.
void heroFeature(FeatureRegistry& game) {
    game.controller<HeroController>();
    // Alphabetical across all folders, while the includes are grouped by folder first, so a new
    // screen goes into the two lists at different places. HeroUpLevelVeiw is spelled this way in
    // its header's name and here; both have to change together if it is ever renamed.
    game.screens<DefenseHereDetailView, HeroAwardSkillView, HeroChooseView, HeroInfoSmallView, HeroInfoView,
                 HeroNotHaveInfoView, HeroPropertyContentView, HeroPropertyMaxView, HeroPropertyView,
                 HeroSkillContentView, HeroSkillForgetView, HeroSkillSplitView, HeroSkillStoreView,
                 HeroSkillUpLevelView, HeroSoulExchangeView, HeroSoulSourceView, HeroStrategyView, HeroUpLevelVeiw,
                 HeroUpStarSuccessView, HeroUpStarView, HeroUpStepSuccessView, HeroUseSoldierBookView, HeroView>();
    // The link's parameter is ignored, so a link cannot name a hero to show: it opens the general
    // screen through openHeroView().
    game.link(LinkDefine::HERO_VIEW, [](const LinkParam&) { ctrl<HeroController>().openHeroView(); });
}

}  // namespace corvanth
